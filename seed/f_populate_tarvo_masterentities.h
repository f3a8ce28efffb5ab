#pragma once

#include "schema/databasejob.h"

/// The code lists of the sections for secondary schools.
bool f_populate_tarvo_masterentities(const DatabaseJob& job = {});
