/*
 * Lets the user choose one of seven groups of supplementary variables with a radio button, and
 * shows the labels of that group. Each button is kept in m_groups with the prefix of its
 * variables; a click looks the prefix up there and hands it to showGroup(). m_shown remembers the
 * button whose labels are on the screen, so that a refused change can put the mark back.
 */
#include "variables/w_rename.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>

static const WindowEntry<w_rename> w_rename_entry("w_rename");

w_rename::w_rename() : LabelWindow("dw_varsettings") {
    cb_close->setText("Cl&ose");
    auto* cb_1 = add<Button>("cb_1", "&Variable options");
    on(cb_1, "clicked", [] { openWindow("w_options"); });

    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    for (Button* button : {cb_save, cb_1, cb_close}) buttons->addWidget(button);
    auto* list = new QVBoxLayout;
    list->addWidget(dw_varlist, 1);
    list->addLayout(buttons);
    auto* layout = new QHBoxLayout(body());
    layout->addWidget(groupBox());
    layout->addLayout(list, 1);
    resize(110 * fontMetrics().averageCharWidth(), 24 * fontMetrics().lineSpacing());
}

QWidget* w_rename::groupBox() {
    auto* gb_1 = add<GroupBox>("gb_1", "Supplementary variables for VEMU");
    auto* layout = new QVBoxLayout(gb_1);
    const auto offer = [&](const char* name, const char* caption, const char* prefix) {
        auto* button = add<RadioButton>(name, caption);
        layout->addWidget(button);
        m_groups.append({button, prefix});
        on(button, "clicked", [=, this] { groupChosen(button); });
    };
    // The order counts: open() marks the first button offered, and ue_postopen() retrieves the
    // prefix GEN, so this one has to stay first.
    offer("rb_sch", "S&chool info.", "GEN");
    offer("rb_eqp", "&Equipment", "EQP");
    offer("rb_tch", "&Teachers", "UDV");
    offer("rb_enrol", "En&rolment", "ENR");
    offer("rb_incent", "&Incentives", "INC");
    auto* st_1 = add<Label>("st_1", "Supplementary variables for Village data");
    st_1->setColours(Qt::blue);
    layout->addWidget(st_1);
    offer("rb_nfe", "&NFE / AS / EGS", "NFE");
    offer("rb_ppf", "&Pre-primary education", "PPF");
    layout->addStretch();
    return gb_1;
}

void w_rename::open() {
    f_center_screen(*this);
    m_shown = m_groups[0].first;
    m_shown->setChecked(true);
    post("Ue_PostOpen");
}

/// Only shows the labels that exist: unnamed variables are made when a group is chosen.
void w_rename::ue_postopen() {
    dw_varlist->setDefinition("dw_varsettings");
    dw_varlist->retrieve({gyear, "GEN"});
}

void w_rename::groupChosen(RadioButton* button) {
    // By now the clicked button has the mark, so a refusal by mayChange() must give it back to the
    // group still shown.
    if (!mayChange()) return m_shown->setChecked(true);
    m_shown = button;
    // The prefix is compared as a QString, by its text; INC alone passes a second text that isn't
    // empty.
    for (const auto& [group, prefix] : m_groups)
        if (group == button) showGroup(prefix, prefix == QString("INC") ? "Incentives" : "");
}
