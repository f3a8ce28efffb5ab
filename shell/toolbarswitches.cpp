/*
 * Keeps toolbars in step with two switches through an event filter on the application object,
 * which must exist first. Changing the texts restyles the toolbars already there; those made later
 * are styled when they are polished.
 */
#include "shell/toolbarswitches.h"

#include <QApplication>
#include <QEvent>
#include <QToolBar>
#include <QToolButton>

static void showTexts(QToolBar& toolbar, bool shown) {
    toolbar.setToolButtonStyle(shown ? Qt::ToolButtonTextUnderIcon : Qt::ToolButtonIconOnly);
}

ToolbarSwitches& ToolbarSwitches::instance() {
    static ToolbarSwitches* one = new ToolbarSwitches;
    return *one;
}

ToolbarSwitches::ToolbarSwitches() : QObject(qApp) { qApp->installEventFilter(this); }

void ToolbarSwitches::setTexts(bool shown) {
    m_texts = shown;
    for (QWidget* widget : QApplication::allWidgets())
        if (auto* toolbar = qobject_cast<QToolBar*>(widget)) showTexts(*toolbar, shown);
}

bool ToolbarSwitches::eventFilter(QObject* object, QEvent* event) {
    if (event->type() == QEvent::Polish)
        if (auto* toolbar = qobject_cast<QToolBar*>(object)) showTexts(*toolbar, m_texts);
    // True swallows the event, so the tip does not open; tool buttons outside a toolbar keep
    // theirs.
    return event->type() == QEvent::ToolTip && !m_tips && qobject_cast<QToolButton*>(object) &&
           qobject_cast<QToolBar*>(object->parent());
}
