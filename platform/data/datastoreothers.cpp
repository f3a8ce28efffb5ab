#include "platform/data/datastore_p.h"
#include "platform/db/samename.h"
#include "platform/system/text.h"

// What other users may have done to the rows since they were read.

QString whereStored(const Definition& definition, const RowBuffer& rows, const Row& row, Values& values) {
    const Values key = rows.storedKey(row);
    QString where;
    for (qsizetype i = 0; i < key.size(); i++) {
        where += (i == 0 ? " where " : " and ") + definition.storedName(definition.columns[rows.keys()[i]]);
        where += key[i].isNull() ? " is null" : " = ?";
        if (!key[i].isNull()) values.append(key[i]);
    }
    return where;
}

/// What the database calls a stored row now; nothing where it has no such row or rows have no names. False:
/// it couldn't be asked.
bool DataStore::Private::readName(const Row& row, std::optional<Value>& name) const {
    const auto named = std::ranges::find_if_not(definition->columns, &QString::isEmpty, &Column::nameNow);
    if (named == definition->columns.end() || !row.isStored()) return true;
    Values key;
    const QString where = whereStored(*definition, rows, row, key);
    ResultTable now;
    if (!transaction->read("select " + named->nameNow + " from " + definition->table + where, key, now))
        return false;
    if (!now.values.isEmpty()) name = now.values[0];
    return true;
}

bool DataStore::isStillSame(int row) {
    Row* found = d->row(row ? row : currentRow());
    return !found || !d->transaction || d->isStillSame(*found);
}

void DataStore::followNames(const std::function<bool(const QString&, const QString&)>& isSame, int deleted) {
    const Row* only = d->row(deleted);
    QMap<std::pair<QString, QString>, bool> answers;
    for (auto* part : {&d->rows.shown, &d->rows.filtered})
        for (Row& row : *part) {
            std::optional<Value> now;
            const bool isMeant = only ? &row == only : row.state == RowState::Changed;
            if (!isMeant || !d->transaction || !d->readName(row, now) || !now) continue;
            const std::pair names{trimmed(d->rows.storedName(row).text()), trimmed(now->text())};
            if (names.first == names.second) continue;
            if (!answers.contains(names)) answers[names] = isSame(names.first, names.second);
            if (!answers[names]) continue;
            d->rows.rename(row, *now);
            d->revision++;
            rowsChanged();
        }
}

/// A row that is gone counts as the same: the statement that changes it finds nothing and tells that.
bool DataStore::Private::isStillSame(Row& row) {
    std::optional<Value> name;
    if (!readName(row, name)) return false;
    return !name || isSameName(*transaction, rows.storedName(row), *name) || dropTyped(row, *name);
}

/// The row is gone or belongs to somebody else now, as the transaction tells. What was typed for the one
/// before is dropped, also in other rows that have got the same name.
bool DataStore::Private::dropTyped(Row& row, const Value& now) {
    const QString text = transaction->SQLErrText;
    const bool wasTyped = row.changes != nullptr;
    const Value before = rows.storedName(row);
    readAgain(row, now);
    for (auto* part : {&rows.shown, &rows.filtered})
        for (Row& other : *part) {
            std::optional<Value> name;
            if (other.state == RowState::Changed && now != before && rows.storedName(other) == before &&
                readName(other, name) && name == now)
                readAgain(other, now);
        }
    return transaction->fail(SqlError::OtherName, wasTyped ? text + "\r\r" + typedIsDropped : text);
}

/// The row shows what the database has now. If the query doesn't find it, as it is gone or none of those to
/// be listed, it has key and name.
void DataStore::Private::readAgain(Row& row, const Value& name) {
    const Values key = rows.storedKey(row);
    Values known(qsizetype(definition->columns.size()));
    for (qsizetype i = 0; i < key.size(); i++) known[rows.keys()[i]] = key[i];
    rows.takeStored(row, known);
    rows.rename(row, name);
    ResultTable found;
    if (!read(found)) return;
    for (int i = 0; i < found.rowCount(); i++) {
        const Values values = found.values.mid(i * found.columns.size(), found.columns.size());
        if (std::ranges::equal(rows.keys(), key, {}, [&](int column) { return values[column]; }))
            rows.takeStored(row, values);
    }
    revision++;
    store.rowsChanged();
    const auto place = std::ranges::find(rows.shown, row.slot, &Row::slot);
    for (int column = 1; place != rows.shown.end() && column <= int(definition->columns.size()); column++)
        store.itemChanged(int(place - rows.shown.begin()) + 1, column);
}

/// Whether the places still exist that were chosen since the row was read. One that was chosen earlier may be
/// gone: the row keeps it until somebody chooses another.
bool DataStore::Private::arePlacesThere(const Row& row) const {
    if (row.state != RowState::Changed) return true;
    for (size_t i = 0; i < definition->columns.size(); i++) {
        const Column& column = definition->columns[i];
        const Value& chosen = rows.value(row, int(i));
        if (column.placeNow.isEmpty() || !row.changes->columns[i] || chosen.isNull()) continue;
        Values values{chosen};
        const QString where = whereStored(*definition, rows, row, values);
        int known = 0;
        if (!transaction->selectInto("select exists (" + column.placeNow + ") or exists (select 1 from " +
                                         definition->table + where + " and " +
                                         definition->storedName(column) + " = ?1)",
                                     values, known))
            return false;
        if (known != 0) continue;
        transaction->fail(SqlError::Other, "Meanwhile " + quoted(shown(int(i), chosen).trimmed()) +
                                               " was deleted. Please choose another one.");
        transaction->errorColumn = definition->storedName(column);
        return false;
    }
    return true;
}
