#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

/// A frame around one list that is edited in place and ends in an entry row for the next record: what
/// locations and code lists have in common. The row commands of the menu and the Enter key follow the current
/// row: a stored one can be modified and deleted, a new one saved.
class ListWindow : public Window {
    Q_OBJECT
protected:
    explicit ListWindow(const char* menuClass);

    /// Stores everything that was typed. False: something isn't stored, and the user knows why.
    virtual bool save() = 0;
    /// Stores everything without a question, for a window whose save() asks first: the user has agreed
    /// already.
    virtual bool saveUnasked() { return save(); }
    bool saveIfAgreed(); ///< what save() does in a window that asks first

    /// Offers to save what was typed, before the list shows other rows. False: the present rows have to stay.
    bool letGo();
    /// Runs `show`, which brings other rows, after a choice in `list` and letGo(). When letGo() gives false,
    /// the former choice stands again.
    void whenChosen(DropDownList* list, std::function<void()> show);

    /// Writes the list and what `more` writes, all or nothing, and commits. False: `tran_orcl` tells why.
    bool store(const std::function<bool()>& more = {});
    /// Runs `remove`, which deletes the current row and what hangs on it from the database, all or nothing,
    /// and commits. Then the row leaves the list; other edits stay as they are. False: `tran_orcl` tells why.
    bool deleteCurrentRow(const std::function<bool()>& remove);
    /// Shows why the database refused something, and goes to the cell where it was.
    void showRefusal(const QString& title, const QString& text = {});

    void showNothing(); ///< no list, and no commands for its rows
    /// Makes the entry row at the end current; adds one where there is none.
    int goToEntryRow();
    /// The menu asks for the open list again: what is typed next is new and must not replace what stands in
    /// the row that was left. False: a new row is half typed, and the cursor stays.
    bool returnToEntryRow();
    void wf_setmenu(bool on); ///< the row commands of the menu
    void showCount();         ///< shows the number of stored rows

    DataView* const dw_initial;
    Button* const cb_save; ///< hidden; Enter presses it
    Label* const st_reccnt;

private slots:
    bool closequery();
    void ue_save() { save(); }
    void ue_print();
    void ue_setmenu(int menuon); ///< 0 or 1: as wf_setmenu()

private:
    void followRow(int row);
};
