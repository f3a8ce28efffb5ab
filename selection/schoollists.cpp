/*
 * Enters five list definitions of schools in the catalogue, all built by one set of functions from
 * a table of variants. For each variant shownIn() puts the columns together, definitionOf() adds
 * the SQL that feeds them, and markIncomplete() colours the schools that need attention. Columns
 * and SQL depend on each other: the expressions use the aliases now, older, school and village, so
 * a variant must join each table that its columns name. The arguments Place and Year limit the
 * rows, and the same condition is repeated for each table of yearly figures.
 */
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "platform/system/clock.h"
#include "schema/catalogue.h"
#include "schema/columnsof.h"
#include "schema/steps.h"
#include "schema/stillthere.h"

/// The lists of schools: one line each, with the school's record of a year and its pupils.

namespace {

/// Where the numbers of pupils come from: the entry form's enrolment section, the older table, or both.
enum class Pupils { Now, Older, Both };

// One variant of the list. Its pupils value decides twice, in pupils() for the expression and in
// definitionOf() for the joins, and the two must agree.
struct SchoolList {
    const char* name;
    Pupils pupils;
    QString lower;           ///< classes of the first two numbers
    bool hasHigher = true;   ///< classes 9 to 12 besides
    bool isExpanded = false; ///< with teachers and all places that the school belongs to
    QString title = {};
};

// The catalogue entries keep references to these elements, so the array must live as long as the
// program runs.
const SchoolList lists[] = {
    {.name = "dw_schmstlst", .pupils = Pupils::Both, .lower = "PP 1-8"},
    {.name = "dw_schmstlst_xpanded", .pupils = Pupils::Both, .lower = "1-8", .isExpanded = true},
    {.name = "dw_schmstlst_xpanded_1", .pupils = Pupils::Now, .lower = "1-8", .isExpanded = true},
    {.name = "dw_schmstlst_xpanded_2008-09",
     .pupils = Pupils::Older,
     .lower = "1-8",
     .hasHigher = false,
     .isExpanded = true},
    {.name = "dw_schmstlst_prn",
     .pupils = Pupils::Older,
     .lower = "1-8",
     .hasHigher = false,
     .title = "Master School List"},
};

// Keeps a column beside its heading and width, so that definitionOf() can fill the columns and the
// captions in the same order.
struct Shown {
    Column column;
    QString heading;
    int chars = 0;
};

Column readOnly(const QString& name, const QString& source = {}) {
    return {.name = name, .stored = source, .written = false};
}

Column schoolName() {
    Column column = readOnly("vemu2k_school_schname", "school.SCHNAME");
    column.nameNow = nameInRegister(Holds::School, "VEMU2K_MASTER.SCHCODE");
    return column;
}

/// A column of the school's record: what can be typed there can be typed here.
Column record(const QString& name, const ChildList& list = {}, const std::vector<Code>& codes = {}) {
    // Takes what follows the last "master_": "vemu2k_master_schcat" gives "schcat", while
    // "tchposn" has no such part and stays whole. The comparison below ignores case, so the
    // spelling of the table's columns doesn't matter.
    const QString stored = name.section("master_", -1);
    for (Column& column : columnsOf("VEMU2K_MASTER")) {
        if (column.name.compare(stored, Qt::CaseInsensitive) != 0) continue;
        column.name = name;
        column.list = list;
        column.codes = codes;
        return column;
    }
    // A name that the table doesn't have gives an empty column, without any message.
    return {};
}

// Returns the message for a wrong year, or an empty text when the year may stand. Text that isn't
// a whole number counts as 0 and gets the first message; the current year itself is still
// accepted.
QString yearFault(const QString& text, const RowRef&) {
    const int year = text.toInt();
    if (text.trimmed().size() < 4 || year < 1800)
        return "Year of estd. must be greater than or equal to 1800.";
    if (year > today().year())
        return "Valid value is a positive integer less than or equal to the current year.";
    return {};
}

Column yearEstablished() {
    Column column = record("vemu2k_master_yearestd");
    column.rule = yearFault;
    return column;
}

/// The boys or girls of some classes. As in the reports, the older table's figures count where the enrolment
/// section has none.
Column pupils(const char* name, const QString& classes, const char* sex, Pupils which) {
    // Builds one term for each class in both notations. For a step 1 and sex B these are now.C1_B
    // and, from the older table, the castes C1GB, C1CB, C1TB and C1OB with C1_TOTB in reserve.
    QStringList now, older;
    for (const QString& each : steps(classes)) {
        now << "now.C" + each + '_' + sex;
        QStringList castes;
        for (const char* caste : {"G", "C", "T", "O"})
            castes << "coalesce(older.C" + each + caste + sex + ", 0)";
        // Some older years have only totals, without castes
        older << "coalesce(nullif(" + castes.join(" + ") + ", 0), older.C" + each + "_TOT" + sex + ", 0)";
    }
    QString sum = (which == Pupils::Now ? now : older).join(" + ");
    // With both sources the older row is joined only where the enrolment section holds no numbers.
    // A null older.SCHCODE therefore means that the enrolment's sum applies, and coalesce makes it
    // 0 for a school that has a row in neither.
    if (which == Pupils::Both)
        sum = "iif(older.SCHCODE is null, coalesce(" + now.join(" + ") + ", 0), " + sum + ')';
    return {.name = name, .type = Type::Number, .width = 5, .stored = sum, .written = false};
}

std::vector<Shown> shownIn(const SchoolList& list) {
    // The seven columns from the code to the school type are as many as definitionOf() freezes;
    // whoever adds or removes one here must look at that number as well.
    std::vector<Shown> columns{
        {readOnly("schcode"), "School\nCode"},
        {schoolName(), "School Name", 35},
        {readOnly("vemu2k_village_vilname", "village.VILNAME"), "Village Name", 35},
        {record("vemu2k_master_schcat", {"ddw_vemu2k_schcat", "schcat_desc", "schcat_id", {}, "visible_yn"}),
         "School Category", 26},
        {record("vemu2k_master_schmgt", {"ddw_vemu2k_schmgt", "schmgt_desc", "schmgt_id", {}, "visible_yn"}),
         "School\nManagement", 24},
        {record("vemu2k_master_rururb", {}, {{"1 - Rural", 1}, {"2 - Urban", 2}, {"9 - No Response", 9}}),
         "Rural /\nUrban ?", 15},
        {record("vemu2k_master_schtype", {},
                {{"1 - Boys", 1}, {"2 - Girls", 2}, {"3 - Co-educational", 3}, {"9 - No Response", 9}}),
         "School Type", 18},
        {yearEstablished(), "Year of\nEstd.", 6},
    };
    const auto add = [&](std::initializer_list<Shown> more) { columns.insert(columns.end(), more); };

    // Only the heading is chosen here: "PP 1-8" becomes "(PP - 8)" and "1-8" becomes "(1 - 8)".
    // The classes that are summed come from list.lower itself.
    const QString lower = list.lower.startsWith("PP") ? "(PP - 8)" : "(1 - 8)";
    add({{pupils("boys_1_8", list.lower, "B", list.pupils), "Boys\n" + lower, 7},
         {pupils("girls_1_8", list.lower, "G", list.pupils), "Girls\n" + lower, 7}});
    if (list.hasHigher)
        add({{pupils("boys_9_12", "9-12", "B", list.pupils), "Boys\n(9 - 12)", 7},
             {pupils("girls_9_12", "9-12", "G", list.pupils), "Girls\n(9 - 12)", 7}});
    if (list.isExpanded) add({{record("tchposn"), "Regular\nTch."}, {record("paraposn"), "Para\nTch."}});
    add({{record("vemu2k_master_schstatus", {}, {{"0 - Operational", 0}, {"1 - Closed", 1}}), "School Status",
          14},
         {record("vemu2k_master_clcode", {"ddw_vemu2k_cluster", "cl_name", "cl_code", "cl_code"}),
          "Cluster Name", 20}});
    if (list.isExpanded)
        add({{record("vemu2k_master_habitcd", {"ddw_vemu2k_habitation", "habitnm", "habitcd", "habitcd"}),
              "Habitation Name", 20},
             {record("vemu2k_master_aconstcd", {"ddw_vemu2k_assemblyconst", "vemu2k_constituency_constname",
                                                "vemu2k_constituency_constcd"}),
              "Assembly\nConstituency Name", 20},
             {record("vemu2k_master_municipalcd", {"ddw_vemu2k_municipality", "munname", "muncd"}),
              "Municipality Name", 20},
             {record("vemu2k_master_city", {"ddw_vemu2k_city", "cityname", "citycd"}), "City Name", 20},
             {record("vemu2k_master_edublkcd", {"ddw_vemu2k_edublock", "blkname", "blkcd"}),
              "Educational\nBlock", 20}});
    // Both columns stand without a heading. The year belongs to the definition's keys, so it can't
    // be dropped as superfluous.
    add({{record("vemu2k_master_ac_year"), {}}, {readOnly("vemu2k_school_inityear", "school.INITYEAR"), {}}});
    return columns;
}

/// Gives a closed school, and one whose record isn't complete, a cyan code and name.
void markIncomplete(Definition& definition) {
    // In the code lists above, status 1 is a closed school, and 9 is "No Response" for the area
    // and the school type.
    const auto isUnanswered = [](const RowRef& row) {
        return row["vemu2k_master_schstatus"].integer() == 1 || row["vemu2k_master_clcode"].isNull() ||
               row["vemu2k_master_schcat"].integer() == 9 || row["vemu2k_master_schmgt"].integer() == 9 ||
               row["vemu2k_master_rururb"].integer() == 9 || row["vemu2k_master_schtype"].integer() == 9;
    };
    QStringList pupils;
    // The sums from pupils() are numbers that aren't written, which sets them apart from the
    // numbers typed into the record. There are two or four of them, depending on hasHigher.
    for (const Column& column : definition.columns)
        if (column.type == Type::Number && !column.written) pupils << column.name;
    const auto counted = sumOf(definition, pupils);
    // Both cells must exist by now, since the result of findCell() is used directly.
    for (const char* name : {"schcode", "vemu2k_school_schname"})
        findCell(definition, name)->background = [=](const RowRef& row) {
            // A school without a single pupil in the listed classes is coloured as well, even if
            // all its answers are there. An invalid QColor stands for no colour of its own.
            return isUnanswered(row) || counted(row).integer() == 0 ? QColor(Qt::cyan) : QColor();
        };
}

/// The condition for the rows of the place and year. Each table gets its own: the view of the enrolment would
/// sum up the whole district otherwise.
QString ofPlaceAndYear(const QString& table) {
    // Place is the beginning of a school code, compared as text: "1203" takes in "12030100101",
    // because that sorts before "120399999". A complete code finds its own school. The blank at
    // the end is needed, as more SQL is appended.
    return table + ".AC_YEAR = :Year and " + table + ".SCHCODE between :Place and :Place || '99999' ";
}

// With both sources a left join keeps schools that lack a row in one of them; with a single
// source, schools without a row there drop out. Place and year stand in the join condition, since
// in the where clause they would undo the left join.
QString joined(const QString& table, const QString& name, Pupils pupils) {
    return (pupils == Pupils::Both ? "left join " : "join ") + table + " as " + name + " on " + name +
           ".SCHCODE = VEMU2K_MASTER.SCHCODE and " + ofPlaceAndYear(name);
}

Definition definitionOf(const SchoolList& list) {
    Definition d{.title = "Schools",
                 .arguments = {"Place", "Year"},
                 .table = "VEMU2K_MASTER",
                 .keys = {"schcode", "vemu2k_master_ac_year"},
                 .frozen = 7, // what describes the school stays in view
                 .picksRows = true,
                 .paper = Paper::Landscape};
    std::vector<Caption> captions;
    for (const Shown& shown : shownIn(list)) {
        d.columns.push_back(shown.column);
        captions.push_back({shown.column.name, shown.heading, shown.chars});
    }
    // The village is joined loosely, so that a school whose village isn't found still appears.
    QString sources = "join VEMU2K_SCHOOL as school on school.SCHCODE = VEMU2K_MASTER.SCHCODE "
                      "left join VEMU2K_VILLAGE as village on village.VILCODE = school.VILCODE ";
    if (list.pupils != Pupils::Older) sources += joined("VEMU2K_V_ENROLMENT09_TOTAL", "now", list.pupils);
    if (list.pupils != Pupils::Now) sources += joined("VEMU2K_ENRCENTXAM", "older", list.pupils);
    // This continues the condition of the join just added, so "older" must stay the last table
    // joined. It withholds the older row as soon as the enrolment section holds a number for that
    // school and year, which is what pupils() relies on.
    if (list.pupils == Pupils::Both)
        sources += "and not exists (select 1 from VEMU2K_ENROLMENT09 as typed where typed.SCHCODE = "
                   "VEMU2K_MASTER.SCHCODE and typed.AC_YEAR = VEMU2K_MASTER.AC_YEAR and (" +
                   knownTable("VEMU2K_ENROLMENT09").holding(Holds::Count).join(" or ") + ")) ";
    // Schools whose INITYEAR lies after the chosen year are left out.
    selectFrom(d, sources + "where " + ofPlaceAndYear("VEMU2K_MASTER") +
                      "and school.INITYEAR <= :Year order by VEMU2K_MASTER.SCHCODE");
    if (!list.title.isEmpty())
        d.header.push_back(
            {.lines = {{{.text = list.title, .look = Look::Title, .points = 12, .bold = true}}},
             .frame = false});
    // The cells must be laid out first, because markIncomplete() looks two of them up by name.
    makeList(d, captions);
    markIncomplete(d);
    return d;
}

// The constant exists so that the loop runs while the program's static objects are set up. Each
// entry captures a reference to an element of the array above, not to a local copy.
const bool schoollistsEntered = [] {
    for (const SchoolList& list : lists) DefinitionEntry(list.name, [&list] { return definitionOf(list); });
    return true;
}();

} // namespace
