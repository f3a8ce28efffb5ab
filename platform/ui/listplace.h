#pragma once

#include <QString>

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

/// The number of the first item after `after` that begins with `beginning`, in any letter case; -1 = none.
template <class Text> int findBeginning(int count, const QString& beginning, int after, Text text) {
    for (int i = qMax(0, after); i < count; i++)
        if (text(i).startsWith(beginning, Qt::CaseInsensitive)) return i + 1;
    return -1;
}
