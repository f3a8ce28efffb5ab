#include "platform/ui/pagepreview.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/scrollrange.h"

#include <QAbstractScrollArea>
#include <QPainter>
#include <QPrinter>
#include <QScrollBar>

constexpr double border = 12; ///< around the sheet

static QRectF layoutUnits(const QRectF& points) {
    return QRectF(points.topLeft() * 96 / 72, points.size() * 96 / 72);
}

void PagePreview::refresh(const Layout& layout) const {
    if (!std::exchange(m_old, false)) return;
    m_paper = pageLayout(layout.store().definition(), printer().pageLayout());
    m_pages = layout.pages(paperSize(m_paper));
}

int PagePreview::count(const Layout& layout) const {
    refresh(layout);
    return int(m_pages.pages.size());
}

QSizeF PagePreview::sheetSize() const { return layoutUnits(m_paper.fullRect(QPageLayout::Point)).size(); }

void PagePreview::show(const Layout& layout, int page) {
    const int shown = std::clamp(page - 1, 0, std::max(0, count(layout) - 1));
    if (std::exchange(m_page, shown) != shown) m_area.verticalScrollBar()->setValue(0);
    m_area.viewport()->update();
}

void PagePreview::scroll(const Layout& layout, bool down) {
    QScrollBar* bar = m_area.verticalScrollBar();
    const int before = bar->value(), step = bar->pageStep() / 2;
    bar->setValue(before + (down ? step : -step));
    if (bar->value() != before) return;
    const int page = m_page;
    show(layout, m_page + 1 + (down ? 1 : -1));
    if (!down && m_page != page) bar->setValue(bar->maximum());
}

void PagePreview::fitScrollBars(const Layout& layout) {
    refresh(layout);
    m_page = std::min(m_page, std::max(0, int(m_pages.pages.size()) - 1));
    fitScrollRange(m_area, (sheetSize() + QSizeF(2 * border, 2 * border)) * scale, 40);
}

void PagePreview::paint(QPainter& painter, const Layout& layout) const {
    refresh(layout);
    const QSizeF room = QSizeF(m_area.viewport()->size()) / scale;
    painter.scale(scale, scale);
    painter.fillRect(QRectF(QPointF(), room), QColor(0x9a, 0xa3, 0xad));
    if (m_pages.pages.empty()) return;

    const QSizeF size = sheetSize();
    QRectF sheet(
        QPointF(-m_area.horizontalScrollBar()->value(), -m_area.verticalScrollBar()->value()) / scale, size);
    sheet.translate(std::max(border, (room.width() - size.width()) / 2), border);
    painter.fillRect(sheet.translated(3, 3), QColor(0, 0, 0, 60));
    painter.fillRect(sheet, Qt::white);
    painter.translate(sheet.topLeft() + layoutUnits(m_paper.paintRect(QPageLayout::Point)).topLeft());
    paintPage(painter, layout, m_pages, m_page, paperSize(m_paper));
}
