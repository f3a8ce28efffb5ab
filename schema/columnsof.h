#pragma once

#include "platform/data/definition.h"

/// All columns of a table of the catalogue, in its order, with their types, widths and initial values.
std::vector<Column> columnsOf(const QString& table);
