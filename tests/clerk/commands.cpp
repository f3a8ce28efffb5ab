#include "dcf/w_master.h"
#include "platform/ui/dataview.h"
#include "platform/ui/menu.h"
#include "platform/ui/window.h"
#include "tests/clerk/clerk.h"

// The clerk gives commands, mostly by their keys.

bool Clerk::command(const char* item) {
    const QString key = see([&] {
        const Menu* menu = m_desk.window->menu();
        const QAction* action = menu ? menu->item(item) : nullptr;
        const bool works = action && action->isEnabled() && !isMenuOpen();
        return works ? action->text().section('\t', 1) : QString();
    });
    if (key.isEmpty()) return false;
    tell("presses " + key + " (" + item + ")");
    m_hand.press(key);
    return !answerBoxes();
}

bool Clerk::opensDialog(const char* item) {
    if (!command(item) || see([&] { return m_desk.window->isActiveWindow(); })) return false;
    if (random(4) == 0) clickBehind();
    return true;
}

/// Presses Esc until the dialog has gone: it stays open when it refuses what was typed.
void Clerk::leaveDialog() {
    answerBoxes();
    for (int i = 0; i < 3 && !see([&] { return m_desk.window->isActiveWindow(); }); i++)
        m_hand.press("Escape");
}

/// Sorts the rows by one of the columns, in the dialog.
void Clerk::sort() {
    const Whereabouts before = see([&] { return m_desk.whereabouts(); });
    if (!opensDialog("m_sort")) return;
    const int column = 1 + random(6);
    tell("sorts by column " + QString::number(column));
    for (int i = 0; i < column; i++) m_hand.press("Down");
    m_hand.press("Return");
    leaveDialog();
    expectStillAt(before);
}

/// Shows only the rows with an "a" in one of the columns, by the dialog.
void Clerk::filter() {
    const Whereabouts before = see([&] { return m_desk.savedPlace(); });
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
    expectStillAt(before);
    if (!see([&] { return m_desk.cells().empty(); }) || !opensDialog("m_filter")) return;
    tell("lifts the filter, since nothing is left");
    m_hand.press("Home");
    m_hand.press("Return");
    leaveDialog();
}

void Clerk::save() { command("m_save"); }
void Clerk::goToNextSection() { m_isNew = command("m_next"); }

/// Double-clicks the button of Next or Previous: one section further, and not two.
void Clerk::doubleClickNext() {
    const bool forwards = random(3) > 0;
    const auto sections = [&] {
        const auto* form = qobject_cast<const w_master*>(m_desk.window);
        const int here = form ? form->opt_no() : 0;
        const Section* next = form ? form->format().next(here, forwards ? 1 : -1, form->school()) : nullptr;
        return std::pair(here, next ? next->number : 0);
    };
    const auto [here, next] = see(sections);
    const auto button = see([&] { return m_desk.toolButton(forwards ? "m_next" : "m_previous"); });
    if (!next || !button) return;
    tell(forwards ? "double-clicks Next" : "double-clicks Previous");
    m_hand.doubleClick(*button, tremble());
    answerBoxes();
    if (const int now = see(sections).first; now != here && now != next)
        m_fault = QString("The double click has led from section %1 to %2").arg(here).arg(now);
    m_isNew = true;
}

/// Adds a line to a list, or a teacher: the cursor has to stand there. When no post is free it stays.
void Clerk::add() {
    const auto button = see([&]() -> std::optional<QPoint> {
        const auto* add = m_desk.window->control("cb_add");
        if (!add || !isInReach(add) || isMenuOpen()) return {};
        return middleOf(add);
    });
    if (!button) return void(command("m_add"));
    const Whereabouts before = see([&] { return m_desk.savedPlace(); });
    const auto rows = see([&] { return m_desk.rows(); });
    tell("clicks Add");
    m_hand.click(*button, tremble());
    if (answerBoxes()) return expectStillAt(before);
    if (const Whereabouts now = see([&] { return m_desk.whereabouts(); });
        !now.grid || rows.contains(now.row))
        m_fault = "Add doesn't lead to a new row, but to " + see([&] { return m_desk.whoHasKeys(); });
}

/// Opens the form of the school in whose line he is, and closes it again. The list stands where it stood, and
/// takes no figures then.
void Clerk::visitForm() {
    const auto cell = see([&] { return m_desk.current(); });
    if (!cell || cell->grid->objectName() != "dw_schlst") return;
    const QPoint scrolled = see([&] { return m_desk.scrolled(); });
    tell("presses Enter");
    m_hand.press("Return");
    answerBoxes();
    if (see([&] { return m_desk.window->isVisible(); })) return;
    tell("closes the school's form");
    m_hand.press("Alt+F4");
    answerBoxes();
    m_fault = expectNothingFrom("7");
    if (see([&] { return m_desk.scrolled(); }) != scrolled) m_fault = "Behind the form the list has moved";
    m_isNew = true;
}
