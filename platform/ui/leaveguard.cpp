#include "platform/ui/leaveguard.h"

#include "platform/ui/dataview.h"
#include "platform/ui/repeatclick.h"
#include "platform/ui/windowsystem.h"

#include <QApplication>
#include <QLabel>
#include <QMouseEvent>
#include <QPointer>
#include <QTabBar>
#include <QTabWidget>
#include <QWindow>

LeaveGuard::LeaveGuard(QWidget* control, std::function<bool()> accept)
    : QObject(control), m_control(control), m_accept(std::move(accept)) {}

void LeaveGuard::watch(bool on) { WindowSystem::watch(this, on); }

bool LeaveGuard::leavesFor(QWidget* target) const {
    if (qobject_cast<QTabBar*>(target)) return true; // a tab may take no focus, but it changes the page
    // A data window has no click focus: it takes the focus itself when the click has reached it.
    const auto takesFocus = [](const QWidget* widget) {
        return widget->isEnabled() && (widget->focusPolicy() & Qt::ClickFocus ||
                                       (qobject_cast<const DataView*>(widget) && widget->focusPolicy()));
    };
    while (target && !takesFocus(target)) target = target->isWindow() ? nullptr : target->parentWidget();
    return target && target != m_control && !m_control->isAncestorOf(target);
}

bool LeaveGuard::eventFilter(QObject* object, QEvent* event) {
    switch (event->type()) {
    case QEvent::MouseButtonPress:
        // The press is caught at the native window: before it reaches a widget, Qt moves the focus.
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
    case QEvent::KeyPress: { // Ctrl+Tab turns the page
        const int key = static_cast<QKeyEvent*>(event)->key();
        return qobject_cast<QTabWidget*>(object) && (key == Qt::Key_Tab || key == Qt::Key_Backtab) &&
               !m_accept();
    }
    default: return false;
    }
}

bool LeaveGuard::mayPress(QWidget& window, const QMouseEvent& press) {
    QWidget* target = window.childAt(press.position().toPoint());
    if (!leavesFor(target)) return true;
    const QPointer<DataView> grid = DataView::around(target);
    const int rows = grid ? grid->timesRead() : 0;
    const auto meaning = [&] {
        return grid->meaningAt(grid->viewport()->mapFromGlobal(press.globalPosition()).toPoint());
    };
    const QString meant = grid ? meaning() : QString();
    const bool wasActive = window.isActiveWindow();
    if (!m_accept() || !window.isVisible()) return false;
    if (grid && grid->timesRead() != rows && (meant.isEmpty() || meaning() != meant)) {
        // Other rows have come. Who has clicked one of the former ones chooses none of them; who wanted to
        // write in the blank line, or didn't see any, is where the window has led him.
        meant.isEmpty() ? grid->setFocus() : grid->chooseNoCell();
        return false;
    }
    if (!wasActive || window.isActiveWindow()) return true;
    repeatClick(&window, press); // a script has shown a box, which got the button's release
    return false;
}
