#include "seed/f_populate_suppvar.h"

#include "schema/fixedrows.h"
#include "seed/supplementaryvariables.h"

bool f_populate_suppvar(const DatabaseJob& job) {
    if (gyear.isEmpty()) return true;
    QList<Values> rows;
    for (const auto& [number, question, answer] : supplementaryVariables()) {
        const bool building = (number >= 24 && number <= 30) || number == 49;
        rows << Values{number,         gyear,       building ? 2 : 1, number == 30 ? 39 : number,
                       question,       answer.type, answer.length,    answer.hint,
                       answer.accepted};
    }
    return job.store([&] {
        return writeRows(job, "VEMU2K_SUPPVAR",
                         {"VARID", "AC_YEAR", "VARGROUP", "VARSEQ", "VARDESC", "VARTYPE", "VARLEN",
                          "VARVALUE", "VARVALIDATION"},
                         rows);
    });
}
