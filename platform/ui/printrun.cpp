#include "platform/ui/printrun.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/pdffile.h"

#include <QPrinter>

PrintRun::PrintRun(const QString& title, int pages, bool cancelDialog)
    : m_title(title), m_pages(pages), m_hasDialog(cancelDialog) {}

PrintRun::~PrintRun() { end(); }

bool PrintRun::start() {
    if (!preparePrinter(m_title)) {
        m_cancelled = true;
        return false;
    }
    if (!printer().outputFileName().isEmpty()) m_file = std::make_unique<PdfFile>(printer());
    QPrinter& device = m_file ? m_file->device() : printer();
    device.setDocName(m_title);
    m_job.emplace(device);
    if (m_hasDialog) m_progress.emplace(m_title, m_pages);
    m_job->beforePage = [this](int page) {
        m_cancelled = m_progress && !m_progress->show(page);
        if (!m_cancelled) m_page = page;
        return !m_cancelled;
    };
    return true;
}

bool PrintRun::print(const DataStore& store) { return m_job && m_job->print(store); }

bool PrintRun::end() {
    if (!m_job) return false;
    const bool printed = m_job->end();
    m_job.reset();
    m_progress.reset();
    const bool stored = !m_file || (printed && m_file->store());
    m_file.reset();
    return printed && stored;
}

QString PrintRun::untilNow() const {
    return m_file ? "No file has been written." : QString::number(m_page) + " pages are printed.";
}
