#pragma once

#include "mapping/units.h"
#include "platform/ui/controls.h"
#include "platform/ui/window.h"

class QBoxLayout;
class QGridLayout;

/// Corrects where schools stand: attaches those chosen in a list to clusters and other units, moves them to
/// another village and their village to another block, closes them, deletes a year of theirs.
class w_mapping : public Window {
    Q_OBJECT
public:
    w_mapping();

private slots:
    void open();
    void ue_postopen();

private:
    enum Level { Block = 1, Cluster, Village };
    struct School {
        QString code, text; ///< as listed
    };

    // The dialog: w_mapping.cpp
    void layOut();
    QBoxLayout* layList();
    QGridLayout* layChoices();
    QGridLayout* layCommands();
    QGridLayout* layMoves();
    void attachScripts();

    // What is listed: mappinglists.cpp
    void levelChosen();
    void blockChosen(); ///< whose clusters or villages can be listed
    void listSchools();
    // Without a block listUnits() and listDestinations() list the units or villages of all blocks.
    void listUnits(const MappingUnit& unit, const QString& block);
    void listDestinations(const QString& block); ///< villages
    void destinationChosen();
    void select();
    void enableMoves();
    Level level() const { return Level(ddlb_level->selectedIndex()); }
    QString year() const;   ///< empty: all years
    QString source() const; ///< the block from which schools are listed
    DropDownList* listOf(const MappingUnit& unit) const;
    Button* buttonOf(const MappingUnit& unit) const;

    // What is done: mappingactions.cpp
    /// The schools selected in the list, each once, even where it is listed for every year. When none is, the
    /// clerk is told so.
    QList<School> chosenSchools() const;
    /// Does `work` for each school. One box at the end names those for which `work` failed, and why.
    void forEach(const QString& title, const QList<School>& schools,
                 const std::function<bool(const School&)>& work);
    void attach(const MappingUnit& unit);
    void setStatus();
    /// Whether the code of `place` still stands for the same place in the database. To be asked in the unit
    /// of work that changes the place.
    bool isStillSame(const School& place) const;
    /// Gives the places what is chosen in the list.
    void change(const QString& title, const QString& column, const DropDownList* list,
                const QList<School>& places);
    bool mayMove(const QString& title, const QString& question, const QString& subject);
    void moveSchools();
    void moveVillage();
    void deleteSchools();

    DropDownList *ddlb_year, *ddlb_level, *ddlb_blka, *ddlb_blk, *ddlb_mgt, *ddlb_cat;
    ListBox* lb_schlist;
    DropDownList *ddlb_1, *ddlb_schstatus, *ddlb_do4what, *ddlb_blkdest, *ddlb_vildest;
    CheckBox *cbx_allclusters, *cbx_allvillages;
    Button *cb_schstatus, *cb_movevillage, *cb_transferschool;
    Label *st_7, *st_mess;
};
