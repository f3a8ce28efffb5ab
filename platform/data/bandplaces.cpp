/*
 * Stacks placed blocks into one band and moves its cells down for a row whose texts need more
 * lines. add() fixes the usual places; growth() then measures the growing cells for one row, and
 * both heightIn() and placesIn() build on its result, so that height and positions agree.
 */
#include "platform/data/bandplaces.h"

#include "platform/data/celltext.h"

#include <algorithm>
#include <numeric>

constexpr double blockGap = 6;

void BandPlaces::add(const BlockPlacer& block) {
    const double top = m_lineBottoms.empty() ? 0 : height() + blockGap;
    for (double bottom : block.bottoms) m_lineBottoms.push_back(top + bottom);
    for (Place place : block.places) {
        place.rect.translate(0, top);
        m_width = std::max(m_width, place.rect.right());
        if (place.grows) m_growing.push_back(int(m_places.size()));
        m_places.push_back(place);
    }
}

int BandPlaces::lineAt(double y) const {
    return int(std::upper_bound(m_lineBottoms.begin(), m_lineBottoms.end(), y) - m_lineBottoms.begin());
}

std::vector<double> BandPlaces::growth(const DataStore& store, const RowRef& row) const {
    std::vector<double> growth(m_lineBottoms.size(), 0);
    for (int index : m_growing) {
        const Place& place = m_places[index];
        const auto [text, isNumber] = cellText(store, *place.cell, place.column, row);
        if (isNumber) continue; // a number never breaks
        const int lines = int(place.face->lines(text, place.rect.width() - 2 * m_measure.beside).size());
        // The neediest cell decides for its line; starting from 0, a line never shrinks.
        double& most = growth[lineAt(place.rect.center().y())];
        most = std::max(most, m_measure.height(*place.face, lines) - place.rect.height());
    }
    return growth;
}

double BandPlaces::heightIn(const DataStore& store, const RowRef& row) const {
    if (!grows()) return height();
    const std::vector<double> growth = this->growth(store, row);
    return std::accumulate(growth.begin(), growth.end(), height());
}

std::vector<Place> BandPlaces::placesIn(const DataStore& store, const RowRef& row) const {
    const std::vector<double> growth = this->growth(store, row);
    // Entry i is the growth of all lines above line i: growths 0, 10 and 5 give 0, 0, 10 and 15.
    std::vector<double> moved{0};
    for (double more : growth) moved.push_back(moved.back() + more);
    std::vector<Place> places = m_places;
    for (Place& place : places) {
        const QRectF& rect = place.rect;
        if (rect.isEmpty()) continue;
        const int first = lineAt(rect.top()), last = lineAt(rect.bottom() - 1);
        const bool stretches = place.framed || place.grows;
        // Entry last + 1 includes the growth of the cell's own lines; other cells move without
        // stretching.
        place.rect.adjust(0, moved[first], 0, moved[stretches ? last + 1 : first]);
    }
    return places;
}
