/*
 * Describes the tables that hold a school's figures for the upper classes: classrooms,
 * examinations, laboratories, streams and teachers. Small helpers build the groups of columns that
 * recur, by filling placeholders such as {sex} in a name pattern, and secondaryTables() puts them
 * together with the columns that a table has alone. Some helpers serve two tables, so a change to
 * a pattern there renames columns in both.
 */
#include "schema/columns.h"
#include "schema/tables.h"

// Two digits and no starting value. MARKSRANGE is part of a key as well, but calls number() itself
// because it starts at 0.
static TableColumn id(const QString& name, const QString& title) { return number(name, 2, title); }

static Columns examinationResults() {
    // The placeholders stay in the text until counts() fills them: "APPEARED" becomes the pattern
    // APPEARED_{caste}_{sex}, and from that come columns such as APPEARED_SC_B.
    const auto pupils = [](const QString& name, const QString& title) {
        return counts(5, name + "_{caste}_{sex}", title + ", {caste} {sex}",
                      {{"caste", "SC ST OBC OTH"}, sexes});
    };
    // Enrolment is split by sex alone, the other two by caste as well. Both examination result
    // tables take this group, the one by stream too.
    return counts(5, "TOTENR_{sex}", "Enrolment, {sex}", {sexes})
           << pupils("APPEARED", "Appeared") << pupils("PASSED", "Passed");
}

// The range stands for the classes 9, 10, 11 and 12, so the names run from C9_B to C12_B for one
// sex. Enrolment and repeaters by stream share these columns, which lets the same column names be
// used on both.
static Columns pupilsByStream() {
    return counts(4, "C{class}_{sex}", "{class}, {sex}", {{"class", "9-12"}, sexes});
}

/// Posts of a subject for classes IX and X (910) or XI and XII (1112).
static Columns postsByCategory(const QString& classes, const QString& title) {
    Columns columns;
    // With "910" the first round gives SANCREGU_910, INPOSREGU_910_M and INPOSREGU_910_F, the
    // second the same three with PART. arg() replaces only %1 and %2, so {staff} is still there
    // for counts() to fill.
    for (const auto& [kind, kindTitle] : {std::pair("REGU", "regular"), std::pair("PART", "other")})
        columns << count(QString("SANC%1_%2").arg(kind, classes), 3,
                         QString("%1, %2 posts").arg(title, kindTitle))
                << counts(3, QString("INPOS%1_%2_{staff}").arg(kind, classes),
                          QString("%1, %2 teachers, {staff}").arg(title, kindTitle), {{"staff", "M F"}});
    return columns;
}

// The last list of a table names its key, which begins with school and year here and goes on with
// what tells the rows of one school apart. A column named there must also be among the columns, by
// the same spelling. VEMU2K_TCHBYSUBJECT calls postsByCategory() twice and so gets twelve columns
// of posts and teachers; VEMU2K_TCHCASTEMEDIUM gets sixteen from two trainings, four castes and
// two sexes, such as TRNGM.
QList<Table> secondaryTables() {
    return {
        table("VEMU2K_CLSBYCONDITION",
              {
                  schoolYear(),
                  id("BLDGTYPE", "Building type"),
                  id("CLASSID", "Class"),
                  count("TOTCLS", 3, "Classrooms"),
                  count("CLSGOOD", 3, "Classrooms in good condition"),
                  count("CLSMINOR", 3, "Classrooms needing minor repair"),
                  count("CLSMAJOR", 3, "Classrooms needing major repair"),
                  count("AVGSIZE_SQM", 2, "Average size in square metres"),
              },
              {"SCHCODE", "AC_YEAR", "BLDGTYPE", "CLASSID"}),
        table("VEMU2K_EXAMRESULT_TS", {schoolYear(), id("CLASSID", "Class"), examinationResults()},
              {"SCHCODE", "AC_YEAR", "CLASSID"}),
        table("VEMU2K_EXAMRESULTBYSTREAM",
              {schoolYear(), id("CLASSID", "Class"), id("STREAMID", "Stream"), examinationResults()},
              {"SCHCODE", "AC_YEAR", "CLASSID", "STREAMID"}),
        table("VEMU2K_LABDETAILS",
              {
                  schoolYear(),
                  id("LABID", "Laboratory"),
                  number("LAB_YN", 1, "Available", 2),
                  number("LABCONDITION", 1, "Condition", 4),
                  count("AREA_SQM", 4, "Area in square metres"),
              },
              {"SCHCODE", "AC_YEAR", "LABID"}),
        table("VEMU2K_PASSEDBYMARKS",
              {
                  schoolYear(),
                  id("CLASSID", "Class"),
                  number("MARKSRANGE", 2, "Range of marks", 0),
                  count("TOT_BOYS", 5, "Boys"),
                  count("TOT_GIRLS", 5, "Girls"),
                  counts(5, "APPEARED_{caste}", "Appeared, {caste}", {{"caste", "OBC OTH"}}),
                  counts(5, "PASSED_{caste}", "Passed, {caste}", {{"caste", "SC ST OBC OTH"}}),
              },
              {"SCHCODE", "AC_YEAR", "CLASSID", "MARKSRANGE"}),
        table("VEMU2K_ENROLMENTBYSTREAM",
              {schoolYear(), id("STREAMID", "Stream"), id("CASTEID", "Social category"), pupilsByStream()},
              {"SCHCODE", "AC_YEAR", "STREAMID", "CASTEID"}),
        table("VEMU2K_REPEATERSBYSTREAM",
              {schoolYear(), id("STREAMID", "Stream"), id("CASTEID", "Social category"), pupilsByStream()},
              {"SCHCODE", "AC_YEAR", "STREAMID", "CASTEID"}),
        table("VEMU2K_TCHBYSUBJECT",
              {schoolYear(), id("SUBJECTID", "Subject"), id("CLASSID", "Class"),
               postsByCategory("910", "Classes 9 and 10"), postsByCategory("1112", "Classes 11 and 12")},
              {"SCHCODE", "AC_YEAR", "SUBJECTID", "CLASSID"}),
        table("VEMU2K_TCHCASTEMEDIUM",
              {
                  schoolYear(),
                  id("MEDIUM", "Medium of instruction"),
                  id("TCHTYPE", "Type of teacher"),
                  schoolFacts(),
                  counts(3, "{training}{caste}{staff}", "{training} teachers, {caste} {staff}",
                         {{"training", "TRN UTR"}, {"caste", "G C T O"}, {"staff", "M F"}}),
              },
              {"SCHCODE", "AC_YEAR", "MEDIUM", "TCHTYPE"}),
        table("VEMU2K_TCHCATMEDIUM",
              {
                  chars("SCHCODE", 7, "School code"),
                  text("AC_YEAR", 7, "Academic year"),
                  id("MEDIUM", "Medium of instruction"),
                  id("TCHCAT_ID", "Teacher category"),
                  count("NUM_SANCTIONED", 3, "Sanctioned posts"),
                  count("NUM_POSITION", 3, "Teachers in position"),
              },
              {"SCHCODE", "AC_YEAR", "MEDIUM", "TCHCAT_ID"}),
    };
}
