/*
 * Describes five reports as data and gives each to makeReport, which builds the query and the
 * layout. comparison supplies what they have in common; an entry then changes the fields that
 * differ, and must do so before makeReport reads the finished Report. The SQL of the figures may
 * use m and the aliases of the views named in sources, so figures and sources have to be changed
 * together.
 */
#include "platform/data/catalogue.h"
#include "reports/report.h"
#include "reports/reportsql.h"

// Each block's figures of a year beside those of the year before.

namespace {

using Mark = Figure::Mark;

const QStringList enrolment{"VEMU2KV_ENRCENTXAM e"};
const QStringList staff{"VEMU2KV_TOTTCHM tm", "VEMU2KV_TOTTCHF tf", "VEMU2KV_TOTTCHNR tn"};
// Needs the aliases tm, tf and tn, so a report with this figure must have staff among its sources.
const QString teachers = "tm.TCHM + tf.TCHF + tn.TCHNR";
const Figure schools{"Schools", "Tot_Sch", "distinct m.SCHCODE", {}, Mark::Fewer};

// The text in previous is what makes this a comparison: makeReport then lays out each figure
// twice. Tot_Sch becomes a column Tot_Sch_Prev for the year before, followed by Tot_Sch.
Report comparison(const QString& name, const QString& title, const std::vector<Figure>& figures) {
    return {.name = name,
            .arguments = {"Current_Year", "Prev_Year", "TCat", "TMgt", "TRur"},
            .title = {title},
            .facts = {"District : {district}", "Management : {management}", "Category : {category}",
                      "Rural / Urban : {area}"},
            .figures = figures,
            .total = "Total",
            .previous = "_Prev"};
}

const DefinitionEntry initialized("dw_rep_initialized_compare_blk", [] {
    Report report = comparison("Compare Initialized Items",
                               "C o m p a r i s i o n     o f     I n i t i a l i z e d     I t e m s",
                               {{"No. of Villages", "Villages", "distinct m.VILCODE", {}, Mark::Fewer},
                                {"No. of Clusters", "Clusters", "distinct m.CLCODE", {}, Mark::Fewer},
                                {"No. of Panchayats", "Panchayats", "distinct m.PNCHCD", {}, Mark::Fewer},
                                {"No. of Habitations", "Habitation", "distinct m.HABITCD", {}, Mark::Fewer},
                                {"No. of Schools", "Schools", "distinct m.SCHCODE", {}, Mark::Fewer}});
    // No management, category or area is asked for here, so the facts that would show them go as
    // well. The two lists must agree, for the facts are filled from the arguments.
    report.arguments = {"Current_Year", "Prev_Year"};
    report.facts = {"District Name : {district}"};
    report.total = "";
    report.previous = "_PrevYear";
    report.codes = true;
    return makeReport(report);
});

// Repeaters carry the opposite mark: 120 after 100 turns silver, while 120 teachers after 100 stay
// plain and 80 would turn silver.
const DefinitionEntry keyVariables("dw_rep_keyvar_compare_blk", [] {
    Report report =
        comparison("Compare Key Variables", "C o m p a r i s i o n   o f   K e y   V a r i a b l e s",
                   {schools,
                    {"Classrooms", "Tot_Cls", "m.CLROOMS", {}, Mark::Fewer},
                    {"Sections", "Tot_Sec", sections("1-8"), {}, Mark::Fewer},
                    {"Teachers", "Tot_Tch", teachers, {}, Mark::Fewer},
                    {"Enrolment", "Tot_Enr", pupils("1-8"), {}, Mark::Fewer},
                    {"Repeaters", "Tot_Rpt", repeaters("1-8"), {}, Mark::More}});
    report.sources = enrolment + staff + QStringList{"VEMU2KV_ENROLAGE2 r"};
    return makeReport(report);
});

// The ranges 1-5 and 6-8 cover the 1-8 of the total without overlap. A new split must keep that,
// or the parts no longer match the total.
const DefinitionEntry enrolments("dw_rep_enr_compare_blk", [] {
    Report report =
        comparison("Compare Enrolment", "C o m p a r i s i o n     o f     E n r o l m e n t",
                   {schools,
                    {"Enrolment Boys\n(1 - 5)", "Enr_B_1to5", pupils("1-5", "B"), {}, Mark::Fewer},
                    {"Enrolment Girls\n(1 - 5)", "Enr_G_1to5", pupils("1-5", "G"), {}, Mark::Fewer},
                    {"Enrolment Boys\n(6 - 8)", "Enr_B_6to8", pupils("6-8", "B"), {}, Mark::Fewer},
                    {"Enrolment Girls\n(6 - 8)", "Enr_G_6to8", pupils("6-8", "G"), {}, Mark::Fewer},
                    {"Total Enrolment", "Tot_Enr", pupils("1-8"), {}, Mark::Fewer}});
    report.sources = enrolment;
    return makeReport(report);
});

const DefinitionEntry teacherFigures("dw_rep_tch_compare_blk", [] {
    Report report = comparison("Compare Teacher", "C o m p a r i s i o n     o f     T e a c h e r s",
                               {schools,
                                {"Teachers\n(Male)", "Tch_M", "tm.TCHM", {}, Mark::Fewer},
                                {"Teachers\n(Female)", "Tch_F", "tf.TCHF", {}, Mark::Fewer},
                                {"Teachers\n(No Response)", "Tch_Nr", "tn.TCHNR", {}, Mark::Fewer},
                                {"Total Teachers", "Tot_Tch", teachers, {}, Mark::Fewer},
                                {"Enrolment", "Tot_Enr", pupils("1-8"), {}, Mark::Fewer}});
    report.sources = enrolment + staff;
    return makeReport(report);
});

// Six names begin with SchWith, yet their conditions pick the schools without, as the title says.
// The condition "1" holds for each school and so counts them all. An empty KITSHED is read as 9
// and counts as missing; an empty ELECTRICYN, RAMPSYN or WATER meets no condition and is not
// counted.
const DefinitionEntry facilities("dw_rep_facilitiesno_compare_blk", [] {
    Report report =
        comparison("Compare Facilities",
                   "N u m b e r    o f    S c h o o l s     n o t      H a v i n g     F a c i l i t i e s",
                   {{"Total Schools", "TotalSchools", "1"},
                    {"Common Toilet", "SchWithToilet_C", "coalesce(m.TOILETC, 0) = 0"},
                    {"Girls Toilet", "SchWithToilet_G", "coalesce(m.TOILETG, 0) = 0"},
                    {"Electricity", "SchWithElectricity", "m.ELECTRICYN in (2, 9)"},
                    {"Ramps", "SchWithRamps", "m.RAMPSYN in (2, 9)"},
                    {"Water", "SchWithWater", "m.WATER in (5, 9)"},
                    {"Kitchen Shed", "SchWithKitchenShed", "coalesce(m.KITSHED, 9) in (2, 9)"}});
    report.arguments = {"Current_Year", "Prev_Year", "TMgt", "TCat", "TRur"};
    report.facts[0] = "District Name : {district}";
    report.total = "All Blocks";
    return makeReport(report);
});

} // namespace
