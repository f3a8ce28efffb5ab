#pragma once

#include "masteritems/masterlist.h"

#include <optional>

/// The number for a new item: above all that the list holds, and above those of deleted items that the data
/// of some year still hold. `place` has the values for the list's columns of that name. Nothing: `tran_orcl`
/// tells why.
std::optional<int> nextNumber(const MasterList& list, const CodeUses& uses, const Values& place);
