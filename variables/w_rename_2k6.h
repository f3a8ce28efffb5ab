#pragma once

#include "variables/labelwindow.h"

/// Names the variables of the office for a year, says how many of each group are in use, and shows the
/// state's own ones.
class w_rename_2k6 : public LabelWindow {
    Q_OBJECT
public:
    w_rename_2k6();

protected:
    bool storeMore() override { return dw_supvar->update() == 1; }
    bool hasMore() override { return !dw_supvar->acceptText() || dw_supvar->hasChanges(); }

private slots:
    void open();
    void ue_postopen();

private:
    void layOut();
    void groupChosen();

    DropDownList* ddlb_items;
    DataView* dw_supvar; ///< how many variables of the group are in use
    Label *st_font, *st_size;
};
