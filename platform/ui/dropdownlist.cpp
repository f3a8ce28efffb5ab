#include "platform/ui/controls.h"
#include "platform/ui/listplace.h"
#include "platform/ui/script.h"

#include <QApplication>
#include <QScreen>
#include <QScrollBar>
#include <QWheelEvent>

DropDownList::DropDownList(QWidget* parent) : QComboBox(parent) {
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    setMaxVisibleItems(20);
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

void DropDownList::takeBack() { setText(m_before); }

void DropDownList::showPopup() { // wide enough to read every item
    m_before = text();
    m_browsed = false;
    const int bar = count() > maxVisibleItems() ? view()->verticalScrollBar()->sizeHint().width() : 0;
    const int wanted = m_textWidth + bar + 2 * fontMetrics().averageCharWidth() + 8;
    view()->setMinimumWidth(qMin(wanted, screen()->availableSize().width() / 2));
    QComboBox::showPopup();
}

void DropDownList::keyPressEvent(QKeyEvent* event) {
    if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) {
        if (m_enterGoesOn) focusNextPrevChild(true);
        return event->setAccepted(m_enterGoesOn);
    }
    m_before = text();
    m_browsed = true;
    // A blank within a name that is being typed opens no list.
    const bool isTyping = m_typed.isValid() && m_typed.elapsed() < QApplication::keyboardInputInterval();
    QKeyEvent blank(QEvent::KeyPress, Qt::Key_unknown, Qt::NoModifier, " ");
    if (!event->text().trimmed().isEmpty()) m_typed.start();
    QComboBox::keyPressEvent(isTyping && event->key() == Qt::Key_Space ? &blank : event);
}

bool DropDownList::focusNextPrevChild(bool next) {
    if (std::exchange(m_browsed, false)) runScript([this] { emit decided(); });
    return !hasFocus() || QComboBox::focusNextPrevChild(next); // the script may have gone elsewhere
}

void DropDownList::wheelEvent(QWheelEvent* event) { event->ignore(); } // scrolling past must change nothing
