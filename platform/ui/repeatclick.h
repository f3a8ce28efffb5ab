#pragma once

class QMouseEvent;
class QWidget;

/// For a click that a box or an open list has kept from the window: it comes again as a whole, as soon as the
/// window is the active one.
void repeatClick(QWidget* window, const QMouseEvent& press);
