#pragma once

#include "platform/data/blockplacer.h"

/// The places of a band's cells, and how they move where a row's texts need more lines.
class BandPlaces {
public:
    explicit BandPlaces(const Measure& measure = {}) : m_measure(measure) {}

    /// Puts a block under the blocks added before.
    void add(const BlockPlacer& block);

    const std::vector<Place>& places() const { return m_places; }
    double width() const { return m_width; }
    double height() const { return m_lineBottoms.empty() ? 0 : m_lineBottoms.back(); }

    bool grows() const { return !m_growing.empty(); }
    double heightIn(const DataStore& store, const RowRef& row) const;
    std::vector<Place> placesIn(const DataStore& store, const RowRef& row) const;

private:
    /// What the lines need in addition to their usual height.
    std::vector<double> growth(const DataStore& store, const RowRef& row) const;
    int lineAt(double y) const;

    Measure m_measure;
    std::vector<Place> m_places;
    std::vector<int> m_growing; ///< places whose texts can need more lines
    std::vector<double> m_lineBottoms;
    double m_width = 0;
};
