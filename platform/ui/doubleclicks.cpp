#include "platform/ui/doubleclicks.h"

#include <QCoreApplication>
#include <QMouseEvent>

DoubleClicks::DoubleClicks(QObject* parent) : QObject(parent) { qApp->installEventFilter(this); }

bool DoubleClicks::eventFilter(QObject* object, QEvent* event) {
    if (!object->isWindowType()) return false;
    switch (event->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
        m_strays = isSecondHalf(*static_cast<QMouseEvent*>(event)) && object != m_hit;
        if (!m_strays) m_hit = object;
        return m_strays;
    case QEvent::MouseButtonRelease: return std::exchange(m_strays, false);
    default: return false;
    }
}

/// Qt announces a double click by a press with this mark, then sends the double click itself.
bool isSecondHalf(const QMouseEvent& press) {
    return press.type() == QEvent::MouseButtonDblClick || press.flags() & Qt::MouseEventCreatedDoubleClick;
}
