/*
 * Enters the definitions of reports that summarise a year's schools, with one column for each
 * figure. A figure is a piece of SQL about one school, either a condition to count by or an amount
 * to add up, and a report hands its list of figures to makeReport(), which turns it into a
 * definition. Two conditions are shared as text constants, so that the reports which use them
 * agree on what a missing classroom or teacher is. Everything is entered while the program starts,
 * in the order of the lines, so constants must stand above the tables that copy them.
 */
#include "platform/data/catalogue.h"
#include "reports/report.h"
#include "reports/reportsql.h"

// The schools of one year, block by block.

namespace {

using Mark = Figure::Mark;

// A null counts as 0 rooms, so a school that left all three numbers blank has no rooms: null, 0
// and 2 add up to 2 and the school is not counted, null, 0 and null add up to 0 and it is. The
// text has no "or", so further conditions can be added with " and " without brackets around it.
const QString noRooms = "coalesce(m.CLGOOD, 0) + coalesce(m.CLMINOR, 0) + coalesce(m.CLMAJOR, 0) = 0";
// Counts the teacher rows of the same school in the same year; without the year a school would get
// the teachers of all its years. The brackets let the text stand both as an amount and in front of
// " = 0". A school without teacher rows gives 0, not null, so that comparison works.
const QString teacherCount =
    "(select count(*) from VEMU2K_TEACHER t where t.SCHCODE = m.SCHCODE and t.AC_YEAR = m.AC_YEAR)";

// Counts, next to the totals of villages, schools, pupils and teachers, the schools that lack each
// facility. Villages are counted by the first five characters of the school code, and "distinct"
// keeps a village with three schools from counting three times. Where a condition has
// coalesce(..., 9) in (2, 9), a null is taken as 9 and counts as lacking: RAMPSYN null or 2 is
// counted, 1 is not.
const DefinitionEntry dataStatus("dw_rep_facilities_without_dist_2k6", [] {
    const QString without =
        " N  u  m  b  e  r       o  f      S  c  h  o  o  l  s        w  i  t  h  o  u  t  /  "
        "N  o  t    H  a  v  i  n  g  |";
    // Puts the common first part, which ends in a bar, before each heading, so the columns made
    // here share it. The mark is Some unless the call says otherwise.
    const auto lacks = [&](const QString& heading, const QString& name, const QString& condition,
                           Mark mark = Mark::Some) {
        return Figure{without + heading, name, condition, {}, mark};
    };
    return makeReport(
        {.name = "Data Status",
         .arguments = {"TYear", "TMgt", "TCat", "TRur"},
         .title = {"D A T  A     S T A T U S"},
         .facts = {"Year  : {year}", "District Name : {district}", "Management : {management}",
                   "Category : {category}", "Rural / Urban : {area}"},
         .figures = {{"Villages", "Villages", "distinct substr(m.SCHCODE, 1, 5)"},
                     {"Schools", "Schools", "1"},
                     {"Enrolment", "Enrolment", pupils("1-8")},
                     {"Teachers", "Teachers", teacherCount},
                     lacks("Class\nrooms", "NoRooms", noRooms),
                     lacks("Enrolment\n(1 - 8)*", "NoPupils8", "m.SCHCAT < 4 and " + pupils("1-8") + " = 0"),
                     lacks("Enrolment\n(9 - 12)**", "NoPupils12",
                           "m.SCHCAT > 4 and " + pupils("9-12") + " = 0", Mark::None),
                     lacks("Teacher", "NoTeacher", teacherCount + " = 0", Mark::None),
                     lacks("Girls Toilet", "NoToilet_G", "coalesce(m.TOILETG, 0) = 0"),
                     lacks("Common Toilet", "NoToilet_C", "coalesce(m.TOILETC, 0) = 0"),
                     lacks("Building", "NoBuilding", "coalesce(m.BLDSTATUS, 9) in (5, 9)"),
                     lacks("Ramps", "NoRamps", "coalesce(m.RAMPSYN, 9) in (2, 9)"),
                     lacks("Computer", "NoComputer", "m.TOTCOMP = 0"),
                     lacks("Water", "NoWater", "m.WATER in (5, 9)"),
                     lacks("Black\nBoards", "NoBoards", "m.NUMBBOARD = 0"),
                     lacks("Electricity", "NoElectricity", "coalesce(m.ELECTRICYN, 9) in (2, 9)"),
                     lacks("Play Ground", "NoPGround", "coalesce(m.PGROUND, 9) in (2, 9)"),
                     lacks("Kitchen Shed", "NoKitchenShed", "coalesce(m.KITSHED, 9) in (2, 9)")},
         .total = "All Blocks : {lines}",
         .notes =
             {"* - Enrolment in Primary & Upper Primary Schools only having classes 1 to 8",
              "** - Enrolment in Upper Primary & Secondary or Higher Secondary Schools only having classes 9 "
              "to 12"},
         .sources = {"VEMU2KV_ENRCENTXAM e"},
         .corner = Align::Auto});
});

// Sets pupils, teachers, rooms and sections side by side and derives ratios from them. The ratios
// are written with the names of other figures, as in "TotEnr / TotTch", so renaming TotEnr,
// TotTch, TotSec or ClassRooms means changing these formulas too. With 1200 pupils and 40 teachers
// PTR is 30.00. The figures that a ratio names stand further down in the list.
const DefinitionEntry blockSummary("dw_rpt_blksum_dist_2k6", [] {
    // The parts before the bars are shared by several headings, so a change here reaches all
    // columns of that part. The masks differ in their commas: lakhs has a further one two digits
    // above the thousands, as in 1,23,456.
    const QString key = "K e y   I n d i c a t o r s|", enrolment = "Enrolment (1 - 8)||",
                  staff = "Teachers||", section = "No. of sections in||", lakhs = "#,##,##0",
                  thousands = "#,##0";
    // Each short name after a source is what the figures use, so tm.TCHM needs the source with tm.
    // Male, Female and No Resp. come from these views, but Total counts the teacher rows itself.
    // ClassRooms adds four columns, null as 0: 3, null, 1 and null make 4 rooms. They are not the
    // columns that noRooms adds up, so the two can disagree about a school.
    return makeReport(
        {.name = "Block Summary",
         .arguments = {"GYear", "TCat", "TMgt", "TRur"},
         .title = {"B l o c k     S u m m a r y"},
         .facts = {"School Category : {category}", "School Management : {management}",
                   "Rural / Urban : {area}", "Academic year: {year}"},
         .figures = {{"Total schools", "TotSch", "1", {}, Mark::None, thousands},
                     {key + "|PTR", "PTR", "TotEnr / TotTch", "0.00"},
                     {key + "|SCR", "SCR", "TotEnr / ClassRooms", "0.00"},
                     {key + "Per Section|Students", "StuPerSec", "TotEnr / TotSec", "0.00"},
                     {key + "Per Section|Teachers", "TchPerSec", "TotTch / TotSec", "0.00"},
                     {enrolment + "Primary classes", "PR", pupils("1-5"), lakhs, Mark::None, thousands},
                     {enrolment + "Upper pr.\nclasses", "UP", pupils("6-8"), lakhs, Mark::None, thousands},
                     {enrolment + "Total", "TotEnr", pupils("1-8"), lakhs, Mark::None, thousands},
                     {"Total\nRepeaters", "Tot_Rpt", repeaters("1-8"), {}, Mark::None, thousands},
                     {staff + "Male", "Male_Tch", "tm.TCHM"},
                     {staff + "Female", "FeMale_Tch", "tf.TCHF"},
                     {staff + "No\nResp.", "TchNr", "tn.TCHNR"},
                     {staff + "Total", "TotTch", teacherCount},
                     {"Class\nrooms", "ClassRooms",
                      "coalesce(m.CLSPUCCA, 0) + coalesce(m.CLSPPUCCA, 0) + coalesce(m.CLSKUCCHA, 0) + "
                      "coalesce(m.CLSTENT, 0)"},
                     {section + "Primary classes", "PRSEC", sections("1-5"), {}, Mark::None, thousands},
                     {section + "Upper Pr.\nclasses", "UPSEC", sections("6-8"), {}, Mark::None, thousands},
                     {section + "Total", "TotSec", sections("1-8"), thousands, Mark::None, thousands}},
         .total = "Total",
         .notes = {"Note:", "No response in teachers means number of teachers where sex is not specified"},
         .sources = {"VEMU2KV_ENRCENTXAM e", "VEMU2KV_ENROLAGE2 r", "VEMU2KV_TOTTCHM tm",
                     "VEMU2KV_TOTTCHF tf", "VEMU2KV_TOTTCHNR tn"},
         .corner = Align::Left});
});

// Counts for each data item the schools that gave no answer. The report is begun with the total
// alone; the loop then adds a figure for each item, and makeReport() must come after it to see
// them.
const DefinitionEntry noResponse("dw_rep_schwithnoresponse_blk", [] {
    Report report{
        .name = "Schools with No Response in Data Items",
        .arguments = {"TYear", "TCat", "TMgt", "TRur"},
        .title = {"S c h o o l s    w i t h    N o    R e s p o n s e    i n     D a t a     I t e m s",
                  "( D i s t r i c t    L e v e l  )"},
        .facts = {"District : {district}", "Category : {category}", "Management : {management}",
                  "Year  : {year}"},
        .figures = {{"Total Schools", "TotalSchools", "1"}},
        .total = "All Blocks",
        .blocks = "Blocks"};
    // One row for each column of the report, from left to right: heading, name of the figure,
    // column of m that is tested. A new item needs only a row here, provided that 9 means no
    // response in its column.
    const struct {
        const char *heading, *name, *code;
    } items[] = {{"School Category", "SchCat9", "SCHCAT"},
                 {"School\nMgt.", "SchMgt9", "SCHMGT"},
                 {"School Type", "SchType9", "SCHTYPE"},
                 {"Rural\nUrban\nlocation", "RurUrb9", "RURURB"},
                 {"Common Toilet", "SchWithToilet_C", "TOILETC"},
                 {"Girls Toilet", "SchWithToilet_G", "TOILETG"},
                 {"Electricity", "SchWithElectricity", "ELECTRICYN"},
                 {"Book Bank", "SchWithBookBank", "BOOKBANK"},
                 {"Play Ground", "SchWithPGround", "PGROUND"},
                 {"Ramps", "SchWithRamps", "RAMPSYN"},
                 {"Medical Check-Up", "SchWithMedChk_YN", "MEDCHECK"},
                 {"Furniture for Students", "SchWithFurnStuAll", "FURNSTU"},
                 {"Furniture for Teachers", "SchWithFurnTchAll", "FURNTCH"},
                 {"Kitchen Shed", "SchWithKitchenShed", "KITSHED"},
                 {"Source\nof Water", "SchWithWater", "WATER"}};
    for (const auto& [heading, name, code] : items) {
        const bool isCount = QString(code).startsWith("TOILET"); // 9 toilets are a number, not "no response"
        // SCHCAT becomes "m.SCHCAT = 9", TOILETC becomes "m.TOILETC is null". For the coded items
        // a null is not counted, since in SQL null = 9 is not true.
        report.figures.push_back({heading, name, QString("m.") + code + (isCount ? " is null" : " = 9")});
    }
    return makeReport(report);
});

/// Six reports count schools that lack something, by category.
struct Lack {
    // The name is the report's title in words; the object is the key under which the definition is
    // entered.
    const char *name, *object;
    QStringList title;
    // SQL that picks the schools to be counted. It may use m, and c for the view with the pupils
    // of classes 1 to 8.
    QString condition;
};

// Builds one of these reports: the condition picks the schools, the figures spread them over the
// categories. Category 12 goes to "State defined", 9 to "No response". A school whose category is
// null or 0 is in no category column but still in TotSch, so the columns need not add up to the
// total.
Definition byCategory(const Lack& lack) {
    const QString category = "School Category|";
    // The view is added as a source only when the condition mentions "c.", which of the six only
    // "c.C1_8TOT = 0" does. The test looks at plain text, so another short name that ends in a
    // small c would bring the view in as well.
    return makeReport(
        {.name = lack.name,
         .arguments = {"TYear", "TMgt", "TRur"},
         .title = lack.title,
         .facts = {"District : {district}", "Academic year: {year}", "Management {management}",
                   "Rural / Urban : {place}"},
         .figures = {{category + "Primary", "SchCat_1", "m.SCHCAT = 1"},
                     {category + "Primary with upper primary", "SchCat_2", "m.SCHCAT = 2"},
                     {category + "Pr. with upper\npr. & sec/H.sec", "SchCat_3", "m.SCHCAT = 3"},
                     {category + "Upper primary only", "SchCat_4", "m.SCHCAT = 4"},
                     {category + "Upper primary\nwith sec/H.sec", "SchCat_5", "m.SCHCAT = 5"},
                     {category + "No response", "SchCat_9", "m.SCHCAT = 9"},
                     {category + "State defined", "SchCat_678More9", "m.SCHCAT in (6, 7, 8) or m.SCHCAT > 9"},
                     {"Total schools", "TotSch", "1"}},
         .total = "Total schools",
         .sources = lack.condition.contains("c.") ? QStringList{"VEMU2KV_CLSENR c"} : QStringList(),
         .condition = lack.condition,
         .blocks = "Blocks",
         .corner = Align::Left,
         .foot = false});
}

// First title line of both classroom reports; their second lines tell them apart.
const QString noClassrooms =
    "D i s t r i b u t i o n    o f     s c h o o l s    n o t     h a v i n g     c l a s s r o o m s";

// Copies noRooms, teacherCount and noClassrooms when the program starts, so it must stay below
// them. The last report narrows the one before it to schools with a building: a null BLDSTATUS is
// taken as 5 there and leaves the school out, though the report on all schools counts it.
const Lack lacks[] = {
    {"Schools without School Building",
     "dw_rpt_schwithnobldg_dist_2k6",
     {"D i s t r i b u t i o n    o f     s c h o o l s    w i t h o u t     b u i l d i n g"},
     "m.BLDSTATUS in (5, 9)"},
    {"Schools without Blackboard",
     "dw_rpt_schwithoutbboard_dist_2k6",
     {"D i s t r i b u t i o n    o f     s c h o o l s    n o t     h a v i n g     b l a c k b o a r d s",
      "( e x c e p t    b l a c k b o a r d s     a t     g r o u n d      l e v e l )"},
     "coalesce(m.NUMBBOARD, 0) = 0"},
    {"Schools without Enrolment",
     "dw_rpt_schwithenr0_dist_2k6",
     {"D i s t r i b u t i o n    o f     s c h o o l s    w i t h o u t     e n r o l m e n t",
      "(Enrolment considered for classes 1 to 8)"},
     "c.C1_8TOT = 0"},
    {"Schools without Teacher",
     "dw_rpt_schwithouttch_dist_2k6",
     {"D i s t r i b u t i o n    o f     s c h o o l s    n o t       h a v i n g     T e a c h e r"},
     teacherCount + " = 0"},
    {"Schools without Classroom (All Schools)",
     "dw_rpt_schwithoutclrooms_dist_2k6",
     {noClassrooms, "( in all schools including not having building )"},
     noRooms},
    {"Schools without Classroom (in schools having building)",
     "dw_rpt_schwithoutclroomswithbld_dist_2k6",
     {noClassrooms, "( in schools having building )"},
     noRooms + " and coalesce(m.BLDSTATUS, 5) <> 5"}};

// The value is of no use; the variable exists so that the loop runs at program start. It must stay
// below the array, which has to be filled first.
const bool summariesEntered = [] {
    // The entry object is gone at the end of the statement, so entering happens in its
    // constructor. The function keeps a reference to the row and may be called later, which works
    // because the array lives as long as the program.
    for (const Lack& lack : lacks) DefinitionEntry(lack.object, [&lack] { return byCategory(lack); });
    return true;
}();

} // namespace
