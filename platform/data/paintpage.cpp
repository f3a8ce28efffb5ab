/*
 * Builds a page from bands, from the top down. paintStrips draws the header, the headings of the
 * groups that were begun on earlier pages, the page's strips, the sums and the empty lines, and
 * each moves `y` on by its height. paintPage scales this body to the paper and then draws the foot
 * unscaled at the bottom.
 */
#include "platform/data/paintpage.h"

#include "platform/data/painter.h"

#include <QPainter>

/// Whether thick lines part the records, as they do where each has several lines.
static bool hasThickLines(const Layout& layout) {
    const Definition& definition = layout.store().definition();
    const Band& detail = definition.detail;
    return detail.size() == 1 && detail[0].frame && detail[0].lines.size() > 1 && !definition.pagePerRow &&
           (definition.fills || layout.store().rowCount() > 1);
}

void paintStrips(QPainter& painter, BandPainter bands, const Layout::Page& page, double width,
                 int emptyLines) {
    const Layout& layout = bands.layout;
    const std::vector<Strip>& strips = layout.strips();
    const int rows = layout.store().rowCount();
    // Without strips firstStrip points behind the list; the header then gets the row count as its
    // row.
    const int row = page.firstStrip < int(strips.size()) ? strips[page.firstStrip].row : rows;
    const double frozen = layout.frozenWidth();
    const bool thickLines = hasThickLines(layout);
    // The page's part stands right behind the frozen tracks. With 80 frozen and a part from 300 to
    // 700, the bands are scrolled by 220 and end at 480.
    bands.right = frozen + page.right - page.left;

    painter.save();
    QRectF clip(0, 0, width, 1e6);
    double y = 0;
    const auto paint = [&](const Strip& strip) {
        bands.paint(painter, strip, {0, y}, clip, page.left - frozen);
        if (thickLines && strip.band == BandKind::Detail) {
            painter.setPen(QPen(Qt::black, 1.5));
            // Both ends are drawn for each record, since the fills of the next one can cover the
            // lower half of the line above it.
            for (const double end : {y, y + strip.height})
                painter.drawLine(QLineF(0, end, layout.rowsWidth(), end));
        }
        y += strip.height;
    };
    paint(layout.strip(BandKind::Header, row));
    for (const Strip* heading : layout.headingsOver(page.firstStrip)) paint(*heading);
    // The page shows a piece of a strip that is too high. With `y` at 40 and a piece from 500 to
    // 900, the strip begins at -460 and the clip runs from 40 to 440. Header and headings are
    // painted before, so this clip leaves them alone.
    if (page.bottom > 0) {
        clip = QRectF(0, y, width, page.bottom - page.top);
        painter.setClipRect(clip.adjusted(-1, -0.3, 1, 0.3)); // with the lines at the cut
        y -= page.top;
    }
    for (int strip = page.firstStrip; strip <= page.lastStrip; strip++) paint(strips[strip]);
    if (page.summary) paint(layout.strip(BandKind::Summary, rows));
    bands.emptyLines = true;
    for (int i = 0; i < emptyLines; i++)
        paint({.band = BandKind::Detail, .height = layout.bandHeight(BandKind::Detail)});
    painter.restore();
}

void paintPage(QPainter& painter, const Layout& layout, const Layout::Pages& pages, int page,
               const QSizeF& paper) {
    if (page < 0 || page >= int(pages.pages.size())) return;
    const Layout::Page& part = pages.pages[page];
    const BandPainter bands{
        .layout = layout, .screen = false, .page = page + 1, .pageCount = int(pages.pages.size())};
    painter.save();
    painter.scale(pages.scale, pages.scale);
    // At scale 0.5 a paper 700 wide gives the body 1400 units.
    paintStrips(painter, bands, part, paper.width() / pages.scale);
    painter.restore();

    const std::vector<Strip>& strips = layout.strips();
    const int row =
        part.firstStrip < int(strips.size()) ? strips[part.firstStrip].row : layout.store().rowCount();
    bands.paintFoot(painter, {0, paper.height() - layout.footHeight(paper.width())}, paper.width(), row);
}
