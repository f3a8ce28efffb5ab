#pragma once

#include "exchange/exchangedialog.h"

class Transaction;

/// What the dialogs of the exchange database share: they show both databases, the kinds of places, and what
/// is being done. Most let the user choose a block first.
class BlockDialog : public ExchangeDialog {
    Q_OBJECT
public:
    /// Gives every school of the register its first rows, in the year in which the district began. Returns 1
    /// when they are stored.
    int wf_insert_school();

protected:
    BlockDialog(const QString& heading, const QString& filesTitle, const QString& partsTitle);

    void addDatabase(const char* label, const QString& caption, const char* edit, const QString& name);
    void addBlockList(); ///< with it, cb_ok waits until a block is chosen
    /// Offers the blocks of the year in use that this database knows.
    void listBlocks(Transaction& transaction);
    void chooseBlock();

    QString tblkcd; ///< code of the chosen block in the district's database
    DropDownList* ddlb_blk = nullptr;
    Label* st_mess;
};
