#pragma once

#include <QDateTime>
#include <QStringList>

/// Text functions that scripts share. A null text stays null.

QString trimmed(const QString& text);  ///< blanks only; other white space stays
QString withPlainDigits(QString text); ///< १२ becomes 12
bool hasLetter(const QString& text);   ///< of any script
inline QString quoted(const QString& text) { return u'"' + text + u'"'; }
/// As many texts as a box has room for, and how many others there are: "01, 02 and 3 more".
QString firstOf(const QStringList& texts, qsizetype most, const QString& between = ", ");

/// The number by a mask: "#,##0", "0.00", "##0.0", "#,##,##0" (12,34,567).
QString numberText(double number, const QString& mask);
/// Qt's date patterns with English names in any locale: "dd-MMM-yyyy, hh:mm:ss AP".
QString dateText(const QDateTime& time, const QString& pattern);
