#pragma once

#include "schema/databasejob.h"

/// At every start these functions add the columns that a database from before the current entry form lacks.
/// Its rows stay as they are.

bool wf_alter_enrolage2_screp(const DatabaseJob& job = {});     ///< repeaters of SC and ST
bool wf_alter_enrolage2_screp_db(const DatabaseJob& job = {});  ///< the same as wf_alter_enrolage2_screp()
bool wf_alter_enrolage2_obcminrep(const DatabaseJob& job = {}); ///< repeaters of OBC and minorities
bool wf_alter_masteritems(const DatabaseJob& job = {}); ///< regional texts and visibility of code lists
