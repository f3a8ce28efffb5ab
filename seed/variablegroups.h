#pragma once

#include "schema/databasejob.h"

/// The groups of variables that a district names for itself, and how many of each are in use (at first none).
bool insertVariableGroups(const DatabaseJob& job = {});
