/*
 * Loads the labels of a group into a list, creates them if the year has none, and stores what was
 * typed. Leaving the list runs offerToSave(), whose outcome outlasts the question: m_declined
 * keeps where the user went after a no, m_refused that a wanted save failed. The Save button,
 * saveMore() and mayChange() act on these later.
 */
#include "variables/labelwindow.h"

#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "variables/labelrows.h"

static const QString relabelTitle = "Relabel variable list";

LabelWindow::LabelWindow(const QString& labels)
    : Window(Modal), dw_varlist(add<DataView>("dw_varlist")), cb_save(add<Button>("cb_save", "&Save")),
      cb_close(add<Button>("cb_close")), m_labels(labels) {
    setWindowTitle("Relabel supplementary variable");
    setDefaultButton(cb_save);
    dw_varlist->setTransaction(tran_orcl);
    dw_varlist->on.dberror = [](const Transaction&, const UpdateFault& fault) {
        return int(fault.row > 0); // save() tells of a row that can't be stored
    };
    on(dw_varlist, "losefocus", [this] { offerToSave(); });
    on(cb_save, "clicked", [this] {
        // The click that took the focus from the list may have brought the question first. After a
        // no, it must not save after all; the exchange clears the mark, so the next click does.
        const bool isDeclined = std::exchange(m_declined, nullptr) == cb_save;
        if ((isDeclined || save()) && focusWidget() == cb_save) dw_varlist->setFocus(); // more may be typed
    });
    on(cb_close, "clicked", [this] { close(); });
}

void LabelWindow::showGroup(const QString& prefix, const QString& label) {
    dw_varlist->setDefinition(m_labels);
    // Labels are made just for a result of exactly 0 rows; any other ends here.
    if (dw_varlist->retrieve({gyear, prefix}) != 0) return;
    if (!makeLabels(prefix, label)) return messageBox(relabelTitle, tran_orcl.SQLErrText);
    dw_varlist->retrieve({gyear, prefix});
}

// Text that the list doesn't accept counts as typed too, so it isn't lost silently.
bool LabelWindow::isTyped() { return !dw_varlist->acceptText() || dw_varlist->hasChanges() || hasMore(); }

/// Runs when the clerk goes on to another control, before a click there counts.
void LabelWindow::offerToSave() {
    m_refused = false;
    m_declined = nullptr;
    if (!isTyped()) return;
    if (ask("Warning... data has been changed", "Are you sure to save the modified data?", Buttons::YesNoOnly,
            Answer::No) == Answer::Yes)
        m_refused = !save();
    else
        m_declined = focusWidget();
}

bool LabelWindow::store(bool withLabels) {
    if (withLabels && !dw_varlist->acceptText()) return false;
    {
        // The inner block ends the unit of work before the message box waits for the user.
        UnitOfWork unit(tran_orcl);
        if ((!withLabels || dw_varlist->update() == 1) && storeMore() && unit.commit()) {
            m_refused = false;
            return true;
        }
    }
    messageBox(relabelTitle, "Error in updating variable labels.\r\r" + tran_orcl.SQLErrText);
    return false;
}

bool LabelWindow::closequery() {
    return !isTyped() || agrees("Warning", "Are you sure to exist without saving the modified data?");
}
