/*
 * Tables of constants tell the general filling code which rows each section of the entry form
 * gets, which columns of an older table supply their counts, and which texts go with them. The wf_
 * constants are written out here, and retold() copies some of them into variants that differ only
 * in their texts. Constants in one source file are initialised from top to bottom, so whatever
 * another one reads must stand above it.
 */
#include "dcf/fillings.h"

#include "dcf/sectionrows.h"
#include "dcf/totals.h"
#include "schema/steps.h"

// The order is that of the second key number, 1 to 5, in both incentive sections: MDM belongs to
// rows "5 5" and "8 5".
static const QString incentives = "TEXT STATION UNIFORM ATTEND MDM";

// The words follow the keys across both groups: "1 1" reads C{class}G{sex}, "1 4" reads
// C{class}O{sex}, and "2 5" gets the fifth word, M. Row "0 0" has no {sex} in its pattern, so its
// counts come from columns such as C1_SEC and stand with the boys.
const Filling wf_populate_enrolment09{
    .maker = &f_insert_enrolment09,
    .rows = filledRows({"0 0"}, "C{class}_%n", "SEC") +
            filledRows({"1 1-4", "2 5"}, "C{class}%n{sex}", "G C T O M"),
    .older = "VEMU2K_ENRCENTXAM",
    .sums = emptyTotals(),
    .heading = "Populating Vemu2k_Enrolment09",
    .line = "Enrolment by Caste / Social Category : Caste Id -  %2",
    .failure = "Error in Transferring data from Vemu2k_EnrCentXam to Vemu2k_Enrolment09 : Caste - %2"};

/// The record may name other media than when the rows were made. Before older figures come, the rows get the
/// record's media, to which these belong.
static const QString mediaOfRecord =
    "update or ignore VEMU2K_ENRMEDINSTR as made set MEDINSTR = coalesce((select case made.MEDSEQ "
    "when 1 then MEDINSTR1 when 2 then MEDINSTR2 when 3 then MEDINSTR3 else MEDINSTR4 end "
    "from VEMU2K_MASTER as record where record.SCHCODE = made.SCHCODE and record.AC_YEAR = made.AC_YEAR), "
    "98) "
    "where AC_YEAR = ?1 and SCHCODE in (select value from json_each(?3))";

// The row's key is also the number of the slot: row 2 reads the columns ending in MED2, and only
// where the record has a MEDINSTR2.
const Filling wf_populate_enrmedinstr{
    .maker = &f_insert_enrmedinstr,
    .rows = filledRows({"1-4"}, "C{class}{sex}MED%n", "1-4"),
    .older = "VEMU2K_DISABILITY",
    .asked = "record.MEDINSTR%1 is not null",
    .preparation = mediaOfRecord,
    .heading = "Populating Vemu2k_EnrMedInstr",
    .line = "Populating Enrolment by Medium of Instruction - Medium %1",
    .failure = "Error in Transferring data from Vemu2k_Disbility to Vemu2k_EnrMedInstr : Medium - %1"};

// Mark 2, because the rows by medium take their figures from the same older table with the default
// mark 1. A sum of 3 then says that both have taken theirs.
const Filling wf_populate_disability09{
    .maker = &f_insert_disability09,
    .rows = filledRows({"1-7"}, "C{class}%n{sex}", "BLIND DEAF DUMB ORTHO MENTAL MULTI OTH"),
    .older = "VEMU2K_DISABILITY",
    .mark = 2,
    .heading = "Populating Vemu2k_Disability09",
    .line = "Populating Children With Special Needs (CWSN) : Disability Type -  %1",
    .failure =
        "Error in Transferring data from Vemu2k_Disbility to Vemu2k_Disability09 : Disability Type - %1"};

// Enrolment, these incentives and the examination share one older table with the marks 1, 2 and 4.
// Each sum stands for one combination, 5 for enrolment and examination, so a further filling from
// this table would need 8.
const Filling wf_populate_pincentives09{
    .maker = &f_insert_pincentives09,
    .rows = filledRows({"5 1-5"}, "%n_{letter}{sex}", incentives),
    .older = "VEMU2K_ENRCENTXAM",
    .mark = 2,
    .heading = "Populating Vemu2k_Incentives09",
    .line = "Populating Incentives for Primary Classes : Incentive Type -  %2",
    .failure =
        "Error in Transferring data from Vemu2k_EnrCentXam to Vemu2k_Incentives09 : Incentive Type - %2"};

// The pattern differs from the primary one by the prefix UP: row "8 3" reads UPUNIFORM_ columns.
// The older table is another one too, so the default mark is enough.
const Filling wf_populate_uincentives09{
    .maker = &f_insert_uincentives09,
    .rows = filledRows({"8 1-5"}, "UP%n_{letter}{sex}", incentives),
    .older = "VEMU2K_INCENTIVES",
    .heading = "Populating Vemu2k_Incentives09 - Upper Primary",
    .line = "Populating Incentives for Upper Primary Classes : Incentive Type -  %2",
    .failure = wf_populate_pincentives09.failure};

// Seven words for seven keys: "3 1" to "3 3" take FAIL, ABS and READ, "2 2" to "2 5" take SC, ST,
// OBC and MIN.
const Filling wf_populate_repeaters{
    .maker = &f_insert_repeaters,
    .rows = filledRows({"3 1-3", "2 2-5"}, "C{class}{sex}%n", "FAIL ABS READ SC ST OBC MIN"),
    .older = "VEMU2K_ENROLAGE2",
    .heading = "Populating Vemu2k_Repeaters"};

const Filling wf_populate_examination09{
    .maker = &f_insert_examination09,
    .rows = filledRows({"1-4"}, "%n{caste}{class}{sex}", "ENROL APPEAR TPASSED PASSM60"),
    .older = "VEMU2K_ENRCENTXAM",
    .mark = 4,
    .heading = "Populating Vemu2k_Examination09",
    .line = "Examination Result : ItemI Id -  %1",
    .failure = "Error in Transferring data from Vemu2k_EnrCentXam to Vemu2k_Examination09 : ItemId - %1"};

/// L5: below 5 years; M14: 15; M16: 17. Older pupils were not asked for.
const Filling wf_populate_enragebycaste{
    .maker = &f_insert_enragebycaste,
    .rows = filledRows({"4-22 0"}, "C{class}{sex}_%n", "L5 5-14 M14 16 M16"),
    .older = "VEMU2K_ENROLAGE",
    .heading = "Populating Vemu2k_EnrAgeByCaste",
    .line = "Populating Enrolment By Age : Age -  %1",
    .failure = "Error in Transferring data from Vemu2k_EnrolAge to Vemu2k_EnrAgeByCaste : Age - %1"};

/// Nobody has been asked for utensils and the grant before: 9 is "no response".
static QString unanswered(const QString& column) {
    // A null becomes 9 in every year, but a 4 only in the year being filled.
    return "update VEMU2K_MDM set " + column + " = 9 where " + column + " is null or (AC_YEAR = ?1 and " +
           column + " = 4)";
}

// Without keys, the single default row stands for all rows that the form makes here. The contents
// reach only rows made now; the corrections also change those that were there before.
const Filling wf_populate_mdm{.maker = &f_insert_mdm,
                              .contents = {{"UTENSILS_YN", "9"}, {"KITDEVGRANT_YN", "9"}},
                              .corrections = {unanswered("UTENSILS_YN"), unanswered("KITDEVGRANT_YN")},
                              .heading = "Populating Vemu2k_MDM",
                              .line = "Populating Mid Day Meal",
                              .failure = "Error in Transferring data from Vemu2k_Master to Vemu2k_MDM"};

const Filling wf_populate_suppvarentry{.maker = &f_insert_supvarentry};

// No older table and no figures: the five rows begin blank.
const Filling wf_populate_attendance091{
    .maker = &f_insert_attendance09,
    .rows = filledRows({"1 1-4", "2 5"}),
    .heading = "Populating Vemu2k_Attendance09",
    .line = "Populating Attendance data : Caste -  %2",
    .failure = "Error in Transferring data from Vemu2k_Master to Vemu2k_Attendance09 : Caste - %2"};

/// The same rows under other texts: a status for the whole, and a line for each row with a name.
static Filling retold(Filling filling, const QString& line, const QStringList& names = {}) {
    // The heading must be copied before it is cleared. `filling` is a copy, so the original keeps
    // its texts.
    filling.status = filling.heading;
    filling.heading.clear();
    filling.line = line;
    // There may be fewer names than rows, but not more, as the index is not checked.
    for (qsizetype i = 0; i < names.size(); ++i) filling.rows[i].name = names[i];
    return filling;
}

static const QStringList incentiveNames{"Text Books", "Stationary", "Uniforms", "Attendance Scholarship",
                                        "Mid Day Meals"};

const Filling wf_populate_attendance09 =
    retold(wf_populate_attendance091, "Populating Vemu2k_Attendance09 - CasteId : %2");
const Filling f_populate_mdm = retold(wf_populate_mdm, {});
const Filling f_populate_princentives09 =
    retold(wf_populate_pincentives09, "Populating Incentives for Primary - %n", incentiveNames);
const Filling f_populate_uprincentives09 =
    retold(wf_populate_uincentives09, "Populating Incentives for Upper Primary - %n", incentiveNames);
const Filling f_populate_disability09 = retold(wf_populate_disability09, {});
/// The status groups the younger ages, so that several rows share one.
const Filling f_populate_enragebycaste = [] {
    // One name for each row: 1 + 6 + 7 + 5 = 19, for the ages 4 to 22.
    const QStringList younger = QStringList("< 5") + QStringList(6, "5 To 10") + QStringList(7, "11 To 16");
    Filling filling = retold(wf_populate_enragebycaste, {}, younger + steps("18-22"));
    // This has to follow retold(), which puts the heading into the status.
    filling.status += "...Age %n";
    return filling;
}();
const Filling f_populate_repeaters =
    retold(wf_populate_repeaters, "Populating Repeaters - %n",
           {"Failure", "Long Absentees", "Re-Admission", "SC", "ST", "OBC", "Muslims"});
const Filling f_populate_enrmedinstr = [] {
    Filling filling = retold(wf_populate_enrmedinstr, wf_populate_enrmedinstr.line);
    // retold() leaves the failure text alone, so it is replaced here.
    filling.failure = "Error in Transferring data from Vemu2k_Disbility to Vemu2k_EnrMedInstr - %1.";
    return filling;
}();

const QList<const Filling*>& fillingsFromOlder() {
    // Only fillings with an older table belong here. Their f_ variants have the same table and
    // mark, and would bring the same figures a second time.
    static const QList<const Filling*> fillings{&wf_populate_enrolment09,   &wf_populate_enrmedinstr,
                                                &wf_populate_disability09,  &wf_populate_pincentives09,
                                                &wf_populate_uincentives09, &wf_populate_repeaters,
                                                &wf_populate_examination09, &wf_populate_enragebycaste};
    return fillings;
}
