#pragma once

#include "platform/data/painter.h"

class QPainter;

/// Draws what stands in the cells of one row: texts, check boxes, pictures.
class CellPainter {
public:
    CellPainter(const BandPainter& band, QPainter& painter, const RowRef& row);

    /// `onDark`: nothing but a dark sheet lies under the text.
    void draw(const Place& place, const QRectF& rect, bool onDark = false);

private:
    void drawText(const Place& place, const QRectF& rect, bool onDark);
    bool isBlank(const Cell& cell) const;
    bool isClosedCount(const Place& place) const;
    void drawLine(const Face& face, const QString& line, const QPointF& at);
    QString textOf(const Place& place, bool& isNumber) const;
    QStringList linesOf(const Place& place, const QSizeF& room, bool& isNumber) const;
    QColor colourOf(const Cell& cell) const;
    void drawPicture(const QRectF& rect, const QString& name);

    const BandPainter& m_band;
    const DataStore& m_store;
    QPainter& m_painter;
    const RowRef& m_row;
    bool m_blank; ///< the table is to be written in by hand
};
