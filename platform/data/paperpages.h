#pragma once

#include "platform/data/datastore.h"

#include <QPageLayout>

class QPainter;

/// The pages of a data window as they print: alike in the preview, on a printer and in a PDF. They show the
/// store's rows of now and must not outlive them. A record form without rows has no page.
class PaperPages {
public:
    /// `printerPage`: for definitions that leave the paper to the clerk.
    PaperPages(const DataStore& store, const QPageLayout& printerPage);

    int count() const { return int(m_pages.size()); }
    const QPageLayout& paper(int page) const { return m_pages[page].paper; } ///< pages count from 0
    void paint(QPainter& painter, int page) const; ///< in layout units from the corner inside the margins

private:
    struct Page {
        QPageLayout paper;
        std::function<void(QPainter&)> paint;
    };
    void add(const DataStore& store, const QPageLayout& printerPage);

    std::vector<Page> m_pages;
};

/// The page on which a definition prints.
QPageLayout pageLayout(const Definition& definition, const QPageLayout& printerPage);
