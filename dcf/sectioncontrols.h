#pragma once

class w_master;

/// What stands over single sections of the entry form. Each function adds its controls with their scripts;
/// the table of sections says where they are shown.

void addTeacherControls(w_master& form); ///< posts, add, delete, transfer
void addCasteControls(w_master& form);   ///< enrolment by age for one social category
void addMediumControls(w_master& form);  ///< the state's pages by medium of instruction

/// Fills the state's pages as an earlier version did: each medium of the school gets the whole enrolment of
/// section 7. False: nothing is stored, and the user has been told why.
bool wf_enable_enrcastemedium_before5thdec05(w_master& form);
