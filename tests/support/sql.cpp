#include "tests/support/sql.h"

#include "current/globals.h"
#include "platform/db/database.h"

#include <sqlite3.h>
#include <stdexcept>

void run(const QString& sql, const Values& values) {
    if (!tran_orcl.execute(sql, values))
        throw std::runtime_error((sql + ": " + tran_orcl.SQLErrText).toStdString());
}

/// SQLite has to make the copy: a program that closes the file itself loses all the locks that it has there,
/// and another one would take the database for abandoned.
static void copyDatabase(const QString& file, const QString& copy) {
    removeDatabase(copy);
    sqlite3 *from = nullptr, *to = nullptr;
    sqlite3_open(file.toUtf8(), &from);
    sqlite3_open(copy.toUtf8(), &to);
    if (sqlite3_backup* work = sqlite3_backup_init(to, "main", from, "main")) {
        sqlite3_backup_step(work, -1);
        sqlite3_backup_finish(work);
    }
    sqlite3_close(to);
    sqlite3_close(from);
}

QString stored(const QString& sql) {
    // All logins of this program to one file share its pending work. A copy of the file has none.
    const QString copy = databaseFile("census") + ".copy";
    copyDatabase(databaseFile("census"), copy);
    Transaction other;
    ResultTable rows;
    if (!other.connectFile(copy) || !other.read(sql, {}, rows)) return other.SQLErrText;
    QStringList texts;
    for (const Value& value : rows.values) texts << value.text();
    return texts.join(' ');
}

QString found(const QString& sql, const Values& values) {
    ResultTable rows;
    if (!tran_orcl.read(sql, values, rows)) return tran_orcl.SQLErrText;
    QStringList texts;
    for (const Value& value : rows.values) texts << nvl(value, "null").text();
    return texts.join(' ');
}

OtherWriter::OtherWriter() {
    sqlite3_open(databaseFile("census").toUtf8(), &m_database);
    if (sqlite3_exec(m_database, "begin immediate", nullptr, nullptr, nullptr) == SQLITE_OK) return;
    const std::string fault = sqlite3_errmsg(m_database);
    sqlite3_close(m_database);
    throw std::runtime_error(fault);
}

OtherWriter::~OtherWriter() { sqlite3_close(m_database); }

void OtherWriter::store(const char* sql) {
    for (const char* statement : {sql, "commit"})
        if (sqlite3_exec(m_database, statement, nullptr, nullptr, nullptr) != SQLITE_OK)
            throw std::runtime_error(sqlite3_errmsg(m_database));
}
