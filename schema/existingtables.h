#pragma once

#include "schema/catalogue.h"

#include <functional>

/// Calls `work` for each table of the catalogue that the database has: an office can drop those of the
/// secondary sections. The walk ends with false as soon as `work` returns false, or when the tables can't be
/// read: `tran_orcl` tells why.
bool forExistingTables(const std::function<bool(const Table&)>& work);
