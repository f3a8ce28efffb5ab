/*
 * Divides the strips of a layout among pages. cut() fills a page with chunks, which are runs of
 * strips that belong together, until the next one has no room or has to start a page. A chunk too
 * high for a page goes to cutHighChunk(), and a single strip too high for it to cutHighStrip().
 * They leave the height taken on the last page in m_used, by which cut() decides at the end
 * whether the summary still fits there.
 */
#include "platform/data/pagecutter.h"

#include <algorithm>

constexpr double tolerance = 0.01; ///< a list that was shrunk to fit isn't cut for a rounding error

/// How many strips are printed: the blank row for the next entry isn't part of a list.
static int printedStrips(const Layout& layout) {
    const std::vector<Strip>& strips = layout.strips();
    const Definition& definition = layout.store().definition();
    const bool isPlainList = !definition.pagePerRow && definition.groups.empty();
    const bool endsInEntry = !strips.empty() && layout.store().isEntryRow(strips.back().row);
    // The condition counts as 1 when it is true, which drops the last strip.
    return int(strips.size()) - (isPlainList && endsInEntry);
}

PageCutter::PageCutter(const Layout& layout, double room, double firstRoom)
    : m_layout(layout), m_strips(layout.strips()), m_count(printedStrips(layout)), m_room(room + tolerance),
      m_firstRoom(firstRoom + tolerance) {}

/// A group's heading stays with its first row, its sum with the last one.
bool PageCutter::mayBreakBefore(int strip) const {
    // With heading, row, row, sum, a page may begin at the heading or the second row, but not at
    // the first row or the sum. Of several headings in a row only the first may begin a page.
    return m_strips[strip].band != BandKind::GroupFooter &&
           (strip == 0 || m_strips[strip - 1].band != BandKind::GroupHeader);
}

// Needs a strip before this one. Headings that follow each other are looked through together, so
// an inner group that wants a new page takes the outer headings along; the search relies on a
// strip of another kind behind them.
bool PageCutter::mustBreakBefore(int strip) const {
    const Definition& definition = m_layout.store().definition();
    if (definition.pagePerRow) return m_strips[strip].row != m_strips[strip - 1].row;
    for (; m_strips[strip].band == BandKind::GroupHeader; strip++)
        if (definition.groups[m_strips[strip].group].newPage) return true;
    return false;
}

// Returns the strip behind the chunk. It moves on by at least one, on which the loops of the
// callers depend.
int PageCutter::endOfChunk(int strip) const {
    do strip++;
    while (strip < m_count && !mayBreakBefore(strip));
    return strip;
}

double PageCutter::heightOf(int first, int end) const {
    return m_strips[end - 1].y + m_strips[end - 1].height - m_strips[first].y;
}

// The height that a page beginning with this strip loses to the header and to headings repeated
// from the page before.
double PageCutter::headings(int strip) const {
    double height = m_layout.strip(BandKind::Header, m_strips[strip].row).height;
    for (const Strip* heading : m_layout.headingsOver(strip)) height += heading->height;
    return height;
}

/// Puts as many strips of a chunk on a page as fit there, or cuts one that fits nowhere over several pages.
/// Returns the strip that comes next.
int PageCutter::cutHighChunk(int strip) {
    // A quarter of a page is granted even under very high headings, so that the cutting gets on:
    // with a room of 800 and headings of 700, strips get 200 instead of 100.
    const double headings = this->headings(strip), room = std::max(this->room() - headings, m_room / 4);
    const int end = endOfChunk(strip);
    int next = strip;
    while (next < end && heightOf(strip, next + 1) <= room) next++;
    if (next == strip) {
        cutHighStrip(strip);
        return strip + 1;
    }
    m_used = headings + heightOf(strip, next);
    m_pages.push_back({strip, next - 1});
    return next;
}

/// Where a page can end within a high strip: the tops of its lines, but not right behind a heading.
static std::vector<double> linesOf(const std::vector<Place>& places) {
    std::vector<double> tops, closed;
    for (const Place& place : places) {
        if (place.rect.isEmpty()) continue;
        tops.push_back(place.rect.top());
        const Look look = place.cell->look;
        const bool isHeading = place.heads || (place.spans && (look == Look::Head || look == Look::Title));
        if (isHeading) closed.push_back(place.rect.bottom());
    }
    std::ranges::sort(tops);
    const auto isOpen = [&](double y) {
        const auto crosses = [y](const Place& place) {
            return !place.rect.isEmpty() && place.rect.top() < y - 1 && place.rect.bottom() > y + 1;
        };
        // A heading that ends at 40 forbids cuts from 39 up to just before 52.
        const auto isBehind = [y](double heading) { return heading <= y + 1 && heading > y - 12; };
        return std::ranges::none_of(places, crosses) && std::ranges::none_of(closed, isBehind);
    };
    std::vector<double> lines;
    // The tops are sorted, so comparing with the last line kept also drops equal ones.
    for (const double top : tops)
        if ((lines.empty() || top > lines.back()) && isOpen(top)) lines.push_back(top);
    return lines;
}

void PageCutter::cutHighStrip(int strip) {
    const double height = m_strips[strip].height, headings = this->headings(strip);
    const std::vector<double> lines = linesOf(m_layout.places(m_strips[strip]));
    double top = 0;
    const auto add = [&](double bottom) {
        m_pages.push_back({.firstStrip = strip, .lastStrip = strip, .top = top, .bottom = bottom});
        m_used = headings + bottom - top;
        top = bottom;
    };
    for (;;) {
        // The room is asked for anew in each round, since a page has been added in between.
        const double end = top + std::max(room() - headings, m_room / 4);
        if (height <= end) return add(height);
        const auto next = std::ranges::upper_bound(lines, end);
        // Cuts at the last line that still fits: with lines at 0, 100 and 210 and an end of 200,
        // that is 100. If no line lies between top and end, the cut goes straight through at the
        // end.
        add(next != lines.begin() && *(next - 1) > top ? *(next - 1) : end);
    }
}

std::vector<Layout::Page> PageCutter::cut() {
    if (m_count == 0) {
        m_used = m_layout.strip(BandKind::Header).height;
        m_pages.push_back({.firstStrip = 0, .lastStrip = -1});
    }
    const double summary = m_layout.strip(BandKind::Summary).height;
    double room = this->room();
    for (int next = 0; next < m_count;) {
        const int first = next;
        m_used = headings(first);
        room = this->room();
        for (int end; next < m_count; next = end) {
            end = endOfChunk(next);
            // The last chunk must leave room for the summary, or it moves on with it. With 600 of
            // 700 used, a chunk of 50 would fit, but not with a summary of 80 behind it.
            const double height = heightOf(next, end), behind = end == m_count ? summary : 0;
            // The first chunk of a page is taken without a test, so each round gets on.
            if (next > first && (mustBreakBefore(next) || m_used + height + behind > room)) break;
            m_used += height;
        }
        // Only a first chunk can get here too high, since further ones were tested. Its strips are
        // handed out again from the first.
        if (m_used > room)
            next = cutHighChunk(first);
        else
            m_pages.push_back({first, next - 1});
    }
    if (summary > 0) {
        // Reached when the last chunk was too high to leave room, or when there are no rows. The
        // new page holds the header and the summary but no strips.
        if (m_used + summary > (m_pages.size() > 1 ? m_room : room)) {
            m_pages.push_back({.firstStrip = m_count, .lastStrip = m_count - 1});
            m_used = m_layout.strip(BandKind::Header).height;
        }
        m_pages.back().summary = true;
        m_used += summary;
    }
    return m_pages;
}
