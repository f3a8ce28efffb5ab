#include "platform/ui/dataview_p.h"

#include "platform/ui/keykinds.h"

#include <QApplication>
#include <QKeyEvent>
#include <QScopedValueRollback>
#include <QScrollBar>

// Keys and mouse.

/// The editor's events pass here first. Those that aren't taken have their usual effect in the editor.
bool DataView::eventFilter(QObject* object, QEvent* event) {
    if (object != d->editor.widget()) return QAbstractScrollArea::eventFilter(object, event);
    switch (event->type()) {
    case QEvent::KeyPress: return d->takeKey(static_cast<QKeyEvent*>(event));
    case QEvent::FocusIn:
        d->guard->watch(true);
        d->sheet.redraw(d->editor.cell());
        return false;
    case QEvent::FocusOut:
        d->sheet.redraw(d->editor.cell());
        d->guard->watch(false);
        return false;
    default: return false;
    }
}

void DataView::keyPressEvent(QKeyEvent* event) {
    event->ignore();
    if (d->takesKeys()) return; // the editor has left the key to the window
    d->catchUp();
    if (!d->editor.isOpen()) return void(d->takeKey(event));
    // The key came so soon after a change of rows that the editor wasn't there yet: it is passed on to it.
    d->editor.widget()->setFocus();
    if (d->takesKeys()) QCoreApplication::sendEvent(d->editor.widget(), event);
    event->accept();
}

/// Composed text may come as early as a key.
void DataView::inputMethodEvent(QInputMethodEvent* event) {
    d->catchUp();
    if (d->editor.isOpen()) d->editor.widget()->setFocus();
    if (d->takesKeys()) QCoreApplication::sendEvent(d->editor.widget(), event);
}

/// Keys go first to the window's script, then to the moves between cells.
bool DataView::Private::takeKey(QKeyEvent* event) {
    arrange();
    const int key = event->key();
    if (isModifier(key) || editor.keeps(*event)) return false;
    if (raise(view.on.keypressed, key) == 1) return event->accept(), true;
    if (isEnter(key)) return enter(event), true;
    hasTyped = changesText(*event) || (hasTyped && editor.isOpen() && key != Qt::Key_Escape);
    if (key == Qt::Key_Escape && editor.isBeingEdited()) {
        const CellPosition cell = editor.cell();
        raise(view.on.takenback, cell.row, view.definition().columns[cell.column].name);
        if (editor.cell() == cell) editor.takeBack(content(cell));
        return event->accept(), accept();
    }
    if (move(event)) return event->accept(), true;
    const bool movesCaret =
        key == Qt::Key_Left || key == Qt::Key_Right || key == Qt::Key_Home || key == Qt::Key_End;
    if (!movesCaret || editor.isWords()) return false;
    return event->accept(), true;
}

/// Enter first presses the window's default button. If that has stored everything, and the clerk is where he
/// was, Enter goes on like Tab; in a blank line there is nothing yet from which to go on.
void DataView::Private::enter(QKeyEvent* event) {
    const int before = steps;
    const CellPosition cell = editor.cell();
    event->setAccepted(!accept());
    if (event->isAccepted() || !cell.row) return; // an ignored Enter goes on to the window
    QCoreApplication::sendEvent(view.window(), event);
    const bool isStored = !event->isAccepted() || !view.hasChanges();
    event->accept();
    const bool isHere = steps == before && takesKeys() && view.isVisible();
    if (isHere && isStored && !isBlankLine(cell.row) && !goOn(true)) view.leaveCell();
}

bool DataView::Private::move(QKeyEvent* event) {
    const auto modifiers = event->modifiers() & ~Qt::KeypadModifier;
    const bool control = modifiers == Qt::ControlModifier;
    if (modifiers && !control) return false;
    const int key = event->key();
    if (preview.on) return preview.takeKey(key);
    if (control)
        return (key == Qt::Key_Home && goToRow(1)) || (key == Qt::Key_End && goToRow(view.rowCount()));
    switch (key) {
    case Qt::Key_Up: return goByLine(-1);
    case Qt::Key_Down: return goByLine(1);
    case Qt::Key_PageUp: return goByPage(-1);
    case Qt::Key_PageDown: return goByPage(1);
    case Qt::Key_Left:
    case Qt::Key_Right: return goAcross(key == Qt::Key_Right);
    default: return false;
    }
}

/// Left and Right go to the next field. In words they move the caret instead, except in forms of counts, and
/// where nothing can be typed they scroll.
bool DataView::Private::goAcross(bool next) {
    if (editor.isWords() && !view.definition().arrowsMove) return false;
    const CellPosition from = start(), to = from.row ? beside(from, next ? 1 : -1) : asRead(next);
    if (to.row) return goTo(to), true;
    if (from.row) return stay();
    view.horizontalScrollBar()->triggerAction(next ? QScrollBar::SliderSingleStepAdd
                                                   : QScrollBar::SliderSingleStepSub);
    return true;
}

/// Goes to the same place in another row. Where that is closed no cell is chosen, except among counts and in
/// the blank line for a new entry.
bool DataView::Private::goToRow(int row) {
    if (view.rowCount() == 0) return false;
    row = std::clamp(row, 1, view.rowCount());
    const int current = view.currentRow();
    if (row == current) return stay();
    const CellPosition same{row, cursor.column};
    if (isOpen(same)) return goTo(same), true;
    if (!view.definition().arrowsMove && !isBlankLine(row)) return goTo(same, placeInRow()), true;
    const CellPosition to = start().row ? CellPosition() : nearest(row, row > current ? 1 : -1);
    return goTo(to.row ? to : same), true;
}

/// The way leads nowhere.
bool DataView::Private::stay() {
    return leaveTyped() || (goTo({view.currentRow(), cursor.column}, cursor.place), true);
}

/// Leaves a cell with typed text, for what is typed next is meant for another. False: there is none.
bool DataView::Private::leaveTyped() {
    if (!hasTyped && !editor.isChanged()) return false;
    const int before = steps;
    if (accept() && steps == before) view.leaveCell();
    return true;
}

/// Up and Down go to the next field over or under this one; behind the row's last line to the same column of
/// the next row.
bool DataView::Private::goByLine(int step) {
    const int current = view.currentRow(), rows = view.rowCount();
    if (const CellPosition to = nearest(current, step); to.row) return goTo(to), true;
    int row = current + step;
    if (view.definition().arrowsMove && !readOnly) { // passes over rows where nothing is counted
        while (row >= 1 && row <= rows && openColumn(row) < 0) row += step;
        if (row < 1 || row > rows) row = current;
    }
    return goToRow(row);
}

/// Page Up and Page Down go as far as the rows in view reach: to another row, or within one that is higher
/// than the window.
bool DataView::Private::goByPage(int step) {
    const double distance = step * sheet.pageHeight();
    const int row = sheet.rowAwayFrom(view.currentRow(), distance);
    const CellPosition to = row == view.currentRow() ? nearest(row, distance) : CellPosition();
    return to.row ? (goTo(to), true) : goToRow(row);
}

/// Goes to the next cell in tab order, or back, also to one that was left. Behind the last cell comes the
/// window's own step. False: there is neither.
bool DataView::Private::goOn(bool next) {
    const CellPosition from = start();
    const bool comesBack = from.row && !next && !editor.isOpen();
    const CellPosition to = comesBack ? from : from.row ? neighbour(from, next) : asRead(next);
    if (to.row) return goTo(to), true;
    return next && raise(view.on.passedend) == 1;
}

/// Tab goes from cell to cell; at the ends the focus leaves the control.
bool DataView::focusNextPrevChild(bool next) {
    if (!isVisible() || !isEnabled() || d->passing) return QAbstractScrollArea::focusNextPrevChild(next);
    d->arrange();
    if (d->cursor.place == Private::beforeFirst && std::exchange(d->hasTyped, false)) return true;
    const int before = d->steps;
    if (!d->accept() || d->steps != before || d->goOn(next)) return true;

    const CellPosition from = d->start();
    d->passing = true;
    setFocus(); // Qt looks for the next control from here, not from the editor
    QAbstractScrollArea::focusNextPrevChild(next);
    d->passing = false;
    if (!hasFocus() || !from.row) return true;
    // Nothing else in this window takes the focus: Tab goes round to the first cell, or back to the last.
    const int rows = rowCount();
    d->goTo(d->neighbour(next ? CellPosition{1, -1} : CellPosition{rows, -1}, next));
    return true;
}

void DataView::focusInEvent(QFocusEvent* event) {
    QAbstractScrollArea::focusInEvent(event);
    if (d->passing) return;
    const bool byKey = event->reason() == Qt::TabFocusReason || event->reason() == Qt::BacktabFocusReason;
    if (byKey) d->comeIn();
    d->catchUp();
    if (d->editor.isOpen()) d->editor.widget()->setFocus(Qt::OtherFocusReason);
}

void DataView::mousePressEvent(QMouseEvent* event) { d->press(event); }

/// The first click chooses a cell, ticks a box, opens a list; a further one sets the caret in words. A click
/// on a label only chooses the cell that it names, a right click only the one whose menu it opens.
void DataView::Private::press(QMouseEvent* event) {
    const QScopedValueRollback click(clicking, true);
    const bool wasHere = editor.hasFocus();
    if (!wasHere && view.focusPolicy() != Qt::NoFocus) view.setFocus(Qt::MouseFocusReason);
    arrange();
    const QPointF point = event->position() / sheet.scale;
    const CellPosition cell = pressed = preview.on ? CellPosition() : sheet.cellAt(point);
    if (event->button() == Qt::RightButton && isOpen(cell) && cell != editor.cell()) goTo(cell);
    if (event->button() != Qt::LeftButton) return;
    if (!cell.row) return sheet.isTotalAt(point) ? view.leaveCell() : void(leaveTyped());
    const bool again = wasHere && cell == editor.cell();
    const CellPosition chosen = isOpen(cell) ? cell : named(point);
    const auto closed = chosen.row ? std::nullopt : std::optional(point - sheet.corner(cell.row));
    if (!again && !goTo(chosen.row ? chosen : cell, closed)) return;
    raise(view.on.clicked, cell.row);
    if (editor.cell() == cell) editor.click(*event, again);
}

CellPosition DataView::Private::named(const QPointF& point) const {
    if (view.definition().picksRows) return {}; // a click there is for the row
    const int row = sheet.cellAt(point).row;
    for (const int column : sheet.fieldsNamedAt(point))
        if (isOpen({row, column})) return {row, column};
    return {};
}

void DataView::mouseMoveEvent(QMouseEvent* event) {
    if (event->buttons() == Qt::LeftButton && d->pressed == d->editor.cell()) d->editor.drag(*event);
}

void DataView::mouseDoubleClickEvent(QMouseEvent* event) {
    const CellPosition cell = d->pressed;
    if (!cell.row || d->preview.on || event->button() != Qt::LeftButton) return;
    // The clerk has gone on to another cell between the two clicks: they are no double click.
    if (d->isOpen(cell) && cell != d->editor.cell()) return mousePressEvent(event);
    if (d->editor.isWords()) d->editor.choose();
    d->raise(on.doubleclicked, cell.row);
}

/// A right click into the edited text shows the edit field's own menu, with copy and paste.
void DataView::contextMenuEvent(QContextMenuEvent* event) {
    auto* text = qobject_cast<QLineEdit*>(d->editor.widget());
    if (!text || !text->geometry().contains(viewport()->mapFromGlobal(event->globalPos()))) return;
    QContextMenuEvent there(event->reason(), text->mapFromGlobal(event->globalPos()), event->globalPos());
    QCoreApplication::sendEvent(text, &there);
}
