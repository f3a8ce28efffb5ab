/*
 * Collects pages in a PDF, then puts it in its place or sends it to the printer. start() chooses
 * between the two and creates the job, print() adds pages to it, and end() closes it. Without a
 * job, print() returns false and end() an empty text.
 */
#include "platform/ui/printrun.h"

#include "platform/system/text.h"
#include "platform/ui/lp.h"
#include "platform/ui/pdffile.h"

PrintRun::PrintRun(const QString& title, int pages, bool cancelDialog)
    : m_title(title), m_pages(pages), m_hasDialog(cancelDialog) {}

// Defined here because deleting m_file needs the complete PdfFile, which the header only declares.
PrintRun::~PrintRun() = default;

bool PrintRun::start() {
    const bool isPaper = !printer().name.isEmpty();
    if (isPaper) m_folder.emplace();
    const QString file = isPaper ? m_folder->filePath("print.pdf") : fileInPlaceOfPrinter(m_title);
    m_cancelled = !isPaper && file.isEmpty();
    if (m_cancelled) return false;
    m_file = std::make_unique<PdfFile>(file, printer());
    m_file->device().setDocName(m_title);
    m_job.emplace(m_file->device());
    if (m_hasDialog) m_progress.emplace(m_title, m_pages);
    m_job->beforePage = [this](int page) {
        m_cancelled = m_progress && !m_progress->show(page);
        return !m_cancelled;
    };
    return true;
}

bool PrintRun::print(const DataStore& store) { return m_job && m_job->print(store); }

QString PrintRun::end(const QString& whyNothing) {
    if (!m_job) return {};
    const int pages = m_job->pages();
    const bool isCollected = m_job->end();
    // The job works on the device inside m_file, so it has to go first.
    m_job.reset();
    m_progress.reset();
    // From here on each return deletes the PdfFile, whose destructor removes the unfinished PDF.
    const auto file = std::exchange(m_file, nullptr);
    // Asked before the pages are counted: a run cancelled at its first page isn't reported as
    // empty.
    if (m_cancelled) return {};
    if (pages == 0) return ("There is nothing to print. " + whyNothing).trimmed();
    const QString failed = "This could not be printed.";
    if (!isCollected || !file->store())
        return failed + "\r\rThe disk is full, or the file " + quoted(file->name()) + " can't be written.";
    if (!m_folder) return {};

    const ProgramResult sent =
        sendToPrinter(printer(), file->name(), m_title, file->device().pageLayout().pageSize());
    if (sent.exitCode != 0) return failed + "\r\r" + sent.output.trimmed();
    // A failed print has returned above and keeps these settings for the next try.
    printer().once.clear();
    return {};
}
