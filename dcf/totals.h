#pragma once

#include <QString>

/// Stored sums that follow from other columns. One whose parts are all 0 or empty stays: it may be all that
/// is known.

/// The older enrolment's totals of classes 1 to 8, of all schools.
bool sumUpAllSchools(const QString& year);
/// All class totals of a school, and its rooms of all buildings. False: nothing has changed, and `tran_orcl`
/// tells why.
bool sumUpSchool(const QString& school, const QString& year);
