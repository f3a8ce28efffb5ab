/*
 * Records what changes in a store's rows, so that it can be written and, if the database undoes
 * that, be marked as unwritten again. set() notes the old key and name before the first new value
 * goes in. written() moves these notes out, and takeBack() finds their rows by slot, which stays
 * the same while rows move between the lists.
 */
#include "platform/data/rowbuffer.h"

void RowBuffer::reset(int columns, std::vector<int> keys, int name) {
    m_columns = columns;
    m_keys = std::move(keys);
    m_name = name;
    take({});
}

void RowBuffer::take(Values values) {
    m_values = std::move(values);
    // Weak pointers to the old generation expire here, which tells their holders that slots now
    // mean other rows.
    m_generation = std::make_shared<char>();
    m_slots = m_columns ? int(m_values.size() / m_columns) : 0;
    filtered.clear();
    deleted.clear();
    shown.clear();
    shown.resize(m_slots);
    for (int i = 0; i < m_slots; i++) shown[i].slot = i;
}

// Both lists can move when they grow, so references to values or shown rows from before must not
// be used afterwards.
Row& RowBuffer::append(bool entry) {
    m_values.resize(m_values.size() + m_columns);
    return shown.emplace_back(Row{.slot = m_slots++, .state = RowState::New, .entry = entry});
}

void RowBuffer::set(Row& row, int column, const Value& value) {
    if (!row.changes) {
        row.changes = std::make_unique<Changes>();
        row.changes->columns.resize(m_columns);
        if (row.isStored()) row.changes->key = key(row);
        if (m_name >= 0) row.changes->name = this->value(row, m_name);
    }
    row.changes->columns[column] = true;
    if (row.state == RowState::Unchanged) row.state = RowState::Changed;
    if (row.state == RowState::New && !row.entry) row.state = RowState::NewChanged;
    this->value(row, column) = value;
}

void RowBuffer::setTyped(Row& row, int column, const Value& value) {
    // Rows appended as ordinary ones stop below. In an entry row, typing 5 makes it NewChanged;
    // emptying that column again leaves only nulls among the typed ones, and it is New once more.
    const bool wasEntry = row.entry || (row.changes && !row.changes->typed.empty());
    set(row, column, value);
    if (!wasEntry) return;
    row.changes->typed.push_back(column);
    row.entry =
        std::ranges::all_of(row.changes->typed, [&](int typed) { return this->value(row, typed).isNull(); });
    row.state = row.entry ? RowState::New : RowState::NewChanged;
}

void RowBuffer::remove(int shownIndex, bool fromDatabase) {
    const auto row = shown.begin() + shownIndex;
    if (fromDatabase && row->isStored()) deleted.push_back(std::move(*row));
    shown.erase(row);
}

Values RowBuffer::key(const Row& row) const {
    Values key;
    key.reserve(qsizetype(m_keys.size()));
    for (const int column : m_keys) key.append(value(row, column));
    return key;
}

Value RowBuffer::storedName(const Row& row) const {
    if (m_name < 0) return {};
    return row.changes ? row.changes->name : value(row, m_name);
}

void RowBuffer::rename(Row& row, const Value& name) {
    if (m_name < 0) return;
    if (row.changes) row.changes->name = name;
    if (!row.changes || !row.changes->columns[m_name]) value(row, m_name) = name;
}

void RowBuffer::takeStored(Row& row, const Values& values) {
    // `values` must have the order of the columns and no more than m_columns entries, or the copy
    // runs into the next slot.
    std::ranges::copy(values, &value(row, 0));
    row.changes.reset();
    row.state = RowState::Unchanged;
}

// Needs a row with Changes. A key set from 7 to 8 and back to 7 is touched but not new.
bool RowBuffer::hasNewKey(const Row& row) const {
    const bool touched =
        std::ranges::any_of(m_keys, [&](int column) { return row.changes->columns[column]; });
    return touched && key(row) != row.changes->key;
}

bool RowBuffer::hasChanges() const {
    return !deleted.empty() || std::ranges::any_of(shown, &Row::toBeWritten) ||
           std::ranges::any_of(filtered, &Row::toBeWritten);
}

WrittenRows RowBuffer::written() {
    WrittenRows before{.changed = {}, .deleted = std::exchange(deleted, {})};
    for (auto* rows : {&shown, &filtered}) {
        for (Row& row : *rows) {
            if (!row.toBeWritten()) continue;
            before.changed.push_back(
                {.slot = row.slot, .state = row.state, .changes = std::move(row.changes)});
            row.state = RowState::Unchanged;
        }
    }
    return before;
}

void RowBuffer::takeBack(WrittenRows rows) {
    // By slot; null where a row is gone.
    std::vector<Row*> now(m_slots);
    for (auto* part : {&shown, &filtered, &deleted})
        for (Row& row : *part) now[row.slot] = &row;
    for (Row& before : rows.changed) {
        Row* row = now[before.slot];
        if (!row) continue;
        // Columns set since written() stay marked beside the earlier ones, while key and name come
        // from before the writing.
        if (row->changes)
            for (int i = 0; i < m_columns; i++)
                if (row->changes->columns[i]) before.changes->columns[i] = true;
        row->state = before.state;
        row->changes = std::move(before.changes);
    }
    // Only after the loop: a new row that was written and then removed stands in `deleted`, and
    // just now got back its state of not being stored.
    std::erase_if(deleted, [](const Row& row) { return !row.isStored(); });
    std::ranges::move(rows.deleted, std::back_inserter(deleted));
}
