#include "schema/columnsof.h"

#include "schema/catalogue.h"

static Type typeOf(ColumnType type) {
    if (type == ColumnType::Number) return Type::Number;
    return type == ColumnType::Date ? Type::Date : Type::Text;
}

std::vector<Column> columnsOf(const QString& table) {
    std::vector<Column> columns;
    for (const TableColumn& column : findTable(table)->columns)
        columns.push_back({.name = column.name,
                           .type = typeOf(column.type),
                           .width = column.width,
                           .initial = column.initial});
    return columns;
}
