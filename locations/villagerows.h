#pragma once

#include "schema/rowmaker.h"

/// What a new village begins the year with in the village tables.
extern const RowMaker makeVillageRows;
