#include "schema/fixedrows.h"

#include "schema/catalogue.h"

/// What a restored column gets: the built-in value, but a regional text that the office typed stays.
static QString restoredValue(const QString& column) {
    return column == "LANGUAGE_DESC" ? "coalesce(LANGUAGE_DESC, excluded.LANGUAGE_DESC)"
                                     : "excluded." + column;
}

static QString insertSql(const QString& table, const QStringList& columns, const QStringList& restored) {
    const QString insert = "insert into " + table + " (" + columns.join(", ") + ") values (?" +
                           QString(", ?").repeated(columns.size() - 1) + ") on conflict (" +
                           knownTable(table).key.join(", ") + ") do ";
    if (restored.isEmpty()) return insert + "nothing";

    QStringList values;
    for (const QString& column : restored) values << restoredValue(column);
    const QString old = '(' + restored.join(", ") + ')', fixed = '(' + values.join(", ") + ')';
    return insert + "update set " + old + " = " + fixed + " where " + old + " is not " + fixed +
           (columns.contains("PREDEFINED") ? " and PREDEFINED is excluded.PREDEFINED" : "");
}

bool writeRows(const DatabaseJob& job, const QString& table, const QStringList& columns,
               const QList<Values>& rows, const QStringList& restored) {
    const QString sql = insertSql(table, columns, restored);
    for (const Values& row : rows)
        if (!job.transaction.execute(sql, row)) return job.failed("Insert Into " + table);
    return true;
}
