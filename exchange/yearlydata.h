#pragma once

#include "platform/db/value.h"

class Transaction;

/// A block's data of a year moves between the databases in eight steps, each by a pipeline of its own:
/// p_dem_teacher_data_todb and p_dem_teacher_data_fromdb. Their arguments are the block and the year; those
/// of a merge come from mergeArguments().
struct YearlyStep {
    const char* name;    ///< "teacher", in the names of the pipelines
    const char* subject; ///< "Teachers", to the user
    const char* tables;  ///< without VEMU2K_; the first step takes all that no other one names
};
extern const YearlyStep yearlySteps[8];

/// What the pipelines need that bring a block's data back from the exchange database. `leftOut` has the codes
/// of schools that don't come along.
Values mergeArguments(Transaction& exchange, const QString& block, const QString& year,
                      const QString& leftOut);
/// How many rows of these schools stay in the exchange database.
qint64 rowsLeftOut(Transaction& exchange, const Values& arguments);
