#pragma once

#include <functional>
#include <QString>

class Transaction;

/// Making a district's database, and its accounts.

/// What is wrong with a database's name: it is a plain name, never a path. Empty = nothing.
/// Letter case and blanks around it don't matter.
QString databaseNameFault(const QString& name);
/// Where the database of that name lies, whether it exists or not.
QString databaseFile(const QString& name);
QStringList existingDatabases();

/// Creates the database with one account. It gets its name only when `fill` has filled it and returned true:
/// a half-made database never appears. Returns what went wrong; empty = created.
QString createDatabase(const QString& name, const QString& user, const QString& password,
                       const std::function<bool(Transaction&)>& fill);

/// Creates a database file of another kind as createDatabase() does, at any place and without accounts.
QString createDatabaseFile(const QString& file, const std::function<bool(Transaction&)>& fill);

/// Removes a database file and what SQLite has left beside it: a stale log would be applied to a new file.
void removeDatabase(const QString& file);
/// Puts an empty file that only its owner can read in place of what was there. Returns what went wrong.
QString makeEmptyDatabase(const QString& file);

/// Adds an account, or gives it a new password. Names match in any letter case.
bool setAccount(Transaction& transaction, const QString& user, const QString& password);

/// For tests, which make accounts by the dozen: new passwords get a hash that is no protection.
void hashPasswordsQuickly(bool quickly);
