#pragma once

#include "schema/catalogue.h"

/// Deletes what belongs to a place from all tables, so that the next holder of its code inherits nothing.
/// Rows that only name the place stay and lose the name. Each deletion happens on `tran_orcl` whole or not at
/// all, and isn't committed.

/// The school's rows of one year.
bool deleteSchoolYear(const QString& schcode, const QString& year);

/// A place with its row in the register and all its years, after countUses() has found no village or school
/// in it. With a village go its habitations, with a block its banks and branches, and those clusters and
/// panchayats that no school names.
bool deletePlace(Holds kind, const QString& code);

/// The villages of a block, the schools of a village, the school-years that name any other place. -1 when
/// they can't be counted.
int countUses(Holds kind, const QString& code);

/// What goes with a place: 3 habitation(s); and who stays without it: 2 school(s) will lose "it". Only what
/// there is.
struct Dependant {
    QString what;
    int number = 0;
    QString loses = {}; ///< empty: goes along
};
using Dependants = QList<Dependant>;
Dependants dependantsOf(Holds kind, const QString& code);

/// For the unit of work that deletes, after a question: whether there is no more than the user was told.
/// False: `tran_orcl` says so.
bool isStillTrue(int known, int now);
bool isStillTrue(const Dependants& known, const Dependants& now);
