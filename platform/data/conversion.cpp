/*
 * Brings values into the form in which a column of a type keeps them, and stored dates into the
 * form people read. There are three outcomes: a value, a null value for empty input, and no result
 * at all for text that doesn't fit, which callers must tell apart.
 */
#include "platform/data/conversion.h"

#include <QDate>
#include <QRegularExpression>

namespace {

std::optional<Value> number(const QString& text) {
    // `grouped` takes 1,234 and 12,34,567, as shown texts have them, but no decimal comma.
    static const QRegularExpression plain(QStringLiteral("^[+-]?(\\d+\\.?\\d*|\\.\\d+)$")),
        grouped(QStringLiteral("^[+-]?\\d{1,3}(,\\d{2,3})*,\\d{3}(\\.\\d*)?$"));
    QString digits = text.trimmed();
    if (digits.isEmpty()) return Value();
    // 1,234 becomes 1234, while 1,5 keeps its comma and is refused below.
    if (grouped.match(digits).hasMatch()) digits.remove(u',');
    if (!plain.match(digits).hasMatch()) return {};
    bool whole = false;
    const qint64 integer = digits.toLongLong(&whole);
    // Text with a point, or too large for 64 bits, becomes a double.
    return whole ? Value(integer) : Value(digits.toDouble());
}

std::optional<Value> date(const QString& text) {
    static const QRegularExpression typed(
        QStringLiteral("^\\s*(\\d{1,2})\\s*[/.-]\\s*(\\d{1,2})\\s*[/.-]\\s*(\\d{4})\\s*$")),
        stored(QStringLiteral("^\\s*(\\d{4})-(\\d\\d)-(\\d\\d)(?:[ T].*)?$")),
        emptyMask(QStringLiteral("^[\\s/._-]*$"));
    // An input mask without digits, such as "  /  /    ", counts as empty, not as a wrong date.
    if (emptyMask.match(text).hasMatch()) return Value();
    QDate date;
    if (const auto match = typed.match(text); match.hasMatch())
        date = QDate(match.captured(3).toInt(), match.captured(2).toInt(), match.captured(1).toInt());
    else if (const auto match = stored.match(text); match.hasMatch())
        date = QDate(match.captured(1).toInt(), match.captured(2).toInt(), match.captured(3).toInt());
    // Refuses days that don't exist, such as 31/2/2009, and years like 0209.
    if (!date.isValid() || date.year() < 1000) return {};
    return Value(date.toString(Qt::ISODate));
}

} // namespace

std::optional<Value> convert(const Value& value, Type type) {
    if (value.isNull()) return value;
    switch (type) {
    case Type::Text: return value.isText() ? value : Value(value.text());
    case Type::Number: return value.isNumber() ? value : number(value.text());
    // Runs for stored dates too, so a time behind the day is dropped: 2009-03-05 14:30 becomes
    // 2009-03-05.
    case Type::Date: return date(value.text());
    }
    return {};
}

QString shownDate(const QString& stored) {
    // The first ten characters are the day; a time behind them isn't shown.
    const QDate date = QDate::fromString(stored.left(10), Qt::ISODate);
    return date.isValid() ? date.toString(QStringLiteral("dd/MM/yyyy")) : stored;
}
