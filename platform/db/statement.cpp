/*
 * Wraps SQLite's prepared statements: a text is prepared once, then bound, stepped and reset for
 * each run. A cache keeps them by the SQL text as the caller wrote it and goes on owning what it
 * hands out. Values are bound before run(), which resets the statement at its end and so makes it
 * ready for the next values.
 */
#include "platform/db/statement.h"

#include <sqlite3.h>

namespace {

// At this number find() empties the whole cache before it adds another statement. A pointer from
// find() is therefore good only until a later call adds a text.
constexpr size_t mostStatements = 500;

Value columnValue(sqlite3_stmt* row, int column) {
    sqlite3_value* const value = sqlite3_column_value(row, column);
    switch (sqlite3_value_type(value)) {
    case SQLITE_INTEGER: return qint64(sqlite3_value_int64(value));
    case SQLITE_FLOAT: return sqlite3_value_double(value);
    case SQLITE_NULL: return {};
    }
    // The text is fetched before its length, because turning it into UTF-8 can change the number
    // of bytes. Blobs come here too and are read as text.
    const auto text = reinterpret_cast<const char*>(sqlite3_value_text(value));
    return QString::fromUtf8(text, sqlite3_value_bytes(value));
}

void bindValue(sqlite3_stmt* prepared, int place, const Value& value) {
    const auto& content = value.variant();
    if (auto text = std::get_if<QString>(&content)) {
        const QByteArray bytes = text->toUtf8();
        // SQLite has to make its own copy: `bytes` is gone at the end of this block, long before
        // the statement runs.
        sqlite3_bind_text(prepared, place, bytes, int(bytes.size()), SQLITE_TRANSIENT);
    } else if (auto whole = std::get_if<qint64>(&content)) {
        sqlite3_bind_int64(prepared, place, *whole);
    } else if (auto real = std::get_if<double>(&content)) {
        sqlite3_bind_double(prepared, place, *real);
    } else {
        sqlite3_bind_null(prepared, place);
    }
}

} // namespace

Statement::Statement(sqlite3* database, const QString& sql, SqlFault& fault) : m_kind(statementKind(sql)) {
    const QByteArray text = statementText(sql);
    const char* rest = nullptr;
    // The length counts the closing zero, which spares SQLite a copy. `rest` then points behind
    // the first statement: "select 1; select 2" leaves " select 2" and is refused, as is a text
    // with nothing but a comment, for which nothing is prepared.
    if (sqlite3_prepare_v3(database, text, int(text.size()) + 1, SQLITE_PREPARE_PERSISTENT, &m_prepared,
                           &rest) != SQLITE_OK)
        fault = lastFault(database);
    else if (!m_prepared || !QByteArray(rest).trimmed().isEmpty())
        fault = {SqlError::Other, "This is not one statement: " + sql};
    else if (m_kind == StatementKind::Control)
        fault = {SqlError::Other, "Work is stored by commit() and undone by units of work."};
}

Statement::~Statement() { sqlite3_finalize(m_prepared); }

bool Statement::writes() const {
    return m_kind == StatementKind::Plain && !sqlite3_stmt_readonly(m_prepared);
}

SqlFault Statement::bind(const Values& values) {
    // This is the highest parameter number, not how many there are: ?1 and ?3 alone need three
    // values. Surplus values are ignored.
    const int count = sqlite3_bind_parameter_count(m_prepared);
    if (count > values.size())
        return {SqlError::Other,
                QString("The statement needs %1 values, not %2.").arg(count).arg(values.size())};
    for (int i = 0; i < count; ++i) bindValue(m_prepared, i + 1, values[i]);
    return {};
}

bool Statement::run(ResultTable* result, int mostRows) {
    // The first step comes before the column names are read, because it is here that SQLite
    // prepares a statement anew after a change of the schema.
    int state = sqlite3_step(m_prepared);
    if (result) {
        readColumns();
        result->columns = m_columns;
        result->values.clear();
    }
    // With -1 for `mostRows` the two numbers don't meet and the rows are read to the end. Stopping
    // early leaves SQLITE_ROW in `state`, which counts as success below.
    for (int rows = 0; state == SQLITE_ROW && rows != mostRows; ++rows) {
        for (int i = 0; result && i < m_columns.size(); ++i)
            result->values.append(columnValue(m_prepared, i));
        state = sqlite3_step(m_prepared);
    }
    sqlite3_reset(m_prepared);
    return state == SQLITE_DONE || state == SQLITE_ROW;
}

void Statement::readColumns() {
    const int preparations = sqlite3_stmt_status(m_prepared, SQLITE_STMTSTATUS_REPREPARE, false);
    // The count starts at -1, so the first call reads the names; later ones do so only after a new
    // preparation.
    if (std::exchange(m_preparations, preparations) == preparations) return;
    m_columns.clear();
    for (int i = 0; i < sqlite3_column_count(m_prepared); ++i)
        m_columns += QString::fromUtf8(sqlite3_column_name(m_prepared, i));
}

// `fault` has to be empty on entry, or a good new statement would be thrown away. One that fails
// is erased again, so the same text is prepared afresh next time.
Statement* StatementCache::find(sqlite3* database, const QString& sql, SqlFault& fault) {
    if (auto known = m_statements.find(sql); known != m_statements.end()) return &known->second;
    if (m_statements.size() >= mostStatements) clear();
    const auto added = m_statements.try_emplace(sql, database, sql, fault).first;
    if (!fault) return &added->second;
    m_statements.erase(added);
    return nullptr;
}
