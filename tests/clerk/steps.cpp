/*
 * Performs the clicks, keys, menus and dialogs that come between two figures the clerk types. A
 * step typically looks for its target through see(), ends quietly if there is none, tells what it
 * does and then acts through m_hand. What see() brings back are copies such as names and points,
 * taken before the act changes the window. Menu items go through command(), and the dialogs build
 * on it with opensDialog() and leaveDialog(). A fault found on the way is left in m_fault.
 */
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/menu.h"
#include "platform/ui/window.h"
#include "tests/clerk/clerk.h"

#include <QApplication>
#include <QMenuBar>

// What the clerk does between two figures.

const std::vector<void (Clerk::*)()> Clerk::steps = {
    &Clerk::clickCell,
    &Clerk::clickCell,
    &Clerk::doubleClickCell,
    &Clerk::clickClosedCell,
    &Clerk::openTextMenu,
    &Clerk::typeWrong,
    &Clerk::searchList,
    &Clerk::goToNextSection,
    &Clerk::fillCell,
    &Clerk::fillCell,
    &Clerk::pressKey,
    &Clerk::pressKey,
    &Clerk::openList,
    &Clerk::lookAtList,
    &Clerk::openMenu,
    &Clerk::sort,
    &Clerk::filter,
    &Clerk::save,
    &Clerk::add,
    &Clerk::visitOtherWindow,
    &Clerk::turnWheel,
};

void Clerk::clickCell() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen; });
    if (!cell) return;
    tell("clicks " + cell->name());
    m_hand.click(placeIn(cell->place), tremble());
}

void Clerk::doubleClickCell() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen; });
    if (!cell) return;
    tell("double-clicks " + cell->name());
    m_hand.doubleClick(placeIn(cell->place), tremble());
}

void Clerk::clickClosedCell() {
    const auto cell = anyCell([](const Spot& spot) { return !spot.isOpen; });
    if (!cell) return;
    tell("clicks " + cell->name() + ", which is closed");
    m_hand.click(placeIn(cell->place), tremble());
}

void Clerk::openTextMenu() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen; });
    if (!cell) return;
    tell("opens the menu of " + cell->name() + " and leaves it with Esc");
    // The place is hit without tremble, by button 3, the right one. Esc follows only if a popup
    // has come up, since otherwise it would go to the window itself.
    m_hand.click(placeIn(cell->place), {}, 3);
    if (see([] { return QApplication::activePopupWidget() != nullptr; })) m_hand.press("Escape");
}

void Clerk::fillCell() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen && !spot.isTickBox(); });
    // One draw seeds the generator inside somethingFor(), so however many tries that takes, the
    // clerk's own dice move on by one.
    const unsigned text = m_dice();
    const auto typing = cell ? see([&] { return somethingFor(*cell, text); }) : std::nullopt;
    if (!typing) return;
    // What has been typed into an open list shows only when it is left.
    const bool stays = random(3) == 0 && !see([&] { return cell->hasList(); });
    tell("clicks " + cell->name() + " and types " + typing->keys + (stays ? "" : ", Tab"));
    m_hand.click(placeIn(cell->place), tremble());
    // A box that had to be answered may have kept the cursor from the cell, so nothing is typed
    // then.
    if (answerBoxes()) return;
    m_hand.type(typing->keys);
    // Notes that the text still stands in the cell without having been left by Tab. This happens
    // in one of three draws, and not in cells with a list.
    m_typing = stays;
    if (!stays) m_hand.press("Tab");
}

/// Types a number that no cell takes. It stays in the cell, and what is typed next replaces it.
void Clerk::typeWrong() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen && spot.isCount(); });
    if (!cell) return;
    tell("clicks " + cell->name() + " and types -5, Tab");
    m_hand.click(placeIn(cell->place), tremble());
    if (answerBoxes()) return;
    m_hand.type("-5");
    m_hand.press("Tab");
}

void Clerk::pressKey() {
    // With a popup open the key would go there and not to the grid.
    if (see([] { return QApplication::activePopupWidget() != nullptr; })) return;
    // Tab stands twice and so has two chances in twelve. Next and Prior are the X names of Page
    // Down and Page Up; Shift_L is a modifier pressed alone.
    const char* const keys[] = {"Tab",   "Tab",  "Shift+Tab", "Up",   "Down",  "Left",
                                "Right", "Home", "End",       "Next", "Prior", "Shift_L"};
    const QString key = keys[random(int(std::size(keys)))];
    tell("presses " + key);
    m_hand.press(key);
}

/// Opens a list beside the grids and leaves it open.
void Clerk::openList() {
    // Drawn before the lists are known and then folded to their number: 58 with three lists gives
    // 58 % 3 = 1, the second.
    const int number = random(100);
    const auto place = see([&]() -> std::optional<std::pair<QString, QPoint>> {
        const auto lists = m_desk.lists();
        if (lists.empty() || QApplication::activePopupWidget()) return {};
        const QWidget* list = lists[size_t(number) % lists.size()];
        return std::pair(list->objectName(), middleOf(list));
    });
    if (!place) return;
    tell("opens the list " + place->first);
    m_hand.click(place->second, tremble());
}

void Clerk::lookAtList() {
    // If a popup is open already, openList() does nothing, and the Esc below closes that one.
    openList();
    if (!see([] { return QApplication::activePopupWidget() != nullptr; })) return;
    tell("leaves it with Esc");
    m_hand.press("Escape");
}

/// Searches a list for an entry by its first letters or digits, and doesn't take the choice yet.
void Clerk::searchList() {
    // Opening and closing the list is meant to leave the keys with it. If they are elsewhere, the
    // text would land in a cell, so the step ends.
    lookAtList();
    if (!see(listHasKeys)) return;
    const char* const beginnings[] = {"0", "1", "02", "2", "b", "Kheravan"};
    const QString text = beginnings[random(int(std::size(beginnings)))];
    tell("types " + text + " into it");
    m_hand.type(text);
}

/// Opens the first menu and leaves it again.
void Clerk::openMenu() {
    const auto place = see([&]() -> std::optional<QPoint> {
        const QMenuBar* bar = m_desk.window->menu() ? m_desk.window->menuBar() : nullptr;
        if (!bar || QApplication::activePopupWidget()) return {};
        // first() needs a bar with at least one action.
        return bar->mapToGlobal(bar->actionGeometry(bar->actions().first()).center());
    });
    if (!place) return;
    tell("opens the menu and leaves it with Esc");
    m_hand.click(*place);
    for (int i = 0; i < 2 && see([] { return QApplication::activePopupWidget() != nullptr; }); i++)
        m_hand.press("Escape");
}

// Presses the shortcut of a menu item. It is true only if the key was pressed and no box had to be
// answered; an item that is missing, disabled or without a shortcut gives false.
bool Clerk::command(const char* item) {
    const QString key = see([&] {
        const Menu* menu = m_desk.window->menu();
        const QAction* action = menu ? menu->item(item) : nullptr;
        const bool works = action && action->isEnabled() && !QApplication::activePopupWidget();
        // The shortcut stands behind the tab in the item's text: "Sort\tCtrl+T" gives "Ctrl+T",
        // and a text without a tab gives nothing.
        return works ? action->text().section('\t', 1) : QString();
    });
    if (key.isEmpty()) return false;
    tell("presses " + key + " (" + item + ")");
    m_hand.press(key);
    return !answerBoxes();
}

bool Clerk::opensDialog(const char* item) {
    // A dialog is known by the main window no longer being the active one.
    return command(item) && !see([&] { return m_desk.window->isActiveWindow(); });
}

/// Presses Esc until the dialog has gone: it stays open when it refuses what was typed.
void Clerk::leaveDialog() {
    // Boxes go first, as they lie over the dialog. After three times Esc he gives up, so a dialog
    // that never closes can't hold him forever.
    answerBoxes();
    for (int i = 0; i < 3 && !see([&] { return m_desk.window->isActiveWindow(); }); i++)
        m_hand.press("Escape");
}

/// Sorts the rows by one of the columns, in the dialog.
void Clerk::sort() {
    if (!opensDialog("m_sort")) return;
    const int column = 1 + random(6);
    tell("sorts by column " + QString::number(column));
    // The dialog starts above the first column, so column 3 takes three times Down.
    for (int i = 0; i < column; i++) m_hand.press("Down");
    m_hand.press("Return");
    leaveDialog();
}

/// Shows only the rows with an "a" in one of the columns, by the dialog.
void Clerk::filter() {
    if (!opensDialog("m_filter")) return;
    const int column = 1 + random(6);
    tell("filters by an 'a' in column " + QString::number(column));
    for (int i = 0; i < column; i++) m_hand.press("Down");
    m_hand.press("Tab");
    m_hand.press("Down");
    m_hand.press("Tab");
    m_hand.type("a");
    m_hand.press("Return");
    leaveDialog();
    // Without rows there would be no cell left for the next figure. Home returns to the entry
    // above the columns, which stands for no filter.
    if (!see([&] { return m_desk.cells().empty(); }) || !opensDialog("m_filter")) return;
    tell("lifts the filter, since nothing is left");
    m_hand.press("Home");
    m_hand.press("Return");
    leaveDialog();
}

// The result is dropped: a disabled item or an answered box is no fault here.
void Clerk::save() { command("m_save"); }
void Clerk::goToNextSection() { command("m_next"); }

/// Adds a teacher, or a line of a list: the cursor has to stand there.
void Clerk::add() {
    const auto button = see([&]() -> std::optional<QPoint> {
        const auto* add = m_desk.window->control("cb_add");
        if (!add || !add->isVisible() || QApplication::activePopupWidget()) return {};
        return middleOf(add);
    });
    // Without a visible button the menu item serves, and then the check for a new row below is
    // left out.
    if (!button) return void(command("m_add"));
    tell("clicks Add");
    m_hand.click(*button, tremble());
    if (answerBoxes()) return;
    const auto cell = see([&] { return m_desk.current(); });
    // Relies on the order of RowState: New and the states after it pass. Having no current cell
    // counts as a fault, too.
    const bool isNew = cell && see([&] { return cell->grid->rowState(cell->row) >= RowState::New; });
    if (!isNew) m_fault = "Add doesn't lead to a new row, but to " + (cell ? cell->name() : "none");
}

void Clerk::visitOtherWindow() {
    tell("looks into another program");
    m_hand.visitOtherWindow();
}

void Clerk::turnWheel() {
    const auto cell = anyCell([](const Spot&) { return true; });
    if (!cell) return;
    const bool down = random(3) > 0;
    tell(down ? "turns the wheel down" : "turns the wheel up");
    // Turns one to four times at the same point, whatever has scrolled under it meanwhile.
    for (int i = 1 + random(4); i > 0; i--) m_hand.turnWheel(cell->place.center(), down);
}
