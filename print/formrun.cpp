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
    if (m_sections.contains(15) && style.school.year == gyear) f_populate_suppvar();
}

void FormRun::makeRows(const QString& code) const {
    School school{.code = code, .year = m_style.school.year};
    if (m_sections.isEmpty() || school.year != gyear || !readSchool(school) || school.closed) return;
    findSection(1)->rows(school); // the tables of some other sections, too
    for (const int number : m_sections)
        if (const Section* section = findSection(number); number != 1 && section->rows) section->rows(school);
    tran_orcl.commit();
}

bool FormRun::read(DataStore& pages, const QString& school, const QString& name) const {
    return pages.retrieve({school, m_style.school.year, name}) >= 0;
}

Definition FormRun::together() const {
    Definition all{.arguments = {"School", "Year", "Name"}};
    for (const auto& page : m_pages) all.parts.push_back(page->store.definition());
    return all;
}
