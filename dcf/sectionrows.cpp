/*
 * Defines which blank rows a school gets in each table, as key sets with starting values where the
 * defaults don't do. The makers are referred to by the table of sections, which runs them one at a
 * time when rows are completed. makeSchoolRows runs them together for a new school.
 */
#include "dcf/sectionrows.h"

#include "dcf/sections.h"
#include "forms/answers.h"
#include "schema/f_create_vemu2009.h"

/// Rows with the fixed keys and those that the office has `added`. Whatever the school has already belongs to
/// them, too: a page must not lose the figures of an entry that was hidden.
static BlankRows withAdded(const QString& table, const QStringList& fixed, const QString& added,
                           const QString& keys) {
    // The union drops keys that occur in both selects. Both must list the same number of columns
    // in the same order: for repeaters "3, ENTITY_ID" stands beside "ITEMIDGROUP, ITEMID".
    return {.table = table,
            .keys = keySets(fixed),
            .ownKeys = added + " union select " + keys + " from main." + table +
                       " where SCHCODE = ?1 and AC_YEAR = ?2"};
}

// KITSHED is taken from the school's record and becomes 2 only where that is null.
const RowMaker f_insert_mdm{{.table = "VEMU2K_MDM",
                             .contents = {{"MDM_MAINTAINER", "1"},
                                          {"TAGGED_YN", "2"},
                                          {"KITSHED", "coalesce(record.KITSHED, 2)"},
                                          {"FUEL_USED", "1"},
                                          {"WATER_YN", "2"},
                                          {"STOREROOM_YN", "2"}}}};
const RowMaker f_insert_enrolment09{{"VEMU2K_ENROLMENT09", keySets({"0 0", "1 1-4", "2 5"})}};
const RowMaker f_insert_enragebycaste{{"VEMU2K_ENRAGEBYCASTE", keySets({"4-22 0"})}};
// Row 1 to 4 takes the medium from the record's column of the same number. An empty MEDINSTR3
// gives row 3 the code 98, which stands for no medium.
const RowMaker f_insert_enrmedinstr{
    {"VEMU2K_ENRMEDINSTR",
     keySets({"1-4"}),
     {{"MEDINSTR", "coalesce(case wanted.MEDSEQ when 1 then record.MEDINSTR1 when 2 then record.MEDINSTR2 "
                   "when 3 then record.MEDINSTR3 else record.MEDINSTR4 end, 98)"}}}};
const RowMaker f_insert_repeaters{withAdded("VEMU2K_REPEATERS", {"3 1-3", "2 2-5"},
                                            addedEntries(24, "3, ENTITY_ID"), "ITEMIDGROUP, ITEMID")};
// This and the next maker share a table and are told apart by the first key, 5 or 8. The rows that
// the school has already are selected without regard to that key.
const RowMaker f_insert_pincentives09{
    withAdded("VEMU2K_INCENTIVES09", {"5 1-5"}, addedEntries(14, "5, ENTITY_ID"), "GRADEPRUPR, INCENT_TYPE")};
const RowMaker f_insert_uincentives09{
    withAdded("VEMU2K_INCENTIVES09", {"8 1-5"}, addedEntries(26, "8, ENTITY_ID"), "GRADEPRUPR, INCENT_TYPE")};
const RowMaker f_insert_examination09{{"VEMU2K_EXAMINATION09", keySets({"1-4"})}};
const RowMaker f_insert_disability09{
    withAdded("VEMU2K_DISABILITY09", {"1-7"}, addedEntries(15), "DISABILITY_TYPE")};
const RowMaker f_insert_enrbysubjectgrp{
    {"VEMU2K_ENRBYSUBJECTGRP", "select SUBGRP_ID from VEMU2K_SUBGRP where SUBGRP_ID <> 9"}};
const RowMaker f_insert_supvarentry{
    {"VEMU2K_SUPPVARENTRY", "select VARID from VEMU2K_SUPPVAR where AC_YEAR = ?2 and VISIBLE_YN = 1"}};
const RowMaker f_insert_attendance09{{"VEMU2K_ATTENDANCE09", keySets({"1 1-4", "2 5"})}};
const RowMaker f_insert_tarvo_clsbycondition{{"VEMU2K_CLSBYCONDITION", keySets({"1-4 9-10"})}};
const RowMaker f_insert_tarvo_labdetails{{"VEMU2K_LABDETAILS", keySets({"1-9"})}};
const RowMaker f_insert_tarvo_enrolmentbystream{{"VEMU2K_ENROLMENTBYSTREAM", keySets({"1-6 1-5"})}};
const RowMaker f_insert_tarvo_repeatersbystream{{"VEMU2K_REPEATERSBYSTREAM", keySets({"1-6 1-5"})}};
const RowMaker f_insert_tarvo_examresult_ts{{{"VEMU2K_EXAMRESULT_TS", keySets({"10"})}}, 8};
const RowMaker f_insert_tarvo_examresultbystream{{"VEMU2K_EXAMRESULTBYSTREAM", keySets({"12 1-6"})}};
// Sections 23 and 24 both name this maker, so makeSchoolRows runs it twice for a school.
const RowMaker f_insert_tarvo_tchbysubject{{"VEMU2K_TCHBYSUBJECT", keySets({"1-16 9", "1-22 10"})}};

bool makeRecord(const School& school) { return makeSchoolRecord(school.code, school.name, school.year); }

bool makeMealRows(const School& school) {
    // The columns come first: if they can't be completed, no row is made.
    return completeTable({}, "VEMU2K_MDM", {"MDMVAR1", "MDMVAR2", "MDMVAR3", "MDMVAR4", "MDMVAR5"}) &&
           f_insert_mdm(school.code, school.name, school.year);
}

bool makeSchoolRows(const QString& schcode, const QString& schname, const QString& year) {
    UnitOfWork unit(tran_orcl);
    // Takes the makers alone, not makeRows, and doesn't look at `asked`: a section that is hidden
    // for this school gets its rows too. Sections without a maker are passed over. The order is
    // that of the table, so section 1 comes before the makers that read the school's record.
    for (const Section& section : presentFormat.sections)
        if (section.maker && section.maker != &f_insert_supvarentry &&
            !(*section.maker)(schcode, schname, year))
            return false;
    return unit.keep();
}
