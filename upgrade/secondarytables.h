#pragma once

#include "schema/databasejob.h"

/// The tables and code lists of the sections for secondary schools, which an office without such schools can
/// drop. Each function goes on after an error; the job hears of every one, and the result is false.

bool createSecondaryTables(const DatabaseJob& job = {}); ///< with their fixed codes
bool dropSecondaryTables(const DatabaseJob& job = {});   ///< with all that was typed
