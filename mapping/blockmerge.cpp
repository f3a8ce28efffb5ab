/*
 * Works out and stores the merge of one block into another. of() reads names and village codes,
 * plan() derives the new village codes from them, and obstacle() checks that these are free and
 * cover the schools. store() reads and checks again inside its unit of work before it writes, and
 * refuses if the villages differ from those the user saw. Clusters, panchayats and banks get their
 * codes from findCodes(), which keeps a unit's number where it can.
 */
#include "mapping/blockmerge.h"

#include "current/globals.h"
#include "mapping/moves.h"
#include "schema/existingtables.h"
#include "schema/newcodes.h"
#include "schema/stillthere.h"

#include <cmath>
#include <QSet>

namespace {

// The last three digits of a village code: 34 for "12034". An empty code gives 0, so plan() also
// works for a kept block without villages.
int numberOf(const QString& village) { return village.trimmed().right(3).toInt(); }

QString code(const QString& block, int number, int digits = 3) {
    return block + QString::number(number).rightJustified(digits, '0');
}

/// SQL for the codes of a block's clusters or panchayats, also for those that exist no more but that schools
/// still name. Empty: the tables can't be read.
QString codesOf(Holds kind) {
    QStringList queries;
    const bool areKnown = forExistingTables([&](const Table& table) {
        for (const QString& column : table.holding(kind))
            queries << "select trim(" + column + ") from " + table.name + " where substr(" + column +
                           ", 1, 2) = ?1";
        return true;
    });
    return areKnown ? queries.join(" union ") : QString();
}

const QString banks = "select BLKCD || BANKID from VEMU2K_BANKMASTER where BLKCD = ?1 "
                      "union select BLKCD || BANKID from VEMU2K_BRANCHMASTER where BLKCD = ?1";

/// Gives the merged block's units their codes in the kept one: with their own numbers, and where these are
/// taken there with the next ones that are free in both.
bool findCodes(const BlockMerge& merge, const QString& query, QList<std::pair<QString, QString>>& codes) {
    ResultTable there, coming;
    if (!tran_orcl.read(query, {merge.kept}, there) || !tran_orcl.read(query, {merge.merged}, coming))
        return false;
    QSet<QString> taken, wanted;
    for (const Value& unit : there.values) taken << unit.text().mid(2);
    // Numbers that coming units may keep are collected first, so that no renumbered unit takes
    // one: with 01 and 02 taken and 02 and 03 coming, 02 becomes 04 and 03 stays.
    for (const Value& unit : coming.values) wanted << unit.text().mid(2);
    for (const Value& unit : coming.values) {
        QString number = unit.text().mid(2);
        // A school outside any panchayat may have just its block's code there, which has no number.
        if (!number.isEmpty() && taken.contains(number)) {
            const int digits = int(number.size()), last = int(std::pow(10, digits)) - 1;
            int next = number.toInt(), tries = 0;
            do {
                if (tries++ == last)
                    return tran_orcl.fail(SqlError::DoesNotFit, "No number is free for " + unit.text() + '.');
                // Counts on from the unit's own number and begins again after the last: with two
                // digits, 99 is followed by 01. After `last` tries every number has been seen.
                next = next % last + 1;
                number = code({}, next, digits);
            } while (taken.contains(number) || wanted.contains(number));
        }
        taken << number;
        codes << std::pair(unit.text(), merge.kept + number);
    }
    return true;
}

/// Detaches the schools of the merged block from their clusters. The clusters are kept, without schools.
bool leaveClusters(const QString& block) {
    // A table without school years or without CLCODE counts as done. '~' sorts after the digits,
    // so the range holds the codes that begin with the block's.
    return forExistingTables([&](const Table& table) {
        return !table.hasSchoolYear() || !table.column("CLCODE") ||
               tran_orcl.execute("update " + table.name +
                                     " set CLCODE = null where SCHCODE >= ?1 and SCHCODE < ?1 || '~'",
                                 {block});
    });
}

QString villageCode(const char* which, const QString& block) {
    QString code;
    tran_orcl.selectInto(
        QString("select %1(VILCODE) from VEMU2K_VILLAGE where substr(VILCODE, 1, 2) = ?").arg(which), {block},
        code);
    return code;
}

QString blockName(const QString& block) {
    QString name;
    tran_orcl.selectInto("select BLKNAME from VEMU2K_BLOCK where BLKCD = ?", {block}, name);
    return name;
}

} // namespace

BlockMerge BlockMerge::of(const QString& kept, const QString& merged) {
    return {kept,
            merged,
            villageCode("max", kept),
            villageCode("min", merged),
            villageCode("max", merged),
            blockName(kept),
            blockName(merged)};
}

QList<std::pair<QString, QString>> BlockMerge::plan() const {
    QList<std::pair<QString, QString>> codes;
    // With 12040 highest in the kept block and 15001 to 15003 coming, 15001 becomes 12043 and
    // 15003 becomes 12041. Numbers in between that have no village get a code too, for schools
    // that still name one.
    int next = numberOf(highestKept) + numberOf(highest);
    if (!lowest.isEmpty())
        for (int old = numberOf(lowest); old <= numberOf(highest); old++)
            codes << std::pair(code(merged, old), code(kept, next--));
    return codes;
}

QString BlockMerge::obstacle() const {
    QString school;
    // Looks for a school outside the range from lowest to highest, as plan() has no new code for
    // it.
    tran_orcl.selectInto(
        "select min(SCHCODE) from (select SCHCODE from VEMU2K_SCHOOL union select SCHCODE from "
        "VEMU2K_MASTER) "
        "where substr(SCHCODE, 1, 2) = ?1 and (?2 is null or substr(SCHCODE, 1, 5) not between ?2 and ?3)",
        {merged, lowest, highest}, school);
    if (!school.isEmpty())
        return "School " + school +
               " belongs to a village that the new codes leave out. Initialize village " + school.left(5) +
               " first.";
    // Number 0 would push the last new code down onto highestKept: with 40 there and 0 to 3
    // coming, 0 gets 43 and 3 gets 40.
    if (numberOf(lowest) == 0)
        return "Village " + lowest + " would get the code of a village that is there already.";
    // The sum is the number that the lowest village gets, the highest of the new ones.
    if (numberOf(highestKept) + numberOf(highest) > 999)
        return "The new village codes would go beyond " + kept + "999.";
    return {};
}

bool BlockMerge::store() const {
    QList<std::pair<QString, QString>> newBanks, newUnits;
    QList<NewCode> codes{{Holds::Block, merged, kept}};
    for (const auto& [from, to] : plan()) codes << NewCode{Holds::Village, from, to};

    UnitOfWork unit(tran_orcl);
    for (auto [block, name] : {std::pair(kept, keptName), {merged, mergedName}})
        if (!isStillThere(Holds::Block, block) || !isStillSame(Holds::Block, block, name)) return false;
    if (of(kept, merged) != *this || !obstacle().isEmpty())
        return tran_orcl.fail(SqlError::Other, "The villages have changed. Choose the block again.");
    if (!leaveClusters(merged)) return false;
    for (const Holds kind : {Holds::Cluster, Holds::Panchayat}) {
        newUnits.clear();
        const QString units = codesOf(kind);
        if (units.isEmpty() || !findCodes(*this, units, newUnits)) return false;
        for (const auto& [from, to] : newUnits) codes << NewCode{kind, from, to};
    }
    // The merged block's own row goes before giveNewCodes(), since the kept block has its row
    // already and `codes` turns one code into the other. A false on the way skips the commit, so
    // nothing is stored.
    return findCodes(*this, banks, newBanks) && giveBanksNewCodes(newBanks) && addPopulation(merged, kept) &&
           tran_orcl.execute("delete from VEMU2K_BLOCK where BLKCD = ?", {merged}) && giveNewCodes(codes) &&
           beginWithItsSchools(kept) && unit.commit();
}
