#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

/// Sections 1 to 5 of the entry form, made for a school: with the answers, variables and settings of the day.

Definition particularsForm(const School& school);
Definition classesForm(const School& school);
Definition buildingForm(const School& school);
Definition mealsForm(const School& school);
Definition teachersForm(const School& school);

/// The name in a post that nobody has filled in, and what its other columns hold.
constexpr const char* unnamedTeacher = "Type Tch Name Here";
QList<std::pair<QString, Value>> blankTeacher(const School& school, int number);
