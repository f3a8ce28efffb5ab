/*
 * Builds, checks and shifts academic years, with `academicYear` as the one place that forms the
 * text.
 */
#include "current/academicyear.h"

#include "platform/system/clock.h"

#include <QRegularExpression>

QString academicYear(const QString& firstYear) {
    return firstYear + "-" + QString::number(firstYear.toInt() + 1).right(2);
}

bool isAcademicYear(const QString& text) {
    static const QRegularExpression form("\\A[0-9]{4}-[0-9]{2}\\z");
    // The form alone isn't enough: 2009-11 has it, but differs from the 2009-10 built from its
    // first year.
    return form.match(text).hasMatch() && text == academicYear(text.left(4));
}

QString yearsLater(const QString& year, int years) {
    return academicYear(QString::number(year.left(4).toInt() + years));
}

// September 2009 gives 2008, October 2009 gives 2009.
int proposedFirstYear() { return today().month() >= 10 ? today().year() : today().year() - 1; }
