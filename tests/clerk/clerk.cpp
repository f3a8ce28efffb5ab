#include "tests/clerk/clerk.h"

#include "platform/ui/dataview.h"

#include <QApplication>
#include <QThread>

QPoint Clerk::placeIn(const QRect& cell) {
    const QRect inside = cell.adjusted(5, 4, -5, -4); // a trembling click stays in the cell
    return inside.topLeft() +
           QPoint(random(std::max(1, inside.width())), random(std::max(1, inside.height())));
}

std::optional<Spot> Clerk::anyCell(const std::function<bool(const Spot&)>& fits) {
    std::vector<Spot> cells = see([&] {
        std::vector<Spot> all = m_desk.cells();
        std::erase_if(all, [&](const Spot& cell) { return !fits(cell) || !cell.isInReach(); });
        return all;
    });
    if (cells.empty()) return {};
    return cells[random(int(cells.size()))];
}

/// Reads the boxes that came and agrees with the mouse. Sometimes he types or clicks at the window behind
/// before: that must not answer them.
bool Clerk::answerBoxes() {
    bool came = false;
    for (int i = 0; i < 5; i++) {
        const std::optional<QPoint> button = see(boxButton);
        if (!button) break;
        if (const QString text = see(boxText); random(4) == 0) {
            m_hand.type("no 7y");
            if (see(boxText) != text) m_fault = "Typing 'no 7y' has answered the box: " + text.simplified();
            if (!m_fault.isEmpty()) return true;
        }
        if (random(4) == 0) clickBehind();
        tell("agrees to the box: " + see(boxText).simplified());
        m_hand.click(*button);
        QThread::msleep(20); // a click that the box has kept from his window comes now
        came = true;
    }
    return came;
}

/// Clicks at his window while a box or dialog blocks it.
void Clerk::clickBehind() {
    const unsigned number = m_dice();
    const auto thing = see([&] { return m_desk.anything(number); });
    if (!thing) return;
    tell("clicks at " + thing->name + " behind it");
    m_hand.click(thing->place);
}

QString Clerk::differences(const QMap<QString, QString>& before, const QString& cell, const QString& expected,
                           bool alone) {
    const QMap<QString, QString> now = see([&] { return m_desk.everything(); });
    QStringList wrong;
    if (!cell.isEmpty() && now.value(cell, "nothing") != expected)
        wrong << cell + " holds '" + now.value(cell, "nothing") + "' instead of '" + expected + "'";
    for (auto other = before.begin(); !alone && other != before.end(); ++other)
        if (other.key() != cell && now.value(other.key(), "nothing") != *other && wrong.size() < 5)
            wrong << other.key() + " held '" + *other + "', now '" + now.value(other.key(), "nothing") + "'";
    return wrong.join("; ");
}

QString Clerk::typeAndLook(unsigned dice) {
    m_dice.seed(dice);
    const bool wasTyping = std::exchange(m_typing, false);
    m_isNew = false;
    const int way = random(10);
    if (way == 0) return typeNowhere();
    // He types into the current figure, which has the frame, or first clicks into a cell or at its label.
    const auto label = way < 3 ? anyLabel() : std::nullopt;
    auto cell = label ? label->means : std::nullopt;
    if (!label && way < 6 && !wasTyping) cell = see([&] { return m_desk.current(); });
    if (label && cell->hasEffects()) return {};
    const bool goesOn = !label && cell && see([&] { return cell->isFigure() && !cell->hasEffects(); });
    if (!goesOn && !label)
        cell = anyCell([](const Spot& spot) {
            return spot.isOpen && !spot.hasEffects() && !(spot.isCurrent() && spot.hasWords());
        });
    if (!cell) return {};
    const bool isTick = see([&] { return cell->isTickBox(); });

    const QString name = see([&] { return cell->name(); });
    auto before = see([&] { return m_desk.everything(); });
    const unsigned text = m_dice();
    auto typing = see([&] { return somethingFor(*cell, text); });
    if (isTick) typing = Typing{label ? " " : "", before.value(name) == "1" ? "0" : "1"};
    if (!typing) return {};

    std::printf("%s", question);
    if (!goesOn) {
        const int read = see([&] { return m_desk.timesRead(); });
        const bool isBlankLine = see([&] { return cell->isBlankLine(); });
        const bool hasEffects = see([&] { return m_desk.changesOthersWhenLeft(); });
        const bool isThere = label ? clickAt(label->name, label->place) : clickInto(*cell);
        if (answerBoxes()) return leaveRefused();
        if (!isThere || !see([&] { return m_desk.everything().contains(name); }))
            return isBlankLine ? QString() : expectNothingFrom("7");
        // The click has taken a list's choice, and another grid than his has other rows; or an answer on
        // which others depend.
        if (hasEffects || see([&] { return m_desk.timesRead(); }) != read)
            before = see([&] { return m_desk.everything(); });
    }
    if (!typing->keys.isEmpty()) {
        const QString keys = random(2) || isTick ? typing->keys : beginAndGlance(*cell, typing->keys);
        if (!m_fault.isEmpty()) return m_fault;
        tell("types " + keys);
        m_hand.type(keys);
        const bool boxCame = answerBoxes();
        const QString fault = differences(before, name, typing->value, boxCame);
        if (!fault.isEmpty()) return fault;
    }
    const QString key = anyKeyOn(*typing);
    const bool boxCame = go(key);
    const QString fault = differences(before, name, typing->value, boxCame);
    if (!fault.isEmpty()) return fault;
    return boxCame ? leaveRefused() : m_fault;
}

/// Types a beginning and looks at something else. Returns what is left to be typed: the rest of a word, but
/// the whole figure, or entry of a list.
QString Clerk::beginAndGlance(const Spot& cell, const QString& keys) {
    const bool isWord = keys[0].isLetter() && !see([&] { return cell.hasList(); });
    const QString begun = keys.left(isWord ? keys.size() / 2 : 1);
    tell("types " + begun);
    m_hand.type(begun);
    glance();
    return isWord ? keys.mid(begun.size()) : keys;
}

/// Clicks where nothing can be typed, and types: nothing may change.
QString Clerk::typeNowhere() {
    const auto place = anyNothing();
    if (!place) return {};
    std::printf("%s", question);
    clickNothing(*place);
    return answerBoxes() ? leaveRefused() : expectNothingFrom("7");
}

QString Clerk::expectNothingFrom(const QString& keys) {
    const auto before = see([&] { return m_desk.everything(); });
    tell("types " + keys);
    m_hand.type(keys);
    return answerBoxes() ? m_fault : differences(before, {}, {}, false);
}

/// Brings back with Esc what stood in a refused cell before, so that the clerk can go on.
QString Clerk::leaveRefused() {
    const auto cell = see([&] { return m_desk.current(); });
    if (!m_fault.isEmpty() || !cell || !see([&] { return cell->isBeingTyped(); })) return m_fault;
    tell("presses Esc");
    m_hand.press("Escape");
    answerBoxes();
    return m_fault;
}

/// Something that shows the rows in another order, or fewer of them, leaves him in his cell.
void Clerk::expectStillAt(const Whereabouts& before) {
    if (before.grid &&
        see([&] { return before.grid->findRow(before.row) && m_desk.whereabouts() != before; }))
        m_fault =
            "The cursor has gone from " + before.column + " to " + see([&] { return m_desk.whoHasKeys(); });
}

void Clerk::tell(const QString& what) { std::printf(" %s;", qPrintable(what)); }
