#pragma once

#include "schema/catalogue.h"

/// Other copies of the program may have changed a place since a window showed it. The unit of work that
/// changes, moves or deletes the place, or stores something in it, asks these functions first. False:
/// `tran_orcl` tells why.

/// Whether the place is still in the register.
bool isStillThere(Holds kind, const QString& code);
/// Whether the register still has `name`, which the window shows, for this code: with another name the code
/// may have been given to another place. That name then goes into `name`: the user is told of it, and can try
/// again. A code that the register lacks gives true; isStillThere() finds those.
bool isStillSame(Holds kind, const QString& code, QString& name);

/// In SQL: the name that the register has for a code.
QString nameInRegister(Holds kind, const QString& code);
