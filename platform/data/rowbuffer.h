#pragma once

#include "platform/data/row.h"

#include <algorithm>
#include <memory>
#include <vector>

/// What happened to a row since it was retrieved or written.
struct Changes {
    std::vector<bool> columns; ///< which columns got a value
    Values key;                ///< of the stored row, as it was before
    Value name;                ///< of the stored row, where people know it by one
    std::vector<int> typed;    ///< columns of an entry row in which the user typed
};

struct Row {
    int slot = 0; ///< counts up in the order in which rows came
    RowState state = RowState::Unchanged;
    bool entry = false; ///< an entry row that nobody has typed in
    std::unique_ptr<Changes> changes = {};

    bool isStored() const { return state == RowState::Unchanged || state == RowState::Changed; }
    bool toBeWritten() const { return state == RowState::Changed || state == RowState::NewChanged; }
};

/// How rows stood before they were written.
struct WrittenRows {
    std::vector<Row> changed, deleted;
};

/// All rows of a store with their values in one flat list, which stays where it is while rows are sorted,
/// filtered and deleted.
class RowBuffer {
public:
    std::vector<Row> shown, filtered, deleted;

    /// Begins anew with other columns and no rows. `name` is the column by which people know a row, or -1.
    void reset(int columns, std::vector<int> keys, int name);
    /// Replaces all rows by stored ones; their values come row after row.
    void take(Values values);

    Value& value(const Row& row, int column) { return m_values[qsizetype(row.slot) * m_columns + column]; }
    const Value& value(const Row& row, int column) const {
        return m_values[qsizetype(row.slot) * m_columns + column];
    }

    Row& append(bool entry);
    void set(Row& row, int column, const Value& value);
    /// An entry row counts from now on, until everything that was typed into it is empty again.
    void setTyped(Row& row, int column, const Value& value);
    void remove(int shownIndex, bool fromDatabase);

    const std::vector<int>& keys() const { return m_keys; } ///< key columns
    bool isKey(int column) const { return std::ranges::find(m_keys, column) != m_keys.end(); }
    Values key(const Row& row) const; ///< the row's key by its present values
    Values storedKey(const Row& row) const { return row.changes ? row.changes->key : key(row); }
    bool hasNewKey(const Row& row) const;
    Value storedName(const Row& row) const; ///< the row's name as it was read
    /// The row is known by another name from now on. What was typed stays, a typed name as well.
    void rename(Row& row, const Value& name);
    /// The row gets what the database has now, and nothing is to be written.
    void takeStored(Row& row, const Values& values);
    bool hasChanges() const;
    /// Marks all rows as stored, and returns how they stood before.
    WrittenRows written();
    /// Takes back what written() has marked, after the database has undone the writing. Only for rows that
    /// are still the same generation.
    void takeBack(WrittenRows rows);
    std::weak_ptr<void> generation() const { return m_generation; } ///< ends with the next take()

private:
    int m_columns = 0;
    int m_slots = 0;
    std::vector<int> m_keys;
    int m_name = -1;
    Values m_values;
    std::shared_ptr<void> m_generation;
};
