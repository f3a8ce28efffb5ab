#pragma once

#include "forms/school.h"
#include "platform/data/datastore.h"

class w_master;

/// Teachers before anybody has filled them in.

/// The serial number of the school's last teacher; 0: it has none.
int highestNumber(const School& school);

/// Adds blank teachers behind the last one, all or none. When one is refused the user is told which, counted
/// from `number`.
bool addTeachers(w_master& form, int count, int number);

/// Lets new teachers whose number is taken follow the others: another copy of the program may have added
/// some.
void numberNewTeachers(DataStore& form, const School& school);

/// The first teacher who can't be stored: without a name, say, or one who joined before he was born.
UpdateFault teacherFault(const DataStore& form);
