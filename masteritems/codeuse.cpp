/*
 * Builds and runs the SQL that counts the rows holding a code, looks for it in other years and
 * takes it out of the current one. The functions share the conditions made by matching, where ?1
 * is the code and ?2 the year, so the values must be passed in that order. Uses marked Untouched
 * are skipped throughout.
 */
#include "masteritems/codeuse.h"

#include "current/globals.h"

#include <QStringList>

static QString matching(const CodeUse& use, bool ofYear) {
    return use.column + " = ?1" + (use.among.isEmpty() ? "" : " and " + use.among) +
           (ofYear ? " and AC_YEAR = ?2" : "");
}

int countUses(const CodeUses& uses, const Value& code) {
    // Joined with "or" in one query, so a row counts once even if it holds the code in two
    // columns, such as MEDINSTR1 and MEDINSTR2.
    QStringList conditions;
    for (const CodeUse& use : uses)
        if (use.deletion != CodeUse::Untouched && use.table == uses.front().table)
            conditions << '(' + matching(use, use.deletion == CodeUse::RowsGo) + ')';
    // Also keeps uses.front() below from being reached with an empty list.
    if (conditions.isEmpty()) return 0;
    int rows = 0;
    const QString query = "select count(*) from " + uses.front().table + " where " + conditions.join(" or ");
    return tran_orcl.selectInto(query, {code, gyear}, rows) ? rows : -1;
}

QString keptByOtherYears(const CodeUses& uses, const Value& code) {
    QStringList places;
    for (const CodeUse& use : uses)
        if (use.deletion != CodeUse::Untouched)
            places << "exists (select 1 from " + use.table + " where " + matching(use, false) +
                          " and AC_YEAR <> ?2)";
    int isKept = 0;
    if (!places.isEmpty()) tran_orcl.selectInto("select " + places.join(" or "), {code, gyear}, isKept);
    return isKept ? "\r\rOther years than " + gyear + " keep the code " + code.text() +
                        ", which then has no name."
                  : QString();
}

bool detachCode(const CodeUses& uses, const Value& code) {
    for (const CodeUse& use : uses) {
        if (use.deletion == CodeUse::Untouched) continue;
        const QString change = use.deletion == CodeUse::RowsGo
                                   ? "delete from " + use.table
                                   : "update " + use.table + " set " + use.column + " = ?3";
        if (!tran_orcl.execute(change + " where " + matching(use, true), {code, gyear, use.instead}))
            return false;
    }
    return true;
}
