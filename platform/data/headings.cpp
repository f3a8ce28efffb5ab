/*
 * Finds out how many lines of a block each heading reaches over. extentsOf() walks through the
 * lines, counts tracks from the left and compares the headings of a line with those directly
 * above. The result has one entry for each cell, in reading order, so a cell that was taken in
 * keeps an entry with an empty extent.
 */
#include "platform/data/headings.h"

#include <algorithm>

// A line without cells counts as a heading line too.
bool isHeadingLine(const Line& line) {
    return std::all_of(line.begin(), line.end(), [](const Cell& cell) { return cell.look == Look::Head; });
}

static bool isBlank(const Cell& cell) { return cell.text.isEmpty() && cell.column.isEmpty() && !cell.value; }

namespace {

struct Heading {
    int track, span;
    size_t cell; ///< its place in the result
    bool blank, overColumns;
};

} // namespace

std::vector<Extent> extentsOf(const Block& block) {
    std::vector<Extent> extents;
    std::vector<Heading> above, here;
    for (int i = 0; i < int(block.lines.size()); i++) {
        const bool overColumns = isHeadingLine(block.lines[i]);
        int track = 0;
        for (const Cell& cell : block.lines[i]) {
            extents.push_back({i, i});
            if (cell.look == Look::Head && !cell.hidden) {
                Heading heading{track, cell.span, extents.size() - 1, isBlank(cell), overColumns};
                const auto over = std::find_if(above.begin(), above.end(), [&](const Heading& other) {
                    return other.track == track && other.span == cell.span &&
                           other.overColumns == overColumns;
                });
                if (over != above.end() && heading.blank) {
                    extents[over->cell].last = i;
                    extents.back() = {i, i - 1};
                    heading = *over;
                } else if (over != above.end() && over->blank && overColumns) {
                    extents.back().first = extents[over->cell].first;
                    extents[over->cell] = {i, i - 1};
                }
                here.push_back(heading);
            }
            // Hidden cells and those that are no headings take up their tracks as well.
            track += cell.span;
        }
        above = std::move(here);
        here.clear();
    }
    return extents;
}
