/*
 * Describes every master list as data: its table, its columns, the range of its codes and the
 * places where the yearly data use them. The window's commands and the grid definitions work from
 * these entries, so a list is changed here and not in their code. Entities are the exception for
 * uses, as one entry covers many lists; entityUses tells them apart.
 */
#include "masteritems/masterlist.h"

#include "forms/school.h"

#include <map>

namespace {

constexpr const char *schools = "VEMU2K_MASTER", *teachers = "VEMU2K_TEACHER";

// Rows keep existing and get `instead` as their code, which is 9 unless the list names another.
CodeUse replaced(const QString& table, const QString& column, int instead = 9) {
    return {CodeUse::Replaced, table, column, instead};
}
// `among` must not refer to ?3 here: countUses passes only two values, and detachCode passes the
// replacement as the third.
CodeUse rowsGo(const QString& table, const QString& column, const QString& among = {}) {
    return {CodeUse::RowsGo, table, column, {}, among};
}
// Counting, detaching and the check of other years skip these uses, but they still reach
// nextNumber with the others.
CodeUse untouched(const QString& table, const QString& column, const QString& among = {}) {
    return {CodeUse::Untouched, table, column, {}, among};
}

/// A list in a code table. All of these name their columns in the same way.
MasterList codes(const QString& prefix, MasterList list) {
    // WATER becomes VEMU2K_WATER with WATER_ID, WATER_DESC and WATER_PARENT. A table that is
    // already given stays, as with ENTITY.
    if (list.table.isEmpty()) list.table = "VEMU2K_" + prefix;
    list.code = prefix + "_ID";
    list.name = prefix + "_DESC";
    // The ending _PARENT is also the mark by which the grids recognise a code table.
    list.needed = prefix + "_PARENT";
    return list;
}

} // namespace

const std::vector<MasterList>& masterLists() {
    // The first of the uses matters, because countUses counts only in its table; for media that is
    // the schools' table. `end` is exclusive, and 0 means that the user chooses the code, as for
    // fonts. `form` is the name under which the grid is entered in the catalogue, so each list
    // needs its own, and `number` must be unique because the search returns the first match. The
    // ?3 in the use of banks is their block, the first value of their place.
    static const std::vector<MasterList> lists{
        codes("SCHCAT", {.number = 11,
                         .title = "School Category",
                         .form = "Dw_SchCat",
                         .uses = {replaced(schools, "SCHCAT")}}),
        codes("SCHMGT", {.number = 12,
                         .title = "School Management",
                         .form = "Dw_SchMgt",
                         .uses = {replaced(schools, "SCHMGT")}}),
        codes("MEDINSTR",
              {.number = MasterList::Media,
               .title = "Medium of Instruction",
               .form = "Dw_MedInstr",
               .first = 30,
               .end = noMedium,
               .uses = {replaced(schools, "MEDINSTR1", 99), replaced(schools, "MEDINSTR2", noMedium),
                        replaced(schools, "MEDINSTR3", noMedium), replaced(schools, "MEDINSTR4", noMedium),
                        untouched("VEMU2K_ENRMEDINSTR", "MEDINSTR"),
                        untouched("VEMU2K_ENRCASTEMEDIUM", "MEDIUM"),
                        untouched("VEMU2K_TCHCASTEMEDIUM", "MEDIUM"),
                        untouched("VEMU2K_TCHCATMEDIUM", "MEDIUM")}}),
        codes("RESITYPE", {.number = 14,
                           .title = "Type of Residential School",
                           .form = "Dw_ResiType",
                           .uses = {untouched(schools, "RESITYPE")}}),
        codes("BLDSTATUS", {.number = 21,
                            .title = "Building Status",
                            .form = "dw_bldstatus",
                            .uses = {replaced(schools, "BLDSTATUS")}}),
        codes("BNDRYWALL", {.number = 22,
                            .title = "Boundary Wall",
                            .form = "dw_bndrywall",
                            .uses = {replaced(schools, "BOUNDWALL")}}),
        codes("WATER", {.number = 23,
                        .title = "Drinking Water Facility",
                        .form = "dw_water",
                        .uses = {replaced(schools, "WATER")}}),
        codes("TCHCASTE", {.number = 31,
                           .title = "Teachers Caste",
                           .form = "dw_tchcaste",
                           .uses = {replaced(teachers, "CASTE")}}),
        codes("TCHCAT",
              {.number = 32,
               .title = "Teachers Category",
               .form = "dw_tchcat",
               .uses = {replaced(teachers, "CATEGORY"), untouched("VEMU2K_TCHCATMEDIUM", "TCHCAT_ID")}}),
        codes("TCHAQUAL", {.number = 331,
                           .title = "Teachers Academic Qualification",
                           .form = "dw_tchaqual",
                           .uses = {replaced(teachers, "QUALACAD")}}),
        codes("TCHPQUAL", {.number = 332,
                           .title = "Teachers Professional Qualification",
                           .form = "dw_tchpqual",
                           .uses = {replaced(teachers, "QUALPROF")}}),
        codes("TCHCLSTAUGHT", {.number = 34,
                               .title = "Classes Taught",
                               .form = "Dw_tchclstaught",
                               .uses = {replaced(teachers, "CLSTAUGHT")}}),
        codes("TCHSUBTAUGHT",
              {.number = 35,
               .title = "Subjects Taught",
               .form = "Dw_tchsubtaught",
               .uses = {replaced(teachers, "MAINTAUGHT"), replaced(teachers, "MAINTAUGHT1")}}),
        codes("SUBGRP", {.number = 41,
                         .title = "Subjects Group",
                         .form = "Dw_subjectgroup",
                         .shown = noFlag,
                         .uses = {untouched("VEMU2K_ENRBYSUBJECTGRP", "GROUPCODE")}}),
        {.number = MasterList::Fonts,
         .title = "Fonts",
         .form = "Dw_Fonts",
         .table = "VEMU2K_FONTMASTER",
         .code = "LANGUAGE_ID",
         .name = "FONT_NAME",
         .end = 0,
         .shown = noFlag},
        codes("ENTITY", {.number = MasterList::Entities,
                         .title = "Additional Entities",
                         .form = "Dw_EntityMaster",
                         .table = "VEMU2K_ENTITYMASTER",
                         .place = {"TABLE_ID"},
                         .end = 97}),
        {.number = MasterList::Banks,
         .title = "Banks",
         .form = "Dw_Master_Bank",
         .table = "VEMU2K_BANKMASTER",
         .code = "BANKID",
         .name = "BANK_NAME",
         .place = {"BLKCD"},
         .first = 100,
         .end = 1000,
         .shown = noFlag,
         .uses = {untouched("VEMU2K_BRANCHMASTER", "BANKID", "BLKCD = ?3")}},
        {.number = MasterList::Branches,
         .title = "Bank Branch",
         .form = "Dw_BranchMaster",
         .table = "VEMU2K_BRANCHMASTER",
         .code = "BRANCHID",
         .name = "BRANCH_NAME",
         .place = {"BLKCD", "BANKID"},
         .first = 100,
         .end = 1000,
         .numbered = "substr(BRANCHID, 6)",
         .shown = noFlag},
        {.number = MasterList::Variables,
         .title = "Supplementary Variables",
         .form = "dw_Settings_SupVar09",
         .table = "VEMU2K_SUPPVAR",
         .code = "VARID",
         .name = "VARDESC",
         .needed = "VARTYPE",
         .place = {"AC_YEAR"},
         .end = 1000,
         .shown = 1,
         // Asked by school, the database finds the answers by their key instead of reading them all.
         .uses = {untouched(
             "VEMU2K_SUPPVARENTRY", "VARID",
             "AC_YEAR = ?2 and SCHCODE in (select SCHCODE from VEMU2K_MASTER where AC_YEAR = ?2)")}},
    };
    // Being static, the entries live as long as the program, and the grid definitions rely on this
    // by keeping references to them.
    return lists;
}

const MasterList& findMasterList(int number) {
    // An unknown number gives this entry without table or code instead of a null. It is static
    // because a reference to it is returned.
    static const MasterList none{.shown = noFlag};
    for (const MasterList& list : masterLists())
        if (list.number == number) return list;
    return none;
}

QString ofPlace(const MasterList& list, int firstValue) {
    QStringList conditions;
    // For branches with a firstValue of 2 this gives "BLKCD = ?2 and BANKID = ?3", so the values
    // must come in the order of `place`.
    for (const QString& column : list.place) conditions << column + QString(" = ?%1").arg(firstValue++);
    // "true" lets callers append the result after "and" without checking whether the list has a
    // place.
    return conditions.isEmpty() ? "true" : conditions.join(" and ");
}

const CodeUses& entityUses(int list) {
    // The keys are values of TABLE_ID. Two lists can share a column and are then told apart by
    // `among`: lists 18 and 24 both use ITEMID of VEMU2K_REPEATERS, with ITEMIDGROUP 2 and 3. For
    // list 18 only the rows in VEMU2K_ENROLMENT09 are counted, as it comes first, while detaching
    // deletes from all four tables.
    static const std::map<int, CodeUses> uses{
        {14, {rowsGo("VEMU2K_INCENTIVES09", "INCENT_TYPE", "GRADEPRUPR = 5")}},
        {15, {rowsGo("VEMU2K_DISABILITY09", "DISABILITY_TYPE")}},
        {16, {untouched("VEMU2K_MDM", "MDM_MAINTAINER")}},
        {17, {untouched("VEMU2K_MDM", "MDM_TOPROGRAM")}},
        {18,
         {rowsGo("VEMU2K_ENROLMENT09", "CASTEID"), rowsGo("VEMU2K_REPEATERS", "ITEMID", "ITEMIDGROUP = 2"),
          rowsGo("VEMU2K_ATTENDANCE09", "CASTEID"), rowsGo("VEMU2K_ENRAGEBYCASTE", "CASTEID")}},
        {24, {rowsGo("VEMU2K_REPEATERS", "ITEMID", "ITEMIDGROUP = 3")}},
        {25, {untouched("VEMU2K_EXAMINATION09", "ITEMID")}},
        {26, {untouched("VEMU2K_INCENTIVES09", "INCENT_TYPE", "GRADEPRUPR = 8")}},
    };
    // A list without an entry has no uses, so countUses gives 0 and an item is deleted without
    // detaching anything.
    static const CodeUses none;
    const auto found = uses.find(list);
    return found == uses.end() ? none : found->second;
}
