#include "seed/codelists.h"

#include "schema/catalogue.h"
#include "schema/fixedrows.h"

/// SCHCAT for SCHCAT_ID, SCHCAT_DESC and so on.
static QString prefix(const Table& table) {
    for (const TableColumn& column : table.columns)
        if (column.name.endsWith("_PARENT")) return column.name.chopped(7);
    return {};
}

bool writeCodes(const DatabaseJob& job, const CodeList& list, Writing writing) {
    const Table& table = *findTable(list.table);
    const QString name = prefix(table);
    const bool regional = table.column("LANGUAGE_DESC");
    QStringList columns{name + "_ID", name + "_DESC", name + "_PARENT", "PREDEFINED"};
    if (regional) columns << "LANGUAGE_DESC";
    if (!list.also.first.isEmpty()) columns << list.also.first;

    QList<Values> restored, added;
    for (const FixedCode& code : list.codes) {
        Values row{code.code, code.text, code.parent, list.predefined};
        if (regional) row << code.regional;
        if (!list.also.first.isEmpty()) row << list.also.second;
        (writing == Writing::Restore && code.code <= list.restoredUpTo ? restored : added) << row;
    }
    return writeRows(job, table.name, columns, restored, columns.mid(1, 2) + columns.mid(4, regional)) &&
           writeRows(job, table.name, columns, added);
}

bool writeCodes(const DatabaseJob& job, const QList<CodeList>& lists, Writing writing) {
    return job.store([&] {
        return std::all_of(lists.begin(), lists.end(),
                           [&](const CodeList& list) { return writeCodes(job, list, writing); });
    });
}
