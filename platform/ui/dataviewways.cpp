#include "platform/ui/dataview_p.h"

#include "platform/data/celltext.h"

// Which cells are open, and which of them each key leads to.

bool DataView::Private::isOpen(int row, const Sheet::Field& field) const {
    return !readOnly && !preview.on && view.isEnabled() && isEntryField(*field.cell, view.row(row));
}

bool DataView::Private::isOpen(CellPosition cell) const {
    const auto field = std::ranges::find(sheet.fields(), cell.column, &Sheet::Field::column);
    return field != sheet.fields().end() && isOpen(cell.row, *field);
}

int DataView::Private::openColumn(int row) const {
    // A script may close the cell that is being typed in. It stays the current one until its text is
    // accepted.
    if (editor.isChanged() && editor.cell().row == row) return editor.cell().column;
    const auto& fields = sheet.fields();
    size_t first = std::ranges::find(fields, cursor.column, &Sheet::Field::column) - fields.begin();
    // Where boys and girls share a count it is typed under the boys, and the girls' cell is closed. Whoever
    // comes to that one gets the boys' cell, not that of the next class.
    if (view.definition().arrowsMove && first > 0 && first < fields.size() && !isOpen(row, fields[first]) &&
        isOpen(row, fields[first - 1]))
        first--;
    for (size_t i = 0; i < fields.size(); i++) {
        const Sheet::Field& field = fields[(first + i) % fields.size()];
        if (isOpen(row, field)) return field.column;
    }
    return -1;
}

/// The next open cell in the order of the Tab key, which goes through all rows of one Cell::part before it
/// goes to the next part; {} at the ends. From a column without a field the search begins before the first
/// field or behind the last.
CellPosition DataView::Private::neighbour(CellPosition from, bool next) const {
    const auto& fields = sheet.fields();
    const int count = int(fields.size()), step = next ? 1 : -1, rows = view.rowCount();
    if (count == 0) return {};
    const auto inPart = [&](int index, int part) {
        return index >= 0 && index < count && fields[index].cell->part == part;
    };
    const int outside = next ? -1 : count;
    int index = int(std::ranges::find(fields, from.column, &Sheet::Field::column) - fields.begin());
    if (index == count) index = outside;

    int part = fields[index == outside ? outside + step : index].cell->part;
    for (int row = from.row;;) {
        for (index += step; inPart(index, part); index += step)
            if (isOpen(row, fields[index])) return {row, fields[index].column};
        row += step;
        if (row < 1 || row > rows) { // the part is through
            if (index < 0 || index >= count) return {};
            part = fields[index].cell->part;
            row = next ? 1 : rows;
        }
        for (index -= step; inPart(index, part); index -= step) {
        } // back to where the part begins
    }
}

/// The next open field of the same row, whatever part it belongs to; {} at its ends.
CellPosition DataView::Private::beside(CellPosition from, int step) const {
    const auto& fields = sheet.fields();
    int index = int(std::ranges::find(fields, from.column, &Sheet::Field::column) - fields.begin());
    for (index += step; index >= 0 && index < int(fields.size()); index += step)
        if (isOpen(from.row, fields[index])) return {from.row, fields[index].column};
    return {};
}

CellPosition DataView::Private::start() const {
    if (editor.isOpen()) return editor.cell();
    const CellPosition left{view.currentRow(), cursor.column};
    return left.row && isOpen(left) ? left : CellPosition();
}

QRectF DataView::Private::startPlace() const {
    if (const CellPosition cell = start(); cell.row) return sheet.cellRect(cell);
    return QRectF(sheet.corner(view.currentRow()) + cursor.place.value_or(QPointF()), QSizeF(1, 1));
}

QPointF DataView::Private::placeInRow() const {
    return startPlace().topLeft() - sheet.corner(view.currentRow());
}

/// On the same line, else on the lines that follow, else in the next row. The way back ends with the row: who
/// has only come to a list leaves it again.
CellPosition DataView::Private::asRead(bool next) const {
    using Reading = std::pair<double, double>; // down, then across
    const int row = view.currentRow();
    const QPointF at = startPlace().topLeft();
    const Reading here(at.y(), at.x());
    CellPosition to;
    Reading nearest;
    for (const Sheet::Field& field : sheet.fields()) {
        const QRectF rect = sheet.cellRect({row, field.column});
        const bool sameLine = rect.top() <= at.y() && at.y() < rect.bottom();
        const Reading there(sameLine ? at.y() : rect.top(), rect.left());
        if (rect.isEmpty() || (next ? there <= here : there >= here) || !isOpen(row, field)) continue;
        if (to.row && (next ? there >= nearest : there <= nearest)) continue;
        nearest = there;
        to = {row, field.column};
    }
    return to.row || !next || row == view.rowCount() ? to : neighbour({row + 1, -1}, true);
}

/// How far a cell lies to the side of another; 0: over or under it.
static double aside(const QRectF& cell, const QRectF& other) {
    return std::max({0., cell.left() - other.right(), other.left() - cell.right()});
}

/// The open cell of a row that is nearest to the place so far down from here, or up; {} when there is none in
/// that direction. From a cell only those over or under it count; from a click any will do, but what lies to
/// the left comes last, for an answer stands to the right of its question.
CellPosition DataView::Private::nearest(int row, double distance) const {
    const bool isCell = start().row;
    const QRectF here = startPlace();
    CellPosition to;
    std::tuple<bool, double, double> least(true, 1e9, 0);
    for (const Sheet::Field& field : sheet.fields()) {
        const QRectF rect = sheet.cellRect({row, field.column});
        const double gap = distance > 0 ? rect.top() - here.bottom() : here.top() - rect.bottom();
        const bool isLeft = rect.right() <= here.left(), isRight = rect.left() >= here.right();
        if (rect.isEmpty() || gap < -1 || (isCell && (isLeft || isRight))) continue;
        const std::tuple away(isLeft, std::abs(rect.center().y() - here.center().y() - distance),
                              aside(rect, here));
        if (away >= least || !isOpen(row, field)) continue;
        least = away;
        to = {row, field.column};
    }
    return to;
}
