#pragma once

#include "platform/data/datastore.h"

struct LocationKind;

/// Gives a new location its full code: that of its parent and its own digits, as they were typed or, with
/// automatic codes, the next ones after the highest in use. Without digits it has no code. False: the codes
/// in use can't be read.
bool giveCode(DataStore& list, int row, const LocationKind& kind);
