#include "platform/db/connection.h"

#include "platform/db/functions.h"
#include "platform/db/synonyms.h"

#include <QDateTime>
#include <QFileInfo>
#include <QHash>
#include <QThread>
#include <sqlite3.h>

namespace {

void (*whileRunning)() = nullptr;

QHash<QString, std::weak_ptr<Connection>>& openConnections() {
    static QHash<QString, std::weak_ptr<Connection>> connections;
    return connections;
}

bool prepareDatabase(sqlite3* database) {
    sqlite3_extended_result_codes(database, true);
    sqlite3_busy_timeout(database, LockWait::longest);
    addFunctions(database);
    return command(database, "pragma synchronous = full") &&
           command(database, "pragma case_sensitive_like = on") &&
           command(database, "pragma temp_store = memory") &&
           command(database, "pragma cache_size = -64000") && // kilobytes: a district's database fits in
           command(database, "select count(*) from sqlite_schema");
}

} // namespace

std::shared_ptr<Connection> Connection::open(const QString& file, SqlFault& fault) {
    const QString path = QFileInfo(file).canonicalFilePath();
    if (path.isEmpty()) {
        fault = {SqlError::NoSuchObject, QString("There is no file %1.").arg(file)};
        return {};
    }
    if (auto shared = openConnections().value(path).lock()) return shared;

    sqlite3* database = nullptr;
    const int state = sqlite3_open_v2(path.toUtf8(), &database,
                                      SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX | SQLITE_OPEN_URI, nullptr);
    if (state != SQLITE_OK || !prepareDatabase(database)) {
        fault = lastFault(database);
        sqlite3_close(database);
        return {};
    }
    std::shared_ptr<Connection> connection(new Connection(path, database));
    sqlite3_busy_handler(
        database, [](void* wait, int tries) { return int(static_cast<LockWait*>(wait)->again(tries)); },
        &connection->m_wait);
    constexpr int steps = 10'000; // well under a millisecond of work
    const auto tick = [](void*) {
        if (whileRunning) whileRunning();
        return 0; // the statement goes on
    };
    sqlite3_progress_handler(database, steps, tick, nullptr);
    openConnections().insert(path, connection);
    return connection;
}

void whileStatementsRun(void (*tick)()) { whileRunning = tick; }

bool LockWait::again(int tries) {
    constexpr int soon = 1000, pause = 10;
    if (tries == 0) waited = inVain.isValid() && inVain.elapsed() < soon ? longest : 0;
    if (waited >= longest) {
        inVain.start();
        return false;
    }
    QThread::msleep(pause);
    waited += pause;
    return true;
}

bool Connection::isOpen(const QString& file) {
    return !openConnections().value(QFileInfo(file).canonicalFilePath()).expired();
}

Connection::~Connection() {
    m_statements.clear();
    leaveLostFile();
    sqlite3_close(m_database);
}

/// True when the file was moved, deleted or replaced, as by somebody who copies yesterday's back. The newest
/// work may still lie in a second file beside it, and the next program would mix it into the file that stands
/// there now. So it goes into the lost one, unless another program has already written to that second file.
bool Connection::leaveLostFile() {
    int isLost = 0;
    sqlite3_file_control(m_database, "main", SQLITE_FCNTL_HAS_MOVED, &isLost);
    if (!isLost) return false;
    const QDateTime replaced = QFileInfo(m_file).metadataChangeTime();
    if (!replaced.isValid() || QFileInfo(m_file + "-wal").lastModified() <= replaced)
        command(m_database, "pragma wal_checkpoint(truncate)");
    return true;
}

SqlFault Connection::hold() {
    if (!m_work.isPending() && leaveLostFile())
        return {SqlError::Other, "The database file was moved, deleted or replaced while this program was "
                                 "running. Nothing more can be stored. Please end the program and start it "
                                 "again."};
    return m_work.begin() ? SqlFault() : lastFault(m_database);
}

void Connection::setSchemaHeld(bool held) {
    m_schemaHeld = held;
    sqlite3_db_config(m_database, SQLITE_DBCONFIG_LEGACY_ALTER_TABLE, int(held), nullptr);
}

SqlFault Connection::run(const QString& sql, const Values& values, ResultTable* result, int mostRows) {
    SqlFault fault;
    Statement* const statement = m_statements.find(m_database, sql, fault);
    if (!statement) return isSynonymStatement(sql) ? runSynonymStatement(*this, sql) : fault;
    if ((fault = statement->bind(values))) return fault;

    const bool changesSchema = statement->kind() == StatementKind::Schema;
    if (changesSchema && (fault = commitSchema())) return fault;
    const bool wasPending = m_work.isPending();
    // What a unit of work reads must still be true when it writes: others can't write from its first look on.
    const bool holds = statement->writes() || (changesSchema ? m_schemaHeld : m_work.hasUnits());
    if (holds && (fault = hold())) return fault;
    if (statement->run(result, mostRows)) {
        m_writtenRows = statement->writes() ? sqlite3_changes(m_database) : 0;
        return {};
    }

    fault = lastFault(m_database);
    if (!wasPending) {
        m_work.rollBack();
    } else if (!m_work.isPending()) {
        m_work.lose();
        fault.text += " Everything since the last saving was undone.";
    }
    return fault;
}
