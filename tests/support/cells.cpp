/*
 * Turns a row and a column name into clicks and key presses on a data window. Filling a cell
 * starts with a click that moves the focus there, and choosing an entry needs a list that an
 * earlier step has opened.
 */
#include "tests/support/cells.h"

#include "platform/ui/window.h"
#include "tests/support/user.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QComboBox>
#include <QLineEdit>
#include <QScrollBar>

static QPoint placeOf(DataView& view, int row, const QString& column) {
    const QRect cell = view.cellRect(row, column);
    if (cell.isEmpty())
        throw std::runtime_error(("row " + QString::number(row) + " shows no " + column).toStdString());
    return cell.center();
}

void clickCell(DataView& view, int row, const QString& column, bool twice) {
    QScrollBar* bar = view.horizontalScrollBar();
    // Goes right by half a page at a time until the cell has a place. At the end of the bar it
    // stops, and placeOf() throws if the column still isn't there.
    for (bar->setValue(0); view.cellRect(row, column).isEmpty() && bar->value() < bar->maximum();)
        bar->setValue(bar->value() + bar->pageStep() / 2);
    clickAt(view.viewport(), placeOf(view, row, column), twice);
}

void fillCell(DataView& view, int row, const QString& column, const QString& text) {
    auto& window = dynamic_cast<Window&>(*view.window());
    clickCell(view, row, column);
    // Ctrl+A is a command of some menus.
    if (auto* field = qobject_cast<QLineEdit*>(QApplication::focusWidget())) field->selectAll();
    // An empty text types nothing, so the old one has to be deleted by itself.
    press(window, "Delete");
    type(window, text);
    press(window, "Tab");
}

void chooseEntry(DataView& view, const QString& text) {
    auto* list = view.findChild<QComboBox*>();
    const int index = list && list->view()->isVisible() ? list->findText(text) : -1;
    if (index < 0) throw std::runtime_error(("no open list shows " + text).toStdString());
    list->view()->setCurrentIndex(list->model()->index(index, 0));
    press(dynamic_cast<Window&>(*view.window()), "Return");
}
