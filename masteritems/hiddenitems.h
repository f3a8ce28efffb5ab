#pragma once

#include "platform/data/definition.h"

/// The column VISIBLE_YN as a choice of Yes and No, white on red where an item is hidden. Its cell has to be
/// there.
void markHidden(Definition& definition, int shown);
