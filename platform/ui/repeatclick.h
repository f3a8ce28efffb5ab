#pragma once

class QMouseEvent;
class QWidget;

/// Passes a click on that an open menu, or a list that was just closing, has kept from the window, as if
/// nothing had been open; not when a box has come over the window.
void passMouse(QWidget* window, const QMouseEvent& event);

/// Repeats a whole click that a box has kept from the window, as soon as the window is the active one.
void repeatClick(QWidget* window, const QMouseEvent& press);
