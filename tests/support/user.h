#pragma once

#include <QPoint>
#include <QString>

class QWidget;
class Window;

/// What a user does. Controls are found by name; a click goes through the window, so that a blocked or hidden
/// one takes none, and keys go to whoever has the focus. Each call returns when everything that it caused has
/// happened. A window that it has closed must not be touched any more.

void click(Window& window, const QString& control);
void press(Window& window, const char* key); ///< "Return", "Ctrl+S", "Alt+V", "Tab"
void type(Window& window, const QString& text);
/// Clicks into an edit and types over what stands there.
void fill(Window& window, const QString& edit, const QString& text);
/// Chooses from a drop-down list or a list box.
void choose(Window& window, const QString& list, const QString& item);
void doubleClick(Window& window, const QString& listBox, const QString& item);
void chooseMenu(Window& window, const QString& path); ///< "m_data.m_next"
void clickCloseBox(Window& window);
/// Clicks at a place inside a control, for those that have parts of their own.
void clickAt(QWidget* control, const QPoint& place, bool twice = false);

/// Lets posted events, focus questions and the closing of windows run to their end.
void settle();

/// For looking at a window: a PNG in the folder that VEMU_SCREENSHOTS names; nothing without it.
void screenshot(QWidget& window, const QString& name);
