/*
 * Shows each text of a list on its own line when a test fails.
 */
#pragma once

#include "tests/platform/print.h"

#include <QStringList>

inline void PrintTo(const QStringList& texts, std::ostream* out) {
    for (const QString& text : texts) *out << "\n    " << text.toStdString();
}
