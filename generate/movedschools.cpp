#include "generate/movedschools.h"

#include "current/globals.h"
#include "schema/catalogue.h"

#include <QSet>

/// Counts in SQL how many particulars two records share. Zeros tell nothing: each new year begins with many.
static QString likeness(const QString& one, const QString& other) {
    QStringList same;
    for (const TableColumn& column : knownTable("VEMU2K_MASTER").columns)
        if (column.holds == Holds::Other || column.holds == Holds::Count)
            same << QString("((%1.%3 = %2.%3 and %1.%3 <> 0) is true)").arg(one, other, column.name);
    return same.join(" + ");
}

/// A move for one year enters the school a second time in the register, with its name and first year. Two
/// codes that both have a record of some year are two schools. Of equal ones, the moved one was working, in a
/// block that has been carried: only there it had a record to move. The cross joins keep the order: there are
/// few newcomers.
static QString movedSql() {
    return "with newcomer as materialized (select SCHCODE, SCHNAME, INITYEAR from VEMU2K_SCHOOL as school "
           "where exists (select 1 from VEMU2K_MASTER where SCHCODE = school.SCHCODE and AC_YEAR = ?2) "
           "and not exists (select 1 from VEMU2K_MASTER where SCHCODE = school.SCHCODE and AC_YEAR = ?1)), "
           "carried(block) as materialized (select distinct substr(SCHCODE, 1, 2) from VEMU2K_MASTER as one "
           "join VEMU2K_MASTER as other using (SCHCODE) where one.AC_YEAR = ?1 and other.AC_YEAR = ?2) "
           "select old.SCHCODE, new.SCHCODE from newcomer "
           "cross join VEMU2K_SCHOOL as school using (SCHNAME, INITYEAR) "
           "cross join VEMU2K_MASTER as old on old.SCHCODE = school.SCHCODE and old.AC_YEAR = ?1 "
           "cross join VEMU2K_MASTER as new on new.SCHCODE = newcomer.SCHCODE and new.AC_YEAR = ?2 "
           "where not exists (select 1 from VEMU2K_MASTER as one join VEMU2K_MASTER as other using (AC_YEAR) "
           "where one.SCHCODE = old.SCHCODE and other.SCHCODE = new.SCHCODE) "
           "order by " +
           likeness("old", "new") +
           " desc, nvl(old.SCHSTATUS, 0), substr(old.SCHCODE, 1, 2) in carried desc, old.SCHCODE, "
           "new.SCHCODE";
}

bool findMovedSchools(const QString& before, const QString& year, MovedSchools& moved) {
    static const QString sql = movedSql();
    ResultTable pairs;
    if (!tran_orcl.read(sql, {before, year}, pairs)) return false;
    // Many schools share their name. Each newcomer is one of them alone: the one that it resembles most.
    QSet<QString> taken;
    for (int i = 0; i < pairs.rowCount(); ++i) {
        const QString from = pairs.at(i, 0).text(), to = pairs.at(i, 1).text();
        if (moved.contains(from) || taken.contains(to)) continue;
        moved[from] = to;
        taken << to;
    }
    return true;
}
