#include "platform/ui/menu.h"
#include "platform/ui/window.h"
#include "tests/clerk/clerk.h"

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

static std::optional<QPoint> firstMenu(const Window* window) {
    const QMenuBar* bar = window->menu() ? window->menuBar() : nullptr;
    if (!bar || isMenuOpen()) return {};
    return bar->mapToGlobal(bar->actionGeometry(bar->actions().first()).center());
}

void Clerk::lookIntoMenu() {
    const auto place = see([&] { return firstMenu(m_desk.window); });
    if (!place) return visitOtherProgram();
    const bool byKey = random(2);
    tell(byKey ? "looks into the menu, Esc" : "looks into the menu and closes it by a click");
    m_hand.click(*place);
    if (byKey)
        m_hand.press("Escape");
    else
        m_hand.click(*place);
}

/// The next click closes it, and counts.
void Clerk::leaveMenuOpen() {
    const auto place = see([&] { return firstMenu(m_desk.window); });
    if (!place) return;
    tell("opens the menu");
    m_hand.click(*place);
}

void Clerk::lookIntoTextMenu() {
    const auto cell = see([&] { return m_desk.current(); });
    if (!cell || cell->place.isEmpty()) return visitOtherProgram();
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
        return QPoint(window->frameGeometry().center().x(), window->geometry().top() - height / 2);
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
