#pragma once

#include "schema/catalogue.h"

/// What a column of an older table holds by today's meaning, as SQL over a row of that table: as a rule the
/// column itself. `olderType` is its type there, as in "NUMBER(1)".
QString valueToday(const TableColumn& column, const QString& olderType);
