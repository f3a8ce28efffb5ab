#include "dcf/emptiedsections.h"

#include "dcf/fillings.h"
#include "forms/school.h"

bool saveAndEmptyOlder(const School& school, const std::function<bool()>& save) {
    static const QString held = [] {
        QStringList conditions;
        for (const Filling* filling : fillingsFromOlder()) conditions << filling->holdsOlderFigures();
        return "select " + conditions.join(", ");
    }();
    const Values arguments{school.year, school.code};
    ResultTable before, now;
    if (!tran_orcl.read(held, arguments, before) || !save() || !tran_orcl.read(held, arguments, now))
        return false;
    for (int i = 0; i < now.values.size(); i++)
        if (before.values[i].integer() && !now.values[i].integer() &&
            !tran_orcl.execute(fillingsFromOlder()[i]->dropCorrectedFigures(), arguments))
            return false;
    return true;
}
