/*
 * Finds the text a cell shows in a row and whether it is a number, and tells whether the cell can
 * be typed into. A column goes before a computed value, and that before the cell's own text.
 */
#include "platform/data/celltext.h"

#include "platform/system/text.h"

static CellText columnText(const DataStore& store, const Cell& cell, const Column& column,
                           const Value& value) {
    if (value.isNull() || column.edit == Edit::CheckBox) return {};
    if (column.type == Type::Text && !column.hasList()) return {value.text()};
    // A number column with a list shows the text of its code, so it isn't marked as a number and
    // may be cut.
    if (column.type != Type::Number || column.hasList()) return {store.shownText(column.name, value)};
    const QString& mask = cell.mask.isEmpty() ? column.mask : cell.mask;
    return {mask.isEmpty() ? value.text() : numberText(value.number(), mask), true};
}

CellText cellText(const DataStore& store, const Cell& cell, int column, const RowRef& row) {
    if (column >= 0) return columnText(store, cell, store.definition().columns[column], row[column]);
    if (!cell.value) return {cell.text};
    Value value = cell.value(row);
    if (!value.isNumber()) return {value.text()};
    return {cell.mask.isEmpty() ? value.text() : numberText(value.number(), cell.mask), true};
}

QString cellText(const DataStore& store, const Cell& cell, const RowRef& row) {
    return cellText(store, cell, store.definition().columnIndex(cell.column), row).text;
}

bool isEntryField(const Cell& cell, const RowRef& row) {
    // A tab of 0 closes the field for all rows. The two functions are optional, and a missing one
    // closes nothing.
    return cell.look == Look::Field && !cell.column.isEmpty() && cell.tab != 0 && !cell.hidden &&
           (!cell.visible || cell.visible(row)) && (!cell.editable || cell.editable(row));
}
