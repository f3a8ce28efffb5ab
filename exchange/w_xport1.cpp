#include "exchange/w_xport1.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "exchange/copycodes.h"
#include "exchange/exchangedatabase.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

static const WindowEntry<w_xport1> w_xport1_entry("w_xport1");

w_xport1::w_xport1() : BlockDialog("Extract Codes", "Settings...", "Tables...") {
    setWindowTitle("Extract codes");
    addDatabase("st_1", "&Source Database", "sle_out", usr_name + "'s database");
    addDatabase("st_4", "&Destination Database", "sle_log", exchangeFile());
    addBlockList();
    cb_ok->setText("Extract");
    setTabs({"ddlb_blk", "cb_ok", "cb_cancel", "sle_log"});
    on(ddlb_blk, "selectionchanged", [this] {
        chooseBlock();
        if (parameter().integer() != 1) cb_ok->setEnabled(false);
    });
    on(cb_ok, "clicked", [this] {
        if (ask("Extract codes", "Are You sure to Extract codes ?") == Answer::Yes) ue_export();
    });
}

void w_xport1::open() {
    f_center_screen(*this);
    const char* const headings[] = {"Upload codes", "Download codes", "Upload Data", "Merge data"};
    const qint64 mode = parameter().integer();
    if (mode >= 1 && mode <= 4) st_1a->setText(headings[mode - 1]);
    post("Ue_PostOpen");
}

void w_xport1::ue_export() {
    copyCodes(*this, {.verb = "Extract", .block = tblkcd, .emptiesFirst = true, .tables = 7});
}
