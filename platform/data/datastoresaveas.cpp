/*
 * Writes the rows of a store to a spreadsheet or a text file. The detail band is first reduced to
 * the cells that carry data, and headings and rows are both built from that list, so their columns
 * line up. The finished table goes to the writer for the kind of file, whose message, empty on
 * success, decides what is returned.
 */
#include "platform/data/captions.h"
#include "platform/data/celltext.h"
#include "platform/data/datastore_p.h"
#include "platform/data/export.h"
#include "platform/system/log.h"

#include <QDate>

namespace {

/// A shown cell of the rows and the place of its column, -1 = a computed value.
struct Source {
    // Points into the store's definition, which has to outlive the list.
    const Cell* cell;
    int column;
};

/// What the screen shows of a row, from left to right and top to bottom.
std::vector<Source> sources(const Definition& definition) {
    std::vector<Source> sources;
    for (const Cell* cell : allCells(definition.detail)) {
        const int column = definition.columnIndex(cell->column);
        // A label that has only a text has neither column nor value and drops out.
        if (!cell->hidden && cell->look != Look::Picture && (column >= 0 || cell->value))
            sources.push_back({cell, column});
    }
    return sources;
}

ExportCell exported(const DataStore& store, const Source& source, const RowRef& row) {
    const Cell& cell = *source.cell;
    // An invisible cell still gives an empty one, so those after it stay in their columns.
    if (cell.visible && !cell.visible(row)) return {};
    const Column* column = source.column < 0 ? nullptr : &store.definition().columns[source.column];
    const Value value = column ? row[source.column] : cell.value(row);
    // In a column with a list the number is a code, so the text shown for it is written instead.
    if (value.isNumber() && !(column && column->hasList()))
        return {.text = value.text(),
                .number = value.number(),
                .mask = cell.mask.isEmpty() && column ? column->mask : cell.mask};

    const QString text = cellText(store, cell, source.column, row).text;
    // Spreadsheets count days from `zero` but include a 29 February 1900 that never was, so their
    // numbers agree with the calendar only from 1 March 1900, day 61. Earlier dates go out as
    // text, and so does what is no date, as an invalid QDate is less than a valid one.
    static const QDate first(1900, 3, 1), zero(1899, 12, 30);
    const QDate date =
        column && column->type == Type::Date ? QDate::fromString(value.text(), Qt::ISODate) : QDate();
    if (date < first) return {.text = text};
    return {.text = text, .number = zero.daysTo(date), .mask = QStringLiteral("dd/mm/yyyy")};
}

/// The place that all rows are about; it becomes the sheet's name. The heading has it in a cell named
/// "place", which the rows leave out.
QString placeOf(const DataStore& store) {
    // The name is computed from row 1, so without rows there is none.
    if (store.rowCount() == 0) return {};
    for (const Cell* cell : allCells(store.definition().header))
        if (cell->name == "place") return cell->value(store.row(1)).text();
    return {};
}

} // namespace

int DataStore::saveAs(const QString& file, Kind kind, bool headings) {
    if (!d->isAssigned()) return -1;
    const auto shown = sources(*d->definition);
    ExportTable table{.rows = {}, .headings = headings, .name = placeOf(*this)};
    if (headings) {
        auto& line = table.rows.emplace_back();
        for (const Source& source : shown) {
            const QString caption = captionOf(*d->definition, *source.cell);
            line.append({.text = caption.isEmpty() ? source.cell->column : caption});
        }
    }
    for (int row = 1; row <= rowCount(); row++) {
        if (isEntryRow(row)) continue;
        auto& line = table.rows.emplace_back();
        for (const Source& source : shown) line.append(exported(*this, source, this->row(row)));
    }
    const QString fault = kind == Kind::Spreadsheet ? saveSpreadsheet(table, file)
                                                    : saveText(table, file, kind == Kind::Csv ? u',' : u'\t');
    if (fault.isEmpty()) return 1;
    // Row 0 and no column: the fault concerns the file, not a place in the rows.
    d->fault = {.row = 0, .column = {}, .text = "Can't write " + file + ": " + fault};
    logLine(d->fault.text);
    return -1;
}
