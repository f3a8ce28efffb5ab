#pragma once

#include "dcf/sections.h"

#include <optional>

/// In 2008-09 many schools have their counts only in the older tables. For such a school this is the section
/// that shows those, in place of the present one; in all other cases nothing.
std::optional<Section> olderSection(const Section& section, const School& school);
