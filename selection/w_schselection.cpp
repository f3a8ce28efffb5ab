#include "selection/w_schselection.h"

#include "app/f_center_screen.h"
#include "platform/ui/menu.h"
#include "platform/ui/windows.h"
#include "selection/listfilters.h"

#include <QBoxLayout>

static const WindowEntry<w_schselection> w_schselection_entry("w_schselection");

w_schselection::w_schselection() : SchoolListWindow(Frame, {"V E M U 2 0 0 9 - School selection"}) {
    setWindowTitle("V E M U 2 0 0 9 - School selection");
    setMenu("m_result");
    layOut();
    whenChosen(ddlb_schlist, [this] { showOnly(listFilter(ddlb_schlist->text())); });
    on(ddlb_searchlist, "selectionchanged", [this] { sle_search->clear(); });
    on(cb_search, "clicked",
       [this] { search(ddlb_searchlist->selectedIndex() == 2 ? "schcode" : "vemu2k_school_schname"); });
    connect(sle_search, &LineEdit::returnPressed, cb_search, &Button::click);
    on(cbx_list, "clicked", [this] {
        if (save())
            showBlock();
        else
            cbx_list->toggle();
    });
}

void w_schselection::layOut() {
    cb_search = add<Button>("cb_search", "&Search by");
    ddlb_searchlist = add<DropDownList>("ddlb_searchlist");
    for (const char* field : {"School Name", "School Code"}) ddlb_searchlist->addItem(field);
    ddlb_searchlist->selectItem(1);
    sle_search = add<LineEdit>("sle_search");
    sle_search->selectAllOnFocus(); // the next search replaces the last one
    cbx_list = add<CheckBox>("cbx_list", "Expand List");
    cbx_list->setChecked(true);
    ddlb_schlist = add<DropDownList>("ddlb_schlist");
    for (const QString& filter : listFilters()) ddlb_schlist->addItem(filter);

    auto* searching = new QHBoxLayout;
    searching->addStretch(3);
    searching->addWidget(cb_search);
    searching->addWidget(ddlb_searchlist);
    searching->addWidget(sle_search, 2);
    searching->addWidget(cbx_list);

    QGridLayout* choices = layOutChoices();
    addChoice(choices, add<Label>("st_4", "&Filter List"), ddlb_schlist);
    choices->addWidget(st_3, 0, 3, Qt::AlignRight);

    auto* layout = new QVBoxLayout(body());
    layout->addLayout(searching);
    layout->addLayout(choices);
    layout->addWidget(dw_schlst, 1);
    for (QWidget* next : std::initializer_list<QWidget*>{cb_search, ddlb_searchlist, sle_search})
        setTabOrder(dw_schlst, next);
    setTabOrder(ddlb_vil, ddlb_schlist);
}

void w_schselection::open() {
    f_center_screen(*this);
    maximise();
    post("Ue_PostOpen");
}

/// A school's form has closed: the list reads what was typed there. No cell is chosen: whoever types on,
/// still in the form as he thinks, changes nothing about the school.
void w_schselection::show_again() {
    const int filter = ddlb_schlist->selectedIndex();
    readSchoolsAgain();
    if (dw_schlst->rowCount() > 0) dw_schlst->leaveCell();
    ddlb_schlist->selectItem(filter);
}

/// Meanwhile schools may have been codified. What was typed is stored before the list is read again.
void w_schselection::ue_opened_again() {
    if (!save()) return;
    show_again();
    ddlb_blk->setFocus();
}

QString w_schselection::blockList() const {
    return cbx_list->isChecked() ? "dw_schmstlst_xpanded" : "dw_schmstlst";
}

void w_schselection::allowCommands(bool allowed) {
    for (const char* item :
         {"m_data", "m_enter", "m_output", "m_print", "m_printpreview", "m_zoom", "m_25%", "m_50%",
          "m_normal", "m_300%", "m_setup", "m_export", "m_rows", "m_deleteschool", "m_sort", "m_filter"})
        menu()->setEnabled(item, allowed);
    for (QWidget* control : std::initializer_list<QWidget*>{cb_search, ddlb_schlist, cbx_list})
        control->setEnabled(allowed);
    ddlb_schlist->selectItem(1); // a new list begins without filter
    menu()->setChecked("m_printpreview", dw_schlst->isPreview());
}

void w_schselection::search(const char* column) {
    if (save()) showOnly(searchFor(sle_search->text(), column));
    sle_search->selectAll(); // after Enter, too, the next search replaces the last one
}

void w_schselection::ue_preview() {
    dw_schlst->setPreview(!dw_schlst->isPreview());
    menu()->setChecked("m_printpreview", dw_schlst->isPreview()); // no preview while a cell has a wrong text
}

void w_schselection::ue_filter() {
    if (save() && dw_schlst->filter()) showCount();
}
