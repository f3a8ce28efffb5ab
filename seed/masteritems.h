#pragma once

#include "schema/databasejob.h"

/// The fixed codes of the lists for schools and for teachers.

// The ue_ functions run at every start of the program: missing codes come back; four of the teachers' lists
// also get their texts back.
bool ue_insert_masteritems(const DatabaseJob& job = {});
bool ue_insert_masteritems_tch(const DatabaseJob& job = {});

// The f_ functions run when the tables are created: all texts come back.
bool f_populate_masteritem_sch(const DatabaseJob& job = {});
bool f_populate_masteritem_tch(const DatabaseJob& job = {});

// The wf_insert functions also write regional texts that the functions above leave to the office. The program
// itself calls neither of them.
bool wf_insert_masteritems_sch(const DatabaseJob& job = {});
bool wf_insert_masteritems_tch(const DatabaseJob& job = {});
