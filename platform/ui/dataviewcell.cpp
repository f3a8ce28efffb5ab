#include "platform/ui/dataview_p.h"

#include "platform/data/celltext.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

#include <QApplication>

// Which cell is the current one, and taking what was typed in it.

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

/// On the same line, else on the lines that follow, else in the next row.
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
    const int after = row + (next ? 1 : -1);
    return to.row || after < 1 || after > view.rowCount() ? to : neighbour({after, -1}, next);
}

/// The clerk's cell, or what lies between a click where nothing can be typed and the answer beside it, which
/// stands to the right of its question.
QRectF DataView::Private::lane() const {
    QRectF here = startPlace(), answer;
    if (start().row) return here;
    std::tuple<bool, double, double> least(true, 1e9, 0);
    for (int column = 0; column < int(view.definition().columns.size()); column++) {
        const QRectF rect = sheet.cellRect({view.currentRow(), column});
        const std::tuple away(rect.right() <= here.left(),
                              std::max({0., rect.top() - here.top(), here.top() - rect.bottom()}),
                              std::max({0., rect.left() - here.left(), here.left() - rect.right()}));
        if (rect.isEmpty() || away >= least) continue;
        least = away;
        answer = rect;
    }
    if (answer.isEmpty()) return here;
    here.setLeft(std::min(here.left(), answer.left()));
    here.setRight(std::max(here.right(), answer.right()));
    return here;
}

/// The open cell of a row that is nearest to the place so far down from here, or up; {} when there is none in
/// that direction. From a click any cell will do where none stands over or under it.
CellPosition DataView::Private::nearest(int row, double distance) const {
    const bool isCell = start().row;
    const QRectF here = lane();
    CellPosition to;
    std::tuple<bool, double, double> least(true, 1e9, 0);
    for (const Sheet::Field& field : sheet.fields()) {
        const QRectF rect = sheet.cellRect({row, field.column});
        const double gap = distance > 0 ? rect.top() - here.bottom() : here.top() - rect.bottom();
        const bool isBeside = rect.right() <= here.left() || rect.left() >= here.right();
        if (rect.isEmpty() || gap < -1 || (isCell && isBeside)) continue;
        const std::tuple away(isBeside, std::abs(rect.center().y() - here.center().y() - distance),
                              std::abs(rect.left() - here.left()));
        if (away >= least || !isOpen(row, field)) continue;
        least = away;
        to = {row, field.column};
    }
    return to;
}

bool DataView::Private::goTo(CellPosition cell, std::optional<QPointF> place) {
    const int before = steps;
    if (!accept()) return false;
    if (steps != before) return true; // a script has gone elsewhere or read other rows
    cursor = {cell.column, place};
    reveal = true;
    if (cell.row != view.currentRow()) view.DataStore::setCurrentRow(cell.row);
    catchUp();
    return true;
}

void DataView::Private::catchUpSoon() {
    preview.contentChanged();
    view.viewport()->update();
    if (std::exchange(catchingUp, true)) return;
    QMetaObject::invokeMethod(
        &view, [this] { catchUp(); }, Qt::QueuedConnection);
}

void DataView::Private::catchUp() {
    catchingUp = false;
    beginCounts();
    arrange();
    announce();
}

/// Who comes to new rows of counts begins in the first open cell, whatever row it is in.
void DataView::Private::beginCounts() {
    const bool isNew = cursor.column < 0 && !cursor.place && view.currentRow();
    if (!isNew || !view.definition().arrowsMove || openColumn(view.currentRow()) >= 0) return;
    const CellPosition first = neighbour({1, -1}, true);
    if (first.row == 0) return;
    cursor = {first.column};
    view.DataStore::setCurrentRow(first.row);
}

void DataView::Private::arrange() {
    if (preview.on) {
        closeEditor();
        return preview.fitScrollBars();
    }
    sheet.fitScrollBars();
    const int row = view.currentRow(), column = row && !cursor.place ? openColumn(row) : -1;
    const CellPosition cell = column < 0 ? CellPosition() : CellPosition{row, column};
    if (cell.row && cursor.column < 0) cursor = {column};
    // Before it is visible it has no size yet. A click where nothing can be typed scrolls nothing away.
    if (view.isVisible() && std::exchange(reveal, false) && !cursor.place) {
        // A row in which nothing can be typed is shown where its first field stands.
        const bool isShown = column < 0 && !sheet.fields().empty();
        sheet.scrollTo({row, isShown ? sheet.fields().front().column : column});
    }
    if (cell != editor.cell()) {
        steps++;
        sheet.redraw(editor.cell());
        sheet.redraw(cell);
        if (column < 0) return closeEditor();
        const bool focus = view.hasFocus();
        editor.open(cell, content(cell));
        if (focus) editor.widget()->setFocus();
    }
    if (!editor.isOpen()) return;
    dressEditor();
    placeEditor();
}

void DataView::Private::closeEditor() {
    passing = true;
    editor.close(&view);
    passing = false;
}

/// Gives the editor's text the font and alignment of the cell.
void DataView::Private::dressEditor() {
    const CellPosition at = editor.cell();
    const Column& column = view.definition().columns[at.column];
    const auto field = std::ranges::find(sheet.fields(), at.column, &Sheet::Field::column);
    if (field == sheet.fields().end()) return; // no field any more
    const Cell& cell = *field->cell;
    const bool right =
        cell.align == Align::Right || (cell.align == Align::Auto && column.type == Type::Number);
    QFont font = sheet.layout().cellFont(cell);
    font.setPixelSize(std::max(1, qRound(font.pixelSize() * sheet.scale)));
    QString name = view.caption(column.name, at.row);
    if (view.rowCount() > 1) name += QStringLiteral(", row %1").arg(at.row);
    editor.setLook(font,
                   right                         ? Qt::AlignRight
                   : cell.align == Align::Centre ? Qt::AlignHCenter
                                                 : Qt::AlignLeft,
                   name);
}

void DataView::Private::placeEditor() {
    if (!editor.isOpen()) return;
    const double scale = sheet.scale;
    const auto pixels = [scale](const QRectF& rect) {
        return QRect(
            QPoint(int(std::ceil(rect.left() * scale)), int(std::ceil(rect.top() * scale))),
            QPoint(int(std::floor(rect.right() * scale)) - 1, int(std::floor(rect.bottom() * scale)) - 1));
    };
    // The editor leaves room for the frame that marks the current cell.
    editor.place(pixels(sheet.cellRect(editor.cell())).adjusted(2, 2, -1, -1),
                 pixels(sheet.freeArea(editor.cell())));
}

bool DataView::Private::takesKeys() const {
    return editor.isOpen() && view.window()->focusWidget() == editor.widget();
}

/// Tells the window's itemfocuschanged which cell is the current one now. That waits while another script has
/// a box open: the event could open a second one over it.
void DataView::Private::announce() {
    const CellPosition cell = editor.cell();
    QWidget* modal = QApplication::activeModalWidget();
    if (cell == announced || cell.row == 0 || (modal && modal != view.window())) return;
    announced = cell;
    raise(view.on.itemfocuschanged, cell.row, view.definition().columns[cell.column].name);
}

CellContent DataView::Private::content(CellPosition cell) const {
    const Column& column = view.definition().columns[cell.column];
    const Value value = view.item(cell.row, cell.column + 1);
    return {column, view.choices(column.name), value,
            column.type == Type::Date ? view.shownText(column.name, value) : value.text()};
}

bool DataView::Private::accept() {
    if (checked) return store(), true; // itemchanged is writing the row: the new value goes along
    if (refusing) return false;
    // Nothing was typed, or it was taken back: by Esc, or by typing once more what is stored.
    if (!editor.isChanged()) return editor.choose(), true;

    const CellPosition cell = editor.cell();
    const QString column = view.definition().columns[cell.column].name;
    Value value;
    if (const QString fault = view.check(cell.row, column, editor.text(), value); !fault.isEmpty()) {
        refusing = true;
        messageBox(invalidValueTitle(), fault);
        refusing = false;
        return refuse();
    }
    checked = {cell, value, view.item(cell.row, cell.column + 1)};
    const int before = steps;
    if (raise(view.on.itemchanged, cell.row, column, value.text()) == 1) {
        checked.reset();
        if (steps != before) return false;
        editor.refuseText();
        return refuse();
    }
    store();
    return true;
}

/// A refused cell keeps the typed text and the focus.
bool DataView::Private::refuse() {
    steps++;
    if (!editor.isOpen()) return false;
    sheet.scrollTo(editor.cell());
    editor.widget()->setFocus();
    editor.choose();
    return false;
}

/// Stores the typed value, unless itemchanged has written another one into the cell: that one stands.
void DataView::Private::store() {
    if (!checked) return;
    const auto [cell, typed, before] = *std::exchange(checked, {});
    const Value now = view.item(cell.row, cell.column + 1);
    if (editor.cell() == cell) editor.rememberText();
    view.storeTyped(cell.row, cell.column + 1, now == before ? typed : now);
    editor.choose();
}

void DataView::Private::typed() {
    const CellPosition cell = editor.cell();
    sheet.scrollTo(cell);
    raise(view.on.editchanged, cell.row, view.definition().columns[cell.column].name, editor.text());
}

void DataView::Private::picked() {
    const CellPosition cell = editor.cell();
    if (accept() || editor.cell() != cell || !editor.isTick()) return;
    editor.takeBack(content(cell)); // a refused tick must not look as if it were stored
}
