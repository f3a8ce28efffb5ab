#pragma once

#include "forms/questions.h"
#include "platform/data/shapes.h"

/// Makes the screens of sections whose questions stand in a list.

/// The school's rows of a table in its year, with all columns: scripts ask for some that nobody types here.
/// It has no cells yet.
Definition recordForm(const QString& table, const School& school, const Questions& questions);

/// Adds the questions below what the form has already. They are read like a newspaper, down one column and on
/// to the next, and the Tab key goes the same way.
void readDown(Definition& definition, const Questions& questions, int columns);
