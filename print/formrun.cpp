#include "print/formrun.h"

#include "dcf/sections.h"
#include "reports/reportcard.h"
#include "seed/f_populate_suppvar.h"

FormRun::FormRun(const QStringList& names, const PageStyle& style) : m_style(style) {
    const auto addSections = [this](const PrintedPage& page) {
        for (const int section : page.sections)
            if (!m_sections.contains(section)) m_sections << section;
    };
    for (const QString& name : names) {
        const PrintedPage* kind = findPage(name);
        addSections(*kind);
        for (const int item : kind->items) addSections(*findPage(item));
        m_pages.push_back(std::make_unique<Page>());
        m_pages.back()->name = name;
        m_pages.back()->store.setTransaction(tran_orcl);
        const bool isCard = name.startsWith("dw_rpt_schrepcrd");
        m_pages.back()->store.setDefinition(isCard ? cardOfYearBefore(name) : formPage(*kind, style));
    }
    if (m_sections.contains(15) && style.school.year == gyear && !f_populate_suppvar())
        m_reason = tran_orcl.SQLErrText;
}

void FormRun::makeRows(const QString& code) {
    School school{.code = code, .year = m_style.school.year};
    if (m_sections.isEmpty() || school.year != gyear || !readSchool(school) || school.closed) return;
    QString reason;
    const auto note = [&](bool done) {
        if (!done && reason.isEmpty()) reason = tran_orcl.SQLErrText;
    };
    note(findSection(1)->rows(school)); // the tables of some other sections, too
    for (const int number : m_sections)
        if (const Section* section = findSection(number); number != 1 && section->rows)
            note(section->rows(school));
    note(tran_orcl.commit());
    if (reason.isEmpty()) return;
    if (m_reason.isEmpty()) m_reason = reason;
    m_incomplete << code;
}

QString FormRun::missingRows() const {
    if (m_reason.isEmpty()) return {};
    constexpr qsizetype most = 10;
    const qsizetype more = m_incomplete.size() - most;
    QString schools = m_incomplete.mid(0, most).join(", ");
    if (more > 0) schools += QString(" and %1 more").arg(more);
    return "Some rows are missing on the pages, because they couldn't be made.\r\r" +
           (schools.isEmpty() ? "" : "Schools: " + schools + '\r') + m_reason;
}

bool FormRun::read(DataStore& pages, const QString& school, const QString& name) const {
    return pages.retrieve({school, m_style.school.year, name}) >= 0;
}

Definition FormRun::together() const {
    Definition all{.arguments = {"School", "Year", "Name"}};
    for (const auto& page : m_pages) all.parts.push_back(page->store.definition());
    return all;
}
