#pragma once

#include "schema/catalogue.h"

#include <optional>

/// What a column holds by today's meaning in the rows of an older table, as SQL over such a row: as a rule
/// the column itself. `olderType` is its type there, as in "NUMBER(1)"; nothing when the table lacks the
/// column.
QString valueToday(const TableColumn& column, const std::optional<QString>& olderType);
