#pragma once

#include "schema/databasejob.h"

/// The standard supplementary variables, as far as the year in use lacks them; without a year nothing.
/// Commits what it added: call it before a unit of work, not inside one.
bool f_populate_suppvar(const DatabaseJob& job = {});
