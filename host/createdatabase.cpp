/*
 * Carries out the program's command line tasks: creating a database, setting a user's password and
 * creating the exchange database. Each function makes its checks first and stops at the first
 * fault, which goes through fail to standard error and becomes exit code 1; success prints a line
 * and gives 0. Faults travel as texts, and an empty one means that all is well.
 */
#include "host/createdatabase.h"

#include "current/globals.h"
#include "exchange/exchangedatabase.h"
#include "platform/db/database.h"
#include "platform/db/transaction.h"
#include "platform/system/settings.h"
#include "platform/system/silentinput.h"
#include "seed/newdatabase.h"

#include <cstdio>
#include <QFile>

namespace {

// Returns the exit code, so that a caller can report and leave in one statement.
int fail(const QString& why) {
    fprintf(stderr, "vemu: %s\n", qPrintable(why));
    return 1;
}

/// Reads the user's new password from standard input. Returns what is wrong.
QString readPassword(const QString& user, QString& password) {
    if (user.trimmed().isEmpty()) return "Please tell whose password it is: --user USER.";
    SilentInput input;
    password = input.line("Password: ");
    // An empty line and an input that has ended are treated alike.
    if (password.isEmpty()) return "No password came from standard input.";
    // Only someone at a terminal is asked twice, since typing there can go wrong unseen. A script
    // passes the password once, in a single line.
    if (input.isTerminal() && input.line("Password again: ") != password) return "The two passwords differ.";
    return {};
}

} // namespace

int createFromTerminal(const QString& name, const QString& user) {
    if (const QString fault = databaseNameFault(name); !fault.isEmpty()) return fail(fault);
    QString password;
    if (const QString fault = readPassword(user, password); !fault.isEmpty()) return fail(fault);
    const QString fault = createDatabase(name, user, password, fillNewDatabase);
    if (!fault.isEmpty()) return fail(fault);
    // The first login proposes this database and user.
    if (settings().text(settingsGroup, "Connect").isEmpty())
        settings().write(settingsGroup, {{"Connect", name}, {"User", user}});
    printf("Database %s created: %s\n", qPrintable(name), qPrintable(databaseFile(name)));
    return 0;
}

int setPasswordFromTerminal(const QString& name, const QString& user) {
    if (const QString fault = databaseNameFault(name); !fault.isEmpty()) return fail(fault);
    const QString file = databaseFile(name);
    // A mistyped name ends here, before anyone is asked for a password.
    if (!QFile::exists(file)) return fail(QString("There is no database named %1.").arg(name));
    QString password;
    if (const QString fault = readPassword(user, password); !fault.isEmpty()) return fail(fault);
    Transaction transaction;
    int known = 0; // tells a new user from a mistyped one
    // The steps stop at the first that fails, so SQLErrText belongs to that step and nothing is
    // committed. The user must be counted before setAccount, which would make a new one known.
    if (!transaction.connectFile(file) ||
        !transaction.selectInto("select count(*) from DBA_USERS where USERNAME = ?",
                                {user.trimmed().toUpper()}, known) ||
        !setAccount(transaction, user, password) || !transaction.commit())
        return fail(transaction.SQLErrText);
    // Both texts take the user and then the name, so the arguments fit whichever is chosen.
    printf(known ? "%s can log in to %s with the new password.\n" : "The new user %s can log in to %s.\n",
           qPrintable(user), qPrintable(name));
    return 0;
}

int createExchangeFromTerminal() {
    if (const QString fault = createExchangeDatabase(); !fault.isEmpty()) return fail(fault);
    printf("Exchange database created: %s\n", qPrintable(exchangeFile()));
    return 0;
}
