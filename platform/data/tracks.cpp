/*
 * Computes the edges of column tracks from the widths that cells need. add() collects the needs
 * and settles which tracks are hidden; fit() turns them into edges and then evens or fills them.
 * Until then there is a single edge and no track, so stretch() has to come later.
 */
#include "platform/data/tracks.h"

#include "platform/data/headings.h"

#include <algorithm>

void Tracks::add(const Block& block, const CellSizes& sizes) {
    m_even |= block.even;
    m_framed |= block.frame;
    // Collected for this block alone at first: inside a block one visible cell opens a track even
    // after hidden ones, whereas a track settled by an earlier block stays as it is.
    std::vector<Track> found;
    for (const Line& line : block.lines) {
        if (goesAcross(line)) {
            found.resize(std::max<size_t>(found.size(), 1), Track::Unknown);
            continue;
        }
        const bool heads = isHeadingLine(line);
        size_t track = 0;
        for (const Cell& cell : line) {
            const double around = block.frame || cell.hidden ? 0 : 2 * gap;
            m_needs.push_back({int(track), cell.span, sizes.width(cell, heads) + around});
            found.resize(std::max(found.size(), track + cell.span), Track::Unknown);
            // Only cells of a single track decide; a wider one doesn't tell which of its tracks is
            // meant.
            if (cell.span == 1 && found[track] != Track::Open)
                found[track] = cell.hidden ? Track::Closed : Track::Open;
            track += cell.span;
        }
    }
    m_tracks.resize(std::max(m_tracks.size(), found.size()), Track::Unknown);
    for (size_t i = 0; i < found.size(); i++)
        if (m_tracks[i] == Track::Unknown) m_tracks[i] = found[i];
}

void Tracks::widen(const Need& need, std::vector<double>& widths) const {
    double missing = need.width;
    int takers = 0;
    for (int i = need.track; i < need.track + need.span; i++) {
        missing -= widths[i];
        takers += m_tracks[i] != Track::Closed;
    }
    if (missing <= 0 || takers == 0) return;
    // Tracks of 30 and 40 under a cell of 101 lack 31; each gets 16, rounded up so that the text
    // surely fits.
    const double share = std::ceil(missing / takers);
    for (int i = need.track; i < need.track + need.span; i++)
        if (m_tracks[i] != Track::Closed) widths[i] += share;
}

void Tracks::fit(double width) {
    // Narrow spans go first, so a wide cell adds only what the single tracks still lack.
    std::stable_sort(m_needs.begin(), m_needs.end(),
                     [](const Need& a, const Need& b) { return a.span < b.span; });
    std::vector<double> widths(m_tracks.size(), 0);
    for (const Need& need : m_needs) widen(need, widths);
    m_edges = {0};
    for (const double each : widths) m_edges.push_back(m_edges.back() + each);
    if (m_even)
        makeEven(width);
    else if (m_framed)
        fill(width);
}

/// Widens the open tracks until they fill the width; none gets narrower.
void Tracks::fill(double width) {
    const auto isOpen = [this](int track) { return left(track + 1) > left(track); };
    int open = 0;
    for (int i = 0; i < count(); i++) open += isOpen(i);
    const double more = open ? (width - this->width()) / open : 0;
    if (more <= 0) return;
    std::vector<double> edges{0};
    for (int i = 0; i < count(); i++) { // a closed track gets exactly nothing
        const double own = left(i + 1) - left(i);
        edges.push_back(edges.back() + (isOpen(i) ? own + more : 0));
    }
    m_edges = std::move(edges);
}

void Tracks::makeEven(double width) {
    if (width <= 0)
        for (const Need& need : m_needs) width = std::max(width, need.width / need.span * count());
    for (int i = 1; i <= count(); i++) m_edges[i] = width * i / count();
}

void Tracks::stretch(double width) {
    double least = 0;
    for (int i = 0; i < count(); i++) least = std::max(least, left(i + 1) - left(i));
    // Tracks of 20 and 40 stretched to 100 become 50 each, as twice 40 fits. Stretched to 72 they
    // keep their proportion and become 24 and 48.
    const bool equal = least * count() <= width;
    const double factor = this->width() > 0 ? width / this->width() : 1;
    for (int i = 1; i <= count(); i++) m_edges[i] = equal ? width * i / count() : m_edges[i] * factor;
}
