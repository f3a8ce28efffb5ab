/*
 * Lets the user create and fill, or drop, the tables of secondary and higher secondary schools.
 * open() turns the mode the window was called with into a choice of buttons, and ue_create_new()
 * then triggers the matching events in turn: a drop alone, or creation followed by filling if that
 * box is ticked. The events share m_cancelled, which ue_drop() sets when the user says no. The
 * work on the tables is left to the functions handed to run() and addStages().
 */
#include "upgrade/w_create_tarvo.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "seed/f_populate_tarvo_masterentities.h"
#include "upgrade/secondaryfillings.h"
#include "upgrade/secondarytables.h"
#include "windows/look.h"

static const WindowEntry<w_create_tarvo> w_create_tarvo_entry("w_create_tarvo");

w_create_tarvo::w_create_tarvo()
    : DatabaseDialog("Build 31.08.2009", {"", "", "Ue_Drop", "Ue_Populate", "Ue_Create_New"}) {
    m_head->insertWidget(1, asBanner(add<Label>("st_2", contactText("system/name")), accent::yellow), 0,
                         Qt::AlignTop);
    auto* buttons = new QVBoxLayout;
    rb_createtarvotbls = add<RadioButton>("rb_createtarvotbls", "Create Sec./Hr.Sec. &Tables");
    rb_droptarvotbls = add<RadioButton>("rb_droptarvotbls", "&Drop Sec./Hr.Sec. Tables");
    buttons->addWidget(rb_createtarvotbls);
    buttons->addWidget(rb_droptarvotbls);
    m_choices->addLayout(buttons);
    addStages(m_choices, "cbx_populatetarvotbls", "Populate &Sec./Hr.Sec. Tables", "ddlb_tarvo",
              "0 - All Tables",
              {{"1 - Master Entities (TARVO)", f_populate_tarvo_masterentities},
               {"2 - Lab Details", wf_populate_tarvo_labdetails},
               {"3 - Classrooms by Condition", wf_populate_tarvo_clsbycondition},
               {"4 - Enrolment by Stream", wf_populate_tarvo_enrbystream},
               {"5 - Repeaters by Stream", wf_populate_tarvo_repbystream},
               {"6 - Examination Result by Stream", wf_populate_tarvo_examresultbystream},
               {"7 - Examination Result Time Series", wf_populate_tarvo_examresult_ts},
               {"8 - Examination Result by Marks", wf_populate_tarvo_passedbymarks},
               {"9 - Teachers by Subject - Class 9", wf_populate_tarvo_tchbysubject},
               {"10 - Teachers by Subject - Class 10", wf_populate_tarvo_tchbysubject10}});
}

// Mode 5 preselects the drop, 3 ticks the filling and selects neither radio button, anything else
// preselects creation.
void w_create_tarvo::open() {
    const auto mode = parameter().integer();
    m_populates->setChecked(mode == 3);
    rb_createtarvotbls->setChecked(mode != 3 && mode != 5);
    rb_droptarvotbls->setChecked(mode == 5);
    DatabaseDialog::open();
}

void w_create_tarvo::ue_create_new() {
    st_mess->setText("Creating VEMU2009 Table");
    // The texts name slots of this class but for the case of the letters, so a slot can't be
    // renamed without them.
    trigger(rb_droptarvotbls->isChecked() ? "Ue_Drop" : "Ue_Create_TarvoTbls");
    if (m_cancelled) return;
    // A drop excludes filling even when the box is ticked, as there would be no tables left to
    // fill.
    if (m_populates->isChecked() && !rb_droptarvotbls->isChecked()) trigger("Ue_Populate");
    st_mess->setText("Ready");
    done("Alteration/Upgradation of Tables...", "Complete.");
}

void w_create_tarvo::ue_create_tarvotbls() { run(createSecondaryTables); }

void w_create_tarvo::ue_drop() {
    // Assigned on a yes as well, so that an earlier refusal doesn't stop the next run.
    m_cancelled =
        !agrees("VEMU2009 Sec./Hr.Sec. Tables", "Are you sure to drop VEMU2009 Sec./Hr.Sec. tables?");
    if (m_cancelled)
        st_mess->setText("Ready");
    else
        run(dropSecondaryTables);
}

void w_create_tarvo::ue_populate() {
    st_mess->setText("Populating VEMU2009 Sec./Hr. Sec. Tables");
    populate();
    cb_create->setEnabled(true);
    st_mess->setText("Ready");
    done("Alteration/Upgradation of Tables...", "Complete.");
}
