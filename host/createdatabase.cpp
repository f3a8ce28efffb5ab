#include "host/createdatabase.h"

#include "current/globals.h"
#include "exchange/exchangedatabase.h"
#include "platform/db/database.h"
#include "platform/system/settings.h"
#include "platform/system/silentinput.h"
#include "seed/newdatabase.h"

#include <cstdio>

namespace {

int fail(const QString& why) {
    fprintf(stderr, "vemu: %s\n", qPrintable(why));
    return 1;
}

} // namespace

int createFromTerminal(const QString& name, const QString& user) {
    if (name.isEmpty() || user.isEmpty())
        return fail("Please give both --create-database NAME and --user USER.");
    if (const QString fault = databaseNameFault(name); !fault.isEmpty()) return fail(fault);

    SilentInput input;
    const QString password = input.line("Password: ");
    if (password.isEmpty()) return fail("No password came from standard input.");
    if (input.isTerminal() && input.line("Password again: ") != password)
        return fail("The two passwords differ.");

    const QString fault = createDatabase(name, user, password, fillNewDatabase);
    if (!fault.isEmpty()) return fail(fault);
    // The first login proposes this database and user.
    if (settings().text(settingsGroup, "Connect").isEmpty())
        settings().write(settingsGroup, {{"Connect", name}, {"User", user}});
    printf("Database %s created: %s\n", qPrintable(name), qPrintable(databaseFile(name)));
    return 0;
}

int createExchangeFromTerminal() {
    if (const QString fault = createExchangeDatabase(); !fault.isEmpty()) return fail(fault);
    printf("Exchange database created: %s\n", qPrintable(exchangeFile()));
    return 0;
}
