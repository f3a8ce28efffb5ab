#pragma once

#include "platform/data/printjob.h"

class QAbstractScrollArea;
class QPainter;

/// The pages of a data window as the printer would print them, one at a time on its control.
class PagePreview {
public:
    explicit PagePreview(QAbstractScrollArea& area) : m_area(area) {}

    bool on = false;
    double scale = 1;

    void contentChanged() { m_old = true; }
    int page(const Layout& layout) const { return count(layout) ? m_page + 1 : 0; } ///< from 1
    int count(const Layout& layout) const;
    void show(const Layout& layout, int page); ///< stops at the ends
    /// Half a window down or up, then on to the next or previous page.
    void scroll(const Layout& layout, bool down);

    void fitScrollBars(const Layout& layout);
    void paint(QPainter& painter, const Layout& layout) const;

private:
    void refresh(const Layout& layout) const;
    QSizeF sheetSize() const;

    QAbstractScrollArea& m_area;
    int m_page = 0;
    mutable bool m_old = true;
    mutable QPageLayout m_paper;
    mutable Layout::Pages m_pages;
};
