/*
 * Filters key presses before the box or its buttons get them, and swallows those that might come
 * from blind typing. The decision lies in mayAnswer(); its memory of a typed key lasts as long as
 * the box, so a later Enter stays refused.
 */
#include "platform/ui/answeredbox.h"

#include "platform/ui/heldkeys.h"
#include "platform/ui/keykinds.h"

#include <QAbstractButton>
#include <QKeyEvent>

AnsweredBox::AnsweredBox(Icon icon, const QString& title, const QString& text, StandardButtons buttons,
                         QWidget* about)
    : QMessageBox(icon, title, text, buttons, about) {
    const int key = HeldKeys::pressed();
    // Key_Left to Key_Down are the four arrows, which Qt numbers in a row.
    m_isOnTheWay =
        icon == Information && (key == Qt::Key_Tab || (key >= Qt::Key_Left && key <= Qt::Key_Down));
    installEventFilter(this);
    for (QAbstractButton* button : this->buttons()) // the focused button gets the keys before the box
        button->installEventFilter(this);
}

bool AnsweredBox::eventFilter(QObject* object, QEvent* event) {
    if (event->type() == QEvent::KeyPress && !mayAnswer(*static_cast<QKeyEvent*>(event))) return true;
    return QMessageBox::eventFilter(object, event);
}

bool AnsweredBox::mayAnswer(const QKeyEvent& key) {
    constexpr int untilSeen = 400;
    if (key.key() == Qt::Key_Escape) return !m_buttonsOnly;
    if (isEnter(key.key())) {
        if (m_typed)
            setInformativeText(icon() == Information
                                   ? "Please click OK, or press Esc."
                                   : "Please click an answer, or press Alt and its underlined letter.");
        // For a notice that a Tab or an arrow brought up, Enter counts only from 400 ms after the
        // box came on display.
        return !m_typed && !(m_isOnTheWay && m_shown.elapsed() < untilSeen);
    }
    m_typed = m_typed || typesText(key);
    return !typesText(key);
}

void AnsweredBox::showEvent(QShowEvent* event) {
    QMessageBox::showEvent(event);
    m_shown.start();
}

void AnsweredBox::closeEvent(QCloseEvent* event) {
    // Refusing Esc isn't enough: the window frame can ask the box to close, too.
    if (m_buttonsOnly && isVisible())
        event->ignore();
    else
        QMessageBox::closeEvent(event);
}
