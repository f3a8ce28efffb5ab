/*
 * Fills drop-down lists with blocks, villages and clusters as "code - name" through fillList(),
 * and gets the code back out of the chosen text. Places whose INITYEAR is after the year in use
 * are left out.
 */
#include "windows/placelists.h"

#include "current/globals.h"
#include "platform/ui/controls.h"
#include "platform/ui/dialogs.h"

void fillList(DropDownList* list, const QString& query, const Values& values) {
    list->reset();
    Cursor texts(tran_orcl, query, values);
    // The list has been emptied by now, so a failure leaves it empty.
    if (!texts.open()) return messageBox("Error in open", tran_orcl.SQLErrText);
    for (QString text; texts.fetch(text);) list->addItem(text);
}

void listBlocks(DropDownList* list) {
    fillList(list, "select BLKCD || ' - ' || BLKNAME from VEMU2K_BLOCK where INITYEAR <= ? order by BLKCD",
             {gyear});
}

void listVillages(DropDownList* list, const QString& block) {
    fillList(list,
             "select VILCODE || ' - ' || VILNAME from VEMU2K_VILLAGE "
             "where INITYEAR <= ?1 and (?2 is null or substr(VILCODE, 1, 2) = ?2) order by VILCODE",
             {gyear, block});
}

void listClusters(DropDownList* list, const QString& block) {
    fillList(
        list,
        "select CL_CODE || ' - ' || CL_NAME from VEMU2K_CLUSTER "
        "where INITYEAR <= ? and substr(CL_CODE, 1, 2) = ? and length(trim(CL_CODE)) = 6 order by CL_CODE",
        {gyear, block});
}

// "03 - Rampur" gives "03"; a further " - " in the name does no harm, as only the first part
// counts.
QString chosenCode(const DropDownList* list) { return list->text().section(" - ", 0, 0).trimmed(); }
