/*
 * Turns a store into a flat list of pages, each with its paper and a function that paints it.
 * add() has three ways: parts that have parts themselves are added one by one, plain parts become
 * composed pages, and a store without parts is laid out as a list or form. The work of painting
 * waits until paint() is called.
 */
#include "platform/data/paperpages.h"

#include "platform/data/composedpage.h"
#include "platform/data/paintpage.h"

#include <QPainter>

// Millimetres. Forms are kept in binders: their left edge, upright or turned, has room for the holes.
constexpr double margin = 10, bindingMargin = 17;

QPageLayout pageLayout(const Definition& definition, const QPageLayout& printerPage) {
    const bool isTurned = definition.paper == Paper::Landscape;
    QPageLayout page = printerPage;
    if (definition.paper != Paper::Printer)
        page = QPageLayout(QPageSize(QPageSize::A4),
                           isTurned ? QPageLayout::Landscape : QPageLayout::Portrait, {});
    // The order matters: setMargins() reads its numbers in the current unit and refuses margins
    // below the minimum. With a printer's minimum of 12 mm, the 10 mm set here would not be taken.
    page.setUnits(QPageLayout::Millimeter);
    page.setMinimumMargins({});
    page.setMargins(isTurned ? QMarginsF(margin, bindingMargin, margin, margin)
                             : QMarginsF(bindingMargin, margin, margin, margin));
    return page;
}

/// The room inside the margins, in layout units.
static QSizeF sizeOf(const QPageLayout& page) { return page.paintRect(QPageLayout::Inch).size() * 96; }

PaperPages::PaperPages(const DataStore& store, const QPageLayout& printerPage) { add(store, printerPage); }

void PaperPages::add(const DataStore& store, const QPageLayout& printerPage) {
    const auto& parts = store.parts();
    if (std::ranges::any_of(parts, [](const auto& part) { return !part->parts().empty(); })) {
        for (const auto& part : parts) add(*part, printerPage);
        return;
    }
    if (parts.empty() && store.definition().pagePerRow && store.rowCount() == 0) return;
    const QPageLayout paper = pageLayout(store.definition(), printerPage);
    // At 96 units to the inch, upright A4 with 27 mm of side margins is about 692 units wide.
    const QSizeF size = sizeOf(paper);
    if (!parts.empty()) {
        const auto page = std::make_shared<ComposedPage>(store, size);
        // Each function holds a share of the composed page, which lives as long as one of them
        // does.
        for (int i = 0; i < page->count(); i++)
            m_pages.push_back({paper, [page, i](QPainter& painter) { page->paint(painter, i); }});
        return;
    }
    const bool isPage = store.definition().dense || store.definition().box > 0;
    const auto layout = std::make_shared<Layout>(store, paperFont(),
                                                 paperMeasure(store.definition(), isPage ? size.width() : 0));
    // Layout and pages are shared by the functions below, which run after this method has
    // returned.
    const auto pages = std::make_shared<Layout::Pages>(layout->pages(size));
    for (int i = 0; i < int(pages->pages.size()); i++)
        m_pages.push_back({paper, [=](QPainter& painter) { paintPage(painter, *layout, *pages, i, size); }});
}

void PaperPages::paint(QPainter& painter, int page) const {
    if (page < 0 || page >= count()) return;
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing); // thin lines stay thin in a small preview
    m_pages[page].paint(painter);
    painter.restore();
}
