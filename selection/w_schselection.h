#pragma once

#include "windows/schoollistwindow.h"

/// The district's school list and the way into every school's data: the clerk chooses a block, finds a school
/// and enters it. While a school is open in the entry window the list is hidden.
class w_schselection : public SchoolListWindow {
    Q_OBJECT
public:
    w_schselection();

    bool wf_insert_school();      ///< makes the rows that the current school lacks
    void wf_update4consistency(); ///< stores the current school's class totals and rooms
    void wf_del_school() { ue_del_school(); }

protected:
    QString blockList() const override;
    void allowCommands(bool allowed) override;
    void schoolChanged() override;
    void useSchool() override { ue_dataentry(); }

private slots:
    void open();
    void show_again();
    void ue_opened_again(); ///< the menu begins anew, with the block
    void ue_dataentry();
    /// Deletes the current school's data of the year in use; with its last year the school itself.
    void ue_del_school();
    void ue_update_enrolage();

    void ue_sort() { dw_schlst->sort(); }
    void ue_filter();
    void ue_search() { search("vemu2k_school_schname"); }
    void ue_print() { dw_schlst->print(); }
    void ue_preview();
    void ue_zoom(int percent) { dw_schlst->setZoom(percent); }
    void ue_saveas() { dw_schlst->saveAs(); }

private:
    void layOut();
    void search(const char* column);
    bool deleteFromDatabase(int years);

    DropDownList *ddlb_schlist, *ddlb_searchlist;
    LineEdit* sle_search;
    Button* cb_search;
    CheckBox* cbx_list;
};
