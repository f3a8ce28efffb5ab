#include "schema/valuetoday.h"

#include <QRegularExpression>

bool hadLessRoom(const TableColumn& column, const QString& olderType) {
    static const QRegularExpression width("\\b(?:NUMBER|CHAR|VARCHAR2?)\\s*\\(\\s*(\\d+)",
                                          QRegularExpression::CaseInsensitiveOption);
    const auto found = width.match(olderType);
    return found.hasMatch() && found.captured(1).toInt() < column.width;
}

/// Nobody has been asked yet: "no response" is the true answer, whatever a new row begins with.
static QString valueOfNewColumn(const TableColumn& column) {
    if (column.name.endsWith("_YN") && column.name != "VISIBLE_YN") return "9";
    return column.initial.isNull() ? "null" : column.initial.text();
}

QString valueToday(const TableColumn& column, const std::optional<QString>& olderType) {
    if (!olderType) return valueOfNewColumn(column);
    // Toilets were answers before they were counted: 1 yes, 2 no, 9 no response.
    const bool areToilets = column.name == "TOILETC" || column.name == "TOILETG";
    if (!areToilets || !hadLessRoom(column, *olderType)) return column.name;
    return QString("case %1 when 2 then 0 when 9 then null else %1 end").arg(column.name);
}
