/*
 * Shows the labels of one group of variables at a time, chosen from a drop-down list, together
 * with the number of variables in use and the regional font. Opening posts ue_postopen(), which
 * takes the first group and calls groupChosen(), the same path that a choice by the user takes.
 * The labels in dw_varlist and the number in dw_supvar are edited apart, and the edits of both are
 * settled before another group is shown.
 */
#include "variables/w_rename_2k6.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "seed/variablegroups.h"
#include "variables/labelrows.h"
#include "windows/regionallanguage.h"

#include <QBoxLayout>

static const WindowEntry<w_rename_2k6> w_rename_2k6_entry("w_rename_2k6");

w_rename_2k6::w_rename_2k6() : LabelWindow("dw_varsettings_2k6") {
    cb_close->setText("E&xit");
    ddlb_items = add<DropDownList>("ddlb_items");
    for (const LabelGroup& group : labelGroups())
        ddlb_items->addItem(QString("%1 - %2").arg(group.number).arg(group.name));
    ddlb_items->setActs(DropDownList::WhenTaken);
    dw_supvar = add<DataView>("dw_supvar");
    dw_supvar->setDefinition("dw_settings_supvarselected");
    dw_supvar->setTransaction(tran_orcl);
    dw_supvar->on.dberror = dw_varlist->on.dberror;
    dw_supvar->on.editchanged = [this](int, const QString&, const QString&) { m_declined = nullptr; };
    layOut();
    on(ddlb_items, "selectionchanged", [this] { groupChosen(); });
}

void w_rename_2k6::layOut() {
    const auto shown = [this](const char* name) {
        auto* label = add<Label>(name);
        label->setSunken();
        label->setColours(Qt::black, Qt::white);
        return label;
    };
    st_font = shown("st_font");
    st_size = shown("st_size");
    auto* st_1 = add<Label>("st_1", "Selected Regional Language & Font");
    auto* st_2 = add<Label>("st_2", "Font Size");
    for (Label* caption : {st_1, st_2}) caption->setColours(Qt::blue);
    dw_supvar->setFixedSize(38 * fontMetrics().averageCharWidth(), 2 * fontMetrics().lineSpacing());
    dw_supvar->setFrameStyle(QFrame::NoFrame);

    auto* gb_1 = add<GroupBox>("gb_1", "Supplementary variables for VEMU2001");
    auto* page = new QGridLayout(gb_1);
    int column = 0;
    // Six controls take the columns 0 to 5 of row 1. Afterwards column is 6, the width that the
    // grid of labels spans below. The captions stand at columns 2 and 3, over st_font and st_size,
    // so a new order here must move them too.
    for (QWidget* control :
         std::initializer_list<QWidget*>{ddlb_items, dw_supvar, st_font, st_size, cb_close, cb_save})
        page->addWidget(control, 1, column++);
    page->addWidget(st_1, 0, 2);
    page->addWidget(st_2, 0, 3);
    page->addWidget(dw_varlist, 2, 0, 1, column);
    page->setColumnStretch(2, 1);
    (new QVBoxLayout(body()))->addWidget(gb_1);
    // Qt links a chain of tab stops pair by pair, so each pair begins with the control that ended
    // the one before.
    for (const auto& [before, next] : std::initializer_list<std::pair<QWidget*, QWidget*>>{
             {ddlb_items, dw_varlist}, {dw_varlist, cb_save}, {cb_save, dw_supvar}, {dw_supvar, cb_close}})
        setTabOrder(before, next);
}

void w_rename_2k6::open() {
    f_center_screen(*this);
    post("Ue_PostOpen");
}

void w_rename_2k6::ue_postopen() {
    maximise();
    // A failure is only reported; the window still shows its first group.
    if (!insertVariableGroups()) messageBox(windowTitle(), tran_orcl.SQLErrText);
    ddlb_items->selectItem(1);
    groupChosen();
    dw_varlist->setFocus();
}

void w_rename_2k6::groupChosen() {
    const int chosen = ddlb_items->selectedIndex();
    if (chosen < 1) return messageBox("Relabel Supplementary Variables", "Please select an entity.");
    // The number of variables in use belongs to the group that was shown, so it is stored before another one
    // comes. Nobody has been asked about it: only leaving the grid of labels asks.
    if (!mayChange() || !saveMore()) return ddlb_items->takeBack();

    // The list counts from 1, labelGroups() from 0: item 1 is labelGroups()[0].
    const LabelGroup& group = labelGroups()[chosen - 1];
    // Group number 0 has a grid of its own, read by the year alone, without a prefix.
    if (group.number == 0) {
        dw_varlist->setDefinition("dw_settings_supvar09");
        dw_varlist->retrieve({gyear});
        return;
    }
    showGroup(group.prefix);
    // Comes after showGroup(), because the font is set in the definition that the grid has at that
    // moment.
    const RegionalLanguage font = useRegionalFont(*dw_varlist, "LANGUAGE_DESC");
    st_font->setText(font.face);
    st_size->setText(QString::number(font.points));
    dw_supvar->retrieve({group.number});
}
