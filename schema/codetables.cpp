/*
 * Describes the tables that hold code lists. Small functions make the columns which the lists
 * share, loops make the tables that differ only in name, and the remaining ones are written out.
 * Column names are formed from the list's name, so the name of a list settles its table, its
 * columns and its key together.
 */
#include "schema/columns.h"
#include "schema/tables.h"

static TableColumn regionalText() { return text("LANGUAGE_DESC", 150, "Regional text"); }
static TableColumn hiddenFlag() { return number("VISIBLE_YN", 1, "Hidden", 0); }

/// Every entry of a code list has a code, its text, and the code under which it is reported.
static TableColumn codeId(const QString& prefix) { return needed(number(prefix + "_ID", 2, "Code")); }
// WATER gives WATER_DESC, WATER_PARENT and PREDEFINED. The parent is as wide as the code itself,
// because it holds a code too; it may be null, the description may not.
static Columns codeText(const QString& prefix) {
    return {needed(name(prefix + "_DESC", 75, "Description")),
            number(prefix + "_PARENT", 2, "Reported under"), number("PREDEFINED", 1, "Predefined")};
}

/// A list with codes of its own for each class level: 9 stands for classes IX and X, 10 for XI and XII.
static Table codesByLevel(const QString& name, const QString& prefix, int levelDigits) {
    // The level belongs to the key, so the same code can stand once for level 9 and once for level
    // 10 with different texts.
    return table(
        name,
        {codeId(prefix), number("CLASSLEVEL", levelDigits, "Class level", 9), codeText(prefix), hiddenFlag()},
        {prefix + "_ID", "CLASSLEVEL"});
}

QList<Table> codeTables() {
    QList<Table> tables;
    for (const QString list : {"BLDSTATUS", "BNDRYWALL", "MEDINSTR", "RESITYPE", "SCHCAT", "SCHMGT", "WATER",
                               "TCHAQUAL", "TCHCASTE", "TCHCAT", "TCHCLSTAUGHT", "TCHPQUAL", "TCHSUBTAUGHT"})
        tables << table("VEMU2K_" + list, {codeId(list), codeText(list), regionalText(), hiddenFlag()},
                        {list + "_ID"});
    // These lists have no VISIBLE_YN column, so work on all code lists can't count on it.
    for (const QString list : {"SUBGRP", "CASTE"})
        tables << table("VEMU2K_" + list, {codeId(list), codeText(list), regionalText()}, {list + "_ID"});
    // Only the table's name gets the ending: LAB makes VEMU2K_LABMASTER with the key LAB_ID.
    for (const QString list : {"BLDTYPE", "EQUIP", "FACILITY", "LAB", "MARKS", "ROOMTYPE"})
        tables << table("VEMU2K_" + list + "MASTER", {codeId(list), codeText(list), hiddenFlag()},
                        {list + "_ID"});

    // VEMU2K_ENTITYMASTER holds many small lists in one table. TABLE_ID says which list a row
    // belongs to, so an ENTITY_ID has to be unique only within its list. In the same way a BANKID
    // is unique only within its block, whereas a branch code stands alone.
    return tables << QList<Table>{
               codesByLevel("VEMU2K_STREAMMASTER", "STREAM", 1),
               codesByLevel("VEMU2K_SUBJECTMASTER", "SUBJECT", 2),
               table("VEMU2K_ENTITYTABLEMASTER",
                     {number("TABLE_ID", 2, "List"), needed(text("TABLE_DESC", 75, "Name of the list"))},
                     {"TABLE_ID"}),
               table("VEMU2K_ENTITYMASTER",
                     {number("TABLE_ID", 2, "List"), codeId("ENTITY"), codeText("ENTITY"), regionalText(),
                      hiddenFlag()},
                     {"TABLE_ID", "ENTITY_ID"}),
               table("VEMU2K_BANKMASTER",
                     {chars("BLKCD", 2, "Block code"), text("BANKID", 3, "Bank code"),
                      needed(name("BANK_NAME", 75, "Bank name"))},
                     {"BLKCD", "BANKID"}),
               table("VEMU2K_BRANCHMASTER",
                     {chars("BRANCHID", 8, "Branch code"), chars("BLKCD", 2, "Block code"),
                      text("BANKID", 3, "Bank code"), needed(name("BRANCH_NAME", 75, "Branch name"))},
                     {"BRANCHID"}),
           };
}
