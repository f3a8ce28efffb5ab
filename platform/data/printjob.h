#pragma once

#include "platform/data/datastore.h"

#include <QPageLayout>

class QPagedPaintDevice;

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
    int pages() const; ///< begun until now

private:
    struct Private;
    std::unique_ptr<Private> d;
};

/// A PDF file with the pages of one data window; a file that was there stays when that fails.
bool savePdf(const DataStore& store, const QString& file);
