/*
 * Builds the descriptions of the tables behind the entry form, from pupils by class, age, medium
 * or disability to meals and free answers. classPupils() and examined() turn a list of classes
 * into columns, mealTable() spells out the one wide table that has no item in its key, and
 * sectionTables() gathers them all. Column names come out of patterns, so a changed gap or class
 * list changes the columns of the table itself.
 */
#include "schema/columns.h"
#include "schema/tables.h"

// The sections of the entry form: one row a school, year and item, with a count for every class and sex.

/// Counts of pupils by class and sex. The tables name them differently: C1_B with `gap` "_", or C1B without.
static Columns classPupils(const QString& classes, const QString& gap, int digits = 4,
                           const Value& initial = 0) {
    // The gap joins the pattern before the placeholders are filled. "PP 1-12" with "_" gives
    // CPP_B, C1_B and so on to C12_B; "1-12" with an empty gap gives C1B to C12B. The C is put
    // before every class, also before PP.
    return counts(digits, "C{class}" + gap + "{sex}", "{class} {sex}", {{"class", classes}, sexes}, initial);
}

// Names follow the pattern and not the order of the lists: class 5, sex B and caste GEN make
// C5B_GEN, although caste is listed first. One call gives a column for each of the five castes,
// each class passed and each sex.
static Columns examined(const QString& classes) {
    return counts(4, "C{class}{sex}_{caste}", "{class} {caste} {sex}",
                  {{"caste", "GEN SC ST OBC MIN"}, {"class", classes}, sexes});
}

// The key is school and year alone, so a school has one row a year. Counts given {} start with an
// empty value, so that days, referrals or cylinders not yet entered differ from an entered 0. The
// boys and girls who benefit have no such argument and take the usual start of a count. Several of
// the numbers start with a code of their own, such as 2, 4 or 9; a change there alters what an
// untouched row says.
static Table mealTable() {
    return table("VEMU2K_MDM",
                 {
                     schoolYear(),
                     number("MEALS_SUPPLIER", 2, "Supplier of the meals"),
                     chars("SUPPLIER_NAME", 100, "Supplier's name"),
                     number("MDM_MAINTAINER", 2, "Maintainer of the scheme"),
                     number("TAGGED_YN", 1, "Tagged to another school"),
                     chars("TAGGED_TOSCH", 7, "Tagged to school"),
                     chars("TAGGED_TOCRC", 6, "Tagged to cluster"),
                     number("KITSHED", 2, "Kitchen shed"),
                     number("FUEL_USED", 1, "Fuel used"),
                     number("WATER_YN", 1, "Water"),
                     number("STOREROOM_YN", 1, "Store room"),
                     number("KITCHEN_TYPE", 1, "Type of kitchen"),
                     count("DAYS_WITHFOOD", 3, "Days with meals", {}),
                     count("DAYS_WITHOUTFOOD", 3, "Days without meals", {}),
                     number("REASON_WITHOUTFOOD", 2, "Reason for days without meals"),
                     number("MDM_TOPROGRAM", 2, "Programme supplied with food"),
                     count("BENEFITTED_BOYS", 4, "Boys who benefit"),
                     count("BENEFITTED_GIRLS", 4, "Girls who benefit"),
                     number("KITSCHEME", 2, "Scheme of the kitchen"),
                     number("HEALTHPROG", 1, "Health programme"),
                     count("REFBOYS", 3, "Boys referred", {}),
                     count("REFGIRLS", 3, "Girls referred", {}),
                     count("REFBOYSSTATE", 3, "Boys referred to the state", {}),
                     count("REFGIRLSSTATE", 3, "Girls referred to the state", {}),
                     count("TOTLPGCLNDR", 3, "LPG cylinders", {}),
                     number("MEALSINSCH", 1, "Meals in the school", 1),
                     number("NPEGEL_YN", 1, "NPEGEL", 2),
                     number("KGBV_MODEL", 1, "KGBV model", 4),
                     number("UTENSILS_YN", 1, "Utensils", 2),
                     number("KITDEVGRANT_YN", 1, "Kitchen development grant", 2),
                     number("MDMVAR1", 4, "Meal variable 1", 9),
                     number("MDMVAR2", 4, "Meal variable 2", 0),
                     number("MDMVAR3", 4, "Meal variable 3", 0),
                     text("MDMVAR4", 50, "Meal variable 4"),
                     text("MDMVAR5", 50, "Meal variable 5"),
                 },
                 {"SCHCODE", "AC_YEAR"});
}

QList<Table> sectionTables() {
    // Defined once because several tables use them: attendance and enrolment take both, enrolment
    // by age only the caste, repeaters only the group. A new width or title here reaches all of
    // these tables.
    const TableColumn group = number("ITEMIDGROUP", 1, "Group"),
                      caste = number("CASTEID", 2, "Social category");
    // Three tables need a closer look. VEMU2K_ENRAGEBYCASTE adds its pre-primary columns apart,
    // since they are called PPB and classPupils() would make CPPB; its counts start empty instead
    // of at 0. VEMU2K_ENRBYSUBJECTGRP crosses two classes with four media and the sexes, as in
    // C11BMED1. VEMU2K_EXAMINATION09 calls examined() twice, which keeps all columns of classes 5
    // and 8 before those of 10 and 12. In VEMU2K_ENRMEDINSTR both MEDSEQ and MEDINSTR are in the
    // key, so the key doesn't stop one medium from standing under two numbers.
    return {
        table("VEMU2K_ATTENDANCE09", {schoolYear(), group, caste, classPupils("PP 1-12", "_")},
              {"SCHCODE", "AC_YEAR", "ITEMIDGROUP", "CASTEID"}),
        table("VEMU2K_DISABILITY09",
              {schoolYear(), number("DISABILITY_TYPE", 2, "Disability"), classPupils("1-12", "_")},
              {"SCHCODE", "AC_YEAR", "DISABILITY_TYPE"}),
        table("VEMU2K_ENRAGEBYCASTE",
              {schoolYear(), number("AGEID", 2, "Age"), caste,
               counts(3, "PP{sex}", "Pre-primary {sex}", {sexes}, {}), classPupils("1-12", "", 3, {})},
              {"SCHCODE", "AC_YEAR", "AGEID", "CASTEID"}),
        table("VEMU2K_ENRBYSUBJECTGRP",
              {schoolYear(), number("GROUPCODE", 2, "Subject group"),
               counts(3, "C{class}{sex}MED{medium}", "{class} {sex}, medium {medium}",
                      {{"class", "11 12"}, {"medium", "1-4"}, sexes})},
              {"SCHCODE", "AC_YEAR", "GROUPCODE"}),
        enrolmentByMediumTable(),
        table("VEMU2K_ENRMEDINSTR",
              {schoolYear(), number("MEDSEQ", 2, "Medium number"),
               number("MEDINSTR", 2, "Medium of instruction"), classPupils("1-12", "", 3)},
              {"SCHCODE", "AC_YEAR", "MEDSEQ", "MEDINSTR"}),
        table("VEMU2K_ENROLMENT09", {schoolYear(), group, caste, classPupils("PP 1-12", "_")},
              {"SCHCODE", "AC_YEAR", "ITEMIDGROUP", "CASTEID"}),
        table("VEMU2K_EXAMINATION09",
              {schoolYear(), number("ITEMID", 2, "Item", 1), examined("5 8"), examined("10 12")},
              {"SCHCODE", "AC_YEAR", "ITEMID"}),
        table("VEMU2K_INCENTIVES09",
              {schoolYear(), number("GRADEPRUPR", 1, "Level"), number("INCENT_TYPE", 2, "Incentive"),
               counts(4, "{caste}_{sex}", "{caste} {sex}", {{"caste", "GEN SC ST OBC MIN"}, sexes})},
              {"SCHCODE", "AC_YEAR", "GRADEPRUPR", "INCENT_TYPE"}),
        mealTable(),
        table("VEMU2K_REPEATERS",
              {schoolYear(), group, number("ITEMID", 2, "Item"), classPupils("1-12", "_")},
              {"SCHCODE", "AC_YEAR", "ITEMIDGROUP", "ITEMID"}),
        table("VEMU2K_SUPPVARENTRY",
              {schoolYear(), number("VARID", 3, "Variable"), text("VARVALUE", 100, "Answer")},
              {"SCHCODE", "AC_YEAR", "VARID"}),
    };
}
