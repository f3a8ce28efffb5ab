/*
 * Translates the choice made in the window into the name of a grid, the arguments of its query, a
 * file name, and the SQL that makes missing rows. The rows made here must carry the same codes
 * that arguments() asks for later. By single age the district therefore goes by "0000" in both
 * places, while the grids by age group find its row by level and year, whatever its code.
 */
#include "population/gridchoice.h"

#include "current/globals.h"
#include "population/placelevels.h"
#include "schema/steps.h"

static const QString wholeDistrict = "0000";

// Mode 2 at block level gives "dw_master_dropout_b", mode 1 "dw_master_populb" without the
// underscore. The builders are entered under these results as well, so both sides change together.
QString GridChoice::gridName() const {
    if (byAge) return QString("dw_master_popdropnvrbyage") + QStringList{"", "_b", "_v", "_h"}[level];
    const QString ending = QStringList{"", "b", "v", "h"}[level];
    return populationMode(mode).grid + (mode == 1 || ending.isEmpty() ? ending : '_' + ending);
}

Values GridChoice::arguments() const {
    if (byAge) return {level == districtLevel ? wholeDistrict : place, gyear, mode, level};
    return {gyear, level, place};
}

QString GridChoice::fileName() const {
    return QString(populationMode(mode).file) + '_' + gyear + '_' + placeLevel(level).caption;
}

/// The district's code in the national list; "0000" where its name isn't there.
static QString districtCode() {
    QString code;
    const bool isListed = tran_orcl.selectInto("select DIST_CODE from VEMU2K_DISTLIST where upper(DIST_NAME) "
                                               "= (select upper(DISTNAME) from VEMU2K_DISTRICT)",
                                               {}, code);
    return isListed ? code : wholeDistrict;
}

/// SQL for the codes of all places of the level in the block or village that was chosen first.
static QString placesSql(const GridChoice& choice) {
    // The district has no register to read: the bound code itself is the only row.
    if (choice.level == districtLevel) return "select ?3 as code";
    const Table& places = registerOf(placeLevel(choice.level).kind);
    return QString("select %1 as code from %2 where ?3 is null or substr(%1, 1, length(?3)) = ?3")
        .arg(places.key[0], places.name);
}

bool makePopulationRows(const GridChoice& choice) {
    UnitOfWork unit(tran_orcl);
    QString sql, within = choice.place;
    if (choice.byAge) {
        // Goes up one level to reach the neighbours: village 05123 is cut to 05, which takes all
        // villages of that block. For blocks nothing is cut out, and all of them get rows.
        within = choice.level < 2 ? QString() : choice.place.left(placeLevel(choice.level - 1).digits);
        if (choice.level == districtLevel) within = wholeDistrict;
        // Without "where true" SQLite would read "on conflict" as the condition of a join.
        sql = "insert into VEMU2K_POPDROPBYAGE (BVHCODE, AC_YEAR, CODEID, ENTITYID, AGEID) "
              "select code, ?1, ?2, ?4, age from (" +
              placesSql(choice) + "), (select column1 as age from (values (" + steps("4-18").join("), (") +
              "))) where true on conflict do nothing";
    } else {
        if (choice.level == districtLevel) within = districtCode();
        const QString table = populationMode(choice.mode).table;
        // For the district any row of the year is enough, even one under another code. "on
        // conflict" alone would let a second one in once districtCode() gives a different result.
        sql = "insert into " + table + " (BVHCODE, AC_YEAR, CODEID) select code, ?1, ?2 from (" +
              placesSql(choice) + ") where " +
              (choice.level == districtLevel
                   ? "not exists (select 1 from " + table + " where CODEID = 0 and AC_YEAR = ?1)"
                   : QString("true")) +
              " on conflict do nothing";
    }
    return tran_orcl.execute(sql, {gyear, choice.level, within, choice.mode}) && unit.commit();
}
