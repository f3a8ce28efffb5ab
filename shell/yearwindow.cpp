#include "shell/yearwindow.h"

#include "app/f_center_screen.h"
#include "current/academicyear.h"
#include "current/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "seed/f_populate_suppvar.h"
#include "shell/w_main.h"
#include "shell/yearmenu.h"
#include "upgrade/olderfigures.h"
#include "windows/closelists.h"
#include "windows/look.h"

#include <QBoxLayout>

/// The years that the arrows offer unless later ones have come.
static constexpr int firstYear = 1995, lastYear = 2010;

YearWindow::YearWindow(Release release)
    : Window(Modal), lb_year(add<ListBox>("lb_year")), em_yr(add<MaskedEdit>("em_yr")),
      st_year(add<Label>("st_year")), st_2(add<Label>("st_2", "Data available for years")),
      cb_close(add<Button>("cb_close", "&Continue")), m_release(release) {
    lb_year->setSorted(true);
    lb_year->setFixedHeight(6 * fontMetrics().lineSpacing());
    em_yr->setRange(firstYear, lastYear, 4);
    st_year->hide();
    setDefaultButton(cb_close);

    on(lb_year, "selectionchanged", [this] { offerListedYear(); });
    on(em_yr, "getfocus", [this] { offerTypedYear(); });
    on(em_yr, "modified", [this] { offerTypedYear(); });
    on(em_yr, "losefocus", [this] {
        if (trimmed(em_yr->text()).size() != 4)
            messageBox("Academic Year selection", "Invalid Academic Year.");
    });
    on(cb_close, "clicked", [this] { close(); });
}

QLayout* YearWindow::heading() {
    auto* layout = new QVBoxLayout;
    auto* st_2a = asBanner(add<Label>("st_2a", contactText("system/name") + " (Rel. 2.0)"), accent::yellow);
    st_2a->setAlignment(Qt::AlignCenter);
    layout->addWidget(st_2a);
    auto* st_1b = dress(add<Label>("st_1b", "Academic Year Selection"),
                        {.points = 20, .bold = true, .italic = true, .serif = true});
    layout->addWidget(st_1b, 0, Qt::AlignHCenter);
    return layout;
}

void YearWindow::open() {
    f_center_screen(*this);
    setWindowTitle("Academic Year ");
    post("Ue_PostOpen");
}

void YearWindow::showYears(int proposedYear) {
    busy();
    Cursor years(tran_orcl, "select distinct ac_year from vemu2k_master");
    if (!years.open()) messageBox("Error in Opening cursor", tran_orcl.SQLErrText);
    for (QString year; years.fetch(year);) lb_year->addItem(year);
    em_yr->setText(QString::number(proposedYear));
    em_yr->setRange(firstYear, qMax(lastYear, proposedYear + 1), 4); // an arrow leads to the year beside it
    lb_year->selectItem(lb_year->totalItems());
    if (lb_year->totalItems() > 0) return offerListedYear();
    offerTypedYear();
    setFocusOn(em_yr); // the window may enable it only now
}

void YearWindow::offerListedYear() {
    if (lb_year->totalItems() > 0) st_year->setText(lb_year->selectedItem());
}

void YearWindow::offerTypedYear() { st_year->setText(academicYear(em_yr->text())); }

bool YearWindow::closequery() {
    const QString year = st_year->text();
    if (ask("Academic Year Selection", "Are you sure to select '" + year + "' as Academic year.") !=
        Answer::Yes)
        return false;
    if (!isAcademicYear(year)) {
        messageBox("Academic Year selection", "Invalid Academic Year.");
        return false;
    }
    const bool newFormat = choosesNewFormat();
    if ((year != gyear || newFormat != newdcf) && !closeListsAndForms(*this)) return false;
    newdcf = newFormat;
    apply(year);
    offerOlderFigures(*this);
    return true;
}

void YearWindow::apply(const QString& year) {
    gyear = year;
    f_populate_suppvar();
    switchMenuByYear(year);
    Window* frame = findWindow("w_main");
    if (!frame) return;
    QString title = w_main::title, format = "VEMU2009";
    if (m_release == Vemu2001) {
        title.replace("2 0 0 9", "2 0 0 1");
        format = newdcf ? "New" : "Old";
    }
    frame->setWindowTitle(title + " : " + year);
    frame->control<Label>("st_mess")->setText("User : " + usr_name +
                                              (trimmed(cnt_string).isEmpty() ? "" : cnt_string) +
                                              " : Using " + format + " Data Capture Format");
}

void YearWindow::tellErased(bool erased) {
    messageBox("Delete Data",
               erased ? "Deletion of data Complete." : "Nothing was deleted.\r\r" + tran_orcl.SQLErrText);
}
