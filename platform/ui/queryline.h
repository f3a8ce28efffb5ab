#pragma once

#include "platform/data/datastore.h"

/// A blank line over the columns of a list takes conditions for its rows: an entry of the column's list, a
/// part of a text, a number, or one to stay above or below: ">100", "<5".

/// The definition of such a line: the list's columns and headings, and nothing that is written.
Definition queryLine(const DataStore& list);
/// The texts typed in such a line, in the order of the columns.
Values typedConditions(const DataStore& line);
/// A filter for the rows of the list that fit all conditions; an empty one, which lets all rows show, where
/// nothing was typed. `list` has to outlive it.
std::function<bool(const RowRef&)> queryFilter(const DataStore& list, const Values& typed);
