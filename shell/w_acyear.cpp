/*
 * Lays out the choice of a year above the reports: a listed year, or a new one typed once cbx_1 is
 * ticked. Construction only builds and wires the controls; ue_postopen then fills the list of
 * years and selects the first report.
 */
#include "shell/w_acyear.h"

#include "current/academicyear.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>

static const WindowEntry<w_acyear> w_acyear_entry("w_acyear");

w_acyear::w_acyear() : YearWindow(Vemu2009) {
    auto* frame = add<GroupBox>("gb_2");
    auto* layout = new QVBoxLayout(frame);
    layout->addLayout(heading());
    layYears(layout);
    layReports(layout);
    (new QVBoxLayout(body()))->addWidget(frame);
    // Comes last because it needs the list and the buttons that layReports creates.
    attachReportScripts();
}

void w_acyear::layYears(QVBoxLayout* layout) {
    cbx_1 = add<CheckBox>("cbx_1", "Select New Year");
    setTabOrder(lb_year, cbx_1);
    em_yr->setEnabled(false);
    on(cbx_1, "clicked", [this] {
        em_yr->setEnabled(cbx_1->isChecked());
        cbx_1->isChecked() ? offerTypedYear() : offerListedYear();
    });

    auto* gb_3 = add<GroupBox>("gb_3", "Total ");
    auto* listed = new QHBoxLayout(gb_3);
    listed->addWidget(st_2, 0, Qt::AlignTop);
    listed->addWidget(lb_year);
    auto* fresh = new QVBoxLayout;
    fresh->addWidget(cbx_1);
    fresh->addWidget(em_yr);
    fresh->addStretch();
    fresh->addWidget(cb_close);
    auto* row = new QHBoxLayout;
    row->addStretch();
    row->addWidget(gb_3);
    row->addLayout(fresh);
    row->addStretch();
    layout->addLayout(row);
}

void w_acyear::ue_postopen() {
    showYears(proposedFirstYear());
    ddlb_rep->selectItem(1);
    // With no year listed, typing one is the only way on, so the box starts ticked and the edit
    // enabled.
    const bool isFirst = lb_year->totalItems() == 0;
    cbx_1->setChecked(isFirst);
    em_yr->setEnabled(isFirst);
}
