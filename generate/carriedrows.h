#pragma once

#include <QStringList>

/// Which columns a school's rows take along into a new year.
enum class Carried {
    Particulars, ///< all that describes the school, its building and its teachers
    Essentials   ///< fewer: it must be described again, and named in its educational block, habitation ...
};

/// One statement a table, in the order in which they run: ?1 is the school, ?2 the year of the rows that are
/// read, ?3 the new year.
const QStringList& carryStatements(Carried carried);
