#pragma once

#include "platform/db/value.h"

#include <functional>

class DataStore;

enum class RowState : char {
    None,      ///< there is no such row
    Unchanged, ///< as stored
    Changed,   ///< stored, with other values now
    New,       ///< not stored and untouched: an entry row, or one with initial values only
    NewChanged ///< not stored, to be written
};

/// A row as the functions of a definition see it, and the rows around it: the whole list, or its group
/// where it stands in a group's heading or sum.
class RowRef {
public:
    RowRef(const DataStore& store, int row, int first, int last)
        : m_store(store), m_row(row), m_first(first), m_last(last) {}

    Value operator[](const char* column) const;
    Value operator[](int column) const; ///< place in the definition's columns, from 0: for long loops
    int number() const { return m_row; }
    RowState state() const;
    bool isStored() const { return state() == RowState::Unchanged || state() == RowState::Changed; }
    Value argument(const char* name) const; ///< an argument of the last retrieve

    /// Sums, count and extremes are those of all rows around this one; null counts as 0, and the smallest and
    /// largest of nothing is null.
    double sum(const char* column) const;
    double sum(const std::function<Value(const RowRef&)>& value) const;
    int count() const { return m_last - m_first + 1; }
    Value smallest(const char* column) const;
    Value largest(const char* column) const;

private:
    const DataStore& m_store;
    int m_row, m_first, m_last;
};
