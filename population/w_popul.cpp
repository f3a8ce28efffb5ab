/*
 * Lets the user pick a kind of count, a level and a place, and shows the matching grid for data
 * entry. m_choice is the state that ties it together: a choice in a list passes through
 * whenChosen(), which first settles pending edits with letGo(), then changes m_choice and calls
 * apply(). apply() works out which place lists are open and either shows the grid or clears it.
 * The lists must exist before attachScripts() runs, so the constructor builds the widgets first.
 */
#include "population/w_popul.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "population/placelevels.h"
#include "schema/f_create_vemu2009.h"
#include "windows/placelists.h"

#include <QBoxLayout>

static const WindowEntry<w_popul> w_popul_entry("w_popul");

w_popul::w_popul() : Window(Modal) {
    setWindowTitle("Finance Details"); // until something is chosen that is counted
    dw_popul = add<DataView>("dw_popul");
    dw_popul->setTransaction(tran_orcl);
    auto* layout = new QVBoxLayout(body());
    layout->addLayout(placeLists());
    m_nothing = add<Label>(
        "", "No finance details are kept here yet. The list below leads to the children's counts.");
    m_nothing->setAlignment(Qt::AlignCenter);
    m_nothing->hide();
    layout->addWidget(m_nothing);
    layout->addWidget(dw_popul, 1);
    layout->addWidget(actions());
    // Tab goes from the last place to the grid and its commands, and only then to the lists that say what is
    // counted: a key too many must not change that.
    setTabOrder(m_places[2], dw_popul);
    setTabOrder(control("cb_go"), ddlb_enterwhat);
    setTabOrder(ddlb_enterwhat, ddlb_group);
    attachScripts();
    resize(1280, 640);
}

QLayout* w_popul::placeLists() {
    auto* lists = new QGridLayout;
    const auto offer = [&](const char* label, const char* caption, const char* name,
                           const QStringList& items) {
        auto* list = add<DropDownList>(name);
        for (const QString& item : items) list->addItem(item);
        list->setActs(DropDownList::WhenTaken);
        auto* text = add<Label>(label, caption);
        text->setBuddy(list);
        // Each call adds two items to the layout, so the count before adding gives the next free
        // column: 0 / 2 = 0 for the first list, 4 / 2 = 2 for the third.
        const int column = lists->count() / 2;
        lists->addWidget(text, 0, column);
        lists->addWidget(list, 1, column);
        lists->setColumnStretch(column, items.isEmpty() ? 2 : 1);
        return list;
    };
    ddlb_group = offer("st_4", "&Mode of Data Entry", "ddlb_group", {"0 - Age Group", "1 - Individual Age"});
    ddlb_level = offer("st_3", "Data &Source/Level", "ddlb_level",
                       {"0 - District", "1 - Block", "2 - Village", "3 - Habitation"});
    // A braced list is evaluated from left to right, so the place lists land in columns 2, 3 and
    // 4. Their index here is the depth that placeChosen() and offerPlaces() work with: 0 block, 1
    // village, 2 habitation.
    m_places = {offer("st_1", "&Block", "ddlb_blk", {}), offer("st_2", "&Village", "ddlb_village", {}),
                offer("st_6", "Habitation", "ddlb_hab", {})};
    return lists;
}

QWidget* w_popul::actions() {
    auto* gb_1 = add<GroupBox>("gb_1", "Actions");
    auto* layout = new QHBoxLayout(gb_1);
    ddlb_enterwhat = add<DropDownList>("ddlb_enterwhat");
    for (const char* mode : {"1 - Population Data", "2 - Dropout Data", "3 - Never Enrolled Data"})
        ddlb_enterwhat->addItem(mode);
    ddlb_enterwhat->setActs(DropDownList::WhenTaken);
    layout->addWidget(ddlb_enterwhat);
    const auto offer = [&](const char* name, const char* caption) {
        auto* button = add<RadioButton>(name, caption);
        layout->addWidget(button);
        return button;
    };
    rb_split = offer("rb_split", "&H. Split");
    rb_filter = offer("rb_filter", "&Filter");
    rb_sort = offer("rb_sort", "S&ort");
    rb_print = offer("rb_print", "&Print");
    rb_export = offer("rb_export", "&Export to MS-Excel");
    rb_save = offer("rb_save", "&Save");
    rb_close = offer("rb_close", "&Close");
    rb_save->setChecked(true);
    auto* cb_go = add<Button>("cb_go", "&Do It");
    on(cb_go, "clicked", [this] { doIt(); });
    cb_next = add<Button>("cb_next", "Next");
    cb_next->hide();
    layout->addStretch();
    layout->addWidget(cb_next);
    layout->addWidget(cb_go);
    return gb_1;
}

void w_popul::attachScripts() {
    whenChosen(ddlb_level, [this] {
        // List items count from 1 and levels from 0: "2 - Village" is item 3 and gives level 2.
        // modeChosen() adds the 1 again.
        m_choice.level = ddlb_level->selectedIndex() - 1;
        for (DropDownList* places : m_places) places->selectItem(0);
    });
    whenChosen(ddlb_enterwhat, [this] { modeChosen(ddlb_enterwhat->selectedIndex()); });
    // The depth is captured by value, since the loop variable is gone by the time a list reports a
    // choice.
    for (int depth = 0; depth < m_places.size(); depth++)
        whenChosen(m_places[depth], [=, this] { placeChosen(depth); });
    on(cb_next, "clicked", [this] {
        if (!letGo()) return;
        // Steps round the three modes: 1 to 2, 2 to 3, and 3 % 3 + 1 = 1. The captions set in
        // modeChosen() follow the same order.
        modeChosen(m_choice.mode % 3 + 1);
        apply();
    });
    dw_popul->on.editchanged = [this](int, const QString&, const QString&) { rb_save->setEnabled(true); };
    dw_popul->on.itemchanged = [](int, const QString&, const QString& text) {
        // An empty text converts to 0 and passes; "-5" is refused with the message.
        if (text.toLongLong() >= 0) return 0;
        messageBox("Invalid Value", "Value " + text + " not allowed here. Valid Value is >= 0");
        return 1;
    };
}

void w_popul::whenChosen(DropDownList* list, std::function<void()> choose) {
    on(list, "selectionchanged", [=, this] {
        // When letGo() refuses, m_choice is still untouched, so taking the list back keeps lists
        // and grid in agreement.
        if (!letGo()) return list->takeBack();
        // A choice in ddlb_group alone changes nothing: it holds from the next choice in another list on.
        m_choice.byAge = ddlb_group->selectedIndex() == 2;
        // This must come before apply(), which reads the m_choice that it changes.
        choose();
        apply();
    });
}

void w_popul::open() {
    f_center_screen(*this);
    ddlb_group->selectItem(1);
    listBlocks(m_places[0]);
    post("Ue_PostOpen");
}

void w_popul::ue_postopen() {
    const int mode = int(parameter().integer());
    // modeChosen() uses the mode as an index, so a parameter outside 1 to 3 must not reach it.
    // apply() then works with the mode that m_choice already has.
    if (mode >= 1 && mode <= 3) modeChosen(mode);
    apply();
}

void w_popul::modeChosen(int mode) {
    // The mode must be 1 to 3, because it picks the caption of cb_next by mode - 1. That caption
    // names the mode that comes next: mode 1 shows "Dropout Data".
    m_choice.mode = mode;
    ddlb_enterwhat->selectItem(mode);
    ddlb_level->selectItem(m_choice.level + 1);
    setWindowTitle(populationMode(mode).window);
    cb_next->setText(QStringList{"&Dropout Data", "&Never Enrolled", "Populatio&n Data"}[mode - 1]);
    if (mode > 1)
        completeTable({}, populationMode(mode).table, {"MIN610B", "MIN610G", "MIN1113B", "MIN1113G"});
}

/// Another place empties the lists below it.
void w_popul::placeChosen(int depth) {
    // An emptied list is the sign for apply() to fill it again. After another block, the villages
    // are offered anew at once, while the habitations wait until a village is chosen.
    for (int below = depth + 1; below < m_places.size(); below++) m_places[below]->reset();
}

void w_popul::apply() {
    const bool hasMode = m_choice.mode != noMode;
    m_nothing->setVisible(!hasMode);
    // With no place needed the loop asks for nothing, isComplete stays true and the grid appears
    // at once.
    const int needed = hasMode ? m_choice.placesNeeded() : 0;
    ddlb_level->setEnabled(hasMode);
    // Rebuilt from the outermost place inwards, so it ends as the code of the innermost one
    // chosen. On the way offerPlaces() uses it as the prefix for the next list, so the loop can't
    // run in another order.
    m_choice.place.clear();
    bool isComplete = hasMode;
    for (int depth = 0; depth < m_places.size(); depth++) {
        DropDownList* places = m_places[depth];
        // The first asked place without a choice makes isComplete false, which disables all lists
        // below it. If block and village are needed and no block is chosen, the block list gets
        // the focus and the village list stays closed.
        const bool isAsked = depth < needed && isComplete;
        places->setEnabled(isAsked);
        if (!isAsked) continue;
        if (places->totalItems() == 0) offerPlaces(depth);
        const QString chosen = chosenCode(places);
        isComplete = !chosen.isEmpty();
        if (isComplete)
            m_choice.place = chosen;
        else
            places->setFocus();
    }
    if (isComplete)
        showGrid();
    else
        dw_popul->setDefinition(QString());
}

void w_popul::offerPlaces(int depth) {
    // Level 0 is the district, which has no list of its own, so depth 0 stands for level 1.
    const Table& places = registerOf(placeLevel(depth + 1).kind);
    // A place's code begins with the code of the place around it: with "03" chosen, a village
    // "03012" is listed and "04001" isn't. Places whose INITYEAR lies after the year in use are
    // left out.
    fillList(
        m_places[depth],
        QString("select %1 || ' - ' || %2 from %3 where INITYEAR <= ?1 and substr(%1, 1, length(?2)) = ?2 "
                "order by %1")
            .arg(places.key[0], places.nameColumn(), places.name),
        {gyear, m_choice.place});
}

void w_popul::showGrid() {
    dw_popul->setDefinition(m_choice.gridName());
    // Runs before the grid is retrieved, so that the rows made here are among those it reads.
    if (!makePopulationRows(m_choice))
        return messageBox(gmodname + " Error in cascading information", tran_orcl.SQLErrText);
    const int rows = dw_popul->retrieve(m_choice.arguments());
    if (m_choice.byAge) showLabels();
    // Only at habitation level do zero rows remove the grid with a message. At other levels the
    // empty grid stays, and the check below ends the method, as it does for a negative result.
    if (rows == 0 && m_choice.level == habitationLevel) {
        messageBox("VEMU2001", "No records exists in the database.");
        dw_popul->setDefinition(QString());
        return;
    }
    if (rows < 1) return;
    // The number of rows is also the number of the last row, so entry starts there.
    dw_popul->setCurrentRow(rows);
    dw_popul->setCurrentColumn(1);
    dw_popul->setFocus();
}

void w_popul::showLabels() {
    Cursor labels(
        tran_orcl,
        "select VAR_ID, VAR_LBL from VEMU2K_VARSETTINGS where AC_YEAR = ? and substr(VAR_ID, 1, 3) = "
        "'ENR' and VAR_LBL is not null",
        {gyear});
    labels.open();
    for (QString id, label; labels.fetch(id, label);)
        if (QStringList{"ENROL1", "ENROL2", "ENROL3"}.contains(id))
            dw_popul->setCellText("t" + id.right(1), label);
}
