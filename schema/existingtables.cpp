#include "schema/existingtables.h"

#include "app/globals.h"

QList<const Table*> existingTables() {
    ResultTable names;
    QList<const Table*> existing;
    if (!tran_orcl.read("select upper(name) from sqlite_schema where type = 'table'", {}, names)) return {};
    for (const Table& table : tables())
        if (names.values.contains(Value(table.name))) existing << &table;
    return existing;
}
