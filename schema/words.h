#pragma once

#include <QString>

/// How a title speaks of a value that column names are made of: ("caste", "C") is "SC", ("class", "PP")
/// "Pre-primary".
QString word(const QString& placeholder, const QString& value);
