#pragma once

#include <QString>

/// Makes a school's enrolment by age in the year in use anew, from its figures by age and caste. Without a
/// code it does so for all schools at work. Commits the new figures, and tells the user how many rows were
/// updated.
void f_update_enrolage(const QString& tschcd);
