#include "platform/ui/printrun.h"

#include "platform/ui/dialogs.h"

#include <QPrinter>

PrintRun::PrintRun(const QString& title, int pages, bool cancelDialog)
    : m_title(title), m_pages(pages), m_hasDialog(cancelDialog) {}

PrintRun::~PrintRun() { end(); }

bool PrintRun::start() {
    if (!preparePrinter(m_title)) {
        m_cancelled = true;
        return false;
    }
    printer().setDocName(m_title);
    m_job.emplace(printer());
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
    const bool printed = m_job && m_job->end();
    m_job.reset();
    m_progress.reset();
    return printed;
}
