#pragma once

#include "schema/catalogue.h"

/// Other copies of the program may have changed a place since a window showed it. The unit of work that
/// changes, moves or deletes the place, or stores something in it, asks these functions first. False:
/// `tran_orcl` tells why.

/// Whether the place is still in the register.
bool isStillThere(Holds kind, const QString& code);
/// Whether the code still belongs to the same place, and wasn't given to another one. `name` is what the
/// window shows; where that differs it becomes the stored one, so that the next try is about what the user
/// has been told. A place that isn't in the register has no other name.
bool isStillSame(Holds kind, const QString& code, QString& name);

/// In SQL: the name that the register has for a code.
QString nameOf(Holds kind, const QString& code);
