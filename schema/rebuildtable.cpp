#include "schema/rebuildtable.h"

#include "schema/tablesql.h"
#include "schema/valuetoday.h"

#include <QRegularExpression>

namespace {

struct OldTable {
    QHash<QString, QString> columns; ///< their definitions by name, in capitals
    QHash<QString, bool> required;
    QStringList names;       ///< in their order
    QStringList constraints; ///< of the whole table
    QStringList dependants;  ///< what creates its indexes and triggers
};

/// The definitions of columns and constraints that stand between the outer parentheses of CREATE TABLE.
QStringList definitions(const QString& sql) {
    static const QRegularExpression part("'[^']*'|\"[^\"]*\"|`[^`]*`|\\[[^\\]]*\\]|--[^\n]*|/\\*.*?\\*/|.",
                                         QRegularExpression::DotMatchesEverythingOption);
    QStringList found;
    int depth = 0;
    for (auto parts = part.globalMatch(sql); parts.hasNext();) {
        const QString text = parts.next().captured();
        if (text == ")" && --depth == 0) break;
        if (depth == 1 && text == ",")
            found << "";
        else if (depth > 0 && !text.startsWith("--"))
            found.last() += text;
        if (text == "(" && ++depth == 1) found << "";
    }
    return found;
}

bool readTable(Transaction& transaction, const QString& name, OldTable& old) {
    ResultTable columns, statements;
    if (!transaction.read("select upper(name), \"notnull\" from pragma_table_info(?)", {name}, columns) ||
        !transaction.read("select type, sql from sqlite_schema where upper(tbl_name) = ? and sql is not null "
                          "and type <> 'view' order by type = 'table' desc",
                          {name}, statements))
        return false;
    if (statements.rowCount() == 0) return transaction.fail(SqlError::NoSuchObject, "no such table: " + name);
    const QStringList parts = definitions(statements.at(0, 1).text());
    for (int i = 0; i < columns.rowCount(); ++i) {
        old.names << columns.at(i, 0).text();
        old.columns[old.names.last()] = parts.value(i).simplified();
        old.required[old.names.last()] = columns.at(i, 1).integer();
    }
    old.constraints = parts.mid(old.names.size());
    for (int i = 1; i < statements.rowCount(); ++i) old.dependants << statements.at(i, 1).text();
    return true;
}

/// The catalogue's definition of a column. Only whether it may be null stays as it was.
QString redefinition(const Table& table, const OldTable& old, const QString& name) {
    TableColumn column = table.knownColumn(name);
    column.required = old.required[name];
    return columnSql(table, column).simplified();
}

/// Makes the table anew: the catalogue's columns in its order, and behind them those that it doesn't know.
bool copyTable(Transaction& transaction, const Table& table, const OldTable& old, const TableChange& change) {
    QStringList parts, names, values;
    const auto take = [&](const QString& name, const QString& definition, const QString& value) {
        parts << definition;
        names << name;
        values << value;
    };
    for (const TableColumn& column : table.columns) {
        const QString& name = column.name;
        if (change.added.contains(name))
            take(name, columnSql(table, column), valueToday(column, std::nullopt));
        else if (change.redefined.contains(name))
            take(name, redefinition(table, old, name), valueToday(column, old.columns[name]));
        else if (old.names.contains(name))
            take(name, old.columns[name], name);
    }
    for (const QString& name : old.names)
        if (!table.column(name)) take(name, old.columns[name], '"' + name + '"');

    const QString copy = table.name + "_NEW";
    QStringList statements{"CREATE TABLE " + copy + " (\n" + (parts + old.constraints).join(",\n") + ')',
                           "INSERT INTO " + copy + " SELECT " + values.join(", ") + " FROM " + table.name,
                           "DROP TABLE " + table.name, "ALTER TABLE " + copy + " RENAME TO " + table.name};
    for (const QString& sql : statements + old.dependants)
        if (!transaction.execute(sql)) return false;
    return true;
}

/// The same for a table with values that its own rules refuse, as a restored dump can bring them. They stay.
bool copyOddValues(Transaction& transaction, const Table& table, const OldTable& old,
                   const TableChange& change) {
    if (!transaction.execute("pragma ignore_check_constraints = on")) return false;
    const bool copied = copyTable(transaction, table, old, change);
    const SqlError error = transaction.error;
    const QString why = transaction.SQLErrText;
    transaction.execute("pragma ignore_check_constraints = off");
    return copied || transaction.fail(error, why);
}

} // namespace

bool rebuildTable(Transaction& transaction, const Table& table, const TableChange& change) {
    for (const auto copy : {copyTable, copyOddValues}) {
        UnitOfWork unit(transaction);
        OldTable old; // read inside the unit: another copy of the program may just have made the same changes
        if (!unit.holdSchema() || !readTable(transaction, table.name, old)) return false;
        TableChange wanted;
        for (const QString& name : change.added)
            if (!old.names.contains(name)) wanted.added << name;
        for (const QString& name : change.redefined)
            if (old.names.contains(name) && old.columns[name] != redefinition(table, old, name))
                wanted.redefined << name;
        if (wanted.added.isEmpty() && wanted.redefined.isEmpty()) return true;

        if (copy(transaction, table, old, wanted)) return unit.commit();
        if (transaction.error != SqlError::DoesNotFit && transaction.error != SqlError::MissingValue)
            return false;
    }
    return false;
}
