#pragma once

#include "dcf/sections.h"

/// The format up to 2000-01: thirteen sections of which the first is the list of schools, so that the clerk
/// goes from one school to the next.
extern const Format olderFormat;
