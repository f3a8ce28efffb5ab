#pragma once

#include <QString>

#include <algorithm>

/// What drop-down lists and list boxes look up in their texts; `text(i)` counts from 0.

/// Where a text goes in a list sorted by plain text, from 0.
template <class Text> int sortedPlace(int count, const QString& wanted, Text text) {
    int low = 0;
    while (low < count) {
        const int middle = (low + count) / 2;
        if (text(middle) <= wanted)
            low = middle + 1;
        else
            count = middle;
    }
    return low;
}

/// What stands behind an item's code: "Haveli" of "01 - Haveli".
inline QString nameIn(const QString& item) {
    const auto letter = std::ranges::find_if(item, [](QChar sign) { return sign.isLetter(); });
    return item.sliced(letter - item.begin());
}

/// Whether an item begins with a text, in any letter case. Letters are also looked for behind the item's
/// code, and digits behind its name: "ha" finds "01 - Haveli", and "01" finds "Haveli - 01".
inline bool beginsWith(const QString& item, const QString& beginning) {
    const QString name = nameIn(item);
    const QChar first = beginning.isEmpty() ? QChar() : beginning.front();
    if (first.isDigit() && name.size() == item.size()) return item.section(" - ", -1).startsWith(beginning);
    return (first.isLetter() ? name : item).startsWith(beginning, Qt::CaseInsensitive);
}

/// The number of the first item after `after` that begins with `beginning`; -1 = none.
template <class Text> int findBeginning(int count, const QString& beginning, int after, Text text) {
    for (int i = qMax(0, after); i < count; i++)
        if (beginsWith(text(i), beginning)) return i + 1;
    return -1;
}
