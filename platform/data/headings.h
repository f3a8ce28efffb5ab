#pragma once

#include "platform/data/definition.h"

/// The lines that a cell takes in its block; none when a neighbour has taken it in.
struct Extent {
    int first, last;
    bool isNone() const { return last < first; }
    bool isJoined() const { return last > first; }
};

/// Whether all cells of the line are headings: then it stands over columns, not beside fields.
bool isHeadingLine(const Line& line);

/// The extent of each cell of the block, line after line. A blank heading and the one over or under it in the
/// same tracks become one, so that a column without a common heading fills the height of the heading lines.
std::vector<Extent> extentsOf(const Block& block);
