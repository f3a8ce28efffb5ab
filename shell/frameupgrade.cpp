/*
 * Runs the database upgrade from the main window and reports its progress in w_processing, and
 * separately inserts a default school. The upgrade gets addLine() and showStatus() as callbacks,
 * so it needs no knowledge of the window.
 */
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "seed/defaultschool.h"
#include "shell/w_main.h"
#include "upgrade/upgradesteps.h"
#include "windows/closelists.h"

static void showStatus(const QString& text) {
    Window* progress = findWindow("w_processing");
    if (!progress) return openWindow("w_processing", text);
    progress->control<TextBox>("mle_msg")->setPlainText(text);
    // Paints at once, without waiting for the event loop to get to it.
    progress->control<TextBox>("mle_msg")->repaint();
}

static void addLine(const QString& text) {
    // Lines that arrive while w_processing is not open are dropped.
    if (Window* progress = findWindow("w_processing")) progress->control<ListBox>("lb_msg")->addLine(text);
}

void w_main::ue_upgrade_database() {
    if (!closeListsAndForms(*this)) return;
    busy();
    const bool whole = wf_upgrade_database({.line = addLine, .status = showStatus});
    messageBox("Upgrade Database to VEMU2009",
               whole ? "Database Upgradation Over." : "Database Upgradation Over, but errors occurred.");
}

void w_main::wf_insert_school(const QString& schcode) {
    UnitOfWork unit(tran_orcl);
    const QList<RefusedRow> refused = insertDefaultSchool(schcode, "school name", "1999-00", false);
    if (!unit.commit()) messageBox("Error in Insert in Master", tran_orcl.SQLErrText);
    // Refused rows are reported after the commit, so their message boxes do not hold it up.
    for (const auto& [title, why] : refused) messageBox(title, why);
}
