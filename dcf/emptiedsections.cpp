#include "dcf/emptiedsections.h"

#include "dcf/fillings.h"
#include "forms/school.h"

#include <algorithm>

bool saveAndEmptyOlder(const School& school, const QString& table, const std::function<bool()>& save) {
    static const QString covered = [] {
        QStringList conditions;
        for (const Filling* filling : fillingsFromOlder()) conditions << filling->coversOlderFigures();
        return "select " + conditions.join(", ");
    }();
    const Values arguments{school.year, school.code};
    ResultTable before, now;
    if (!tran_orcl.read(covered, arguments, before) || !save()) return false;
    if (std::ranges::none_of(before.values, &Value::integer)) return true; // as for nearly all schools
    if (!tran_orcl.read(covered, arguments, now)) return false;
    for (int i = 0; i < now.values.size(); i++) {
        const Filling& filling = *fillingsFromOlder()[i];
        const bool isEmptied = before.values[i].integer() && !now.values[i].integer();
        if (isEmptied && filling.older != table &&
            !tran_orcl.execute(filling.dropUncoveredFigures(), arguments))
            return false;
    }
    return true;
}
