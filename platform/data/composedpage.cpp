/*
 * Distributes the parts of a page over sheets of paper and paints them. The constructor does the
 * whole layout: add measures a part, makes it narrower if need be and has it cut, and put notes
 * each piece on the last sheet at the height used so far. The number of sheets is therefore known
 * before the first is painted, and paint only goes through the pieces noted.
 */
#include "platform/data/composedpage.h"

#include "platform/data/pagecutter.h"
#include "platform/data/paintpage.h"

#include <QPainter>

constexpr double between = 8;   ///< free height between parts, and between head and parts
constexpr double closely = 2.5; ///< room beside the texts of a table that would be too wide
constexpr double least = 0.3;   ///< a form doesn't begin on a sheet with less of its room free

Measure paperMeasure(const Definition& definition, double width) {
    // The box is given in millimetres and becomes units of 1/96 inch: 10 mm are about 37.8.
    Measure measure{.width = width, .box = definition.box * 96 / 25.4, .whole = true};
    if (definition.dense) {
        measure.over = 1;
        measure.beside = closely;
    }
    return measure;
}

static double headHeight(const Layout& own) {
    return own.strip(BandKind::Header).height + own.height() + between;
}

// m_own, m_top and m_room build on each other and must stay declared in this order. The room is at
// least a quarter of the paper, so a high head or foot can't use it up.
ComposedPage::ComposedPage(const DataStore& store, const QSizeF& paper)
    : m_paper(paper), m_own(store, paperFont(), paperMeasure(store.definition(), paper.width())),
      m_top(headHeight(m_own)),
      m_room(std::max(paper.height() - m_top - m_own.footHeight(paper.width()), paper.height() / 4)) {
    startSheet();
    for (const auto& part : store.parts()) add(*part);
}

void ComposedPage::startSheet() {
    m_sheets.emplace_back();
    m_used = 0;
}

void ComposedPage::add(const DataStore& part) {
    // Pieces keep pointers to these layouts. A deque leaves its other elements in place when one
    // is added or removed at the end; a vector might move them.
    m_parts.emplace_back(part, m_own.font(), m_own.measure());
    if (m_parts.back().width() > m_paper.width() + 1) { // before the print gets smaller, columns move closer
        m_parts.pop_back();
        Measure close = m_own.measure();
        close.beside = closely;
        m_parts.emplace_back(part, m_own.font(), close);
    }
    const Layout& layout = m_parts.back();
    // Parts are made smaller but never larger: a layout of 875 on paper of 700 gets 0.8. The inner
    // 1 prevents a division by zero.
    const double scale = std::min(1., m_paper.width() / std::max(layout.width(), 1.));
    const double whole =
        (layout.strip(BandKind::Header).height + layout.height() + layout.strip(BandKind::Summary).height) *
        scale;
    const bool staysWhole = whole <= m_room && !part.definition().pagePerRow;
    // With a room of 900 and 200 free, a part of 400 moves to the next sheet as a whole. One of
    // 2000 has to be cut anyway and begins here if at least 270 are free. An unused sheet is never
    // left behind.
    if (m_used > 0 && whole > free() && (staysWhole || free() < least * m_room)) startSheet();

    // The cutter reckons in the layout's own units, so the room grows as the scale shrinks: 900 at
    // 0.8 are 1125.
    PageCutter cutter(layout, m_room / scale, free() / scale);
    const std::vector<Layout::Page> pages = cutter.cut();
    for (size_t i = 0; i < pages.size(); i++) {
        if (i > 0) startSheet();
        put(layout, scale, pages[i]);
    }
    // Added only after the loop, because put takes m_used as the top of each piece.
    m_used += cutter.used() * scale;
    if (part.definition().fills) fillSheet(layout, scale);
    m_used += between;
}

void ComposedPage::put(const Layout& layout, double scale, Layout::Page rows) {
    // Takes in everything beside the frozen columns, so a part is cut between rows but not between
    // columns.
    rows.left = layout.frozenWidth();
    rows.right = layout.rowsWidth();
    m_sheets.back().push_back({&layout, scale, m_used, rows});
}

/// Fills the sheet with empty lines: with one at least, if need be on a sheet of its own.
void ComposedPage::fillSheet(const Layout& layout, double scale) {
    const double line = layout.bandHeight(BandKind::Detail) * scale;
    // Without a line height the division below would have no meaning.
    if (line <= 0) return;
    if (free() < line) {
        startSheet();
        // The last strip before the first is an empty range: this piece has no rows of its own and
        // only carries the empty lines.
        const int end = int(layout.strips().size());
        put(layout, scale, {.firstStrip = end, .lastStrip = end - 1});
        m_used = layout.strip(BandKind::Header).height * scale;
    }
    const int lines = std::max(1, int(free() / line));
    m_sheets.back().back().emptyLines = lines;
    m_used += lines * line;
}

void ComposedPage::paint(QPainter& painter, int sheet) const {
    BandPainter bands{.layout = m_own, .screen = false, .page = sheet + 1, .pageCount = count()};
    const int end = int(m_own.strips().size()) - 1;
    paintStrips(painter, bands, {.firstStrip = 0, .lastStrip = end, .right = m_own.rowsWidth()},
                m_paper.width());
    for (const Piece& piece : m_sheets[sheet]) {
        painter.save();
        // Moving comes before scaling, as the height of a piece is in units of the paper. The
        // width handed on is divided by the scale for the same reason.
        painter.translate(0, m_top + piece.y);
        painter.scale(piece.scale, piece.scale);
        const BandPainter part{
            .layout = *piece.layout, .screen = false, .page = bands.page, .pageCount = bands.pageCount};
        paintStrips(painter, part, piece.rows, m_paper.width() / piece.scale, piece.emptyLines);
        painter.restore();
    }
    const double foot = m_own.footHeight(m_paper.width());
    bands.paintFoot(painter, {0, m_paper.height() - foot}, m_paper.width(), 1);
}
