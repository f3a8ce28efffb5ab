#include "tests/support/sql.h"

#include "current/globals.h"
#include "platform/db/database.h"

#include <QFile>
#include <sqlite3.h>
#include <stdexcept>

void run(const QString& sql, const Values& values) {
    if (!tran_orcl.execute(sql, values))
        throw std::runtime_error((sql + ": " + tran_orcl.SQLErrText).toStdString());
}

QString stored(const QString& sql) {
    // All logins of this program to one file share its pending work. A copy of the file has none.
    const QString file = databaseFile("census"), copy = file + ".copy";
    for (const char* part : {"", "-wal"}) {
        QFile::remove(copy + part);
        QFile::copy(file + part, copy + part);
    }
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
