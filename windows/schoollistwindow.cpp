/*
 * Lets the clerk find a school by block, cluster or village, edit the rows of the list and go on
 * with the current school. A choice of block or village reads schools from the database through
 * hasSchools() and showSchools(), while a choice of cluster only filters the rows at hand. Each
 * choice and each change of row saves first, without a question; closing the window asks.
 * leaveForRow() keeps tschcd and tschnm, the window title and the count in step with the current
 * row.
 */
#include "windows/schoollistwindow.h"

#include "current/globals.h"
#include "platform/data/row.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/keykinds.h"
#include "platform/ui/windows.h"
#include "windows/look.h"
#include "windows/placelists.h"

#include <QGridLayout>
#include <QStatusBar>

SchoolListWindow::SchoolListWindow(Kind kind, const Titles& titles)
    : Window(kind), ddlb_blk(add<DropDownList>("ddlb_blk")), ddlb_vil(add<DropDownList>("ddlb_vil")),
      ddlb_cls(add<DropDownList>("ddlb_cls")), dw_schlst(add<DataView>("dw_schlst")),
      st_3(add<Label>("st_3", "Total Schools:")), m_titles(titles) {
    whenChosen(ddlb_blk, [this] { showBlock(); });
    whenChosen(ddlb_vil, [this] { showVillage(); });
    whenChosen(ddlb_cls, [this] { showCluster(); });
    dw_schlst->setTransaction(tran_orcl);
    dw_schlst->on.rowfocuschanged = [this](int row) { leaveForRow(row); };
    dw_schlst->on.keypressed = [this](int key) {
        if (isEnter(key)) useSchool();
        return int(isEnter(key));
    };
    dw_schlst->on.retrieveend = [this](int rows) { allowCommands(rows > 0); };
    dw_schlst->on.dberror = [](const Transaction&, const UpdateFault& fault) {
        return fault.row > 0; // save() tells of a row that can't be stored
    };
    // Nothing else tells the years apart once two of them have data.
    if (kind == Frame) statusBar()->addPermanentWidget(dress(add<Label>("st_year", gyear), {.bold = true}));
}

QGridLayout* SchoolListWindow::layOutChoices() {
    auto* choices = new QGridLayout;
    addChoice(choices, add<Label>("st_1", "&Blocks"), ddlb_blk);
    addChoice(choices, add<Label>("st_5", "&Clusters"), ddlb_cls);
    addChoice(choices, add<Label>("st_2", "&Villages"), ddlb_vil);
    return choices;
}

void SchoolListWindow::addChoice(QGridLayout* choices, Label* label, DropDownList* list) {
    // Each choice adds two widgets, so half their number is the next free column: with two choices
    // laid out, 4 / 2 gives column 2.
    const int column = choices->count() / 2;
    label->setBuddy(list);
    choices->addWidget(label, 0, column);
    choices->addWidget(list, 1, column);
    choices->setColumnStretch(column, 1);
}

void SchoolListWindow::ue_postopen() {
    listBlocks(ddlb_blk);
    ddlb_blk->setFocus();
    allowCommands(false);
    // Without a missing status nothing is written, and no other program's writing is waited for.
    int unknown = 0;
    if (tran_orcl.selectInto("select exists (select 1 from VEMU2K_MASTER where SCHSTATUS is null)", {},
                             unknown) &&
        unknown && tran_orcl.execute("update VEMU2K_MASTER set SCHSTATUS = 0 where SCHSTATUS is null"))
        tran_orcl.commit();
}

// Which schools are shown.

void SchoolListWindow::whenChosen(DropDownList* list, std::function<void()> show) {
    list->setActs(DropDownList::WhenTaken);
    on(list, "selectionchanged", [=, this] {
        // What was typed is stored without a question before other rows come. If that fails, the
        // former choice stands again, since its rows are still the ones shown.
        if (save())
            show();
        else
            list->takeBack();
    });
}

void SchoolListWindow::showBlock() {
    const QString block = chosenCode(ddlb_blk);
    // Emptied first, so that a block without schools doesn't keep the villages and clusters of the
    // former one.
    ddlb_vil->reset();
    ddlb_cls->reset();
    if (!hasSchools(block)) return;
    int records = 0;
    tran_orcl.selectInto("select count(*) from VEMU2K_MASTER where substr(SCHCODE, 1, 2) = ? and AC_YEAR = ?",
                         {block, gyear}, records);
    // A block without data gets them generated, but not while the clerk steps through the blocks with the
    // arrow keys: only the one where he stays.
    if (records == 0 && !ddlb_blk->postpone()) openWindow("w_message", block + "Generating data...");

    if (!showSchools(block, blockList())) return;
    listVillages(ddlb_vil, block);
    listClusters(ddlb_cls, block);
    ddlb_cls->setFocus();
}

void SchoolListWindow::showVillage() {
    const QString village = chosenCode(ddlb_vil);
    if (hasSchools(village) && showSchools(village, "dw_schmstlst")) dw_schlst->leaveCell();
}

// Counts the schools whose code begins with the place: for "01" the first two characters are
// compared, so "0100101" counts. When there is none, or the query fails, the list is cleared and
// the reason shown.
bool SchoolListWindow::hasSchools(const QString& place) {
    int schools = 0;
    const bool isRead = tran_orcl.selectInto("select count(*) from VEMU2K_SCHOOL "
                                             "where substr(SCHCODE, 1, length(?1)) = ?1 and INITYEAR <= ?2",
                                             {place, gyear}, schools);
    if (schools > 0) return true;

    dw_schlst->setDefinition(QString());
    allowCommands(false);
    leaveForRow(0);
    if (!isRead) {
        messageBox("Error in retrieving schools", tran_orcl.SQLErrText);
        return false;
    }
    // Two characters are a block, a longer code a village; this only chooses the words of the
    // message.
    const bool isBlock = place.size() == 2;
    const QString missing = isBlock ? "Villages/Schools" : "Schools";
    messageBox("Error in retrieving schools",
               "Possible reasons :\r1. No schools are initialized before/upto " + quoted(gyear) +
                   ".\r2. No " + missing + " are initialized in this " + (isBlock ? "block" : "village") +
                   ".\r\rPossible solutions :\r1. Change the Academic Year.\r2. Initialize " + missing +
                   " in this Block.");
    return false;
}

bool SchoolListWindow::showSchools(const QString& place, const QString& list) {
    dw_schlst->setDefinition(list);
    for (const char* column : {"vemu2k_master_clcode", "vemu2k_master_habitcd"}) {
        // The lists behind these columns are filled only where the definition has them, and only
        // for the block: "0301" is cut to "03".
        if (dw_schlst->definition().columnIndex(column) < 0) continue;
        DataStore& choices = dw_schlst->child(column);
        choices.setTransaction(tran_orcl);
        choices.retrieve({place.left(2)});
    }
    return dw_schlst->retrieve({place, gyear}) > 0;
}

void SchoolListWindow::showCluster() {
    // Keeps the chosen code in the condition itself. Both sides are trimmed, so padding in the
    // database doesn't hide a school.
    showOnly([cluster = chosenCode(ddlb_cls)](const RowRef& row) {
        return row["vemu2k_master_clcode"].text().trimmed() == cluster;
    });
}

void SchoolListWindow::showOnly(std::function<bool(const RowRef&)> condition) {
    dw_schlst->filter(std::move(condition));
    showCount();
}

void SchoolListWindow::showCount() {
    // The line that takes a query is no school.
    const bool isQueried = dw_schlst->definition().table.isEmpty();
    st_3->setText("Total Schools: " + QString::number(isQueried ? 0 : dw_schlst->rowCount()));
}

void SchoolListWindow::readSchoolsAgain() {
    // A new retrieve would replace what was typed, so rows with changes stay as they are.
    if (dw_schlst->rowCount() > 0 && !dw_schlst->hasChanges())
        dw_schlst->retrieve({dw_schlst->argument("Place"), gyear});
}

bool SchoolListWindow::hasRecord() {
    int records = 0;
    // Each test runs only when the one before it held. A count of 0 is turned into an error of
    // tran_orcl, so that the caller finds a reason in SQLErrText for this case too.
    return dw_schlst->isStillSame() &&
           tran_orcl.selectInto("select count(*) from VEMU2K_MASTER where SCHCODE = ? and AC_YEAR = ?",
                                {tschcd, gyear}, records) &&
           (records > 0 || tran_orcl.fail(SqlError::NoRow,
                                          tschnm + " has no data of " + gyear + " under the code " + tschcd +
                                              " any more. Somebody has deleted them, or the school has "
                                              "another code now."));
}

bool SchoolListWindow::isStillListed() {
    if (hasRecord()) return true;
    messageBox(m_titles.refused, tran_orcl.SQLErrText);
    readSchoolsAgain();
    return false;
}

void SchoolListWindow::leaveForRow(int row) {
    // Comes before tschcd and tschnm change, so the edits of the former row are stored while it is
    // still the current school.
    save();
    tschcd = trimmed(dw_schlst->text(row, "schcode"));
    tschnm = trimmed(dw_schlst->text(row, "vemu2k_school_schname"));
    setWindowTitle(m_titles.window + (tschcd.isEmpty() ? "" : " - " + tschcd + " (" + tschnm + ')'));
    dw_schlst->setHighlight(row);
    showCount();
    // Last, so that it finds the new code, name and title.
    schoolChanged();
}

// Storing what was typed.

bool SchoolListWindow::save() {
    if (!dw_schlst->acceptText()) return false;
    if (!dw_schlst->hasChanges() || store()) return true;
    int row = dw_schlst->updateFault().row; // or else the first one that was typed in
    // Without a row in the fault the search starts at row 1: if rows 1 and 2 are unchanged and 3
    // is not, the message names the school of row 3.
    if (row == 0)
        while (dw_schlst->rowState(++row) == RowState::Unchanged) continue;
    messageBox(m_titles.refused,
               "Error in saving information for " + trimmed(dw_schlst->text(row, "schcode")) + " (" +
                   trimmed(dw_schlst->text(row, "vemu2k_school_schname")) + ")\r\r" + tran_orcl.SQLErrText);
    return false;
}

// Sets CHKBIT to 0 for one school and year. It doesn't commit: store() calls it inside its unit,
// together with the rows.
bool SchoolListWindow::markUnchecked(const QString& school, const QString& year) {
    return tran_orcl.execute("update VEMU2K_MASTER set CHKBIT = 0 where SCHCODE = ? and AC_YEAR = ?",
                             {school, year});
}

bool SchoolListWindow::store() {
    // Collected before update(), while the row states still tell which stored rows were changed.
    QStringList changed;
    for (int row = 1; row <= dw_schlst->rowCount(); row++)
        if (dw_schlst->rowState(row) == RowState::Changed) changed << dw_schlst->text(row, "schcode");
    const auto mark = [](const QString& school) { return markUnchecked(school, gyear); };
    UnitOfWork unit(tran_orcl);
    // The marks follow the rows; the first one that fails stops the rest and the commit.
    return dw_schlst->update() == 1 && std::ranges::all_of(changed, mark) && unit.commit();
}

bool SchoolListWindow::closequery() {
    return letGo(*dw_schlst, [this] { return save(); });
}

bool SchoolListWindow::letGo(DataView& rows, const std::function<bool()>& save) {
    if (!rows.acceptText()) return false;
    if (!rows.hasChanges()) return true;
    const Answer answer =
        ask(m_titles.closing, "Data has been modified. Do you want to save the data before closing?",
            Buttons::YesNoCancel);
    // No closes without saving, Yes only if the saving succeeds; Cancel keeps the window open.
    return answer == Answer::No || (answer == Answer::Yes && save());
}
