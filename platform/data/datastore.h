#pragma once

#include "platform/data/definition.h"
#include "platform/data/row.h"
#include "platform/db/transaction.h"

#include <memory>
#include <optional>

/// Why update() or saveAs() failed: which row and column the database refused, as far as it said so.
struct UpdateFault {
    int row = 0;
    QString column;
    QString text;
    bool isGone = false; ///< others have deleted the row, or changed its key
};

/// The rows of one definition and what was done to them since they were retrieved. Needs no window: drop-down
/// lists, print runs and tests use it as it is, DataView shows it.
///
/// Rows count from 1; 0 is none. Columns are found by name in any letter case, or by their place from 1.
/// Without a definition every call is harmless. A name that isn't there has no effect beyond a line in the
/// log.
class DataStore {
public:
    DataStore();
    virtual ~DataStore();
    DataStore(const DataStore&) = delete;
    DataStore& operator=(const DataStore&) = delete;

    /// Takes a definition by its class name in any letter case; blank = none. Drops rows, edits, filter, sort
    /// and changed captions.
    bool setDefinition(const QString& className);
    void setDefinition(Definition definition); ///< takes a definition made on the spot
    QString definitionName() const;            ///< as it was given
    const Definition& definition() const;

    /// Sets the database to work on. Rows, states and deleted rows stay.
    void setTransaction(Transaction& transaction);
    Transaction* transaction() const;

    /// The stores of the definition's parts. They get this store's transaction and are retrieved with it; if
    /// one can't be read, retrieve() fails with that one's fault. Without a query of its own this store gives
    /// the number of their rows.
    const std::vector<std::unique_ptr<DataStore>>& parts() const;

    /// Reads the rows and returns their number, or -1; surplus arguments are ignored, missing ones null. The
    /// current row stays current where it is found again.
    int retrieve(const Values& arguments = {});
    /// Writes deleted, then changed and new rows, all or nothing. Returns 1, also when nothing was to be
    /// written, or -1 when refused: then database and row states are as before, except that a row which is
    /// gone or somebody else's has been read again. Never commits.
    int update();
    const UpdateFault& updateFault() const;
    /// For when the user has been told: a row that others have deleted leaves the list, and there is no fault
    /// any more. What is refused next may be something else than an update().
    void settleFault();
    void reset(); ///< no rows; the definition stays

    int rowCount() const; ///< without filtered rows
    int insertRow();      ///< at the end; written once it has a value beyond its initial ones
    /// The blank line at the end of a list: preset by script, written only after the user has typed in it.
    int insertEntryRow();
    int deleteRow(int row = 0); ///< 0: the current one
    /// Deletes a row from the database at once, by its stored key, and leaves it in the list: for what goes
    /// with other data in one unit of work. Once that is kept, forgetRow() takes it out of the list, too.
    bool eraseRow(int row = 0);
    int forgetRow(int row = 0); ///< takes out of the list a row that the database has no more
    /// Whether the row's code still has the name that was read. A unit of work asks this before it changes or
    /// deletes the row by statements of its own. When it is false, the transaction names both, and the row
    /// has the new name.
    bool isStillSame(int row = 0);
    /// Asks `isSame` about changed rows to which others have given another name since they were read, with
    /// the name before and now, and once for all rows of that name. After a true what was typed can be
    /// written; else update() drops it. Before eraseRow() it asks about the row to be `deleted` alone.
    void followNames(const std::function<bool(const QString&, const QString&)>& isSame, int deleted = 0);
    int currentRow() const;
    virtual bool setCurrentRow(int row); ///< beyond the end: the last one

    /// What names a row whatever the sort and after reading again: the values of its key columns.
    Values key(int row) const;
    int findRow(const Values& key) const; ///< 0 = isn't shown

    Value item(int row, const QString& column) const;
    Value item(int row, int column) const;
    QString text(int row, const QString& column) const { return item(row, column).text(); }
    qint64 number(int row, const QString& column) const { return item(row, column).integer(); }
    /// Sets a value by script: no rule is asked and no event comes; the row counts as changed.
    bool setItem(int row, const QString& column, const Value& value);
    RowState rowState(int row) const;
    bool isEntryRow(int row) const; ///< an entry row that nobody has typed in
    bool hasChanges() const;        ///< something for update() to write

    /// The list of a drop-down column, there as soon as the definition is; an empty one when the column has
    /// none.
    DataStore& child(const QString& column);
    /// What can be chosen in a column, from its code table or its child list.
    const std::vector<Code>& choices(const QString& column) const;
    /// What a column shows for a stored value: its code's text, or the value itself.
    QString shownText(const QString& column, const Value& value) const;
    /// What a typed text means for the column: its type first, then its rule. Returns what is wrong with it;
    /// empty: `value` can be stored. An entry of a list may be given by its text or by its stored value.
    QString check(int row, const QString& column, const QString& typed, Value& value) const;
    /// What a clerk calls the column: the headings over its cell and the label beside it. With a row, what
    /// names that row comes first: "Scheduled castes, Class I, Girls".
    QString caption(const QString& column, int row = 0) const;

    /// Replaces the former filter; without a condition all rows show.
    void filter(std::function<bool(const RowRef&)> condition);
    void sort(const std::vector<SortKey>& keys);

    /// Writes the shown rows into a file; 1 = written.
    enum class Kind : char { Text, Csv, Spreadsheet };
    int saveAs(const QString& file, Kind kind, bool headings);
    /// Appends a tab-separated text as new rows, from its second line on. Returns their number, or -1.
    int importFile(const QString& file);

    RowRef row(int row) const; ///< among all shown rows
    Value argument(const QString& name) const;

    /// Changes to this store's own copy of the definition, by a cell's or column's name; 1 = there is such a
    /// cell.
    int setCellText(const QString& cell, const QString& text);
    int setCellVisible(const QString& cell, bool visible);
    int setCellFont(const QString& cell, const QString& face, double points);
    /// Closes a column to typing (0) or gives it a place in the tab order; its former place, -1 when missing.
    int setTabOrder(const QString& column, int place);
    int tabOrder(const QString& column) const;

protected:
    friend class RowRef;

    // The store calls these functions, and the control that shows it overrides them. Columns count from 1.
    virtual bool acceptText() { return true; } ///< takes the edit in progress; false = refused
    virtual void dropText() {}                 ///< forgets the edit: its row goes away
    virtual void definitionAssigned() {}       ///< another definition, or the same afresh
    /// Cells, texts or fonts have changed. Comes for every single change, so only mark the layout as old.
    virtual void definitionChanged() {}
    virtual void rowsChanged() {} ///< other rows or another order
    virtual void itemChanged(int /*row*/, int /*column*/) {}
    virtual void currentRowChanged(int /*row*/) {} ///< also after each retrieve
    /// A retrieve hasn't found the current row. `isReplaced`: the same was asked for as before, and the row
    /// that has its number now becomes current. Else these are other rows, and the first one does.
    virtual void currentRowLost(bool /*isReplaced*/) {}
    virtual void retrieved(int /*rows*/) {}
    virtual void updated(int /*inserted*/, int /*updated*/, int /*deleted*/) {}
    /// A retrieve() or update() has failed. Returns whether the log has to tell it.
    virtual bool databaseError(const Transaction& /*transaction*/, const UpdateFault& /*fault*/) {
        return true;
    }

    /// Stores a value that the user has typed, already checked. An entry row becomes a row to be written.
    void storeTyped(int row, int column, const Value& value);

private:
    struct Private;
    std::unique_ptr<Private> d;
};
