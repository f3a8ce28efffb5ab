#pragma once

#include "platform/db/value.h"

#include <vector>

/// A column in which the yearly data of the schools hold the codes of a list.
struct CodeUse {
    /// What becomes of the rows of the year in use when their code is deleted.
    enum Deletion : char {
        Replaced, ///< they get another code
        RowsGo,
        Untouched
    };
    Deletion deletion;
    QString table, column;
    Value instead = {};
    QString among =
        {}; ///< condition for the rows that belong to this list; ?3 is the first value of its place
};
using CodeUses = std::vector<CodeUse>;

// All on `tran_orcl`, which tells why something failed. Nothing is committed.

/// How many rows have the code in the table of the first use: in all years where it is replaced, in the year
/// in use where the rows go. -1 = error.
int countUses(const CodeUses& uses, const Value& code);
/// What a question has to add where other years have the code, too: they keep it, but not its name.
QString keptByOtherYears(const CodeUses& uses, const Value& code);
/// Takes the code out of the data of the year in use.
bool detachCode(const CodeUses& uses, const Value& code);
