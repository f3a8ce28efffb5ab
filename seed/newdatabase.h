#pragma once

#include "schema/databasejob.h"

/// Everything that a new census database begins with: tables, synonyms, views and fixed rows. What is there
/// already stays. It goes on after an error; the job hears of every one, and the result is false.
bool fillDatabase(const DatabaseJob& job);
bool fillNewDatabase(Transaction& transaction);
