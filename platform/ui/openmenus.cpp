#include "platform/ui/openmenus.h"

#include "platform/system/text.h"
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
    auto* bar = event->type() == QEvent::KeyPress ? qobject_cast<QMenuBar*>(object) : nullptr;
    return bar && takeKey(*bar, *static_cast<QKeyEvent*>(event));
}

bool OpenMenus::takePress(QObject* object, QMouseEvent& press) {
    if (!qobject_cast<QMenu*>(QApplication::activePopupWidget())) return false;
    QWidget* target = QApplication::widgetAt(press.globalPosition().toPoint());
    if (!target || qobject_cast<QMenu*>(target) || qobject_cast<QMenuBar*>(target)) return false;
    m_closing = true;
    QCoreApplication::sendEvent(object, &press);
    m_closing = false;
    if (!QApplication::activePopupWidget()) passMouse(target->window(), press, press.type());
    return true;
}

bool OpenMenus::takeKey(QWidget& bar, const QKeyEvent& key) {
    if (!isDigits(key.text())) return false;
    QKeyEvent leave(QEvent::KeyPress, Qt::Key_Escape, Qt::NoModifier);
    QCoreApplication::sendEvent(&bar, &leave);
    QWidget* focus = QApplication::focusWidget();
    if (!focus || focus == &bar) return false;
    QKeyEvent again(key.type(), key.key(), key.modifiers(), key.text());
    QCoreApplication::sendEvent(focus, &again);
    return true;
}
