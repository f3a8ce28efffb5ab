/*
 * Erases the school rows of a block, a year or both, and on request the block's village rows and
 * the places that are no longer named. eraseData() runs it in one unit of work: eraseRows() clears
 * table after table, then erasePlaces() has findUnnamed() list the codes and passes them to
 * deletePlace(). The rows must go first, as they would still name their places. The first failure
 * ends the walk before the commit.
 */
#include "schema/erasedata.h"

#include "platform/system/text.h"
#include "schema/deleterows.h"
#include "schema/existingtables.h"
#include "schema/stillthere.h"

#include <algorithm>

namespace {

// Takes the seven characters of the prefix as given: VEMU2K_BLOCK becomes Vemu2k_Block. SQLite
// ignores the case of table names, so the result also runs as SQL.
QString spoken(const QString& table) { return "Vemu2k_" + table.mid(7, 1) + table.mid(8).toLower(); }

/// Without a block and a year the statement has no condition after "Where" and is refused, so that no mistake
/// can empty a table.
bool eraseRows(const Erasure& what, const Table& table, const QString& code, const DatabaseJob& job) {
    const QString name = spoken(table.name);
    // Built twice, with the values for the report and with `?1` and `?2` for the run. The numbers
    // keep block and year apart when one of the two conditions is missing.
    const auto statement = [&](const QString& block, const QString& year) {
        QStringList conditions;
        if (!what.block.isEmpty()) conditions << "SubStr( " + code + ", 1, 2 ) = " + block;
        if (!what.year.isEmpty()) conditions << "Ac_Year = " + year;
        return "Delete From " + name + " Where " + conditions.join(" And ");
    };
    const QString shown = statement("'" + what.block + "'", "'" + what.year + "'");
    job.show("Erasing Data From " + quoted(name) + " Table");
    // Without a year the later forms go as well, so none is left that shows the rows.
    const QString except = what.year.isEmpty() ? QString() : exceptOnLaterForms(table);
    if (!tran_orcl.execute(statement("?1", "?2") + except, {what.block, what.year})) return job.failed(shown);
    job.say(shown + " : Ok");
    return true;
}

/// Finds the block's places of a kind that no row names, of whatever year or block. A place's own population
/// figures of the erased year don't keep it. Places that came after that year stay: its data can't have been
/// the reason for them.
bool findUnnamed(const Erasure& what, Holds kind, const Table& places, ResultTable& found) {
    const QString code = places.key.front();
    QString sql = "select " + code + " from " + places.name + " where substr(" + code + ", 1, 2) = ?1";
    if (!what.year.isEmpty()) sql += " and INITYEAR <= ?2";
    const auto exceptThose = [&](const QString& column, const QString& rows) {
        sql += " and " + code + " not in (select " + column + " from " + rows + ")";
    };
    const bool hasPopulation = kind == Holds::Village || kind == Holds::Habitation;
    const auto exceptNamedIn = [&](const Table& table) {
        // Results of former years belong to the forms that show them, and go with the last one.
        if (!table.column("AC_YEAR") || table.showsFormerYears()) return true;
        // The nulls must be left out: `not in` is never true for a list with a null in it, and one
        // blank would keep every place.
        for (const QString& column : table.holding(kind))
            exceptThose(column, table.name + " where " + column + " is not null");
        if (hasPopulation && !what.year.isEmpty())
            for (const QString& column : table.holding(Holds::AnyUnit))
                exceptThose(column, table.name + " where AC_YEAR <> ?2");
        return true;
    };
    if (!forExistingTables(exceptNamedIn)) return false;
    if (kind == Holds::Village) {
        exceptThose("substr(SCHCODE, 1, 5)", "VEMU2K_SCHOOL");
        exceptThose("substr(HABITCD, 1, 5)", "VEMU2K_HABITATION");
    }
    return tran_orcl.read(sql, {what.block, what.year}, found);
}

bool erasePlaces(const Erasure& what, const DatabaseJob& job) {
    // Schools and habitations come before villages, because findUnnamed() keeps a village while
    // either register has a code that begins with it.
    const std::pair<Holds, const char*> registers[] = {{Holds::School, "VEMU2K_SCHOOL"},
                                                       {Holds::Habitation, "VEMU2K_HABITATION"},
                                                       {Holds::Village, "VEMU2K_VILLAGE"},
                                                       {Holds::Cluster, "VEMU2K_CLUSTER"},
                                                       {Holds::Panchayat, "VEMU2K_PANCHAYAT"}};
    return std::ranges::all_of(registers, [&](const auto& each) {
        const QString action = "Delete From " + spoken(each.second) + " Where No Other Data Names It";
        job.show("Processing " + action);
        ResultTable unnamed;
        const bool deleted = findUnnamed(what, each.first, knownTable(each.second), unnamed) &&
                             std::ranges::all_of(unnamed.values, [&](const Value& code) {
                                 return deletePlace(each.first, code.text());
                             });
        if (!deleted) return job.failed(action);
        job.say(action + " : " + QString::number(unnamed.rowCount()) + " : Ok");
        return true;
    });
}

} // namespace

bool eraseData(const Erasure& what, const DatabaseJob& job) {
    const bool withPlaces = what.places && !what.block.isEmpty();
    const auto ofSchools = [&](const Table& table) {
        return !table.hasSchoolYear() || eraseRows(what, table, "SchCode", job);
    };
    const auto ofVillages = [&](const Table& table) {
        // Both columns must be in the key: a table that has villages but no year there isn't
        // touched by this step.
        const bool isVillageYear = table.key.contains("VILCODE") && table.key.contains("AC_YEAR");
        return !isVillageYear || eraseRows(what, table, "VilCode", job);
    };
    UnitOfWork unit(tran_orcl);
    QString name = what.blockName;
    // The name is checked inside the unit, before the first row goes.
    return (name.isEmpty() || isStillSame(Holds::Block, what.block, name)) && forExistingTables(ofSchools) &&
           (!withPlaces || (forExistingTables(ofVillages) && erasePlaces(what, job))) && unit.commit();
}
