/*
 * Reads from the live widgets what the clerk could see: cells and their texts, lists, menus, boxes
 * and who has the keys. Nothing here clicks or types; Clerk asks before and after an action and
 * compares the answers. Cells are matched by the names that nameOf() builds, or by row keys where
 * rows may change their order. Places are global screen coordinates, since the clicks go there.
 */
#include "tests/clerk/desk.h"

#include "dcf/w_master.h"
#include "platform/data/celltext.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/menu.h"
#include "platform/ui/openlist.h"
#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"
#include "tests/clerk/hand.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QMenuBar>
#include <QMessageBox>
#include <QScrollBar>
#include <QToolButton>
#include <random>

// The order matters. Work of the window system counts even under an open menu or list, but scripts
// that wait for that menu or list don't: otherwise the program would count as busy for as long as
// it stays open. With `inFront` it is also busy while none of its windows is active.
bool isBusy(bool inFront) {
    if (WindowSystem::instance().hasWork()) return true;
    if (isMenuOpen() || OpenList::window()) return false; // scripts on leaving a control wait for these
    return focusScriptsWait() || (inFront && !QApplication::activeWindow());
}

namespace {

/// Calls `visit` for each cell of a row that shows a column.
void forFields(const DataView& grid, const std::function<void(const Cell&)>& visit) {
    for (const Block& block : grid.definition().detail)
        for (const Line& line : block.lines)
            for (const Cell& cell : line)
                if (!cell.column.isEmpty()) visit(cell);
}

// Row 2 of dw_initial gives "dw_initial 2 PINCD". The name holds the row's number, so after
// sorting it may mean another record.
QString nameOf(const DataView& grid, int row, const QString& column) {
    return grid.objectName() + ' ' + QString::number(row) + ' ' + column;
}

// The cell's rectangle counts from the viewport's corner, which may differ from the grid's own, so
// it is mapped through the viewport.
QRect placeOf(const DataView& grid, int row, const QString& column) {
    const QRect seen = grid.cellRect(row, column);
    return {grid.viewport()->mapToGlobal(seen.topLeft()), seen.size()};
}

/// The data window that has the keys; null when another control has them.
DataView* gridInUse(const Window& window) {
    // A cell's editor is a widget inside the grid, so a focus on a descendant counts too. Without
    // any focus widget no grid matches.
    if (window.isActiveWindow() && !isMenuOpen())
        for (DataView* grid : window.findChildren<DataView*>())
            if (grid == QApplication::focusWidget() || grid->isAncestorOf(QApplication::focusWidget()))
                return grid;
    return nullptr;
}

/// The list that is open, in a cell or beside the grids.
QComboBox* openList() {
    const QWidget* window = OpenList::window();
    return window ? qobject_cast<QComboBox*>(window->parentWidget()) : nullptr;
}

/// What the text in the editor will be once it is taken; a wrong one stays as it is.
QString meaning(const DataView& grid, int row, const QString& column, const QString& typed) {
    // check() returns an empty text when it accepts the input, and `value` then gives the text to
    // compare. An empty editor over a null value is no input, so check() isn't asked.
    Value value = grid.item(row, column);
    if (typed.isEmpty() && value.isNull()) return {};
    return grid.check(row, column, typed, value).isEmpty() ? value.text() : typed;
}

} // namespace

QString Spot::name() const { return nameOf(*grid, row, column); }
const Column& Spot::definition() const {
    const Definition& form = grid->definition();
    return form.columns[form.columnIndex(column)];
}
bool Spot::isBlankLine() const { return grid->isEntryRow(row); }
bool Spot::isCurrent() const { return grid->currentRow() == row && grid->currentColumn() == column; }
bool Spot::isInReach() const {
    // Clerk::placeIn cuts 5 points off the left and right and 4 off the top and bottom. A cell of
    // 12 by 8 leaves 2 by 0, which it raises to 2 by 1. Another visible window that overlaps the
    // cell rules it out, whichever of the two is in front.
    return place.width() >= 12 && place.height() >= 8 &&
           std::ranges::none_of(QApplication::topLevelWidgets(), [this](const QWidget* other) {
               return other != grid->window() && other->isVisible() &&
                      other->frameGeometry().intersects(place);
           });
}
bool Spot::isBeingTyped() const {
    // Compares meanings and not keystrokes: typing again what the cell holds doesn't count.
    return isCurrent() && meaning(*grid, row, column, grid->typedText()) != grid->text(row, column);
}
bool Spot::hasList() const { return definition().hasList(); }
bool Spot::isTickBox() const { return definition().edit == Edit::CheckBox; }
// In such a cell Clerk::go takes Left and Right for moves of the caret, so staying there is no
// fault.
bool Spot::hasWords() const {
    const QString text = isCurrent() ? grid->typedText() : grid->text(row, column);
    return !hasList() && std::ranges::any_of(text, [](QChar letter) { return letter.isLetter(); });
}

// A closed school locks dw_master alone; for other grids the entry field rule decides.
bool isOpen(const DataView& grid, int row, const Cell& cell) {
    const auto* form = qobject_cast<const w_master*>(grid.window());
    return isEntryField(cell, grid.row(row)) && !(form && &grid == form->dw_master && form->school().closed);
}

std::vector<Spot> Desk::cells() const {
    std::vector<Spot> cells;
    if (!window->isActiveWindow()) return cells;
    for (DataView* grid : window->findChildren<DataView*>()) {
        if (!grid->isVisible() || !grid->isEnabled() || grid->isPreview()) continue;
        for (int row = 1; row <= grid->rowCount(); row++)
            forFields(*grid, [&](const Cell& cell) {
                const QRect place = placeOf(*grid, row, cell.column);
                // A cell without a visible place is left out. The others come with their isOpen
                // flag, so callers have to filter.
                if (!place.isEmpty())
                    cells.push_back({grid, row, cell.column, place, isOpen(*grid, row, cell)});
            });
    }
    return cells;
}

std::optional<Spot> Desk::current() const {
    DataView* grid = gridInUse(*window);
    if (!grid || grid->currentColumn().isEmpty()) return {};
    const int row = grid->currentRow();
    // The cell is reported as open without asking isOpen(), and its place may be empty.
    return Spot{grid, row, grid->currentColumn(), placeOf(*grid, row, grid->currentColumn()), true};
}

// Asked before a click: leaving such a cell may change others, so Clerk then takes its picture of
// the contents anew.
bool Desk::changesOthersWhenLeft() const {
    const auto cell = current();
    return cell && cell->hasEffects() && cell->isBeingTyped();
}

// Holds the row's key and not its number: a record that sorting moves from row 5 to row 2 is still
// the same place.
Whereabouts Desk::whereabouts() const {
    const auto cell = current();
    return cell ? Whereabouts{cell->grid, cell->grid->key(cell->row), cell->column} : Whereabouts();
}

// While something is unsaved or being typed the place is empty, and its null grid makes
// Clerk::expectStillAt expect nothing.
Whereabouts Desk::savedPlace() const {
    const auto cell = current();
    return cell && !cell->grid->hasChanges() && !cell->isBeingTyped() ? whereabouts() : Whereabouts();
}

// When a grid has the focus but no chosen cell, its object name comes back; Clerk::comeBack relies
// on that.
QString Desk::whoHasKeys() const {
    if (const auto cell = current()) return cell->name();
    const QWidget* focus = QApplication::focusWidget();
    if (!focus) return "nobody";
    return focus->objectName().isEmpty() ? focus->metaObject()->className() : focus->objectName();
}

std::vector<DropDownList*> Desk::lists() const {
    std::vector<DropDownList*> lists;
    for (DropDownList* list : window->findChildren<DropDownList*>())
        if (list->isVisible() && list->isEnabled()) lists.push_back(list);
    return lists;
}

std::optional<Thing> Desk::anything(unsigned random) const {
    std::minstd_rand dice(random);
    const auto all = window->findChildren<QWidget*>();
    for (int tries = 0; tries < 50; tries++) {
        const QWidget* thing = all[qsizetype(dice() % size_t(all.size()))];
        // The added 1 keeps the divisor above zero for a widget without size. A point that falls
        // just outside, or on something that covers the widget, is dropped by widgetAt below.
        const QPoint inside(int(dice() % size_t(thing->width() + 1)),
                            int(dice() % size_t(thing->height() + 1)));
        const QPoint place = thing->mapToGlobal(inside);
        if (!thing->isVisible() || QApplication::widgetAt(place) != thing) continue;
        const QString name = thing->objectName();
        return Thing{name.isEmpty() ? thing->metaObject()->className() : name, place,
                     qobject_cast<const QPushButton*>(thing) || qobject_cast<const QToolButton*>(thing) ||
                         qobject_cast<const QMenuBar*>(thing)};
    }
    return {};
}

// The number is drawn by the caller, so the same dice give the same point on the bar.
std::optional<QPoint> Desk::sideBar(unsigned random) const {
    for (const DataView* grid : window->findChildren<DataView*>()) {
        const QScrollBar* bar = grid->horizontalScrollBar();
        if (isInReach(bar))
            return bar->mapToGlobal(QPoint(int(random % unsigned(bar->width())), bar->height() / 2));
    }
    return {};
}

std::optional<QPoint> Desk::toolButton(const char* item) const {
    const QAction* action = window->menu() ? window->menu()->item(item) : nullptr;
    // The button is found by the action it shares with the menu item, not by its text.
    for (const QToolButton* button : window->findChildren<QToolButton*>())
        if (action && button->defaultAction() == action && button->isEnabled() && isInReach(button))
            return middleOf(button);
    return {};
}

QMap<QString, QString> Desk::everything() const {
    QMap<QString, QString> all;
    for (DropDownList* list : lists()) all[list->objectName()] = list->text();
    for (DataView* grid : window->findChildren<DataView*>()) {
        for (int row = 1; row <= grid->rowCount(); row++)
            forFields(*grid, [&](const Cell& cell) {
                if (cell.look == Look::Field && cell.tab != 0)
                    all[nameOf(*grid, row, cell.column)] = grid->text(row, cell.column);
            });
        // Comes after the loop, since it replaces the stored text of the current cell by what its
        // editor holds. This is done for grids without the focus too.
        if (const QString column = grid->currentColumn(); !column.isEmpty())
            all[nameOf(*grid, grid->currentRow(), column)] =
                meaning(*grid, grid->currentRow(), column, grid->typedText());
    }
    return all;
}

// A changed sum tells Clerk that some grid has read its rows again, so that names noted before may
// mean other records.
int Desk::timesRead() const {
    int times = 0;
    for (const DataView* grid : window->findChildren<DataView*>()) times += grid->timesRead();
    return times;
}

QString Desk::meaningAt(const QPoint& place) const {
    for (const DataView* grid : window->findChildren<DataView*>()) {
        // The hit is tested in the grid's coordinates, but the grid is asked in those of its
        // viewport.
        if (!grid->isVisible() || !grid->rect().contains(grid->mapFromGlobal(place))) continue;
        return grid->meaningAt(grid->viewport()->mapFromGlobal(place));
    }
    return {};
}

// Clerk::anyKeyOn presses Return to move on only if this holds; elsewhere Clerk::go would report
// that Return stays in the cell.
bool Desk::enterGoesOn() const {
    const DataView* grid = gridInUse(*window);
    const auto* form = qobject_cast<const w_master*>(window);
    return grid && !grid->definition().picksRows && !(form && form->opt_no() <= lastLeftByEnter) &&
           window->className() != "w_options";
}

bool Desk::lacksCell() const {
    const DataView* grid = gridInUse(*window);
    return grid && grid->definition().arrowsMove && grid->currentColumn().isEmpty() &&
           std::ranges::any_of(cells(), &Spot::isOpen);
}

// Clerk uses differences, old minus new: when a grid scrolls down from 0 to 20, the result is -20,
// and what stood at y 300 is looked for at 280.
QPoint Desk::scrolled() const {
    QPoint way;
    for (const DataView* grid : window->findChildren<DataView*>())
        way += {grid->horizontalScrollBar()->value(), grid->verticalScrollBar()->value()};
    return way;
}

// Clerk::add looks for the new row's key in this list; without a grid in use it is empty.
QList<Values> Desk::rows() const {
    const DataView* grid = gridInUse(*window);
    QList<Values> rows;
    for (int row = 1; grid && row <= grid->rowCount(); row++) rows << grid->key(row);
    return rows;
}

std::vector<Entry> entries() {
    std::vector<Entry> entries;
    const QComboBox* list = openList();
    for (int i = 0; list && i < list->count(); i++) {
        const QAbstractItemView* view = list->view();
        const QRect place = view->visualRect(list->model()->index(i, 0));
        const bool isSeen = view->viewport()->rect().contains(place.center());
        const QString text = list->itemText(i), code = list->itemData(i).toString();
        // An entry without a code stands for its own text. A null point marks one that is scrolled
        // out of sight. No entries at all also means that no list is open.
        entries.push_back({text, code.isEmpty() ? text : code,
                           isSeen ? view->viewport()->mapToGlobal(place.center()) : QPoint(),
                           i == view->currentIndex().row()});
    }
    return entries;
}

QPoint middleOf(const QWidget* widget) { return widget->mapToGlobal(widget->rect().center()); }

bool isInReach(const QWidget* widget) {
    // widgetAt names the innermost widget on top, so one whose middle is covered or cut off is out
    // of reach.
    return widget->isVisible() && QApplication::widgetAt(middleOf(widget)) == widget;
}

bool isMenuOpen() { return QApplication::activePopupWidget(); }
bool listHasKeys() { return qobject_cast<DropDownList*>(QApplication::focusWidget()); }

std::optional<QPoint> boxButton() {
    const auto* box = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
    if (!box) return {};
    // Yes is looked for before OK, whatever the order of the buttons. A box with neither gives
    // nothing, and Clerk::answerBoxes then stops as if none had come.
    for (const auto role : {QMessageBox::YesRole, QMessageBox::AcceptRole})
        for (QAbstractButton* button : box->buttons())
            if (box->buttonRole(button) == role) return middleOf(button);
    return {};
}

QString boxText() {
    const auto* box = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
    return box ? box->text() : QString();
}
