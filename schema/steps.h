#pragma once

#include <QStringList>

/// "PP 1-3" is PP, 1, 2, 3.
QStringList steps(const QString& values);
