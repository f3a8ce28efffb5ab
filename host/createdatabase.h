#pragma once

#include <QString>

/// `vemu --create-database NAME --user USER`, with the password read from standard input. Returns the
/// program's exit code.
int createFromTerminal(const QString& name, const QString& user);

/// `vemu --set-password NAME --user USER`: the same for a user of an existing database, who may be new.
int setPasswordFromTerminal(const QString& name, const QString& user);

/// `vemu --create-exchange-database`. Returns the program's exit code.
int createExchangeFromTerminal();
