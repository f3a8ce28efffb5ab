/*
 * Gives a value as text, whole number or real on request, and compares values of different types.
 * The conversions report no failure: null becomes an empty text or 0, and a text that isn't a
 * number becomes 0. The variant's places are used by number: 1 is whole, 2 real, 3 text.
 */
#include "platform/db/value.h"

#include <cmath>

namespace {

/// Reads a whole text as a number; blanks around it don't matter.
bool toNumber(const QString& text, double& number) {
    bool isNumber = false;
    number = text.toDouble(&isNumber);
    return isNumber && std::isfinite(number);
}

QString realText(double number) {
    // A real without a fraction reads like a whole number: 3.0 gives "3". The limit keeps the cast
    // within qint64.
    if (number == std::trunc(number) && std::abs(number) < 1e15) return QString::number(qint64(number));
    // Fifteen digits hide the rounding of binary fractions: 0.1 + 0.2 gives "0.3".
    return QString::number(number, 'g', 15);
}

} // namespace

QString Value::text() const {
    switch (m_value.index()) {
    case 1: return QString::number(std::get<1>(m_value));
    case 2: return realText(std::get<2>(m_value));
    case 3: return std::get<3>(m_value);
    }
    return {};
}

qint64 Value::integer() const {
    if (auto whole = std::get_if<qint64>(&m_value)) return *whole;
    if (auto text = std::get_if<QString>(&m_value)) {
        bool isWhole = false;
        // Tried before the way through double, which would lose digits: "9007199254740993" would
        // end in 2. A text like "2.7" fails here and is cut to 2 below.
        const qint64 whole = text->toLongLong(&isWhole);
        if (isWhole) return whole;
    }
    const double real = number();
    // Casting a real beyond the range of qint64 is undefined, so such a number gives 0.
    return std::abs(real) < 9.2e18 ? qint64(real) : 0;
}

double Value::number() const {
    switch (m_value.index()) {
    case 1: return double(std::get<1>(m_value));
    case 2: return std::get<2>(m_value);
    case 3:
        if (double number; toNumber(std::get<3>(m_value), number)) return number;
    }
    return 0;
}

std::partial_ordering Value::compare(const Value& other, bool nullsAreEqual) const {
    if (isNull() || other.isNull())
        return nullsAreEqual && isNull() && other.isNull() ? std::partial_ordering::equivalent
                                                           : std::partial_ordering::unordered;
    if (isText() && other.isText()) return std::get<3>(m_value).compare(std::get<3>(other.m_value)) <=> 0;
    // Whole numbers are compared as they are, since large ones that differ can become the same
    // double.
    if (m_value.index() == 1 && other.m_value.index() == 1)
        return std::get<1>(m_value) <=> std::get<1>(other.m_value);
    if (isNumber() && other.isNumber()) return number() <=> other.number();

    // A number beside a text: by size where the text is a number too, but 5 is not the code "05".
    double mine = number(), theirs = other.number();
    const bool bothNumbers =
        isText() ? toNumber(std::get<3>(m_value), mine) : toNumber(std::get<3>(other.m_value), theirs);
    // 10 is greater than "9" by size, though not as text. Equal sizes go on to the texts: 5 and
    // "5" are equivalent, 5 and "05" are not.
    if (bothNumbers && mine != theirs) return mine <=> theirs;
    return text().compare(other.text()) <=> 0;
}
