#pragma once

class QMouseEvent;
class QWidget;

/// For the press of a click beside an open list or menu, which has closed it: the window gets the press as if
/// nothing had been open. The release finds its own way.
void passPress(QWidget* window, const QMouseEvent& press);

/// For a click that a box or an open list has kept from the window: it comes again as a whole, as soon as the
/// window is the active one.
void repeatClick(QWidget* window, const QMouseEvent& press);
