#pragma once

#include "schema/databasejob.h"

/// Subject groups, castes, fonts, regional captions and population by age: the tables that an older database
/// lacks, and their fixed rows.
bool wf_create_grouptable(const DatabaseJob& job = {});
