/*
 * Builds the school mapping dialog, ties its controls to the methods that list and change schools,
 * and gives the lists their first contents. The constructor creates the controls and then attaches
 * the handlers; open() posts the event for ue_postopen(), which loads the filters and runs
 * levelChosen() and listSchools() for the first time. After that the handlers drive the dialog, as
 * a choice in one list refills or enables others. The attach rows come from mappingUnits(), and
 * their controls are found again by name.
 */
#include "mapping/w_mapping.h"

#include "app/f_center_screen.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "windows/look.h"
#include "windows/placelists.h"

#include <QBoxLayout>

static const WindowEntry<w_mapping> w_mapping_entry("w_mapping");

// layOut() must come first: it sets the control pointers, which have no initial value, and creates
// the named controls that attachScripts() looks up.
w_mapping::w_mapping() : Window(Modal) {
    setWindowTitle("S c h o o l     M a p p i n g");
    layOut();
    attachScripts();
}

void w_mapping::layOut() {
    auto* gb_2 = add<GroupBox>("gb_2", "Settings...");
    auto* page = new QHBoxLayout(gb_2);
    page->setSpacing(16);
    QGridLayout* choices = layChoices(); // made first, since Tab follows this order
    // Stretch 2 here against 3 for the right side gives the list about two fifths of the width.
    page->addLayout(layList(), 2);
    auto* right = new QVBoxLayout;
    right->setSpacing(6);
    page->addLayout(right, 3);
    right->addLayout(choices);
    right->addWidget(asBanner(add<Label>("st_4", "Attach to this entity")));
    right->addLayout(layCommands());
    right->addLayout(layMoves());
    st_mess = add<Label>("st_mess");
    st_mess->setSunken();
    right->addWidget(st_mess);

    auto* buttons = new QHBoxLayout;
    buttons->addWidget(add<Button>("cb_vilcen", "Village and Census Mapping"));
    buttons->addStretch();
    buttons->addWidget(add<Button>("cb_delsch", "Delete School"));
    buttons->addWidget(add<Button>("cb_close", "E&xit"));
    right->addLayout(buttons);
    (new QVBoxLayout(body()))->addWidget(gb_2);
    resize(1000, 600);
}

QBoxLayout* w_mapping::layList() {
    auto* mle_click = add<TextBox>("mle_click");
    asNotice(
        mle_click,
        "Click once to select a school. To select multiple schools use CTRL+Click. To select all schools "
        "click on SELECT ALL button. To unselect the selected schools click on UNSELECT ALL and to "
        "reverse the selection click on REVERSE SELECTION.",
        6);
    lb_schlist = add<ListBox>("lb_schlist");
    lb_schlist->setSelectionMode(ListBox::ExtendedSelection);
    ddlb_1 = add<DropDownList>("ddlb_1");
    // select() goes by position, counted from 1, and not by the number in the text. A new or moved
    // entry needs a change there too.
    for (const char* mode : {"0 - All", "1 - None", "2 - Reverse"}) ddlb_1->addItem(mode);
    setAccessKey(ddlb_1, 'A');
    st_7 = add<Label>("st_7", "# of listed schools :");
    st_7->setAlignment(Qt::AlignRight | Qt::AlignVCenter);

    auto* layout = new QVBoxLayout;
    layout->addWidget(mle_click);
    layout->addWidget(lb_schlist, 1);
    auto* foot = new QHBoxLayout;
    foot->addWidget(add<Label>("st_12", "Selection"));
    foot->addWidget(ddlb_1);
    foot->addWidget(st_7, 1);
    layout->addLayout(foot);
    return layout;
}

QGridLayout* w_mapping::layChoices() {
    auto* grid = new QGridLayout;
    // Puts the label in `row` and its list in the row below, so the calls count rows in steps of
    // two. As the label's buddy, the list gets the focus when the letter marked with & is pressed.
    // Inside this method the name hides Window::add, which therefore has to be qualified.
    const auto add = [&](int row, int column, const char* label, const char* caption, const char* name,
                         int span = 1) {
        auto* list = Window::add<DropDownList>(name);
        auto* text = Window::add<Label>(label, caption);
        text->setBuddy(list);
        grid->addWidget(text, row, column, 1, span);
        grid->addWidget(list, row + 1, column, 1, span);
        return list;
    };
    ddlb_year = add(0, 0, "st_1", "&Year", "ddlb_year");
    ddlb_level = add(0, 1, "st_8", "&Level", "ddlb_level");
    ddlb_blka = add(0, 2, "st_10", "Select a Block", "ddlb_blka");
    ddlb_blk = add(2, 0, "st_9", "Select a Block/Cluster/&Village", "ddlb_blk", 3);
    ddlb_mgt = add(4, 0, "st_2", "&Management", "ddlb_mgt", 2);
    ddlb_cat = add(4, 2, "st_3", "Categ&ory", "ddlb_cat");
    grid->setColumnStretch(2, 1);
    // level() casts the selected position to Level, so the first entry must be Block = 1, the
    // second Cluster and the third Village.
    for (const char* level : {"1 - Block", "2 - Cluster", "3 - Village"}) ddlb_level->addItem(level);
    // Both block lists start disabled; levelChosen() enables the one that the level needs.
    ddlb_blka->setEnabled(false);
    ddlb_blk->setEnabled(false);
    return grid;
}

QGridLayout* w_mapping::layCommands() {
    auto* grid = new QGridLayout;
    int row = 0;
    // Adds a button and its list as the next row; `row` goes up only after the second of them is
    // placed. Both start disabled: listUnits() enables a unit's list once it has entries, and a
    // selection there enables the button. The status list waits for listSchools() to find a
    // school.
    const auto add = [&](const QString& button, const QString& caption, const QString& list) {
        auto* command = Window::add<Button>(button.toLatin1(), caption);
        auto* choice = Window::add<DropDownList>(list.toLatin1());
        command->setEnabled(false);
        choice->setEnabled(false);
        grid->addWidget(command, row, 1);
        grid->addWidget(choice, row++, 2);
        return std::pair(command, choice);
    };
    std::tie(cb_schstatus, ddlb_schstatus) = add("cb_schstatus", "Set School &Status", "ddlb_schstatus");
    for (const char* status : {"0 - Operational / Working", "1 - Closed"}) ddlb_schstatus->addItem(status);
    // The returned pair is not needed here, because listOf() and buttonOf() find the controls by
    // these names.
    for (const MappingUnit& unit : mappingUnits())
        add(QString("cb_attach2") + unit.name, unit.caption, QString("ddlb_dest") + unit.name);

    cbx_allclusters = Window::add<CheckBox>("cbx_allclusters", "All Clusters");
    cbx_allclusters->setEnabled(false);
    // Row 2 is the cluster row: status is row 0, the educational block row 1. If the order in
    // mappingUnits() changes, this number must follow.
    grid->addWidget(cbx_allclusters, 2, 0);
    auto* st_11 =
        Window::add<Label>("st_11", "You want to attach the entity\nfor the selected School / Village");
    grid->addWidget(st_11, 3, 0, 2, 1);
    ddlb_do4what = Window::add<DropDownList>("ddlb_do4what");
    // The entry for a whole village is added by listSchools() when a village is chosen.
    ddlb_do4what->addItem("0 - School");
    grid->addWidget(ddlb_do4what, 5, 0);
    grid->setColumnStretch(2, 1);
    return grid;
}

QGridLayout* w_mapping::layMoves() {
    ddlb_blkdest = add<DropDownList>("ddlb_blkdest");
    ddlb_vildest = add<DropDownList>("ddlb_vildest");
    cbx_allvillages = add<CheckBox>("cbx_allvillages", "All Villages");
    cb_movevillage = add<Button>("cb_movevillage", "Shift Village to Destination Block");
    cb_transferschool = add<Button>("cb_transferschool", "Shift School to Destination Village");
    // Each is enabled when its turn comes: the block list by levelChosen(), the village list and
    // its check box by listDestinations(), the two buttons by enableMoves().
    for (QWidget* control : std::initializer_list<QWidget*>{ddlb_blkdest, ddlb_vildest, cbx_allvillages,
                                                            cb_movevillage, cb_transferschool})
        control->setEnabled(false);
    auto* grid = new QGridLayout;
    grid->addWidget(add<Label>("st_5", "Destination Block"), 0, 0);
    grid->addWidget(add<Label>("st_6", "Destination Village"), 0, 1);
    grid->addWidget(cbx_allvillages, 0, 2, Qt::AlignRight);
    grid->addWidget(ddlb_blkdest, 1, 0);
    grid->addWidget(ddlb_vildest, 1, 1, 1, 2);
    grid->addWidget(cb_movevillage, 2, 0);
    grid->addWidget(cb_transferschool, 2, 1, 1, 2);
    grid->setColumnStretch(0, 1);
    grid->setColumnStretch(1, 1);
    return grid;
}

void w_mapping::attachScripts() {
    on(ddlb_level, "selectionchanged", [this] { levelChosen(); });
    on(ddlb_blka, "selectionchanged", [this] { blockChosen(); });
    // The place and both filters feed the same query, so a change in one of them lists the schools
    // again.
    for (DropDownList* list : {ddlb_blk, ddlb_mgt, ddlb_cat})
        on(list, "selectionchanged", [this] { listSchools(); });
    on(ddlb_1, "selectionchanged", [this] { select(); });
    on(ddlb_blkdest, "selectionchanged", [this] { destinationChosen(); });
    on(ddlb_vildest, "selectionchanged", [this] { enableMoves(); });
    on(ddlb_schstatus, "selectionchanged", [this] { cb_schstatus->setEnabled(true); });
    // Ticked, the box lists the villages of all blocks. Unticked, destinationChosen() goes back to
    // those of the chosen block, or disables the village list if there is none.
    on(cbx_allvillages, "clicked",
       [this] { cbx_allvillages->isChecked() ? listDestinations({}) : destinationChosen(); });
    for (const MappingUnit& unit : mappingUnits()) {
        // Capturing `unit` by reference is possible because it refers to an element of the static
        // vector in mappingUnits(), which outlives the loop and the dialog.
        on(listOf(unit), "selectionchanged", [&unit, this] { buttonOf(unit)->setEnabled(true); });
        on(buttonOf(unit), "clicked", [&unit, this] { attach(unit); });
        // The name is "ddlb_dest" followed by "cluster" from mappingUnits(). If either part is
        // renamed, the check box no longer gets its handler.
        if (listOf(unit)->objectName() == "ddlb_destcluster")
            on(cbx_allclusters, "clicked",
               [&unit, this] { listUnits(unit, cbx_allclusters->isChecked() ? QString() : source()); });
    }
    on(cb_schstatus, "clicked", [this] { setStatus(); });
    on(cb_movevillage, "clicked", [this] { moveVillage(); });
    on(cb_transferschool, "clicked", [this] { moveSchools(); });
    on(control<Button>("cb_delsch"), "clicked", [this] { deleteSchools(); });
    on(control<Button>("cb_vilcen"), "clicked", [] { openWindow("w_vilcenmap"); });
    on(control<Button>("cb_close"), "clicked", [this] { close(); });
}

void w_mapping::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
}

void w_mapping::ue_postopen() {
    busy();
    // The latest year comes first, so selecting item 1 below starts with it. "All Years" is added
    // last and becomes the first choice only when there are no records.
    fillList(ddlb_year, "select distinct AC_YEAR from VEMU2K_MASTER order by AC_YEAR desc");
    ddlb_year->addItem("All Years");
    fillList(ddlb_mgt, "select SCHMGT_ID || ' - ' || SCHMGT_DESC from VEMU2K_SCHMGT order by SCHMGT_ID");
    fillList(ddlb_cat, "select SCHCAT_ID || ' - ' || SCHCAT_DESC from VEMU2K_SCHCAT order by SCHCAT_ID");
    // Must precede levelChosen() and listSchools(), which read the level, the filters and the year
    // from these lists. Item 1 of ddlb_level is Block.
    for (DropDownList* list : {ddlb_level, ddlb_mgt, ddlb_cat, ddlb_year}) list->selectItem(1);
    // Fills ddlb_blk with the blocks, from which listSchools() then reads the place.
    levelChosen();
    listSchools();
    ddlb_blk->setFocus();
}
