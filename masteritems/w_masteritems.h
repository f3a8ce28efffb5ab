#pragma once

#include "masteritems/masterlist.h"
#include "windows/listwindow.h"

/// Keeps the code lists of the census, one list each time it is opened.
class w_masteritems : public ListWindow {
    Q_OBJECT
public:
    w_masteritems();

protected:
    bool save() override { return saveIfAgreed(); }
    bool saveUnasked() override;

private slots:
    void open();
    void ue_postopen();
    /// The menu asks for another list: the user has to close this one first. For this one: a new item begins.
    void ue_opened_again(int list);
    void ue_dwassign(); ///< sets the window up for its list
    void ue_add();
    void ue_del();
    void ue_modify() { write(); }
    void ue_saveas() { dw_initial->saveAs(); }

private:
    void layOut();
    void attachScripts();
    void setCaption(const QString& title);

    void entityChosen(); ///< a state-defined list or a block
    void bankChosen();
    void visibilityChosen();
    /// Shows the items of a place, and an entry row for a new one. `name` is what the user calls the place.
    void showItems(const Values& place, const QString& name = {});
    void listParents(); ///< the items under which others can be reported

    bool write();       ///< stores the list as it is; false: the user knows why not
    void startNewRow(); ///< with the next free code
    void number(int row);
    /// Gives new items another code where a second copy of the program has used theirs meanwhile.
    void renumber();
    const CodeUses& uses() const;

    const MasterList* m_list = &findMasterList(0);
    Values m_place; ///< what is shown: the year, a state-defined list, a block, its bank
    DropDownList *ddlb_visible, *ddlb_bank, *ddlb_entities;
};
