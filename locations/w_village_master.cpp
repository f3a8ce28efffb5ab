/*
 * Shows one village's data of a year on tab pages and stores what is typed there. Choosing a block
 * fills the village list and empties the forms; choosing a village first makes its rows where it
 * has none, then loads the forms. Before another choice or on closing, letGo() offers to save, and
 * storeAll() writes the forms in a single unit of work. The forms, the tab pages and
 * villageForms() share one index. An empty m_village means that no village is shown.
 */
#include "locations/w_village_master.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "locations/villageforms.h"
#include "locations/villagerows.h"
#include "platform/db/samename.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "schema/stillthere.h"
#include "windows/newname.h"
#include "windows/placelists.h"

#include <QBoxLayout>
#include <QTabWidget>

static const WindowEntry<w_village_master> w_village_master_entry("w_village_master");
static const QString title = "Village data";

// layOut() has to come first: attachScripts() connects the controls and forms that it makes.
w_village_master::w_village_master() : Window(Modal) {
    setWindowTitle(title);
    layOut();
    attachScripts();
    resize(1000, 600);
}

void w_village_master::layOut() {
    ddlb_blk = add<DropDownList>("ddlb_blk");
    ddlb_village = add<DropDownList>("ddlb_village");
    auto *st_1 = add<Label>("st_1", "&Block"), *st_2 = add<Label>("st_2", "Vi&llage");
    st_1->setBuddy(ddlb_blk);
    st_2->setBuddy(ddlb_village);
    tab_1 = add<QTabWidget>("tab_1");
    for (const VillageForm& form : villageForms()) {
        auto* view = add<DataView>(form.control);
        view->setTransaction(tran_orcl);
        // The window's own box tells the reason for all its forms.
        view->on.dberror = [](const Transaction&, const UpdateFault&) { return 1; };
        tab_1->addTab(view, form.title);
        m_forms << view;
    }
    cb_del = add<Button>("cb_del", "&Delete line");
    cb_save = add<Button>("cb_save", "&Save");
    cb_close = add<Button>("cb_close", "E&xit");
    tab_1->setFocusPolicy(Qt::NoFocus); // Tab goes from the village to its fields
    setTabOrder(cb_close, tab_1->tabBar());

    auto* places = new QHBoxLayout;
    for (QWidget* control : std::initializer_list<QWidget*>{st_1, ddlb_blk, st_2, ddlb_village})
        places->addWidget(control, control == ddlb_blk || control == ddlb_village);
    auto* buttons = new QHBoxLayout;
    buttons->addWidget(cb_del);
    buttons->addStretch();
    buttons->addWidget(cb_save);
    buttons->addWidget(cb_close);
    auto* layout = new QVBoxLayout(body());
    layout->addLayout(places);
    layout->addWidget(tab_1, 1);
    layout->addLayout(buttons);
}

void w_village_master::attachScripts() {
    whenChosen(ddlb_blk, [this] { blockChosen(); });
    whenChosen(ddlb_village, [this] { villageChosen(); });
    on(cb_save, "clicked", [this] {
        if (save()) m_forms[tab_1->currentIndex()]->setFocus(); // more may be typed
    });
    on(cb_close, "clicked", [this] { close(); });
    on(cb_del, "clicked", [this] { deleteCentre(); });
    connect(tab_1, &QTabWidget::currentChanged, this, [this](int page) {
        followPage();
        // Someone who steps through the tabs by keyboard keeps the focus there; otherwise the
        // cursor goes to the new page's form.
        if (!tab_1->tabBar()->hasFocus()) m_forms[page]->setFocus();
    });
    // Tab goes from the last field of a page to the next page. A list of centres first adds a line for one
    // more when its last line is filled.
    for (int i = 0; i < m_forms.size(); i++)
        m_forms[i]->on.passedend = [=, this] {
            if (m_village.isEmpty()) return 0; // no page has a field yet
            DataView& view = *m_forms[i];
            if (villageForms()[i].isList() && !view.isEntryRow(view.rowCount())) {
                addCentre(view);
            } else if (i + 1 < m_forms.size()) {
                tab_1->setCurrentIndex(i + 1);
                m_forms[i + 1]->setFocus();
            } else {
                return 0;
            }
            return 1;
        };
}

// Runs `show` for a new choice only after letGo() has agreed to give up what the forms hold.
// Otherwise the list returns to its former entry.
void w_village_master::whenChosen(DropDownList* list, std::function<void()> show) {
    list->setActs(DropDownList::WhenTaken);
    on(list, "selectionchanged", [=, this] {
        if (letGo()) return show();
        list->takeBack();
        // A save that failed in letGo() can have filled the village list anew, so the shown
        // village is looked up by its code.
        chooseVillage(); // which may have another name by now
    });
}

void w_village_master::open() {
    f_center_screen(*this);
    listBlocks(ddlb_blk);
    ddlb_village->setEnabled(false);
    followPage();
    ddlb_blk->setFocus();
}

void w_village_master::blockChosen() {
    listVillages(ddlb_village, chosenCode(ddlb_blk));
    ddlb_village->setEnabled(ddlb_village->totalItems() > 0);
    // The forms lose their definitions along with m_village, so the former village's rows don't
    // stay on screen under the new block.
    m_village.clear();
    for (DataView* form : m_forms) form->setDefinition(QString());
    followPage();
    if (ddlb_village->isEnabled())
        ddlb_village->setFocus();
    else
        messageBox(title, "No Villages initialized in this block.");
}

/// Chooses the village that is shown.
void w_village_master::chooseVillage() {
    // Looks for code and separator, such as "12034 - ", so the entry is found even if the name
    // after it has changed.
    ddlb_village->selectItem(ddlb_village->findItem(m_village + " - "));
}

/// Makes the village's rows of the year when it has none at all. So centres that were deleted don't come
/// back.
static bool makeMissingRows(const QString& village, const QString& name) {
    int known = 0;
    if (!tran_orcl.selectInto("select count(*) from VEMU2K_VILMASTER where VILCODE = ? and AC_YEAR = ?",
                              {village, gyear}, known))
        return false;
    if (known > 0) return true; // a village with rows can be looked at while another copy writes
    UnitOfWork unit(tran_orcl);
    return isStillThere(Holds::Village, village) && makeVillageRows(village, name) && unit.commit();
}

void w_village_master::villageChosen() {
    // section() keeps everything after the first separator, so "12034 - Hill - East" gives the
    // name "Hill - East".
    const QString village = chosenCode(ddlb_village), name = ddlb_village->text().section(" - ", 1);
    if (!makeMissingRows(village, name)) {
        ddlb_village->takeBack(); // the forms still show the former village
        return messageBox(title, tran_orcl.SQLErrText);
    }
    // Set only now: a failure above leaves m_village and m_name matching the forms that are still
    // shown.
    m_village = village;
    m_name = name;
    for (int i = 0; i < m_forms.size(); i++) {
        const VillageForm& form = villageForms()[i];
        m_forms[i]->setDefinition(definitionOf(form, village.left(2), gyear));
        if (m_forms[i]->retrieve({village, gyear}) < 0) messageBox(title, tran_orcl.SQLErrText);
        // Comes after retrieve(), because the new line's number follows the highest one loaded.
        // addCentre() also moves the cursor to its line, so row 1 is chosen afterwards.
        if (form.isList()) addCentre(*m_forms[i]);
        m_forms[i]->setCurrentRow(1);
    }
    followPage();
    m_forms[tab_1->currentIndex()]->setFocus();
}

void w_village_master::addCentre(DataView& centres) {
    qint64 last = 0;
    for (int row = 1; row <= centres.rowCount(); row++) last = qMax(last, centres.number(row, "SL_NO"));
    const int row = centres.insertEntryRow();
    centres.setItem(row, "VILCODE", m_village);
    centres.setItem(row, "AC_YEAR", gyear);
    centres.setItem(row, "SL_NO", last + 1);
    centres.setCurrentRow(row);
    for (const Column& column : centres.definition().columns)
        if (centres.tabOrder(column.name) > 0) return void(centres.setCurrentColumn(column.name));
}

/// Numbers the new centres again: another copy of the program may have taken their numbers meanwhile.
static void renumber(DataView& centres) {
    // If lines up to 3 are stored by now and the new lines here have 3 and 4, they become 4 and 5.
    // A number that is already higher than needed stays as it is.
    qint64 last = 0;
    tran_orcl.selectInto("select nvl(max(SL_NO), 0) from " + centres.definition().table +
                             " where VILCODE = ? and AC_YEAR = ?",
                         {centres.argument("Village"), gyear}, last);
    for (int row = 1; row <= centres.rowCount(); row++) {
        if (centres.rowState(row) != RowState::NewChanged) continue;
        last = qMax(last + 1, centres.number(row, "SL_NO"));
        centres.setItem(row, "SL_NO", last);
    }
}

DataView* w_village_master::shownList() const {
    const int page = tab_1->currentIndex();
    return villageForms()[page].isList() && !m_village.isEmpty() ? m_forms[page] : nullptr;
}

// Has to run whenever the page or m_village changes, as shownList() depends on both.
void w_village_master::followPage() { cb_del->setEnabled(shownList()); }

void w_village_master::deleteCentre() {
    DataView* centres = shownList();
    if (!centres || centres->currentRow() < 1 || centres->isEntryRow(centres->currentRow())) return;
    const QString number = centres->text(centres->currentRow(), "SL_NO");
    if (agrees(title, "Are you sure to delete line " + number + " ?")) centres->deleteRow();
    centres->setFocus();
}

bool w_village_master::letGo() {
    bool isTyped = false;
    for (DataView* form : m_forms) {
        // acceptText() comes before hasChanges(), so that the field still being typed in counts
        // too. If its text is refused, the user stays with it.
        if (!form->acceptText()) return false;
        isTyped |= form->hasChanges();
    }
    return !isTyped ||
           ask(title, "Data has been modified. Do you want to save it ?", Buttons::YesNoOnly) !=
               Answer::Yes ||
           save();
}

bool w_village_master::storeAll() {
    // Asks about a changed name before the unit of work begins, so the box doesn't hold up the
    // database. If the user agrees that the village was only renamed, the present name is kept for
    // the check inside the unit.
    if (QString name = m_name; !m_village.isEmpty() && !isStillSame(Holds::Village, m_village, name) &&
                               isOnlyRenamed(title, m_name, name))
        m_name = name;
    // Counts the forms stored so far, and so is also the index of the first form that was refused.
    // If all forms were stored and the method still goes on, the commit failed.
    int stored = 0;
    bool isSame = true;
    {
        UnitOfWork unit(tran_orcl);
        isSame = m_village.isEmpty() ||
                 (isStillThere(Holds::Village, m_village) && isStillSame(Holds::Village, m_village, m_name));
        // Done inside the unit of work and just before the updates, so the numbers rest on what is
        // stored now.
        for (int i = 0; isSame && i < m_forms.size(); i++)
            if (villageForms()[i].isList() && !m_village.isEmpty()) renumber(*m_forms[i]);
        while (isSame && stored < m_forms.size() && m_forms[stored]->update() == 1) stored++;
        if (stored == m_forms.size() && unit.commit()) return true;
    }
    // The unit of work has ended: while the box is open, no other copy of the program waits for the database.
    QString reason = tran_orcl.SQLErrText;
    // Worked out before villageChosen(), whose own statements would replace the error in
    // tran_orcl.
    const bool isOther = !isSame && tran_orcl.error == SqlError::OtherName;
    if (isOther) {
        reason += QString("\r\r") + typedIsDropped;
        listVillages(ddlb_village, m_village.left(2));
        chooseVillage();
        villageChosen();
    }
    messageBox(title, reason);
    if (!isSame || stored == m_forms.size()) return false;
    // Opens the page of the refused form and puts the cursor on the faulty row and column as far
    // as they are known.
    const UpdateFault refused = m_forms[stored]->updateFault();
    tab_1->setCurrentIndex(stored);
    if (refused.row > 0) m_forms[stored]->setCurrentRow(refused.row);
    if (!refused.column.isEmpty()) m_forms[stored]->setCurrentColumn(refused.column);
    m_forms[stored]->settleFault();
    return false;
}

bool w_village_master::save() {
    if (!storeAll()) return false;
    // A list whose entry line was just stored gets a new one, so that more centres can be typed
    // without loading the village again.
    for (int i = 0; i < m_forms.size(); i++)
        if (villageForms()[i].isList() && !m_village.isEmpty() &&
            !m_forms[i]->isEntryRow(m_forms[i]->rowCount()))
            addCentre(*m_forms[i]);
    return true;
}
