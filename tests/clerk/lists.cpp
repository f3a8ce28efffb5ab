#include "platform/ui/controls.h"
#include "platform/ui/listplace.h"
#include "tests/clerk/clerk.h"

// The clerk chooses from lists: those in cells, and those beside the grids.

/// Opens one and returns the name under which everything() has its text.
QString Clerk::openAnyList() {
    const auto cell = anyCell([](const Spot& spot) { return spot.isOpen && spot.hasList(); });
    if (cell && random(2)) return clickInto(*cell) ? cell->name() : QString();
    const int number = random(100);
    const auto list = see([&]() -> std::optional<Thing> {
        const auto lists = m_desk.lists();
        if (lists.empty()) return {};
        const DropDownList* list = lists[size_t(number) % lists.size()];
        if (!isInReach(list)) return {};
        return Thing{list->objectName(), middleOf(list)};
    });
    if (!list) return {};
    tell("opens the list " + list->name);
    m_hand.click(list->place, tremble());
    return list->name;
}

void Clerk::openList() { openAnyList(); }

void Clerk::lookAtList() {
    openAnyList();
    if (see(entries).empty()) return;
    tell("leaves it with Esc");
    m_hand.press("Escape");
}

/// Searches a list by first letters or digits, open or closed, and doesn't take the choice yet.
void Clerk::searchList() {
    lookAtList();
    if (random(2)) openAnyList();
    if (see(entries).empty() && !see(listHasKeys)) return;
    const char* const beginnings[] = {"0", "1", "02", "2", "b", "Kheravan"};
    const QString text = beginnings[random(int(std::size(beginnings)))];
    tell("types " + text + " into it");
    m_hand.type(text);
    m_typing = true;
}

/// Types into the open list how several entries begin, and returns the first of them; -1: there are none.
int Clerk::typeBeginning(const std::vector<Entry>& all) {
    const QString letter = nameIn(all[size_t(random(int(all.size())))].text).left(1);
    const auto isMeant = [&](const Entry& entry) {
        return nameIn(entry.text).startsWith(letter, Qt::CaseInsensitive);
    };
    if (letter.isEmpty() || std::ranges::count_if(all, isMeant) < 2) return -1;
    tell("types " + letter);
    m_hand.type(letter);
    return int(std::ranges::find_if(all, isMeant) - all.begin());
}

/// Picks an entry by the mouse, or by a letter, arrows and Enter. Sometimes he types what no entry begins
/// with: a cell refuses it, and a list beside the grid brings back what was chosen before he has searched.
void Clerk::pickEntry() {
    const bool wasInList = see(listHasKeys); // what he has marked there may still wait to be taken
    const QString name = openAnyList(), before = see([&] { return m_desk.everything(); }).value(name);
    const std::vector<Entry> all = see(entries);
    if (name.isEmpty() || all.empty()) return;
    const int marked = int(std::ranges::find(all, true, &Entry::isMarked) - all.begin());
    QString expected;
    m_typing = false;
    if (const int way = random(5); way == 0) {
        if (wasInList || std::ranges::any_of(all, [](const Entry& entry) {
                return nameIn(entry.text).startsWith('x', Qt::CaseInsensitive);
            }))
            return;
        expected = before;
        tell("types x, Tab");
        m_hand.type("x");
        m_hand.press("Tab");
    } else if (way < 3) {
        const Entry& entry = all[size_t(random(int(all.size())))];
        if (entry.place.isNull()) return; // out of view
        expected = entry.value;
        tell("clicks at " + entry.text);
        m_hand.click(entry.place);
    } else {
        const int steps = 1 + random(3), size = int(all.size());
        const int found = random(2) ? typeBeginning(all) : -1;
        const int first = found >= 0 ? found : marked < size ? marked : -1;
        expected = all[size_t(std::min(first + steps, size - 1))].value;
        tell("presses Down " + QString::number(steps) + " times, Enter");
        for (int i = 0; i < steps; i++) m_hand.press("Down");
        m_hand.press("Return");
    }
    m_isNew = true;
    if (answerBoxes()) return;
    const QString now = see([&] { return m_desk.everything(); }).value(name);
    if (now != expected)
        m_fault = name + " held '" + before + "', now '" + now + "' instead of '" + expected + "'";
}
