/*
 * Creates missing tables of the catalogue and brings older ones up to it. The f_create functions
 * pass groups of tables to createAll(), which can run again since make() accepts what exists.
 * completeTables() compares the catalogue with the database, creates what is absent and gives the
 * rest to completeTable(), which finds the differing columns and has rebuildTable() change them.
 */
#include "schema/f_create_vemu2009.h"

#include "schema/rebuildtable.h"
#include "schema/tables.h"
#include "schema/tablesql.h"
#include "schema/valuetoday.h"

#include <QHash>

bool createTable(const DatabaseJob& job, const Table& table) {
    if (!job.make("Create Table " + table.name, createTableSql(table))) return false;
    // `&=` doesn't stop at a failure: the other indexes are still tried, and the result stays
    // false.
    bool made = true;
    for (const Index& index : table.indexes)
        made &= job.make("Create Index " + index.name,
                         "CREATE INDEX " + index.name + " ON " + table.name + " (" + index.column + ')');
    return made;
}

bool createSynonym(const DatabaseJob& job, const Table& table) {
    const QString sql = "Create Public Synonym " + table.name + " For " + table.name;
    return job.make(sql, sql);
}

bool completeTable(const DatabaseJob& job, const QString& name, const QStringList& only) {
    const Table& table = knownTable(name);
    ResultTable present;
    if (!job.transaction.read("select upper(name), type, dflt_value from pragma_table_info(?)", {table.name},
                              present))
        return job.failed("Reading " + name);
    if (present.rowCount() == 0) return true; // createTable() will make it with all its columns

    // Columns are looked up by name, so their order in the older table doesn't matter.
    QHash<QString, int> rows;
    for (int row = 0; row < present.rowCount(); ++row) rows[present.at(row, 0).text()] = row;
    TableChange change;
    // The declared type and default are the sign of an old column. One that already matches gets
    // into neither list, and with both lists empty nothing is rebuilt.
    for (const TableColumn& column : table.columns) {
        if (!only.isEmpty() && !only.contains(column.name)) continue;
        const int row = rows.value(column.name, -1);
        if (row < 0)
            change.added << column.name;
        else if (hadLessRoom(column, present.at(row, 1).text()) ||
                 (present.at(row, 2).isNull() && !column.initial.isNull()))
            change.redefined << column.name;
    }
    const QStringList changed = change.added + change.redefined;
    return changed.isEmpty() || rebuildTable(job.transaction, table, change) ||
           job.failed("Alter Table " + table.name + " Add " + changed.join(", "));
}

bool completeTables(const DatabaseJob& job) {
    ResultTable present;
    if (!job.transaction.read("select upper(name) from sqlite_schema where type = 'table'", {}, present))
        return job.failed("Reading the tables");
    bool complete = true;
    // An absent table that can be dropped is passed over without a report. The synonym is tried
    // only after its table was made, and a failure doesn't keep the next tables from their turn.
    for (const Table& table : tables()) {
        if (present.values.contains(table.name))
            complete &= completeTable(job, table.name);
        else if (!table.canBeDropped())
            complete &= createTable(job, table) && createSynonym(job, table);
    }
    return complete;
}

static bool createAll(const DatabaseJob& job, const QList<Table>& tables) {
    bool made = true;
    for (const Table& table : tables) made &= createTable(job, table);
    return made;
}

bool f_create_vemu2009_init(const DatabaseJob& job) { return createAll(job, locationTables()); }
bool f_create_vemu2009_master(const DatabaseJob& job) {
    return createAll(job, codeTables() + settingsTables());
}
bool f_create_vemu2009_tarvo(const DatabaseJob& job) { return createAll(job, secondaryTables()); }
bool f_create_vemu2009_existing(const DatabaseJob& job) {
    return createAll(job, schoolYearTables() + populationTables());
}
bool f_create_vemu2009_newtbls(const DatabaseJob& job) {
    return createAll(job, sectionTables() + captionTables());
}
bool f_create_vemu2009_village(const DatabaseJob& job) {
    // Adds the table of villages to the group; where it exists already, make() accepts that.
    return createAll(job, villageTables() << knownTable("VEMU2K_VILLAGE"));
}
