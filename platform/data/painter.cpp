/*
 * Paints one band in layers. BandPainter::paint drops the places outside the clip, sorts the rest
 * into frozen, list and other ones, and hands each group to StripPainter with its own offset.
 * StripPainter fills all backgrounds of a group and collects its frames, then draws the lines,
 * then the texts, so that no fill covers a neighbour's line or text. An invalid QColor means
 * throughout that nothing is filled and what lies behind shows.
 */
#include "platform/data/painter.h"

#include "platform/data/cellpainter.h"
#include "platform/data/celltext.h"
#include "platform/data/colours.h"
#include "platform/data/framelines.h"

#include <QPainter>

using Places = std::vector<const Place*>;

namespace {

// The office chooses the colour of the entry form. On a dark one white texts can be read better.
bool isDark(const QColor& sheet) { return qGray(sheet.rgb()) < 128; }
// Compared with the standard sheet, not with a fixed grey: the standard sheet itself gives false,
// only a lighter one gives true.
bool isLight(const QColor& sheet) { return qGray(sheet.rgb()) > qGray(colours::sheet.rgb()); }

/// Draws some places of one strip: first what lies under the texts.
class StripPainter {
public:
    StripPainter(const BandPainter& band, QPainter& painter, const RowRef& row)
        : m_band(band), m_painter(painter), m_row(row), m_cells(band, painter, row) {}

    /// Common headings of several columns begin at `left` where they have been scrolled under it.
    void paint(const Places& places, const QPointF& origin, double left = -1e6);

private:
    bool isShown(const Cell& cell) const { return !cell.visible || cell.visible(m_row); }
    QRectF rectOf(const Place& place, const QPointF& origin, double left) const;
    QColor background(const Cell& cell) const;
    QColor closed() const;

    const BandPainter& m_band;
    QPainter& m_painter;
    const RowRef& m_row;
    CellPainter m_cells;
};

void StripPainter::paint(const Places& places, const QPointF& origin, double left) {
    FrameLines frames;
    for (const Place* place : places) {
        const Cell& cell = *place->cell;
        const QRectF rect = rectOf(*place, origin, left);
        const bool isShown = this->isShown(cell);
        if (isShown)
            if (const QColor colour = background(cell); colour.isValid()) m_painter.fillRect(rect, colour);
        const bool isBox = cell.look == Look::Field || cell.look == Look::Total;
        if (const QColor dull = closed(); !isShown && isBox && place->framed && dull.isValid())
            m_painter.fillRect(rect, dull); // nobody shall write there
        // A framed place keeps its frame while its cell is hidden, so the grid has no gaps. An
        // unframed field or total has one only while it is shown.
        if (place->framed || (isBox && isShown)) frames.add(rect);
    }
    // A cosmetic pen stays one device pixel wide at any zoom; the printed line of 0.5 is scaled
    // with the page.
    QPen pen(m_band.screen ? colours::line : colours::printedLine, m_band.screen ? 1 : 0.5);
    pen.setCosmetic(m_band.screen);
    m_painter.setPen(pen);
    m_painter.drawLines(frames.lines());

    for (const Place* place : places) {
        // Only the text is left out under the editor; fill and frame are already drawn. Without
        // the test for 0, the default skipColumn of -1 could match a place that has column -1.
        const bool underEditor =
            place->column >= 0 && place->column == m_band.skipColumn && m_row.number() == m_band.skipRow;
        if (underEditor || !isShown(*place->cell)) continue;
        // Asks for the background again, because a cell with a fill of its own does not show the
        // dark sheet.
        const bool onDark = m_band.screen && isDark(m_band.sheet) && !background(*place->cell).isValid();
        m_cells.draw(*place, rectOf(*place, origin, left), onDark);
    }
}

// Trims headings that span columns to what is visible of them: one from 40 to 300 with `left` 100
// and `right` 250 becomes 100 to 250. On paper this holds for all spanning list places, on the
// screen only for heading ones.
QRectF StripPainter::rectOf(const Place& place, const QPointF& origin, double left) const {
    QRectF rect = place.rect.translated(origin);
    if (place.listed && place.spans && (place.heads || !m_band.screen)) {
        rect.setLeft(std::max(rect.left(), left));
        rect.setRight(std::min(rect.right(), m_band.right));
    }
    return rect;
}

// The order of the tests decides. A cell's own colour wins, even on paper, and only gets darker in
// the highlighted row. Totals come before the highlight and keep their colour in such a row, and a
// field with tab 0 is treated as closed.
QColor StripPainter::background(const Cell& cell) const {
    const bool isHighlighted = m_band.highlighted > 0 && m_row.number() == m_band.highlighted;
    const QColor own = cell.background ? cell.background(m_row) : QColor();
    if (own.isValid()) return isHighlighted ? own.darker(120) : own;
    if (cell.look == Look::Head) return m_band.screen ? colours::head : colours::printedHead;
    if (!m_band.screen) return {};
    if (cell.look == Look::Total) return colours::total;
    const bool isField = cell.look == Look::Field && cell.tab != 0;
    if (isHighlighted && (isField || cell.look == Look::Display)) return colours::highlight;
    if (isField && isEntryField(cell, m_row)) return colours::field;
    return cell.look == Look::Field ? closed() : QColor();
}

/// Of fields that take no entry. On the screen they are as dull as the sheet, unless the office has chosen a
/// white one.
QColor StripPainter::closed() const {
    // Used on paper only for hidden boxes, as background() returns before it gets here.
    if (!m_band.screen) return colours::printedClosed;
    return isLight(m_band.sheet) ? colours::total : QColor();
}

} // namespace

void BandPainter::paint(QPainter& painter, const Strip& strip, const QPointF& origin, const QRectF& clip,
                        double scrolled) const {
    Places staying, list, others;
    for (const Place& place : layout.places(strip)) {
        // On paper a list that is too wide is cut into parts; all other cells stand alike on each.
        const bool stays = place.frozen || (!screen && !place.listed);
        // Where the place lands after scrolling, so that clip and right end are tested against
        // what is really seen.
        const QRectF rect = place.rect.translated(origin.x() - (stays ? 0 : scrolled), origin.y());
        if (rect.isEmpty() || !rect.intersects(clip) || (!stays && rect.left() >= right)) continue;
        (stays ? staying : place.listed ? list : others).push_back(&place);
    }
    const RowRef row = layout.rowOf(strip);
    const QPointF moved = origin - QPointF(scrolled, 0);
    const double edge = origin.x() + layout.frozenWidth();
    const bool vanishes = scrolled > 0 && !list.empty();
    StripPainter cells(*this, painter, row);
    // Clips at the frozen edge. With 80 frozen and 30 scrolled, a cell from 90 to 150 moves to 60
    // to 120 and shows from 80 on. The one unit more in height keeps the strip's bottom line.
    if (vanishes) {
        painter.save();
        painter.setClipRect(QRectF(edge, origin.y(), right, strip.height + 1), Qt::IntersectClip);
    }
    cells.paint(list, moved, vanishes ? edge : -1e6);
    if (vanishes) painter.restore();
    cells.paint(others, moved);
    // Comes last because the others are drawn without that clip and can reach into the frozen
    // area.
    cells.paint(staying, origin);
    if (vanishes && screen && layout.frozenWidth() > 0) {
        painter.setPen(colours::frozenEdge);
        painter.drawLine(
            QLineF(edge, origin.y() + list.front()->rect.top(), edge, origin.y() + strip.height));
    }
}

void BandPainter::paintFoot(QPainter& painter, const QPointF& origin, double width, int row) const {
    const std::vector<Place> places = layout.foot(width);
    // Holds pointers into `places`, which must stay unchanged until the foot is painted.
    Places shown;
    for (const Place& place : places)
        if (!place.rect.isEmpty()) shown.push_back(&place);
    StripPainter(*this, painter, layout.rowOf(layout.strip(BandKind::Foot, row))).paint(shown, origin);
}

QColor sheetColour() { return colours::sheet; }
