#pragma once

#include <span>

/// A report that w_acyear offers. Its caption begins with its number.
struct DistrictReport {
    const char *caption, *definition; ///< `definition`: the name of the report's data window
};
extern const std::span<const DistrictReport> districtReports;
