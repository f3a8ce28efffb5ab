#pragma once

#include "dcf/sections.h"

#include <optional>

/// In 2008-09 many schools have their counts only in the older tables. For such a school the function returns
/// the section that shows the older tables in place of `section`; for all others it returns nothing.
std::optional<Section> olderSection(const Section& section, const School& school);
