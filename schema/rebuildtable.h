#pragma once

#include "platform/db/transaction.h"
#include "schema/catalogue.h"

/// What an older table gets from the catalogue, by the names of its columns.
struct TableChange {
    QStringList added = {}; ///< columns to add, as far as the table lacks them
    /// Columns that get the catalogue's type and default. Whether they may be null stays.
    QStringList redefined = {};
};

/// Makes all changes at once by copying the table, whole or not at all, and commits. The table's other
/// columns, indexes, triggers and the views that read it stay. Rows that are there get 9, "no response", in
/// new yes/no columns and the default in others. Values that no rule allows, as a restored dump can bring
/// them, stay. False when nothing could be changed: the transaction tells why.
bool rebuildTable(Transaction& transaction, const Table& table, const TableChange& change);
