#include "platform/ui/doubleclicks.h"

#include <QGuiApplication>
#include <QMouseEvent>
#include <QStyleHints>

DoubleClicks::DoubleClicks(QObject* parent) : QObject(parent) { qApp->installEventFilter(this); }

bool DoubleClicks::eventFilter(QObject* object, QEvent* event) {
    if (!object->isWindowType()) return false;
    switch (event->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
        m_strays = goesOn(*static_cast<QMouseEvent*>(event)) && object != m_hit;
        if (!m_strays) m_hit = object;
        return m_strays;
    case QEvent::MouseButtonRelease: return std::exchange(m_strays, false);
    default: return false;
    }
}

/// Qt counts only to two: a third click, as fast as the second, begins anew for it.
bool DoubleClicks::goesOn(const QMouseEvent& press) {
    const auto* hints = QGuiApplication::styleHints();
    const quint64 pause = press.timestamp() - m_time; // 0: the same press, passed on by a list
    const double way = (press.globalPosition() - m_place).manhattanLength();
    const bool isThird = m_isDouble && pause > 0 && pause < quint64(hints->mouseDoubleClickInterval()) &&
                         way <= hints->mouseDoubleClickDistance();
    m_time = press.timestamp();
    m_place = press.globalPosition();
    return m_isDouble = isThird || isSecondHalf(press);
}

/// Qt announces a double click by a press with this mark, then sends the double click itself.
bool isSecondHalf(const QMouseEvent& press) {
    return press.type() == QEvent::MouseButtonDblClick || press.flags() & Qt::MouseEventCreatedDoubleClick;
}
