#include "dcf/sections.h"

#include "dcf/formsettings.h"
#include "dcf/sectionrows.h"
#include "forms/recordforms.h"

namespace {

/// The rows of one maker.
template <const RowMaker& make> bool rowsOf(const School& school) {
    return make(school.code, school.name, school.year);
}

bool hasTeachers(const School& school) { return school.posts != 0 || school.teachers > 0; }
bool hasPrimary(const School& school) { return school.category != 4 && school.category != 5; }
bool hasUpperPrimary(const School& school) { return school.category != 1; }
bool hasVariables(const School&) { return !isLeftOut("SuppVarEntry"); }
bool hasAttendance(const School&) { return !isLeftOut("AvgAttendance"); }
bool isSecondaryAsked(const School&) { return isAsked("TARVOEntry"); }
bool isConditionAsked(const School&) { return isAsked("TARVOEntry") && isAsked("ClsByCond912"); }

const Section sections[] = {
    {1, "School particulars", particularsForm, rowsOf<f_insert_vemu2001>},
    {2, "School particulars (I)", classesForm},
    {3, "Building, equipment, facilities, furniture data", buildingForm},
    {4, "Mid Day Meals Data", mealsForm, mealRows},
    {5, "Teachers data", teachersForm, nullptr, hasTeachers, "st_regu st_para cb_del cb_add cbx_transfertch"},
    {6, "New admissions and transfer cases"},
    {7, "Enrolment data", nullptr, rowsOf<f_insert_enrolment09>},
    {8, "Enrolment by Age by Caste", nullptr, rowsOf<f_insert_enragebycaste>},
    {9, "Enrolment by medium of instruction", nullptr, rowsOf<f_insert_enrmedinstr>},
    {10, "Repeaters", nullptr, rowsOf<f_insert_repeaters>},
    {11, "Incentives (Primary classes)", nullptr, rowsOf<f_insert_pincentives09>, hasPrimary},
    {12, "Incentives (Upper primary classes)", nullptr, rowsOf<f_insert_uincentives09>, hasUpperPrimary},
    {13, "Examination results", nullptr, rowsOf<f_insert_examination09>},
    {14, "Children with disabilities", nullptr, rowsOf<f_insert_disability09>},
    {15, "Supplementary Variables", nullptr, rowsOf<f_insert_supvarentry>, hasVariables},
    {16, "Average Attendance data", nullptr, rowsOf<f_insert_attendance09>, hasAttendance},
    {17, "Classrooms by Condition (Q 24 a.)", nullptr, rowsOf<f_insert_tarvo_clsbycondition>,
     isConditionAsked},
    {18, "Lab Details (Q. 45)", nullptr, rowsOf<f_insert_tarvo_labdetails>, isSecondaryAsked},
    {19, "Enrolment by Stream (Q 14 a)", nullptr, rowsOf<f_insert_tarvo_enrolmentbystream>, isSecondaryAsked},
    {20, "Repeaters by Stream (Q 15 a)", nullptr, rowsOf<f_insert_tarvo_repeatersbystream>, isSecondaryAsked},
    {21, "Examination Result (51 a)", nullptr, rowsOf<f_insert_tarvo_examresult_ts>, isSecondaryAsked},
    {22, "Examination Result by Stream (51 b)", nullptr, rowsOf<f_insert_tarvo_examresultbystream>,
     isSecondaryAsked},
    {23, "Teachers by Subject Classes IX and X (19 a)", nullptr, rowsOf<f_insert_tarvo_tchbysubject>,
     isSecondaryAsked},
    {24, "Teachers by Subject Classes XI and XII (19 b)", nullptr, rowsOf<f_insert_tarvo_tchbysubject>,
     isSecondaryAsked},
    {97, "Enrolment By Caste and Medium of Instruction data"},
    {98, "Teachers By Caste and Medium of Instruction data"},
    {99, "Teachers By Categroy and Medium of Instruction data"},
};

} // namespace

const Section* findSection(int number) {
    for (const Section& section : sections)
        if (section.number == number) return &section;
    return nullptr;
}

const Section* nextSection(int number, int step, const School& school) {
    for (int to = number + step; to >= 1 && to <= 24; to += step)
        if (const Section* found = findSection(to); !found->asked || found->asked(school)) return found;
    return nullptr;
}
