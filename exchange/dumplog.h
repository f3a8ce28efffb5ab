#pragma once

#include <QStringList>

/// The log of an export or import. It replaces an older log, never another file. Empty = that can be done.
QString logFault(const QString& file);
/// Returns what went wrong.
QString writeLog(const QString& file, const QString& title, const QStringList& lines);
