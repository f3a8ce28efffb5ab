#pragma once

#include "platform/data/paperpages.h"

#include <optional>

class QAbstractScrollArea;
class QPainter;

/// The pages of a data window as the printer would print them, one under the other on its control: the
/// scroll bar and the wheel go through all of them.
class PagePreview {
public:
    PagePreview(QAbstractScrollArea& area, const DataStore& store) : m_area(area), m_store(store) {}

    bool on = false;
    double scale = 1;

    void contentChanged() { m_old = true; }
    int page() const; ///< the page at the top of the window, from 1; 0 = none
    int count() const { return pages().count(); }
    void show(int page); ///< stops at the ends
    /// Arrows scroll, Page Up and Page Down by half a window, Home and End lead to the first and last page.
    bool takeKey(int key);

    void fitScrollBars();
    void paint(QPainter& painter) const;

private:
    const PaperPages& pages() const;
    /// Where each sheet lies, from the corner of the first one's border.
    std::vector<QRectF> sheets() const;

    QAbstractScrollArea& m_area;
    const DataStore& m_store;
    double m_fitted = 1; ///< the scale for which the scroll bars were set last
    mutable bool m_old = true;
    mutable std::optional<PaperPages> m_pages;
};
