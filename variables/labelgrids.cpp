/*
 * Registers, under fixed names, the data windows in which the office labels its variables, says
 * how many of them it uses and translates captions. labels() and groupsInUse() build what two
 * definitions have in common, that is columns, table, keys and the where clause, and the entries
 * add what differs. A window finds a definition by its name and passes the arguments in the order
 * listed there, as LabelWindow does with the year and the prefix.
 */
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"

/// The labels of a group's variables in a year, and how many of them are in use in one group or in each.

namespace {

// Trimmed first, since blanks at the end would otherwise be taken for the number: EQP99 becomes
// "Var. 99".
Value shortName(const RowRef& row) { return "Var. " + row["VAR_ID"].text().trimmed().right(2); }

Definition labels(bool hasRegional) {
    Definition d{.title = "Variable labels",
                 .arguments = {"TYear", "Id"},
                 .columns = columnsOf("VEMU2K_VARSETTINGS"),
                 .table = "VEMU2K_VARSETTINGS",
                 .keys = {"VAR_ID", "AC_YEAR"}};
    // The table holds the numbers and the list shows the letters: a stored 2 appears as C. These
    // are the types that makeLabels() inserts.
    d.columns[d.columnIndex("VAR_TYPE")].codes = {{"N", 1}, {"C", 2}, {"D", 3}};
    // Three letters are compared, so the group ENR finds ENROL1 and UIN finds UINCNT1. Both sides
    // are put in capitals, so case doesn't matter.
    selectFrom(d, "where AC_YEAR = :TYear and upper(substr(VAR_ID, 1, 3)) = upper(:Id) order by VAR_ID");

    // The first caption has no column of its own; its text is worked out by shortName().
    std::vector<Caption> captions{{.column = {}, .text = "Name", .chars = 10, .value = shortName},
                                  {"VAR_TYPE", "Type", 5},
                                  {"VAR_LEN", "Length", 7},
                                  {"VAR_LBL", "Defination", 35}};
    if (hasRegional) captions.push_back({"LANGUAGE_DESC", "Regional Language Description", 50});
    makeList(d, captions);
    for (const char* fixed : {"VAR_TYPE", "VAR_LEN"}) findCell(d, fixed)->look = Look::Display;
    d.frozen = 1; // the variable's name stays beside the label that is typed
    if (hasRegional) {
        // The font draws Devanagari signs for ordinary Latin character codes, so the stored text
        // would be unreadable in a usual one.
        findCell(d, "LANGUAGE_DESC")->font = "Kruti Dev 010";
        findCell(d, "LANGUAGE_DESC")->points = 12;
    }
    return d;
}

const DefinitionEntry withRegional("dw_varsettings_2k6", [] { return labels(true); });
const DefinitionEntry english("dw_varsettings", [] { return labels(false); });

// An empty result lets the value pass; an empty field, -1 or 11 brings the message.
QString countFault(const QString& text, const RowRef&) {
    const int count = text.toInt();
    return text.isEmpty() || count < 0 || count > 10
               ? "Invalid value. Valid value is a positive integer between 1 - 10."
               : QString();
}

Definition groupsInUse(const QString& condition) {
    Definition d{.arguments = {"TSetId"},
                 .columns = columnsOf("VEMU2K_SETTINGS"),
                 .table = "VEMU2K_SETTINGS",
                 .keys = {"SETID"}};
    // Set here so that the form for one group and the list of groups check the number alike.
    d.columns[d.columnIndex("SETSUBID")].rule = countFault;
    selectFrom(d, condition);
    return d;
}

// Decided row by row: the number of variables can be typed where the group is switched on, with
// SETVALUE 1.
bool isUsed(const RowRef& row) { return row["SETVALUE"].integer() == 1; }

const DefinitionEntry oneGroup("dw_settings_supvarselected", [] {
    Definition d = groupsInUse("where SETID = :TSetId");
    makeForm(d, {{"SETSUBID", "No. of variables to be used", 4}});
    findCell(d, "SETSUBID")->editable = isUsed;
    return d;
});

const DefinitionEntry allGroups("dw_settings_supvar", [] {
    // The argument is an upper limit here, not one group as above: 7 lists the groups numbered up
    // to 7.
    Definition d = groupsInUse("where SETID <= :TSetId order by SETID");
    d.title = "Supplementary variables";
    d.columns[d.columnIndex("SETVALUE")].edit = Edit::CheckBox;
    makeList(d, {{"SETVALUE", "Select", 6},
                 {"SETDESC", "Description ", 36},
                 {"SETSUBID", "No. of variables\nto be used", 16}});
    findCell(d, "SETDESC")->look = Look::Display;
    findCell(d, "SETSUBID")->editable = isUsed;
    return d;
});

/// The captions of a section of the entry form in a regional language.
const DefinitionEntry regionalCaptions("dw_regionalsettings", [] {
    Definition d{.title = "Regional captions",
                 .arguments = {"TLanguage", "TSection"},
                 .columns = columnsOf("VEMU2K_REGIONALDESC"),
                 .table = "VEMU2K_REGIONALDESC",
                 .keys = {"LANGUAGE_ID", "SECTION_ID", "ITEM_ID"}};
    d.columns[d.columnIndex("SECTION_ID")].codes = {
        {"A. School Particulars", 1},
        {"B. School building, equipment, facilities, furniture and other data", 2},
        {"C. Teachers Detail", 3}};
    selectFrom(d, "where LANGUAGE_ID = :TLanguage and SECTION_ID = :TSection order by ITEM_ID");
    makeList(d, {{"SECTION_ID", " ", 22},
                 {"ITEM_ID", "Item Id", 8},
                 {"ITEM_ENGDESC", "D e s c r i p t i o n   i n   E n g l i s h", 50},
                 {"ITEM_REGDESC", "Description in Regional Language", 50}});
    // Leaves the regional description as the one column to type in; the others tell which caption
    // it translates.
    for (const char* fixed : {"SECTION_ID", "ITEM_ID", "ITEM_ENGDESC"})
        findCell(d, fixed)->look = Look::Display;
    return d;
});

} // namespace
