#pragma once

#include "forms/questions.h"
#include "platform/data/shapes.h"

/// Makes the screens of sections whose questions stand in a list.

/// The school's rows of a table in its year, with all columns: scripts ask for some that nobody types here.
/// The cells are still to come.
Definition recordForm(const QString& table, const School& school, const Questions& questions);

/// The questions below what is there, read down and then on to the next column like a newspaper. So is the
/// way of the Tab key.
void readDown(Definition& definition, const Questions& questions, int columns);
