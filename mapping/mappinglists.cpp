/*
 * Fills the dialog's lists from the database and switches its controls on or off to suit the
 * current choices. The level decides the path: at block level ddlb_blk offers the blocks at once,
 * while at the others blockChosen() first narrows it to the clusters or villages of one block.
 * listSchools() then shows the schools of the chosen place under the filters. The choices are
 * stored nowhere but in the controls, so the methods read them anew through level(), source(),
 * year() and chosenCode().
 */
#include "current/globals.h"
#include "mapping/w_mapping.h"
#include "windows/placelists.h"

// What the lists of w_mapping show.

static const QString allBlocks = "select BLKCD || ' - ' || BLKNAME from VEMU2K_BLOCK order by BLKCD";

// The text must be the same as that of the item which ue_postopen() adds after the years.
QString w_mapping::year() const { return ddlb_year->text() == "All Years" ? QString() : ddlb_year->text(); }

// At block level ddlb_blk itself lists the blocks. At the other levels it lists clusters or
// villages, and the block stands in ddlb_blka.
QString w_mapping::source() const { return chosenCode(level() == Block ? ddlb_blk : ddlb_blka); }

DropDownList* w_mapping::listOf(const MappingUnit& unit) const {
    return control<DropDownList>(QString("ddlb_dest") + unit.name);
}

Button* w_mapping::buttonOf(const MappingUnit& unit) const {
    return control<Button>(QString("cb_attach2") + unit.name);
}

void w_mapping::levelChosen() {
    const bool isBlock = level() == Block;
    lb_schlist->clear();
    // Only the list that holds blocks at this level is enabled. At cluster and village level
    // ddlb_blk stays empty until blockChosen() fills it.
    for (DropDownList* list : {ddlb_blk, ddlb_blka}) {
        list->reset();
        list->setEnabled((list == ddlb_blk) == isBlock);
    }
    fillList(isBlock ? ddlb_blk : ddlb_blka, allBlocks);
    fillList(ddlb_blkdest, allBlocks);
    ddlb_blkdest->setEnabled(true);
    if (isBlock)
        ddlb_do4what->selectItem(1);
    else
        ddlb_blka->setFocus();
    enableMoves();
}

void w_mapping::blockChosen() {
    lb_schlist->clear();
    ddlb_blkdest->deleteItem(ddlb_blkdest->findItem(ddlb_blka->text())); // no school moves to its own block
    const Values choice{source(), year()};
    // The range takes the codes that begin with the block: for 07, those from 07 up to 07~, as ~
    // sorts after digits and letters. The last bracket closes the sub-select that both queries
    // below open.
    const QString schools = "from VEMU2K_MASTER where (?2 is null or AC_YEAR = ?2) and SCHCODE >= ?1 and "
                            "SCHCODE < ?1 || '~')";
    // Only clusters and villages with schools in the chosen year are offered. The entry 000000 is
    // no cluster of the table; listSchools() turns it into a search for schools without one. The
    // outer select keeps the sorting inside its half of the union.
    if (level() == Cluster)
        fillList(ddlb_blk,
                 "select '000000 - Un-attached schools' union all select * from ("
                 "select CL_CODE || ' - ' || CL_NAME from VEMU2K_CLUSTER where CL_CODE in (select CLCODE " +
                     schools + " order by CL_CODE)",
                 choice);
    else
        fillList(ddlb_blk,
                 "select VILCODE || ' - ' || VILNAME from VEMU2K_VILLAGE where VILCODE in "
                 "(select substr(SCHCODE, 1, 5) " +
                     schools + " order by VILCODE",
                 choice);
    for (const MappingUnit& unit : mappingUnits()) listUnits(unit, source());
    ddlb_blk->setEnabled(true);
    ddlb_blk->setFocus();
    enableMoves();
}

// Without a chosen place the listed schools stay as they are; only the count, the buttons and the
// focus are renewed.
void w_mapping::listSchools() {
    const QString place = chosenCode(ddlb_blk);
    if (!place.isEmpty()) {
        const bool isUnattached = place == "000000";
        const QString ofBlock = "SCHCODE >= ?1 and SCHCODE < ?1 || '~'";
        // The order must be that of Level, since level() - 1 is the index. For un-attached schools
        // ?1 is the block from source(), not the chosen entry.
        const QString conditions[] = {ofBlock, isUnattached ? ofBlock + " and CLCODE is null" : "CLCODE = ?1",
                                      "VILCODE = ?1"};
        // Code 0 means no filter: it becomes an empty Value, which the `is null` tests let pass.
        const auto filter = [](const DropDownList* list) {
            return chosenCode(list) == "0" ? Value() : Value(chosenCode(list));
        };
        Cursor schools(tran_orcl,
                       "select SCHCODE || ' - ' || SCHNAME from VEMU2K_MASTER where " +
                           conditions[level() - 1] +
                           " and (?2 is null or SCHMGT = ?2) and (?3 is null or SCHCAT = ?3) "
                           "and (?4 is null or AC_YEAR = ?4) order by SCHCODE",
                       {isUnattached ? source() : place, filter(ddlb_mgt), filter(ddlb_cat), year()});
        lb_schlist->clear();
        schools.open();
        for (QString school; schools.fetch(school);) lb_schlist->addItem(school);
        if (level() == Block)
            for (const MappingUnit& unit : mappingUnits()) listUnits(unit, place);
        if (level() == Village) {
            ddlb_do4what->reset();
            for (const char* subject : {"0 - School", "1 - Village"}) ddlb_do4what->addItem(subject);
            ddlb_do4what->selectItem(1);
        }
    }
    st_7->setText("# of listed school : " + QString::number(lb_schlist->totalItems()));
    enableMoves();
    if (place.isEmpty()) return ddlb_blk->setFocus();
    if (lb_schlist->totalItems() == 0) return;
    ddlb_schstatus->setEnabled(true);
    lb_schlist->setFocus();
}

// Table, key and name column come from the catalogue, so one query serves all kinds. A kind that
// is not numbered within a block ignores `block` and is listed whole. The button goes off until
// something is selected in the new list.
void w_mapping::listUnits(const MappingUnit& unit, const QString& block) {
    DropDownList* list = listOf(unit);
    const Table& units = registerOf(unit.kind);
    fillList(list,
             QString("select %1 || ' - ' || %2 from %3 where ?1 is null or substr(%1, 1, 2) = ?1 order by 1")
                 .arg(units.key[0], units.nameColumn(), units.name),
             {unit.ofBlock ? block : QString()});
    list->setEnabled(list->totalItems() > 0);
    buttonOf(unit)->setEnabled(false);
    if (unit.kind == Holds::Cluster) cbx_allclusters->setEnabled(list->isEnabled());
}

void w_mapping::listDestinations(const QString& block) {
    fillList(ddlb_vildest,
             "select VILCODE || ' - ' || VILNAME from VEMU2K_VILLAGE "
             "where ?1 is null or substr(VILCODE, 1, 2) = ?1 order by VILCODE",
             {block});
    ddlb_vildest->setEnabled(true);
    cbx_allvillages->setEnabled(true);
    // Comes after the refill, which can take away the chosen village on which cb_transferschool
    // depends.
    enableMoves();
}

void w_mapping::destinationChosen() {
    const QString block = chosenCode(ddlb_blkdest);
    if (!block.isEmpty()) return listDestinations(block);
    for (QWidget* control : std::initializer_list<QWidget*>{cbx_allvillages, cb_movevillage, ddlb_vildest})
        control->setEnabled(false);
    ddlb_blkdest->setFocus();
}

void w_mapping::select() {
    // Position 1 selects all and 3 reverses. For position 2 both conditions are false, so each
    // school is deselected.
    for (int i = 1; i <= lb_schlist->totalItems(); i++)
        lb_schlist->setSelected(i, ddlb_1->selectedIndex() == 1 ||
                                       (ddlb_1->selectedIndex() == 3 && !lb_schlist->isSelected(i)));
}

void w_mapping::enableMoves() {
    // Only at village level does ddlb_blk hold a village that could move.
    cb_movevillage->setEnabled(level() == Village && !chosenCode(ddlb_blk).isEmpty() &&
                               !chosenCode(ddlb_blkdest).isEmpty());
    cb_transferschool->setEnabled(!chosenCode(ddlb_vildest).isEmpty());
}
