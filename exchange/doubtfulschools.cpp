/*
 * Compares the schools of two databases by code and name, and puts those that disagree into words
 * or into a value for a statement. namesIn gathers the names under each code on both sides, and
 * findDoubtfulSchools looks for a code whose two lists share no name.
 */
#include "exchange/doubtfulschools.h"

#include "platform/system/text.h"

#include <algorithm>
#include <QMap>

using Names = QMap<QString, QStringList>;

static Names namesIn(const ResultTable& schools) {
    Names names;
    // Runs of blanks shrink to one, so names that differ only in spacing count as the same.
    for (int i = 0; i < schools.rowCount(); ++i)
        names[trimmed(schools.at(i, 0).text())] << schools.at(i, 1).text().simplified();
    return names;
}

bool findDoubtfulSchools(const ResultTable& there, Transaction& here, DoubtfulSchools& doubtful) {
    ResultTable schools; // the register's names come first
    if (!here.read("select SCHCODE, SCHNAME from main.VEMU2K_SCHOOL "
                   "union all select distinct SCHCODE, SCHNAME from main.VEMU2K_MASTER",
                   {}, schools))
        return false;
    const Names known = namesIn(schools), coming = namesIn(there);
    for (const auto& [code, names] : coming.asKeyValueRange()) {
        const QStringList ours = known.value(code);
        const bool isSame = std::ranges::any_of(
            names, [&](const QString& name) { return ours.contains(name, Qt::CaseInsensitive); });
        // A code unknown here is simply a new school, not a doubtful one. One shared name is
        // enough to clear a school, whatever its case: "Hill School" there agrees with "HILL
        // SCHOOL" here.
        if (!ours.isEmpty() && !isSame) doubtful << DoubtfulSchool{code, names.first(), ours.first()};
    }
    return true;
}

QStringList linesOf(const DoubtfulSchools& schools) {
    QStringList lines;
    for (const DoubtfulSchool& school : schools)
        lines << school.code + ": " + quoted(school.there) + " there, " + quoted(school.here) + " here";
    return lines;
}

QString codesOf(const DoubtfulSchools& schools) {
    QStringList codes;
    for (const DoubtfulSchool& school : schools) codes << school.code;
    // The blank keeps neighbouring codes apart; without it, instr could find a code made of the
    // end of one and the start of the next.
    return codes.join(' ');
}
