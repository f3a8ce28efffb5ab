/*
 * Reads the memory figures once on opening and shows them in an information window; they do not
 * change while it stays open.
 */
#include "shell/w_freemem.h"

#include "app/f_center_screen.h"
#include "platform/system/environment.h"
#include "platform/system/text.h"
#include "platform/ui/windows.h"

static const WindowEntry<w_freemem> w_freemem_entry("w_freemem");

w_freemem::w_freemem()
    : InformationWindow("Memory",
                        {{"st_2", "Total Physical :", "st_pyhsical"},
                         {"st_3", "Total Available :", "st_totavail"},
                         {"st_6", "Total Virtual :", "st_totalvirtual"},
                         {"st_7", "Available Virtual :", "st_availvirtual"},
                         {"st_1", "Memory Load :", "st_memload"}},
                        Qt::AlignRight) {
    setWindowTitle("Free Memory");
}

void w_freemem::open() {
    f_center_screen(*this);
    const Memory facts = memory();
    // The field names repeat those given to the constructor letter for letter, st_pyhsical
    // included, so a rename has to be made in both places.
    fill("st_totavail", numberText(facts.physicalFree, "#,###"));
    fill("st_pyhsical", numberText(facts.physicalTotal, "#,###"));
    fill("st_totalvirtual", numberText(facts.virtualTotal, "#,###"));
    fill("st_availvirtual", numberText(facts.virtualFree, "#,###"));
    fill("st_memload", QString::number(facts.used) + " %");
}
