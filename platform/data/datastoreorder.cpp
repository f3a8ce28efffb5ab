#include "platform/data/datastore_p.h"

#include <algorithm>
#include <numeric>

// Which rows a store shows, and in which order.

namespace {

/// Null comes first, numbers stand by size, texts by letter codes.
int compare(const Value& a, const Value& b) {
    if (a.isNull() || b.isNull()) return int(b.isNull()) - int(a.isNull());
    const auto order = a <=> b;
    return order < 0 ? -1 : order > 0 ? 1 : 0;
}

/// Compares entries of a list by their numbers first: "10 - Arts" stands behind "9 - Science".
int compareListed(const QString& a, const QString& b) {
    const auto number = [](const QString& text) {
        qsizetype digits = 0;
        while (digits < text.size() && text[digits].isDigit()) digits++;
        return digits ? QStringView(text).left(digits).toLongLong() : -1;
    };
    const qint64 first = number(a), second = number(b);
    if (first >= 0 && second >= 0 && first != second) return first < second ? -1 : 1;
    return a.compare(b);
}

/// How two rows stand to each other, by their numbers: below 0, 0 or above.
using Order = std::function<int(int a, int b)>;

Order byRank(std::vector<int> ranks) {
    return [ranks = std::move(ranks)](int a, int b) { return ranks[a] - ranks[b]; };
}

/// The order by a column, counted from 1. A column with a list is ordered by the texts that it shows.
Order byColumn(const DataStore& store, int column, bool descending) {
    const Column& of = store.definition().columns[column - 1];
    const int sign = descending ? -1 : 1;
    std::vector<Value> values;
    std::vector<QString> texts;
    for (int row = 1; row <= store.rowCount(); row++) {
        values.push_back(store.item(row, column));
        if (of.hasList()) texts.push_back(store.shownText(of.name, values.back()));
    }
    if (of.hasList())
        return [texts = std::move(texts), sign](int a, int b) {
            return sign * compareListed(texts[a], texts[b]);
        };
    return [values = std::move(values), sign](int a, int b) { return sign * compare(values[a], values[b]); };
}

/// Sorts numbers of rows by the first of the `orders`, then by the next ones; equal rows stay as they stood.
std::vector<int> sorted(std::vector<int> rows, const std::vector<Order>& orders) {
    std::ranges::stable_sort(rows, [&](int a, int b) {
        for (const Order& order : orders)
            if (const int result = order(a, b)) return result < 0;
        return false;
    });
    return rows;
}

} // namespace

void DataStore::filter(std::function<bool(const RowRef&)> condition) {
    if (!acceptText()) return;
    const int slot = d->currentSlot();
    d->filter = std::move(condition);
    d->applyFilter();
    d->applySort();
    d->arranged(slot);
}

void DataStore::sort(const std::vector<SortKey>& keys) {
    if (!acceptText()) return;
    const int slot = d->currentSlot();
    d->sort = keys;
    d->applySort();
    d->arranged(slot);
}

int DataStore::Private::currentSlot() const {
    const Row* row = this->row(current);
    return row ? row->slot : -1;
}

/// Tells the control about the new order. The current row stays current while it is shown.
void DataStore::Private::arranged(int slot) {
    revision++;
    store.rowsChanged();
    const auto found = std::ranges::find(rows.shown, slot, &Row::slot);
    const bool there = found != rows.shown.end();
    const int now = there ? int(found - rows.shown.begin()) + 1 : std::min(1, store.rowCount());
    if (!there) store.dropText(); // the text on the screen is that of the row before
    if (now != current || (now && !there)) setCurrent(now);
}

/// Asks the condition about all rows; an entry row is always shown.
void DataStore::Private::applyFilter() {
    std::ranges::move(rows.filtered, std::back_inserter(rows.shown));
    rows.filtered.clear();
    std::ranges::sort(rows.shown, {}, &Row::slot);
    if (!filter) return;

    std::vector<bool> keep(rows.shown.size());
    for (size_t i = 0; i < keep.size(); i++) keep[i] = rows.shown[i].entry || filter(store.row(int(i) + 1));
    std::vector<Row> kept;
    for (size_t i = 0; i < keep.size(); i++)
        (keep[i] ? kept : rows.filtered).push_back(std::move(rows.shown[i]));
    rows.shown = std::move(kept);
}

/// Sorts by the groups first, whose rows have to stand together: in the order of the sort keys that name
/// their columns, else as they came. Then by the sort keys; entry rows stay at the end.
void DataStore::Private::applySort() {
    std::ranges::sort(rows.shown, {}, &Row::slot);
    if (sort.empty() && definition->groups.empty()) return;

    QStringList grouped;
    for (const Group& group : definition->groups) grouped += group.columns;
    std::vector<Order> byKeys, ofGroups;
    for (const SortKey& key : sort) {
        const int index = column(key.column);
        if (index < 0) continue;
        byKeys.push_back(byColumn(store, index + 1, key.descending));
        if (grouped.contains(key.column, Qt::CaseInsensitive)) ofGroups.push_back(byKeys.back());
    }

    std::vector<int> numbers(rows.shown.size()), entries;
    std::iota(numbers.begin(), numbers.end(), 0);
    for (const Row& row : rows.shown) entries.push_back(row.entry);
    std::vector<Order> orders{byRank(std::move(entries))};
    const std::vector<int> byGroup = sorted(numbers, ofGroups);
    std::vector<QString> paths(numbers.size());
    for (const Group& group : definition->groups) {
        QHash<QString, int> seen;
        std::vector<int> ranks(numbers.size());
        for (const int row : byGroup) {
            for (const QString& name : group.columns)
                paths[row] += value(row + 1, column(name)).text() + QChar(0x1f);
            ranks[row] = seen.value(paths[row], int(seen.size()));
            seen.insert(paths[row], ranks[row]);
        }
        orders.push_back(byRank(std::move(ranks)));
    }
    orders.insert(orders.end(), byKeys.begin(), byKeys.end());

    std::vector<Row> arranged;
    arranged.reserve(numbers.size());
    for (const int row : sorted(std::move(numbers), orders)) arranged.push_back(std::move(rows.shown[row]));
    rows.shown = std::move(arranged);
}
