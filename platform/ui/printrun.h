#pragma once

#include "platform/data/printjob.h"
#include "platform/ui/printprogress.h"

#include <memory>
#include <optional>

class PdfFile;

/// One job on the chosen printer, or into one PDF, for one data window or hundreds:
///
///     PrintRun run("Schools", schools * 12);
///     if (!run.start()) return;  // no file chosen
///     for (...) if (store.retrieve({school, year}) < 0 || !run.print(store)) break;
///     if (!run.end() && !run.isCancelled()) messageBox(...);
///
/// A dialog shows how far the job is and lets the user cancel it.
class PrintRun {
public:
    /// `pages`: as many as are expected. Without a dialog nobody can cancel.
    PrintRun(const QString& title, int pages, bool cancelDialog = true);
    ~PrintRun();

    bool start();                       ///< asks for a file where there is no printer; false = cancelled
    bool print(const DataStore& store); ///< false = cancelled, or the printer refused
    bool end();                         ///< true: everything has been printed
    bool isCancelled() const { return m_cancelled; }
    QString untilNow() const; ///< what there is when the run ends early: "12 pages are printed."

private:
    const QString m_title;
    const int m_pages;
    const bool m_hasDialog;
    int m_page = 0;
    bool m_cancelled = false;
    std::unique_ptr<PdfFile> m_file; ///< none when the job goes to paper
    std::optional<PrintJob> m_job;
    std::optional<PrintProgress> m_progress;
};
