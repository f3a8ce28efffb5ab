#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

/// Sections 6 to 24 of the entry form and the state's pages by medium, made for a school. The number behind a
/// function is that of its section or page.

Definition admissionsForm(const School& school); ///< 6
Definition enrolmentForm(const School& school);  ///< 7
Definition agesForm(const School& school); ///< 8; the category whose children it counts is its third argument
Definition mediaForm(const School& school);             ///< 9
Definition repeatersForm(const School& school);         ///< 10
Definition primaryIncentivesForm(const School& school); ///< 11
Definition upperIncentivesForm(const School& school);   ///< 12
Definition examinationForm(const School& school);       ///< 13
Definition disabilityForm(const School& school);        ///< 14
Definition subjectGroupsForm(const School& school);     ///< 14, the second page of Tamil Nadu
Definition supplementaryForm(const School& school);     ///< 15
Definition attendanceForm(const School& school);        ///< 16
Definition classroomsForm(const School& school);        ///< 17
Definition laboratoriesForm(const School& school);      ///< 18
Definition enrolmentByStreamForm(const School& school); ///< 19
Definition repeatersByStreamForm(const School& school); ///< 20
Definition boardResultsForm(const School& school);      ///< 21, of several years
Definition streamResultsForm(const School& school);     ///< 22
Definition lowerSubjectsForm(const School& school);     ///< 23
Definition upperSubjectsForm(const School& school);     ///< 24

/// Section 8 with the children of this category alone.
Definition agesForm(const School& school, int category);

// Forms 97 to 99 are retrieved with a medium as third argument.
Definition enrolmentByMediumForm(const School& school);         ///< 97
Definition teachersByMediumForm(const School& school);          ///< 98
Definition teacherCategoriesByMediumForm(const School& school); ///< 99
