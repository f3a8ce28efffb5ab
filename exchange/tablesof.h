#pragma once

#include "platform/db/transaction.h"

// A database that comes from elsewhere is asked through its own schema and through pragmas alone: a view in
// it could answer in place of any other name.

/// The tables of an open database, as far as they hold the office's data.
QStringList tablesOf(Transaction& transaction, const QString& schema = "main");
QStringList columnNames(Transaction& transaction, const QString& table, const QString& schema = "main");
/// Quotes a name for a statement. Meant for names that a database gave, not a person.
QString quotedName(QString name);
/// What is wrong with a database's file; an odd value in a row is no damage. Empty = nothing.
QString damageOf(Transaction& transaction, const QString& schema = "main");
