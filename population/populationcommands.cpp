/*
 * Carries out the command whose button is checked, mostly by handing it to the data window.
 * Saving, exporting and letting go first accept the text still being typed, and stop if it is
 * refused. letGo() builds on save() and tells its caller whether the grid's contents may be
 * dropped.
 */
#include "current/globals.h"
#include "platform/system/folders.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "population/gridparts.h"
#include "population/w_popul.h"
#include "windows/newname.h"

// What the commands of w_popul do with the grid.

void w_popul::doIt() {
    if (rb_print->isChecked()) return print();
    if (rb_split->isChecked()) return split();
    if (rb_filter->isChecked()) return ue_filter();
    if (rb_sort->isChecked()) return ue_sort();
    if (rb_save->isChecked()) return void(save());
    if (rb_export->isChecked()) return exportRows();
    if (rb_close->isChecked()) close();
}

bool w_popul::save() {
    if (!dw_popul->acceptText()) return false;
    dw_popul->followNames([this](const QString& before, const QString& now) {
        return isOnlyRenamed(windowTitle(), before, now);
    });
    {
        UnitOfWork unit(tran_orcl);
        if (dw_popul->update() != 1) { // the data window has told why
            dw_popul->settleFault();
            return false;
        }
        // The data window reports only faults of its own update, so a failed commit has to be told
        // here.
        if (!unit.commit()) {
            messageBox("Database error", tran_orcl.SQLErrText);
            return false;
        }
    }
    // Reached only after the commit; after a failure the button stays enabled for another attempt.
    rb_save->setEnabled(false);
    dw_popul->setFocus();
    return true;
}

// True if nothing has changed, if the user answers No and gives the changes up, or if saving
// succeeds. save() runs only after a Yes. False means that the typed text was refused or that
// saving failed.
bool w_popul::letGo() {
    if (!dw_popul->acceptText()) return false;
    if (!dw_popul->hasChanges()) return true;
    if (ask("Data Modified", "Population Data has been changed. Do you want to save the changes?",
            Buttons::YesNoOnly) != Answer::Yes ||
        save())
        return true;
    messageBox("Error in updation", "Error in data updation");
    return false;
}

void w_popul::print() {
    printerSetup();
    if (agrees("Print Population/Dropout/Never Enrolled Data", "Are you sure to print the data?"))
        dw_popul->print();
}

/// Lets the names of the places, or the ages, stay while the counts scroll.
void w_popul::split() { dw_popul->freeze(m_choice.byAge ? "AGEID" : nameOfPlace(m_choice.level)); }

void w_popul::exportRows() {
    // Drop-outs by block go to a file named "Dropout_", the year, and "_Block.xlsx"; the place
    // chosen isn't part of the name.
    const QString title = "Export to Excel", file = exportFolder() + '/' + m_choice.fileName() + ".xlsx";
    if (!dw_popul->acceptText()) return;
    if (dw_popul->saveAs(file, DataStore::Kind::Spreadsheet, true) == 1)
        messageBox(title, "Data successfully exported to file " + quoted(file));
    else
        messageBox(title, "Error in exporting data to MS-Excel.\r\r" + dw_popul->updateFault().text);
}
