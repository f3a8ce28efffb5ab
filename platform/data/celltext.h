#pragma once

#include "platform/data/datastore.h"

struct CellText {
    QString text;
    bool isNumber = false; ///< stands right and is never cut
};

/// What a cell shows in a row; `column` is the index of its column, -1 = none.
CellText cellText(const DataStore& store, const Cell& cell, int column, const RowRef& row);
QString cellText(const DataStore& store, const Cell& cell, const RowRef& row);

/// Whether the user can type here: into a field that neither its column nor its row closes.
bool isEntryField(const Cell& cell, const RowRef& row);
