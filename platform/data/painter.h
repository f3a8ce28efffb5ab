#pragma once

#include "platform/data/layout.h"

class QPainter;

/// The colour behind all bands on the screen; entry fields are lighter.
QColor sheetColour();

/// Draws bands, alike on screen and paper: frames, colours, texts, check boxes, sums, pictures.
/// Texts that are too long end in "...", numbers that are too wide show as "####".
struct BandPainter {
    const Layout& layout;
    bool screen = true;           ///< entry fields stand out; paper has none
    QColor sheet = sheetColour(); ///< behind the bands on the screen
    int skipColumn = -1;          ///< the cell under the editor, of row skipRow
    int skipRow = 0;
    int highlighted = 0;         ///< this row stands out
    bool emptyLines = false;     ///< behind the last row, to write in by hand
    int page = 0, pageCount = 0; ///< for "{page}" and "{pages}" in texts of header and foot
    double right = 1e6;          ///< end of viewport or page: common headings of several columns stay within

    /// The band's top left corner at `origin`; cells outside `clip` (both in layout units) are left out.
    /// Tracks behind the frozen ones are moved left by `scrolled` and vanish under them.
    void paint(QPainter& painter, const Strip& strip, const QPointF& origin, const QRectF& clip,
               double scrolled = 0) const;
    /// The page's foot, across that width.
    void paintFoot(QPainter& painter, const QPointF& origin, double width, int row) const;
};
