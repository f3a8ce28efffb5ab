/*
 * Lets the user pick pages from a stored list and prints them for the schools chosen in the
 * window. The ticks live in the table VEMU2K_PRINTDCF and not in the window: a change in
 * dw_printdcf is written and committed at once, and a preset goes through tickPages before the
 * list is read again. printTicked asks tickedPages for the numbers and hands the pages it finds to
 * printPages. Two further buttons pass over the ticks and print one fixed page each, looked up by
 * name.
 */
#include "print/w_printall_report_new.h"

#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "print/pagecatalogue.h"

#include <QBoxLayout>
#include <QSet>

static const WindowEntry<w_printall_report_new> w_printall_report_new_entry("w_printall_report_new");

w_printall_report_new::w_printall_report_new()
    : PrintWindow({.classes = {"1-1 to 8 (Elementary)", "2-1 to 10 (Secondary)", "3-1 to 12 (Hr. Sec.)"},
                   .selected = "Selected :",
                   .preview = "Preview",
                   .build = "Build 07.10.2009"}),
      cb_printtch(addPrintButton("cb_printtch", "Print", [this] { printTicked(); })),
      cb_printall_enr(addPrintButton("cb_printall_enr", "Print Tch. + Enr pages in one go",
                                     [this] { printPages({findPage("Dw_Master_Print_cdefghijlk")}); })),
      cb_printall(addPrintButton("cb_printall", "Print first 4 pages in one go",
                                 [this] { printPages({findPage("Dw_Master_Print_aa1bb1")}); })),
      ddlb_selectcbx(add<DropDownList>("ddlb_selectcbx")), dw_printdcf(add<DataView>("dw_printdcf")) {
    ddlb_selectcbx->setSorted(true);
    ddlb_selectcbx->setActs(DropDownList::WhenTaken);
    for (const char* preset :
         {"1 - All Mandatory Pages", "2 - Select All", "3 - Un-Select All", "4 - Enrolment",
          "5 - Select Optional", "6 - Select DCF for Sec./Hr.Sec.", "0 - Mandatory Pages (upto Teachers)"})
        ddlb_selectcbx->addItem(preset);
    // The preset's number is the first character of its text, so "4 - Enrolment" calls
    // tickPages(4). Numbers must stay at one digit, for "10 - ..." would arrive as 1. The list is
    // read again even after a failure, so that it shows what the table holds.
    on(ddlb_selectcbx, "selectionchanged", [this] {
        if (!tickPages(ddlb_selectcbx->text().left(1).toInt()))
            messageBox(windowTitle(), tran_orcl.SQLErrText);
        dw_printdcf->retrieve();
    });
    dw_printdcf->setTransaction(tran_orcl);
    dw_printdcf->setDefinition("dw_printdcf");
    dw_printdcf->on.itemchanged = [this](int row, const QString&, const QString& tick) {
        return storeTick(row, tick) ? 0 : 1;
    };
    layOut();
    setTabOrder(dw_printdcf, cb_close);
}

void w_printall_report_new::layOut() {
    auto* pages = new QVBoxLayout;
    pages->addWidget(ddlb_selectcbx);
    pages->addWidget(dw_printdcf, 1);
    // Keeps room for 62 average characters and the scroll bar; with characters 7 pixels wide and a
    // bar of 17 that is 451.
    dw_printdcf->setMinimumWidth(62 * fontMetrics().averageCharWidth() +
                                 style()->pixelMetric(QStyle::PM_ScrollBarExtent));

    auto* gb_2 = add<GroupBox>("gb_2", "Arguments...");
    auto* arguments = new QVBoxLayout(gb_2);
    auto* first = new QHBoxLayout;
    addChoice(first, "st_1", "&Year", ddlb_year);
    addChoice(first, "st_8", "&Level", ddlb_level);
    addChoice(first, "st_9", "Block/Cluster/&Village", ddlb_blk, 1);
    addChoice(first, "st_6", "Clas&ses", ddlb_classes);
    addChoice(first, "st_11", "Lang&uage", ddlb_lang);
    auto* second = new QHBoxLayout;
    addChoice(second, "st_2", "&Management", ddlb_mgt, 1);
    addChoice(second, "st_3", "Categ&ory", ddlb_cat, 1);
    for (QWidget* each : std::initializer_list<QWidget*>{cbx_printyn, cbx_preview, st_6aa})
        second->addWidget(each, 0, Qt::AlignBottom);
    arguments->addLayout(first);
    arguments->addLayout(second);

    auto* last = new QHBoxLayout;
    last->addWidget(st_mess, 1);
    last->addWidget(cb_printall);
    last->addWidget(cb_printall_enr);
    auto* right = new QVBoxLayout;
    right->addWidget(gb_2);
    right->addLayout(laySchools(), 1);
    right->addLayout(last);
    right->addWidget(dw_1, 2);
    // The right side takes the spare width, because it alone has a stretch factor here.
    auto* layout = new QHBoxLayout(body());
    layout->addLayout(pages);
    layout->addLayout(right, 1);
    resize(1200, 760);
}

// The order counts: the catalogue is filled before dw_printdcf reads it, and the lists before
// choose picks entries by position. proposedLanguage searches ddlb_lang, so it too must come after
// fillChoices.
void w_printall_report_new::ue_postopen() {
    ue_populate_printdcf();
    dw_printdcf->retrieve();
    fillChoices();
    choose(ddlb_level, 1);
    choose(ddlb_mgt, 1);
    choose(ddlb_cat, 1);
    choose(ddlb_classes, 3);
    choose(ddlb_lang, proposedLanguage());
    ddlb_selectcbx->selectItem(1); // the ticks stay as they are
    choose(ddlb_year, 1);
}

void w_printall_report_new::ue_populate_printdcf() { fillPageCatalogue(); }

/// The language list begins with Hindi in the states that use it.
int w_printall_report_new::proposedLanguage() const {
    static const QSet<QString> hindiStates{"05", "06", "08", "09", "10", "20", "22", "23"};
    QString state;
    // The codes are compared as text with their leading zero. A state that is not in the set, or
    // an empty one, leads to English.
    tran_orcl.selectInto("select STATECD from VEMU2K_DISTRICT", {}, state);
    return ddlb_lang->findItem(hindiStates.contains(state) ? "04 - Hindi" : "19 - English");
}

/// Every tick is stored at once, so that no other copy of the program has to wait.
bool w_printall_report_new::storeTick(int row, const QString& tick) {
    UnitOfWork unit(tran_orcl);
    // The commit is tried only after the update has worked. A tick that is not a number is stored
    // as 0.
    if (tran_orcl.execute("update VEMU2K_PRINTDCF set PRINT_YN = ? where ITEMID = ?",
                          {tick.toInt(), dw_printdcf->item(row, "itemid")}) &&
        unit.commit())
        return true;
    messageBox(windowTitle(), tran_orcl.SQLErrText);
    return false;
}

void w_printall_report_new::printTicked() {
    // An entry still being edited has to be accepted first, or tickedPages could miss it. If it is
    // refused, nothing is printed.
    if (!dw_printdcf->acceptText()) return;
    QList<const PrintedPage*> pages;
    for (const int item : tickedPages())
        if (const PrintedPage* page = findPage(item)) pages << page;
    printPages(pages);
}
