/*
 * Draws a square of 12 by 12, with a tick if checked, and leaves its thin pen set in the painter.
 */
#include "platform/data/checkbox.h"

#include <QPainter>

void drawCheckBox(QPainter& painter, const QRectF& cell, bool checked, const QColor& colour) {
    QRectF box(0, 0, 12, 12);
    box.moveCenter(cell.center());
    // Whole coordinates keep the thin outline sharp where a unit is a pixel.
    box.moveTopLeft(box.topLeft().toPoint());
    painter.setPen(QPen(colour, 1));
    painter.drawRect(box);
    if (!checked) return;
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(colour, 2, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.translate(box.topLeft());
    painter.drawPolyline(QPolygonF{{3, 6}, {5, 9}, {9.5, 3}});
    painter.restore();
}
