/*
 * Decides which tables the exchange file has, creates it and connects with it. The tables come
 * from two sources: the shortened location tables of exchangedCodes, and those tables of the
 * catalogue that isExchanged picks. createExchangeDatabase makes both kinds, while connectExchange
 * completes the second kind alone.
 */
#include "exchange/exchangedatabase.h"

#include "platform/db/database.h"
#include "platform/system/folders.h"
#include "schema/f_create_vemu2009.h"

QString exchangeFile() { return exportFolder() + "/Vemu2kXp.Db"; }

bool connectExchange(Transaction& transaction) {
    // Stops at the first table that can't be completed; a table that isn't exchanged counts as
    // done. After false, notConnected takes the reason from the same transaction.
    return transaction.connectFile(exchangeFile()) && std::ranges::all_of(tables(), [&](const Table& table) {
               return !isExchanged(table) || completeTable({.transaction = transaction}, table.name);
           });
}

QString notConnected(const Transaction& exchange, const QString& database, const QString& process) {
    return "Unable to connect to " + database + " database.  Terminating " + process + " process.\r\r" +
           exchange.SQLErrText;
}

// Cuts a copy of a catalogue table down to the named columns, in the order given here. The
// definitions of the columns stay those of the catalogue.
static Table part(const QString& name, const QStringList& columns) {
    Table table = knownTable(name);
    QList<TableColumn> chosen;
    for (const QString& column : columns) chosen << table.knownColumn(column);
    table.columns = chosen;
    return table;
}

const QList<Table>& exchangedCodes() {
    // Built at the first call and kept, so the returned reference stays valid.
    static const QList<Table> codes{
        part("VEMU2K_DISTRICT", {"DISTCD", "DISTNAME", "INITYEAR", "PRLIMIT", "STNAME", "UPRLIMIT"}),
        part("VEMU2K_BLOCK", {"BLKCD", "BLKNAME", "BLK_TRIB", "INITYEAR", "CHK_BIT"}),
        part("VEMU2K_VILLAGE", {"VILCODE", "VILNAME", "INITYEAR", "CHK_BIT"}),
        part("VEMU2K_CLUSTER", {"CL_CODE", "CL_NAME", "INITYEAR", "CHK_BIT"}),
        part("VEMU2K_SCHOOL", {"SCHCODE", "SCHNAME", "INITYEAR", "CHK_BIT", "VILCODE"}),
        part("VEMU2K_HABITATION", {"HABITCD", "HABITNM", "INITYEAR", "CHK_BIT"}),
        part("VEMU2K_PANCHAYAT", {"PNCHCD", "PNCHNAME", "INITYEAR", "CHK_BIT", "BLKCD"}),
    };
    return codes;
}

bool isExchanged(const Table& figures) {
    // Either is enough: a key of school and year, or some column that holds a unit's code.
    return figures.hasSchoolYear() || !figures.holding(Holds::AnyUnit).isEmpty();
}

QString createExchangeDatabase() {
    return createDatabaseFile(exchangeFile(), [](Transaction& transaction) {
        // The first table that can't be made ends the work with false.
        for (const Table& table : exchangedCodes())
            if (!createTable({.transaction = transaction}, table)) return false;
        for (const Table& table : tables())
            if (isExchanged(table) && !createTable({.transaction = transaction}, table)) return false;
        return true;
    });
}
