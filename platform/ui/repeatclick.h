#pragma once

#include <QEvent>

class QMouseEvent;
class QWidget;

/// For a click beside an open list or menu, which has closed it: the window gets the event as if nothing had
/// been open, unless a box has come over it.
void passMouse(QWidget* window, const QMouseEvent& event, QEvent::Type type);

/// For a click that a box or an open list has kept from the window: it comes again as a whole, as soon as the
/// window is the active one.
void repeatClick(QWidget* window, const QMouseEvent& press);
