#pragma once

#include "dcf/sections.h"

#include <optional>

/// The section as the older tables have it, for counts of 2008-09 that nobody has typed into the present
/// ones. Nothing for all other sections and years.
std::optional<Section> olderSection(const Section& section, const School& school);
