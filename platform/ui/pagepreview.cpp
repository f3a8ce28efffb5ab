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

const PaperPages& PagePreview::pages() const {
    if (std::exchange(m_old, false) || !m_pages) m_pages.emplace(m_store, printer().pageLayout());
    return *m_pages;
}

/// Each page has its own: some lie across.
QSizeF PagePreview::sheetSize() const {
    if (count() == 0) return {};
    return layoutUnits(pages().paper(m_page).fullRect(QPageLayout::Point)).size();
}

void PagePreview::show(int page) {
    const int shown = std::clamp(page - 1, 0, std::max(0, count() - 1));
    if (std::exchange(m_page, shown) != shown) {
        fitScrollBars();
        m_area.verticalScrollBar()->setValue(0);
    }
    m_area.viewport()->update();
}

void PagePreview::scroll(bool down) {
    QScrollBar* bar = m_area.verticalScrollBar();
    const int before = bar->value(), step = bar->pageStep() / 2;
    bar->setValue(before + (down ? step : -step));
    if (bar->value() != before) return;
    const int page = m_page;
    show(m_page + 1 + (down ? 1 : -1));
    if (!down && m_page != page) bar->setValue(bar->maximum());
}

void PagePreview::fitScrollBars() {
    m_page = std::min(m_page, std::max(0, count() - 1));
    fitScrollRange(m_area, (sheetSize() + QSizeF(2 * border, 2 * border)) * scale, 40);
}

void PagePreview::paint(QPainter& painter) const {
    const QSizeF room = QSizeF(m_area.viewport()->size()) / scale;
    painter.scale(scale, scale);
    painter.fillRect(QRectF(QPointF(), room), QColor(0x9a, 0xa3, 0xad));
    if (m_page >= count()) return;

    const QSizeF size = sheetSize();
    QRectF sheet(
        QPointF(-m_area.horizontalScrollBar()->value(), -m_area.verticalScrollBar()->value()) / scale, size);
    sheet.translate(std::max(border, (room.width() - size.width()) / 2), border);
    painter.fillRect(sheet.translated(3, 3), QColor(0, 0, 0, 60));
    painter.fillRect(sheet, Qt::white);
    painter.translate(sheet.topLeft() +
                      layoutUnits(pages().paper(m_page).paintRect(QPageLayout::Point)).topLeft());
    pages().paint(painter, m_page);
}
