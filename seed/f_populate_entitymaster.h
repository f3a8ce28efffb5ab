#pragma once

#include "schema/databasejob.h"

/// The generic code lists with their names, and the screens that can be switched off.
bool f_populate_entitymaster(const DatabaseJob& job = {});
/// Only the screens that can be switched off, without the code lists.
bool f_populate_dwshowmaster(const DatabaseJob& job = {});
/// The generic lists as they were before examinations and the upper-primary incentives had lists of their
/// own. The program itself doesn't call it.
bool wf_populate_entitymaster(const DatabaseJob& job = {});
