#include "platform/ui/leaveguard.h"

#include <QApplication>
#include <QLabel>
#include <QMouseEvent>
#include <QTabBar>
#include <QTimer>
#include <QWindow>

LeaveGuard::LeaveGuard(QWidget* control, std::function<bool()> accept)
    : QObject(control), m_control(control), m_accept(std::move(accept)) {}

void LeaveGuard::watch(bool on) {
    if (on)
        qApp->installEventFilter(this);
    else
        qApp->removeEventFilter(this);
}

bool LeaveGuard::leavesFor(QWidget* target) const {
    if (qobject_cast<QTabBar*>(target)) return true; // it may take no focus, but it changes the page
    while (target && !(target->isEnabled() && target->focusPolicy() & Qt::ClickFocus))
        target = target->isWindow() ? nullptr : target->parentWidget();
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
    const bool wasActive = window.isActiveWindow();
    if (!m_accept() || !window.isVisible()) return false;
    if (!wasActive || window.isActiveWindow()) return true;
    // A script has shown a box. The button came up meanwhile, unseen by this window: the click comes again as
    // a whole, once the window is the active one.
    clickLater({press.position(), press.globalPosition(), press.button()}, 50);
    return false;
}

void LeaveGuard::clickLater(const Click& click, int tries) {
    QWidget* window = m_control->window();
    if (!window->isVisible() || tries == 0) return;
    if (!window->isActiveWindow())
        return QTimer::singleShot(10, this, [=, this] { clickLater(click, tries - 1); });
    for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
        QMouseEvent event(type, click.position, click.global, click.button,
                          type == QEvent::MouseButtonPress ? click.button : Qt::NoButton, Qt::NoModifier);
        QCoreApplication::sendEvent(window->windowHandle(), &event);
    }
}
