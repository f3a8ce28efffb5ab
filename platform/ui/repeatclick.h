#pragma once

#include <QEvent>

class QMouseEvent;
class QWidget;

/// Passes a click that has closed an open list or menu on to the window beside it, as if nothing had been
/// open, unless a box has come over the window.
void passMouse(QWidget* window, const QMouseEvent& event, QEvent::Type type);

/// Repeats a whole click that a box or an open list has kept from the window, as soon as the window is the
/// active one.
void repeatClick(QWidget* window, const QMouseEvent& press);
