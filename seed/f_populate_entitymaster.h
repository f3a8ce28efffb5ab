#pragma once

#include "schema/databasejob.h"

/// The generic code lists with their names, and the screens that can be switched off.
bool f_populate_entitymaster(const DatabaseJob& job = {});
