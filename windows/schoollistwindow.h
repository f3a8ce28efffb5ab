#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

class QGridLayout;

/// The schools of a block or village in the year in use, one line each: what the school list and the teacher
/// transfer have in common. What is typed in a line is stored when the clerk goes on.
class SchoolListWindow : public Window {
    Q_OBJECT
protected:
    struct Titles {
        QString window; ///< followed by the current school
        QString refused = "V E M U 2 0 0 9 - School Selection";
        QString closing = "V E M U 2 0 0 1 - School data";
    };
    SchoolListWindow(Kind kind, const Titles& titles);

    /// Stores everything that was typed. False: it isn't stored, and the user knows why.
    bool save();
    /// Offers to `save` what was typed in these rows before the window closes. False: it has to stay open.
    bool letGo(DataView& rows, const std::function<bool()>& save);
    /// Something in the school's form has changed: it has to be checked for contradictions again.
    static bool markUnchecked(const QString& school, const QString& year);
    /// Runs `show`, which brings other lines, after a choice in `list`. What was typed is stored first; when
    /// that fails, the former choice stands again.
    void whenChosen(DropDownList* list, std::function<void()> show);

    /// Block, cluster and village side by side, each under its label; a window may add more.
    QGridLayout* layOutChoices();
    void addChoice(QGridLayout* choices, Label* label, DropDownList* list);

    virtual void showBlock();
    /// Whether any school of the block or village is known in the year in use. If not, empties the list and
    /// tells the user why.
    bool hasSchools(const QString& place);
    bool showSchools(const QString& place, const QString& list); ///< false: none has data of the year
    void showOnly(std::function<bool(const RowRef&)> condition); ///< none: all lines
    void showCount();
    void readSchoolsAgain(); ///< when other windows have changed them; the current school stays
    /// Whether the school of the current line still has its code and its data of the year. False: another
    /// copy of the program has changed that meanwhile, and `tran_orcl` tells it.
    bool hasRecord();
    bool isStillListed(); ///< tells the user, too, and reads the list again

    virtual QString blockList() const { return "dw_schmstlst"; } ///< data window for the schools of a block
    virtual void allowCommands(bool allowed) = 0;                ///< switches the commands that need a school
    virtual void schoolChanged() {} ///< called when another school is the current one
    virtual void useSchool() = 0;   ///< Enter in the list: what the window does with the current school

    DropDownList *const ddlb_blk, *const ddlb_vil, *const ddlb_cls;
    DataView* const dw_schlst;
    Label* const st_3;      ///< number of schools
    QString tschcd, tschnm; ///< code and name of the current school; empty: there is none

protected slots:
    virtual void ue_postopen();
    void ue_querymode();
    bool closequery();

private:
    void showVillage();
    void showCluster();
    void leaveForRow(int row); ///< stores what was typed in the row before
    bool store();

    const Titles m_titles;
    QString m_queriedPlace, m_queriedList; ///< what the list showed before a query
};
