#pragma once

#include "masteritems/codeuse.h"

#include <QStringList>

/// A list of codes as w_masteritems keeps it.
struct MasterList {
    /// The lists that some code treats differently from the others.
    enum Number { Media = 13, Fonts = 51, Entities = 61, Banks = 62, Branches = 63, Variables = 71 };
    int number = 0; ///< parameter of the window
    QString title = {};
    QString form = {}; ///< data window
    QString table = {};
    QString code = {}, name = {}; ///< columns
    QString needed = {};          ///< column without which the current row isn't saved
    QStringList place = {};       ///< columns for what is chosen first: a year, a list, a block and its bank

    // The office's own items are numbered from `first` on, below `end`; 0 = the user chooses their codes.
    int first = 1, end = 99;
    QString numbered = {}; ///< the part of the code that counts up, where that isn't all of it

    /// VISIBLE_YN of items that are in use; hidden ones have the next value. noFlag: there is no such column.
    int shown = 0;
    CodeUses uses = {};
};
constexpr int noFlag = -1;

const std::vector<MasterList>& masterLists();
/// The list with that number; an empty one, without a form, when there is none.
const MasterList& findMasterList(int number);
/// The SQL condition for the rows of a place. Its values are the statement's arguments from `firstValue` on.
QString ofPlace(const MasterList& list, int firstValue);

/// Where the codes of one of the state-defined lists are used.
const CodeUses& entityUses(int list);
