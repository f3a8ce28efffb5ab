/*
 * Lets the user move through the kinds of location, choose a block or village where the kind needs
 * one, and work on the list or form that belongs to it. m_type steers this: ue_dwassign() sets the
 * controls by it, and `under` decides whether rows come at once, after blockChosen() or after
 * villageChosen(). Lists go through showList(), which records the place in m_place and
 * m_placeName; new rows and the checks on saving rely on both. m_type has to be set before
 * ue_dwassign(), and letGo() is asked before another kind replaces the rows.
 */
#include "locations/w_initial.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "locations/district.h"
#include "locations/variablelabels.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "schema/deleterows.h"
#include "windows/placelists.h"

#include <QBoxLayout>

static const WindowEntry<w_initial> w_initial_entry("w_initial");

/// The items of the lists end in the code: "Rampur - 03".
static QString codeIn(const DropDownList* list, int digits) { return list->text().trimmed().right(digits); }

w_initial::w_initial() : ListWindow("m_init") {
    setWindowTitle("Initialization");
    layOut();
    attachScripts();
    offerBlocks();
}

void w_initial::layOut() {
    ddlb_1 = add<DropDownList>("ddlb_1");
    ddlb_1->setSorted(true);
    ddlb_1->setEnabled(false);
    st_blk = add<Label>("st_blk", "&Block Code: ");
    st_blk->setBuddy(ddlb_1);
    cb_import = add<Button>("cb_import", "I m p o r t   R e v e n u e   B l o c k s");
    cb_import->hide();
    ddlb_village = add<DropDownList>("ddlb_village");
    ddlb_village->setEnabled(false);
    st_vil = add<Label>("st_vil", "&Village Code: ");
    st_vil->setBuddy(ddlb_village);
    cb_next = add<Button>("cb_next", "Next");
    cbx_orderby = add<CheckBox>("cbx_orderby", "&Sort on Village Code");

    auto* choices = new QGridLayout;
    // The block list and the import button share one cell; ue_dwassign() shows one and hides the
    // other.
    choices->addWidget(ddlb_1, 0, 0);
    choices->addWidget(cb_import, 0, 0);
    choices->addWidget(ddlb_village, 0, 1);
    choices->addWidget(cb_next, 0, 3, Qt::AlignRight);
    choices->addWidget(st_blk, 1, 0);
    choices->addWidget(st_vil, 1, 1);
    choices->addWidget(cbx_orderby, 1, 3);
    for (const int column : {0, 1}) choices->setColumnStretch(column, 3);
    choices->setColumnStretch(2, 1);

    auto* layout = new QVBoxLayout(body());
    layout->addLayout(choices);
    layout->addWidget(dw_initial, 1);
    layout->addWidget(st_reccnt, 0, Qt::AlignRight);
    for (const auto& [before, next] : std::initializer_list<std::pair<QWidget*, QWidget*>>{
             {ddlb_1, ddlb_village}, {ddlb_village, dw_initial}, {dw_initial, cb_next}, {cb_next, cb_import}})
        setTabOrder(before, next);
    resize(900, 600);
}

void w_initial::attachScripts() {
    whenChosen(ddlb_1, [this] { blockChosen(); });
    whenChosen(ddlb_village, [this] { villageChosen(); });
    on(cbx_orderby, "clicked", [this] {
        // If the rows can't be let go, the tick goes back, to match the order of the villages
        // still listed. Qt's toggle() emits no clicked signal, so this doesn't run again.
        if (!letGo()) return cbx_orderby->toggle();
        showNothing();
        offerVillages();
        ddlb_village->setFocus();
    });
    on(cb_next, "clicked", [this] { nextKind(); });
    on(cb_import, "clicked", [this] { importRevenueBlocks(); });
    dw_initial->on.itemchanged = [this](int, const QString& column, const QString& text) {
        if (m_type->holds == Holds::District) followDistrict(*dw_initial, column, text);
        return 0;
    };
}

void w_initial::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
}

void w_initial::ue_postopen() {
    // When ue_opened_again() was first, the kind is chosen already.
    if (m_type->number == 0) m_type = &findLocationKind(int(parameter().integer()));
    ue_dwassign();
}

void w_initial::nextKind() {
    // Kind 12 is the end of the round. showKind() enables the button again.
    if (m_type->number == 12) return cb_next->setEnabled(false);
    // Number 6 is passed over: 5 leads to 7, while 7 leads to 8.
    if (letGo()) showKind(m_type->number == 5 ? 7 : m_type->number + 1);
}

// For the kind already shown only the cursor moves: to the block list if the kind needs a place,
// otherwise to the name in the entry row, if there is one to return to.
void w_initial::ue_opened_again(int kind) {
    if (kind != m_type->number) {
        if (letGo()) showKind(kind);
    } else if (ddlb_1->isEnabled()) {
        ddlb_1->setFocus();
    } else if (returnToEntryRow()) {
        dw_initial->setCurrentColumn(2);
    }
}

void w_initial::showKind(int number) {
    m_type = &findLocationKind(number);
    cb_next->setEnabled(true);
    // Read anew, as blocks may have been added in this window since the list was filled.
    offerBlocks();
    ddlb_village->reset();
    ue_dwassign();
}

void w_initial::ue_dwassign() {
    const bool isDistrict = m_type->holds == Holds::District,
               hasImport = m_type->holds == Holds::EducationalBlock;
    ddlb_1->setVisible(!hasImport);
    ddlb_1->setEnabled(m_type->under != Holds::Other);
    cb_import->setVisible(hasImport);
    ddlb_village->setEnabled(false);
    cbx_orderby->setEnabled(m_type->under == Holds::Village);
    dw_initial->setRowPointer(!isDistrict);
    st_blk->setCaption(isDistrict ? "Select State" : "&Block Code: ");
    st_vil->setCaption("&Village Code: ");
    setWindowTitle((m_type->windowTitle.isEmpty() ? m_type->title : m_type->windowTitle) +
                   " Initialization in Academic Year : " + gyear);

    showNothing();
    if (m_type->under != Holds::Other) {
        dw_initial->setDefinition(form()); // headings, until a place is chosen
        ddlb_1->setFocus();
    } else if (isDistrict) {
        dw_initial->setDefinition(form());
        showDistrict(*dw_initial);
        showVariableLabels(*dw_initial, m_type->variables);
    } else if (!m_type->form.isEmpty()) {
        showList();
    }
}

void w_initial::offerBlocks() {
    // Blocks whose INITYEAR lies after the year in use stay out. The code has to end each item,
    // because codeIn() cuts it off from the right.
    fillList(ddlb_1, "select BLKNAME || ' - ' || BLKCD from VEMU2K_BLOCK where INITYEAR <= ?", {gyear});
}

void w_initial::offerVillages() {
    fillList(ddlb_village,
             QString("select VILNAME || ' - ' || VILCODE from VEMU2K_VILLAGE "
                     "where substr(VILCODE, 1, 2) = ? and INITYEAR <= ? order by ") +
                 (cbx_orderby->isChecked() ? "VILCODE" : "VILNAME"),
             {codeIn(ddlb_1, 2), gyear});
}

void w_initial::blockChosen() {
    const QString block = codeIn(ddlb_1, 2);
    st_blk->setCaption("&Block Code: " + block);
    st_vil->setCaption("&Village Code: ");
    // For kinds directly under a block the choice is complete; for those under a village it only
    // narrows the next list.
    if (m_type->under == Holds::Block) return showList(block);
    showNothing();
    offerVillages();
    const bool hasVillages = ddlb_village->totalItems() > 0;
    ddlb_village->setEnabled(hasVillages);
    if (!hasVillages) return messageBox("School Initialization", "No Villages initialized in this block.");
    dw_initial->setDefinition(form()); // headings, until a village is chosen
    ddlb_village->setFocus();
}

void w_initial::villageChosen() {
    const QString village = codeIn(ddlb_village, 5);
    st_vil->setCaption("&Village Code: " + village);
    if (countUses(Holds::Block, village.left(2)) != 0) return showList(village);
    showNothing();
    messageBox("V E M U 2 0 0 1 - School codification", "No Villages are initialized in this Block.");
}

QString w_initial::form() const {
    if (!newdcf || m_type->variables.isEmpty()) return m_type->form;
    QString state;
    if (m_type->holds == Holds::Village)
        tran_orcl.selectInto("select distinct substr(DISTCD, 1, 2) from VEMU2K_DISTRICT", {}, state);
    // A form "dw_village" becomes "dw_village_2k6_Assam" in state "18" and "dw_village_2k6"
    // elsewhere. The state is looked up for villages only, so other kinds get the short ending.
    return m_type->form + (state == "18" ? "_2k6_Assam" : "_2k6");
}

void w_initial::showList(const QString& place) {
    m_place = place;
    dw_initial->setDefinition(form());
    // The heading names the place, since the rows show only the end of their codes.
    if (!place.isEmpty()) {
        const DropDownList* chosen = m_type->under == Holds::Block ? ddlb_1 : ddlb_village;
        dw_initial->setCellText("title", dw_initial->definition().title + ": " + chosen->text());
        // Drops only the last part, so a name may contain the separator: "Rampur - East - 03"
        // gives "Rampur - East". saveNew() uses it to check that the place is still the same.
        m_placeName = chosen->text().section(" - ", 0, -2);
    }
    if (m_type->holds == Holds::School) {
        // VILCODE is shown by the village's name, so its list needs the villages of the whole
        // block: place "07012" loads those of "07".
        DataStore& villages = dw_initial->child("VILCODE");
        villages.setTransaction(tran_orcl);
        villages.retrieve({place.left(2)});
    }
    // The values follow the order of the definition's arguments, place before year. A failure
    // returns before the menu and the entry row are set up.
    if (dw_initial->retrieve(place.isEmpty() ? Values{gyear} : Values{place, gyear}) < 0)
        return messageBox(windowTitle(), tran_orcl.SQLErrText);
    if (!dw_initial->definitionName().endsWith("_Assam")) showVariableLabels(*dw_initial, m_type->variables);
    wf_setmenu(true);
    startNewRow();
    dw_initial->setCurrentColumn(2);
}

void w_initial::startNewRow() {
    const int row = goToEntryRow();
    // Lists limited by year select INITYEAR up to the year in use, so the new location appears in
    // this year and later ones.
    dw_initial->setItem(row, "INITYEAR", gyear);
    if (!m_type->parent.isEmpty()) dw_initial->setItem(row, m_type->parent, m_place);
}
