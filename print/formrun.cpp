/*
 * Prepares the chosen pages once and then serves school after school. The constructor builds a
 * store for each page and gathers in m_sections what has to be filled. For a school, makeRows()
 * must come before read() or sheets(), or the new rows won't be on the page. Failures don't stop
 * the run: they are gathered in m_reason and m_incomplete, from which missingRows() makes its
 * message.
 */
#include "print/formrun.h"

#include "current/academicyear.h"
#include "dcf/fillings.h"
#include "dcf/sectionrows.h"
#include "dcf/sections.h"
#include "platform/data/paperpages.h"
#include "platform/system/text.h"
#include "reports/reportcard.h"
#include "schema/existingtables.h"
#include "seed/f_populate_suppvar.h"

/// Whether the database has all tables of a page: an office can have dropped those of the secondary sections.
static bool hasItsTables(const Definition& page) {
    QStringList lacking;
    for (const Definition& part : page.parts)
        if (const Table* table = findTable(part.table); table && table->canBeDropped())
            lacking << table->name;
    // The callback strikes off each table found and returns false once none is lacking, which ends
    // the search early. A page without tables that can be dropped doesn't start the search at all.
    return lacking.isEmpty() || !forExistingTables([&](const Table& table) {
               lacking.removeAll(table.name);
               return !lacking.isEmpty();
           });
}

static bool isReportCard(const QString& page) { return page.startsWith("dw_rpt_schrepcrd"); }

FormRun::FormRun(const QStringList& names, const PageStyle& style) : m_style(style) {
    for (const QString& name : names) {
        // Report cards need this entry too, as their sections are added below, so findPage() must
        // know every name passed in.
        const PrintedPage* kind = findPage(name);
        Definition page = isReportCard(name) ? cardOfYearBefore(name) : formPage(*kind, style);
        // Skipped before its sections are noted, so no rows are made on behalf of a page that
        // isn't printed.
        if (!hasItsTables(page)) continue;
        addSections(*kind);
        for (const int item : kind->items) addSections(*findPage(item));
        m_inOneGo |= !kind->items.isEmpty();
        // With page A go the year's supplementary questions, as if their own page was printed.
        if (kind->items.contains(2)) addSections(*findPage(12));
        // Each page has its own allocation, so references to its store stay valid while the vector
        // grows.
        m_pages.push_back(std::make_unique<Page>());
        m_pages.back()->name = name;
        m_pages.back()->store.setTransaction(tran_orcl);
        m_pages.back()->store.setDefinition(std::move(page));
    }
}

/// Notes whose rows have to be made before a school is printed. The ages of a single category are made in the
/// entry form alone, and so are the answers to supplementary variables: the year gets their questions.
void FormRun::addSections(const PrintedPage& page) {
    for (int section : page.sections) {
        // Without this mapping the same school record would be completed up to three times; the
        // duplicate check below then sees one section.
        if (section <= buildingSection)
            section = particularsSection; // the school's record, which all three show
        if (section == variablesSection) {
            // A failure here belongs to no school, so m_reason is set while m_incomplete stays
            // empty, and the message names no schools.
            if (!m_style.older && m_style.school.year == gyear && !f_populate_suppvar())
                m_reason = tran_orcl.SQLErrText;
        } else if (findSection(section)->maker && page.caste == 0 && !m_sections.contains(section))
            m_sections << section;
    }
}

void FormRun::makeRows(const QString& code) {
    School school{.code = code, .year = m_style.school.year};
    // readSchool() comes after the two cheap tests and fills in the name used below. Closed
    // schools get no new rows.
    if (m_sections.isEmpty() || school.year != gyear || !readSchool(school) || school.closed) return;
    QString reason;
    // Keeps the first error of the school. The step has already run when its result arrives here,
    // so the later steps are still carried out after a failure.
    const auto note = [&](bool done) {
        if (!done && reason.isEmpty()) reason = tran_orcl.SQLErrText;
    };
    for (const int number : m_sections) note(findSection(number)->completeRows(school));
    if (m_inOneGo) note(makeSchoolRows(code, school.name, school.year));
    // Committed even if a step failed, so that the rows which could be made are kept.
    note(tran_orcl.commit());
    if (reason.isEmpty()) return;
    if (m_reason.isEmpty()) m_reason = reason;
    m_incomplete << code;
}

QString FormRun::missingRows() const {
    if (m_reason.isEmpty()) return {};
    return "Some rows are missing on the pages, because they couldn't be made.\r\r" +
           (m_incomplete.isEmpty() ? "" : "Schools: " + firstOf(m_incomplete, 10) + '\r') + m_reason;
}

QString FormRun::olderFigures() const {
    const QString& year = m_style.school.year;
    const auto isLacking = [&](const Filling* filling) {
        // A filling concerns this run if it shares its maker with one of the sections to be
        // printed.
        const auto isPrinted = [&](int section) { return findSection(section)->maker == filling->maker; };
        return std::ranges::any_of(m_sections, isPrinted) && filling->hasOnlyOlderFigures(year);
    };
    if (m_style.older || year == gyear || std::ranges::none_of(fillingsFromOlder(), isLacking)) return {};
    return "Figures of " + year +
           " are missing on the pages: only the tables of the older form hold them."
           "\r\rThey can be filled in when " +
           year + " is chosen in \"Master -> Academic Year\".";
}

QString FormRun::whyNothing() const {
    if (!std::ranges::any_of(m_pages, [](const auto& page) { return isReportCard(page->name); })) return {};
    return "The school report card shows the year before, " + yearsLater(m_style.school.year, -1) + '.';
}

bool FormRun::read(DataStore& pages, const QString& school, const QString& name) const {
    // Zero rows are a success; a negative result is the failure.
    return pages.retrieve({school, m_style.school.year, name}) >= 0;
}

int FormRun::sheets(const QString& school) const {
    int sheets = 0;
    // Reading replaces what the stores held, so afterwards they contain this school without its
    // name. A page that can't be read adds no sheets.
    for (const auto& page : m_pages)
        if (read(page->store, school, {})) sheets += PaperPages(page->store, {}).count();
    return sheets;
}

Definition FormRun::together() const {
    Definition all{.arguments = {"School", "Year", "Name"}};
    for (const auto& page : m_pages) all.parts.push_back(page->store.definition());
    return all;
}
