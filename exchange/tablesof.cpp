#include "exchange/tablesof.h"

static QStringList texts(Transaction& transaction, const QString& query, const Values& values) {
    ResultTable found;
    QStringList texts;
    transaction.read(query, values, found);
    for (const Value& value : found.values) texts << value.text();
    return texts;
}

QStringList tablesOf(Transaction& transaction, const QString& schema) {
    return texts(transaction,
                 "select name from pragma_table_list where schema = ? and type = 'table' "
                 "and name not like 'sqlite!_%' escape '!' and name not like 'vemu!_%' escape '!' order by 1",
                 {schema});
}

QStringList columnNames(Transaction& transaction, const QString& table, const QString& schema) {
    return texts(transaction, "select name from pragma_table_info(?, ?) order by cid", {table, schema});
}

QString quotedName(QString name) { return u'"' + name.replace(u'"', "\"\"") + u'"'; }

QString damageOf(Transaction& transaction, const QString& schema) {
    ResultTable found;
    if (!transaction.execute("pragma ignore_check_constraints = on") ||
        !transaction.read("pragma " + schema + ".integrity_check", {}, found))
        return transaction.SQLErrText;
    const QString result = found.values.value(0).text();
    return result == "ok" ? QString() : "The file is damaged: " + result;
}
