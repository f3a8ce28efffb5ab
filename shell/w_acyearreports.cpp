/*
 * Lets the user view, page through and print district reports for the year selected in the list.
 * layReports builds the controls and attachReportScripts connects them. A selection passes the
 * first two characters of the caption to wf_call_reports, which loads the matching definition into
 * dw_1 and retrieves it.
 */
#include "current/academicyear.h"
#include "current/globals.h"
#include "platform/data/catalogue.h"
#include "platform/system/text.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "shell/districtreports.h"
#include "shell/w_acyear.h"

#include <QBoxLayout>

// The district reports below the choice of the year.

void w_acyear::layReports(QVBoxLayout* layout) {
    ddlb_rep = add<DropDownList>("ddlb_rep");
    // Once sorted, a list position need not match the index in districtReports, so the choice is
    // found again by its caption.
    ddlb_rep->setSorted(true);
    for (const auto& report : districtReports) ddlb_rep->addItem(report.caption);
    auto* choice = new QHBoxLayout;
    choice->addWidget(add<Label>("st_3", "&Select Report to visualize the data"));
    choice->addWidget(ddlb_rep, 1);
    layout->addLayout(choice);

    st_mess = add<Label>("st_mess");
    st_mess->setSunken();
    st_mess->setAlignment(Qt::AlignCenter);
    layout->addWidget(st_mess);
    dw_1 = add<DataView>("dw_1");
    dw_1->setTitle("");
    dw_1->setMinimumSize(120 * fontMetrics().averageCharWidth(), 22 * fontMetrics().lineSpacing());
    layout->addWidget(dw_1, 1);

    auto* paging = new QHBoxLayout;
    paging->addStretch();
    paging->addWidget(add<Button>("cb_prev", "P&revious Page"));
    paging->addWidget(add<Button>("cb_print", "&Print"));
    paging->addWidget(add<Button>("cb_next", "&Next Page"));
    layout->addLayout(paging);
}

void w_acyear::attachReportScripts() {
    on(ddlb_rep, "selectionchanged", [this] { wf_call_reports(trimmed(ddlb_rep->text()).left(2)); });
    on(control<Button>("cb_prev"), "clicked", [this] { dw_1->showPage(-1); });
    on(control<Button>("cb_next"), "clicked", [this] { dw_1->showPage(+1); });
    on(control<Button>("cb_print"), "clicked", [this] {
        if (ask(gmodname + "Print", "Are you sure to Print the report ?") == Answer::Yes) dw_1->print();
    });
}

/// The arguments of a report: its years, and null for all codes. Without codes it covers all managements,
/// categories and areas.
static Values argumentsOf(const Definition& report, const QString& year) {
    Values values;
    // Adds one value per argument, in the report's own order. Prev_Year has to be tested first: it
    // also ends in "Year" and would otherwise get the selected year itself.
    for (const QString& argument : report.arguments)
        values << (argument == "Prev_Year"     ? Value(yearsLater(year, -1))
                   : argument.endsWith("Year") ? Value(year)
                                               : Value());
    return values;
}

void w_acyear::wf_call_reports(const QString& trepid) {
    const QString caption = trimmed(ddlb_rep->text());
    st_mess->setText("Retrieving Report " + caption + "...");
    dw_1->setTitle(caption);
    busy();
    // The loop goes on after a match, so each caption needs its own two leading characters.
    for (const auto& report : districtReports) {
        if (lb_year->totalItems() == 0 || !QString(report.caption).startsWith(trepid)) continue;
        st_year->setText(lb_year->selectedItem());
        dw_1->setDefinition(report.definition);
        dw_1->setTransaction(tran_orcl);
        // The definition must be set by now, because argumentsOf reads the argument names from it.
        const int rows = dw_1->retrieve(argumentsOf(dw_1->definition(), trimmed(st_year->text())));
        // Zero or negative rows turn off both the preview and the print button.
        dw_1->setPreview(rows > 0);
        control<Button>("cb_print")->setEnabled(rows > 0);
    }
    st_mess->setText("");
}
