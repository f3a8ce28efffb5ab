#pragma once

#include "current/globals.h"
#include "exchange/blockdialog.h"

/// Fills the exchange database with the codes of one block, in place of those of another. Opened with a mode:
/// 1 extracts, 2 to 4 are only headings.
class w_xport1 : public BlockDialog {
    Q_OBJECT
public:
    w_xport1();

private slots:
    void open();
    void ue_postopen() { listBlocks(tran_orcl); }
    void ue_export();
};
