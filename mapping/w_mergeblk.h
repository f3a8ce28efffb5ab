#pragma once

#include "mapping/blockmerge.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

class QGridLayout;

/// Merges a block into another, after it has shown the schools of both and the villages' new codes.
class w_mergeblk : public Window {
    Q_OBJECT
public:
    w_mergeblk();

private slots:
    void open();
    void ue_postopen();

private:
    void layOut();
    /// A control under its label, beside those that stand there already.
    template <class T>
    T* addField(QGridLayout* line, const char* label, const char* caption, const char* name);
    DataView* addSchools(const char* name);

    void yearChosen();
    void keptChosen();
    void mergedChosen();
    void merge();
    void showKept(); ///< shows the kept block, and no merged one yet
    void showCodes();
    int showSchools(DataView* view, const QString& block);

    BlockMerge m_merge;
    DropDownList *ddlb_year, *ddlb_blk, *ddlb_blk2merge;
    LineEdit *sle_hvcd, *sle_lvcd2merge, *sle_hvcd2merge;
    DataView *dw_1, *dw_2;
    ListBox* lb_old2new;
    Button* cb_merge;
};
