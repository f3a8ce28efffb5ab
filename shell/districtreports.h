#pragma once

#include <span>

/// A report that w_acyear offers. Its caption begins with its number.
struct DistrictReport {
    const char *caption, *definition; ///< the name of its data window
};
extern const std::span<const DistrictReport> districtReports;
