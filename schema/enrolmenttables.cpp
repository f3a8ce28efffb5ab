/*
 * Builds the column lists of two wide enrolment tables from patterns: counts() fills the names in
 * braces from the loops it gets. The small helpers fix the patterns and leave the classes, and in
 * places the castes, digits or loop order, to the caller. The two functions at the end put the
 * lists together, and their sequence is the sequence of the columns.
 */
#include "schema/columns.h"
#include "schema/tables.h"

// Enrolment by class, caste and sex in one wide row: of a whole school, or of one of its media.

static const Loop castes{"caste", "G C T O"};
static const Loop variables{"variable", "1-3"};

static Columns sections(const QString& classes) {
    return counts(2, "C{class}_SEC", "{class} sections", {{"class", classes}});
}

// The names are the same whichever loop comes first: C1G and the sex for class 1 and caste G. The
// order decides the sequence: with castes outside, classes 1 to 8 of G stand before class 1 of C.
static Columns pupils(const Loop& outer, const Loop& inner) {
    return counts(4, "C{class}{caste}{sex}", "{class} {caste} {sex}", {outer, inner, sexes});
}

// One digit more than in pupils(): four castes with up to 9999 pupils each come to 39996.
static Columns totals(const QString& classes) {
    return counts(5, "C{class}_TOT{sex}", "{class} all {sex}", {{"class", classes}, sexes});
}

// Class 8 gets 8 digits in both tables, so it needs a call of its own between the other classes.
static Columns minority(const QString& classes, int digits = 4) {
    return counts(digits, "C{class}M{sex}", "{class} minority {sex}", {{"class", classes}, sexes});
}

static Columns variableCounts(const Loop& outer, const Loop& inner) {
    return counts(4, "V{variable}C{class}{sex}", "{class} variable {variable} {sex}", {outer, inner, sexes});
}

static Columns incentives(const QString& kinds) {
    return counts(4, "{incentive}_{caste}{sex}", "{incentive}, {caste} {sex}",
                  {{"incentive", kinds}, {"caste", "A C T O"}, sexes});
}

// The parameter hides the file's `castes`. Left empty, the names have no caste, as in ENROL5 and
// the sex. With "SC ST" the caste goes into the name, as in ENROLSC5, and its loop is put in front
// of the others.
static Columns examinations(int digits, const QString& classes, const QString& castes = {}) {
    const QList<Loop> loops{{"result", "ENROL APPEAR TPASSED PASSM60"}, {"grade", classes}, sexes};
    if (castes.isEmpty())
        return counts(digits, "{result}{grade}{sex}", "Class {grade} {result} {sex}", loops);
    return counts(digits, "{result}{caste}{grade}{sex}", "Class {grade} {result} {caste} {sex}",
                  QList<Loop>{{"caste", castes}} + loops);
}

Table enrolmentTable() {
    return table("VEMU2K_ENRCENTXAM",
                 {
                     schoolYear(),
                     schoolFacts(),
                     sections("1-8"),
                     pupils(castes, {"class", "1-8"}),
                     incentives("TEXT STATION UNIFORM ATTEND OTH1 OTH2 OTH3 OTH4 OTH5"),
                     examinations(4, "5 7"),
                     totals("1-8"),
                     variableCounts(variables, {"class", "1-8"}),
                     checkMark(),
                     sections("9 10"),
                     pupils({"class", "PP"}, {"caste", "G C T O M"}),
                     pupils({"class", "9 10"}, castes),
                     totals("PP 9 10"),
                     minority("1-7"),
                     minority("8", 8),
                     minority("9 10"),
                     variableCounts({"class", "PP 9 10"}, variables),
                     incentives("MDM"),
                     examinations(4, "5 7", "SC ST"),
                     examinations(4, "10"),
                     sections("11 12"),
                     pupils({"class", "11 12"}, castes),
                     totals("11 12"),
                     minority("11 12"),
                     variableCounts({"class", "11 12"}, variables),
                     examinations(6, "12"),
                 },
                 {"SCHCODE", "AC_YEAR"}, schoolIndexes);
}

// With MEDIUM in the key a school can have several rows for one year, one for each medium.
Table enrolmentByMediumTable() {
    return table("VEMU2K_ENRCASTEMEDIUM",
                 {
                     schoolYear(),
                     number("MEDIUM", 2, "Medium of instruction"),
                     schoolFacts(),
                     sections("1-12"),
                     pupils({"class", "PP"}, {"caste", "G C T O M"}),
                     pupils(castes, {"class", "1-8"}),
                     pupils({"class", "9-12"}, castes),
                     totals("1-8 PP 9-12"),
                     minority("1-7"),
                     minority("8", 8),
                     minority("9-12"),
                     variableCounts(variables, {"class", "1-8"}),
                     variableCounts({"class", "PP"}, variables),
                     variableCounts({"class", "9-12"}, variables),
                     checkMark(),
                 },
                 {"SCHCODE", "AC_YEAR", "MEDIUM"});
}
