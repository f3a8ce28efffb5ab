#include "platform/data/layoutparts.h"
#include "platform/data/pagecutter.h"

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

/// The scale at which a form fits that is a little too high for the paper; 1 when it would get too small.
static double scaleToHeight(const Layout& layout, double height) {
    double needed = layout.bandHeight(BandKind::Detail);
    if (layout.store().definition().pagePerRow) {
        for (const Strip& strip : layout.strips()) needed = std::max(needed, strip.height);
        needed += layout.bandHeight(BandKind::Summary);
    }
    needed += layout.bandHeight(BandKind::Header);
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
    for (Page page : PageCutter(*this, height / result.scale, height / result.scale).cut())
        for (const Part& part : parts) {
            page.left = part.left;
            page.right = part.right;
            result.pages.push_back(page);
        }
    return result;
}
