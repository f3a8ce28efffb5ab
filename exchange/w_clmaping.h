#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

/// Gives clusters whose code still has four characters the code of a block before it.
class w_clmaping : public Window {
    Q_OBJECT
public:
    w_clmaping();

private slots:
    void open();
    void ue_postopen();

private:
    void layControls();
    void select();
    void remove();
    void map();
    int wf_clmap(const QString& st_blname); ///< 0: all selected clusters have their new codes
    void showTotal();
    void showSelected(const char* words = "Total selected clusters : ");

    DropDownList* ddlb_block;
    LineEdit* sle_selblk;
    ListBox *lb_clus, *lb_selclus;
    Label *st_total, *st_totalsel;
    Button *cb_move, *cb_remove, *cb_map, *cb_close;
};
