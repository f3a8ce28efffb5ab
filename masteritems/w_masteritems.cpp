/*
 * Runs one window for many code lists: the number passed as parameter picks a MasterList, whose
 * fields supply the data window, table and columns. Opening posts Ue_PostOpen, which sets m_list
 * and calls ue_dwassign(). From there either the year or the user's choice in the drop-down lists
 * becomes m_place, and showItems() retrieves the rows of that place and starts a new one. Later
 * updates and reloads use m_place again.
 */
#include "masteritems/w_masteritems.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "masteritems/fontsample.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "windows/look.h"
#include "windows/placelists.h"

#include <QBoxLayout>

static const WindowEntry<w_masteritems> w_masteritems_entry("w_masteritems");

/// The data window for the variables of the district's state: some states ask only some of them.
static QString variablesOfState() {
    QString state;
    tran_orcl.selectInto("select nvl(STATECD, '01') from VEMU2K_DISTRICT", {}, state);
    const QHash<QString, QString> own{{"01", "_jk"}, {"08", "_raj"}, {"23", "_mp"}, {"33", "_tn"}};
    // value() gives an empty string for a state that isn't in the table, which leaves the common
    // data window.
    return "dw_Settings_SupVar09" + own.value(state);
}

w_masteritems::w_masteritems() : ListWindow("m_master_items") {
    setWindowTitle("Initialization");
    layOut();
    attachScripts();
}

void w_masteritems::layOut() {
    // The controls are made in the order of the Tab key, which goes from a list or block on to its items.
    ddlb_visible = add<DropDownList>("ddlb_visible");
    // The digit in front matters: visibilityChosen() adds it to the list's value for shown items.
    for (const char* item : {"9 - Select Option", "0 - Set all VISIBLE", "1 - Set all IN-VISIBLE"})
        ddlb_visible->addItem(item);
    ddlb_visible->setActs(
        DropDownList::WhenOpen); // a choice changes the whole list, and keys are pressed by chance
    auto* st_6a = add<Label>("st_6a", "Build 26.10.2009");
    st_6a->setColours(accent::yellow, accent::darkRed);
    st_6a->setMargin(3);
    ddlb_entities = add<DropDownList>("ddlb_entities");
    ddlb_entities->hide();
    ddlb_bank = add<DropDownList>("ddlb_bank");
    // Stays disabled until a block is chosen for the branches; entityChosen() then fills and
    // enables it.
    ddlb_bank->setEnabled(false);
    st_reccnt->hide();

    auto* choices = new QHBoxLayout;
    choices->addWidget(st_6a);
    choices->addStretch(1);
    choices->addWidget(ddlb_entities, 2);
    choices->addWidget(ddlb_bank, 2);
    choices->addWidget(ddlb_visible);
    auto* layout = new QVBoxLayout(body());
    layout->addLayout(choices);
    layout->addWidget(dw_initial, 1);
}

void w_masteritems::attachScripts() {
    whenChosen(ddlb_entities, [this] { entityChosen(); });
    whenChosen(ddlb_bank, [this] { bankChosen(); });
    on(ddlb_visible, "selectionchanged", [this] { visibilityChosen(); });
    // Enter saves whatever was typed, in whichever row.
    dw_initial->on.rowfocuschanged = [this, follow = dw_initial->on.rowfocuschanged](int row) {
        // The handler that was set before this one runs first; without this call the assignment
        // would drop it.
        follow(row);
        cb_save->setEnabled(row > 0);
        dw_initial->setHighlight(row);
        if (m_list->number == MasterList::Fonts) showFontSample(*dw_initial, row);
    };
    dw_initial->on.itemchanged = [this](int row, const QString& column, const QString& text) {
        cb_save->setEnabled(true);
        if (m_list->number == MasterList::Fonts) showFontSample(*dw_initial, row, column, text);
        return 0;
    };
    // Tab at the end of a new item saves it, too. Otherwise it would go on to the lists above and leave the
    // item half done.
    dw_initial->on.passedend = [this] {
        // An entry row in which nothing was typed isn't NewChanged, so it isn't saved and the Tab
        // key goes on as usual.
        const bool isTyped = dw_initial->rowState(dw_initial->currentRow()) == RowState::NewChanged;
        if (isTyped) save();
        return int(isTyped);
    };
}

void w_masteritems::open() {
    f_center_screen(*this);
    maximise();
    post("Ue_PostOpen");
}

void w_masteritems::ue_postopen() {
    m_list = &findMasterList(int(parameter().integer()));
    wf_setmenu(false);
    ddlb_visible->selectItem(1);
    ue_dwassign();
}

void w_masteritems::ue_opened_again(int list) {
    const MasterList& other = findMasterList(list);
    // A double click in the menu raises this event before ue_postopen() has set m_list.
    if (m_list->number == 0) return;
    // Lists are compared by address, so findMasterList() has to return the same object each time
    // for one number. For the open list the cursor goes to the name, as the code is numbered;
    // where end is 0 the user chooses the code, and it goes there.
    if (&other != m_list)
        messageBox(gmodname, "The list [ " + m_list->title + " ] is open. Close it first, then choose [ " +
                                 other.title + " ] again.");
    else if (returnToEntryRow())
        dw_initial->setCurrentColumn(m_list->end ? m_list->name : m_list->code);
}

void w_masteritems::setCaption(const QString& title) { setWindowTitle("Add / Modify / Delete " + title); }

void w_masteritems::ue_dwassign() {
    const int list = m_list->number;
    const bool hasChoice =
        list == MasterList::Entities || list == MasterList::Banks || list == MasterList::Branches;
    ddlb_entities->setVisible(hasChoice);
    dw_initial->setDefinition(list == MasterList::Variables ? variablesOfState() : m_list->form);
    if (hasChoice) {
        fillList(ddlb_entities,
                 list == MasterList::Entities
                     ? "select TABLE_ID || ' - ' || trim(TABLE_DESC) from "
                       "VEMU2K_ENTITYTABLEMASTER order by TABLE_ID"
                     : "select BLKCD || ' - ' || trim(BLKNAME) from VEMU2K_BLOCK order by BLKCD");
        ddlb_entities->selectItem(1);
        ddlb_entities->setFocus();
        // The branches wait, as a block alone doesn't determine their rows: bankChosen() shows
        // them later. The other two lists show the items of the selected entry at once.
        if (list != MasterList::Branches) entityChosen();
    } else {
        showItems({gyear});
    }
    setCaption(m_list->title.isEmpty() ? QString() : " [ " + m_list->title + " ]");
}

void w_masteritems::entityChosen() {
    const QString code = chosenCode(ddlb_entities), name = trimmed(ddlb_entities->text());
    if (m_list->number == MasterList::Entities) {
        // The code of a state-defined list is passed as an integer, while those of blocks and
        // banks stay text.
        showItems({code.toInt()}, name);
        return setCaption(name);
    }
    if (m_list->number == MasterList::Banks) return showItems({code}, name);
    // Only the branches get here. The rows shown belong to the former block, so they go, and the
    // empty m_place keeps visibilityChosen() from reloading until bankChosen() has set a new
    // place.
    m_place.clear();
    dw_initial->reset();
    wf_setmenu(false);
    fillList(ddlb_bank,
             "select BANKID || ' - ' || BANK_NAME from VEMU2K_BANKMASTER where BLKCD = ? order by BANKID",
             {code});
    ddlb_bank->setEnabled(true);
    ddlb_bank->setFocus();
}

void w_masteritems::bankChosen() {
    const QString name = trimmed(ddlb_bank->text());
    // The block comes before its bank because statements take the values of a place by position.
    showItems({chosenCode(ddlb_entities), chosenCode(ddlb_bank)}, name);
    setCaption(name);
}

void w_masteritems::visibilityChosen() {
    const QString title = "Set Visible ON/OFF", choice = chosenCode(ddlb_visible);
    // The entry 9 is only a prompt, so choosing it changes no rows.
    if (choice != "0" && choice != "1") {
        messageBox(title, "Please select a valid option.");
        return ddlb_visible->setFocus();
    }
    if (!letGo()) return ddlb_visible->takeBack();
    if (m_list->shown != noFlag) {
        UnitOfWork unit(tran_orcl);
        const QString change =
            "update " + m_list->table + " set VISIBLE_YN = ?1 where " + ofPlace(*m_list, 2);
        // The flag is ?1 and the place follows from ?2 on. Where shown is 0, choice 1 stores 1 for
        // hidden; where shown is 1, the choices store 1 and 2. The commit is tried only after the
        // update has succeeded.
        if (!tran_orcl.execute(change, Values{m_list->shown + choice.toInt()} + m_place) || !unit.commit())
            messageBox(title, tran_orcl.SQLErrText);
    }
    if (m_place.isEmpty()) return;
    // The key is read before showItems() replaces the rows, so that the same item can be made
    // current again. If it is no longer found, findRow() gives 0 and the row that showItems() left
    // current stays.
    const Values item = dw_initial->key(dw_initial->currentRow());
    showItems(m_place);
    if (const int row = dw_initial->findRow(item)) dw_initial->setCurrentRow(row);
}

void w_masteritems::showItems(const Values& place, const QString& name) {
    // Set before anything is retrieved, as listParents() reads it.
    m_place = place;
    if (!name.isEmpty()) dw_initial->setCellText("title", m_list->title + ": " + name);
    listParents();
    // Only a negative result is an error. A place without items gives 0 and still gets its entry
    // row.
    if (dw_initial->retrieve(place) < 0) return messageBox(gmodname, tran_orcl.SQLErrText);
    startNewRow();
}

void w_masteritems::listParents() {
    if (m_list->needed.isEmpty()) return;
    // The needed column also names the child list from which its value is chosen, so lists without
    // such a column have nothing to fill here.
    DataStore& parents = dw_initial->child(m_list->needed);
    parents.setTransaction(tran_orcl);
    parents.retrieve(m_place);
}
