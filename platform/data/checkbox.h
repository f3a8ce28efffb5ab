#pragma once

class QColor;
class QPainter;
class QRectF;

/// Draws a check box in the middle of a cell.
void drawCheckBox(QPainter& painter, const QRectF& cell, bool checked, const QColor& colour);
