#pragma once

#include <QString>

/// An academic year is written as its first calendar year and the last two digits of the next: 2009-10.

QString academicYear(const QString& firstYear); ///< "2009" gives 2009-10; `firstYear` isn't checked
bool isAcademicYear(const QString& text);
/// The academic year that comes `years` after `year`: for 2000-01 and 1 it is 2001-02, for -1 it is 1999-00.
QString yearsLater(const QString& year, int years);
/// The first year to propose for new data: the census of a year begins in October.
int proposedFirstYear();
