#include "platform/ui/openmenus.h"

#include "platform/ui/repeatclick.h"

#include <QApplication>
#include <QMenu>
#include <QMenuBar>
#include <QMouseEvent>
#include <QWindow>

OpenMenus::OpenMenus(QObject* parent) : QObject(parent) { qApp->installEventFilter(this); }

bool OpenMenus::eventFilter(QObject* object, QEvent* event) {
    if (event->type() != QEvent::MouseButtonPress || !object->isWindowType() || m_closing) return false;
    if (!qobject_cast<QMenu*>(QApplication::activePopupWidget())) return false;
    const auto& press = *static_cast<QMouseEvent*>(event);
    QWidget* target = QApplication::widgetAt(press.globalPosition().toPoint());
    if (!target || qobject_cast<QMenu*>(target) || qobject_cast<QMenuBar*>(target)) return false;
    m_closing = true;
    QCoreApplication::sendEvent(object, event);
    m_closing = false;
    if (!QApplication::activePopupWidget()) passMouse(target->window(), press, event->type());
    return true;
}
