/*
 * Lets clusters be picked from a list and puts a block's code before theirs. ue_postopen fills the
 * blocks and the clusters; select() and remove() move names between the two cluster lists, and
 * map() asks, then has wf_clmap change the database. The lists hold names, not codes, so wf_clmap
 * looks up each code again. lb_selclus is the state that counts: Map and Remove are enabled only
 * while it has items, so whatever changes it must call showSelected() afterwards.
 */
#include "exchange/w_clmaping.h"

#include "app/exit.h"
#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "schema/newcodes.h"

#include <QGridLayout>

static const WindowEntry<w_clmaping> w_clmaping_entry("w_clmaping");

w_clmaping::w_clmaping() : Window(Modal) {
    setWindowTitle("Cluster Mapping");
    ddlb_block = add<DropDownList>("ddlb_block");
    sle_selblk = add<LineEdit>("sle_selblk");
    lb_selclus = add<ListBox>("lb_selclus");
    cb_remove = add<Button>("cb_remove", "&Remove");
    lb_clus = add<ListBox>("lb_clus");
    cb_move = add<Button>("cb_move", "&Select");
    cb_map = add<Button>("cb_map", "&Map");
    cb_close = add<Button>("cb_close", "&Close");
    st_total = add<Label>("st_total", "Total un-mapped clusters :");
    st_totalsel = add<Label>("st_totalsel", "Total selected clusters :");
    ddlb_block->setSorted(true);
    lb_clus->setSorted(true);
    lb_clus->setMultiSelect(true);
    lb_selclus->setSorted(true);
    for (Button* button : {cb_remove, cb_map}) button->setEnabled(false);
    setDefaultButton(cb_map);
    layControls();

    // The edit, not the list, is what map() reads, so the name of the block can also be typed.
    on(ddlb_block, "selectionchanged", [this] { sle_selblk->setText(ddlb_block->text()); });
    on(lb_clus, "selectionchanged", [this] { showTotal(); });
    on(lb_selclus, "selectionchanged", [this] { showSelected("Total Selected clusters : "); });
    on(cb_move, "clicked", [this] { select(); });
    on(lb_clus, "doubleclicked", [this] { select(); });
    on(cb_remove, "clicked", [this] { remove(); });
    on(lb_selclus, "doubleclicked", [this] { remove(); });
    on(cb_map, "clicked", [this] { map(); });
    on(cb_close, "clicked", [this] { close(); });
}

void w_clmaping::layControls() {
    auto* buttons = new QVBoxLayout;
    buttons->addStretch();
    for (Button* button : {cb_move, cb_remove, cb_map}) buttons->addWidget(button);
    buttons->addStretch();
    buttons->addWidget(cb_close);

    auto* layout = new QGridLayout(body());
    layout->addWidget(add<Label>("st_3", "Blocks"), 0, 0);
    layout->addWidget(add<Label>("st_1", "Selected block"), 0, 2);
    layout->addWidget(ddlb_block, 1, 0);
    layout->addWidget(sle_selblk, 1, 2);
    layout->addWidget(add<Label>("st_4", "Select clusters (Double click to select)"), 2, 0);
    layout->addWidget(add<Label>("st_2", "Selected clusters (Double click to remove)"), 2, 2);
    layout->addWidget(lb_clus, 3, 0);
    layout->addLayout(buttons, 3, 1);
    layout->addWidget(lb_selclus, 3, 2);
    layout->addWidget(st_total, 4, 0);
    layout->addWidget(st_totalsel, 4, 2);
    layout->setRowStretch(3, 1);
    for (int column : {0, 2}) {
        layout->setColumnStretch(column, 1);
        layout->setColumnMinimumWidth(column, 40 * fontMetrics().averageCharWidth());
    }
    lb_clus->setMinimumHeight(20 * fontMetrics().lineSpacing());
}

void w_clmaping::open() {
    f_center_screen(*this);
    // The lists are filled in ue_postopen, not here.
    post("Ue_PostOpen");
}

/// Fills a list with the names that a query gives; false, with a box, when there are none.
template <class List> static bool fill(List* list, const QString& query, const char* opening,
                                       const char* fetching, const QString& none) {
    Cursor names(tran_orcl, query);
    QString name;
    if (!names.open()) {
        messageBox(opening, tran_orcl.SQLErrText);
        return false;
    }
    while (names.fetch(name)) list->addItem(name);
    // A name that is still null after the loop is taken as a sign that the query gave nothing.
    if (!name.isNull()) return true;
    messageBox(fetching, none);
    return false;
}

void w_clmaping::ue_postopen() {
    ddlb_block->setFocus();
    // Without blocks the clusters aren't loaded either. A code of four characters marks a cluster
    // that has no block yet: with block 07, cluster 0012 becomes 070012 and no longer meets the
    // condition the next time.
    if (fill(ddlb_block, "select BLKNAME from VEMU2K_BLOCK", "Opening block cursor", "Fetching block cursor",
             "There are no blocks.") &&
        fill(lb_clus, "select CL_NAME from VEMU2K_CLUSTER where length(trim(CL_CODE)) = 4",
             "Opening Cluster cursor", "Fetching Clusters cursor", "There are no clusters to map."))
        showTotal();
}

void w_clmaping::showTotal() {
    st_total->setText("Total un-mapped clusters : " + QString::number(lb_clus->totalItems()));
}

void w_clmaping::showSelected(const char* words) {
    st_totalsel->setText(words + QString::number(lb_selclus->totalItems()));
    // Counts items, not the selection: Map takes the whole list, whatever is marked in it.
    const bool any = lb_selclus->totalItems() > 0;
    cb_map->setEnabled(any);
    cb_remove->setEnabled(any);
}

void w_clmaping::select() {
    // Items count from 1. After a deletion the next item moves up to the same number, so `item`
    // grows only when nothing was moved. With items 2 and 3 selected, 2 goes first, the former 3
    // is then number 2 and goes next.
    for (int item = 1; item <= lb_clus->totalItems();) {
        const QString name = lb_clus->text(item);
        // A name that is already among the selected ones stays where it is. Names in lb_selclus
        // are thus unique, which matters because wf_clmap finds a cluster by its name.
        if (!lb_clus->isSelected(item) || !lb_selclus->findItems(name, Qt::MatchExactly).isEmpty()) {
            ++item;
            continue;
        }
        lb_selclus->addItem(name);
        lb_clus->deleteItem(item);
        showSelected();
    }
}

void w_clmaping::remove() {
    // The text has to be read before the item is deleted. With nothing selected it is empty and
    // both lists stay as they are.
    const QString seltext = trimmed(lb_selclus->selectedItem());
    if (seltext.isEmpty()) return;
    lb_selclus->deleteItem(lb_selclus->selectedIndex());
    lb_clus->addItem(seltext);
    showSelected();
}

void w_clmaping::map() {
    const QString question =
        "Are you sure to map the selected clusters with block : '" + sle_selblk->text() + "' ?";
    if (ask("Cluster mapping", question) != Answer::Yes) return;
    // An open form would write the former codes back.
    if (!finishOtherWork({this, findWindow("w_main")}) || wf_clmap(sle_selblk->text()) != 0) return;
    // Reached only after success. After a failure the selected clusters stay in the list for
    // another try.
    lb_selclus->clear();
    showSelected();
}

int w_clmaping::wf_clmap(const QString& st_blname) {
    busy();
    const auto fail = [](const QString& title, const QString& why) {
        messageBox(title, why);
        return 1;
    };
    QString t_blcode;
    // One unit for all clusters: if the third of five fails, the new codes of the first two are
    // undone as well.
    UnitOfWork unit(tran_orcl);
    // The name may have been typed, so its case doesn't matter.
    if (!tran_orcl.selectInto("select BLKCD from VEMU2K_BLOCK where upper(BLKNAME) = upper(?)", {st_blname},
                              t_blcode)) {
        unit.undo(); // before the box: nobody else can save until then
        return fail("Error in selecting block code", tran_orcl.SQLErrText);
    }
    for (int item = 1; item <= lb_selclus->totalItems(); ++item) {
        const QString t_clus = lb_selclus->text(item);
        QString t_clcode;
        // Either step can fail, the lookup of the old code or the change to the new one; both then
        // end in the undo below. giveNewCodes gets the old code as it was read, while the new one
        // is built from the trimmed code.
        if (tran_orcl.selectInto("select CL_CODE from VEMU2K_CLUSTER where CL_NAME = ?", {t_clus},
                                 t_clcode) &&
            giveNewCodes({{Holds::Cluster, t_clcode, t_blcode + trimmed(t_clcode)}}))
            continue;
        const QString why = tran_orcl.SQLErrText;
        unit.undo(); // before the box: nobody else can save until then
        return fail("Error in Updating" + t_clus, why);
    }
    if (!unit.commit()) return fail("Cluster mapping", tran_orcl.SQLErrText);
    // The count still holds here, because map() empties the list only after this method has
    // returned 0.
    messageBox("Cluster mapping", QString::number(lb_selclus->totalItems()) + " clusters mapped");
    return 0;
}
