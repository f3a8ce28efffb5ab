/*
 * The dialog for creating, upgrading and populating the database. Check boxes decide which parts
 * run, and the number passed to the window presets them. The events hand free functions to the
 * base class to be run, show progress in st_mess and end with a closing message.
 */
#include "upgrade/w_create.h"

#include "app/uo_pipe.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"
#include "seed/createsequence.h"
#include "seed/newdatabase.h"
#include "upgrade/olderfigures.h"
#include "upgrade/upgradesteps.h"

static const WindowEntry<w_create> w_create_entry("w_create");

w_create::w_create()
    : DatabaseDialog("Build 26.10.2009",
                     {"", "Ue_Create", "Ue_Drop_Vemu2009", "Ue_Populate", "Ue_Create_New"}) {
    auto* boxes = new QVBoxLayout;
    cbx_create2009 = add<CheckBox>("cbx_create2009", "Create VEMU2009 Tables");
    cbx_createtbls = add<CheckBox>("cbx_createtbls", "Upgrade VEMU2001 to &VEMU2009");
    boxes->addWidget(cbx_create2009);
    boxes->addWidget(cbx_createtbls);
    m_choices->addLayout(boxes);
    addStages(m_choices, "cbx_populatetbls", "&Populate VEMU2009 Tables", "ddlb_vemu", "00 - All Tables",
              allTables());
    // Everything is ticked at first; open then takes away what the mode excludes.
    for (CheckBox* box : {cbx_create2009, cbx_createtbls, m_populates}) box->setChecked(true);
}

void w_create::open() {
    const auto offer = [](CheckBox* box, bool ticked, bool enabled) {
        box->setChecked(ticked);
        box->setEnabled(enabled);
    };
    // Mode 1 leaves just the creation, ticked and enabled; mode 2 clears and locks all three
    // boxes. Mode 3 merely unticks the upgrade, which can be ticked again, and mode 4 locks the
    // creation. With another number the boxes stay ticked.
    const auto mode = parameter().integer();
    if (mode == 1 || mode == 2) {
        offer(cbx_create2009, mode == 1, mode == 1);
        offer(cbx_createtbls, false, false);
        offer(m_populates, false, false);
    } else if (mode == 3) {
        cbx_createtbls->setChecked(false);
    } else if (mode == 4) {
        offer(cbx_create2009, false, false);
    }
    DatabaseDialog::open();
}

void w_create::ue_create() {
    st_mess->setText("Creating VEMU2009 Table");
    if (cbx_create2009->isChecked()) run(fillDatabase);
    st_mess->setText("Ready");
    done("Creation of Tables...", "Complete.");
}

void w_create::wf_pipeerror(int err_val, const QString& err_object) {
    messageBox("Error in " + title_text, pipelineError(err_val, err_object));
}

// The :: picks the free function; without it the name would mean this method itself.
void w_create::ue_create_synonym() { run(::ue_create_synonym); }
void w_create::ue_drop_vemu2009() { run(::ue_drop_vemu2009); }

void w_create::ue_populate() {
    st_mess->setText("Populating VEMU2009 Table");
    populate("Populating All VEMU2009 Tables may take some time. Are you sure to continue.");
    st_mess->setText("Ready");
    // Asked for after populating, so that the sentence about schools with higher older figures
    // reflects what the tables hold now.
    done("Populate Tables...", "Populate Tables process completed." + higherOlderFigures());
}

void w_create::ue_create_new() {
    st_mess->setText("Creating VEMU2009 Table");
    if (cbx_createtbls->isChecked()) {
        // The second run follows whatever the first one reported, since its result is not looked
        // at here.
        run(wf_create_new);
        run(wf_create_tables2009);
    }
    // Comes after the upgrade, so that the tables and columns to be filled exist. The event shows
    // its own closing message before the one below.
    if (m_populates->isChecked()) trigger("Ue_Populate");
    st_mess->setText("Ready");
    done("Alteration/Upgradation of Tables...", "Complete.");
}
