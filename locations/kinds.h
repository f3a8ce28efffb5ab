#pragma once

#include "schema/catalogue.h"

#include <functional>

/// A kind of location as the window w_initial codifies it. In every form the full code is the first column
/// and the name the second. The words of the boxes differ from kind to kind.
struct LocationKind {
    int number = 0; ///< parameter of the window
    Holds holds = Holds::Other;
    QString form = {};
    QString title = {}; ///< "Village" initialization
    QString windowTitle = {};

    Holds under = Holds::Other; ///< chosen in the window: block, village or nothing
    QString parent = {};        ///< column of its code, with which the full code begins
    QString own = {};           ///< column of the digits behind it; without a parent the code itself
    QString variables = {};     ///< beginning of the ids of its user-defined variables
    /// Blank rows of the year for a new one.
    std::function<bool(const QString& code, const QString& name)> makeRows = {};

    QString noun = {};        ///< Error in "village" initialization
    QString typed = {};       ///< "Village sequence" not given (if using manual code generation).
    QString missingName = {}; ///< title of the box for it
    bool tribal = false;      ///< has to say whether it is in the tribal sub-plan
    QString asked = {};       ///< Are you sure to delete "village": ...
    QString dependants = {};  ///< Please delete the existing "schools(s)".
    QString inUse = {};       ///< "%1 %2 initialized under village : "

    /// From blocks down to schools; schools are attached to the other units year by year.
    bool isInHierarchy() const { return number > 1 && number < 9; }
};

/// An empty one, without a form, when no kind has that number.
const LocationKind& findLocationKind(int number);
