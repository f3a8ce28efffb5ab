/*
 * Runs a window around one list that is edited in place: it reacts to the list's events, offers to
 * save before rows are lost, and writes to the database. Moving to a row goes through followRow(),
 * which sets the menu and cb_save by the row's state. letGo() guards the closing of the window and
 * each choice made through whenChosen(). store() and deleteCurrentRow() do their work within a
 * UnitOfWork, and showRefusal() explains a failure at the cell it concerns.
 */
#include "windows/listwindow.h"

#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/menu.h"

ListWindow::ListWindow(const char* menuClass)
    : Window(Frame), dw_initial(add<DataView>("dw_initial")), cb_save(add<Button>("cb_save", "&Save")),
      st_reccnt(add<Label>("st_reccnt", "Total:")) {
    setMenu(menuClass);
    cb_save->hide();
    cb_save->setEnabled(false);
    setDefaultButton(cb_save);
    on(cb_save, "clicked", [this] { save(); });

    dw_initial->setTransaction(tran_orcl);
    dw_initial->setRowPointer(true);
    dw_initial->on.rowfocuschanged = [this](int row) { followRow(row); };
    dw_initial->on.editchanged = [this](int row, const QString&, const QString&) {
        cb_save->setEnabled(dw_initial->rowState(row) != RowState::Unchanged);
    };
    dw_initial->on.retrieveend = [this](int rows) {
        showCount();
        if (rows == 0) return;
        cb_save->setEnabled(true);
        wf_setmenu(true);
    };
    // The command that fails tells the reason, so the list shows no box of its own.
    dw_initial->on.dberror = [](const Transaction&, const UpdateFault&) { return 1; };
}

void ListWindow::wf_setmenu(bool on) {
    for (const char* item : {"m_add", "m_delete", "m_modify", "m_save", "m_sort", "m_filter", "m_print"})
        menu()->setEnabled(item, on);
}

void ListWindow::ue_setmenu(int menuon) {
    if (menuon == 0 || menuon == 1) wf_setmenu(menuon == 1);
}

void ListWindow::followRow(int row) {
    const RowState state = dw_initial->rowState(row);
    if (state == RowState::None) return;
    // A changed row is still a stored one, so it can be modified or deleted; m_save and cb_save
    // are for the new rows.
    const bool stored = state == RowState::Unchanged || state == RowState::Changed;
    menu()->setEnabled("m_modify", stored);
    menu()->setEnabled("m_delete", stored);
    menu()->setEnabled("m_save", !stored);
    cb_save->setEnabled(!stored);
}

void ListWindow::showCount() {
    int stored = 0;
    for (int row = 1; row <= dw_initial->rowCount(); row++) stored += dw_initial->row(row).isStored();
    st_reccnt->setText("Total : " + QString::number(stored));
}

bool ListWindow::letGo() {
    if (!dw_initial->acceptText()) return false;
    if (!dw_initial->hasChanges()) return true;
    const Answer answer = ask("V E M U 2 0 0 1 - Codification",
                              "Data has been modified. Do you want to save it ?", Buttons::YesNoOnly);
    // Yes goes on only if the saving succeeds; any other answer goes on without it.
    return answer != Answer::Yes || saveUnasked();
}

bool ListWindow::saveIfAgreed() {
    if (!dw_initial->acceptText()) return false;
    if (!dw_initial->hasChanges()) return true;
    return agrees(gmodname, "Are you sure to save changes ") && saveUnasked();
}

bool ListWindow::closequery() { return letGo(); }

void ListWindow::whenChosen(DropDownList* list, std::function<void()> show) {
    on(list, "selectionchanged", [=, this] {
        // The list already shows the new choice here, so a refusal has to take it back.
        if (!letGo()) return list->takeBack();
        show();
    });
    list->setActs(DropDownList::WhenTaken);
}

bool ListWindow::store(const std::function<bool()>& more) {
    // Declared outside the block, so that the unit has ended before showCount() looks at the rows.
    bool stored = false;
    {
        UnitOfWork unit(tran_orcl);
        // The steps stop at the first failure, so nothing is committed unless both the list and
        // `more` have been written.
        stored = dw_initial->update() == 1 && (!more || more()) && unit.commit();
    }
    showCount(); // after a failure the new rows don't count as stored
    return stored;
}

bool ListWindow::deleteCurrentRow(const std::function<bool()>& remove) {
    UnitOfWork unit(tran_orcl);
    // Each step runs only if the one before it succeeded, and the row leaves the list only after
    // the commit.
    if (!dw_initial->isStillSame() || !remove() || !unit.commit()) return false;
    dw_initial->forgetRow();
    showCount();
    return true;
}

void ListWindow::showRefusal(const QString& title, const QString& text) {
    // Taken before the cursor moves and settleFault() is called, so the message keeps to the fault
    // of the failed update.
    const UpdateFault fault = dw_initial->updateFault();
    const QString place = fault.row > 0 ? "Row " + QString::number(fault.row) + ": " : QString();
    const QString reason = place + tran_orcl.SQLErrText;
    // The box speaks of the row that is marked behind it.
    if (fault.row > 0) dw_initial->setCurrentRow(fault.row);
    if (!fault.column.isEmpty()) dw_initial->setCurrentColumn(fault.column);
    dw_initial->setFocus();
    messageBox(title, (text.isEmpty() ? QString() : text + "\r\r") + reason);
    dw_initial->settleFault();
    showCount();
}

void ListWindow::showNothing() {
    dw_initial->setDefinition(QString());
    wf_setmenu(false);
    cb_save->setEnabled(false);
    showCount();
}

int ListWindow::goToEntryRow() {
    const int last = dw_initial->rowCount();
    const int row = dw_initial->isEntryRow(last) ? last : dw_initial->insertEntryRow();
    dw_initial->setCurrentRow(row);
    return row;
}

bool ListWindow::returnToEntryRow() {
    dw_initial->setFocus();
    // goToEntryRow() is only reached when the last row is an entry row, so it never adds one here.
    return dw_initial->isEntryRow(dw_initial->rowCount()) && goToEntryRow() > 0;
}

void ListWindow::ue_print() {
    if (agrees("Print List", "Are you sure to print the master list?")) dw_initial->print();
}
