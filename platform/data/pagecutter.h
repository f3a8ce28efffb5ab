#pragma once

#include "platform/data/layout.h"

/// Fills pages with strips; `room` is their height. The first page can have less.
class PageCutter {
public:
    PageCutter(const Layout& layout, double room, double firstRoom);

    std::vector<Layout::Page> cut();
    double used() const { return m_used; } ///< how much of the last page's room is taken

private:
    bool mayBreakBefore(int strip) const;
    bool mustBreakBefore(int strip) const;
    int endOfChunk(int strip) const;
    double heightOf(int first, int end) const;
    double headings(int strip) const;
    double room() const { return m_pages.empty() ? m_firstRoom : m_room; } ///< of the next page
    int cutHighChunk(int strip);
    void cutHighStrip(int strip);

    const Layout& m_layout;
    const std::vector<Strip>& m_strips;
    const int m_count;
    const double m_room, m_firstRoom;
    double m_used = 0;
    std::vector<Layout::Page> m_pages;
};
