/*
 * Copies the variable labels of the year before into a year with a single insert; where the year
 * has a label already, it is replaced only if its LANGUAGE_DESC is null and it is still one of the
 * standard labels from unnamedVariables.
 */
#include "generate/carrylabels.h"

#include "current/academicyear.h"
#include "current/globals.h"
#include "variables/unnamedvariables.h"

bool carryLabels(const QString& year) {
    Values values{yearsLater(year, -1), year};
    QStringList unnamed;
    // Each plain ? takes the number after the highest so far, so these pairs must follow ?1 and ?2
    // in `values`.
    for (const UnnamedVariables& variables : unnamedVariables()) {
        unnamed << "(?, ?)";
        values << variables.group() << variables.label;
    }
    return tran_orcl.execute(
        "insert into VEMU2K_VARSETTINGS as made (VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL, VAR_TBL, "
        "LANGUAGE_DESC) "
        "select VAR_ID, ?2, VAR_TYPE, VAR_LEN, VAR_LBL, VAR_TBL, LANGUAGE_DESC "
        "from VEMU2K_VARSETTINGS where AC_YEAR = ?1 "
        "on conflict do update set VAR_TYPE = excluded.VAR_TYPE, VAR_LEN = excluded.VAR_LEN, "
        "VAR_LBL = excluded.VAR_LBL, VAR_TBL = excluded.VAR_TBL, LANGUAGE_DESC = excluded.LANGUAGE_DESC "
        "where made.LANGUAGE_DESC is null and (upper(substr(made.VAR_ID, 1, 3)), made.VAR_LBL) in (values " +
            unnamed.join(", ") + ")",
        values);
}
