#pragma once

#include "platform/db/value.h"

/// Which lowest and highest class go with a school's category.

/// The allowed range of a class in schools of some categories, and the class that replaces one outside it.
struct ClassRange {
    const char* categories; ///< "123"
    int least, most;
    const char* text;
    int instead;
};

enum class When : char {
    ClassTyped,
    ClassEntered,  ///< the cursor comes to the class: the stored one may no longer fit
    CategoryTyped, ///< the category is typed, and the stored class has to go with it
};

/// The range that a class breaks; null when it is fine or unknown. `column`: LOWCLASS or HIGHCLASS.
const ClassRange* brokenRange(const QString& column, When when, const Value& category, const Value& value);
