#include "exchange/tablesof.h"

QStringList tablesOf(Transaction& transaction, const QString& schema) {
    ResultTable found;
    // Views and virtual tables have no root page. The underscore is escaped because it stands for
    // any character in "like": a plain 'vemu_%' would also leave out VEMU2K_SCHOOL.
    transaction.read("select name from " + schema +
                         ".sqlite_schema where type = 'table' and rootpage > 0 "
                         "and lower(name) not like 'sqlite!_%' escape '!' "
                         "and lower(name) not like 'vemu!_%' escape '!' order by 1",
                     {}, found);
    QStringList names;
    for (const Value& name : found.values) names << name.text();
    return names;
}

QStringList columnNames(Transaction& transaction, const QString& table, const QString& schema) {
    ResultTable found;
    transaction.read("pragma " + schema + ".table_info(" + quotedName(table) + ')', {}, found);
    QStringList names;
    // In the answer of table_info, column 0 is the number and column 1 the name.
    for (int row = 0; row < found.rowCount(); row++) names << found.at(row, 1).text();
    return names;
}

// A quote inside the name is doubled: a"b becomes "a""b".
QString quotedName(QString name) { return u'"' + name.replace(u'"', "\"\"") + u'"'; }

QString damageOf(Transaction& transaction, const QString& schema) {
    ResultTable found;
    // Without this, integrity_check would also report rows that break a check constraint. The
    // setting stays on for the connection; readDump turns it off again when it detaches the dump.
    if (!transaction.execute("pragma ignore_check_constraints = on") ||
        !transaction.read("pragma " + schema + ".integrity_check", {}, found))
        return transaction.SQLErrText;
    const QString result = found.values.value(0).text();
    return result == "ok" ? QString() : "The file is damaged: " + result;
}
