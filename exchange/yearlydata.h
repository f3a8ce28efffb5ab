#pragma once

#include <QStringList>

/// A block's data of a year moves between the databases in eight steps, each by a pipeline of its own:
/// p_dem_teacher_data_todb and p_dem_teacher_data_fromdb.
struct YearlyStep {
    const char* name;    ///< "teacher", in the names of the pipelines
    const char* subject; ///< "Teachers", to the user
    const char* tables;  ///< without VEMU2K_; the first step takes all that no other one names
};
extern const YearlyStep yearlySteps[8];
