#include "schema/columns.h"
#include "schema/tables.h"

/// Children of a district, block, village or habitation: CODEID says which of them BVHCODE is.
static Table byAgeGroup(const QString& name) {
    const auto children = [](const QString& castes) {
        return counts(6, "{caste}{age}{sex}", "{caste} {sex}, {age} years",
                      {{"caste", castes}, {"age", "610 1113"}, sexes});
    };
    return table(name,
                 {text("BVHCODE", 7, "Code of the place"), chars("AC_YEAR", 7, "Academic year"),
                  needed(number("CODEID", 1, "Kind of place")), children("TOT SC ST OBC GEN"), checkMark(),
                  children("MIN")},
                 {"BVHCODE", "AC_YEAR"});
}

QList<Table> populationTables() {
    return {
        byAgeGroup("VEMU2K_DROPOUT"),
        byAgeGroup("VEMU2K_NVRENROLLED"),
        table(
            "VEMU2K_POPDROPBYAGE",
            {
                chars("BVHCODE", 7, "Code of the place"),
                chars("AC_YEAR", 7, "Academic year"),
                number("CODEID", 1, "Kind of place"),
                number("ENTITYID", 1, "Kind of count"),
                number("AGEID", 2, "Age"),
                counts(8, "{caste}{sex}", "{caste} {sex}", {{"caste", "GEN SC ST OBC MIN V1 V2 V3"}, sexes}),
            },
            {"BVHCODE", "AC_YEAR", "CODEID", "ENTITYID", "AGEID"}),
        byAgeGroup("VEMU2K_POPULATION"),
    };
}
