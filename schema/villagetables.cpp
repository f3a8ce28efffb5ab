/*
 * Lists the columns and keys of the tables that hold a village's figures for one academic year.
 * Small helpers give the columns that recur or follow a name pattern, and villageTables() sets
 * them among the single ones. createTableSql() keeps this order of columns and turns each width
 * and title into a check with its message. The first three tables have one row for a village and
 * year; the last two can have several, told apart by SL_NO.
 */
#include "schema/columns.h"
#include "schema/tables.h"

// The code comes before the year here, though the primary key names the year first: this order
// only sets the place of the columns. VEMU2K_VILINST has the two the other way round and so spells
// them out itself.
static Columns villageYear() {
    return {chars("VILCODE", 5, "Village code"), chars("AC_YEAR", 7, "Academic year")};
}

/// Centres have no names. Their type tells whether a number still belongs to the same one.
static TableColumn identity(TableColumn type) {
    // `type` is a copy, so only the returned column carries the mark.
    type.isName = true;
    return type;
}

/// Institutions near the village, by level: distance, recognised and unrecognised ones.
static Columns institutions(const QString& levels, const QString& figures = "DIST REC UREC") {
    // Levels and figures are combined: "PUPSCH" with "REC DIST UREC" stands for PUPSCH_REC,
    // PUPSCH_DIST and PUPSCH_UREC. word() knows the figures but has no entries for levels, so it
    // gives a level back as its code.
    return counts(2, "{level}_{figure}", "Schools, {level}: {figure}",
                  {{"level", levels}, {"figure", figures}});
}

// A column's name can matter as much as its width. Where an older table lacks a column that ends
// in "_YN", such as TRIBAL_YN, valueToday() fills it with 9, so a new column should have that
// ending only if 9 is a fitting answer.
QList<Table> villageTables() {
    // `numberedKey` is built from `key`, so `key` must be declared first.
    const QStringList key{"AC_YEAR", "VILCODE"}, numberedKey = key + QStringList{"SL_NO"};
    return {
        table("VEMU2K_VILHHLD",
              {
                  villageYear(),
                  count("CHREC_PR", 3, "Children, primary"),
                  count("CHRC_UPR", 3, "Children, upper primary"),
                  chars("LATST_R", 4, "Latest record"),
                  counts(3, "TOT_{absent}{age}", "{absent}, aged {age}",
                         {{"absent", "BN DB DG GN"}, {"age", "1214 611"}}),
                  number("HHLD_YN", 1, "Household data"),
                  number("SOURCE", 1, "Source"),
              },
              key),
        table("VEMU2K_VILINST",
              {
                  chars("AC_YEAR", 7, "Academic year"),
                  chars("VILCODE", 5, "Village code"),
                  institutions("HSEC PRI PUP"),
                  institutions("PUPSCH", "REC DIST UREC"),
                  institutions("PUPSEC SEC SHSEC UPHSEC UPRI UPSEC"),
              },
              key),
        table("VEMU2K_VILMASTER",
              {
                  villageYear(),
                  count("DIST_BLKHQ", 3, "Distance from the block headquarters"),
                  count("DIST_CRC", 3, "Distance from the cluster resource centre"),
                  number("MTA_YR", 4, "Year of the MTA"),
                  count("NMEET_MTA", 4, "Meetings of the MTA"),
                  count("NMEET_VEC", 4, "Meetings of the VEC"),
                  count("POP_LPVRT", 5, "Population"),
                  count("TOT_HHOLD", 5, "Households"),
                  number("TRIBAL_YN", 1, "Tribal village"),
                  chars("VEC_YR", 4, "Year of the VEC"),
                  text("VILNAME", 30, "Village name"),
                  number("MINTMET", 1, "Meetings held"),
                  chars("LAT_YRVEC", 4, "Latest year of the VEC"),
                  count("NO_HABTN", 2, "Habitations"),
                  count("HAB_PR", 2, "Habitations with a primary school"),
                  count("HAB_UPR", 2, "Habitations with an upper primary school"),
                  chars("CL_CODE", 6, "Cluster code"),
              },
              key, {{"AC_YEAR", "AC_YEAR"}, {"CL_CODE", "CL_CODE"}}),
        table("VEMU2K_VILNFE",
              {
                  villageYear(),
                  needed(identity(number("CNTR_TYPE", 4, "Type of the centre"))),
                  count("ENROL_B", 4, "Enrolment, boys"),
                  count("ENROL_G", 4, "Enrolment, girls"),
                  number("MGT_TYPE", 1, "Management"),
                  number("SCH_CAT", 1, "Category"),
                  number("SL_NO", 2, "Serial number", 0),
                  count("TOT_TCHM", 2, "Teachers, men"),
                  count("TOT_TCHF", 2, "Teachers, women"),
                  number("NATURE", 1, "Nature"),
                  texts("NFE", 1, 5, 30, "NFE variable"),
              },
              numberedKey),
        table("VEMU2K_VILPPF",
              {
                  villageYear(),
                  needed(identity(number("FACIL_TYPE", 1, "Type of the facility"))),
                  number("SL_NO", 2, "Serial number", 0),
                  count("TOT_BOYS", 3, "Boys"),
                  count("TOT_GIRLS", 3, "Girls"),
                  count("TOT_TCHF", 3, "Teachers, women"),
                  count("TOT_TCHM", 3, "Teachers, men"),
                  needed(number("MGT", 1, "Management")),
                  texts("PPF", 1, 5, 30, "PPF variable"),
              },
              numberedKey),
    };
}
