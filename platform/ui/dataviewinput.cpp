#include "platform/ui/dataview_p.h"

#include "platform/ui/windows.h"

#include <QApplication>
#include <QKeyEvent>
#include <QScrollBar>

// Keys and mouse.

/// The editor's events pass here first. What isn't taken has its usual effect there.
bool DataView::eventFilter(QObject* object, QEvent* event) {
    if (object != d->editor.widget()) return QAbstractScrollArea::eventFilter(object, event);
    switch (event->type()) {
    case QEvent::KeyPress: return d->takeKey(static_cast<QKeyEvent*>(event));
    case QEvent::Show: // hidden, it lost its selection
        if (!d->editor.isChanged()) d->editor.selectAll();
        break;
    case QEvent::FocusIn:
        d->guard->watch(true);
        d->sheet.redraw(d->editor.cell());
        break;
    case QEvent::FocusOut:
        d->sheet.redraw(d->editor.cell());
        d->guard->watch(false);
        // A script gave the focus to this control, which passes it back: caret and selection stay.
        d->returning = QApplication::focusWidget() == this && !d->passing;
        return d->returning;
    case QEvent::Wheel: // scrolls; a list that took it would change the data
        event->ignore();
        return true;
    case QEvent::MouseButtonPress: return !d->forwarding && d->takePress(static_cast<QMouseEvent*>(event));
    case QEvent::MouseMove: return d->keepsSelection;
    case QEvent::MouseButtonRelease: return std::exchange(d->keepsSelection, false);
    case QEvent::MouseButtonDblClick: d->raise(on.doubleclicked, currentRow()); break;
    default: break;
    }
    return false;
}

/// The viewport never has the focus: a key comes there from the editor, on its way up to the window.
bool DataView::viewportEvent(QEvent* event) {
    if (event->type() == QEvent::KeyPress) d->keyFromEditor = true;
    return QAbstractScrollArea::viewportEvent(event);
}

void DataView::keyPressEvent(QKeyEvent* event) {
    event->ignore();
    if (std::exchange(d->keyFromEditor, false)) return;
    d->arrange();
    if (!d->editor.isOpen()) return void(d->takeKey(event));
    // Typed so fast after a change of rows that the editor wasn't there yet.
    d->editor.widget()->setFocus();
    QCoreApplication::sendEvent(d->editor.widget(), event);
    event->accept();
}

/// Keys go first to the window's script, then to the moves between cells.
bool DataView::Private::takeKey(QKeyEvent* event) {
    arrange();
    const int key = event->key();
    // Held down, it would run through form after form.
    if ((key == Qt::Key_Return || key == Qt::Key_Enter) && event->isAutoRepeat())
        return event->accept(), true;
    const bool modifier =
        key == Qt::Key_Shift || key == Qt::Key_Control || key == Qt::Key_Alt || key == Qt::Key_AltGr;
    if (view.on.keypressed && !modifier) {
        const int before = steps;
        const bool focus = editor.hasFocus();
        raise(view.on.keypressed, key);
        // The script has moved on, refused the cell, asked something or closed the window: the key has had
        // its effect.
        if (steps != before || !view.isVisible() || editor.hasFocus() != focus) return event->accept(), true;
    }
    if (key == Qt::Key_Return || key == Qt::Key_Enter) {
        event->setAccepted(!accept()); // on to the window and its default button
        return true;
    }
    if (key == Qt::Key_Escape && editor.isChanged()) {
        editor.takeBack(content(editor.cell()));
        return event->accept(), true;
    }
    const CellPosition from = editor.cell();
    if (!move(event)) return false;
    if (editor.cell() == from) selectTaken(); // the key led nowhere, and the clerk types the next count
    event->accept();
    return true;
}

bool DataView::Private::move(QKeyEvent* event) {
    const auto modifiers = event->modifiers() & ~Qt::KeypadModifier;
    const bool control = modifiers == Qt::ControlModifier;
    if (modifiers && !control) return false;
    const int key = event->key();
    if (preview.on) {
        if (key != Qt::Key_PageDown && key != Qt::Key_PageUp) return false;
        return preview.scroll(key == Qt::Key_PageDown), true;
    }
    if (control)
        return (key == Qt::Key_Home && goToRow(1)) || (key == Qt::Key_End && goToRow(view.rowCount()));
    // Keys that move in a text do so in words and dates. A count is typed anew.
    const bool inText = editor.isField() && !view.definition().arrowsMove &&
                        view.definition().columns[editor.cell().column].type != Type::Number;
    switch (key) {
    case Qt::Key_Home:
    case Qt::Key_End: return editor.isField() && !inText;
    case Qt::Key_Up: return goByLine(-1);
    case Qt::Key_Down: return goByLine(1);
    case Qt::Key_PageUp: return goByPage(-1);
    case Qt::Key_PageDown: return goByPage(1);
    case Qt::Key_Left:
    case Qt::Key_Right: {
        if (inText) return false;
        if (!editor.isOpen()) {
            QScrollBar* bar = view.horizontalScrollBar();
            bar->triggerAction(key == Qt::Key_Left ? QScrollBar::SliderSingleStepSub
                                                   : QScrollBar::SliderSingleStepAdd);
            return true;
        }
        goTo(beside(editor.cell(), key == Qt::Key_Right ? 1 : -1));
        return true;
    }
    default: return false;
    }
}

bool DataView::Private::goToRow(int row) {
    const int inside = std::clamp(row, 1, std::max(1, view.rowCount()));
    if (view.rowCount() && inside != view.currentRow()) goTo({inside, wanted});
    return view.rowCount() > 0;
}

/// To the next field under or over this one; behind the row's last line to the same column of the next row.
bool DataView::Private::goByLine(int step) {
    const CellPosition from = editor.cell();
    const QRectF here = sheet.cellRect(from);
    CellPosition to;
    double nearest = 1e9;
    for (const Sheet::Field& field : sheet.fields()) {
        const QRectF rect = sheet.cellRect({from.row, field.column});
        const double away = step > 0 ? rect.top() - here.bottom() : here.top() - rect.bottom();
        const bool inLine = rect.left() < here.right() && rect.right() > here.left();
        if (!inLine || away < -1 || away >= nearest || !isOpen(from.row, field)) continue;
        nearest = away;
        to = {from.row, field.column};
    }
    if (to.row) return goTo(to), true;
    int row = from.row + step;
    if (editor.isOpen() && view.definition().arrowsMove) { // over lines where nothing is counted
        while (row >= 1 && row <= view.rowCount() && openColumn(row) < 0) row += step;
        if (row < 1 || row > view.rowCount()) return true;
    }
    return goToRow(editor.isOpen() ? row : view.currentRow() + step);
}

/// As far as the rows in view reach: to another row, or within one that is higher than the window.
bool DataView::Private::goByPage(int step) {
    const double distance = step * sheet.pageHeight();
    const int row = sheet.rowAwayFrom(view.currentRow(), distance);
    if (row != view.currentRow() || !editor.isOpen()) return goToRow(row);
    const QRectF here = sheet.cellRect(editor.cell());
    CellPosition to;
    double nearest = 1e9;
    for (const Sheet::Field& field : sheet.fields()) {
        const QPointF way =
            sheet.cellRect({row, field.column}).center() - here.center() - QPointF(0, distance);
        const double away = std::abs(way.y()) + std::abs(way.x()) / 100;
        if (away >= nearest || !isOpen(row, field)) continue;
        nearest = away;
        to = {row, field.column};
    }
    goTo(to);
    return true;
}

/// Back or on in tab order; at the ends the focus leaves the control.
bool DataView::focusNextPrevChild(bool next) {
    if (!isVisible() || !isEnabled() || d->passing) return QAbstractScrollArea::focusNextPrevChild(next);
    d->arrange();
    const int before = d->steps;
    if (!d->accept() || d->steps != before) return true;
    const CellPosition from = d->editor.cell(), to = from.row ? d->neighbour(from, next) : CellPosition();
    if (to.row) return d->goTo(to), true;
    if (next && d->raise(on.passedend) == 1) return true;

    d->passing = true;
    setFocus(); // the editor has no place of its own in the chain
    QAbstractScrollArea::focusNextPrevChild(next);
    d->passing = false;
    if (!hasFocus() || !from.row) return true;
    // Nothing else in this window takes the focus: round again.
    const int rows = rowCount();
    d->goTo(d->neighbour(next ? CellPosition{1, -1} : CellPosition{rows, -1}, next));
    return true;
}

void DataView::focusInEvent(QFocusEvent* event) {
    QAbstractScrollArea::focusInEvent(event);
    if (d->passing) return;
    const bool returning = std::exchange(d->returning, false);
    d->catchUp();
    if (!d->editor.isOpen()) return;
    d->editor.widget()->setFocus(Qt::OtherFocusReason);
    if (!returning) d->editor.selectAll(); // a click into a cell puts the caret there afterwards
}

void DataView::mousePressEvent(QMouseEvent* event) {
    if (d->preview.on || event->button() != Qt::LeftButton) return;
    d->arrange();
    const CellPosition cell = d->sheet.cellAt(event->position() / d->sheet.scale);
    if (!cell.row) return;
    const bool open = d->isOpen(cell);
    if (!d->goTo({cell.row, open ? cell.column : d->wanted})) return;
    d->raise(on.clicked, cell.row);
    // The first click acts: it places the caret, ticks the box, opens the list. A figure stays selected.
    d->forwarding = open && d->editor.cell() == cell && !d->isFigure();
    d->firstPress = event->timestamp();
    d->forward(event);
}

void DataView::Private::forward(QMouseEvent* event) {
    if (!forwarding || !editor.isOpen()) return;
    QWidget* widget = editor.widget();
    QMouseEvent there(event->type(), widget->mapFrom(view.viewport(), event->position()),
                      event->globalPosition(), event->button(), event->buttons(), event->modifiers());
    QCoreApplication::sendEvent(widget, &there);
}

/// The second half of a double click meets the editor that the first half brought: Qt sees two single ones.
bool DataView::Private::takePress(QMouseEvent* event) {
    const quint64 first = std::exchange(firstPress, 0);
    if (!first || event->timestamp() - first > quint64(QApplication::doubleClickInterval())) {
        raise(view.on.clicked, view.currentRow());
        keepsSelection = isFigure(); // typed before a 0, 40 would be 400
        if (keepsSelection) editor.widget()->setFocus(), editor.selectAll();
        return keepsSelection;
    }
    QMouseEvent twice(QEvent::MouseButtonDblClick, event->position(), event->globalPosition(),
                      event->button(), event->buttons(), event->modifiers());
    QCoreApplication::sendEvent(editor.widget(), &twice);
    return true;
}

void DataView::mouseMoveEvent(QMouseEvent* event) { d->forward(event); }

void DataView::mouseReleaseEvent(QMouseEvent* event) {
    d->forward(event);
    d->forwarding = false;
}

void DataView::mouseDoubleClickEvent(QMouseEvent* event) {
    const CellPosition cell = d->sheet.cellAt(event->position() / d->sheet.scale);
    if (!cell.row || d->preview.on) return;
    // Meanwhile the clerk has typed there and gone on: these are two clicks.
    if (d->isOpen(cell) && cell != d->editor.cell()) return mousePressEvent(event);
    d->raise(on.doubleclicked, cell.row);
}
