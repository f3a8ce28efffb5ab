/*
 * Asks the open w_printall_report for the form of its last page and shows it with empty rows;
 * without that window nothing is loaded.
 */
#include "print/w_preview.h"

#include "platform/ui/windows.h"
#include "print/printwindow.h"

#include <QBoxLayout>

static const WindowEntry<w_preview> w_preview_entry("w_preview");

w_preview::w_preview() : Window(PopUp), dw_1(add<DataView>("dw_1")) {
    setWindowTitle("Preview");
    (new QVBoxLayout(body()))->addWidget(dw_1);
    resize(640, 480);
}

void w_preview::ue_postopen() {
    const auto* print = findWindow<PrintWindow>("w_printall_report");
    if (!print) return;
    // The parts used below come from this definition, so it has to be set first.
    dw_1->setDefinition(print->lastPage());
    // Questions of a record are only shown with a row.
    for (const auto& part : dw_1->parts())
        if (part->definition().pagePerRow) part->insertRow();
    dw_1->insertRow();
}
