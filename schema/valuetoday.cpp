#include "schema/valuetoday.h"

#include <QRegularExpression>

static bool hadFewerDigits(const TableColumn& column, const QString& olderType) {
    static const QRegularExpression digits("\\bNUMBER\\s*\\(\\s*(\\d+)",
                                           QRegularExpression::CaseInsensitiveOption);
    const auto found = digits.match(olderType);
    return found.hasMatch() && found.captured(1).toInt() < column.width;
}

QString valueToday(const TableColumn& column, const QString& olderType) {
    // Toilets were answers before they were counted: 1 yes, 2 no, 9 no response.
    const bool areToilets = column.name == "TOILETC" || column.name == "TOILETG";
    if (!areToilets || !hadFewerDigits(column, olderType)) return column.name;
    return QString("case %1 when 2 then 0 when 9 then null else %1 end").arg(column.name);
}
