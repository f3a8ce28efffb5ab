#include "platform/ui/menu.h"
#include "platform/ui/window.h"
#include "tests/clerk/clerk.h"

#include <QApplication>
#include <QLabel>
#include <QMenuBar>

// The clerk looks at something else, often while he is typing. Where that can't be done he looks into another
// program.

void Clerk::glance() {
    // A list beside a grid takes the glance for the end of its search.
    if (see([&] { return isMenuOpen() || listHasKeys() || !m_desk.window->isActiveWindow(); })) return;
    const auto before = see([&] { return m_desk.everything(); });
    const QString keys = see([&] { return m_desk.whoHasKeys(); });
    follow(glances);
    if (answerBoxes()) return; // a question has waited until he was done with an open list
    m_fault = differences(before, {}, {}, false);
    if (const QString now = see([&] { return m_desk.whoHasKeys(); }); m_fault.isEmpty() && now != keys)
        m_fault = "The keys went to " + keys + ", now to " + now;
}

namespace {

struct MenuTitle {
    QPoint place;
    QString keys; ///< "Alt+F"
};

/// A menu whose letter no label of the window has, too: those take turns.
std::optional<MenuTitle> anyMenu(const Window* window, unsigned random) {
    const QMenuBar* bar = window->menu() ? window->menuBar() : nullptr;
    if (!bar || isMenuOpen() || !window->isActiveWindow()) return {};
    QList<QAction*> titles = bar->actions();
    titles.removeIf([&](const QAction* title) {
        const auto hasLetter = [&](const QLabel* label) {
            return label->text().contains(title->text().left(2));
        };
        return !title->menu() || !title->isEnabled() ||
               std::ranges::any_of(window->findChildren<QLabel*>(), hasLetter);
    });
    if (titles.isEmpty()) return {};
    QAction* title = titles[qsizetype(random % unsigned(titles.size()))];
    return MenuTitle{bar->mapToGlobal(bar->actionGeometry(title).center()), "Alt+" + title->text().mid(1, 1)};
}

} // namespace

/// Opens a menu by the mouse or by its letter, and returns where its title stands.
std::optional<QPoint> Clerk::openMenu() {
    const unsigned number = m_dice();
    const auto menu = see([&] { return anyMenu(m_desk.window, number); });
    if (!menu) return {};
    const bool byKey = random(2);
    tell(byKey ? "presses " + menu->keys : "opens a menu");
    if (byKey)
        m_hand.press(menu->keys);
    else
        m_hand.click(menu->place);
    // A choice that waits in a list is taken first, and may ask something.
    if (!answerBoxes() && !see(isMenuOpen)) m_fault = menu->keys + " opens no menu";
    return menu->place;
}

void Clerk::lookIntoMenu() {
    const auto title = openMenu();
    if (!title) return visitOtherProgram();
    if (random(2)) {
        tell("closes it by a click");
        return m_hand.click(*title);
    }
    const QString aside = random(2) ? "Right" : "Left";
    tell("goes " + aside + ", Esc");
    m_hand.press(aside);
    m_hand.press("Escape");
}

/// The next click closes it, and counts.
void Clerk::leaveMenuOpen() { openMenu(); }

void Clerk::lookIntoTextMenu() {
    const auto cell = see([&] { return m_desk.current(); });
    if (!cell || !see([&] { return cell->isInReach(); })) return visitOtherProgram();
    tell("looks into the menu of " + cell->name());
    m_hand.click(placeIn(cell->place), {}, 3);
    if (see(isMenuOpen)) m_hand.press("Escape");
}

void Clerk::turnWheel() {
    const unsigned number = m_dice();
    const auto thing = see([&] { return m_desk.anything(number); });
    if (!thing) return visitOtherProgram();
    const bool down = random(3) > 0;
    tell("turns the wheel over " + thing->name);
    for (int i = 1 + random(4); i > 0; i--) m_hand.turnWheel(thing->place, down);
}

/// Maximises the window by its title bar, or brings it back.
void Clerk::resizeWindow() {
    const auto title = see([&]() -> std::optional<QPoint> {
        const QWidget* window = m_desk.window;
        const int height = window->geometry().top() - window->frameGeometry().top();
        if (height < 8 || window->minimumSize() == window->maximumSize()) return {};
        const QPoint place(window->frameGeometry().center().x(), window->geometry().top() - height / 2);
        return QApplication::widgetAt(place) ? std::nullopt
                                             : std::optional(place); // an open list may cover it
    });
    if (!title) return visitOtherProgram();
    tell("maximises the window or brings it back");
    m_hand.doubleClick(*title);
}

void Clerk::visitOtherProgram() {
    tell("looks into another program");
    m_hand.visitOtherWindow();
}

/// Clicks at whatever the window shows, but gives no command by a button.
void Clerk::clickAnything() {
    const unsigned number = m_dice();
    const auto thing = see([&] { return m_desk.anything(number); });
    if (!thing || thing->isCommand) return;
    tell("clicks at " + thing->name);
    m_hand.click(thing->place, tremble());
}
