#pragma once

#include <QString>

/// A caption or an answer of the printed forms in Hindi; one that has no translation stays as it is.
QString inHindi(const QString& english);
