/*
 * Shows the list of entry screens in a modeless window and stores the changes when it closes.
 * Opening posts the event that reads the rows; from then on changes stay in dw_1 until
 * closequery() asks about them. The Done button merely closes, so it leads to the same question.
 */
#include "settings/w_dwshow.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>

static const WindowEntry<w_dwshow> w_dwshow_entry("w_dwshow");

w_dwshow::w_dwshow() : Window(Modeless), dw_1(add<DataView>("dw_1")) {
    setWindowTitle("P r o p e r t i e s");
    setWindowFlag(Qt::WindowMaximizeButtonHint);
    dw_1->setDefinition("dw_dwshowmaster");
    dw_1->setTransaction(tran_orcl);

    auto* cb_save = add<Button>("cb_save", "Done");
    setDefaultButton(cb_save);
    on(cb_save, "clicked", [this] { close(); });

    auto* layout = new QVBoxLayout(body());
    layout->addWidget(cb_save, 0, Qt::AlignLeft);
    layout->addWidget(dw_1);
    resize(136 * fontMetrics().averageCharWidth(), 44 * fontMetrics().lineSpacing());
}

void w_dwshow::open() {
    f_center_screen(*this);
    post("ue_postopen");
}

void w_dwshow::ue_postopen() {
    dw_1->retrieve();
    dw_1->setFocus();
}

bool w_dwshow::closequery() {
    // A text that the cell refuses keeps the window open, before any question is asked.
    if (!dw_1->acceptText()) return false;
    if (!dw_1->hasChanges()) return true;
    const QString question =
        "Data Entry Screen Properties has been modified. Are you sure to save the changes?";
    // A No lets the window close and gives up the changes.
    if (ask("Screen Properties", question, Buttons::YesNoOnly) != Answer::Yes) return true;
    UnitOfWork unit(tran_orcl);
    if (dw_1->update() != 1) return false; // the data window has told why
    if (unit.commit()) return true;
    // After a failed commit the window stays open with what was typed.
    messageBox("Screen Properties", tran_orcl.SQLErrText);
    return false;
}
