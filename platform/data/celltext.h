#pragma once

#include "platform/data/datastore.h"

struct CellText {
    QString text;
    bool isNumber = false; ///< stands right and is never cut
};

/// What a cell shows in a row; `column` is the index of its column, -1 = none.
CellText cellText(const DataStore& store, const Cell& cell, int column, const RowRef& row);
