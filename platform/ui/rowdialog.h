#pragma once

#include "platform/data/datastore.h"
#include "platform/ui/controls.h"
#include "platform/ui/window.h"

class QGridLayout;

/// What the sort and filter dialogs have in common: lines that begin with a column, OK and Cancel.
class RowDialog : public Window {
    Q_OBJECT
public:
    bool isAccepted() const { return m_accepted; }

protected:
    RowDialog(const DataStore& store, const QString& title);

    /// A list with the captions of all columns on display, and none; chooses the one given.
    DropDownList* addColumns(int line, const QString& label, const QString& chosen);
    QString column(int line) const; ///< "" = none
    void addButtons();
    /// False: something is wrong, and the user knows it.
    virtual bool isComplete() { return true; }

    QGridLayout* m_lines;

private:
    const DataStore& m_store;
    QStringList m_columns;
    std::vector<DropDownList*> m_lists;
    bool m_accepted = false;
};
