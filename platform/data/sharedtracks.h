#pragma once

#include "platform/data/tracks.h"

#include <deque>

/// The tracks of every block of a definition; headings and sums next to the rows share theirs with them.
class SharedTracks {
public:
    SharedTracks(const Definition& definition, const CellSizes& sizes);

    const Tracks& of(const Block& block) const { return *m_tracksOf[&block]; }
    const Tracks& ofRows() const { return m_all.front(); }

private:
    void use(const Block& block, Tracks& tracks);

    const CellSizes& m_sizes;
    std::deque<Tracks> m_all;
    QHash<const Block*, Tracks*> m_tracksOf;
};
