/*
 * Gives a year its supplementary variables, either from the standard questions or from the year
 * before. Carrying over first deletes standard rows that nobody changed and then copies last
 * year's rows into the gaps.
 */
#include "seed/f_populate_suppvar.h"

#include "current/academicyear.h"
#include "schema/fixedrows.h"
#include "seed/supplementaryvariables.h"

static const QStringList columns{"VARID",   "AC_YEAR", "VARGROUP", "VARSEQ",       "VARDESC",
                                 "VARTYPE", "VARLEN",  "VARVALUE", "VARVALIDATION"};

static QList<Values> standardRows(const QString& year) {
    QList<Values> rows;
    for (const auto& [number, question, answer] : supplementaryVariables()) {
        const bool building = (number >= 24 && number <= 30) || number == 49;
        // The values follow the order of `columns`. Number 30 gets group 2 and place 39, number 31
        // group 1 and place 31.
        rows << Values{number,         year,        building ? 2 : 1, number == 30 ? 39 : number,
                       question,       answer.type, answer.length,    answer.hint,
                       answer.accepted};
    }
    return rows;
}

bool f_populate_suppvar(const DatabaseJob& job) {
    // Without a year nothing is written, and that counts as success.
    return gyear.isEmpty() ||
           job.store([&] { return writeRows(job, "VEMU2K_SUPPVAR", columns, standardRows(gyear)); });
}

bool carrySupplementaryVariables(const QString& year) {
    // `is` also matches null with null, which `=` wouldn't. The last condition spares questions
    // that last year lacks, as nothing would replace them.
    const QString last = yearsLater(year, -1), all = columns.join(", "),
                  unchanged = "delete from VEMU2K_SUPPVAR where (" + all + ") is (?" +
                              QString(", ?").repeated(columns.size() - 1) +
                              ") and VISIBLE_YN = 1 and VARID in (select VARID from VEMU2K_SUPPVAR where "
                              "AC_YEAR = ?)";
    for (const Values& row : standardRows(year))
        if (!tran_orcl.execute(unchanged, row + Values{last})) return false;
    // Rows that survived the deletion win over last year's.
    return tran_orcl.execute("insert into VEMU2K_SUPPVAR (" + all + ", VISIBLE_YN) select " +
                                 QString(all).replace("AC_YEAR", "?1") +
                                 ", VISIBLE_YN from VEMU2K_SUPPVAR where AC_YEAR = ?2 on conflict do nothing",
                             {year, last});
}
