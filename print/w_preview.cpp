#include "print/w_preview.h"

#include "platform/ui/windows.h"

#include <QBoxLayout>

static const WindowEntry<w_preview> entry("w_preview");

w_preview::w_preview() : Window(PopUp), dw_1(add<DataView>("dw_1")) {
    setWindowTitle("Preview");
    (new QVBoxLayout(body()))->addWidget(dw_1);
    resize(640, 480);
}

void w_preview::ue_postopen() {
    if (const Window* print = findWindow("w_printall_report"))
        dw_1->setDefinition(Definition(print->control<DataView>("dw_1")->definition()));
}
