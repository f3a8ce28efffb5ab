/*
 * Deletes places and school years from the tables that the database has, asking the catalogue
 * which columns hold a kind of code. deletePlace() first lets deleteParts() remove what lies
 * inside the place, which calls deletePlace() again for habitations, clusters and panchayats, and
 * then has takeOut() clear the columns. countUses() and dependantsOf() only read, for the decision
 * and the question before a deletion. The deletions hand a failure upwards as false, so that the
 * outer unit of work isn't kept.
 */
#include "schema/deleterows.h"

#include "current/globals.h"
#include "schema/existingtables.h"

#include <algorithm>

// Reaches the row being deleted through the table's own name, so the statement in front mustn't
// give the table an alias. A school's row of 2008 stays while VEMU2K_MASTER has a record of the
// school for 2009.
QString exceptOnLaterForms(const Table& table) {
    if (!table.showsFormerYears()) return {};
    return " and not exists (select 1 from VEMU2K_MASTER as later where later.SCHCODE = " + table.name +
           ".SCHCODE and later.AC_YEAR > " + table.name + ".AC_YEAR)";
}

/// Removes a code from a column. Where the column is part of the key, its whole rows go.
static bool takeOut(const Table& table, const QString& column, const QString& code,
                    const QString& year = {}) {
    const QString where = " where " + column + " = ?1" +
                          (year.isEmpty() ? "" : " and AC_YEAR = ?2" + exceptOnLaterForms(table));
    if (table.key.contains(column))
        return tran_orcl.execute("delete from " + table.name + where, {code, year});
    if (table.knownColumn(column).required) return true;
    return tran_orcl.execute("update " + table.name + " set " + column + " = null" + where, {code, year});
}

QString lastYearTakesSchool(int years) {
    return years == 1 ? "\r\rIt is the school's last year: the school leaves the register, too." : "";
}

bool deleteSchoolYear(const QString& schcode, const QString& year) {
    UnitOfWork unit(tran_orcl);
    const auto takeOutYear = [&](const Table& table) {
        return std::ranges::all_of(table.holding(Holds::School), [&](const QString& column) {
            return !table.column("AC_YEAR") || takeOut(table, column, schcode, year);
        });
    };
    // The years are counted after the deletion, within the same unit: 0 left means that this was
    // the last one, and the school itself goes. A count of -1 fails the whole step.
    if (!forExistingTables(takeOutYear)) return false;
    const int years = countUses(Holds::School, schcode);
    return years >= 0 && (years > 0 || deletePlace(Holds::School, schcode)) && unit.keep();
}

// Compares as many characters as the code has: block 07 finds village 07123, but not 10707.
static QString beginsWith(const QString& column) {
    return " where substr(" + column + ", 1, length(?1)) = ?1";
}

// VEMU2K_MASTER has records by year, so schools are counted distinct: one school with records of
// three years is 1. For a block or a village the first statement is replaced by a count in a
// register.
int countUses(Holds kind, const QString& code) {
    const QString counted = kind == Holds::School ? "AC_YEAR" : "SCHCODE";
    QString uses = "select count(distinct " + counted + ") from VEMU2K_MASTER where " +
                   knownTable("VEMU2K_MASTER").holding(kind).value(0) + " = ?1";
    if (kind == Holds::Block) uses = "select count(*) from VEMU2K_VILLAGE" + beginsWith("VILCODE");
    if (kind == Holds::Village) uses = "select count(*) from VEMU2K_SCHOOL" + beginsWith("SCHCODE");
    int number = -1;
    tran_orcl.selectInto(uses, {code}, number);
    return number;
}

// The kinds whose code is also looked for in columns that can hold any unit. takeOut() compares
// only the code there, so a cluster with the same code as a village would otherwise take that
// village's figures along.
static bool hasPopulation(Holds kind) {
    return kind == Holds::District || kind == Holds::Block || kind == Holds::Village ||
           kind == Holds::Habitation;
}

/// In how many years somebody has typed figures of the place itself: its children, a village's data.
static int yearsWithFigures(Holds kind, const QString& code) {
    // Makes one select for each place column and counts the years over their union: 2008 in two
    // tables and 2009 in one give 2.
    QStringList typed;
    forExistingTables([&](const Table& table) {
        const QStringList counts = table.holding(Holds::Count);
        if (counts.isEmpty() || table.hasSchoolYear() || !table.column("AC_YEAR")) return true;
        // In SQL a number counts as true unless it is 0, and null isn't true, so a row with
        // nothing but zeros and blanks doesn't count as typed.
        for (const QString& place : table.holding(kind) + table.holding(Holds::AnyUnit))
            typed << "select AC_YEAR from " + table.name + " where " + place + " = ?1 and (" +
                         counts.join(" or ") + ')';
        return true;
    });
    int years = 0;
    tran_orcl.selectInto("select count(distinct AC_YEAR) from (" + typed.join(" union all ") + ')', {code},
                         years);
    return years;
}

Dependants dependantsOf(Holds kind, const QString& code) {
    static const struct {
        Holds kind;
        const char *what, *from, *loses = "";
    } counted[] = {
        {Holds::Block, "cluster(s)", "VEMU2K_CLUSTER where substr(CL_CODE, 1, 2) = ?"},
        {Holds::Block, "panchayat(s)", "VEMU2K_PANCHAYAT where substr(PNCHCD, 1, 2) = ?"},
        {Holds::Block, "bank(s)", "VEMU2K_BANKMASTER where BLKCD = ?"},
        {Holds::Village, "habitation(s)", "VEMU2K_HABITATION where substr(HABITCD, 1, 5) = ?"},
        {Holds::Village, "school(s)",
         "(select distinct SCHCODE from VEMU2K_MASTER where substr(HABITCD, 1, 5) = ?)", "their habitation"},
        {Holds::Habitation, "school(s)", "(select distinct SCHCODE from VEMU2K_MASTER where HABITCD = ?)",
         "it"},
    };
    Dependants found;
    for (const auto& each : counted) {
        int number = 0;
        if (each.kind == kind &&
            tran_orcl.selectInto(QString("select count(*) from ") + each.from, {code}, number) && number > 0)
            found.append({each.what, number, each.loses});
    }
    if (const int years = hasPopulation(kind) ? yearsWithFigures(kind, code) : 0)
        found.append({"year(s) of figures typed for it", years});
    return found;
}

// Fewer than the user agreed to is fine: 3 known and 2 now pass, 3 known and 4 now don't. A count
// of -1 returns before fail(), so that no new message takes the place of the count's own error.
bool isStillTrue(int known, int now) {
    if (now < 0) return false;
    return now <= known ||
           tran_orcl.fail(SqlError::Other, "Meanwhile more data has come to it than the question spoke of. "
                                           "Nothing was deleted: please look again.");
}

bool isStillTrue(const Dependants& known, const Dependants& now) {
    for (const Dependant& each : now) {
        // Matched by its text. One that the question didn't mention counts as 0 known, so a single
        // new one stops the deletion.
        const auto before = std::ranges::find(known, each.what, &Dependant::what);
        if (!isStillTrue(before == known.end() ? 0 : before->number, each.number)) return false;
    }
    return true;
}

/// Deletes the places of a kind whose codes begin with `code`, except those that a school still names.
static bool deletePlacesUnder(const QString& code, Holds kind) {
    const Table& places = registerOf(kind);
    ResultTable found;
    if (!tran_orcl.read("select " + places.key[0] + " from " + places.name + beginsWith(places.key[0]),
                        {code}, found))
        return false;
    for (const Value& place : found.values) {
        // Habitations go even when a school names them, and the school loses the name. A cluster
        // or panchayat with uses is passed over and stays.
        const int uses = kind == Holds::Habitation ? 0 : countUses(kind, place.text());
        if (uses < 0 || (uses == 0 && !deletePlace(kind, place.text()))) return false;
    }
    return true;
}

/// Deletes what the tables have of a village's schools and habitations that the registers no longer know. Who
/// has a record of any year is still a school.
static bool deleteFormerParts(const QString& village) {
    return forExistingTables([&](const Table& table) {
        const bool isPopulation = !table.holding(Holds::AnyUnit).isEmpty();
        if (!isPopulation && !table.hasSchoolYear()) return true;
        const QString code = isPopulation ? "BVHCODE" : "SCHCODE";
        // `~` sorts after digits and letters, so the range from 07123 up to 07123~ takes in that
        // code itself and the longer ones that begin with it.
        return tran_orcl.execute(
            "delete from " + table.name + " where " + code + " >= ?1 and " + code + " < ?1 || '~'" +
                (isPopulation ? "" : " and SCHCODE not in (select SCHCODE from VEMU2K_MASTER)"),
            {village});
    });
}

static bool deleteParts(Holds kind, const QString& code) {
    if (kind == Holds::Village) return deletePlacesUnder(code, Holds::Habitation) && deleteFormerParts(code);
    if (kind != Holds::Block) return true;
    return deletePlacesUnder(code, Holds::Cluster) && deletePlacesUnder(code, Holds::Panchayat) &&
           tran_orcl.execute("delete from VEMU2K_BRANCHMASTER where BLKCD = ?", {code});
}

bool deletePlace(Holds kind, const QString& code) {
    UnitOfWork unit(tran_orcl);
    // In the place's own register the code is the key, so takeOut() deletes the row there, while a
    // record that only names the place gets null.
    const auto takeOutPlace = [&](const Table& table) {
        const QStringList population = hasPopulation(kind) ? table.holding(Holds::AnyUnit) : QStringList();
        return std::ranges::all_of(table.holding(kind) + population,
                                   [&](const QString& column) { return takeOut(table, column, code); });
    };
    return deleteParts(kind, code) && forExistingTables(takeOutPlace) && unit.keep();
}

bool emptyFreeCode(Holds kind, const QString& code) {
    const Table& places = registerOf(kind);
    const int uses = countUses(kind, code);
    int known = 0;
    // Deletes only when both counts are 0. A code in use gives true with nothing done; false means
    // that a count or the deletion failed.
    return uses >= 0 &&
           tran_orcl.selectInto("select (select count(*) from " + places.name + " where " + places.key[0] +
                                    " = ?1) + "
                                    "(select count(*) from VEMU2K_MASTER where " +
                                    knownTable("VEMU2K_MASTER").holding(kind).value(0) + " = ?1)",
                                {code}, known) &&
           (uses + known > 0 || deletePlace(kind, code));
}
