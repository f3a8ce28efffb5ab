#include "platform/ui/controls.h"

#include "platform/ui/keykinds.h"
#include "platform/ui/leaveguard.h"
#include "platform/ui/listplace.h"
#include "platform/ui/openlist.h"

#include <QApplication>
#include <QScreen>
#include <QScrollBar>
#include <QWheelEvent>

DropDownList::DropDownList(QWidget* parent)
    : QComboBox(parent), m_open(new OpenList(this, [this](int item) { mark(item); })),
      m_guard(new LeaveGuard(this, [this] { return takeChoice(); })) {
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    setMaxVisibleItems(20);
    setAttribute(Qt::WA_InputMethodEnabled);
    connect(this, &QComboBox::activated, this, [this] { setWaiting(false); }); // before any script
    // A click on nothing takes the choice, too, unless the next click is there already and has opened the
    // list again.
    m_open->left = [this] {
        QMetaObject::invokeMethod(
            this,
            [this] {
                if (!m_open->isOpen()) takeChoice();
            },
            Qt::QueuedConnection);
    };
}

int DropDownList::addItem(const QString& text) {
    const bool chosen = currentIndex() >= 0;
    const int place = m_sorted ? sortedPlace(count(), text, [this](int i) { return itemText(i); }) : count();
    insertItem(place, text);
    if (!chosen) setCurrentIndex(-1); // Qt chooses the first one
    m_textWidth = qMax(m_textWidth, fontMetrics().horizontalAdvance(text));
    updateGeometry();
    return place + 1;
}

void DropDownList::deleteItem(int number) {
    const bool wasChosen = number == selectedIndex();
    removeItem(number - 1);
    if (wasChosen) setCurrentIndex(-1);
}

void DropDownList::reset() {
    clear();
    m_textWidth = 0;
}

void DropDownList::setText(const QString& text) {
    setCurrentIndex(findText(text, Qt::MatchFixedString | Qt::MatchCaseSensitive));
}

void DropDownList::selectItem(int number) {
    setCurrentIndex(number >= 1 && number <= count() ? number - 1 : -1);
}

int DropDownList::findItem(const QString& beginning, int after) const {
    return findBeginning(count(), beginning, after, [this](int i) { return itemText(i); });
}

QSize DropDownList::sizeHint() const {
    const QSize frame = QComboBox::sizeHint();
    const int letter = fontMetrics().averageCharWidth();
    return {frame.width() + qBound(8 * letter, m_textWidth, 45 * letter), frame.height()};
}

QSize DropDownList::minimumSizeHint() const {
    return {qMin(sizeHint().width(), 20 * fontMetrics().averageCharWidth()), sizeHint().height()};
}

void DropDownList::showPopup() { // wide enough to read every item
    beginChoice();
    m_typed.clear();
    const int bar = count() > maxVisibleItems() ? view()->verticalScrollBar()->sizeHint().width() : 0;
    const int wanted = m_textWidth + bar + 2 * fontMetrics().averageCharWidth() + 8;
    view()->setMinimumWidth(qMin(wanted, screen()->availableSize().width() / 2));
    m_open->show();
}

void DropDownList::wheelEvent(QWheelEvent* event) { event->ignore(); } // scrolling past must change nothing

// From a choice to its event.

void DropDownList::beginChoice() {
    if (!m_waiting) m_before = text();
}

void DropDownList::setWaiting(bool waiting) {
    m_waiting = waiting;
    m_guard->watch(waiting); // a click elsewhere takes the choice before it counts
}

bool DropDownList::postpone() {
    if (!m_stepping) return false;
    m_before.clear(); // so that even the former choice raises the event
    setWaiting(true);
    return true;
}

bool DropDownList::takeChoice() {
    hidePopup();
    m_typed.clear();
    if (!m_waiting) return true;
    setWaiting(false);
    if (text() == m_before) return true;
    emit activated(currentIndex());
    return text() != m_before;
}

void DropDownList::takeBack() {
    hidePopup();
    setText(m_before);
    m_typed.clear();
    setWaiting(false);
}

/// Keys have marked an item in the open list. It waits like one that was searched by typing.
void DropDownList::mark(int item) {
    if (m_acts == WhenOpen) return;
    m_typed.clear();
    setCurrentIndex(item);
    setWaiting(text() != m_before);
}

bool DropDownList::focusNextPrevChild(bool next) {
    if (!takeChoice()) return true;
    return !hasFocus() || QComboBox::focusNextPrevChild(next); // the script may have moved the focus
}

/// Letters that an input method has composed search like typed ones.
void DropDownList::inputMethodEvent(QInputMethodEvent* event) {
    QKeyEvent typed(QEvent::KeyPress, 0, Qt::NoModifier, event->commitString());
    if (typesText(typed)) keyPressEvent(&typed);
}

void DropDownList::keyPressEvent(QKeyEvent* event) {
    if (m_open->takeKey(*event)) return;
    const int key = event->key();
    if (isModifier(key)) return event->ignore(); // a capital letter goes on with the search
    const bool isText = typesText(*event);
    if (isEnter(key)) {
        if (m_acts == WhenTaken) focusNextPrevChild(true);
        // Else Enter presses the default button, unless the script refuses what was marked in the open list.
        return event->setAccepted(m_acts == WhenTaken || !takeChoice());
    }
    if (key == Qt::Key_Escape && m_waiting) return takeBack();
    if (m_acts == WhenOpen && (isText || isMove(key))) {
        if (!m_open->isOpen()) return showPopup();
        const int item = findItem(event->text());
        if (item > 0) view()->setCurrentIndex(model()->index(item - 1, 0));
        return;
    }
    beginChoice();
    m_stepping = true;
    if (isText) {
        search(event->text());
    } else {
        m_typed.clear();
        QComboBox::keyPressEvent(event);
    }
    m_stepping = false;
    if (text() != m_before) setFocus(); // the script may have moved the focus, but more keys may come
}

/// Goes to the first item that begins with everything typed; one letter again and again goes through all
/// items that begin with it. A text with which no item begins brings back what was chosen before.
void DropDownList::search(const QString& letter) {
    const bool isNew =
        !m_lastLetter.isValid() || m_lastLetter.elapsed() > QApplication::keyboardInputInterval();
    if (isNew && m_acts == AtOnce) m_typed.clear();
    if (m_typed.isEmpty() && letter == " ") return showPopup();
    m_lastLetter.start();
    m_typed += letter;
    int item = findItem(m_typed);
    if (item < 0 && (isNew || m_typed.count(letter) == m_typed.size())) {
        m_typed = letter;
        item = findItem(letter, selectedIndex());
        if (item < 0) item = findItem(letter);
    }
    if (item > 0)
        selectItem(item);
    else
        setText(m_before);
    if (m_acts == WhenTaken || m_open->isOpen())
        setWaiting(true);
    else if (text() != m_before)
        emit activated(currentIndex());
}
