/*
 * Holds the rows of a data window with its definition, its current row and a store for each part.
 * Callers count rows and columns from 1, while the private side counts columns from 0. A change
 * first brings rows and revision up to date and then calls rowsChanged, itemChanged or
 * currentRowChanged, so whoever is told finds the new state. Current row 0 means that there is
 * none.
 */
#include "platform/data/datastore.h"

#include "platform/data/catalogue.h"
#include "platform/data/conversion.h"
#include "platform/data/datastore_p.h"
#include "platform/system/log.h"
#include "platform/system/text.h"

#include <QVarLengthArray>

const Definition DataStore::Private::none;

DataStore::DataStore() : d(std::make_unique<Private>(*this)) {}
DataStore::~DataStore() = default;

bool DataStore::setDefinition(const QString& className) {
    // Comes first, while the definition the typed text belongs to still stands.
    dropText();
    const Definition* found = findDefinition(className);
    // An empty name is a proper way to take the definition away and succeeds. An unknown one is
    // logged and returns false, but leaves the store just as empty.
    if (!found && !className.trimmed().isEmpty()) logLine("There is no data window " + quoted(className));
    // The old definition may end here, so nothing may read d->definition before assign sets it
    // anew.
    d->own.reset();
    d->name = className;
    d->assign(found ? found : &Private::none);
    return found || className.trimmed().isEmpty();
}

void DataStore::setDefinition(Definition definition) {
    dropText();
    complete(definition);
    d->own = std::make_unique<Definition>(std::move(definition));
    d->name = d->own->title;
    d->assign(d->own.get());
}

// Keeps only the pointer, so the definition must live as long as it is assigned. Everything that
// belonged to the former one is cleared, and the store is told at the very end, when rows and
// parts are complete.
void DataStore::Private::assign(const Definition* assigned) {
    definition = assigned;
    cells.clear();
    missing.clear();
    columns.clear();
    for (size_t i = 0; i < definition->columns.size(); i++)
        columns.insert({definition->columns[i].name}, int(i));
    // Needs the index filled just above. A key that names no column is left out.
    std::vector<int> keys;
    for (const QString& key : definition->keys) {
        if (const int index = column(key); index >= 0) keys.push_back(index);
    }
    // Finds the first column with a nameNow; the rows get its index, or -1 if there is none.
    const auto known = std::ranges::find_if_not(definition->columns, &QString::isEmpty, &Column::nameNow);
    rows.reset(int(definition->columns.size()), std::move(keys),
               known == definition->columns.end() ? -1 : int(known - definition->columns.begin()));
    revision++;
    filled = false;
    current = 0;
    arguments.clear();
    fault = {};
    sort = definition->sort;
    filter = definition->filter;
    children.clear();
    choices.clear();
    parts.clear();
    for (const Definition& part : definition->parts) {
        parts.push_back(std::make_unique<DataStore>());
        // A part without a title goes by the name of the whole, so messages about it still name a
        // data window.
        parts.back()->d->name = part.title.isEmpty() ? name : part.title;
        parts.back()->d->assign(&part);
        // A transaction set earlier is handed to the new parts; one set later reaches them through
        // setTransaction.
        if (transaction) parts.back()->setTransaction(*transaction);
    }
    store.definitionAssigned();
    store.rowsChanged();
}

QString DataStore::definitionName() const { return d->name; }
const Definition& DataStore::definition() const { return *d->definition; }
void DataStore::setTransaction(Transaction& transaction) {
    d->transaction = &transaction;
    for (const auto& part : d->parts) part->setTransaction(transaction);
}

const std::vector<std::unique_ptr<DataStore>>& DataStore::parts() const { return d->parts; }
Transaction* DataStore::transaction() const { return d->transaction; }
const UpdateFault& DataStore::updateFault() const { return d->fault; }

int DataStore::Private::column(QStringView name) const {
    const int found = columns.value({name}, -1);
    // Each unknown name is logged once until the next assign, else a lookup made for every row
    // would flood the log.
    if (found < 0 && isAssigned() && !missing.contains(name.toString())) {
        missing.insert(name.toString());
        logLine("Data window " + this->name + " has no column " + quoted(name.toString()));
    }
    return found;
}

int DataStore::Private::column(const char* name) const {
    // Names of up to 64 letters are looked up without allocating memory.
    QVarLengthArray<QChar, 64> text;
    for (; *name; name++) text.append(QLatin1Char(*name));
    return column(QStringView(text.constData(), text.size()));
}

Row* DataStore::Private::row(int number) {
    // Any number outside the rows, 0 included, gives null, so callers can pass numbers unchecked.
    // The pointer holds only until rows are added or removed.
    return number >= 1 && number <= int(rows.shown.size()) ? &rows.shown[number - 1] : nullptr;
}

const Value& DataStore::Private::value(int number, int column) const {
    // Static, because a reference to it is returned for rows and columns that don't exist.
    static const Value null;
    const Row* found = row(number);
    return found && column >= 0 && column < int(definition->columns.size()) ? rows.value(*found, column)
                                                                            : null;
}

int DataStore::rowCount() const { return int(d->rows.shown.size()); }

Value DataStore::item(int row, const QString& column) const { return d->value(row, d->column(column)); }
Value DataStore::item(int row, int column) const { return d->value(row, column - 1); }

RowState DataStore::rowState(int row) const {
    const Row* found = d->row(row);
    return found ? found->state : RowState::None;
}

bool DataStore::isEntryRow(int row) const {
    const Row* found = d->row(row);
    return found && found->entry;
}

// Without a table there is nowhere to write changes, so they don't count.
bool DataStore::hasChanges() const { return !d->definition->table.isEmpty() && d->rows.hasChanges(); }
RowRef DataStore::row(int row) const { return {*this, row, 1, rowCount()}; }

Value DataStore::argument(const QString& name) const {
    // Stops at the shorter list: an argument that is declared but wasn't given is null.
    for (qsizetype i = 0; i < d->definition->arguments.size() && i < d->arguments.size(); i++)
        if (d->definition->arguments[i].compare(name, Qt::CaseInsensitive) == 0) return d->arguments[i];
    return {};
}

void DataStore::reset() {
    dropText();
    d->rows.take({});
    d->revision++;
    rowsChanged();
    if (d->current) d->setCurrent(0);
}

int DataStore::insertRow() { return d->insert(false); }
int DataStore::insertEntryRow() { return d->insert(true); }

int DataStore::Private::insert(bool entry) {
    if (!isAssigned()) return -1;
    fillChildren();
    append(entry);
    const int number = int(rows.shown.size());
    store.rowsChanged();
    // Only the first row becomes current by itself; later ones leave the current row where it is.
    if (number == 1) setCurrent(1);
    return number;
}

/// Adds a row with its initial values, without telling the control that shows the store.
Row& DataStore::Private::append(bool entry) {
    Row& row = rows.append(entry);
    for (size_t i = 0; i < definition->columns.size(); i++)
        rows.value(row, int(i)) = definition->columns[i].initial;
    revision++;
    filled = true;
    return row;
}

int DataStore::deleteRow(int row) { return d->takeOut(row, true); }
int DataStore::forgetRow(int row) { return d->takeOut(row, false); }

void DataStore::settleFault() {
    // The fault is cleared before the row goes, so whoever forgetRow tells finds none left.
    const UpdateFault told = std::exchange(d->fault, {});
    // A row of 0 must not get through, as takeOut would take it for the current row.
    if (told.isGone && told.row > 0) forgetRow(told.row);
}

int DataStore::Private::takeOut(int number, bool fromDatabase) {
    if (number == 0) number = current;
    // Text typed in the row that goes is dropped. Text in another row must be accepted first, and
    // if it is refused nothing is removed.
    if (number == current)
        store.dropText();
    else if (!store.acceptText())
        return -1;
    if (!row(number)) return -1;
    rows.remove(number - 1, fromDatabase);
    revision++;
    store.rowsChanged();
    // With row 3 of 5 current, removing row 1 makes it 2, still the same row; removing row 3
    // leaves 3, now the next row. Removing the last row moves up by one, and the only row leaves
    // 0.
    if (number <= current) setCurrent(number < current ? current - 1 : std::min(number, store.rowCount()));
    return 1;
}

int DataStore::currentRow() const { return d->current; }

Values DataStore::key(int row) const {
    Values key;
    for (const QString& column : d->definition->keys) key << item(row, column);
    return key;
}

int DataStore::findRow(const Values& key) const {
    // An empty key finds nothing; in a store without keys it would otherwise equal that of every
    // row. The search runs upwards, so the last of several equal rows is found, or 0.
    int row = key.isEmpty() ? 0 : rowCount();
    while (row > 0 && this->key(row) != key) row--;
    return row;
}

bool DataStore::setCurrentRow(int row) {
    if (row < 1 || rowCount() == 0) return false;
    // A number past the end means the last row: 9 of 5 becomes 5.
    row = std::min(row, rowCount());
    if (row != d->current) d->setCurrent(row);
    return true;
}

void DataStore::Private::setCurrent(int row) {
    current = row;
    store.currentRowChanged(row);
}

bool DataStore::setItem(int row, const QString& column, const Value& value) {
    const int index = d->column(column);
    if (index < 0 || !d->row(row)) return false;
    // The value is brought into the column's type before anything changes, so one that doesn't fit
    // leaves the row as it was.
    const auto converted = convert(value, d->definition->columns[index].type);
    if (!converted) {
        logLine(quoted(value.text()) + " doesn't fit column " + column + " of data window " + d->name);
        return false;
    }
    d->rows.set(*d->row(row), index, *converted);
    d->revision++;
    itemChanged(row, index + 1);
    return true;
}

void DataStore::storeTyped(int row, int column, const Value& value) {
    Row* found = d->row(row);
    if (!found || column < 1 || column > int(d->definition->columns.size())) return;
    // Unlike in setItem the value isn't converted here, so it must already have the form the
    // column keeps.
    d->rows.setTyped(*found, column - 1, value);
    d->revision++;
    itemChanged(row, column);
}
