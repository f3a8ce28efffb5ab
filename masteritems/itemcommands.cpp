/*
 * Saves, adds and deletes items of the list that m_list describes, in the rows of dw_initial.
 * Saving and adding both pass through write, and then startNewRow opens a row for the next item.
 * Deleting counts the uses of the code, asks, and then detaches the code and erases the row.
 * m_place holds the values of the list's place columns in the same order as m_list->place.
 */
#include "current/globals.h"
#include "masteritems/numbering.h"
#include "masteritems/w_masteritems.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/menu.h"
#include "schema/deleterows.h"

// What the commands of w_masteritems do with the items that it shows.

bool w_masteritems::saveUnasked() {
    const int row = dw_initial->currentRow();
    if (!m_list->needed.isEmpty() && dw_initial->item(row, m_list->needed).isNull()) {
        messageBox(gmodname, "Mandatory value (Sub-Category of) is not given.");
        dw_initial->setCurrentColumn(m_list->needed);
        return false;
    }
    if (!write()) return false;
    startNewRow();
    return true;
}

void w_masteritems::ue_add() {
    if (write()) startNewRow();
}

bool w_masteritems::write() {
    if (!dw_initial->acceptText()) return false;
    // Must follow acceptText, which brings in what was typed, and precede store, which would
    // otherwise write a code that is already taken.
    renumber();
    if (!store()) {
        showRefusal(gmodname);
        return false;
    }
    listParents();
    // These commands are disabled while the list is empty; now it has an item.
    for (const char* item : {"m_add", "m_sort", "m_filter", "m_print"}) menu()->setEnabled(item, true);
    return true;
}

void w_masteritems::renumber() {
    if (m_list->end == 0) return;
    // ?1 is the code, so the place starts at ?2, matching the order of the values passed below.
    const QString taken = "select count(*) from " + m_list->table + " where " + m_list->code + " = ?1 and " +
                          ofPlace(*m_list, 2);
    for (int row = 1; row <= dw_initial->rowCount(); row++) {
        int others = 0;
        // A code given when the row was opened may have been stored by someone else since. Only
        // new rows are checked, as a stored one would find itself.
        if (dw_initial->rowState(row) == RowState::NewChanged &&
            tran_orcl.selectInto(taken, Values{dw_initial->item(row, m_list->code)} + m_place, others) &&
            others > 0)
            number(row);
    }
}

void w_masteritems::startNewRow() {
    const int row = goToEntryRow();
    if (row < 1) return;
    for (int i = 0; i < m_list->place.size(); i++) dw_initial->setItem(row, m_list->place[i], m_place[i]);
    // Where the program numbers the items the user starts with the name, otherwise with the code.
    dw_initial->setCurrentColumn(m_list->end ? m_list->name : m_list->code);
    if (m_list->end != 0) number(row);
}

void w_masteritems::number(int row) {
    const std::optional<int> number = nextNumber(*m_list, uses(), m_place);
    if (!number) return messageBox(gmodname, tran_orcl.SQLErrText);
    Value code = *number;
    // `end` is the first number that may not be given. A medium that would reach it is left
    // without a code.
    if (m_list->number == MasterList::Media && *number >= m_list->end) {
        code = {};
        messageBox(gmodname, "Maximum number of Medium of Instruction is already initialized.\rNew Medium of "
                             "Instruction can not be initialized.");
    }
    // A branch code is block, bank and number in a row: "07", "101" and 100 give "07101100". The
    // list's substr(BRANCHID, 6) gets the number back, so the first two parts must make five
    // characters.
    if (m_list->number == MasterList::Branches) code = m_place[0].text() + m_place[1].text() + code.text();
    dw_initial->setItem(row, m_list->code, code);
    if (m_list->number == MasterList::Variables) dw_initial->setItem(row, "varseq", code);
}

const CodeUses& w_masteritems::uses() const {
    // All entity lists share one table, so their uses depend on the TABLE_ID, which is the first
    // value of the place.
    return m_list->number == MasterList::Entities ? entityUses(int(m_place.front().integer())) : m_list->uses;
}

static bool mayDelete(const QString& code, const QString& name, int rows, const QString& kept) {
    // An unused code takes one question, a used one takes two, and the first no ends it.
    if (rows == 0) return agrees("Master Items", "Are you sure to delete " + code + " - " + name + kept);
    return agrees("Delete Master Items",
                  "Data related with this Master Item " + quoted(name) + " exist in the data tables for " +
                      QString::number(rows) +
                      " schools.\r\t\tAre you sure to delete the selected Master Item.") &&
           agrees("Delete Master Item",
                  "This will detach the schools from the selected Master Item for year " + gyear +
                      ". Are you sure to delete?" + kept);
}

void w_masteritems::ue_del() {
    const int row = dw_initial->currentRow();
    const Value code = dw_initial->item(row, m_list->code);
    const QString name = trimmed(dw_initial->text(row, m_list->name));
    if (!dw_initial->row(row).isStored() || code.isNull() || name.isEmpty()) return;

    const int rows = countUses(uses(), code);
    // A failed count, -1, skips the questions and goes straight to the error message, without
    // trying to delete.
    if (rows < 0 || mayDelete(code.text(), name, rows, keptByOtherYears(uses(), code))) {
        const auto remove = [&] {
            // Counted again because the data may have changed while the question was open. The
            // code leaves the data before its item is erased, and any failure stops the steps
            // after it.
            return isStillTrue(rows, countUses(uses(), code)) && (rows == 0 || detachCode(uses(), code)) &&
                   dw_initial->eraseRow();
        };
        if (rows < 0 || !deleteCurrentRow(remove)) {
            messageBox("Master Items",
                       "Error in detaching Master Items from the data. : " + tran_orcl.SQLErrText);
        } else {
            listParents();
            dw_initial->setCurrentRow(dw_initial->rowCount());
        }
    }
    dw_initial->setCurrentColumn(m_list->name);
}
