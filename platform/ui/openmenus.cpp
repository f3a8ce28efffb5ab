#include "platform/ui/openmenus.h"

#include "platform/ui/repeatclick.h"

#include <QApplication>
#include <QMenu>
#include <QMenuBar>
#include <QMouseEvent>
#include <QWindow>

OpenMenus::OpenMenus(QObject* parent) : QObject(parent) { qApp->installEventFilter(this); }

bool OpenMenus::eventFilter(QObject* object, QEvent* event) {
    if (event->type() == QEvent::MouseButtonPress && object->isWindowType() && !m_closing)
        return takePress(object, *static_cast<QMouseEvent*>(event));
    auto* menu = event->type() == QEvent::KeyPress ? qobject_cast<QMenu*>(object) : nullptr;
    const bool isLeft = menu && qobject_cast<QMenuBar*>(menu->parent()) &&
                        static_cast<QKeyEvent*>(event)->key() == Qt::Key_Escape;
    if (!isLeft) return false;
    menu->hide();
    return true;
}

bool OpenMenus::takePress(QObject* object, QMouseEvent& press) {
    if (!qobject_cast<QMenu*>(QApplication::activePopupWidget())) return false;
    QWidget* target = QApplication::widgetAt(press.globalPosition().toPoint());
    if (!target || qobject_cast<QMenu*>(target) || qobject_cast<QMenuBar*>(target)) return false;
    m_closing = true;
    QCoreApplication::sendEvent(object, &press);
    m_closing = false;
    if (!QApplication::activePopupWidget()) passMouse(target->window(), press);
    return true;
}
