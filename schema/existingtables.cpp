/*
 * Reads the table names once, in capitals as the catalogue writes them; a table that isn't among
 * them counts as done.
 */
#include "schema/existingtables.h"

#include "current/globals.h"

#include <algorithm>

bool forExistingTables(const std::function<bool(const Table&)>& work) {
    ResultTable names;
    return tran_orcl.read("select upper(name) from sqlite_schema where type = 'table'", {}, names) &&
           std::ranges::all_of(tables(), [&](const Table& table) {
               return !names.values.contains(Value(table.name)) || work(table);
           });
}
