#include "exchange/w_import.h"

#include "app/f_center_screen.h"
#include "current/globals.h"
#include "exchange/copycodes.h"
#include "exchange/exchangedatabase.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

static const WindowEntry<w_import> w_import_entry("w_import");

w_import::w_import() : BlockDialog("Export Codes", "Export configuration...", "Code tables...") {
    setWindowTitle("Import codes");
    addDatabase("st_1", "&Source Database", "sle_out", usr_name + "'s database");
    addDatabase("st_4", "&Destination Database", "sle_log", exchangeFile());
    addPart("cbx_dst", "District")->setEnabled(false);
    on(cb_ok, "clicked", [this] {
        if (ask("Export codes", "Are You sure to Export codes ?") == Answer::Yes) ue_export();
    });
}

void w_import::open() {
    f_center_screen(*this);
    cb_ok->setFocus();
}

void w_import::ue_export() {
    const QString block = parameter().text();
    if (block.isEmpty())
        return messageBox("Export codes", "No block was given, so there is nothing to export.");
    copyCodes(*this, {.verb = "Export", .block = block, .tables = 3});
}
