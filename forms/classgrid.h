#pragma once

#include "forms/school.h"
#include "platform/data/definition.h"

/// One record of a wide table shown as a grid: what is counted goes down, and across stand the classes, each
/// with a column for boys and one for girls.

/// A class, or whatever else stands across: {"5", "V"}.
struct GridHead {
    QString part; ///< what {of} becomes in the columns' names
    QString text;
};
std::vector<GridHead> classHeads(const QString& classes); ///< "PP 1-12"

struct GridLine {
    QString label;
    QString columns; ///< "C{of}{sex}_L5"; without {sex} one count for both. Where the table has none: blank
    bool summed = true; ///< false: the last line leaves it out
};

/// Adds the grid to a form; an empty `total` leaves out the sums.
void addGrid(Definition& definition, const std::vector<GridHead>& heads, const std::vector<GridLine>& lines,
             const QString& total = "Total");

/// Adds the grid for enrolment in the older format and for enrolment by medium: how many sections each class
/// has, then its children by social category and by the variables that the office uses.
void addEnrolmentGrid(Definition& definition, const School& school, const QString& classes);
