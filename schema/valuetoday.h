#pragma once

#include "schema/catalogue.h"

#include <optional>

/// Whether a column of that older type, as in "NUMBER(1)", has room for fewer digits or characters than
/// today.
bool hadLessRoom(const TableColumn& column, const QString& olderType);
/// What a column holds by today's meaning in the rows of an older table, as SQL over such a row: as a rule
/// the column itself. `olderType` is its type there; nothing when the table lacks the column.
QString valueToday(const TableColumn& column, const std::optional<QString>& olderType);
