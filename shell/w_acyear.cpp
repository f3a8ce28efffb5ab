#include "shell/w_acyear.h"

#include "app/f_center_screen.h"
#include "app/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "seed/f_populate_suppvar.h"
#include "shell/academicyear.h"
#include "shell/look.h"
#include "shell/w_main.h"
#include "shell/yearmenu.h"
#include "windows/closelists.h"

#include <QBoxLayout>

static const WindowEntry<w_acyear> entry("w_acyear");

w_acyear::w_acyear() : Window(Modal) {
    auto* frame = add<GroupBox>("gb_2");
    auto* layout = new QVBoxLayout(frame);
    auto* st_2a = asBanner(add<Label>("st_2a", contactText("system/name") + " (Rel. 2.0)"), accent::yellow);
    st_2a->setAlignment(Qt::AlignCenter);
    layout->addWidget(st_2a);
    auto* st_1b = dress(add<Label>("st_1b", "Academic Year Selection"),
                        {.points = 20, .bold = true, .italic = true, .serif = true});
    layout->addWidget(st_1b, 0, Qt::AlignHCenter);
    layYears(layout);
    layReports(layout);
    (new QVBoxLayout(body()))->addWidget(frame);
    attachScripts();
}

void w_acyear::layYears(QVBoxLayout* layout) {
    lb_year = add<ListBox>("lb_year");
    lb_year->setSorted(true);
    lb_year->setFixedHeight(6 * fontMetrics().lineSpacing());
    cbx_1 = add<CheckBox>("cbx_1", "Select New Year");
    em_yr = add<MaskedEdit>("em_yr");
    em_yr->setRange(1995, 2010, 4);
    em_yr->setEnabled(false);
    st_year = add<Label>("st_year");
    st_year->hide();
    cbx_dcf = add<CheckBox>("cbx_dcf", "Data Capture Format (DCF) Rel. 2.0");
    cbx_dcf->setChecked(true);
    cbx_dcf->hide();
    auto* cb_close = add<Button>("cb_close", "&Continue");
    setDefaultButton(cb_close);

    auto* gb_3 = add<GroupBox>("gb_3", "Total ");
    auto* listed = new QHBoxLayout(gb_3);
    listed->addWidget(add<Label>("st_2", "Data available for years"), 0, Qt::AlignTop);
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

void w_acyear::attachScripts() {
    on(lb_year, "selectionchanged", [this] { offerListedYear(); });
    on(cbx_1, "clicked", [this] {
        em_yr->setEnabled(cbx_1->isChecked());
        cbx_1->isChecked() ? offerTypedYear() : offerListedYear();
    });
    on(em_yr, "getfocus", [this] { offerTypedYear(); });
    on(em_yr, "modified", [this] { offerTypedYear(); });
    on(em_yr, "losefocus", [this] {
        if (trimmed(em_yr->text()).size() != 4)
            messageBox("Academic Year selection", "Invalid Academic Year.");
    });
    on(control<Button>("cb_close"), "clicked", [this] { close(); });
    attachReportScripts();
}

void w_acyear::open() {
    f_center_screen(*this);
    setWindowTitle("Academic Year ");
    post("Ue_PostOpen");
}

void w_acyear::ue_postopen() {
    busy();
    listYears();
    em_yr->setText(QString::number(proposedFirstYear()));
    lb_year->selectItem(lb_year->totalItems());
    ddlb_rep->selectItem(1);
    const bool isFirst = lb_year->totalItems() == 0;
    cbx_1->setChecked(isFirst);
    em_yr->setEnabled(isFirst);
    isFirst ? offerTypedYear() : offerListedYear();
}

void w_acyear::listYears() {
    Cursor years(tran_orcl, "select distinct ac_year from vemu2k_master");
    if (!years.open()) messageBox("Error in Opening cursor", tran_orcl.SQLErrText);
    for (QString year; years.fetch(year);) lb_year->addItem(year);
}

void w_acyear::offerListedYear() {
    if (lb_year->totalItems() > 0) st_year->setText(lb_year->selectedItem());
}

void w_acyear::offerTypedYear() { st_year->setText(academicYear(em_yr->text())); }

bool w_acyear::closequery() {
    const QString year = st_year->text();
    if (ask("Academic Year Selection", "Are you sure to select '" + year + "' as Academic year.") !=
        Answer::Yes)
        return false;
    if (!isAcademicYear(year)) {
        messageBox("Academic Year selection", "Invalid Academic Year.");
        return false;
    }
    if (year != gyear && !closeListsAndForms(*this)) return false;
    apply(year);
    return true;
}

void w_acyear::apply(const QString& year) {
    gyear = year;
    newdcf = cbx_dcf->isChecked();
    f_populate_suppvar();
    switchMenuByYear(year);
    Window* frame = findWindow("w_main");
    if (!frame) return;
    frame->setWindowTitle(w_main::title + " : " + year);
    frame->control<Label>("st_mess")->setText("User : " + usr_name +
                                              (trimmed(cnt_string).isEmpty() ? "" : cnt_string) +
                                              " : Using VEMU2009 Data Capture Format");
}
