/*
 * Supplies the entries of list columns and turns stored values into the texts shown for them.
 * Child stores are made on demand, and fillChildren() retrieves those that need no arguments. From
 * a column's code table and its child's rows list() builds the entries with two indexes, which
 * find() uses for typed text and shown() for display. They are kept until the child's revision
 * changes.
 */
#include "platform/data/catalogue.h"
#include "platform/data/conversion.h"
#include "platform/data/datastore_p.h"
#include "platform/system/text.h"

// Code tables and child lists: what can be chosen in a column, and what it shows.

DataStore& DataStore::child(const QString& column) {
    const int index = d->column(column);
    if (DataStore* child = index < 0 ? nullptr : d->child(index)) return *child;
    // Each call that finds no list puts a new store here, so the reference from the call before is
    // no longer valid.
    auto& empty = d->children[QString()];
    empty = std::make_shared<DataStore>();
    return *empty;
}

/// The list of a column, made when it is first asked for. One without arguments is the same for all columns.
DataStore* DataStore::Private::child(int column) const {
    const Column& of = definition->columns[column];
    if (of.list.definition.isEmpty()) return nullptr;
    const Definition* list = findDefinition(of.list.definition);
    const bool shared = list && list->arguments.isEmpty();
    // Two columns that name the list "Classes" share the key ":classes". A list with arguments may
    // hold other rows for each column and goes by the column's name; the colon keeps the two sorts
    // of keys apart.
    auto& child = children[shared ? u':' + of.list.definition.toLower() : of.name.toLower()];
    if (!child) {
        child = std::make_shared<DataStore>();
        child->d->isList = true;
        child->setDefinition(of.list.definition);
    }
    return child.get();
}

/// Retrieves the lists that need no argument and that nobody has filled yet.
void DataStore::Private::fillChildren() {
    if (!transaction || isList) return;
    for (size_t i = 0; i < definition->columns.size(); i++) {
        DataStore* list = child(int(i));
        // Lists with arguments are left to whoever knows the values. A filled one is not read
        // again, which also spares a shared list a second retrieve for the next column.
        if (!list || list->d->filled || !list->definition().arguments.isEmpty()) continue;
        if (!list->transaction()) list->setTransaction(*transaction);
        list->retrieve();
    }
}

const ChoiceList& DataStore::Private::list(int column) const {
    const Column& of = definition->columns[column];
    const auto [found, isNew] = choices.try_emplace(column);
    ChoiceList& list = found->second;
    if (isNew) list.child = child(column);
    const int revision = list.child ? list.child->d->revision : 0;
    // A new list starts at -1 and so is built at least once. A mere code table stays at revision 0
    // and is never built again.
    if (list.revision == revision) return list;

    list = {.child = list.child, .revision = revision, .entries = of.codes};
    if (list.child) {
        const Private& rows = *list.child->d;
        const int shown = rows.column(of.list.shown), stored = rows.column(of.list.stored),
                  also = of.list.alsoShown.isEmpty() ? -1 : rows.column(of.list.alsoShown),
                  hidden = of.list.hidden.isEmpty() ? -1 : rows.column(of.list.hidden);
        for (int row = 1; row <= list.child->rowCount(); row++) {
            // Converting to this column's type lets both sides have the same text in the index,
            // even if the child stores the code as another type. What can't be converted stays as
            // it is. Hidden rows become entries too, merely not offered, so that old values still
            // show their text.
            const Value& value = rows.value(row, stored);
            list.entries.push_back({.text = rows.shown(shown, rows.value(row, shown)),
                                    .value = convert(value, of.type).value_or(value),
                                    .also = rows.shown(also, rows.value(row, also)),
                                    .offered = rows.value(row, hidden).integer() != 1});
        }
    }
    // Backwards, because insert() replaces: if entries 0 and 2 have the same text, 2 goes in
    // first, then 0 takes its place, and the first one is found.
    for (int i = int(list.entries.size()) - 1; i >= 0; i--) {
        list.byValue.insert(list.entries[i].value.text(), i);
        list.byText.insert(list.entries[i].text, i);
    }
    return list;
}

const Code* ChoiceList::find(const QString& typed, Type type) const {
    const Value value = convert(typed, type).value_or(Value());
    // The stored value goes before the text: a typed "3" means the entry stored as 3, even if
    // another one shows "3".
    for (const int index :
         {byValue.value(typed, -1), byValue.value(value.text(), -1), byText.value(typed, -1)})
        if (index >= 0) return &entries[index];
    return nullptr;
}

const std::vector<Code>& DataStore::choices(const QString& column) const {
    static const std::vector<Code> none;
    const int index = d->column(column);
    return index < 0 ? none : d->list(index).entries;
}

QString DataStore::shownText(const QString& column, const Value& value) const {
    return d->shown(d->column(column), value);
}

QString DataStore::Private::shown(int column, const Value& value) const {
    if (column < 0) return value.text();
    const Column& of = definition->columns[column];
    if (of.hasList()) {
        const ChoiceList& list = this->list(column);
        const auto found = list.byValue.constFind(value.text());
        // A value that the list lacks is shown like that of a column without a list, by date or
        // mask.
        if (found != list.byValue.cend()) return list.entries[*found].text;
    }
    if (of.type == Type::Date) return shownDate(value.text());
    return of.mask.isEmpty() || !value.isNumber() ? value.text() : numberText(value.number(), of.mask);
}
