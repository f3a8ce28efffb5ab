#pragma once

#include <QStringList>

/// Brings stored sums in line with their parts. A sum whose parts are all 0 or empty stays as it is: it may
/// be all that is known.

/// The totals of classes 1 to 8 in the older enrolment table, for all schools of a year.
bool sumUpAllSchools(const QString& year);
/// All class totals of a school, and its rooms of all buildings. False: nothing has changed, and `tran_orcl`
/// tells why.
bool sumUpSchool(const QString& school, const QString& year);

/// Parts of an update of the older enrolment table: they take back the class totals whose parts are known.
QStringList emptyTotals();
/// Whether that table has class totals of the year without their parts.
bool hasTotalsAlone(const QString& year);
