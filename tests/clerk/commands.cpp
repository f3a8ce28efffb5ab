#include "platform/ui/dataview.h"
#include "platform/ui/menu.h"
#include "platform/ui/window.h"
#include "tests/clerk/clerk.h"

#include <QApplication>

// The clerk gives commands, mostly by their keys.

bool Clerk::command(const char* item) {
    const QString key = see([&] {
        const Menu* menu = m_desk.window->menu();
        const QAction* action = menu ? menu->item(item) : nullptr;
        const bool works = action && action->isEnabled() && !QApplication::activePopupWidget();
        return works ? action->text().section('\t', 1) : QString();
    });
    if (key.isEmpty()) return false;
    tell("presses " + key + " (" + item + ")");
    m_hand.press(key);
    return !answerBoxes();
}

bool Clerk::opensDialog(const char* item) {
    return command(item) && !see([&] { return m_desk.window->isActiveWindow(); });
}

/// Presses Esc until the dialog has gone: it stays open when it refuses what was typed.
void Clerk::leaveDialog() {
    answerBoxes();
    for (int i = 0; i < 3 && !see([&] { return m_desk.window->isActiveWindow(); }); i++)
        m_hand.press("Escape");
}

/// When `act` gives true, the cell in which he was has to be the current one still, wherever it stands now.
/// What was typed may be saved first, which leads on to a new row.
void Clerk::stayWhile(const std::function<bool()>& act) {
    const auto cell = see([&] { return m_desk.current(); });
    const Values row = see([&] { return cell ? cell->grid->key(cell->row) : Values(); });
    const bool saves = see([&] { return cell && cell->grid->hasChanges(); });
    if (!act() || !cell || saves || !see([&] { return cell->grid->isVisible() && cell->grid->findRow(row); }))
        return;
    const auto now = see([&] { return m_desk.current(); });
    if (now && now->column == cell->column && see([&] { return now->grid->key(now->row) == row; })) return;
    m_fault = "The cursor has gone from " + cell->name() + " to " + (now ? now->name() : "none");
}

/// Sorts the rows by one of the columns, in the dialog.
bool Clerk::sortRows() {
    if (!opensDialog("m_sort")) return false;
    const int column = 1 + random(6);
    tell("sorts by column " + QString::number(column));
    for (int i = 0; i < column; i++) m_hand.press("Down");
    m_hand.press("Return");
    leaveDialog();
    return true;
}

/// Shows only the rows with an "a" in one of the columns, by the dialog.
bool Clerk::filterRows() {
    if (!opensDialog("m_filter")) return false;
    const int column = 1 + random(6);
    tell("filters by an 'a' in column " + QString::number(column));
    for (int i = 0; i < column; i++) m_hand.press("Down");
    m_hand.press("Tab");
    m_hand.press("Down");
    m_hand.press("Tab");
    m_hand.type("a");
    m_hand.press("Return");
    leaveDialog();
    return true;
}

void Clerk::liftFilter() {
    if (!opensDialog("m_filter")) return;
    tell("lifts the filter, since nothing is left");
    m_hand.press("Home");
    m_hand.press("Return");
    leaveDialog();
}

void Clerk::sort() {
    stayWhile([this] { return sortRows(); });
}
void Clerk::filter() {
    stayWhile([this] { return filterRows(); });
    if (see([&] { return m_desk.cells().empty(); })) liftFilter();
}
void Clerk::save() { command("m_save"); }
void Clerk::goToNextSection() { m_isNew = command("m_next"); }

/// Adds a line to a list, or a teacher: the cursor has to stand there. When no post is free it stays.
void Clerk::add() {
    const auto button = see([&]() -> std::optional<QPoint> {
        const auto* add = m_desk.window->control("cb_add");
        if (!add || !add->isVisible() || QApplication::activePopupWidget()) return {};
        return middleOf(add);
    });
    if (!button) return void(command("m_add"));
    const auto before = see([&] { return m_desk.rows(); });
    stayWhile([&] {
        tell("clicks Add");
        m_hand.click(*button, tremble());
        return answerBoxes();
    });
    const auto cell = see([&] { return m_desk.current(); });
    if (see([&] { return m_desk.rows().size(); }) > before.size() &&
        (!cell || before.contains(see([&] { return cell->grid->key(cell->row); }))))
        m_fault = "Add doesn't lead to the new row, but to " + (cell ? cell->name() : "none");
}

/// Opens the form of the school in whose line he is, and closes it again. The list takes no figures then.
void Clerk::visitForm() {
    const auto cell = see([&] { return m_desk.current(); });
    if (!cell || cell->grid->objectName() != "dw_schlst") return;
    tell("opens the school's form and closes it");
    m_hand.press("Return");
    answerBoxes();
    if (see([&] { return m_desk.window->isVisible(); })) return;
    m_hand.press("Alt+F4");
    answerBoxes();
    m_fault = expectNothingFrom("7");
    m_isNew = true;
}
