#pragma once

#include "forms/school.h"
#include "platform/data/datastore.h"

class w_master;

/// Teachers before anybody has filled them in.

/// Adds blank teachers behind the last one, all or none. When one is refused the user is told which, counted
/// from `number`.
bool addTeachers(w_master& form, int count, int number);

/// The first teacher who can't be stored: without a name, say, or one who joined before he was born.
UpdateFault teacherFault(const DataStore& form);
