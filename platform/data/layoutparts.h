#pragma once

#include "platform/data/bandplaces.h"

#include <array>

/// What the files of Layout share.
struct Layout::Private {
    std::array<BandPlaces, 3> bands; ///< header, detail, summary
    std::vector<BandPlaces> headers, footers;
    std::vector<double> edges; ///< of the rows' tracks, from the end of the frozen ones
    int frozen = -1;           ///< tracks that stay, in place of the definition's
    std::vector<Place> ofRow;  ///< the last ones asked for, where rows grow

    void place(const CellSizes& sizes, const Definition& definition);
    const BandPlaces& band(BandKind kind, int group) const;
    bool sumsFit(const Layout& layout) const;
};
