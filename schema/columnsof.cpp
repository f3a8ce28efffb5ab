#include "schema/columnsof.h"

#include "schema/catalogue.h"

static Type typeOf(ColumnType type) {
    if (type == ColumnType::Number) return Type::Number;
    return type == ColumnType::Date ? Type::Date : Type::Text;
}

/// The query that finds the place whose code the column holds, for places that somebody can delete while a
/// school or village is still attached to them. Empty for all other columns.
static QString placeOf(const Table& table, const TableColumn& column) {
    switch (column.holds) {
    case Holds::Cluster:
    case Holds::Panchayat:
    case Holds::Habitation:
    case Holds::EducationalBlock:
    case Holds::Municipality:
    case Holds::City:
    case Holds::Constituency: break;
    default: return {};
    }
    const Table& places = registerOf(column.holds);
    if (&places == &table) return {};
    return "select 1 from " + places.name + " where " + places.key[0] + " = ?1";
}

std::vector<Column> columnsOf(const QString& table) {
    std::vector<Column> columns;
    const Table& known = knownTable(table);
    for (const TableColumn& column : known.columns)
        columns.push_back({.name = column.name,
                           .type = typeOf(column.type),
                           .width = column.width,
                           .initial = column.initial,
                           .nameNow = column.isName ? column.name : QString(),
                           .placeNow = placeOf(known, column)});
    return columns;
}
