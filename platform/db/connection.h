#pragma once

#include "platform/db/pendingwork.h"
#include "platform/db/statement.h"

#include <QElapsedTimer>

/// How long a statement waits while another program writes. Once one has waited in vain, those that follow at
/// once don't: a command with hundreds of statements ends as soon as one with a single statement.
struct LockWait {
    static constexpr int longest = 5000; ///< in milliseconds
    int waited = 0;
    QElapsedTimer inVain; ///< runs since the last wait in vain
    bool again(int tries);
};

/// Has `tick` called many times a second while statements run. It must not use a database.
void whileStatementsRun(void (*tick)());

/// An open database file, shared by everything that names the file.
class Connection {
public:
    /// Opens a file, or gives null. It never creates one; an empty file is an empty database.
    static std::shared_ptr<Connection> open(const QString& file, SqlFault& fault);
    static bool isOpen(const QString& file);
    ~Connection();
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    SqlFault hold(); ///< keeps other programs from writing until the pending work ends
    /// Runs a statement to its end, or until it has given `mostRows`. When it fails, it alone is undone.
    SqlFault run(const QString& sql, const Values& values, ResultTable* result = nullptr, int mostRows = -1);
    int writtenRows() const { return m_writtenRows; } ///< by the last statement
    SqlFault commit() { return m_work.commit(); }
    PendingWork& work() { return m_work; }

    /// While the schema is held, changes of it are pending like other statements, and a table can take the
    /// name of one that views read. Otherwise they commit what is pending, before and after.
    void setSchemaHeld(bool held);
    SqlFault commitSchema() { return m_schemaHeld ? SqlFault() : m_work.commit(); }

private:
    Connection(const QString& file, sqlite3* database)
        : m_file(file), m_database(database), m_work(database) {}
    bool leaveLostFile();

    QString m_file;
    sqlite3* m_database;
    LockWait m_wait;
    StatementCache m_statements;
    PendingWork m_work;
    int m_writtenRows = 0;
    bool m_schemaHeld = false;
};
