#include "dcf/oldersections.h"

#include "dcf/f_insert_vemu2001.h"
#include "forms/olderforms.h"
#include "forms/recordforms.h"

namespace {

bool particularsRows(const School& school) { return makeSchoolRecord(school.code, school.name, school.year); }

/// The wide tables keep what kind of school it is.
bool wideRows(const School& school) {
    UnitOfWork unit(tran_orcl);
    if (!particularsRows(school)) return false;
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

bool hasTeachers(const School& school) { return school.teachers > 0; }

const Section sections[] = {
    {1, "School selection"},
    {2, "School particulars", olderParticulars, particularsRows},
    {3, "Building, equipment, facilities, furniture data", buildingForm},
    {4, "Teachers data", teachersForm, wideRows, hasTeachers},
    {5, "New admissions and transfer cases", olderAdmissions, wideRows},
    {6, "Enrolment data", olderEnrolment, wideRows},
    {7, "Enrolment by age grade", olderAges, wideRows},
    {8, "Repeaters and re-admission", olderRepeaters, wideRows},
    {9, "Enrolment by medium of instruction", olderMedia, wideRows},
    {10, "Incentives (Primary classes)", olderIncentives, wideRows, hasPrimary},
    {11, "Incentives (Upper primary classes)", olderUpperIncentives, wideRows, hasUpperPrimary},
    {12, "Examination results", olderExamination, wideRows},
    {13, "Children with disabilities", olderDisability, wideRows},
};

} // namespace

const Format olderFormat{sections, 13};
