#pragma once

#include "schema/catalogue.h"

#include <functional>

/// A kind of location as the window w_initial codifies it. In every form the full code is the first column
/// and the name the second. The words of the boxes differ from kind to kind: the comments below quote each
/// within its text.
struct LocationKind {
    int number = 0; ///< parameter of the window
    Holds holds = Holds::Other;
    QString form = {};
    QString title = {}; ///< "Village" initialization
    QString windowTitle = {};

    Holds under = Holds::Other; ///< chosen in the window: block, village or nothing
    QString parent = {};        ///< column of the code of that block or village: the full code begins with it
    QString own = {};           ///< column of the digits behind it; without a parent the code itself
    QString variables = {};     ///< beginning of the ids of its user-defined variables
    /// Makes the blank rows that a new location needs in the year in use.
    std::function<bool(const QString& code, const QString& name)> makeRows = {};

    QString noun = {};        ///< Error in "village" initialization
    QString typed = {};       ///< "Village sequence" not given (if using manual code generation).
    QString missingName = {}; ///< title of the box that tells that the name is missing
    bool tribal = false;      ///< has to say whether it is in the tribal sub-plan
    QString asked = {};       ///< Are you sure to delete "village": ...
    QString dependants = {};  ///< Please delete the existing "schools(s)".
    QString inUse = {};       ///< "%1 %2 initialized under village : "

    /// Whether the kind belongs to the hierarchy from blocks down to schools. To the other units schools are
    /// attached year by year.
    bool isInHierarchy() const { return number > 1 && number < 9; }
};

/// The kind with that number; an empty one, without a form, when there is none.
const LocationKind& findLocationKind(int number);
