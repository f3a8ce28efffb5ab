/*
 * Filters the whole application's events to change what keys and clicks do around open menus.
 * Events that need help are sent on to Qt by pass(), and the filter then returns true, so that
 * they don't arrive twice.
 */
#include "platform/ui/openmenus.h"

#include "platform/ui/repeatclick.h"

#include <QApplication>
#include <QMenu>
#include <QMenuBar>
#include <QMouseEvent>
#include <QWindow>

OpenMenus::OpenMenus(QObject* parent) : QObject(parent) { qApp->installEventFilter(this); }

bool OpenMenus::eventFilter(QObject* object, QEvent* event) {
    if (m_passing) return false;
    if (event->type() == QEvent::KeyPress) return takeKey(object, *static_cast<QKeyEvent*>(event));
    return event->type() == QEvent::MouseButtonPress && object->isWindowType() &&
           takePress(object, *static_cast<QMouseEvent*>(event));
}

bool OpenMenus::takeKey(QObject* object, QKeyEvent& press) {
    auto* menu = qobject_cast<QMenu*>(object);
    // Only for first-level menus; Esc in a submenu stays with Qt.
    if (menu && press.key() == Qt::Key_Escape && qobject_cast<QMenuBar*>(menu->parent()))
        return menu->hide(), true;
    // The menu bar gets the keys for which an open menu has no use.
    const bool goesAcross = qobject_cast<QMenuBar*>(object) && QApplication::activePopupWidget() &&
                            (press.key() == Qt::Key_Left || press.key() == Qt::Key_Right);
    if (!goesAcross) return false;
    // Repeated until a menu opens: if the second of three items has none, Right goes from the
    // first to the third.
    do pass(object, press);
    while (!QApplication::activePopupWidget());
    return true;
}

void OpenMenus::pass(QObject* object, QEvent& event) {
    // Without this the filter would catch the event it is sending.
    m_passing = true;
    QCoreApplication::sendEvent(object, &event);
    m_passing = false;
}

bool OpenMenus::takePress(QObject* object, QMouseEvent& press) {
    if (!qobject_cast<QMenu*>(QApplication::activePopupWidget())) return false;
    QWidget* target = QApplication::widgetAt(press.globalPosition().toPoint());
    if (!target || qobject_cast<QMenu*>(target) || qobject_cast<QMenuBar*>(target)) return false;
    // Qt closes the menu first; only then does the press reach the window below.
    pass(object, press);
    if (!QApplication::activePopupWidget()) passMouse(target->window(), press);
    return true;
}
