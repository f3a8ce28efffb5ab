/*
 * Passes statements on to a connection that may be shared, and turns how they ended into SQLCode,
 * SQLErrText, error and errorColumn. run(), commit() and fail() set these together through
 * setResult(), so a success wipes out an earlier failure. connect() or connectFile() has to come
 * first: without a connection statements and commits fail, while disconnect() succeeds.
 */
#include "platform/db/transaction.h"

#include "platform/db/accounts.h"
#include "platform/db/connection.h"
#include "platform/db/database.h"

Transaction::Transaction() = default;
Transaction::~Transaction() = default;

// The new database is opened and the login checked before the old connection is let go, so a
// refusal leaves the transaction where it was.
bool Transaction::connect() {
    const QString refusal = databaseNameFault(ServerName);
    if (!refusal.isEmpty()) return fail(SqlError::Login, refusal);

    SqlFault fault;
    auto connection = Connection::open(databaseFile(ServerName), fault);
    if (fault.kind == SqlError::NoSuchObject)
        return fail(SqlError::Login, QString("There is no database named %1.").arg(ServerName));
    if (!connection) return setResult(fault);
    if ((fault = checkLogin(*connection, LogID, LogPass))) return setResult(fault);

    // Changing to another database stores what is pending in the old one; if that fails, the old
    // connection stays. Connecting again to the same one commits nothing.
    if (m_connection && m_connection != connection && !commit()) return false;
    // With a write-ahead log, readers can go on while another connection writes. The mode stays
    // with the file, which is why connectFile() doesn't set it on files for exchange.
    connection->run("pragma journal_mode = wal", {});
    m_connection = connection;
    return setResult({});
}

bool Transaction::connectFile(const QString& path) {
    SqlFault fault;
    auto connection = Connection::open(path, fault);
    if (!connection) return setResult(fault);
    if (m_connection && m_connection != connection && !commit()) return false;
    m_connection = connection;
    return setResult({});
}

bool Transaction::disconnect() {
    if (!m_connection) return setResult({});
    const bool stored = commit();
    // The connection is let go even if the commit failed; the return value and the error fields
    // still tell of it.
    m_connection.reset();
    return stored;
}

bool Transaction::execute(const QString& sql, const Values& values) { return run(sql, values, nullptr); }

bool Transaction::read(const QString& sql, const Values& values, ResultTable& result) {
    return run(sql, values, &result);
}

bool Transaction::selectOne(const QString& sql, const Values& values, int columns, ResultTable& result) {
    // Two rows are enough to tell one from several, however many the query would give.
    if (!run(sql, values, &result, 2)) return false;
    // Checked before the rows are counted, so a wrong number of variables shows up even when
    // nothing is found.
    if (!checkColumns(result, columns)) return false;
    if (result.values.isEmpty()) return fail(SqlError::NoRow, "There is no such row.");
    if (result.rowCount() > 1) return fail(SqlError::Other, "There is more than one such row.");
    return true;
}

bool Transaction::checkColumns(const ResultTable& result, int wanted) {
    if (result.columns.size() == wanted) return true;
    return fail(SqlError::Other,
                QString("The query gives %1 values, not %2.").arg(result.columns.size()).arg(wanted));
}

bool Transaction::commit() {
    if (!m_connection) return fail(SqlError::Other, "There is no connection to a database.");
    return setResult(m_connection->commit());
}

void Transaction::whenUndone(std::function<void()> restore) {
    // Without a connection `restore` is dropped and not called.
    if (m_connection) m_connection->work().whenUndone(std::move(restore));
}

bool Transaction::run(const QString& sql, const Values& values, ResultTable* result, int mostRows) {
    // Cleared first, so that a failed statement doesn't show the count of the one before.
    SQLNRows = 0;
    if (!m_connection) return fail(SqlError::Other, "There is no connection to a database.");
    if (!setResult(m_connection->run(sql, values, result, mostRows))) return false;
    SQLNRows = m_connection->writtenRows();
    return true;
}

bool Transaction::setResult(const SqlFault& fault) {
    SQLCode = fault ? -1 : 0;
    error = fault.kind;
    SQLErrText = fault.text;
    errorColumn = fault.column;
    return !fault;
}

bool Transaction::fail(SqlError kind, const QString& text) {
    setResult({kind, text});
    // Has to follow setResult(), which knows only 0 and -1.
    if (kind == SqlError::NoRow) SQLCode = 100;
    return false;
}
