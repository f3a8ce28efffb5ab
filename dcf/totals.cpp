/*
 * Builds SQL text that compares stored totals with the columns they are made of, or brings them in
 * line. `ofTotals` puts together the column names of each class total and its parts and hands them
 * to a function that writes one expression; the callers join these expressions into one update or
 * one condition. Throughout, a part counts as known only if it is neither null nor 0.
 */
#include "dcf/totals.h"

#include "current/globals.h"
#include "schema/steps.h"

/// The part of an update that sets a total to the sum of its parts.
static QString sum(const QString& total, const QStringList& parts) {
    // `nvl` keeps a single null part from making the whole sum null: parts 3, null, 2 and 0 give
    // 5, while four nulls leave the old total.
    QStringList known, values;
    for (const QString& part : parts) {
        values << "nvl(" + part + ", 0)";
        known << values.last() + " <> 0";
    }
    return total + " = case when " + known.join(" or ") + " then " + values.join(" + ") + " else " + total +
           " end";
}

/// SQL for each class total, made of its name and those of its parts.
static QStringList ofTotals(const QString& classes, QString (*sql)(const QString&, const QStringList&)) {
    QStringList totals;
    for (const QString& number : steps(classes))
        for (const char* sex : {"B", "G"}) {
            // For class 1 and sex B the parts are C1GB, C1CB, C1TB and C1OB, and the total is
            // C1_TOTB.
            QStringList castes;
            for (const char* caste : {"G", "C", "T", "O"}) castes << 'C' + number + caste + sex;
            totals << sql('C' + number + "_TOT" + sex, castes);
        }
    return totals;
}

static QString classTotals(const QString& classes) { return ofTotals(classes, sum).join(", "); }

QStringList emptyTotals() {
    return ofTotals("PP 1-12", [](const QString& total, const QStringList& parts) {
        // The total becomes 0 as soon as one part is nonzero. If the parts are only 0 or null, the
        // condition isn't true and the total keeps its value.
        return total + " = iif(" + parts.join(" or ") + ", 0, " + total + ')';
    });
}

bool hasTotalsAlone(const QString& year) {
    const QStringList alone = ofTotals("PP 1-12", [](const QString& total, const QStringList& parts) {
        // Without `coalesce`, parts that are all null would make the `not` null as well, and a
        // total standing over them would be missed.
        return '(' + total + " and not coalesce(" + parts.join(" or ") + ", 0))";
    });
    int isSo = 0;
    tran_orcl.selectInto("select exists (select 1 from VEMU2K_ENRCENTXAM where AC_YEAR = ? and (" +
                             alone.join(" or ") + "))",
                         {year}, isSo);
    return isSo;
}

bool sumUpAllSchools(const QString& year) {
    return tran_orcl.execute("update VEMU2K_ENRCENTXAM set " + classTotals("1-8") + " where AC_YEAR = ?",
                             {year});
}

bool sumUpSchool(const QString& school, const QString& year) {
    const auto buildings = [](const QString& rooms) {
        return QStringList{rooms + "PUCCA", rooms + "PPUCCA", rooms + "KUCCHA", rooms + "TENT"};
    };
    // The same assignments serve both enrolment tables below, so their class columns must have the
    // same names.
    const QString classes = classTotals(newdcf ? "PP 1-12" : "1-8");
    QStringList updates{"VEMU2K_ENRCENTXAM set " + classes, "VEMU2K_MASTER set " +
                                                                sum("CLROOMS", buildings("CLS")) + ", " +
                                                                sum("OTHROOM", buildings("ROOMS"))};
    if (newdcf) updates << "VEMU2K_ENRCASTEMEDIUM set " + classes;
    // The tables change together: a refused update returns before `keep`, so the sums made until
    // then don't stay.
    UnitOfWork unit(tran_orcl);
    for (const QString& sums : updates)
        if (!tran_orcl.execute("update " + sums + " where SCHCODE = ? and AC_YEAR = ?", {school, year}))
            return false;
    return unit.keep();
}
