#pragma once

#include "platform/data/layout.h"

#include <QPageLayout>

class QPagedPaintDevice;
class QPainter;

/// One job on printer or PDF: the pages of one data window, or of hundreds one after another.
class PrintJob {
public:
    /// Pages are numbered through the job; "Page 1 of 3" counts those of each data window.
    explicit PrintJob(QPagedPaintDevice& device);
    ~PrintJob();

    /// Called before each page with its number; false cancels the job.
    std::function<bool(int page)> beforePage;

    /// Without rows only the headings print. False: cancelled, or the device failed.
    bool print(const DataStore& store);
    bool end();

private:
    struct Private;
    std::unique_ptr<Private> d;
};

/// One page of a data window as the preview shows it, in layout units from the corner inside the margins.
void paintPage(QPainter& painter, const Layout& layout, const Layout::Pages& pages, int page,
               const QSizeF& paper);
/// The printer's page, turned as the definition wants it.
QPageLayout pageLayout(const Definition& definition, QPageLayout printerPage);
QSizeF paperSize(const QPageLayout& page); ///< layout units inside the margins

/// A PDF file with the pages of one data window; a file that was there stays when that fails.
bool savePdf(const DataStore& store, const QString& file);
