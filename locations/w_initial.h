#pragma once

#include "locations/kinds.h"
#include "windows/listwindow.h"

/// Codifies the locations of the district, one kind at a time: the district itself, blocks, and what belongs
/// to a block or village that is chosen first. New ones get their codes here, by themselves or by hand.
class w_initial : public ListWindow {
    Q_OBJECT
public:
    w_initial();
    /// Saves the form of the district, and keeps its names where programs of the release before 2001 look for
    /// them. 1 = saved.
    int wf_save_district();

protected:
    bool save() override;

private slots:
    void open();
    void ue_postopen();
    void ue_opened_again(int kind); ///< the menu asks for another kind of location, or begins anew
    void ue_dwassign();             ///< sets the window up for its kind of location
    void ue_add();
    void ue_codegen();
    void ue_modify();
    void ue_delinit();
    void ue_del() { ue_delinit(); }
    void ue_sort() { dw_initial->sort(); }
    void ue_filter();
    void ue_saveas();

private:
    void layOut();
    void attachScripts();
    void nextKind();
    void showKind(int number);

    void offerBlocks();
    void offerVillages();
    void blockChosen();
    void villageChosen();
    void showList(const QString& place = {}); ///< the locations of a block or village, or all of the kind
    QString form() const;

    void startNewRow(); ///< in the block or village that is shown
    void placeCursor(); ///< to the column where the user begins a new row
    bool saveDistrict();
    bool saveNew(int row);
    bool refused(); ///< says why something isn't stored; false
    void importRevenueBlocks();

    const LocationKind* m_type = &findLocationKind(0);
    QString m_place, m_placeName; ///< the block or village whose locations are shown
    DropDownList *ddlb_1, *ddlb_village;
    Label *st_blk, *st_vil;
    CheckBox* cbx_orderby;
    Button *cb_next, *cb_import;
};
