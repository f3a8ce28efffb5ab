#include "platform/ui/dataview.h"
#include "platform/ui/window.h"
#include "tests/clerk/clerk.h"

// The clerk at the cells, with mouse and keys.

/// False: the click has taken a list's choice, and other rows have come. No cell is chosen, unless he has
/// clicked the blank line.
bool Clerk::clickAt(const QString& name, const QPoint& place, bool twice) {
    const bool listHadKeys = see(listHasKeys);
    const int read = see([&] { return m_desk.timesRead(); });
    const QString meant = see([&] { return m_desk.meaningAt(place); });
    tell((twice ? "double-clicks " : "clicks ") + name);
    if (twice)
        m_hand.doubleClick(place, tremble());
    else
        m_hand.click(place, tremble());
    m_hasOpened = !see(entries).empty();
    return !listHadKeys || see([&] { return m_desk.timesRead() == read; }) ||
           (!meant.isEmpty() && see([&] { return m_desk.meaningAt(place) == meant; }));
}

bool Clerk::clickInto(const Spot& cell, bool twice) {
    return clickAt(cell.name(), placeIn(cell.place), twice) &&
           see([&] { return m_desk.everything().contains(cell.name()); });
}

std::optional<Thing> Clerk::anyLabel() {
    const unsigned number = m_dice();
    return see([&] { return m_desk.label(number); });
}

std::optional<Thing> Clerk::anyNothing() {
    const unsigned number = m_dice();
    return see([&] { return m_desk.nothing(number); });
}

bool Clerk::clickNothing(const Thing& nothing) {
    return clickAt("into " + nothing.name + ", where nothing can be typed", nothing.place);
}

/// A key that leads from a typed cell to the next one. Enter only confirms what was typed into an open list.
QString Clerk::anyKeyOn(const Typing& typed) {
    if (random(2)) return "Tab";
    if (random(2) && !m_hasOpened && see([&] { return m_desk.enterGoesOn(); })) return "Return";
    const char* const arrows[] = {"Left", "Right", "Up", "Down"};
    return arrows[random(typed.isShared ? 2 : 4)];
}

/// Presses a key that moves on: it leaves a typed cell, and Tab may not get lost. Up and Down lead to what
/// stands over or under the place `from`, if he has just come there. True: a box has come, or other rows.
bool Clerk::go(const QString& key, QRect from) {
    const auto before = see([&] { return m_desk.current(); });
    if (before && !from.isEmpty()) from = before->place; // the click may have scrolled it into view
    const QPoint scrolled = see([&] { return m_desk.scrolled(); });
    const int read = see([&] { return m_desk.timesRead(); });
    const bool movesCaret =
        (key == "Left" || key == "Right") && before && see([&] { return before->hasWords(); });
    const bool hasTyped = before && !movesCaret && see([&] { return before->isBeingTyped(); });
    tell("presses " + key);
    m_hand.press(key);
    if (answerBoxes() || see([&] { return m_desk.timesRead(); }) != read) return true;
    const auto now = see([&] { return m_desk.current(); });
    const bool leadsOn = key == "Tab" || key == "Return";
    if (before && leadsOn && (!now || random(4) == 0)) comeBack(*before);
    if (before && !leadsOn && !now) m_fault = expectNothingFrom("7");
    if (!now) return false;
    const bool stays = before && before->name() == now->name();
    if (stays && (leadsOn || hasTyped)) m_fault = key + " stays in " + now->name();
    if (!stays && !from.isEmpty() && !leadsOn)
        expectInLine(key, from, *now, scrolled - see([&] { return m_desk.scrolled(); }));
    return false;
}

/// `moved`: how far the grid has scrolled meanwhile.
void Clerk::expectInLine(const QString& key, const QRect& from, const Spot& now, const QPoint& moved) {
    const int way = now.place.center().y() - from.center().y() - moved.y();
    if (way * (key == "Down" ? 1 : -1) < -from.height())
        m_fault = key + " leads the other way, to " + now.name();
    const auto isInLine = [&](const Spot& cell) {
        return cell.place.left() < from.right() && cell.place.right() > from.left();
    };
    const auto better = anyCell([&](const Spot& cell) {
        return cell.isOpen && cell.row == now.row && cell.place.top() == now.place.top() && isInLine(cell);
    });
    if (better && !isInLine(now) && moved.x() == 0)
        m_fault = key + " leads to " + now.name() + " and not to " + better->name();
}

/// Shift+Tab leads back to the cell from which he came. Behind a section's last one none is chosen, and the
/// next section's first figure goes nowhere.
void Clerk::comeBack(const Spot& last) {
    const auto next = see([&] { return m_desk.current(); });
    if (next ? next->grid != last.grid : see([&] { return m_desk.whoHasKeys(); }) != last.grid->objectName())
        return;
    if (!next) m_fault = expectNothingFrom("7");
    if (!m_fault.isEmpty()) return;
    tell("presses Shift+Tab");
    m_hand.press("Shift+Tab");
    if (const QString now = see([&] { return m_desk.whoHasKeys(); }); now != last.name())
        m_fault = "Shift+Tab doesn't come back to " + last.name() + ", but to " + now;
}

void Clerk::pressFirstKey() {
    if (see([&] { return m_desk.lacksCell(); }))
        m_fault = "No cell is chosen, though some are open";
    else if (const auto cell = see([&] { return m_desk.current(); }))
        go(random(3) ? random(3) ? "Down" : "Up" : "Tab", cell->place);
}

void Clerk::clickCell() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen; });
    if (!cell || !clickInto(*cell) || answerBoxes() || random(2)) return;
    if (!see([&] { return cell->hasList(); })) go(random(2) ? "Down" : "Up", cell->place);
}

void Clerk::doubleClickCell() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen && !spot.isBlankLine(); });
    if (!cell || clickInto(*cell, true) || answerBoxes()) return;
    if (const auto chosen = see([&] { return m_desk.current(); }))
        m_fault = "Other rows were read, and " + chosen->name() + " is chosen";
}

/// It only chooses the cell that it names: no list opens, and nothing is ticked.
void Clerk::clickLabel() {
    const auto label = anyLabel();
    if (!label) return;
    const auto before = see([&] { return m_desk.everything(); });
    const bool hasEffects = see([&] { return m_desk.changesOthersWhenLeft(); });
    const int read = see([&] { return m_desk.timesRead(); });
    clickAt(label->name, label->place);
    if (answerBoxes() || see([&] { return m_desk.timesRead(); }) != read) return;
    const auto now = see([&] { return m_desk.everything(); });
    if (!now.contains(label->means->name())) return; // the click has taken a list's choice, and the rows went
    m_fault = differences(before, {}, {}, hasEffects);
    if (const QString keys = see([&] { return m_desk.whoHasKeys(); }); keys != label->means->name())
        m_fault = "The label of " + label->means->name() + " has led to " + keys;
    if (!see(entries).empty()) m_fault = "The label of " + label->means->name() + " has opened its list";
}

/// Scrolls sideways and goes down or up a column. Where the next cell stands he has seen before he clicks
/// into the first one: it has to stay under the mouse, even if the column is cut by the grid's edge.
void Clerk::clickFarAside() {
    const unsigned number = m_dice();
    const auto bar = see([&] { return m_desk.sideBar(number); });
    if (!bar || see(isMenuOpen)) return;
    tell("clicks into the scroll bar");
    m_hand.click(*bar);
    if (answerBoxes()) return;
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen && !spot.hasList(); });
    const auto next = anyCell([&](const Spot& spot) {
        return cell && spot.isOpen && spot.grid == cell->grid && spot.column == cell->column &&
               spot.row != cell->row;
    });
    const int height = see([&] { return m_desk.scrolled().y(); });
    if (!next || !clickInto(*cell) || answerBoxes() || see([&] { return m_desk.scrolled().y(); }) != height)
        return;
    if (!clickInto(*next) || answerBoxes()) return;
    if (const QString keys = see([&] { return m_desk.whoHasKeys(); }); keys != next->name())
        m_fault = "The click at " + next->name() + " has hit " + keys;
}

void Clerk::goFromNothing() {
    const auto place = anyNothing();
    if (!place) return;
    const QPoint scrolled = see([&] { return m_desk.scrolled(); });
    if (!clickNothing(*place) || answerBoxes()) return;
    const QPoint moved = scrolled - see([&] { return m_desk.scrolled(); });
    go(random(2) ? "Down" : "Up", QRect(place->place + moved, QSize(1, 1)));
}

void Clerk::fillCell() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen && !spot.isTickBox(); });
    const unsigned text = m_dice();
    const auto typing = cell ? see([&] { return somethingFor(*cell, text); }) : std::nullopt;
    if (!typing) return;
    clickInto(*cell);
    if (answerBoxes()) return;
    tell("types " + typing->keys);
    m_hand.type(typing->keys);
    const int way = random(5);
    const auto below = way == 0 ? see([&] { return m_desk.below(); }) : std::nullopt;
    m_typing = way == 1;
    if (below) {
        tell("clicks below the cells");
        m_hand.click(*below);
        if (!answerBoxes()) m_fault = expectNothingFrom("7");
    } else if (!m_typing) {
        go(anyKeyOn(*typing));
    }
}

/// Types what the cell doesn't take. It stays in the cell, and what is typed next replaces it. He is quick
/// with the box: both halves of a double click belong to what the first has hit.
void Clerk::typeWrong() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen && !wrongFor(spot).isEmpty(); });
    if (!cell || !clickInto(*cell) || answerBoxes()) return;
    const QString wrong = see([&] { return wrongFor(*cell); });
    tell("types " + wrong + ", Tab");
    m_hand.type(wrong);
    m_hand.press("Tab");
    const auto button = see(boxButton);
    if (!button) m_fault = cell->name() + " has taken " + wrong;
    if (!button || !see([&] { return cell->isCurrent(); })) return;
    tell("double-clicks the box away");
    m_hand.doubleClick(*button);
    if (!see([&] { return m_desk.window->isActiveWindow(); })) return; // another one lay under the button
    if (const QString keys = see([&] { return m_desk.whoHasKeys(); }); keys != cell->name())
        m_fault = "The refused cell " + cell->name() + " has lost the keys to " + keys;
    if (!m_fault.isEmpty() || random(2)) return;
    tell("double-clicks where its button was");
    QString asked;
    m_hand.doubleClick(*button, {}, [&] { asked = see(boxText); });
    if (see(boxText) != asked) m_fault = "The double click has answered a box: " + asked.simplified();
}

/// Alt alone is no look into the menu.
void Clerk::pressAlt() {
    const Whereabouts before = see([&] { return m_desk.whereabouts(); });
    tell("presses Alt");
    m_hand.press("Alt_L");
    expectStillAt(before);
}

void Clerk::pressKey() {
    if (see(isMenuOpen)) return;
    const char* const keys[] = {"Tab",   "Tab",  "Shift+Tab", "Up",   "Down", "Left",
                                "Right", "Home", "End",       "Next", "Prior"};
    const QString key = keys[random(int(std::size(keys)))];
    tell("presses " + key);
    m_hand.press(key);
}
