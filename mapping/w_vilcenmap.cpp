/*
 * Lets the user edit the census mapping of the villages of one block. Choosing a block retrieves
 * its villages into dw_initial, whose handlers then enable saving and the menu items. Every save
 * ends in saveUnasked, which stores the whole list and reports a refusal.
 */
#include "mapping/w_vilcenmap.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/ui/menu.h"
#include "platform/ui/windows.h"
#include "windows/placelists.h"

#include <QBoxLayout>

static const WindowEntry<w_vilcenmap> w_vilcenmap_entry("w_vilcenmap");

w_vilcenmap::w_vilcenmap() : ListWindow("m_master_items") {
    ddlb_1 = add<DropDownList>("ddlb_1");
    auto* st_1 = add<Label>("st_1", "Select a &Block");
    st_1->setBuddy(ddlb_1);
    auto* choice = new QHBoxLayout;
    choice->addWidget(st_1);
    choice->addWidget(ddlb_1);
    choice->addStretch(1);
    auto* layout = new QVBoxLayout(body());
    layout->addLayout(choice);
    layout->addWidget(dw_initial, 1);
    layout->addWidget(st_reccnt, 0, Qt::AlignRight);

    resize(950, 600);

    whenChosen(ddlb_1, [this] { showVillages(); });
    // Villages are neither added nor deleted here, and Enter saves whatever was typed, in whichever row.
    dw_initial->on.editchanged = {};
    // Row 0 means that there is no current row, and then there is nothing to save.
    dw_initial->on.rowfocuschanged = [this](int row) {
        cb_save->setEnabled(row > 0);
        if (row > 0) menu()->setEnabled("m_modify", true);
    };
    dw_initial->on.retrieveend = [this](int rows) {
        showCount();
        for (const char* item : {"m_sort", "m_filter", "m_print"})
            if (rows > 0) menu()->setEnabled(item, true);
    };
}

void w_vilcenmap::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
}

void w_vilcenmap::ue_postopen() {
    wf_setmenu(false);
    fillList(ddlb_1, "select BLKNAME || ' - ' || BLKCD from VEMU2K_BLOCK where INITYEAR <= ? order by 1",
             {gyear});
    setWindowTitle(" [ Village Census Mapping ]");
    ddlb_1->setFocus();
}

void w_vilcenmap::showVillages() {
    dw_initial->setDefinition("dw_village_census_mapping");
    // Entries read "name - code", so "North - 07" gives "07". This relies on block codes of
    // exactly two characters.
    dw_initial->retrieve({ddlb_1->text().right(2), gyear});
    dw_initial->setCurrentRow(dw_initial->rowCount());
}

bool w_vilcenmap::saveUnasked() {
    // Brings the cell still being edited into the list; refused input ends the save before
    // anything is stored.
    if (!dw_initial->acceptText()) return false;
    if (store()) return true;
    showRefusal(gmodname, "Error in saving data.");
    return false;
}
