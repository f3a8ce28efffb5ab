#pragma once

#include "platform/data/paperpages.h"

#include <optional>

class QAbstractScrollArea;
class QPainter;

/// The pages of a data window as the printer would print them, one at a time on its control.
class PagePreview {
public:
    PagePreview(QAbstractScrollArea& area, const DataStore& store) : m_area(area), m_store(store) {}

    bool on = false;
    double scale = 1;

    void contentChanged() { m_old = true; }
    int page() const { return count() ? m_page + 1 : 0; } ///< from 1
    int count() const { return pages().count(); }
    void show(int page); ///< stops at the ends
    /// Half a window down or up, then on to the next or previous page.
    void scroll(bool down);

    void fitScrollBars();
    void paint(QPainter& painter) const;

private:
    const PaperPages& pages() const;
    QSizeF sheetSize() const;

    QAbstractScrollArea& m_area;
    const DataStore& m_store;
    int m_page = 0;
    mutable bool m_old = true;
    mutable std::optional<PaperPages> m_pages;
};
