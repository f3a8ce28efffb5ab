#include "current/academicyear.h"
#include "current/globals.h"
#include "platform/data/catalogue.h"
#include "platform/system/text.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "shell/w_acyear.h"

#include <QBoxLayout>

// The district reports below the choice of the year.

static const struct {
    const char *caption, *object;
} reports[] = {
    {"00 - Data Status", "dw_rep_facilities_without_dist_2k6"},
    {"01 - Compare Initialized Items (needs time-series data)", "dw_rep_initialized_compare_blk"},
    {"02 - Compare Key Variables (needs time-series data)", "dw_rep_keyvar_compare_blk"},
    {"03 - Compare Enrolment (needs time-series data)", "dw_rep_enr_compare_blk"},
    {"04 - Compare Teacher (needs time-series data)", "dw_rep_tch_compare_blk"},
    {"05 - Compare Facilities (needs time-series data)", "dw_rep_facilitiesno_compare_blk"},
    {"06 - Block Summary", "dw_rpt_blksum_dist_2k6"},
    {"07 - Villages without School", "dw_rpt_villageswithoutschool_dst"},
    {"08 - Schools without School Building", "dw_rpt_schwithnobldg_dist_2k6"},
    {"09 - Schools without Blackboard", "dw_rpt_schwithoutbboard_dist_2k6"},
    {"10 - Schools without Enrolment", "dw_rpt_schwithenr0_dist_2k6"},
    {"11 - Schools without Teacher", "dw_rpt_schwithouttch_dist_2k6"},
    {"12 - Schools without Classroom (All Schools)", "dw_rpt_schwithoutclrooms_dist_2k6"},
    {"13 - Schools with No Response in Data Items", "dw_rep_schwithnoresponse_blk"},
    {"14 - Schools without Classroom (in schools having building)",
     "dw_rpt_schwithoutclroomswithbld_dist_2k6"},
};

void w_acyear::layReports(QVBoxLayout* layout) {
    ddlb_rep = add<DropDownList>("ddlb_rep");
    ddlb_rep->setSorted(true);
    for (const auto& report : reports) ddlb_rep->addItem(report.caption);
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
    for (const auto& report : reports) {
        if (lb_year->totalItems() == 0 || !QString(report.caption).startsWith(trepid)) continue;
        st_year->setText(lb_year->selectedItem());
        dw_1->setDefinition(report.object);
        dw_1->setTransaction(tran_orcl);
        const int rows = dw_1->retrieve(argumentsOf(dw_1->definition(), trimmed(st_year->text())));
        dw_1->setPreview(rows > 0);
        control<Button>("cb_print")->setEnabled(rows > 0);
    }
    st_mess->setText("");
}
