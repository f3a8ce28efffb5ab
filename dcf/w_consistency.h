#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

/// The contradictions in the year's forms, and the way to where they are corrected. When the user comes back
/// from a form or the menu, the schools are checked again.
class w_consistency : public Window {
    Q_OBJECT
public:
    w_consistency();

private slots:
    void open();
    void show_again() { ue_check(); }
    void ue_opened_again() { ue_check(); }
    void ue_check();
    void ue_dataentry();

private:
    DataView* const dw_inconsistency;
    Label* const st_count;
};
