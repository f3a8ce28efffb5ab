#pragma once

#include "platform/db/connection.h"

/// The tables of a new database that hold accounts, and the view DBA_USERS.
bool createAccountTables(Transaction& transaction);

/// A wrong name and a wrong password give the same fault, after the same time.
SqlFault checkLogin(Connection& connection, const QString& user, const QString& password);
