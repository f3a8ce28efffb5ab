#pragma once

#include "platform/data/face.h"

/// How much room a layout gives its cells: the screen's way, or as a page on paper wants it.
struct Measure {
    double width = 0; ///< to fill; 0: as wide as the cells need
    double box = 0;   ///< least height of a field
    double over = 3;  ///< free room over and under a text
    double beside = 4;
    bool whole = false; ///< a text that is too long for its cell breaks instead of being cut

    double height(const Face& face, int lines) const { return lines * face.lineHeight + 2 * over; }
};
