/*
 * Asks the register of a kind of place about one code, with a query made from that table's own
 * name, first key column and name column.
 */
#include "schema/stillthere.h"

#include "current/globals.h"
#include "platform/db/samename.h"

bool isStillThere(Holds kind, const QString& code) {
    const Table& places = registerOf(kind);
    int found = 0;
    if (!tran_orcl.selectInto("select count(*) from " + places.name + " where " + places.key[0] + " = ?",
                              {code}, found))
        return false;
    // A failed query has returned above, so 0 here means that the row is gone.
    return found > 0 || tran_orcl.fail(SqlError::Other, "Meanwhile the place with the code " + code +
                                                            " was deleted. Nothing was saved.");
}

bool isStillSame(Holds kind, const QString& code, QString& name) {
    const Table& places = registerOf(kind);
    ResultTable now;
    if (!tran_orcl.read("select " + places.nameColumn() + " from " + places.name + " where " + places.key[0] +
                            " = ?",
                        {code}, now))
        return false;
    // A failed read returns before this with `name` untouched; only a differing name overwrites
    // it.
    if (now.values.isEmpty() || isSameName(tran_orcl, name, now.values[0])) return true;
    name = now.values[0].text();
    return false;
}

// `code` goes in as an SQL expression, such as a column of the outer query; the alias `known`
// keeps the register's key apart from it.
QString nameInRegister(Holds kind, const QString& code) {
    const Table& places = registerOf(kind);
    return "(select " + places.nameColumn() + " from " + places.name + " as known where known." +
           places.key[0] + " = " + code + ')';
}
