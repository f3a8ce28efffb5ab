/*
 * Filters the mouse events of the whole application and swallows a repeated press that lands in
 * another window, or under another title, than the last press let through. Window, title and kind
 * are remembered only for presses let through, time and place for each press that reaches a
 * window.
 */
#include "platform/ui/doubleclicks.h"

#include <QApplication>
#include <QMessageBox>
#include <QMouseEvent>
#include <QWindow>

static bool isBox(const QObject* window) {
    const auto* box = qobject_cast<const QMessageBox*>(QApplication::activeModalWidget());
    return box && box->windowHandle() == window;
}

/// Without the sign that the window works.
static QString titleOf(QObject* window) {
    const QWidget* widget = QWidget::find(static_cast<QWindow*>(window)->winId());
    return widget ? widget->windowTitle() : QString();
}

DoubleClicks::DoubleClicks(QObject* parent) : QObject(parent) { qApp->installEventFilter(this); }

bool DoubleClicks::eventFilter(QObject* object, QEvent* event) {
    if (!object->isWindowType()) return false;
    switch (event->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick: {
        const auto& press = *static_cast<QMouseEvent*>(event);
        // Called on its own line because it also stores time and place, which a short-circuited ||
        // would skip.
        const bool isSoon = comesSoon(press);
        const bool isAgain = isSecondHalf(press) || (isSoon && (m_hitBox || isBox(object)));
        const QString title = titleOf(object);
        m_strays = isAgain && (object != m_hit || title != m_title);
        // Returns before m_hit changes, so that a third click is still compared with the window of
        // the first.
        if (m_strays) return true;
        m_hit = object;
        m_title = title;
        m_hitBox = isBox(object);
        return false;
    }
    // The release goes the way of its press, and the mark is cleared.
    case QEvent::MouseButtonRelease: return std::exchange(m_strays, false);
    default: return false;
    }
}

/// Whether the mouse has hardly rested or moved since the last press.
bool DoubleClicks::comesSoon(const QMouseEvent& press) {
    constexpr int tremble = 20;
    const quint64 pause = press.timestamp() - std::exchange(m_time, press.timestamp());
    const QPointF way = press.globalPosition() - std::exchange(m_place, press.globalPosition());
    // 12 right and 7 down make 19 and count as the same place; 12 and 8 don't.
    return pause < quint64(QApplication::doubleClickInterval()) && way.manhattanLength() < tremble;
}

/// Qt announces a double click by a press with this mark, then sends the double click itself.
bool isSecondHalf(const QMouseEvent& press) {
    return press.type() == QEvent::MouseButtonDblClick || press.flags() & Qt::MouseEventCreatedDoubleClick;
}
