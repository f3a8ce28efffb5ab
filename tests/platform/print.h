#pragma once

#include "platform/db/value.h"

#include <ostream>

// How a failed test shows these values.
inline void PrintTo(const QString& text, std::ostream* out) { *out << '"' << text.toStdString() << '"'; }
inline void PrintTo(const Value& value, std::ostream* out) {
    *out << (value.isNull() ? "null" : value.text().toStdString());
}
