/*
 * Turns each CodeList into rows and passes them to writeRows() in two lots: codes up to
 * `restoredUpTo` with the columns to put right, later ones only to be added.
 */
#include "seed/codelists.h"

#include "schema/catalogue.h"
#include "schema/fixedrows.h"

/// What the names of a list's columns begin with: SCHCAT for SCHCAT_ID, SCHCAT_DESC and so on.
static QString prefix(const Table& table) {
    // Cuts the 7 characters of "_PARENT" off.
    for (const TableColumn& column : table.columns)
        if (column.name.endsWith("_PARENT")) return column.name.chopped(7);
    return {};
}

bool writeCodes(const DatabaseJob& job, const CodeList& list) {
    const Table& table = knownTable(list.table);
    const QString name = prefix(table);
    const bool regional = table.column("LANGUAGE_DESC");
    // mid(1, 2) takes the description and parent columns. Each row below must list its values in
    // the order of `columns`, with the same conditions for the optional ones.
    QStringList columns{name + "_ID", name + "_DESC", name + "_PARENT", "PREDEFINED"},
        fixed = columns.mid(1, 2);
    if (regional) columns << "LANGUAGE_DESC";
    if (regional) fixed << "LANGUAGE_DESC";
    if (!list.also.first.isEmpty()) columns << list.also.first;

    QList<Values> restored, added;
    for (const FixedCode& code : list.codes) {
        Values row{code.code, code.text, code.parent, list.predefined};
        if (regional) row << code.regional;
        if (!list.also.first.isEmpty()) row << list.also.second;
        (code.code <= list.restoredUpTo ? restored : added) << row;
    }
    return writeRows(job, table.name, columns, restored, fixed) && writeRows(job, table.name, columns, added);
}

bool storeCodes(const DatabaseJob& job, const QList<CodeList>& lists) {
    bool stored = true;
    // `&=` still calls store() after an earlier list has failed.
    for (const CodeList& list : lists) stored &= job.store([&] { return writeCodes(job, list); });
    return stored;
}
