#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

class QTabWidget;

/// The yearly data of a village: particulars, households, institutions near it, and its centres for children
/// who go to no school yet or any more.
class w_village_master : public Window {
    Q_OBJECT
public:
    w_village_master();

private slots:
    void open();
    bool closequery() { return letGo(); }

private:
    void layOut();
    void attachScripts();
    void whenChosen(DropDownList* list, std::function<void()> show);
    void blockChosen();
    void villageChosen();
    void chooseVillage();

    bool letGo(); ///< offers to save what was typed; false: it has to stay
    bool save();
    bool storeAll();
    void addCentre(DataView& centres); ///< adds a line for the next centre, with its number
    void deleteCentre();
    DataView* shownList() const; ///< the open page's list of centres; null on the other pages
    void followPage();

    DropDownList *ddlb_blk, *ddlb_village;
    QTabWidget* tab_1;
    QList<DataView*> m_forms; ///< in the order of villageForms()
    Button *cb_del, *cb_save, *cb_close;
    QString m_village, m_name; ///< the village that is shown
};
