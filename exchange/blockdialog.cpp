/*
 * Builds the controls that the dialogs of the exchange database share, and gives the schools of
 * the register their first rows. The constructor adds the boxes and the message line. A dialog
 * that needs a block also calls addBlockList, which must come before listBlocks and chooseBlock,
 * as both use `ddlb_blk`. The choice ends up in `tblkcd`. wf_insert_school uses none of these
 * controls and works on `tran_orcl` alone.
 */
#include "exchange/blockdialog.h"

#include "current/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "seed/defaultschool.h"

#include <QGridLayout>
#include <QSet>

BlockDialog::BlockDialog(const QString& heading, const QString& filesTitle, const QString& partsTitle)
    : ExchangeDialog(heading, filesTitle, partsTitle) {
    const std::pair<const char*, const char*> places[] = {
        {"cbx_blk", "Block"},  {"cbx_vill", "Village"},     {"cbx_cls", "Cluster"},
        {"cbx_sch", "School"}, {"cbx_habit", "Habitation"}, {"cbx_panch", "Panchayat"}};
    // copyCodes looks boxes up by these names, and enables and ticks them when its copy is stored;
    // until then they stay disabled.
    for (const auto& [name, caption] : places) addPart(name, caption)->setEnabled(false);
    st_mess = add<Label>("st_mess");
    st_mess->setWordWrap(true);
    st_mess->setAlignment(Qt::AlignCenter);
    // Room for two lines is kept whatever the text, so a longer message doesn't shift the other
    // controls.
    st_mess->setFixedHeight(2 * fontMetrics().lineSpacing());
    m_parts->addWidget(st_mess, m_parts->rowCount(), 0, 1, 2);
}

void BlockDialog::addDatabase(const char* label, const QString& caption, const char* edit,
                              const QString& name) {
    addFile(label, caption, edit, name)->setReadOnly(true);
}

void BlockDialog::addBlockList() {
    ddlb_blk = add<DropDownList>("ddlb_blk");
    ddlb_blk->setSorted(true);
    m_parts->addWidget(add<Label>("st_blk", "&Blocks"), 0, 0, 1, 2);
    m_parts->addWidget(ddlb_blk, 1, 0, 1, 2);
    cb_ok->setEnabled(false);
    on(ddlb_blk, "selectionchanged", [this] { chooseBlock(); });
}

void BlockDialog::listBlocks(Transaction& transaction) {
    // Blocks that begin after the year in use aren't offered.
    Cursor blocks(transaction, "select BLKNAME from VEMU2K_BLOCK where INITYEAR <= ?", {gyear});
    if (!blocks.open()) messageBox("Block selection", transaction.SQLErrText);
    for (QString name; blocks.fetch(name);) ddlb_blk->addItem(name);
    ddlb_blk->setFocus();
}

void BlockDialog::chooseBlock() {
    // The names may have been listed from another database, so the district's own code is looked
    // up by name, whatever its case and outer blanks. A name without a match disables cb_ok again.
    const bool found =
        tran_orcl.selectInto("select BLKCD from VEMU2K_BLOCK where upper(trim(BLKNAME)) = upper(?)",
                             {trimmed(ddlb_blk->text())}, tblkcd);
    if (!found) messageBox("Block selection", "Please select a block to export codes.");
    cb_ok->setEnabled(found);
}

int BlockDialog::wf_insert_school() {
    QString tyear;
    ResultTable schools;
    const auto fail = [](const QString& title) {
        messageBox(title, tran_orcl.SQLErrText);
        return 0;
    };
    if (!tran_orcl.selectInto("select INITYEAR from VEMU2K_DISTRICT", {}, tyear))
        return fail("Error in Declaring A School Cursor");

    // While a run has changes pending, no other copy of the program can save. So it is undone before a
    // question, and begins anew after a Yes.
    for (QSet<QString> passed;;) {
        busy();
        // Each pass needs a unit of its own and starts from the first school, since the undo below
        // takes back the rows of the schools before the refused one, too.
        UnitOfWork unit(tran_orcl);
        QList<RefusedRow> refused;
        int row = 0;
        if (!tran_orcl.read("select SCHCODE, SCHNAME from VEMU2K_SCHOOL", {}, schools))
            return fail("Error in Opening School Cursor");
        for (; row < schools.rowCount(); ++row) {
            refused = insertDefaultSchool(schools.at(row, 0).text(), schools.at(row, 1).text(), tyear);
            // A school that the user has agreed to pass no longer stops the run. With schools A, B
            // and C, and B refused, the first pass stops at row 1 and is undone; after a Yes the
            // second goes through all three and commits.
            if (!refused.isEmpty() && !passed.contains(schools.at(row, 0).text())) break;
        }
        if (row == schools.rowCount()) return unit.commit() ? 1 : fail("Error in Inserting School");
        unit.undo();
        for (const RefusedRow& one : refused) messageBox(one.title, one.why);
        if (!agrees("Error in Inserting School: " + quoted(schools.at(row, 1).text()),
                    refused.last().why + "\rDo you want to continue ?"))
            return 0;
        passed << schools.at(row, 0).text();
    }
}
