#pragma once

#include "schema/catalogue.h"

/// These functions delete what belongs to a place from all tables, so that the next holder of its code
/// inherits nothing. Rows that only name the place stay and lose the name. Each deletion happens on
/// `tran_orcl` whole or not at all, and isn't committed.

/// What the question before deleteSchoolYear() adds when the school has records of so many years.
QString lastYearTakesSchool(int years);
/// Deletes a school's rows of one year. With its last year the school leaves the register.
bool deleteSchoolYear(const QString& schcode, const QString& year);

/// In SQL, behind the conditions of a statement that deletes rows of one year: leaves those that the school's
/// form of a later year shows, too.
QString exceptOnLaterForms(const Table& table);

/// Deletes a place with its row in the register and all its years, after countUses() has found no village or
/// school in it. With a village go its habitations, with a block its banks and branches, and those clusters
/// and panchayats that no school names.
bool deletePlace(Holds kind, const QString& code);

/// Does the same for a code that nobody has, neither in the register nor in a school's record, before it is
/// given again. A restored dump can lack newer tables: these keep the rows of places that the dump doesn't
/// know.
bool emptyFreeCode(Holds kind, const QString& code);

/// Counts what keeps a place from being deleted: the villages of a block, the schools of a village, the
/// years of a school, the schools that name any other place. -1 when they can't be counted.
int countUses(Holds kind, const QString& code);

/// What the question before a deletion tells: "3 habitation(s)" are deleted with the place, "2 school(s)"
/// stay and lose "their habitation". Nothing is listed with the number 0.
struct Dependant {
    QString what;
    int number = 0;
    QString loses = {}; ///< what they lose; empty: they are deleted, too
};
using Dependants = QList<Dependant>;
Dependants dependantsOf(Holds kind, const QString& code);

/// Whether a place has no more dependants now than the question told the user. The unit of work that deletes
/// the place asks this, as another copy of the program may have added some. When it is false, `tran_orcl`
/// tells the user.
bool isStillTrue(int known, int now);
bool isStillTrue(const Dependants& known, const Dependants& now);
