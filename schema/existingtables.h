#pragma once

#include "schema/catalogue.h"

#include <functional>

/// Does something with each table of the catalogue that the database has: an office can drop those of the
/// secondary sections. False when they can't be read, and as soon as `work` is: `tran_orcl` tells why.
bool forExistingTables(const std::function<bool(const Table&)>& work);
