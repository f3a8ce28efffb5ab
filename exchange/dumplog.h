#pragma once

#include <QStringList>

/// The log of an export or import replaces an older log, never another file. Returns what is wrong with the
/// chosen name; empty when nothing is.
QString logFault(const QString& file);
/// Writes the log. Returns what went wrong.
QString writeLog(const QString& file, const QString& title, const QStringList& lines);
