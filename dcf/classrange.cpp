/*
 * Keeps tables of the allowed lowest and highest classes by school category, and finds the one
 * that a value breaks. `ranges` picks the table by column and occasion, and `brokenRange` searches
 * it for the category's digit.
 */
#include "dcf/classrange.h"

#include <vector>

// Stands for no limit: as `most` it leaves the range open above, and as `-any` open below.
constexpr int any = 99;

static const std::vector<ClassRange>& ranges(bool lowest, When when) {
    static const std::vector<ClassRange> lowestClass{
        {"123", 1, 5, "The lowest class should be between 1 and 5", 1},
        {"45", 5, any, "The lowest class should be >= 5", 5},
    };
    static const std::vector<ClassRange> lowestWithCategory{
        {"123", -any, 4, "The lowest class should be >= 1 and <= 4", 1},
        {"45", 4, any, "The lowest class should be >= 5", 5},
    };
    // Categories 4 and 5 have no entry here, so a highest class typed in such a school breaks no
    // range.
    static const std::vector<ClassRange> highestClass{
        {"1", -any, 5, "The Highest class should be <= 5", 5},
        {"2", -any, 8, "The Highest class should be <= 8", 8},
        {"3", -any, 12, "The Highest class should be <= 12", 12},
    };
    // These ranges are wider than their texts say: a stored class that typing accepts is left alone.
    static const std::vector<ClassRange> highestEntered{
        {"1", 1, 5, "The Highest class should be between 4 and 5", 5},
        {"2", 1, 8, "The Highest class should be between 7 and 8", 8},
        {"4", 1, any, "The Highest class should be between 7 and 8", 8},
        {"3", 1, 12, "The Highest class should be between 7 and 12", 12},
        {"5", 1, any, "The Highest class should be between 7 and 12", 12},
    };
    static const std::vector<ClassRange> highestWithCategory{
        {"1", 4, 5, "The Highest class should be between 4 and 5", 5},
        {"24", 7, 8, "The Highest class should be between 7 and 8", 8},
        {"35", 10, 12, "The Highest class should be between 10 and 12", 12},
    };
    // For the lowest class, typing it and coming to it use the same table.
    if (lowest) return when == When::CategoryTyped ? lowestWithCategory : lowestClass;
    if (when == When::ClassTyped) return highestClass;
    return when == When::ClassEntered ? highestEntered : highestWithCategory;
}

// The result points into a static table, so it stays valid and the caller doesn't own it. Any
// column but LOWCLASS is treated as the highest class. For category 3 and a highest class of 8,
// CategoryTyped gives the range 10 to 12 with 12 as replacement, while ClassEntered gives null, as
// 1 to 12 allows it.
const ClassRange* brokenRange(const QString& column, When when, const Value& category, const Value& value) {
    const QString digit = category.text();
    // An empty category has to stop here, because every text contains the empty one and the first
    // range would seem to apply.
    if (digit.size() != 1 || value.isNull()) return nullptr;
    for (const ClassRange& range : ranges(column.compare("LOWCLASS", Qt::CaseInsensitive) == 0, when))
        if (QLatin1String(range.categories).contains(digit) &&
            (value.integer() < range.least || value.integer() > range.most))
            return &range;
    return nullptr;
}
