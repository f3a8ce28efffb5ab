#include "current/globals.h"
#include "forms/formsettings.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/printrun.h"
#include "platform/ui/script.h"
#include "print/formrun.h"
#include "print/printwindow.h"

// The run of a print window: school by school, all chosen pages of each, in one job.

static const QString title = "Print Data Capture Formats";

PageChoice PrintWindow::pageChoice() const {
    static const int lastClasses[] = {8, 8, 10, 12};
    PageChoice choice{.hindi = iilang == 4, .lastClass = lastClasses[itclasses], .older = isOlder()};
    choice.fullMeals = !choice.older && isAsked("MDMEntry");
    tran_orcl.selectInto("select nvl(STATECD, '01') from VEMU2K_DISTRICT", {}, choice.state);
    return choice;
}

PageStyle PrintWindow::styleOf(const PageChoice& choice) const {
    PageStyle style = pageStyle(tyear, choice.hindi, choice.lastClass);
    style.fullMeals = choice.fullMeals;
    style.older = choice.older;
    return style;
}

Definition PrintWindow::lastPage() const {
    return m_lastPage ? *m_lastPage : formPage(*findPage("Dw_Master_A_Print"), styleOf(pageChoice()));
}

void PrintWindow::printPages(const QList<const PrintedPage*>& pages) {
    busy();
    const QString schools = QString::number(lb_schlistready->totalItems());
    if (ask(title, "Total " + schools + " schools are selected.Are you sure to Print " + schools +
                       " DCFs?") == Answer::Yes)
        if (const QString fault = runPages(pages); !fault.isEmpty()) messageBox(title, fault);
    st_mess->setText("");
}

/// Prints and shows the pages of all chosen schools. The returned text tells what went wrong; it is empty
/// when nothing did, or when the user has cancelled before the first page.
QString PrintWindow::runPages(const QList<const PrintedPage*>& pages) {
    const PageChoice choice = pageChoice();
    QStringList names;
    for (const PrintedPage* page : pages) names << nameOf(*page, choice);
    if (names.isEmpty()) return "No page is chosen.";
    FormRun run(names, styleOf(choice));
    if (run.pages().empty())
        return "The database has no tables for the chosen pages.\r\rThey are created by \"Master -> "
               "Prepare/Populate Database -> VEMU2009 Sec./Hr.Sec...\".";
    m_lastPage = run.pages().back()->store.definition();

    const int schools = lb_schlistready->totalItems();
    const bool prints = cbx_printyn->isChecked(), shows = cbx_preview->isChecked();
    PrintRun job("Data Capture Formats", prints ? expectedSheets(run) : 0);
    if (prints && !job.start()) return {};
    QString code, name, fault;
    for (int number = 1; number <= schools && fault.isEmpty(); number++) {
        const QString school = trimmed(lb_schlistready->text(number));
        code = school.left(7);
        name = school.mid(10);
        run.makeRows(code);
        if (prints) fault = printSchool(run, job, code, name);
    }
    if (prints && fault.isEmpty()) fault = job.end(run.whyNothing());
    if (fault.isEmpty() && shows) fault = preview(run, code, name);
    if (!prints && !shows)
        fault = "Nothing is printed or shown: neither " + quoted(cbx_printyn->text()) + " nor " +
                quoted(cbx_preview->text()) + " is ticked.";
    QStringList texts{fault, run.missingRows(), run.olderFigures()};
    texts.removeAll("");
    return texts.join("\r\r");
}

/// The first schools tell for the rest: to lay out every page twice would take too long.
int PrintWindow::expectedSheets(const FormRun& run) const {
    const int schools = lb_schlistready->totalItems(), known = std::min(schools, 20);
    int sheets = 0;
    for (int number = 1; number <= known; number++)
        sheets += run.sheets(trimmed(lb_schlistready->text(number)).left(7));
    return known ? sheets * schools / known : 0;
}

/// Prints all pages of one school. The returned text names the page that ended the run, and why: then nothing
/// is printed, not even the schools before.
QString PrintWindow::printSchool(const FormRun& run, PrintRun& job, const QString& code,
                                 const QString& name) {
    for (const auto& page : run.pages()) {
        const PrintedPage* known = findPage(page->name);
        const QString school = " for School " + quoted(code),
                      what = (known ? known->title : page->name) + school; // as the paper names it
        st_mess->setText("Printing DCF " + page->name + school);
        const QString nothing = "\r\rNothing has been printed.";
        if (!run.read(page->store, code, name))
            return "Printing ended: " + what + " can't be read.\r\r" + page->store.updateFault().text +
                   nothing;
        if (job.print(page->store)) continue;
        const QString fault = job.end();
        return job.isCancelled() ? "Printing was cancelled at " + what + '.' + nothing : fault;
    }
    return {};
}

/// Shows the pages of the last school in the window. The returned text tells why there are none.
QString PrintWindow::preview(const FormRun& run, const QString& code, const QString& name) {
    QStringList names;
    for (const auto& page : run.pages()) names << page->name;
    dw_1->setDefinition(run.together());
    dw_1->setTitle(names.join(", "));
    const QString school = "School " + quoted(code);
    if (!run.read(*dw_1, code, name))
        return "The pages for " + school + " can't be read.\r\r" + dw_1->updateFault().text;
    return run.sheets(code) ? QString() : "There is nothing to show for " + school + ". " + run.whyNothing();
}
