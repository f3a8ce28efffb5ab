#pragma once

#include "platform/data/layout.h"

class QPainter;

/// Draws bands, alike on screen and paper: frames, colours, texts, check boxes, sums, pictures.
/// Texts that are too long end in "...", numbers that are too wide show as "####".
struct BandPainter {
    const Layout& layout;
    bool screen = true;  ///< entry fields stand out; paper has none
    int skipColumn = -1; ///< the cell under the editor, of row skipRow
    int skipRow = 0;

    /// The band's top left corner at `origin`; cells outside `clip` (both in layout units) are left out.
    void paint(QPainter& painter, const Strip& strip, const QPointF& origin, const QRectF& clip) const;
};

/// What a cell shows in a row.
QString cellText(const DataStore& store, const Cell& cell, const RowRef& row);
