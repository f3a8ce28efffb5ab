/*
 * Saves, adds, changes, deletes, filters and exports the rows on display. save() is the gate for
 * adding, modifying and filtering: it accepts pending text, then sends the district to
 * saveDistrict(), a new row to saveNew() and plain changes to store(). When it returns false, the
 * callers stop. A new location gets its code, its dependent rows and its own row in one unit of
 * work; a failure to store ends in refused(), which explains it.
 */
#include "current/globals.h"
#include "locations/codes.h"
#include "locations/deletion.h"
#include "locations/district.h"
#include "locations/w_initial.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "schema/deleterows.h"
#include "schema/stillthere.h"
#include "seed/f_populate_suppvar.h"
#include "shell/yearmenu.h"

// What the commands of w_initial do with the locations that it shows.

bool w_initial::save() {
    if (!dw_initial->acceptText()) return false;
    if (!dw_initial->hasChanges()) return true;
    if (m_type->holds == Holds::District) return saveDistrict();
    // Searches upwards, since new locations are typed into the last line. The first new row found
    // goes through saveNew(), which also gives it a code.
    for (int row = dw_initial->rowCount(); row > 0; row--)
        if (dw_initial->rowState(row) == RowState::NewChanged) return saveNew(row);
    return store() || refused();
}

bool w_initial::saveDistrict() {
    completeDistrict(*dw_initial);
    if (!store()) return refused();
    rememberDistrict(*dw_initial);
    return true;
}

int w_initial::wf_save_district() {
    if (m_type->holds != Holds::District || !save()) return 0;
    rememberDistrict(*dw_initial, "HKEY_CURRENT_USER\\Software\\Vemu2000\\VemuAsst");
    return 1;
}

bool w_initial::saveNew(int row) {
    const QString name = dw_initial->item(row, 2).text();
    if (trimmed(name).isEmpty()) {
        messageBox(m_type->missingName, m_type->title + " name not given.");
        dw_initial->setCurrentRow(row);
        dw_initial->setCurrentColumn(2);
        return false;
    }
    if (autocodeon && !m_type->parent.isEmpty()) dw_initial->setItem(row, m_type->parent, m_place);
    const bool isSchool = m_type->holds == Holds::School;
    // Has to come before the unit of work below, as its commit would otherwise fall inside the
    // unit.
    if (isSchool) f_populate_suppvar(); // adds the year's supplementary variables; commits
    const QString place = m_type->parent.isEmpty() ? QString() : dw_initial->text(row, m_type->parent);
    // Handed to store(): the block or village must still exist and still bear the name under which
    // it was chosen. m_placeName belongs to m_place, so a school entered under another village
    // skips the name check. makeRows comes last, so it runs only when the checks have passed, and
    // it reads the code after giveCode() has set it.
    const auto more = [&] {
        return (place.isEmpty() || isStillThere(m_type->under, place)) &&
               (place != m_place || place.isEmpty() || isStillSame(m_type->under, place, m_placeName)) &&
               (!m_type->makeRows || m_type->makeRows(dw_initial->item(row, 1).text(), name));
    };
    UnitOfWork unit(tran_orcl); // nobody takes the code meanwhile
    const bool isStored = giveCode(*dw_initial, row, *m_type) &&
                          emptyFreeCode(m_type->holds, dw_initial->item(row, 1).text()) && store(more);
    // Comes before refused(), so that the unit isn't held open while a box waits for the user.
    unit.undo();
    if (!isStored) return refused();

    if (isSchool) switchMenuByYear(gyear); // data entry opens with the first school
    startNewRow();
    // startNewRow() has put in m_place; if the last school was entered under another village, the
    // next one starts there too.
    if (!place.isEmpty()) dw_initial->setItem(dw_initial->currentRow(), m_type->parent, place);
    placeCursor();
    return true;
}

bool w_initial::refused() {
    const QString title = "V E M U 2 0 0 1  -  " + m_type->title + " initialization";
    QString text;
    if (!m_type->noun.isEmpty())
        text = "Error in " + m_type->noun + " initialization. Possible reasons are:\r\r1. " + m_type->title +
               " name not given." + (m_type->tribal ? "\r2. Tribal sub-plan not specified.\r3. " : "\r2. ") +
               m_type->typed + " not given (if using manual code generation).";
    // The key is the full code, but the user types the digits in the column `own`, so a fault in
    // the key sends the cursor there.
    const bool isCode = dw_initial->updateFault().column == dw_initial->definition().keys.front();
    showRefusal(title, text);
    if (isCode) dw_initial->setCurrentColumn(m_type->own);
    return false;
}

void w_initial::placeCursor() {
    if (autocodeon)
        dw_initial->setCurrentColumn(2);
    else
        dw_initial->setCurrentColumn(m_type->own);
}

/// New locations are typed into the last line. Whoever chooses Add has typed one and wants to type the next.
void w_initial::ue_add() {
    if (!save() || m_type->holds == Holds::District) return;
    if (!returnToEntryRow()) startNewRow();
    placeCursor();
}

void w_initial::ue_codegen() {
    const bool isNew = !dw_initial->row(dw_initial->currentRow()).isStored();
    if (m_type->isInHierarchy() && (autocodeon || isNew)) placeCursor();
    dw_initial->setFocus();
}

void w_initial::ue_modify() {
    dw_initial->setFocus();
    if (!dw_initial->acceptText()) return;
    if (m_type->holds == Holds::District) return void(save());
    const int row = dw_initial->currentRow();
    if (!dw_initial->row(row).isStored()) return;
    const QString name = dw_initial->item(row, 2).text();
    if (ask("Modification", "Are you sure to modify info. for " + name) == Answer::Yes && save())
        placeCursor();
}

void w_initial::ue_delinit() {
    const int row = dw_initial->currentRow();
    if (m_type->holds == Holds::District || !dw_initial->row(row).isStored()) return;
    const QString code = dw_initial->item(row, 1).text(), name = trimmed(dw_initial->item(row, 2).text());
    const Deletion deletion(*m_type, code, name);
    if (!deletion.isAgreed()) return;
    // The dependent rows go by run(), which is passed in to be part of the deletion of the row. If
    // it fails, the reason is in tran_orcl.
    if (!deleteCurrentRow([&] { return deletion.run(); }))
        return messageBox(m_type->title + " initialization", tran_orcl.SQLErrText);
    dw_initial->setCurrentRow(dw_initial->rowCount());
    dw_initial->setCurrentColumn(m_type->isInHierarchy() ? 1 : 2);
    dw_initial->setFocus();
}

void w_initial::ue_filter() {
    // A new place is saved first: hidden by the filter, it would get no code.
    if (save() && dw_initial->filter()) showCount();
}

void w_initial::ue_saveas() {
    if (agrees("Export List", "Are you sure to Export the master list?")) dw_initial->saveAs();
}

void w_initial::importRevenueBlocks() {
    const QString title = "Codify Educational Blocks",
                  question = "Are you sure to import revenue blocks into educational blocks?";
    if (!agrees(title, question)) return;
    const QString columns = "BLKCD, BLKNAME, BLK_TRIB, INITYEAR, CHK_BIT";
    UnitOfWork unit(tran_orcl);
    // Blocks already among the educational ones keep their rows. The "where true" is for the
    // parser: in SQLite, "on" straight after the table name would be read as a join condition.
    if (!tran_orcl.execute("insert into VEMU2K_EDUBLOCK (" + columns + ") select " + columns +
                           " from VEMU2K_BLOCK where true on conflict (BLKCD) do nothing") ||
        !unit.commit())
        return messageBox(title, tran_orcl.SQLErrText);
    // Loading the list again would replace rows with unsaved changes, so in that case the imported
    // blocks don't show yet.
    if (!dw_initial->hasChanges()) showList();
}
