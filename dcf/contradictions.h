#pragma once

#include <QList>
#include <QString>

/// What can't be true together in the form of a school.
struct Contradiction {
    QString school, name;
    QString text;
};

/// Finds the contradictions of all operational schools in a year, in the order of their codes: enrolment by
/// age and by medium against section 7, teachers against posts, classes against the category. Schools without
/// any are marked as checked, and the others as not. With the code of a school only that one is checked.
/// False when the database refused: `tran_orcl` tells why.
bool checkSchools(const QString& year, QList<Contradiction>& found, const QString& school = {});
