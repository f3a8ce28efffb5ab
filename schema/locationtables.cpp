#include "schema/columns.h"
#include "schema/tables.h"

static TableColumn initialYear() { return needed(chars("INITYEAR", 7, "Year of creation")); }
static TableColumn initialMark() { return number("CHK_BIT", 1, "Consistency mark", 0); }

/// Municipalities, cities and constituencies: numbered through the district, loosely tied to a place.
static Table optionalUnit(const QString& table, const QString& prefix, const QString& title) {
    return ::table(table,
                   {chars(prefix + "CD", 3, title + " code"),
                    needed(name(prefix + "NAME", 35, title + " name")), chars("BLKCD", 2, "Block code"),
                    chars("VILCD", 5, "Village code"), initialYear(), initialMark(),
                    texts(prefix + "VAR", 1, 5, 35, title + " variable")},
                   {prefix + "CD"});
}

QList<Table> locationTables() {
    return {
        table("VEMU2K_DISTRICT",
              {
                  chars("DISTCD", 4, "District code"),
                  needed(name("DISTNAME", 35, "District name")),
                  initialYear(),
                  needed(number("PRLIMIT", 1, "Last primary class")),
                  text("STNAME", 35, "State name"),
                  number("UPRLIMIT", 1, "Last upper-primary class"),
                  text("STATECD", 2, "State code"),
                  texts("DISTVAR", 1, 5, 35, "District variable"),
              },
              {"DISTCD"}),
        table("VEMU2K_BLOCK",
              {
                  chars("BLKCD", 2, "Block code"),
                  needed(name("BLKNAME", 35, "Block name")),
                  needed(chars("BLK_TRIB", 1, "Tribal block")),
                  initialYear(),
                  initialMark(),
                  texts("BLKVAR", 1, 5, 35, "Block variable"),
              },
              {"BLKCD"}),
        table("VEMU2K_EDUBLOCK",
              {
                  chars("BLKCD", 2, "Educational block code"),
                  needed(name("BLKNAME", 35, "Educational block name")),
                  needed(chars("BLK_TRIB", 1, "Tribal block")),
                  initialYear(),
                  initialMark(),
              },
              {"BLKCD"}),
        table("VEMU2K_VILLAGE",
              {
                  chars("VILCODE", 5, "Village code"),
                  needed(name("VILNAME", 35, "Village name")),
                  initialYear(),
                  initialMark(),
                  number("TRIBAL_YN", 1, "Tribal village"),
                  chars("CENCODE", 21, "Census code"),
                  number("PINCD", 6, "PIN code"),
                  chars("BCD", 2, "Block code"),
                  chars("VCD", 3, "Village number"),
                  texts("VILVAR", 1, 5, 35, "Village variable"),
              },
              {"VILCODE"}),
        table("VEMU2K_CLUSTER",
              {
                  chars("CL_CODE", 6, "Cluster code"),
                  needed(name("CL_NAME", 35, "Cluster name")),
                  initialYear(),
                  initialMark(),
                  chars("BCD", 2, "Block code"),
                  chars("CCD", 4, "Cluster number"),
                  texts("CLUVAR", 1, 5, 35, "Cluster variable"),
              },
              {"CL_CODE"}),
        table("VEMU2K_SCHOOL",
              {
                  chars("SCHCODE", 7, "School code"),
                  needed(name("SCHNAME", 35, "School name")),
                  initialYear(),
                  initialMark(),
                  needed(chars("VILCODE", 5, "Village code")),
                  chars("SCD", 2, "School number"),
                  texts("SCHVAR", 1, 5, 35, "School variable"),
              },
              {"SCHCODE"}),
        table("VEMU2K_HABITATION",
              {
                  text("HABITCD", 7, "Habitation code"),
                  name("HABITNM", 35, "Habitation name"),
                  initialYear(),
                  initialMark(),
                  chars("BVCD", 5, "Village code"),
                  chars("HCD", 2, "Habitation number"),
                  texts("HABVAR", 1, 5, 35, "Habitation variable"),
              },
              {"HABITCD"}),
        optionalUnit("VEMU2K_MUNICIPALITY", "MUN", "Municipality"),
        table("VEMU2K_PANCHAYAT",
              {
                  chars("PNCHCD", 5, "Panchayat code"),
                  needed(name("PNCHNAME", 30, "Panchayat name")),
                  needed(chars("BLKCD", 2, "Block code")),
                  initialYear(),
                  initialMark(),
                  chars("PCD", 3, "Panchayat number"),
                  texts("PANVAR", 1, 5, 35, "Panchayat variable"),
              },
              {"PNCHCD"}),
        optionalUnit("VEMU2K_CITY", "CITY", "City"),
        optionalUnit("VEMU2K_CONSTITUENCY", "CONST", "Constituency"),
    };
}
