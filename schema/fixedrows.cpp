#include "schema/fixedrows.h"

#include "schema/catalogue.h"

/// "a, b" or, with the row that was refused, "excluded.a, excluded.b".
static QString listed(const QStringList& columns, const QString& of = {}) {
    return of + columns.join(", " + of);
}

static QString insertSql(const QString& table, const QStringList& columns, const QStringList& restored) {
    const QString key = findTable(table)->key.join(", ");
    const QString insert = "insert into " + table + " (" + listed(columns) + ") values (?" +
                           QString(", ?").repeated(columns.size() - 1) + ") on conflict (" + key + ") do ";
    if (restored.isEmpty()) return insert + "nothing";

    const QString fixed = columns.contains("PREDEFINED") ? " and PREDEFINED is excluded.PREDEFINED" : "";
    return insert + "update set (" + listed(restored) + ") = (" + listed(restored, "excluded.") +
           ") where (" + listed(restored) + ") is not (" + listed(restored, "excluded.") + ')' + fixed;
}

bool writeRows(const DatabaseJob& job, const QString& table, const QStringList& columns,
               const QList<Values>& rows, const QStringList& restored) {
    const QString sql = insertSql(table, columns, restored);
    for (const Values& row : rows)
        if (!job.transaction.execute(sql, row)) return job.failed("Insert Into " + table);
    return true;
}
