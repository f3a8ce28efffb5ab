#pragma once

#include "schema/databasejob.h"

/// Fills the older examination table, which other programs read and some databases lack. Its rows are
/// overwritten.
bool wf_populate_examination(const DatabaseJob& job = {});
