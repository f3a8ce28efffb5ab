#pragma once

#include <QList>
#include <QString>

/// A row that the database refused, in the words of a box.
struct RefusedRow {
    QString title, why;
};

/// Inserts a school without any answer yet: its record of the year and a row in each of the older wide
/// tables. What is there already is refused, the other rows still come. Works on `tran_orcl` and doesn't
/// commit.
QList<RefusedRow> insertDefaultSchool(const QString& schcode, const QString& schname, const QString& year,
                                      bool incentivesToo = true);
