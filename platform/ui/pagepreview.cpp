/*
 * Lays out the pages of a data store as sheets one below the other, scrolls among them and paints
 * those in view. Sheets are measured in layout units, 96 to the inch, while the scroll bars count
 * zoomed pixels, so values are multiplied or divided by `scale` on the way between them. The pages
 * are built on first use and again after contentChanged(), even from const methods. The scroll
 * bars don't follow a new content or scale until fitScrollBars() is called; show() does that
 * itself.
 */
#include "platform/ui/pagepreview.h"

#include "platform/ui/printer.h"
#include "platform/ui/scrollrange.h"

#include <QAbstractScrollArea>
#include <QPainter>
#include <QScrollBar>

constexpr double border = 12; ///< around the sheet

// A point is 1/72 inch and a layout unit 1/96: a margin of 36 points becomes 36 * 96 / 72 = 48
// units.
static QRectF layoutUnits(const QRectF& points) {
    return QRectF(points.topLeft() * 96 / 72, points.size() * 96 / 72);
}

const PaperPages& PagePreview::pages() const {
    // emplace() destroys the former pages, so no reference to them may be kept across
    // contentChanged().
    if (std::exchange(m_old, false) || !m_pages) m_pages.emplace(m_store, printer().page);
    return *m_pages;
}

/// Every sheet has its own size: some pages are printed across.
std::vector<QRectF> PagePreview::sheets() const {
    std::vector<QRectF> sheets;
    double width = m_area.viewport()->width() / scale, top = border;
    for (int page = 0; page < count(); page++) {
        const QSizeF size = layoutUnits(pages().paper(page).fullRect(QPageLayout::Point)).size();
        sheets.emplace_back(QPointF(0, top), size);
        top += size.height() + border;
        width = std::max(width, size.width() + 2 * border);
    }
    // Centring needs a second pass, as the widest sheet is known only now. In a window 1000 units
    // wide, a sheet of 800 starts at 100; in a narrow window the widest sheet starts at `border`.
    for (QRectF& sheet : sheets) sheet.moveLeft((width - sheet.width()) / 2);
    return sheets;
}

int PagePreview::page() const {
    const QScrollBar* bar = m_area.verticalScrollBar();
    // A short last page may never get its top up to the height measured below, so the lower end of
    // the bar counts as the last page.
    if (bar->value() > 0 && bar->value() == bar->maximum()) return count();
    const double middle = (bar->value() + bar->pageStep() / 4.0) / scale;
    const std::vector<QRectF> all = sheets();
    // The sheets before `below` start at or above the measured height, so their number is the
    // page, from 1. The lower limit is 0 when there are no pages.
    const auto below = std::ranges::find_if(all, [&](const QRectF& sheet) { return sheet.top() > middle; });
    return std::clamp(int(below - all.begin()), std::min(1, count()), count());
}

void PagePreview::show(int page) {
    if (count() == 0) return;
    // Comes first because a scroll bar cuts a value down to its range, which may still be that of
    // a former content.
    fitScrollBars();
    const QRectF sheet = sheets()[std::clamp(page, 1, count()) - 1];
    m_area.verticalScrollBar()->setValue(qRound((sheet.top() - border) * scale));
}

bool PagePreview::takeKey(int key) {
    QScrollBar *across = m_area.horizontalScrollBar(), *down = m_area.verticalScrollBar();
    const auto scroll = [](QScrollBar* bar, int pixels) { bar->setValue(bar->value() + pixels); };
    switch (key) {
    case Qt::Key_Left: scroll(across, -across->singleStep()); return true;
    case Qt::Key_Right: scroll(across, across->singleStep()); return true;
    case Qt::Key_Up: scroll(down, -down->singleStep()); return true;
    case Qt::Key_Down: scroll(down, down->singleStep()); return true;
    case Qt::Key_PageUp: scroll(down, -down->pageStep() / 2); return true;
    case Qt::Key_PageDown: scroll(down, down->pageStep() / 2); return true;
    case Qt::Key_Home: show(1); return true;
    case Qt::Key_End: show(count()); return true;
    default: return false;
    }
}

void PagePreview::fitScrollBars() {
    QRectF all;
    for (const QRectF& sheet : sheets()) all |= sheet;
    // Read before the range changes, as a smaller range would alter the value. A value of 600 set
    // at scale 1 becomes 1200 at scale 2.
    const double place = m_area.verticalScrollBar()->value() * scale / std::exchange(m_fitted, scale);
    fitScrollRange(m_area, QSizeF(all.width() + 2 * border, all.bottom() + border) * scale, 40);
    m_area.verticalScrollBar()->setValue(qRound(place)); // another zoom shows the same page
}

void PagePreview::paint(QPainter& painter) const {
    painter.fillRect(m_area.viewport()->rect(), QColor(0x9a, 0xa3, 0xad));
    const QPointF corner(m_area.horizontalScrollBar()->value(), m_area.verticalScrollBar()->value());
    const QRectF room(corner / scale, QSizeF(m_area.viewport()->size()) / scale);
    painter.scale(scale, scale);
    // Follows the scaling, so the shift counts in layout units, as the sheets do.
    painter.translate(-room.topLeft());
    const std::vector<QRectF> all = sheets();
    for (int page = 0; page < count(); page++) {
        const QRectF& sheet = all[page];
        // The added border covers the shadow, which sticks out by 3 units to the right and below.
        if (!sheet.adjusted(0, 0, border, border).intersects(room)) continue;
        painter.fillRect(sheet.translated(3, 3), QColor(0, 0, 0, 60));
        painter.fillRect(sheet, Qt::white);
        painter.save();
        // A page is painted from the corner of its printable area, not of its sheet. Without
        // save() and restore() the shifts would add up from page to page.
        painter.translate(sheet.topLeft() +
                          layoutUnits(pages().paper(page).paintRect(QPageLayout::Point)).topLeft());
        pages().paint(painter, page);
        painter.restore();
    }
}
