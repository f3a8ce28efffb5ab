#include "platform/ui/leaveguard.h"

#include <QApplication>
#include <QLabel>
#include <QMouseEvent>
#include <QWindow>

LeaveGuard::LeaveGuard(QWidget* control, std::function<bool()> accept)
    : QObject(control), m_control(control), m_accept(std::move(accept)) {}

void LeaveGuard::watch(bool on) {
    if (on) qApp->installEventFilter(this);
    else qApp->removeEventFilter(this);
}

bool LeaveGuard::leavesFor(QWidget* target) const {
    while (target && !(target->focusPolicy() & Qt::ClickFocus)) target = target->isWindow() ? nullptr : target->parentWidget();
    return target && target != m_control && !m_control->isAncestorOf(target);
}

bool LeaveGuard::eventFilter(QObject* object, QEvent* event) {
    switch (event->type()) {
    case QEvent::MouseButtonPress:
        // Caught at the native window: once it has reached a widget, the focus has gone.
        if (object != m_control->window()->windowHandle()) return false;
        m_refused = !mayPress(*m_control->window(), *static_cast<QMouseEvent*>(event));
        return m_refused;
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseButtonRelease:
        if (!object->isWindowType()) return false;
        return event->type() == QEvent::MouseButtonRelease ? std::exchange(m_refused, false) : m_refused;
    case QEvent::Shortcut: {
        auto* target = qobject_cast<QWidget*>(object->isWidgetType() ? object : object->parent());
        if (!target || target->window() != m_control->window()) return false;
        // A label's key gives the focus to the control beside it.
        return (qobject_cast<QLabel*>(target) || leavesFor(target)) && !m_accept();
    }
    default: return false;
    }
}

bool LeaveGuard::mayPress(QWidget& window, const QMouseEvent& press) {
    if (!leavesFor(window.childAt(press.position().toPoint()))) return true;
    const QPointer<QWindow> native = window.windowHandle();
    if (!m_accept()) return false;
    if (!native || !native->isVisible()) return false;
    // While a script asked something the button may have come up, unseen by this window.
    if (!QGuiApplication::mouseButtons())
        QCoreApplication::postEvent(native, new QMouseEvent(QEvent::MouseButtonRelease, press.position(),
                                                            press.globalPosition(), press.button(), Qt::NoButton,
                                                            press.modifiers()));
    return true;
}
