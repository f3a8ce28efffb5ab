#pragma once

#include "platform/data/cellsizes.h"

/// The column tracks that the lines of one or several blocks share: wide enough for their cells.
class Tracks {
public:
    /// The first block that has cells of its own in a track decides whether it is hidden.
    void add(const Block& block, const CellSizes& sizes);
    /// Sets the widths once all blocks are in. Tracks with lines around them fill `width`, if there is one.
    void fit(double width = 0);
    void stretch(double width); ///< after fit(): equal widths where the texts allow it

    int count() const { return int(m_edges.size()) - 1; }
    double left(int track) const { return m_edges[std::min(track, count())]; }
    double width() const { return m_edges.back(); }

private:
    struct Need {
        int track, span;
        double width;
    };
    enum class Track : char { Unknown, Open, Closed };
    void widen(const Need& need, std::vector<double>& widths) const;
    void fill(double width);
    void makeEven(double width);

    std::vector<Need> m_needs;
    std::vector<double> m_edges = {0};
    std::vector<Track> m_tracks;
    bool m_even = false, m_framed = false;
};

/// A text alone in its line goes across all tracks.
inline bool goesAcross(const Line& line) {
    return line.size() == 1 && line[0].column.isEmpty() && line[0].span == 1;
}
