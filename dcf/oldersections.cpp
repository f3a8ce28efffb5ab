/*
 * Describes the older format as a table of sections and makes the rows that its wide tables need.
 * Section::completeRows calls makeWideRows or makeRecord from the table, and Format serves the
 * sections by number.
 */
#include "dcf/oldersections.h"

#include "dcf/closedcolumns.h"
#include "dcf/sectionrows.h"
#include "forms/olderforms.h"
#include "forms/recordforms.h"

namespace {

/// Every wide table repeats management, category, area and cluster of the school.
bool makeWideRows(const School& school) {
    // keep() is reached only when the record and all six updates succeeded; each failure returns
    // before it.
    UnitOfWork unit(tran_orcl);
    if (!makeRecord(school)) return false;
    // SQL can't bind a table name, so it is joined in from this fixed list. The values are bound
    // by position: ?1 and ?2 pick the row, ?3 to ?6 are written.
    for (const char* table : {"VEMU2K_TEACHER", "VEMU2K_ENRCENTXAM", "VEMU2K_ENROLAGE", "VEMU2K_ENROLAGE2",
                              "VEMU2K_DISABILITY", "VEMU2K_INCENTIVES"})
        if (!tran_orcl.execute(
                QString("update ") + table +
                    " set SCHMGT = ?3, SCHCAT = ?4, RURURB = ?5, CLCODE = ?6 "
                    "where SCHCODE = ?1 and AC_YEAR = ?2",
                {school.code, school.year, school.management, school.category, school.area, school.cluster}))
            return false;
    return unit.keep();
}

bool hasTeacherCount(const School& school) { return school.teachers > 0; }

/// A section with columns for each class.
Section byClass(int number, const char* title, Definition (*form)(const School&)) {
    // Where both are set, completeRows runs makeRows and not the maker.
    return {.number = number,
            .title = title,
            .form = form,
            .maker = &f_insert_vemu2001,
            .makeRows = makeWideRows,
            .closings = {&untaughtClasses}};
}

// Section 1 has no form, by which w_master knows that the list takes its place. Section 3 has
// neither maker nor makeRows, so completeRows succeeds there without making anything.
const Section olderSections[] = {
    {1, "School selection"},
    {2, "School particulars", olderParticulars, &f_insert_vemu2001, makeRecord},
    {3, "Building, equipment, facilities, furniture data", buildingForm},
    {4, "Teachers data", teachersForm, &f_insert_vemu2001, makeWideRows, hasTeacherCount},
    byClass(5, "New admissions and transfer cases", olderAdmissions),
    byClass(6, "Enrolment data", olderEnrolment),
    byClass(7, "Enrolment by age grade", olderAges),
    byClass(8, "Repeaters and re-admission", olderRepeaters),
    byClass(9, "Enrolment by medium of instruction", olderMedia),
    {10, "Incentives (Primary classes)", olderIncentives, &f_insert_vemu2001, makeWideRows, hasPrimary},
    {11, "Incentives (Upper primary classes)", olderUpperIncentives, &f_insert_vemu2001, makeWideRows,
     hasUpperPrimary},
    // Its columns stand for the last class of a stage, "Grade IV / V" and "Grade VII / VIII": none closes.
    {12, "Examination results", olderExamination, &f_insert_vemu2001, makeWideRows},
    byClass(13, "Children with disabilities", olderDisability),
};

} // namespace

const Format olderFormat{olderSections};
