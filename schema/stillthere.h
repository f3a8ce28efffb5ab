#pragma once

#include "schema/catalogue.h"

/// What other copies of the program may have done to a place since a window showed it. For the unit of work
/// that changes, moves or deletes the place, or stores something in it. False: `tran_orcl` tells why.

/// Nobody has deleted it.
bool isStillThere(Holds kind, const QString& code);
/// Its code hasn't been given to another one. `name` is what the window shows; where that differs it becomes
/// the stored one, so that the next try is about what the user has been told. A place that isn't in the
/// register has no other name.
bool isStillSame(Holds kind, const QString& code, QString& name);

/// In SQL: the name that the register has for a code.
QString nameOf(Holds kind, const QString& code);
