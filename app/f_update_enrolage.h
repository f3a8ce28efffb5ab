#pragma once

#include <QString>

/// Makes a school's enrolment by age in the year in use anew, from its figures by age and caste. Without a
/// code it does so for all schools at work. Stores the result and tells it.
void f_update_enrolage(const QString& tschcd);
