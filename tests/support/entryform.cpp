#include "tests/support/entryform.h"

#include "app/globals.h"
#include "tests/support/windowtest.h"

w_master& openForm(const char* school) {
    openWindow("w_master", school);
    return dynamic_cast<w_master&>(openedWindow("w_master"));
}

void jump(w_master& form, int section) {
    dcf_itemno = section - 1;
    form.trigger("ue_setoptno");
    settle();
}

void enter(w_master& form, const char* column, const QString& text, int row) {
    if (row) form.dw_master->setCurrentRow(row);
    form.dw_master->setCurrentColumn(column);
    if (text.isEmpty())
        press(form, "Delete");
    else
        type(form, text);
    press(form, "Tab");
}
