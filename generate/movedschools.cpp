#include "generate/movedschools.h"

#include "current/globals.h"

#include <QSet>

/// A move for one year enters the school a second time in the register, with its first year. Since then it
/// may have got another name, under one of the codes or in one of the records. Other schools can have the
/// same name and first year: they were established in another year or, where a record doesn't tell that,
/// their block still waits to be carried.
static const char* const movedSql =
    "with single as materialized (select SCHCODE, AC_YEAR, INITYEAR, trim(school.SCHNAME) as registered, "
    "trim(record.SCHNAME) as recorded, nvl(YEARESTD, 0) as established, nvl(SCHSTATUS, 0) as closed "
    "from VEMU2K_MASTER as record join VEMU2K_SCHOOL as school using (SCHCODE) where AC_YEAR in (?1, ?2) "
    "and not exists (select 1 from VEMU2K_MASTER where SCHCODE = record.SCHCODE "
    "and AC_YEAR = iif(record.AC_YEAR = ?1, ?2, ?1))), "
    "named as materialized (select *, registered as name from single union select *, recorded from single), "
    "blocks(block, schools, carried) as materialized (select substr(SCHCODE, 1, 2), count(*), "
    "sum(SCHCODE in (select SCHCODE from VEMU2K_MASTER where AC_YEAR = ?2)) "
    "from VEMU2K_MASTER where AC_YEAR = ?1 group by 1) "
    "select distinct old.SCHCODE, new.SCHCODE, old.closed, carried > 0 as isCarried, "
    "old.established <> 0 and new.established <> 0 as isDated "
    "from named as new cross join named as old using (INITYEAR, name) "
    "join blocks on block = substr(old.SCHCODE, 1, 2) "
    "where new.AC_YEAR = ?2 and old.AC_YEAR = ?1 "
    "and iif(isDated, old.established = new.established, isCarried or schools = 1) "
    "and not exists (select 1 from VEMU2K_MASTER as one join VEMU2K_MASTER as other using (AC_YEAR) "
    "where one.SCHCODE = old.SCHCODE and other.SCHCODE = new.SCHCODE) "
    "order by isDated desc, old.closed, isCarried desc, 1, 2";

bool findMovedSchools(const QString& before, const QString& year, MovedSchools& moved) {
    ResultTable pairs;
    if (!tran_orcl.read(movedSql, {before, year}, pairs)) return false;
    // Many schools share their name. Each newcomer is one of them alone.
    QSet<QString> taken;
    for (int i = 0; i < pairs.rowCount(); ++i) {
        const QString from = pairs.at(i, 0).text(), to = pairs.at(i, 1).text();
        if (moved.contains(from) || taken.contains(to)) continue;
        moved[from] = to;
        taken << to;
    }
    return true;
}
