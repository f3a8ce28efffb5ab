#pragma once

#include "platform/db/fault.h"
#include "platform/db/statementtext.h"

#include <unordered_map>

struct sqlite3_stmt;

/// A statement ready to run, again and again with other values.
class Statement {
public:
    Statement(sqlite3* database, const QString& sql, SqlFault& fault);
    ~Statement();
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    StatementKind kind() const { return m_kind; }
    bool writes() const;

    SqlFault bind(const Values& values);
    /// Runs the statement to its end, or until it has given `mostRows`.
    bool run(ResultTable* result, int mostRows);

private:
    void readColumns();

    sqlite3_stmt* m_prepared = nullptr;
    StatementKind m_kind;
    QStringList m_columns;
    int m_preparations = -1; ///< SQLite prepares anew when tables change: the columns may be others
};

/// The statements of a connection by their text.
class StatementCache {
public:
    Statement* find(sqlite3* database, const QString& sql, SqlFault& fault);
    void clear() { m_statements.clear(); }

private:
    std::unordered_map<QString, Statement> m_statements;
};
