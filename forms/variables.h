#pragma once

#include "forms/questions.h"
#include "forms/school.h"

/// The variables of a group (GEN, EQP, UDV, ENROL, INCNT and UINCNT; NFE and PPF of a village) that the
/// office uses, under their labels of the year. The first has the paper's `number` when there is one.
Questions variableQuestions(const QString& group, const School& school, int number = 0);
