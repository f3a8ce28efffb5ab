#include "platform/data/layoutparts.h"

#include <algorithm>

constexpr double smallestScale = 0.5; ///< a smaller print can't be read
constexpr double smallestPaper = 100; ///< a printer without paper must not make endless pages

namespace {

struct Part {
    double left, right;
};

/// Parts of about equal width for tracks that are too wide for one page. `edges` begin with the end of the
/// frozen tracks, which stand on every part.
std::vector<Part> partsOf(const std::vector<double>& edges, double room) {
    const double frozen = edges.front(), width = edges.back() - frozen;
    const double each = std::max(room - frozen, room / 4);
    const int count = frozen + width <= room ? 1 : int(std::ceil(width / each));
    std::vector<Part> parts;
    double left = frozen;
    for (int i = 1; i < count; i++) {
        const double aim = frozen + width * i / count;
        const double cut = *std::min_element(edges.begin(), edges.end(), [aim](double a, double b) {
            return std::abs(a - aim) < std::abs(b - aim);
        });
        if (cut <= left) continue;
        parts.push_back({left, cut});
        left = cut;
    }
    if (left < edges.back() || parts.empty()) parts.push_back({left, edges.back()});
    return parts;
}

/// The blank row for the next entry isn't part of a list.
int printedStrips(const Layout& layout) {
    const std::vector<Strip>& strips = layout.strips();
    const Definition& definition = layout.store().definition();
    const bool isPlainList = !definition.pagePerRow && definition.groups.empty();
    const bool endsInEntry = !strips.empty() && layout.store().isEntryRow(strips.back().row);
    return int(strips.size()) - (isPlainList && endsInEntry);
}

/// Fills pages with strips; `room` is their height.
class PageCutter {
public:
    PageCutter(const Layout& layout, double room)
        : m_layout(layout), m_strips(layout.strips()), m_count(printedStrips(layout)), m_room(room + 0.01) {
    } // what was shrunk to fit does fit

    std::vector<Layout::Page> cut();

private:
    bool mayBreakBefore(int strip) const;
    bool mustBreakBefore(int strip) const;
    int endOfChunk(int strip) const;
    double heightOf(int first, int end) const;
    double headings(int strip) const;
    int cutHighChunk(int strip);
    double cutHighStrip(int strip, double room);

    const Layout& m_layout;
    const std::vector<Strip>& m_strips;
    const int m_count;
    const double m_room;
    double m_used = 0; ///< of the last page's room
    std::vector<Layout::Page> m_pages;
};

/// A group's heading stays with its first row, its sum with the last one.
bool PageCutter::mayBreakBefore(int strip) const {
    return m_strips[strip].band != BandKind::GroupFooter &&
           (strip == 0 || m_strips[strip - 1].band != BandKind::GroupHeader);
}

bool PageCutter::mustBreakBefore(int strip) const {
    const Definition& definition = m_layout.store().definition();
    if (definition.pagePerRow) return m_strips[strip].row != m_strips[strip - 1].row;
    for (; m_strips[strip].band == BandKind::GroupHeader; strip++)
        if (definition.groups[m_strips[strip].group].newPage) return true;
    return false;
}

int PageCutter::endOfChunk(int strip) const {
    do strip++;
    while (strip < m_count && !mayBreakBefore(strip));
    return strip;
}

double PageCutter::heightOf(int first, int end) const {
    return m_strips[end - 1].y + m_strips[end - 1].height - m_strips[first].y;
}

double PageCutter::headings(int strip) const {
    double height = m_layout.strip(BandKind::Header, m_strips[strip].row).height;
    for (const Strip* heading : m_layout.headingsOver(strip)) height += heading->height;
    return height;
}

/// The strips of a chunk that fit, or one that fits nowhere on several pages. Returns what comes next.
int PageCutter::cutHighChunk(int strip) {
    const double headings = this->headings(strip), room = std::max(m_room - headings, m_room / 4);
    const int end = endOfChunk(strip);
    int next = strip;
    while (next < end && heightOf(strip, next + 1) <= room) next++;
    if (next == strip) {
        m_used = headings + cutHighStrip(strip, room);
        return strip + 1;
    }
    m_used = headings + heightOf(strip, next);
    m_pages.push_back({strip, next - 1});
    return next;
}

/// Between its lines. Returns the height of the last part.
double PageCutter::cutHighStrip(int strip, double room) {
    const std::vector<Place>& places = m_layout.places(m_strips[strip]);
    const double height = m_strips[strip].height;
    double top = 0;
    while (height - top > room) {
        double cut = top;
        for (const Place& place : places)
            if (const double y = place.rect.top(); y <= top + room) cut = std::max(cut, y);
        if (cut == top) cut = top + room;
        m_pages.push_back({.firstStrip = strip, .lastStrip = strip, .top = top, .bottom = cut});
        top = cut;
    }
    m_pages.push_back({.firstStrip = strip, .lastStrip = strip, .top = top, .bottom = height});
    return height - top;
}

std::vector<Layout::Page> PageCutter::cut() {
    if (m_count == 0) return {{.firstStrip = 0, .lastStrip = -1}};
    const double summary = m_layout.strip(BandKind::Summary).height;
    for (int next = 0; next < m_count;) {
        const int first = next;
        m_used = headings(first);
        for (int end; next < m_count; next = end) {
            end = endOfChunk(next);
            const double height = heightOf(next, end), behind = end == m_count ? summary : 0;
            if (next > first && (mustBreakBefore(next) || m_used + height + behind > m_room)) break;
            m_used += height;
        }
        if (m_used > m_room)
            next = cutHighChunk(first);
        else
            m_pages.push_back({first, next - 1});
    }
    if (summary > 0) {
        if (m_used + summary > m_room) m_pages.push_back({.firstStrip = m_count, .lastStrip = m_count - 1});
        m_pages.back().summary = true;
    }
    return m_pages;
}

} // namespace

std::vector<const Strip*> Layout::headingsOver(int strip) const {
    std::vector<const Strip*> headings;
    if (strip <= 0 || strip >= int(m_strips.size())) return headings;
    const Strip& first = m_strips[strip];
    const int level = first.band == BandKind::GroupHeader ? first.group : int(d->headers.size());
    for (int group = 0; group < level; group++) {
        if (bandHeight(BandKind::GroupHeader, group) <= 0) continue;
        int heading = strip - 1;
        while (m_strips[heading].band != BandKind::GroupHeader || m_strips[heading].group != group) heading--;
        headings.push_back(&m_strips[heading]);
    }
    return headings;
}

/// A form that is a little too high for the paper shrinks, too.
static double scaleToHeight(const Layout& layout, double height) {
    double needed = layout.bandHeight(BandKind::Header) + layout.bandHeight(BandKind::Detail);
    if (layout.store().definition().pagePerRow) needed += layout.bandHeight(BandKind::Summary);
    const double scale = needed > 0 ? height / needed : 1;
    return scale < smallestScale ? 1 : std::min(scale, 1.);
}

Layout::Pages Layout::pages(const QSizeF& paper) const {
    const double width = std::max(paper.width(), smallestPaper),
                 height = std::max(paper.height() - footHeight(width), smallestPaper);
    const std::vector<Part> parts = partsOf(d->edges, width / smallestScale);
    double widest = this->width() > rowsWidth() ? this->width() : 1;
    for (const Part& part : parts) widest = std::max(widest, frozenWidth() + part.right - part.left);
    Pages result{.pages = {}, .scale = std::min(scaleToHeight(*this, height), width / widest)};
    for (Page page : PageCutter(*this, height / result.scale).cut())
        for (const Part& part : parts) {
            page.left = part.left;
            page.right = part.right;
            result.pages.push_back(page);
        }
    return result;
}
