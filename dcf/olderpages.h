#pragma once

#include "forms/school.h"
#include "platform/data/datastore.h"

class w_master;

/// Titles and captions of the pages of 2001.

void wf_set_dwarray(w_master& form); ///< the names of their data windows, and the title of the page shown
void wf_set_title(w_master& form);   ///< the title alone, as the program is called now

QString wf_setmedium_text(int medium); ///< "" for a code without a name
/// The names of the school's media over their columns; those of empty slots close. wf_supvar_gen leaves
/// classes above VIII alone.
void wf_mediuminstr(DataStore& form, const School& school);
void wf_supvar_gen(DataStore& form, const School& school);
