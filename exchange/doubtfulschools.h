#pragma once

#include "platform/db/transaction.h"

/// Every office gives the next free code to a new school, so two offices' databases can have different
/// schools under one code. What comes from another database therefore goes by name, too.

struct DoubtfulSchool {
    QString code, there, here; ///< `there`: the name in the other database

    bool operator==(const DoubtfulSchool&) const = default;
};
using DoubtfulSchools = QList<DoubtfulSchool>;

/// Finds the schools that have a code of this database, but neither the name that its register has for it nor
/// one of any year. `there` holds code and name, of each name that a school has in the other database. False:
/// `here` tells why.
bool findDoubtfulSchools(const ResultTable& there, Transaction& here, DoubtfulSchools& doubtful);

/// A line for each school, with both names.
QStringList linesOf(const DoubtfulSchools& schools);
/// Their codes, as a value for a statement: instr(?1, SCHCODE) > 0.
QString codesOf(const DoubtfulSchools& schools);
