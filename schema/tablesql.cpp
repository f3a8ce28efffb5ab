#include "schema/tablesql.h"

static QString typeName(const TableColumn& column) {
    switch (column.type) {
    case ColumnType::Chars: return QString("CHAR(%1)").arg(column.width);
    case ColumnType::Text: return QString("VARCHAR2(%1)").arg(column.width);
    case ColumnType::Number: return QString("NUMBER(%1)").arg(column.width);
    case ColumnType::Date: break;
    }
    return "DATE";
}

/// What a value must be, in the words of an error box and as a condition.
static std::pair<QString, QString> rule(const TableColumn& column) {
    const QString &name = column.name, width = QString::number(column.width);
    if (column.type == ColumnType::Date) return {"must be a date", "date(" + name + ", '0 days') IS " + name};
    if (column.type == ColumnType::Number) // only whole numbers of up to that length equal their remainder
        return {column.width == 1 ? "must be one digit"
                                  : "must be a whole number of up to " + width + " digits",
                name + "%1" + QString(column.width, '0') + '=' + name};
    return {column.width == 1 ? "must be one character" : "must have at most " + width + " characters",
            "length(" + name + ") BETWEEN " + (column.required ? "1" : "0") + " AND " + width};
}

/// Whether values count as equal that differ in blanks at their end: codes and keys do.
static bool ignoresBlanks(const Table& table, const TableColumn& column) {
    if (column.type == ColumnType::Number || column.type == ColumnType::Date) return false;
    return column.type == ColumnType::Chars || column.holds != Holds::Other ||
           table.key.contains(column.name);
}

QString columnSql(const Table& table, const TableColumn& column) {
    const auto [words, condition] = rule(column);
    QString sql = column.name + ' ' + typeName(column);
    if (ignoresBlanks(table, column)) sql += " COLLATE RTRIM";
    if (!column.initial.isNull()) sql += " DEFAULT " + column.initial.text();
    if (column.required) sql += " NOT NULL";
    return sql + " CONSTRAINT \"" + column.title + " (" + column.name + "): " + words + "\" CHECK(" +
           condition + ')';
}

QString createTableSql(const Table& table) {
    QString sql = "CREATE TABLE " + table.name + " (\n";
    for (const TableColumn& column : table.columns) sql += columnSql(table, column) + ",\n";
    // The key of VEMU2K_DWSHOWMASTER has always had a name without "VEMU2K_".
    const QString name = table.name == "VEMU2K_DWSHOWMASTER" ? "DWSHOWMASTER" : table.name;
    return sql + "CONSTRAINT PK_" + name + " PRIMARY KEY (" + table.key.join(", ") + "))";
}
