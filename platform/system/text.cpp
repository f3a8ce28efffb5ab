/*
 * Trims, rounds and formats texts and numbers, without any state between calls. The longest path
 * is numberText(): it rounds the amount without its sign, fits the whole and the decimal digits to
 * the mask separately, sets the commas and puts the sign in front last, so that it doesn't count
 * as a digit.
 */
#include "platform/system/text.h"

#include <algorithm>
#include <cmath>
#include <QLocale>

QString trimmed(const QString& text) {
    const auto isLetter = [](QChar letter) { return letter != u' '; };
    const auto begin = std::find_if(text.begin(), text.end(), isLetter);
    const auto end = std::find_if(text.rbegin(), std::make_reverse_iterator(begin), isLetter).base();
    return text.isNull() ? text : QString(begin, end - begin);
}

QString withPlainDigits(QString text) {
    for (QChar& sign : text)
        if (sign.isDigit()) sign = QChar(u'0' + sign.digitValue());
    return text;
}

bool hasLetter(const QString& text) {
    return std::ranges::any_of(text, [](QChar sign) { return sign.isLetter(); });
}

namespace {

/// Rounds as on paper: 1.005 gives 1.01, though the nearest binary number lies below it.
QString rounded(double number, int decimals) {
    const double scale = std::pow(10, decimals);
    // 1.005 * 100 is 100.49999999999999; 15 digits make it 100.5, which rounds to 101 and gives
    // 1.01.
    return QString::number(std::round(QString::number(number * scale, 'g', 15).toDouble()) / scale, 'f',
                           decimals);
}

/// Puts commas before the last `last` digits, and then before every `others`.
void group(QString& digits, qsizetype last, qsizetype others) {
    // From the right, so that the places still to come stay valid: 1234567 with 3 and 2 becomes
    // 1234,567 and then 12,34,567.
    for (qsizetype at = digits.size() - last; at > 0; at -= others) digits.insert(at, u',');
}

} // namespace

QString firstOf(const QStringList& texts, qsizetype most, const QString& between) {
    const QString first = texts.mid(0, most).join(between);
    if (texts.size() <= most) return first;
    // The last sign of between, a blank in the default, parts the list from the count.
    return first + between.back() + QString("and %1 more").arg(texts.size() - most);
}

QString numberText(double number, const QString& mask) {
    const QString wholeMask = mask.section(u'.', 0, 0), decimalMask = mask.section(u'.', 1);
    QString digits = rounded(std::abs(number), int(decimalMask.size()));
    // -0.001 by the mask 0.00 leaves only zeros and must not show a minus.
    const bool isZero = digits.count(u'0') + digits.count(u'.') == digits.size();
    QString whole = digits.section(u'.', 0, 0), decimals = digits.section(u'.', 1);

    // The mask decides whether a lone zero shows: 0.5 gives .5 by #.0 and 0.5 by 0.0.
    if (whole == u"0") whole.clear();
    whole = whole.rightJustified(wholeMask.count(u'0'), u'0');
    while (!decimals.isEmpty() && decimals.endsWith(u'0') && decimalMask[decimals.size() - 1] == u'#')
        decimals.chop(1);

    const QStringList groups = wholeMask.split(u',');
    // The group before the last sets the size of the others: #,##,##0 gives 3 and then 2. With a
    // single comma the first group tells no size, and 3 serves.
    if (groups.size() > 1)
        group(whole, groups.last().size(), groups.size() > 2 ? groups[groups.size() - 2].size() : 3);
    const QString sign = number < 0 && !isZero ? "-" : "";
    return sign + whole + (decimals.isEmpty() ? QString() : u'.' + decimals);
}

QString dateText(const QDateTime& time, const QString& pattern) {
    return QLocale::c().toString(time, pattern);
}
