/*
 * Offers the years of the older release with a field for a new one, asks which capture format to
 * use, and can erase the block that is set in iblkcd.
 */
#include "shell/w_acyear_orig.h"

#include "platform/system/clock.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"
#include "schema/erasedata.h"
#include "windows/closelists.h"

#include <QGridLayout>

static const WindowEntry<w_acyear_orig> w_acyear_orig_entry("w_acyear_orig");

w_acyear_orig::w_acyear_orig() : YearWindow(Vemu2001) {
    auto* layout = new QGridLayout(body());
    layout->addWidget(st_2, 0, 0, Qt::AlignTop);
    layout->addWidget(lb_year, 0, 1);
    layout->addWidget(add<Label>("st_1", "Data entry for new year"), 1, 0);
    layout->addWidget(em_yr, 1, 1);
    layout->addWidget(cb_close, 2, 1, Qt::AlignRight);
}

// Passes the previous calendar year: 2008 during 2009.
void w_acyear_orig::ue_postopen() { showYears(today().year() - 1); }

bool w_acyear_orig::choosesNewFormat() {
    return ask("Data Capture Format Selection", "Do you want to select New VEMU DCF as Default format.") ==
           Answer::Yes;
}

void w_acyear_orig::ue_erasedata() {
    // A blank block counts as done and never reaches eraseData, to which w_acyear_withreports
    // passes an empty block to mean the whole district.
    const QString block = trimmed(iblkcd);
    if (!block.isEmpty() && !closeListsAndForms(*this)) return;
    busy();
    tellErased(block.isEmpty() || eraseData({.block = block, .year = {}, .places = true}));
}
