#pragma once

#include "platform/data/definition.h"

#include <optional>

/// A value as a column of that type keeps it: " 7 " is 7 in a number column, 5/3/2009 is 2009-03-05 in a date
/// column. Nothing when it can't be one.
std::optional<Value> convert(const Value& value, Type type);

/// 2009-03-05 as the clerk reads and types it: 05/03/2009. Another text stays as it is.
QString shownDate(const QString& stored);
