#pragma once

class w_master;

/// What stands over single sections of the entry form. Each function adds its controls with their scripts;
/// the table of sections says where they are shown.

void addTeacherControls(w_master& form); ///< posts, add, delete, transfer
