#pragma once

#include <QHash>
#include <QString>

/// The code of each school in a new year, by the code that it has in the year before.
using MovedSchools = QHash<QString, QString>;

/// Finds the schools that were moved for a single year, and therefore stand in the new year under another
/// code than in the year before. False: `tran_orcl` tells why.
bool findMovedSchools(const QString& before, const QString& year, MovedSchools& moved);
