#pragma once

#include "schema/catalogue.h"

#include <QHash>

/// Rows in all tables that can name a place, for work that must reach every one of them.

/// Adds a row to every table, of that year where the table has years, with these codes in the columns that
/// hold them and 1 in every count. Rows that exist already stay.
void fillEveryTable(const QHash<Holds, QString>& codes, const QString& year);

/// The columns in which a code of a village, school, cluster and the like begins so: "MASTER.SCHCODE".
QStringList columnsWith(const QString& beginning);

/// The sum of all counts of all tables.
qint64 sumOfCounts();

/// Every row of every table, to see whether anything has changed.
QStringList everyRow();
