#pragma once

#include "dcf/columnclosing.h"

/// The columns that close in each section, and in those of older forms.

// Section 6: new admissions.
extern const ColumnClosing wf_lowclass_grade, wf_highclass_grade, wf_lowclass_grade_2k6,
    wf_highclass_grade_2k6;
// Sections 7, 10, 14 and 16.
extern const ColumnClosing wf_lowclass_rptr_2k6, wf_highclass_rptr_2k6;
// Sections 8 and 9.
extern const ColumnClosing wf_lowclass_medium_2k6, wf_highclass_medium_2k6;
// Sections 7, 8 and 16: pre-primary.
extern const ColumnClosing prePrimaryCounts;
// Sections 19 and 20, and those by class of the older format, but for its examinations.
extern const ColumnClosing untaughtClasses;
// Section 13: examinations.
extern const ColumnClosing wf_lowclass_exam_2k6, wf_highclass_exam;
// Enrolment by category and medium.
extern const ColumnClosing wf_low_class, wf_high_class, wf_high_class123, wf_high_class_628, wf_low_class_2k6,
    wf_high_class_2k6;

// The wide tables of older forms: enrolment by age, repeaters, media, disabilities, examinations, incentives
// and variables.
extern const ColumnClosing wf_lowclass_age, wf_highclass_age, wf_lowclass_age_2k6, wf_highclass_age_2k6;
extern const ColumnClosing wf_lowclass_rptr, wf_highclass_rptr;
extern const ColumnClosing wf_lowclass_medium, wf_highclass_medium;
extern const ColumnClosing wf_lowclass_disable, wf_highclass_disable, wf_lowclass_disable_2k6,
    wf_highclass_disable_2k6;
extern const ColumnClosing wf_lowclass_exam;
extern const ColumnClosing wf_high_incent, wf_lowclass_incent, wf_lowclass_incentup;
extern const ColumnClosing wf_novar_enrol, wf_novar_enrol_2k6;
