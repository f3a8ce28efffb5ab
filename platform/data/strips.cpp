/*
 * Stacks the bands of all rows into strips from top to bottom and finds strips by height or by
 * row. flow() builds m_strips in ascending order of y and of row, and the searches rely on both.
 * After a changed item, itemChanged() decides whether the strips can stay or everything must be
 * laid out again.
 */
#include "platform/data/celltext.h"
#include "platform/data/layoutparts.h"

#include <algorithm>

namespace {

/// Where groups begin: for each row the outermost group that starts with it, or the number of groups.
class GroupStarts {
public:
    explicit GroupStarts(const DataStore& store) : m_groups(int(store.definition().groups.size())) {
        const int rows = store.rowCount();
        m_starts.assign(rows + 2, char(m_groups));
        if (m_groups == 0) return;
        // Rows count from 1. The first row opens all groups, and the entry behind the last row
        // closes them all; it also stops lastRow().
        m_starts[1] = m_starts[rows + 1] = 0;
        // Goes from the innermost group outwards, so that the outermost one has the last word: if
        // groups 0 and 1 both change in row 5, the entry ends as 0.
        for (int group = m_groups - 1; group >= 0; group--)
            for (const QString& name : store.definition().groups[group].columns)
                if (const int column = store.definition().columnIndex(name); column >= 0)
                    for (int row = 2; row <= rows; row++)
                        if (store.item(row, column + 1) != store.item(row - 1, column + 1))
                            m_starts[row] = char(group);
    }

    int startingWith(int row) const { return m_starts[row]; }
    int lastRow(int group, int row) const {
        while (m_starts[row + 1] > group) row++;
        return row;
    }

private:
    int m_groups;
    std::vector<char> m_starts;
};

} // namespace

void Layout::flow() {
    m_strips.clear();
    double y = 0;
    const auto add = [&](Strip strip) {
        strip.height = d->band(strip.band, strip.group).heightIn(m_store, rowOf(strip));
        // Empty bands leave no strip, so y grows strictly from strip to strip.
        if (strip.height <= 0) return;
        strip.y = y;
        y += strip.height;
        m_strips.push_back(strip);
    };

    const int rows = m_store.rowCount(), groups = int(d->headers.size());
    const GroupStarts starts(m_store);
    std::vector<int> first(groups, 1);
    m_strips.reserve(rows);
    for (int row = 1; row <= rows; row++) {
        for (int group = starts.startingWith(row); group < groups; group++) {
            first[group] = row;
            add({BandKind::GroupHeader, group, row, row, starts.lastRow(group, row)});
        }
        add({BandKind::Detail, 0, row, 1, rows});
        // Footers close from the inside out. If the next row starts group 0 of two, the footers of
        // group 1 and then of group 0 follow here, each reaching back to its group's first row.
        for (int group = groups - 1; group >= starts.startingWith(row + 1); group--)
            add({BandKind::GroupFooter, group, row, first[group], row});
    }
}

double Layout::height() const { return m_strips.empty() ? 0 : m_strips.back().y + m_strips.back().height; }

int Layout::stripAt(double y) const {
    if (y < 0 || y >= height()) return -1;
    // Finds the first strip that begins below y and steps back one. With heights 20 and 30, y = 20
    // already belongs to strip 1.
    const auto next = std::upper_bound(m_strips.begin(), m_strips.end(), y,
                                       [](double y, const Strip& strip) { return y < strip.y; });
    return int(next - m_strips.begin()) - 1;
}

int Layout::stripOfRow(int row) const {
    auto strip = std::lower_bound(m_strips.begin(), m_strips.end(), row,
                                  [](const Strip& strip, int row) { return strip.row < row; });
    while (strip != m_strips.end() && strip->row == row && strip->band != BandKind::Detail) strip++;
    return strip == m_strips.end() || strip->row != row ? -1 : int(strip - m_strips.begin());
}

bool Layout::Private::sumsFit(const Layout& layout) const {
    const DataStore& store = layout.store();
    // Every band is measured with the range of all rows, group bands included, so one pass does
    // for all groups.
    const RowRef all(store, 1, 1, store.rowCount());
    const auto fit = [&](const BandPlaces& band) {
        return std::all_of(band.places().begin(), band.places().end(), [&](const Place& place) {
            const Cell& cell = *place.cell;
            if (!cell.value || cell.hidden) return true;
            const CellText content = cellText(store, cell, -1, all);
            return !content.isNumber ||
                   place.face->width(content.text) <= place.rect.width() - 2 * layout.measure().beside;
        });
    };
    return fit(bands[0]) && (store.rowCount() > 1 || fit(bands[1])) && fit(bands[2]) &&
           std::all_of(headers.begin(), headers.end(), fit) &&
           std::all_of(footers.begin(), footers.end(), fit);
}

bool Layout::itemChanged(int row) {
    const int index = stripOfRow(row);
    if (index < 0) return false;
    const Strip& strip = m_strips[index];
    const bool sameHeight = d->band(strip.band, 0).heightIn(m_store, rowOf(strip)) == strip.height;
    // With groups, each change leads to a new layout, since it could move the place where a group
    // begins.
    const bool sameGroups = d->headers.empty();
    if (sameHeight && sameGroups && d->sumsFit(*this)) return false;
    definitionChanged();
    return true;
}
