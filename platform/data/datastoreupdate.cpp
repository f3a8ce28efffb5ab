#include "platform/data/datastore_p.h"
#include "platform/system/text.h"

#include <algorithm>

namespace {

/// Composes and runs the statements that write the rows of one store into its table.
class RowWriter {
public:
    RowWriter(Transaction& transaction, const Definition& definition, const RowBuffer& rows)
        : m_transaction(transaction), m_definition(definition), m_rows(rows) {
        for (const Column& column : definition.columns) m_names.append(definition.storedName(column));
    }

    /// A deletion that finds nothing is fine: the row is gone, as it should be.
    bool remove(const Row& row) const {
        Values values;
        const QString where = whereStored(m_definition, m_rows, row, values);
        return m_transaction.execute("delete from " + m_definition.table + where, values);
    }

    bool change(const Row& row) const {
        Values values;
        QString set;
        for (int i = 0; i < m_names.size(); i++) {
            if (!row.changes->columns[i] || !m_definition.columns[i].written) continue;
            set += (set.isEmpty() ? " set " : ", ") + m_names[i] + " = ?";
            values.append(m_rows.value(row, i));
        }
        if (set.isEmpty()) return true;
        const QString where = whereStored(m_definition, m_rows, row, values);
        if (!m_transaction.execute("update " + m_definition.table + set + where, values)) return false;
        if (m_transaction.SQLNRows > 0) return true;
        const QString name = trimmed(m_rows.storedName(row).text());
        return m_transaction.fail(SqlError::OtherName, "Meanwhile " +
                                                           (name.isEmpty() ? "this row" : quoted(name)) +
                                                           " was deleted or got another code.");
    }

    /// Columns that nobody gave a value take the table's own initial value.
    bool insert(const Row& row) const {
        Values values;
        QString names, places;
        for (int i = 0; i < m_names.size(); i++) {
            const Value& value = m_rows.value(row, i);
            const bool given = row.changes->columns[i] || !value.isNull();
            if (!given || !(m_definition.columns[i].written || m_rows.isKey(i))) continue;
            names += (names.isEmpty() ? " (" : ", ") + m_names[i];
            places += places.isEmpty() ? "?" : ", ?";
            values.append(value);
        }
        return m_transaction.execute(
            "insert into " + m_definition.table + names + ") values (" + places + ")", values);
    }

private:
    Transaction& m_transaction;
    const Definition& m_definition;
    const RowBuffer& m_rows;
    QStringList m_names;
};

/// Orders changed rows so that none takes over a key before the row that has it has got its new one: codes 5
/// and 6 can become 6 and 7 in one go.
std::vector<Row*> inKeyOrder(std::vector<Row*> rows, const RowBuffer& buffer) {
    const auto text = [](const Values& key) {
        QString all;
        for (const Value& value : key) all += value.text() + QChar(0x1f);
        return all;
    };
    QHash<QString, Row*> holders;
    for (Row* row : rows)
        if (buffer.hasNewKey(*row)) holders.insert(text(row->changes->key), row);
    if (holders.size() < 2) return rows;

    std::vector<Row*> ordered, chain;
    for (Row* row : rows) {
        if (!buffer.hasNewKey(*row)) ordered.push_back(row);
        Row* next = buffer.hasNewKey(*row) ? holders.take(text(row->changes->key)) : nullptr;
        for (; next; next = holders.take(text(buffer.key(*next)))) chain.push_back(next);
        ordered.insert(ordered.end(), chain.rbegin(), chain.rend());
        chain.clear();
    }
    return ordered;
}

} // namespace

int DataStore::update() {
    d->fault = {};
    if (!acceptText()) return -1;
    if (!d->isAssigned()) return 1;
    int inserted = 0, changed = 0, removed = 0;
    if (hasChanges()) {
        if (!d->write(inserted, changed, removed)) {
            d->fail(d->fault.text);
            return -1;
        }
        d->markStored();
    }
    updated(inserted, changed, removed);
    return 1;
}

bool DataStore::eraseRow(int row) {
    Row* found = d->row(row ? row : currentRow());
    return found && found->isStored() && d->transaction && d->isStillSame(*found) &&
           RowWriter(*d->transaction, *d->definition, d->rows).remove(*found);
}

/// All rows count as stored, unless a unit of work around the update is undone: then they are to be written
/// again.
void DataStore::Private::markStored() {
    const auto before = std::make_shared<WrittenRows>(rows.written());
    transaction->whenUndone([this, before, generation = rows.generation()] {
        if (generation.expired()) return;
        rows.takeBack(std::move(*before));
        revision++;
        store.rowsChanged();
    });
}

/// Writes all rows or none. What was refused is in `fault`.
bool DataStore::Private::write(int& inserted, int& changed, int& removed) {
    if (!transaction || rows.keys().empty() || qsizetype(rows.keys().size()) != definition->keys.size()) {
        fault.text =
            transaction ? "No key is known that finds the rows." : "There is no database to write to.";
        return false;
    }
    std::vector<Row*> deletedRows, changedRows, newRows;
    for (Row& row : rows.deleted) deletedRows.push_back(&row);
    for (auto* part : {&rows.shown, &rows.filtered}) {
        for (Row& row : *part) {
            if (row.state == RowState::Changed) changedRows.push_back(&row);
            if (row.state == RowState::NewChanged) newRows.push_back(&row);
        }
    }

    UnitOfWork work(*transaction);
    const RowWriter writer(*transaction, *definition, rows);
    const auto writeAll = [&](const std::vector<Row*>& list, bool (RowWriter::*write)(const Row&) const) {
        const auto refused = std::ranges::find_if_not(list, [&](Row* row) {
            if (!isStillSame(*row) || !arePlacesThere(*row)) return false;
            if ((writer.*write)(*row)) return true;
            fault.isGone = transaction->error == SqlError::OtherName;
            return fault.isGone && dropTyped(*row, rows.storedName(*row));
        });
        if (refused == list.end()) return true;
        blame(**refused);
        // A deleted row that is somebody else's now isn't shown any more: its deletion is dropped.
        if (transaction->error == SqlError::OtherName)
            std::erase_if(rows.deleted, [&](const Row& row) { return &row == *refused; });
        return false;
    };
    if (!writeAll(deletedRows, &RowWriter::remove) ||
        !writeAll(inKeyOrder(changedRows, rows), &RowWriter::change) ||
        !writeAll(newRows, &RowWriter::insert))
        return false;
    if (!work.keep()) {
        fault.text = transaction->SQLErrText;
        return false;
    }
    inserted = int(newRows.size());
    changed = int(changedRows.size());
    removed = int(deletedRows.size());
    return true;
}

/// Names the row and the column that the database has just refused.
void DataStore::Private::blame(const Row& row) {
    fault.text = transaction->SQLErrText;
    const auto found = std::ranges::find(rows.shown, row.slot, &Row::slot);
    if (found != rows.shown.end()) fault.row = int(found - rows.shown.begin()) + 1;
    if (transaction->errorColumn.isEmpty()) return;
    for (const Column& column : definition->columns)
        if (definition->storedName(column).compare(transaction->errorColumn, Qt::CaseInsensitive) == 0)
            fault.column = column.name;
}
