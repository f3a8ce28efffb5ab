/*
 * Works out the rectangles of a block's cells, all within the constructor and in a fixed order.
 * Widths come first, since the height of a text depends on them, then the heights of the lines,
 * then the positions down the block, and last the blanks behind the frozen tracks. The lines'
 * bottoms are running totals from which putDown() takes each top. Places point to the block's
 * cells, so the block has to outlive them.
 */
#include "platform/data/blockplacer.h"

#include <algorithm>

constexpr double pageWidth = 1400; ///< a centred title doesn't leave the first page of a very wide list

// Members are initialised in the order of their declaration. textWidth() reads the block, tracks,
// sizes, rows and m_around, so m_textWidth has to stay declared after them.
BlockPlacer::BlockPlacer(const Block& block, const Tracks& tracks, const CellSizes& sizes,
                         const BesideRows& rows)
    : m_block(block), m_tracks(tracks), m_sizes(sizes), m_rows(rows), m_around(block.frame ? 0 : gap),
      m_textWidth(textWidth()), m_extents(extentsOf(block)) {
    for (const Line& line : block.lines) {
        int track = 0;
        for (const Cell& cell : line) {
            places.push_back(placeOf(cell, track, line));
            if (!cell.hidden) putAcross(places.back());
            track += cell.span;
        }
    }
    measureLines();
    for (size_t i = 0; i < places.size(); i++) putDown(places[i], m_extents[i]);
    // Has to come last: the blanks it appends have no entry in m_extents, which the steps before
    // pair with places by index.
    continueBehindFrozen();
}

/// Texts alone in their line share one width, so that centred ones stand over each other.
double BlockPlacer::textWidth() const {
    if (m_block.frame && m_tracks.width() > 0) return m_tracks.width();
    // The page limits only the width taken from the tracks and rows; a text that needs more by
    // itself still widens the result below.
    double width = std::min(std::max(m_tracks.width(), m_rows.width), pageWidth);
    for (const Line& line : m_block.lines)
        if (goesAcross(line) && !line[0].hidden)
            width = std::max(width, m_sizes.widthAcross(line[0]) + 2 * m_around);
    return width;
}

Place BlockPlacer::placeOf(const Cell& cell, int track, const Line& line) const {
    const bool isText = goesAcross(line), isFrozen = m_rows.listed && track < m_rows.frozen;
    // Only content that comes from a column or a computed value can differ from row to row, so
    // fixed texts never grow.
    const bool changes = cell.value || !cell.column.isEmpty(), breaks = m_sizes.isWhole(cell);
    return {.cell = &cell,
            .column = m_sizes.column(cell),
            .rect = {},
            .frozen = isText ? m_rows.textsStay : isFrozen,
            .listed = m_rows.listed && (m_block.frame || !isText),
            .framed = m_block.frame,
            .spans = isText || cell.span > 1,
            .heads = line.size() > 1 && isHeadingLine(line),
            .grows = changes && !cell.hidden && (breaks || isText),
            .track = track,
            .face = &m_sizes.face(cell)};
}

void BlockPlacer::putAcross(Place& place) const {
    const Cell& cell = *place.cell;
    // A text alone in its line ignores the tracks and takes the common width, unless it spans
    // several tracks.
    if (place.spans && cell.span == 1) return place.rect.setWidth(m_textWidth);
    const int end = place.track + cell.span;
    place.rect.setLeft(m_tracks.left(place.track));
    place.rect.setRight(m_tracks.left(place.frozen ? std::min(end, m_rows.frozen) : end));
    // A field of a form is as wide as its values.
    if (!m_block.frame && !cell.column.isEmpty())
        place.rect.setWidth(std::min(place.rect.width(), m_sizes.width(cell, false) + 2 * m_around));
}

double BlockPlacer::height(const Place& place) const {
    return m_sizes.height(*place.cell, place.rect.width() - 2 * m_around) + 2 * m_around;
}

// Cells within one line give it their full height, joined ones at first just one line of text. The
// second pass needs those heights complete: a joined cell of 50 over two lines of 20 adds the
// missing 10 to the last.
void BlockPlacer::measureLines() {
    std::vector<double> heights(m_block.lines.size(), 0);
    for (size_t i = 0; i < places.size(); i++) {
        const Extent& extent = m_extents[i];
        if (places[i].cell->hidden || places[i].rect.width() <= 0) continue;
        const bool isAlone = extent.first == extent.last;
        for (int line = extent.first; line <= extent.last; line++)
            heights[line] = std::max(heights[line], isAlone ? height(places[i])
                                                            : m_sizes.measure().height(*places[i].face, 1));
    }
    for (size_t i = 0; i < places.size(); i++) {
        const Extent& extent = m_extents[i];
        if (!extent.isJoined() || places[i].cell->hidden) continue;
        double missing = height(places[i]);
        for (int line = extent.first; line <= extent.last; line++) missing -= heights[line];
        if (missing > 0) heights[extent.last] += missing;
    }
    for (double height : heights) bottoms.push_back((bottoms.empty() ? 0 : bottoms.back()) + height);
}

void BlockPlacer::putDown(Place& place, const Extent& extent) const {
    if (extent.isNone() || place.cell->hidden) {
        place.rect = {};
        return;
    }
    const double top = extent.first > 0 ? bottoms[extent.first - 1] : 0;
    // In a frame a cell fills its lines to the bottom; elsewhere it keeps its own height. height()
    // takes the margins off the width itself, so it must run before the rectangle is narrowed
    // below.
    const double height = m_block.frame ? bottoms[extent.last] - top : this->height(place);
    place.rect = QRectF(place.rect.x(), top, place.rect.width(), height)
                     .adjusted(0, m_around, -2 * m_around, -m_around);
}

/// A cell that would cross the edge of the frozen tracks ends there; a blank one takes the rest.
void BlockPlacer::continueBehindFrozen() {
    // Static, because the places keep pointers to these cells after the method has returned.
    static const Cell blankHead{.look = Look::Head}, blankTotal{.look = Look::Total}, blankText;
    if (!m_rows.listed) return;
    // The count is taken before the loop, which appends to the same vector. Appending can also
    // invalidate the reference to the place, so it is the last step of each pass.
    for (size_t i = 0, cells = places.size(); i < cells; i++) {
        const Place& place = places[i];
        const int end = place.track + place.cell->span;
        if (!place.frozen || end <= m_rows.frozen || place.cell->span == 1 || place.rect.isEmpty()) continue;
        Place rest = place;
        rest.cell = place.cell->look == Look::Head    ? &blankHead
                    : place.cell->look == Look::Total ? &blankTotal
                                                      : &blankText;
        rest.column = -1;
        rest.frozen = false;
        rest.track = m_rows.frozen;
        // With 3 frozen tracks, a cell at track 1 that spans 4 was cut at track 3, and the blank
        // covers tracks 3 and 4.
        rest.rect.setLeft(m_tracks.left(m_rows.frozen));
        rest.rect.setRight(m_tracks.left(end));
        places.push_back(rest);
    }
}
