#pragma once

#include <QList>
#include <QString>
#include <variant>

/// One value of a row or a statement: null, a whole number, a real number or a text.
/// An empty text is null. Dates are texts: 2009-03-05.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool flag) : m_value(qint64(flag)) {}
    Value(int number) : m_value(qint64(number)) {}
    Value(qint64 number) : m_value(number) {}
    Value(double number) : m_value(number) {}
    Value(const char* text) : Value(QString::fromUtf8(text)) {}
    Value(QString text) {
        if (!text.isEmpty()) m_value = std::move(text);
    }

    bool isNull() const { return m_value.index() == 0; }
    bool isText() const { return m_value.index() == 3; }
    bool isNumber() const { return m_value.index() == 1 || m_value.index() == 2; }

    /// The value as text: null for null, numbers without needless zeros.
    QString text() const;
    /// The value as a whole number, cut towards zero: " 7 " gives 7; null and a text that is no number give
    /// 0.
    qint64 integer() const;
    double number() const;

    /// Equal values; null equals null. In a condition test isNull() first, or compare with <.
    friend bool operator==(const Value& a, const Value& b) { return a.compare(b, true) == 0; }
    /// Numbers by size, texts by letter codes. Null compares with nothing: every order test is false.
    friend std::partial_ordering operator<=>(const Value& a, const Value& b) { return a.compare(b, false); }

    const std::variant<std::monostate, qint64, double, QString>& variant() const { return m_value; }

private:
    std::partial_ordering compare(const Value& other, bool nullsAreEqual) const;

    std::variant<std::monostate, qint64, double, QString> m_value;
};

Q_DECLARE_TYPEINFO(Value, Q_RELOCATABLE_TYPE);

using Values = QList<Value>;

/// The value, or what stands for it when it is null.
inline Value nvl(const Value& value, const Value& instead) { return value.isNull() ? instead : value; }
