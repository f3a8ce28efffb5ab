#pragma once

#include "exchange/dumpcommand.h"
#include "platform/db/transaction.h"

struct DumpReport {
    QStringList tables; ///< a line for each, with the number of its rows
    QStringList notes;  ///< what has stayed as it was, and why
};

/// Writing a database into a dump, and taking it back. Both work whole or not at all and return what went
/// wrong.

/// The dump appears, in place of an older one of the same database, only when it is complete and on the disk.
/// It holds no accounts.
QString writeDump(Transaction& live, const DumpCommand& command, DumpReport& report);

/// Each table gets the dump's rows in place of its own. Accounts, synonyms, and tables that the dump doesn't
/// hold, stay. When rows are kept, a school of the dump whose code has another name here doesn't come.
QString readDump(Transaction& live, const DumpCommand& command, DumpReport& report);
