#pragma once

#include "schema/databasejob.h"

/// The standard supplementary variables, as far as the year in use lacks them; without a year nothing.
/// Commits what it added: call it before a unit of work, not inside one.
bool f_populate_suppvar(const DatabaseJob& job = {});

/// Gives a year the supplementary variables of the year before: the office's own, and the standard ones as
/// the office has made them, hidden or not. What somebody has changed in the year itself stays. Not
/// committed; `tran_orcl` tells why it failed.
bool carrySupplementaryVariables(const QString& year);
