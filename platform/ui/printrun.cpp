#include "platform/ui/printrun.h"

#include "platform/ui/dialogs.h"

#include <QFile>
#include <QPrinter>

/// The PDF writer doesn't notice a full disk: what is missing shows by the table of contents, which isn't
/// where the file's end says.
static bool isWhole(const QString& pdf) {
    constexpr int end = 64;
    QFile file(pdf);
    if (!file.open(QIODevice::ReadOnly) || !file.seek(std::max<qint64>(0, file.size() - end))) return false;
    const QByteArrayList words = file.read(end).simplified().split(' ');
    const qsizetype place = words.lastIndexOf("startxref") + 1;
    return place > 0 && words.endsWith("%%EOF") && file.seek(words.value(place).toLongLong()) &&
           file.read(4) == "xref";
}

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
    if (!m_job) return false;
    const bool printed = m_job->end();
    m_job.reset();
    m_progress.reset();
    const QString file = printer().outputFileName();
    if (file.isEmpty() || isWhole(file)) return printed;
    renewPrinter();
    return false;
}
