/*
 * Works out the next codes in a village or block and moves schools or whole villages to them.
 * Codes are nested: two characters for the block, five for the village, seven for the school. Both
 * moves change the yearly records under the old code first, then let giveNewCodes() rename them,
 * and end with beginWithItsSchools() for the new block. The steps are chained with &&, so the
 * first failure skips the rest, commit() included.
 */
#include "mapping/moves.h"

#include "current/globals.h"
#include "schema/deleterows.h"
#include "schema/existingtables.h"
#include "schema/newcodes.h"

/// The columns for the units to which a school belongs in a year, beside its village.
static const QStringList places{"CLCODE", "PNCHCD", "EDUBLKCD", "HABITCD", "ACONSTCD", "MUNICIPALCD", "CITY"};
// ?1 can be a school or a village, since the range takes all codes that begin with it. Statements
// that append this text must number their own parameters from ?3.
static const QString ofSchoolsAndYear =
    " where SCHCODE >= ?1 and SCHCODE < ?1 || '~' and (?2 is null or AC_YEAR = ?2)";

// Compares as many leading characters as `place` has, so it serves the schools of a village and
// the villages of a block alike.
static QString highestCode(const QString& column, const QString& table, const QString& place) {
    QString code;
    tran_orcl.selectInto("select max(" + column + ") from " + table + " where substr(" + column +
                             ", 1, length(?1)) = ?1",
                         {place}, code);
    return code;
}

// Counts on from the highest code and leaves gaps below it unused. For 0701207 in village 07012, 7
// + 1 is padded to 08 and gives 0701208. An empty `highest` counts as 0, so the first code ends in
// 01. After 0701299 comes 100, which rightJustified() does not shorten; its three digits fail the
// size test.
static QString nextCode(const QString& highest, const QString& place, int digits) {
    const QString next = QString::number(highest.mid(place.size()).toInt() + 1).rightJustified(digits, '0');
    if (next.size() == digits) return place + next;
    tran_orcl.fail(SqlError::Other, "The code " + highest + " is in use, and none comes after it.");
    return {};
}

QString nextSchoolCode(const QString& village) {
    return nextCode(highestCode("SCHCODE", "VEMU2K_SCHOOL", village), village, 2);
}

QString nextVillageCode(const QString& block) {
    return nextCode(highestCode("VILCODE", "VEMU2K_VILLAGE", block), block, 3);
}

/// The dialog's list still has the codes of schools and villages that have moved since.
bool isGone() {
    return tran_orcl.fail(SqlError::NoRow,
                          "Nothing has this code in the chosen year. Please list the schools again.");
}

// The new code also supplies the village and SCD: 0701208 gives 07012 and 08. If the old row or
// the new village is missing, the insert succeeds with no row, so the row count has to be checked.
static bool enterSchool(const QString& from, const QString& to) {
    return tran_orcl.execute("insert into VEMU2K_SCHOOL (SCHCODE, VILCODE, SCD, SCHNAME, INITYEAR, CHK_BIT, "
                             "SCHVAR1, SCHVAR2, SCHVAR3, SCHVAR4, SCHVAR5) "
                             "select ?2, substr(?2, 1, 5), substr(?2, 6), SCHNAME, INITYEAR, CHK_BIT, "
                             "SCHVAR1, SCHVAR2, SCHVAR3, SCHVAR4, SCHVAR5 "
                             "from VEMU2K_SCHOOL where SCHCODE = ?1 "
                             "and exists (select 1 from VEMU2K_VILLAGE where VILCODE = substr(?2, 1, 5))",
                             {from, to}) &&
           (tran_orcl.SQLNRows == 1 ||
            tran_orcl.fail(SqlError::NoRow, "The school or its new village is no longer there."));
}

/// Every year's form shows the board results of the years before, too. A school that has two codes, each with
/// the forms of some years, needs all results under both.
static bool shareFormerYears(const QString& one, const QString& other) {
    return forExistingTables([&](const Table& table) {
        if (!table.showsFormerYears()) return true;
        QStringList columns, values;
        for (const TableColumn& column : table.columns) {
            columns << column.name;
            // Swaps the two codes, so one statement copies in both directions. A row that the
            // other code already has stays as it is.
            values << (column.holds == Holds::School ? "iif(SCHCODE = ?1, ?2, ?1)" : column.name);
        }
        return tran_orcl.execute("insert into " + table.name + " (" + columns.join(", ") + ") select " +
                                     values.join(", ") + " from " + table.name +
                                     " where SCHCODE in (?1, ?2) on conflict do nothing",
                                 {one, other});
    });
}

Moved moveSchool(const QString& from, const QString& to, const QString& year, Values& placesThere) {
    // Read before the school is entered, or its own new code could be the highest.
    const QString neighbour = highestCode("SCHCODE", "VEMU2K_SCHOOL", to.left(5));
    UnitOfWork unit(tran_orcl);
    if (!emptyFreeCode(Holds::School, to) || !enterSchool(from, to)) return Moved::NotInserted;

    ResultTable there;
    // Exactly one record is taken over. With none, or with several as an empty year can give,
    // `placesThere` keeps the values it came with.
    if (tran_orcl.read("select " + places.join(", ") + " from VEMU2K_MASTER" + ofSchoolsAndYear,
                       {neighbour, year}, there) &&
        there.rowCount() == 1)
        placesThere = there.values;
    // The first school may come with an empty list. Each of the seven columns needs a value, for
    // the parameters from CLCODE = ?3 to CITY = ?9.
    placesThere.resize(places.size());
    QStringList changes;
    for (const QString& place : places) changes << place + " = ?" + QString::number(changes.size() + 3);
    const QString change = "update VEMU2K_MASTER set " + changes.join(", ") + ofSchoolsAndYear;
    // The update searches by the old code, so it must precede giveNewCodes(). The old register row
    // goes only when all years move. For a single year both codes remain, and shareFormerYears()
    // runs once the records of that year have the new code.
    const bool moved =
        tran_orcl.execute(change, Values{from, year} + placesThere) && (tran_orcl.SQLNRows > 0 || isGone()) &&
        (!year.isEmpty() || tran_orcl.execute("delete from VEMU2K_SCHOOL where SCHCODE = ?", {from})) &&
        giveNewCodes({{Holds::School, from, to}}, year) && (year.isEmpty() || shareFormerYears(from, to)) &&
        beginWithItsSchools(to.left(2)) && unit.commit();
    return moved ? Moved::Yes : Moved::NotUpdated;
}

bool moveVillage(const QString& from, const QString& to, const QString& year) {
    int villages = 0;
    // Asked beforehand, because the updates below would succeed without finding a row.
    tran_orcl.selectInto("select count(*) from VEMU2K_VILLAGE where VILCODE = ?", {from}, villages);
    if (villages == 0) return isGone();
    UnitOfWork unit(tran_orcl);
    // The join turns CLCODE and PNCHCD into `CLCODE = null, PNCHCD = null`. An empty `ofYear`
    // clears all years. It finds the schools by the old village code, so it has to run before
    // giveNewCodes().
    const auto clear = [&](const QStringList& columns, const QString& ofYear) {
        return tran_orcl.execute("update VEMU2K_MASTER set " + columns.join(" = null, ") + " = null" +
                                     ofSchoolsAndYear,
                                 {from, ofYear});
    };
    // Clusters and panchayats belong to the former block.
    return clear(places, year) && clear({"CLCODE", "PNCHCD"}, {}) &&
           tran_orcl.execute("update VEMU2K_VILMASTER set CL_CODE = null where VILCODE = ?", {from}) &&
           giveNewCodes({{Holds::Village, from, to}}) && beginWithItsSchools(to.left(2)) && unit.commit();
}

// Years can only go down: a village from 2010 whose first school is from 2008 becomes 2008, while
// one from 2005 stays. The block's own year is among those compared, so it cannot rise either. The
// block's row is updated even if its year stays the same, so a count other than 1 means that it is
// missing.
bool beginWithItsSchools(const QString& block) {
    return tran_orcl.execute("update VEMU2K_VILLAGE set INITYEAR = first from "
                             "(select substr(SCHCODE, 1, 5) as village, min(INITYEAR) as first "
                             "from VEMU2K_SCHOOL where substr(SCHCODE, 1, 2) = ?1 group by 1) "
                             "where VILCODE = village and INITYEAR > first",
                             {block}) &&
           tran_orcl.execute("update VEMU2K_BLOCK set INITYEAR = (select min(INITYEAR) from ("
                             "select INITYEAR from VEMU2K_SCHOOL where substr(SCHCODE, 1, 2) = ?1 "
                             "union all select INITYEAR from VEMU2K_VILLAGE where substr(VILCODE, 1, 2) = ?1 "
                             "union all select INITYEAR from VEMU2K_BLOCK where BLKCD = ?1)) "
                             "where BLKCD = ?1",
                             {block}) &&
           (tran_orcl.SQLNRows == 1 || tran_orcl.fail(SqlError::NoRow, "Block " + block + " is gone."));
}
