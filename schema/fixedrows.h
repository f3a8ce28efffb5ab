#pragma once

#include "schema/databasejob.h"

/// Writes rows that every census database has. Missing ones are added. Rows that are there keep what the
/// office made of them, except for the `restored` columns. A row with another PREDEFINED mark is the office's
/// own: it just has the same key, and stays as it is.
bool writeRows(const DatabaseJob& job, const QString& table, const QStringList& columns,
               const QList<Values>& rows, const QStringList& restored = {});
