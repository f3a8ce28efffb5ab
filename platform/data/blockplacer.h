#pragma once

#include "platform/data/headings.h"
#include "platform/data/layout.h"
#include "platform/data/tracks.h"

/// How a block stands to the rows, and so what happens when the user scrolls across.
struct BesideRows {
    bool listed = false;   ///< the block stands in the tracks of the rows
    int frozen = 0;        ///< so many of the rows' tracks stay
    double width = 0;      ///< of all tracks of the rows
    bool textsStay = true; ///< texts across all tracks stay, too
};

/// Puts the cells of one block into its tracks and lines.
class BlockPlacer {
public:
    BlockPlacer(const Block& block, const Tracks& tracks, const CellSizes& sizes, const BesideRows& rows);

    std::vector<Place> places;   ///< of all cells, line after line; then blanks behind cut ones
    std::vector<double> bottoms; ///< of the lines

private:
    Place placeOf(const Cell& cell, int track, const Line& line) const;
    void putAcross(Place& place) const;
    double textWidth() const;
    double height(const Place& place) const;
    void measureLines();
    void putDown(Place& place, const Extent& extent) const;
    void continueBehindFrozen();

    const Block& m_block;
    const Tracks& m_tracks;
    const CellSizes& m_sizes;
    const BesideRows m_rows;
    const double m_around;    ///< room over and under a cell
    const double m_textWidth; ///< of texts alone in their line
    const std::vector<Extent> m_extents;
};
