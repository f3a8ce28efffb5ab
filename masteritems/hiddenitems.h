#pragma once

#include "platform/data/definition.h"

/// Makes the column VISIBLE_YN a choice of Yes and No, white on red where an item is hidden. The definition
/// must have a cell for it.
void markHidden(Definition& definition, int shown);
