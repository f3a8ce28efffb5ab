#pragma once

#include "schema/rowmaker.h"

/// The school's record of the year, its rows in the older tables and the first subject group.
extern const RowMaker f_insert_vemu2001;
