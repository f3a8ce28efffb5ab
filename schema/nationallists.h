#pragma once

#include "schema/databasejob.h"

/// The built-in lists of the country's states and districts. Each function makes its part exactly what it
/// should be, or leaves it as it was and says false.

bool f_insert_statelist(const DatabaseJob& job = {});
bool f_insert_distlist(
    const DatabaseJob& job = {}); ///< a row for each state, and the districts of states 01 to 15
bool f_insert_distlist1(const DatabaseJob& job = {}); ///< the districts of states 16 to 35
