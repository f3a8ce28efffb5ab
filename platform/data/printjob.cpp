#include "platform/data/printjob.h"

#include <QGuiApplication>
#include <QPainter>
#include <QPdfWriter>
#include <QSaveFile>

struct PrintJob::Private {
    QPagedPaintDevice& device;
    const QPageLayout printerPage;
    QPainter painter;
    int page = 0;
    bool stopped = false;

    bool startPage(const QPageLayout& layout);
};

PrintJob::PrintJob(QPagedPaintDevice& device) : d(new Private{device, device.pageLayout(), {}}) {}

PrintJob::~PrintJob() { end(); }

bool PrintJob::Private::startPage(const QPageLayout& layout) {
    if (device.pageLayout().orientation() != layout.orientation()) device.setPageLayout(layout);
    page++;
    return painter.isActive() ? device.newPage() : painter.begin(&device);
}

bool PrintJob::print(const DataStore& store) {
    const QPageLayout page = pageLayout(store.definition(), d->printerPage);
    const QSizeF paper = paperSize(page);
    const Layout layout(store, QGuiApplication::font());
    const Layout::Pages pages = layout.pages(paper);
    for (int i = 0; i < int(pages.pages.size()) && !d->stopped; i++) {
        d->stopped = (beforePage && !beforePage(d->page + 1)) || !d->startPage(page);
        if (d->stopped) break;
        d->painter.save();
        double scale = d->device.logicalDpiX() / 96.;
        d->painter.scale(scale, scale);
        paintPage(d->painter, layout, pages, i, paper);
        d->painter.restore();
    }
    return !d->stopped;
}

bool PrintJob::end() { return d->painter.isActive() && d->painter.end() && !d->stopped; }

bool savePdf(const DataStore& store, const QString& file) {
    QSaveFile output(file);
    if (!output.open(QIODevice::WriteOnly)) return false;
    QPdfWriter device(&output);
    device.setPageMargins({12, 12, 12, 12}, QPageLayout::Millimeter);
    device.setTitle(store.definition().title);
    PrintJob job(device);
    return job.print(store) && job.end() && output.commit();
}
