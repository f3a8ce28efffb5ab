#pragma once

#include "schema/databasejob.h"

/// The built-in lists of the country's states and districts. Each function brings its own rows back to what
/// they should be, all or none; it says false when it couldn't.

bool f_insert_statelist(const DatabaseJob& job = {});
bool f_insert_distlist(
    const DatabaseJob& job = {}); ///< a row for each state, and the districts of states 01 to 15
bool f_insert_distlist1(const DatabaseJob& job = {}); ///< the districts of states 16 to 35
