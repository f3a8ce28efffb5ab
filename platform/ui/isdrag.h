#pragma once

#include <QApplication>
#include <QMouseEvent>

/// Whether the mouse was moved on purpose since its button went down. A hand that only trembles while it
/// clicks has chosen what it pressed.
inline bool isDrag(const QMouseEvent& event) {
    const QPointF way = event.globalPosition() - event.points().first().globalPressPosition();
    return way.manhattanLength() >= QApplication::startDragDistance();
}
