#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"
#include "population/gridchoice.h"

/// Counts the children of the district, its blocks, villages and habitations: the population, those who
/// dropped out of school, and those who never enrolled.
class w_popul : public Window {
    Q_OBJECT
public:
    w_popul();

private slots:
    void open();
    void ue_postopen();
    bool closequery() { return letGo(); }
    void ue_sort() { dw_popul->sort(); }
    void ue_filter() { dw_popul->filter(); }

private:
    QLayout* placeLists();
    QWidget* actions();
    void attachScripts();

    /// A choice in any of the lists: stores what was typed or drops it as the user wishes, then `choose`
    /// changes what is to be shown.
    void whenChosen(DropDownList* list, std::function<void()> choose);
    void modeChosen(int mode);
    void placeChosen(int depth);
    /// Brings grid and place lists in line with the choice.
    void apply();
    void offerPlaces(int depth); ///< lists the places inside the one chosen before
    void showGrid();
    void showLabels(); ///< shows the labels of the year's enrolment variables

    bool letGo();
    bool save();
    // What "Do It" does.
    void doIt();
    void print();
    void split();
    void exportRows();

    GridChoice m_choice;
    DropDownList *ddlb_group, *ddlb_level, *ddlb_enterwhat;
    QList<DropDownList*> m_places; ///< ddlb_blk, ddlb_village, ddlb_hab
    DataView* dw_popul;
    Label* m_nothing; ///< instead of the grid, while there is no kind of counts
    RadioButton *rb_split, *rb_filter, *rb_sort, *rb_print, *rb_export, *rb_save, *rb_close;
    Button* cb_next;
};
