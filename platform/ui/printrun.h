#pragma once

#include "platform/data/printjob.h"
#include "platform/ui/printprogress.h"

#include <memory>
#include <optional>
#include <QTemporaryDir>

class PdfFile;

/// One job on the chosen printer, or into one PDF, for one data window or hundreds:
///
///     PrintRun run("Schools", schools * 12);
///     if (!run.start()) return;  // no file chosen
///     for (...) if (store.retrieve({school, year}) < 0 || !run.print(store)) break;
///     if (const QString fault = run.end(); !fault.isEmpty()) messageBox(..., fault);
///
/// The pages are collected first: nothing comes out of a run that is cancelled or never ended. A dialog shows
/// how far it is and lets the user cancel it.
class PrintRun {
public:
    /// `pages`: as many as are expected. Without a dialog nobody can cancel.
    PrintRun(const QString& title, int pages, bool cancelDialog = true);
    ~PrintRun();

    bool start();                       ///< asks for a file where there is no printer; false = cancelled
    bool print(const DataStore& store); ///< false = cancelled, or end() tells why
    /// Prints what has been collected. The returned text tells why that isn't possible; it is empty when all
    /// is well, or cancelled. `whyNothing` follows when there is no page.
    QString end(const QString& whyNothing = {});
    bool isCancelled() const { return m_cancelled; }

private:
    const QString m_title;
    const int m_pages;
    const bool m_hasDialog;
    bool m_cancelled = false;
    std::optional<QTemporaryDir> m_folder; ///< of the PDF for paper
    std::unique_ptr<PdfFile> m_file;
    std::optional<PrintJob> m_job;
    std::optional<PrintProgress> m_progress;
};
