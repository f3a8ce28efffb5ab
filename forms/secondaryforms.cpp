/*
 * Builds the forms on classrooms, laboratories, enrolment and repeaters by stream, examination
 * results and teachers by subject. Every form starts with countRows, which gives the definition
 * its columns and query, and then has makeCountTable lay out the cells. Totals follow where sums
 * mean something, and the heading goes on top last. Single cells can be changed only after the
 * step that makes them. The helpers byStream, bySubject and results hold what two forms share.
 */
#include "forms/answers.h"
#include "forms/countform.h"
#include "forms/countforms.h"
#include "platform/data/row.h"

// Sections 17 to 24, of schools with classes above VIII.

namespace {

// CLASSID stands for a pair of classes here: 10 means XI and XII, not Class X. The subject tables
// use the same two codes, while the tables of examination results have 10 for Class X and 12 for
// Class XII.
const std::vector<Code> stages{{"Classes IX and X", 9}, {"Classes XI and XII", 10}};

void addHeading(Definition& d, const QString& text) {
    d.header.insert(d.header.begin(), Block{.lines = {{{.text = text, .bold = true}}}, .frame = false});
}

// Rows with CASTEID 5 fail this test, which byStream hands to addTotals to keep them out of the
// sums.
bool isNoMinority(const RowRef& row) { return row["CASTEID"] != Value(5); }

/// A table whose lines are grouped by stream, with a sum for each.
Definition byStream(const QString& table, const School& school, const QString& heading) {
    // Sorting by STREAMID first keeps the lines of a stream together, as the group by that column
    // needs.
    Definition d = countRows(table, school, "order by STREAMID, CASTEID");
    makeCountTable(d,
                   {{"STREAMID", "Stream", namesOf("STREAMMASTER")}, {"CASTEID", "Category", namesOf("18")}},
                   underClasses("C{class}_{sex}", "9-12"));
    Group stream{.columns = {"STREAMID"}};
    // The footer is filled before push_back, because the definition gets a copy of the group.
    addTotals(d, stream.footer, "Total", isNoMinority);
    d.groups.push_back(stream);
    addHeading(d, heading);
    return d;
}

/// The columns of examination results.
std::vector<Caption> results() {
    std::vector<Caption> counts;
    // Makes a pair of columns: TOTENR with "Enrolled|All" becomes TOTENR_B under
    // "Enrolled|All|Boys" and TOTENR_G under "Enrolled|All|Girls". The bars part the levels of a
    // heading.
    const auto add = [&](const QString& column, const QString& heading) {
        counts.push_back({.column = column + "_B", .text = heading + "|Boys"});
        counts.push_back({.column = column + "_G", .text = heading + "|Girls"});
    };
    add("TOTENR", "Enrolled|All");
    // Two results times four castes give eight pairs, from APPEARED_SC to PASSED_OTH; with the
    // pair for all, that makes 18 columns.
    for (const auto& [column, heading] : {std::pair{"APPEARED_", "Appeared|"}, {"PASSED_", "Passed|"}})
        for (const auto& [caste, name] :
             {std::pair{"SC", "SC"}, {"ST", "ST"}, {"OBC", "OBC"}, {"OTH", "Others"}})
            add(QString(column) + caste, QString(heading) + name);
    return counts;
}

/// Sanctioned posts beside the teachers who hold them. More teachers than posts turn red.
Definition bySubject(const School& school, const char* level, const char* classes, const QString& heading) {
    const QString ofLevel = level;
    Definition d =
        countRows("VEMU2K_TCHBYSUBJECT", school, "and CLASSID = " + ofLevel + " order by SUBJECTID");
    std::vector<Caption> counts;
    // For REGU and classes 910 the columns are SANCREGU_910, INPOSREGU_910_M and INPOSREGU_910_F.
    // The fourth cell has no column of its own and adds up men and women. The colouring below
    // counts on this order of four.
    for (const auto& [kind, name] : {std::pair{"REGU", "Regular teachers|"}, {"PART", "Other teachers|"}}) {
        const QString posts = QString("SANC%1_%2").arg(kind, classes),
                      teachers = QString("INPOS%1_%2_").arg(kind, classes);
        counts.push_back({.column = posts, .text = QString(name) + "Posts"});
        counts.push_back({.column = teachers + 'M', .text = QString(name) + "Men"});
        counts.push_back({.column = teachers + 'F', .text = QString(name) + "Women"});
        counts.push_back({.column = {},
                          .text = QString(name) + "In position",
                          .name = posts,
                          .value = sumOf(d, {teachers + 'M', teachers + 'F'})});
    }
    makeCountTable(d, {{"SUBJECTID", "Subject", namesOf("SUBJECTMASTER " + ofLevel)}}, counts);
    addTotals(d, d.summary, "Total");
    addHeading(d, heading);

    Line& line = d.detail[0].lines[0];
    // Cell 0 is the subject, so the computed cells are 4 and 8, and their posts, three places
    // before, 1 and 5. Beginning at 3 keeps i - 3 from falling below zero. Five teachers on four
    // posts turn red, four on four don't. Both functions are captured by value, since the
    // definition outlives this call.
    for (size_t i = 3; i < line.size(); i++)
        if (line[i].value)
            line[i].background = [posts = sumOf(d, {line[i - 3].column}),
                                  teachers = line[i].value](const RowRef& row) {
                return teachers(row) > posts(row) ? wrongSum : QColor();
            };
    return d;
}

} // namespace

Definition classroomsForm(const School& school) {
    Definition d = countRows("VEMU2K_CLSBYCONDITION", school, "order by CLASSID, BLDGTYPE");
    makeCountTable(d, {{"CLASSID", "Classes", stages}, {"BLDGTYPE", "Type", namesOf("BLDTYPEMASTER")}},
                   {{"TOTCLS", "Total classrooms"},
                    {"CLSGOOD", "Number of classrooms by condition|Good"},
                    {"CLSMINOR", "Number of classrooms by condition|Minor"},
                    {"CLSMAJOR", "Number of classrooms by condition|Major"},
                    {"AVGSIZE_SQM", "Average size\nin sq.m."}});
    addTotals(d, d.summary, "Total");
    // This takes the last cell of the total line, so AVGSIZE_SQM must stay the last caption. The
    // closed cell keeps the span, and with it the layout of the line.
    Cell& average = d.summary[0].lines[0].back(); // averages don't add up
    average = closedCell(average.span);
    addHeading(d, "Number and condition of classrooms");
    return d;
}

Definition laboratoriesForm(const School& school) {
    Definition d = countRows("VEMU2K_LABDETAILS", school, "order by LABID");
    // LAB_YN and LABCONDITION hold codes, not counts, so a line of totals would mean nothing here.
    d.columns[d.columnIndex("LAB_YN")].codes = {{"1 - Yes", 1}, {"2 - No", 2}, {"9 - No Response", 9}};
    d.columns[d.columnIndex("LABCONDITION")].codes = {{"1 - Fully equipped", 1},
                                                      {"2 - Partially equipped", 2},
                                                      {"3 - Not equipped", 3},
                                                      {"4 - Not Applicable", 4},
                                                      {"9 - No Response", 9}};
    makeCountTable(
        d, {{"LABID", "Laboratory", namesOf("LABMASTER")}},
        {{"LAB_YN", "Available"}, {"LABCONDITION", "Present Condition"}, {"AREA_SQM", "Area\n(sq.m.)"}});
    addHeading(d, "Lab details");
    return d;
}

Definition enrolmentByStreamForm(const School& school) {
    return byStream("VEMU2K_ENROLMENTBYSTREAM", school,
                    "14 (a) Enrolment by stream, class, gender and social category");
}

Definition repeatersByStreamForm(const School& school) {
    return byStream("VEMU2K_REPEATERSBYSTREAM", school,
                    "15 (a) Repeaters by stream, class, gender and social category");
}

Definition boardResultsForm(const School& school) {
    Definition d = countRows("VEMU2K_EXAMRESULT_TS", school);
    selectFrom(d, "where SCHCODE = :School and CLASSID = 10 order by AC_YEAR desc"); // of all years
    makeCountTable(d, {{"AC_YEAR", "Year"}}, results());
    // The heading is computed from the rows, because the years aren't known while the form is
    // being built; addHeading takes fixed text only. With rows of three years it names the
    // earliest and the latest.
    d.header.insert(d.header.begin(),
                    Block{.lines = {{{.value = [](const RowRef& row) -> Value {
                                          return "51. (a) Results of the Class X Board Examination from " +
                                                 row.smallest("AC_YEAR").text() + " to " +
                                                 row.largest("AC_YEAR").text();
                                      },
                                      .bold = true}}},
                          .frame = false});
    return d;
}

Definition streamResultsForm(const School& school) {
    Definition d = countRows("VEMU2K_EXAMRESULTBYSTREAM", school, "and CLASSID = 12 order by STREAMID");
    makeCountTable(d, {{"STREAMID", "Stream", namesOf("STREAMMASTER")}}, results());
    addTotals(d, d.summary, "Total");
    addHeading(d, "51. (b) Results of the Class XII Board/University Examination");
    return d;
}

Definition lowerSubjectsForm(const School& school) {
    return bySubject(school, "9", "910", "19 (a) Teachers by Subject for classes IX and X");
}

Definition upperSubjectsForm(const School& school) {
    return bySubject(school, "10", "1112", "19 (b) Teachers by Subject for classes XI and XII");
}
