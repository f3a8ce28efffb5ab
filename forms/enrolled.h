#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

/// Where the office wants the counts of a section checked against the enrolment: more children of a class and
/// sex than section 7 has are refused in one line, and red in the sum of all. Where the form shows one
/// category, its children alone are compared.
void checkEnrolment(Definition& form, const School& school);
