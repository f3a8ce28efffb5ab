/*
 * Reads what the forms need to know of a school in its year, with a single query. The caller sets
 * code and year before readSchool(). The stages that the office enters decide which posts count.
 */
#include "forms/school.h"

#include "forms/formsettings.h"
#include "schema/stillthere.h"

#include <algorithm>

int School::onlyMedium() const {
    const auto isTaught = [](int medium) { return medium != noMedium; };
    // No medium or several give 0. Otherwise the result is the slot counted from 1: a lone medium
    // in the second slot gives 2.
    if (std::ranges::count_if(media, isTaught) != 1) return 0;
    return int(std::ranges::find_if(media, isTaught) - media.begin()) + 1;
}

QString postsInPosition() {
    // This is SQL, not a number: one null column makes the whole sum null, which readSchool()
    // turns into -1.
    QString posts = "TCHPOSN + PARAPOSN";
    if (lastStage() >= 2) posts += " + TCHPOSN_SEC + PARAPOSN_SEC";
    if (lastStage() >= 3) posts += " + TCHPOSN_HSEC + PARAPOSN_HSEC";
    return posts;
}

bool readSchool(School& school) {
    int closed = 0, prePrimary = 0;
    QString registered;
    // Values arrive by position, so the select list and the variables below must keep the same
    // order. ?1 and ?2 stand for code and year wherever they occur.
    if (!tran_orcl.selectInto(
            "select trim(SCHNAME), " + nameInRegister(Holds::School, "?1") +
                ", nvl(SCHSTATUS, 1) <> 0, (select STATECD from VEMU2K_DISTRICT), "
                "(select upper(trim(STNAME)) from VEMU2K_DISTRICT), SCHCAT, SCHMGT, RURURB, SCHTYPE, CLCODE, "
                "LOWCLASS, nvl(HIGHCLASS, -1), nvl(PPSECTION, 1) = 1, TCHPOSN, PARAPOSN, nvl(" +
                postsInPosition() +
                ", -1), (select count(*) from VEMU2K_TEACHER where SCHCODE = ?1 and AC_YEAR = ?2), "
                "nvl(MEDINSTR1, 98), nvl(MEDINSTR2, 98), nvl(MEDINSTR3, 98), nvl(MEDINSTR4, 98) "
                "from VEMU2K_MASTER where SCHCODE = ?1 and AC_YEAR = ?2",
            {school.code, school.year}, school.name, registered, closed, school.state, school.stateName,
            school.category, school.management, school.area, school.type, school.cluster, school.lowClass,
            school.highClass, prePrimary, school.regularPosts, school.paraPosts, school.posts,
            school.teachers, school.media[0], school.media[1], school.media[2], school.media[3])) {
        // Only a missing row gets this message; other errors keep their own.
        if (tran_orcl.error == SqlError::NoRow)
            tran_orcl.fail(SqlError::NoRow,
                           "The school has no data of " + school.year + ". Somebody may have deleted them.");
        return false;
    }
    // A registered name that the caller has set already is kept.
    if (school.registered.isNull()) school.registered = registered;
    school.closed = closed;
    school.prePrimary = prePrimary;
    if (school.state.isEmpty()) school.state = "01";
    return true;
}
