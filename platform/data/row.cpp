/*
 * Lets the functions of a definition read one row and the span of rows from m_first to m_last.
 * Values are fetched from the store at each call and nothing is kept, so each sum or extreme walks
 * the whole span again.
 */
#include "platform/data/row.h"

#include "platform/data/datastore_p.h"

namespace {

double numberOf(const Value& value) {
    if (const auto* whole = std::get_if<qint64>(&value.variant())) return double(*whole);
    return value.isNull() ? 0 : value.number();
}

} // namespace

Value RowRef::operator[](const char* column) const { return (*this)[m_store.d->column(column)]; }

Value RowRef::operator[](int column) const { return m_store.d->value(m_row, column); }

RowState RowRef::state() const { return m_store.rowState(m_row); }

Value RowRef::argument(const char* name) const { return m_store.argument(QString::fromLatin1(name)); }

double RowRef::sum(const char* column) const {
    const int index = m_store.d->column(column);
    double sum = 0;
    for (int row = m_first; row <= m_last; row++) sum += numberOf(m_store.d->value(row, index));
    return sum;
}

double RowRef::sum(const std::function<Value(const RowRef&)>& value) const {
    double sum = 0;
    // The function gets each row with the same span, so a sum() or count() inside it still covers
    // all these rows.
    for (int row = m_first; row <= m_last; row++) sum += numberOf(value({m_store, row, m_first, m_last}));
    return sum;
}

Value RowRef::smallest(const char* column) const {
    const int index = m_store.d->column(column);
    Value smallest;
    for (int row = m_first; row <= m_last; row++) {
        const Value& value = m_store.d->value(row, index);
        // While `smallest` is null, the next value is taken without a comparison. Of equal values
        // the first one stays.
        if (smallest.isNull() || value < smallest) smallest = value;
    }
    return smallest;
}

Value RowRef::largest(const char* column) const {
    const int index = m_store.d->column(column);
    Value largest;
    for (int row = m_first; row <= m_last; row++) {
        const Value& value = m_store.d->value(row, index);
        if (largest.isNull() || value > largest) largest = value;
    }
    return largest;
}
