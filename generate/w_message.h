#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

/// Carries the schools' records into a new academic year, block by block. Opened with a block's code before
/// its text, it offers that block first; "00" is the whole district.
class w_message : public Window {
    Q_OBJECT
public:
    w_message();

private slots:
    void open();
    void ue_postopen();
    bool closequery() { return cb_close->isEnabled(); } ///< not in the middle of a run

private:
    void layControls();
    void attachScripts();
    bool storeStatuses();
    void generate();
    QString generateBlocks(); ///< returns a summary for the clerk

    DropDownList *ddlb_blk, *ddlb_year;
    Button *cb_reset, *cb_gen, *cb_close;
    /// These lists offer what is always generated, so a choice changes nothing.
    DropDownList *ddlb_tbls, *ddlb_data_yn;
    ListBox* lb_mess;
    Label* st_message;
};
