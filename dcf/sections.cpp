/*
 * Lists the sections of the present format with their forms, blank rows, conditions, controls and
 * closing rules, and answers questions about such a list. Format::find looks a section up by
 * number, Format::next walks the numbers past sections that the school isn't asked, and
 * Section::completeRows makes the rows that a section shows. The conditions are evaluated at each
 * call, so a changed setting or school takes effect at the next step.
 */
#include "dcf/sections.h"

#include "dcf/closedcolumns.h"
#include "dcf/mediumrows.h"
#include "dcf/sectionrows.h"
#include "forms/countforms.h"
#include "forms/formsettings.h"
#include "forms/recordforms.h"
#include "forms/sectiontitles.h"

namespace {

// Teachers already entered are enough: a school with no posts and two teachers still gets the
// section.
bool hasTeachers(const School& school) { return school.posts != 0 || school.teachers > 0; }
bool hasVariables(const School&) { return !isLeftOut("SuppVarEntry"); }
bool hasAttendance(const School&) { return !isLeftOut("AvgAttendance"); }
/// An office can have dropped the tables of the secondary sections: then nobody is asked, even if they are
/// ticked.
bool isSecondaryAsked(const School&) {
    // One table stands for all the secondary ones. The setting is tested first, which saves the
    // query when it is off, and a refused query counts as not asked.
    int tables = 0;
    return isAsked("TARVOEntry") &&
           tran_orcl.selectInto("select count(*) from sqlite_schema where name = 'VEMU2K_LABDETAILS'", {},
                                tables) &&
           tables > 0;
}
bool isConditionAsked(const School& school) { return isSecondaryAsked(school) && isAsked("ClsByCond912"); }

// The same 0 as in the keys of f_insert_enragebycaste: the page opens with the rows for all castes
// together.
Values allCategories(const School&) { return {0}; }
/// The state's pages begin with the first medium that the school has.
Values firstMedium(const School& school) {
    // Slots with none, none, 19, none give 19. A school without a medium gets noMedium, so the
    // result always has one value.
    const auto medium = std::ranges::find_if(school.media, [](int code) { return code != noMedium; });
    return {medium == school.media.end() ? noMedium : *medium};
}

// Names of controls, separated by spaces. The three state pages share them.
const char* const mediumControls = "cb_med1 cb_med2 cb_med3 cb_med4 cb_statedw_prev cb_statedw";

// The number is what find() and next() go by. A section without `asked` is shown to every school,
// and one with neither maker nor makeRows needs no rows made. The makers stand here as addresses,
// so makeSchoolRows can recognise one by comparing pointers. The first entries are filled by
// position: number, title, form, maker, makeRows. In the others the named fields must keep the
// order of their declaration in Section.
const Section sections[] = {
    {1, "School particulars", particularsForm, &f_insert_vemu2001, makeRecord},
    {2, title::classes, classesForm},
    {3, "Building, equipment, facilities, furniture data", buildingForm},
    {4, "Mid Day Meals Data", mealsForm, &f_insert_mdm, makeMealRows},
    {.number = 5,
     .title = "Teachers data",
     .form = teachersForm,
     .asked = hasTeachers,
     .controls = "st_regu st_para cb_del cb_add cbx_transfertch"},
    {.number = 6,
     .title = "New admissions and transfer cases",
     .form = admissionsForm,
     .closings = {&wf_lowclass_grade, &wf_highclass_grade},
     .closings2009 = {&wf_lowclass_grade_2k6, &wf_highclass_grade_2k6}},
    {.number = 7,
     .title = title::enrolment,
     .form = enrolmentForm,
     .maker = &f_insert_enrolment09,
     .closings = {&wf_lowclass_rptr_2k6, &wf_highclass_rptr_2k6, &prePrimaryCounts}},
    {.number = 8,
     .title = title::ages,
     .form = agesForm,
     .maker = &f_insert_enragebycaste,
     .controls = "cb_enragebycaste",
     .closings = {&wf_lowclass_medium_2k6, &wf_highclass_medium_2k6, &prePrimaryCounts},
     .more = allCategories},
    {.number = 9,
     .title = title::media,
     .form = mediaForm,
     .maker = &f_insert_enrmedinstr,
     .makeRows = makeEnrolmentByMediumRows,
     .closings = {&wf_lowclass_medium_2k6, &wf_highclass_medium_2k6}},
    {.number = 10,
     .title = "Repeaters",
     .form = repeatersForm,
     .maker = &f_insert_repeaters,
     .closings = {&wf_lowclass_rptr_2k6, &wf_highclass_rptr_2k6}},
    {.number = 11,
     .title = "Incentives (Primary classes)",
     .form = primaryIncentivesForm,
     .maker = &f_insert_pincentives09,
     .asked = hasPrimary},
    {.number = 12,
     .title = "Incentives (Upper primary classes)",
     .form = upperIncentivesForm,
     .maker = &f_insert_uincentives09,
     .asked = hasUpperPrimary},
    {.number = 13,
     .title = "Examination results",
     .form = examinationForm,
     .maker = &f_insert_examination09,
     .closings = {&wf_lowclass_exam_2k6, &wf_highclass_exam}},
    {.number = 14,
     .title = "Children with disabilities",
     .form = disabilityForm,
     .maker = &f_insert_disability09,
     .controls = "cb_statedw",
     .closings = {&wf_lowclass_rptr_2k6, &wf_highclass_rptr_2k6}},
    {.number = 15,
     .title = "Supplementary Variables",
     .form = supplementaryForm,
     .maker = &f_insert_supvarentry,
     .asked = hasVariables},
    {.number = 16,
     .title = "Average Attendance data",
     .form = attendanceForm,
     .maker = &f_insert_attendance09,
     .asked = hasAttendance,
     .closings = {&wf_lowclass_rptr_2k6, &wf_highclass_rptr_2k6, &prePrimaryCounts}},
    {.number = 17,
     .title = "Classrooms by Condition (Q 24 a.)",
     .form = classroomsForm,
     .maker = &f_insert_tarvo_clsbycondition,
     .asked = isConditionAsked},
    {.number = 18,
     .title = "Lab Details (Q. 45)",
     .form = laboratoriesForm,
     .maker = &f_insert_tarvo_labdetails,
     .asked = isSecondaryAsked},
    {.number = 19,
     .title = "Enrolment by Stream (Q 14 a)",
     .form = enrolmentByStreamForm,
     .maker = &f_insert_tarvo_enrolmentbystream,
     .asked = isSecondaryAsked,
     .closings = {&untaughtClasses}},
    {.number = 20,
     .title = "Repeaters by Stream (Q 15 a)",
     .form = repeatersByStreamForm,
     .maker = &f_insert_tarvo_repeatersbystream,
     .asked = isSecondaryAsked,
     .closings = {&untaughtClasses}},
    {.number = 21,
     .title = "Examination Result (51 a)",
     .form = boardResultsForm,
     .maker = &f_insert_tarvo_examresult_ts,
     .asked = isSecondaryAsked},
    {.number = 22,
     .title = "Examination Result by Stream (51 b)",
     .form = streamResultsForm,
     .maker = &f_insert_tarvo_examresultbystream,
     .asked = isSecondaryAsked},
    {.number = 23,
     .title = "Teachers by Subject Classes IX and X (19 a)",
     .form = lowerSubjectsForm,
     .maker = &f_insert_tarvo_tchbysubject,
     .asked = isSecondaryAsked},
    {.number = 24,
     .title = "Teachers by Subject Classes XI and XII (19 b)",
     .form = upperSubjectsForm,
     .maker = &f_insert_tarvo_tchbysubject,
     .asked = isSecondaryAsked},
};

// These pages have makeRows but no maker: completeRows hands all three to makePagesByMediumRows.
// Only page 97 closes columns.
const Section statePages[] = {
    {.number = 97,
     .title = "Enrolment By Caste and Medium of Instruction data",
     .form = enrolmentByMediumForm,
     .makeRows = makePagesByMediumRows,
     .controls = mediumControls,
     .closings = {&wf_low_class, &wf_high_class, &wf_high_class123, &wf_high_class_628},
     .closings2009 = {&wf_low_class_2k6, &wf_high_class_2k6},
     .more = firstMedium},
    {.number = 98,
     .title = "Teachers By Caste and Medium of Instruction data",
     .form = teachersByMediumForm,
     .makeRows = makePagesByMediumRows,
     .controls = mediumControls,
     .more = firstMedium},
    {.number = 99,
     .title = "Teachers By Categroy and Medium of Instruction data",
     .form = teacherCategoriesByMediumForm,
     .makeRows = makePagesByMediumRows,
     .controls = mediumControls,
     .more = firstMedium},
};

} // namespace

// The two tables stay apart because makeSchoolRows walks `sections` alone, while find() looks
// through both.
const Format presentFormat{sections, statePages};

// It shares number 14 with the disability section but belongs to no format, so find(14) never
// returns it. Code that needs it must name it directly, and comparing numbers doesn't tell the two
// apart.
const Section subjectGroupsSection{.number = 14,
                                   .title = "Enrolment by subject group",
                                   .form = subjectGroupsForm,
                                   .maker = &f_insert_enrbysubjectgrp,
                                   .controls = "cb_statedw_prev"};

// Category 1 gets section 11 but not 12, categories 4 and 5 get 12 but not 11, and the others get
// both. The older format uses the same two conditions for its sections 10 and 11.
bool hasPrimary(const School& school) { return school.category != 4 && school.category != 5; }
bool hasUpperPrimary(const School& school) { return school.category != 1; }

bool Section::completeRows(const School& school) const {
    // makeRows replaces the maker, it doesn't add to it. Section 9 has both: here
    // makeEnrolmentByMediumRows runs, while makeSchoolRows uses f_insert_enrmedinstr. A section
    // with neither counts as complete.
    if (makeRows) return makeRows(school);
    return !maker || (*maker)(school.code, school.name, school.year);
}

const Section* Format::find(int number) const {
    for (const auto& group : {sections, statePages})
        for (const Section& section : group)
            if (section.number == number) return &section;
    // olderSection() uses the result without a test, so each older number in its table must exist
    // in olderFormat.
    return nullptr;
}

// Starts beside `number`, so the present section is never returned. With step 1 a school of
// category 1 goes from section 11 to 13, because hasUpperPrimary refuses 12. Null means that no
// section is left in that direction.
const Section* Format::next(int number, int step, const School& school) const {
    // `found` is used without a test for null, so the numbers from 1 to last() must have no gaps.
    // A step of 0 would never leave a section that isn't asked.
    for (int to = number + step; to >= 1 && to <= last(); to += step)
        if (const Section* found = find(to); !found->asked || found->asked(school)) return found;
    return nullptr;
}
