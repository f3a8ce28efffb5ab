/*
 * Lets the user choose a year, a block to keep and a block to merge into it, shows the schools of
 * both with the planned village codes, and stores the merge after a question. Each choice resets
 * what hangs on it: a year refills the kept blocks, and a kept block refills those that can be
 * merged. The pair in hand lives in m_merge, which showKept starts with the kept block alone,
 * mergedChosen completes and merge stores.
 */
#include "mapping/w_mergeblk.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "windows/closelists.h"
#include "windows/placelists.h"

#include <QBoxLayout>

static const WindowEntry<w_mergeblk> w_mergeblk_entry("w_mergeblk");
static const QString title = "Merge Blocks";

w_mergeblk::w_mergeblk() : Window(Modal) {
    setWindowTitle(title);
    layOut();
    on(ddlb_year, "selectionchanged", [this] { yearChosen(); });
    on(ddlb_blk, "selectionchanged", [this] { keptChosen(); });
    on(ddlb_blk2merge, "selectionchanged", [this] { mergedChosen(); });
    on(cb_merge, "clicked", [this] { merge(); });
    on(control<Button>("cb_3"), "clicked", [this] { close(); });
}

// The body can stand here because layOut, its only caller, follows below.
template <class T>
T* w_mergeblk::addField(QGridLayout* line, const char* label, const char* caption, const char* name) {
    // Each field puts two widgets into the grid, so half the count is the next free column: after
    // two fields count() is 4, and the third goes to column 2.
    const int column = line->count() / 2;
    T* field = add<T>(name);
    auto* text = add<Label>(label, caption);
    text->setBuddy(field);
    line->addWidget(text, 0, column);
    line->addWidget(field, 1, column);
    // Decided for each T at compile time: a control without setReadOnly still compiles and simply
    // skips this block.
    if constexpr (requires { field->setReadOnly(true); }) {
        field->setReadOnly(true);
        field->setFocusPolicy(Qt::NoFocus);
        field->setFixedWidth(text->sizeHint().width());
    }
    return field;
}

DataView* w_mergeblk::addSchools(const char* name) {
    auto* schools = add<DataView>(name);
    schools->setTransaction(tran_orcl);
    schools->on.rowfocuschanged = [schools](int row) { schools->setHighlight(row); };
    return schools;
}

void w_mergeblk::layOut() {
    auto* kept = new QGridLayout;
    ddlb_year = addField<DropDownList>(kept, "st_1", "&Academic year", "ddlb_year");
    ddlb_blk = addField<DropDownList>(kept, "st_2", "&Block name", "ddlb_blk");
    sle_hvcd = addField<LineEdit>(kept, "st_3", "Highest Village Code", "sle_hvcd");
    // A block needs a year first; yearChosen fills this list and enables it.
    ddlb_blk->setEnabled(false);
    // The block list takes the spare width, which is column 1 here and column 0 in the grid below.
    kept->setColumnStretch(1, 1);
    dw_1 = addSchools("dw_1");
    auto* merged = new QGridLayout;
    ddlb_blk2merge = addField<DropDownList>(merged, "st_2a", "Block to me&rge", "ddlb_blk2merge");
    sle_lvcd2merge = addField<LineEdit>(merged, "st_5", "Lowest Village Code", "sle_lvcd2merge");
    sle_hvcd2merge = addField<LineEdit>(merged, "st_4", "Highest Village Code", "sle_hvcd2merge");
    merged->setColumnStretch(0, 1);
    dw_2 = addSchools("dw_2");
    for (DropDownList* list : {ddlb_year, ddlb_blk, ddlb_blk2merge}) list->setActs(DropDownList::WhenTaken);

    auto* buttons = new QHBoxLayout;
    auto* cb_del = add<Button>("cb_del", "&Selected year");
    cb_merge = add<Button>("cb_merge", "&Merge");
    for (Button* button : {cb_del, cb_merge}) button->setEnabled(false);
    buttons->addWidget(add<Button>("cb_3", "E&xit"));
    buttons->addStretch();
    buttons->addWidget(cb_del);
    buttons->addStretch();
    buttons->addWidget(cb_merge);

    auto* left = new QVBoxLayout;
    left->addLayout(kept);
    left->addWidget(dw_1, 1);
    left->addLayout(merged);
    left->addWidget(dw_2, 1);
    left->addLayout(buttons);
    auto* right = new QVBoxLayout;
    right->addWidget(add<Label>("st_6", "Old Village Codes to\nNew Village Codes"));
    lb_old2new = add<ListBox>("lb_old2new");
    right->addWidget(lb_old2new);
    auto* layout = new QHBoxLayout(body());
    layout->addLayout(left, 4);
    layout->addLayout(right, 1);
    resize(900, 600);
}

void w_mergeblk::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
}

void w_mergeblk::ue_postopen() {
    fillList(ddlb_year, "select distinct AC_YEAR from VEMU2K_MASTER order by AC_YEAR");
    ddlb_year->setFocus();
}

int w_mergeblk::showSchools(DataView* view, const QString& block) {
    // Set again on every call, since showKept and mergedChosen empty a view by taking its
    // definition away.
    view->setDefinition("dw_schmstlst_1");
    return view->retrieve({block, gyear});
}

void w_mergeblk::yearChosen() {
    fillList(ddlb_blk,
             "select BLKCD || ' - ' || BLKNAME from VEMU2K_BLOCK where INITYEAR <= ? order by BLKCD",
             {ddlb_year->text()});
    ddlb_blk->setEnabled(true);
    lb_old2new->clear();
    // Comes after the refill, so that it reads the choice as the new list leaves it.
    showKept();
    ddlb_blk->setFocus();
}

void w_mergeblk::keptChosen() {
    lb_old2new->clear();
    showKept();
    ddlb_blk2merge->setFocus();
}

void w_mergeblk::showKept() {
    // Starts over without a merged block, so that an earlier pair cannot be stored with a newly
    // kept block.
    m_merge = BlockMerge::of(chosenCode(ddlb_blk));
    dw_1->setDefinition(QString());
    dw_2->setDefinition(QString());
    ddlb_blk2merge->reset();
    cb_merge->setEnabled(false);
    if (!m_merge.kept.isEmpty()) {
        showSchools(dw_1, m_merge.kept);
        // The kept block is left out, so it cannot be merged into itself.
        fillList(ddlb_blk2merge,
                 "select BLKCD || ' - ' || BLKNAME from VEMU2K_BLOCK where INITYEAR <= ? and BLKCD <> ? "
                 "order by BLKCD",
                 {gyear, m_merge.kept});
    }
    // Runs without a kept block too, or the codes of the previous pair would stay on display.
    showCodes();
}

void w_mergeblk::showCodes() {
    sle_hvcd->setText(m_merge.highestKept);
    sle_lvcd2merge->setText(m_merge.lowest);
    sle_hvcd2merge->setText(m_merge.highest);
}

void w_mergeblk::mergedChosen() {
    const QString block = chosenCode(ddlb_blk2merge);
    // Stays off through both early returns, so merge() cannot be started for a block without
    // schools or with an obstacle.
    cb_merge->setEnabled(false);
    if (showSchools(dw_2, block) < 1) {
        dw_2->setDefinition(QString());
        return messageBox(title, "No records exists in this block.");
    }
    // The kept block is carried over from m_merge, so the codes, the obstacle and the plan all
    // belong to the same pair.
    m_merge = BlockMerge::of(m_merge.kept, block);
    showCodes();
    lb_old2new->clear();
    const QString obstacle = m_merge.obstacle();
    if (!obstacle.isEmpty()) return messageBox(title, obstacle);
    for (const auto& [from, to] : m_merge.plan()) lb_old2new->addItem(from + " -> " + to);
    cb_merge->setEnabled(true);
}

void w_mergeblk::merge() {
    // A no to the question, or lists and forms that do not close, ends this before anything is
    // stored.
    if (!agrees(title, "Are you sure to Merge the selected blocks") || !closeListsAndForms(*this)) return;
    busy();
    if (!m_merge.store()) return messageBox(title, tran_orcl.SQLErrText);
    // Copied because showKept replaces m_merge, and the message still needs the merged code
    // afterwards.
    const QString merged = m_merge.merged;
    // Entries read "code - name", so the code is sought with its separator. Only this list needs
    // the deletion, as showKept refills the other one from the database.
    ddlb_blk->deleteItem(ddlb_blk->findItem(merged + " - "));
    showKept();
    messageBox(title, "Process of merging block : " + merged + " into block " + m_merge.kept + " is over.");
}
