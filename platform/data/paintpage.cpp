#include "platform/data/painter.h"
#include "platform/data/printjob.h"

#include <QPainter>

void paintPage(QPainter& painter, const Layout& layout, const Layout::Pages& pages, int page,
               const QSizeF& paper) {
    if (page < 0 || page >= int(pages.pages.size())) return;
    const Layout::Page& part = pages.pages[page];
    const std::vector<Strip>& strips = layout.strips();
    const int rows = layout.store().rowCount();
    const int row = part.firstStrip < int(strips.size()) ? strips[part.firstStrip].row : rows;
    const double frozen = layout.frozenWidth();
    const BandPainter bands{.layout = layout,
                            .screen = false,
                            .page = page + 1,
                            .pageCount = int(pages.pages.size()),
                            .right = frozen + part.right - part.left};

    painter.save();
    painter.setRenderHint(QPainter::Antialiasing); // thin lines stay thin in a small preview
    painter.scale(pages.scale, pages.scale);
    QRectF clip({}, paper / pages.scale);
    double y = 0;
    const auto paint = [&](const Strip& strip) {
        bands.paint(painter, strip, {0, y}, clip, part.left - frozen);
        y += strip.height;
    };
    paint(layout.strip(BandKind::Header, row));
    for (const Strip* heading : layout.headingsOver(part.firstStrip)) paint(*heading);
    if (part.bottom > 0) {
        clip = QRectF(0, y, clip.width(), part.bottom - part.top);
        painter.setClipRect(clip.adjusted(0, 0, 0, 1));
        y -= part.top;
    }
    for (int strip = part.firstStrip; strip <= part.lastStrip; strip++) paint(strips[strip]);
    if (part.summary) paint(layout.strip(BandKind::Summary, rows));
    painter.restore();

    bands.paintFoot(painter, {0, paper.height() - layout.footHeight(paper.width())}, paper.width(), row);
}

QPageLayout pageLayout(const Definition& definition, QPageLayout printerPage) {
    if (definition.paper != Paper::Printer)
        printerPage.setOrientation(definition.paper == Paper::Landscape ? QPageLayout::Landscape
                                                                        : QPageLayout::Portrait);
    return printerPage;
}

QSizeF paperSize(const QPageLayout& page) { return page.paintRect(QPageLayout::Inch).size() * 96; }
