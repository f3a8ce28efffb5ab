#pragma once

#include "platform/data/layout.h"

#include <deque>

class QPainter;

/// The sheets of a page made of parts: its own rows on top of each, its foot below, and the parts between
/// them one under the other. A table that fits on a sheet isn't cut; forms go on where there is room.
class ComposedPage {
public:
    ComposedPage(const DataStore& store, const QSizeF& paper);

    int count() const { return int(m_sheets.size()); }
    void paint(QPainter& painter, int sheet) const;

private:
    /// What a sheet shows of a part.
    struct Piece {
        const Layout* layout;
        double scale, y;
        Layout::Page rows;
        int emptyLines = 0;
    };
    void startSheet();
    void add(const DataStore& part);
    void put(const Layout& layout, double scale, Layout::Page rows);
    void fillSheet(const Layout& layout, double scale);
    double free() const { return m_room - m_used; }

    const QSizeF m_paper;
    const Layout m_own;
    const double m_top, m_room; ///< room for the parts, between head and foot
    double m_used = 0;          ///< how much of it the last sheet has used
    std::deque<Layout> m_parts;
    std::vector<std::vector<Piece>> m_sheets;
};

/// How the definition's cells are set on paper; `width`: see Measure.
Measure paperMeasure(const Definition& definition, double width = 0);
