#pragma once

#include "platform/data/datastore.h"

#include <optional>

/// Dialogs in which a clerk sorts and filters the rows of a data window, by the captions of its columns.

/// A line of the filter dialog. The typed text is nothing but text, whatever signs it holds.
struct RowCondition {
    enum Kind : char { Equal, Contains, Smaller, Larger, Empty };
    QString column;
    Kind kind = Equal;
    QString text = {};
};

/// What was chosen last; the dialogs begin with it.
struct RowCriteria {
    std::vector<SortKey> order;
    std::vector<RowCondition> conditions; ///< all have to hold
};

/// Let the user choose in a dialog; nothing = cancelled.
std::optional<std::vector<SortKey>> askSortOrder(const DataStore& store, const std::vector<SortKey>& before);
std::optional<std::vector<RowCondition>> askConditions(const DataStore& store,
                                                       const std::vector<RowCondition>& before);

/// The filter for these conditions; an empty one, which lets all rows show, when there are none.
std::function<bool(const RowRef&)> rowFilter(const DataStore& store,
                                             const std::vector<RowCondition>& conditions);
