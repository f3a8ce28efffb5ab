#pragma once

#include "exchange/blockdialog.h"

/// Adds the codes of the district, a block and its villages to the exchange database. Opened with the block's
/// code as text.
class w_import : public BlockDialog {
    Q_OBJECT
public:
    w_import();

private slots:
    void open();
    void ue_export();
};
