#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

/// Checks the counts of a section against the enrolment of section 7. A line with more children of a class
/// and sex than that is refused; a sum of all lines with more turns red. A form that shows one social
/// category is compared with the children of this category.
void checkEnrolment(Definition& form, const School& school);
