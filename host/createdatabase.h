#pragma once

#include <QString>

/// `vemu --create-database NAME --user USER`: the password is read from standard input. The program's exit
/// code.
int createFromTerminal(const QString& name, const QString& user);

/// --create-exchange-database. The program's exit code.
int createExchangeFromTerminal();
