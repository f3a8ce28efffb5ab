/*
 * Sends the pages of one or more stores through a single painter, which begins with the first page
 * and runs until end(). savePdf calls replaceFile() only after printing and ending have both
 * succeeded.
 */
#include "platform/data/printjob.h"

#include "platform/data/paperpages.h"
#include "platform/system/folders.h"

#include <QPainter>
#include <QPdfWriter>
#include <QSaveFile>

#ifdef __GLIBC__
#include <malloc.h>
#endif

struct PrintJob::Private {
    QPagedPaintDevice& device;
    const QPageLayout printerPage;
    QPainter painter;
    int page = 0;
    bool stopped = false;

    bool startPage(const QPageLayout& layout);
};

PrintJob::PrintJob(QPagedPaintDevice& device) : d(new Private{device, device.pageLayout(), {}}) {
#ifdef __GLIBC__
    // Every page takes and frees the same memory. A job that keeps it runs half as fast again.
    mallopt(M_TOP_PAD, 64 << 20);
#endif
}

PrintJob::~PrintJob() { end(); }

bool PrintJob::Private::startPage(const QPageLayout& layout) {
    // Must come before begin() or newPage(), as a layout applies to the page begun after it.
    if (!device.pageLayout().isEquivalentTo(layout)) device.setPageLayout(layout);
    page++;
    return painter.isActive() ? device.newPage() : painter.begin(&device);
}

bool PrintJob::print(const DataStore& store) {
    const PaperPages pages(store, d->printerPage);
    for (int i = 0; i < pages.count() && !d->stopped; i++) {
        // Once set, `stopped` stays: further calls of print() draw nothing, and end() returns
        // false.
        d->stopped = (beforePage && !beforePage(d->page + 1)) || !d->startPage(pages.paper(i));
        if (d->stopped) break;
        d->painter.save();
        // From 96 units per inch to the device: 12.5 at 1200 dpi.
        double scale = d->device.logicalDpiX() / 96.;
        d->painter.scale(scale, scale);
        pages.paint(d->painter, i);
        d->painter.restore();
    }
    return !d->stopped;
}

int PrintJob::pages() const { return d->page; }

// Ends the painter even when the job was stopped. Without a page begun, or when called again, it
// returns false.
bool PrintJob::end() { return d->painter.isActive() && d->painter.end() && !d->stopped; }

bool savePdf(const DataStore& store, const QString& file) {
    QSaveFile output(file);
    if (!output.open(QIODevice::WriteOnly)) return false;
    QPdfWriter device(&output);
    device.setTitle(store.definition().title);
    PrintJob job(device);
    return job.print(store) && job.end() && replaceFile(output);
}
