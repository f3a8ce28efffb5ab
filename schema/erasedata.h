#pragma once

#include "schema/databasejob.h"

/// What to erase: data that was typed for the wrong block or the wrong year.
struct Erasure {
    QString block;       ///< its code; empty: all blocks
    QString year;        ///< empty: every year
    bool places = false; ///< with a block: also its villages' rows, and places that no row names any more
    /// By which the user knows the block. Under another name it isn't erased; empty: nobody has been asked.
    QString blockName = {};
};

/// Erases the data whole or not at all, and commits. `job` hears each statement and how it ended; after a
/// failure `tran_orcl` tells why.
bool eraseData(const Erasure& what, const DatabaseJob& job = {});
