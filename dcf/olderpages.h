#pragma once

#include "forms/school.h"
#include "platform/data/datastore.h"

class w_master;

/// Titles and captions of the pages of 2001.

void wf_set_dwarray(w_master& form); ///< gives the form the names of the pages' data windows, and a title
void wf_set_title(w_master& form);   ///< the title alone, as the program is called now

QString wf_setmedium_text(int medium); ///< "" for a code without a name
/// Write the names of the school's media over their columns, and close the columns without a medium.
/// wf_supvar_gen closes none of classes above VIII.
void wf_mediuminstr(DataStore& form, const School& school);
void wf_supvar_gen(DataStore& form, const School& school);
