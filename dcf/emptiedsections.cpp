/*
 * Asks before and after a save which older figures still stand in the section, and sets those that
 * the save has emptied to 0 in the older table. One query returns a value for each filling, a list
 * of column names, so the order of values and fillings must stay the same.
 */
#include "dcf/emptiedsections.h"

#include "dcf/fillings.h"
#include "forms/school.h"

#include <algorithm>

bool saveAndEmptyOlder(const School& school, const std::function<bool()>& save) {
    const QList<const Filling*>& fillings = fillingsFromOlder();
    static const QString taken = [&] {
        QStringList columns;
        for (const Filling* filling : fillings) columns << filling->takenColumns();
        return "select " + columns.join(", ");
    }();
    const Values arguments{school.year, school.code};
    ResultTable before, now;
    if (!tran_orcl.read(taken, arguments, before) || !save()) return false;
    if (std::ranges::all_of(before.values, [](const Value& columns) { return columns.text().isEmpty(); }))
        return true; // as for nearly all schools
    if (!tran_orcl.read(taken, arguments, now)) return false;
    for (int i = 0; i < now.values.size(); i++) {
        QStringList emptied = before.values[i].text().split(' ', Qt::SkipEmptyParts);
        const QStringList left = now.values[i].text().split(' ');
        // With "C3CG C4CG " before and "C4CG " now, only C3CG is dropped.
        emptied.removeIf([&](const QString& column) { return left.contains(column); });
        if (!emptied.isEmpty() && !tran_orcl.execute(fillings[i]->dropFigures(emptied), arguments))
            return false;
    }
    return true;
}
