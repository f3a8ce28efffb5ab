#include "tests/support/sql.h"

#include "app/globals.h"
#include "platform/db/database.h"

#include <QFile>
#include <stdexcept>

void run(const QString& sql, const Values& values) {
    if (!tran_orcl.execute(sql, values))
        throw std::runtime_error((sql + ": " + tran_orcl.SQLErrText).toStdString());
}

QString stored(const QString& sql) {
    // All that open the same file share its pending work; a copy has none.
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
