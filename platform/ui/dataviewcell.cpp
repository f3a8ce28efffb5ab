#include "platform/ui/dataview_p.h"

#include "platform/ui/composedtext.h"
#include "platform/ui/dialogs.h"

#include <QApplication>

// The current cell, and taking what was typed in it.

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
    const int row = view.currentRow();
    if (isBlankLine(row)) {
        if (cursor.column >= 0) cursor.place.reset();
    } else if (view.definition().picksRows && cursor.column < 0) {
        cursor.place = cursor.place.value_or(beforeFirst);
    }
    const int column = row && !cursor.place ? openColumn(row) : -1;
    const CellPosition cell = column < 0 ? CellPosition() : CellPosition{row, column};
    if (cell.row && cursor.column < 0) cursor = {column};
    if (view.isVisible() && std::exchange(reveal, false)) { // before it is visible it has no size yet
        // A row in which nothing can be typed is shown where its first field stands.
        const bool isClosed = column < 0 && !cursor.place && !sheet.fields().empty();
        const CellPosition to{row, isClosed ? sheet.fields().front().column : column};
        // What stands beside a click stays under the mouse: the next one is already on its way.
        if (!clicking || !sheet.isInView(to)) {
            if (view.definition().pagePerRow) sheet.scrollBack(to); // to the labels
            sheet.scrollTo(to);
        }
    }
    if (cell != editor.cell()) {
        steps++;
        hasTyped = false;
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
    ComposedText::finish();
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
    if (!sheet.isInView(editor.cell())) sheet.scrollTo(editor.cell());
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
    if (!sheet.isInView(cell)) sheet.scrollTo(cell);
    raise(view.on.editchanged, cell.row, view.definition().columns[cell.column].name, editor.text());
}

void DataView::Private::picked() {
    const CellPosition cell = editor.cell();
    if (accept() || editor.cell() != cell || !editor.isTick()) return;
    editor.takeBack(content(cell)); // a refused tick must not look as if it were stored
}
