#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

/// Sections 1 to 5 of the entry form, made for a school: with the answers, variables and settings of the day.

Definition particularsForm(const School& school);
Definition classesForm(const School& school);
Definition buildingForm(const School& school);
Definition mealsForm(const School& school);
Definition teachersForm(const School& school);

/// What a teacher's columns hold before anybody has filled them in.
QList<std::pair<QString, Value>> blankTeacher(const School& school, int number);
