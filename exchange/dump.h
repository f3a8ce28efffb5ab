#pragma once

#include "exchange/dumpcommand.h"
#include "platform/db/transaction.h"

/// Writing a database into a dump, and taking it back. Both work whole or not at all and return what went
/// wrong; `log` gets a line a table.

/// The dump appears, in place of an older one of the same database, only when it is complete and on the disk.
/// It holds no accounts.
QString writeDump(Transaction& live, const DumpCommand& command, QStringList& log);

/// Each table gets the dump's rows in place of its own. Accounts, synonyms, and tables that the dump doesn't
/// hold, stay.
QString readDump(Transaction& live, const DumpCommand& command, QStringList& log);
