/*
 * Assembles one SQLite statement as text. The functions return pairs of a column name and its SQL,
 * which become the select lists of chained common table expressions, so a later step can use the
 * names of an earlier one. The expressions rely on the table aliases m, s, b, v, e, r, d and t
 * that cardQuery() sets in its joins. The same pairs yield the list of result columns.
 */
#include "reports/reportcard.h"
#include "reports/reportsql.h"
#include "schema/steps.h"

// The query has three steps: the school's figures and their totals, the indicators made of them, and the
// grades of the indicators.

namespace {

using Step = QList<std::pair<QString, QString>>; ///< columns that a step adds, and their SQL

/// The text of a code, in SQL: the first of `texts` is that of code 1, `further` are those of high codes.
/// Codes without a text give null.
QString textOf(const QString& code, const QStringList& texts,
               const QList<std::pair<int, QString>>& further = {}) {
    // The place in `texts` sets the code, and an empty text only keeps its place: the list in
    // answer() gives branches for 1, 2 and 9. Texts are quoted as they are, so none may contain an
    // apostrophe.
    QString sql = "case " + code;
    for (int i = 0; i < texts.size(); i++)
        if (!texts[i].isEmpty()) sql += QString(" when %1 then '%2'").arg(i + 1).arg(texts[i]);
    for (const auto& [number, text] : further) sql += QString(" when %1 then '%2'").arg(number).arg(text);
    return sql + " end";
}

QString answer(const QString& column, const QString& none = "No response") {
    return textOf(column, {"Yes", "No", "", "", "", "", "", "", none});
}

/// The master's row keeps the posts of classes I to VIII apart from those of the secondary stages.
QString posts(const QString& name) {
    return QString("coalesce(m.%1, 0) + coalesce(m.%1_SEC, 0) + coalesce(m.%1_HSEC, 0)").arg(name);
}

QString all(const QString& pattern, const QList<Loop>& loops) {
    return '(' + sumOfCounts(pattern, loops) + ')';
}

QString share(const QString& part, const QString& whole, int factor = 100) {
    // The factor is written as 100.0 so that SQLite divides as real numbers: 3 of 8 gives 37.5. A
    // whole of 0 becomes null through nullif, and the outer coalesce turns that, or a null part,
    // into 0.
    return QString("coalesce(%3.0 * (%1) / nullif(%2, 0), 0)").arg(part, whole).arg(factor);
}

// Names found by a subquery are null when the code is missing or unknown, and the card keeps its
// row. Block and village come from inner joins in cardQuery(), so a school without them gets no
// row.
Step school() {
    // The position is the code, from Assamese 1 through English 19 to French 29. A language put in
    // between would shift all codes after it.
    const QStringList media{"Assamese", "Bengali",   "Gujarati", "Hindi",   "Kannada", "Kashmiri",
                            "Konkani",  "Malayalam", "Manipuri", "Marathi", "Nepali",  "Oriya",
                            "Punjabi",  "Sanskrit",  "Sindhi",   "Tamil",   "Telugu",  "Urdu",
                            "English",  "Bodo",      "Mising",   "Dogri",   "Khasi",   "Garo",
                            "Mizo",     "Bhutia",    "Lepcha",   "Limboo",  "French"};
    const QString furniture = "coalesce(m.%1, 9)";
    const QStringList amounts{"All", "Some", "None", "", "", "", "", "", "No Response"};
    // In `residential`, joining text to null gives null, so the coalesce drops the dash along with
    // a missing type. In the clevel columns a comparison is 1 or 0, so the sums count what holds.
    // `clevel_c` asks for posts first: without teacher rows its eight totals are all 0 and would
    // score 8.
    Step step{
        {"schname", "m.SCHNAME"},
        {"schcode", "s.SCHCODE"},
        {"ac_year", "m.AC_YEAR"},
        {"blkname", "b.BLKNAME"},
        {"edublock", "upper((select BLKNAME from VEMU2K_EDUBLOCK where BLKCD = m.EDUBLKCD))"},
        {"cluster", "(select CL_NAME from VEMU2K_CLUSTER where CL_CODE = m.CLCODE)"},
        {"village", "v.VILNAME"},
        {"panchayat", "(select PNCHNAME from VEMU2K_PANCHAYAT where PNCHCD = m.PNCHCD)"},
        {"constituency", "upper((select CONSTNAME from VEMU2K_CONSTITUENCY where CONSTCD = m.ACONSTCD))"},
        {"municipality", "upper((select MUNNAME from VEMU2K_MUNICIPALITY where MUNCD = m.MUNICIPALCD))"},
        {"city", "(select CITYNAME from VEMU2K_CITY where CITYCD = m.CITY)"},
        {"habitation", "upper((select HABITNM from VEMU2K_HABITATION where HABITCD = m.HABITCD))"},
        {"rururb", textOf("m.RURURB", {"Rural", "Urban", "", "", "", "", "", "", "No response"})},
        {"schtype", textOf("m.SCHTYPE",
                           {"Boys only", "Girls only", "Co-educational", "", "", "", "", "", "No response"})},
        {"residential", answer("m.SCHRESI") + " || coalesce(' - ' || " +
                            textOf("m.RESITYPE", {"Ashram (Govt.)", "Non-Ashram type (Govt.)", "Private",
                                                  "Others", "Not applicable"}) +
                            ", '')"},
        {"tchposn", posts("TCHPOSN")},
        {"paraposn", posts("PARAPOSN")},
        {"ntposn", posts("NTPOSN")},
        {"furntch", textOf(furniture.arg("FURNTCH"), amounts)},
        {"furnstu", textOf(furniture.arg("FURNSTU"), amounts)},
        {"kitshed", textOf("coalesce(m.KITSHED, 9)",
                           {"Available", "Not Available", "", "", "", "", "", "", "No Response"})},
        {"headteacher", "case when t.HeadTch > 0 then 'Yes' else 'No' end"},
        {"nontchdays", share("t.NonTchAss", "t.num", 1)},
        // clevel_a, clevel_b and clevel_c count reported key items. A missing code counts as 9, no response.
        {"clevel_a",
         "(coalesce(m.SCHCAT, 9) <> 9) + (coalesce(m.SCHMGT, 9) <> 9) + (coalesce(m.SCHTYPE, 9) <> 9) "
         "+ (coalesce(m.RURURB, 9) <> 9) + (" +
             posts("TCHPOSN") + " + " + posts("PARAPOSN") +
             " <> 0) + (m.YEARESTD is not null) + (m.CLCODE is not null)"},
        {"clevel_b",
         "(coalesce(m.BLDSTATUS, 9) <> 9) + (m.TOILETC is not null) + (m.TOILETG is not null) + "
         "(coalesce(m.BOUNDWALL, 9) <> 9) + (coalesce(m.WATER, 9) <> 9) + (coalesce(m.CLSPUCCA, 0) + "
         "coalesce(m.CLSPPUCCA, 0) + coalesce(m.CLSKUCCHA, 0) = coalesce(m.CLGOOD, 0) + coalesce(m.CLMAJOR, "
         "0) "
         "+ coalesce(m.CLMINOR, 0))"},
        {"clevel_c",
         QString("case when %1 + %2 > 0 then (TchSex9 = 0) + (TchCaste9 = 0) + (TchCategory9 = 0) + "
                 "(TchAQual9 = 0) + (TchPQual9 = 0) + (TchClsTaught9 = 0) + (TchSubTaught9 = 0) + "
                 "(TchYoj9 = 0) else 0 end")
             .arg(posts("TCHPOSN"), posts("PARAPOSN"))}};
    for (const char* list : {"SCHCAT", "SCHMGT", "BLDSTATUS", "WATER"})
        step << std::pair(QString(list).toLower() + "_desc",
                          QString("(select %1_DESC from VEMU2K_%1 where %1_ID = m.%1)").arg(list));
    step << std::pair("bndrywall_desc",
                      "(select BNDRYWALL_DESC from VEMU2K_BNDRYWALL where BNDRYWALL_ID = m.BOUNDWALL)");
    for (const char* column : {"ppsection", "shiftsch", "electricyn", "medcheck", "rampsyn", "pground"})
        step << std::pair(column, answer(QString("m.") + column));
    step << std::pair("bookbank", answer("m.BOOKBANK", "No reponse")); // spelt so on every card
    for (const char* column :
         {"lowclass",   "highclass", "yearestd", "disthq",  "distcrc",    "ppstudent", "ppteacher",
          "workdays",   "noinspect", "clrooms",  "clgood",  "clmajor",    "othroom",   "numbboard",
          "numbkinlib", "totcomp",   "toiletg",  "toiletc", "anandclass", "conti_r",   "conti_e",
          "funds_r",    "funds_e",   "osrc_r",   "osrc_e"})
        step << std::pair(column, QString("m.") + column);
    for (const char* grant : {"schmntcgrant_r", "schmntcgrant_e", "tlm_r", "tlm_e", "tle_r", "tle_e"})
        step << std::pair(grant, QString("coalesce(m.%1, 0)").arg(grant));
    for (const QString& number : steps("1-4")) {
        QList<std::pair<int, QString>> further{{99, "Others"}};
        if (number != "1") further << std::pair(98, "None");
        step << std::pair("medium" + number, textOf("m.MEDINSTR" + number, media, further));
    }
    for (const QString name :
         {"male_num", "female_num", "num", "tchnoacadqual", "tchwithprofqual", "magemore_55"})
        step << std::pair(name, "t." + name);
    return step;
}

/// The class table: a column for each class, and one for all.
Step classes() {
    // The first text starts the name on the card, the second is the column in the views: for girls
    // of class 5, enr5G is C5_TOTG and new5G is CURNEW_5G.
    const std::pair<QString, QString> figures[] = {
        {"enr", "C{class}_TOT{sex}"}, {"sc", "C{class}C{sex}"},       {"st", "C{class}T{sex}"},
        {"obc", "C{class}O{sex}"},    {"new", "CURNEW_{class}{sex}"}, {"dis", "C{class}_DIS_{sex}"}};
    Step step;
    // The last round passes the whole range 1-12 to the same patterns, which gives the sums named
    // enrall, secall, repallB and so on. indicators() refers to them by these names.
    for (const QString& grade : steps("1-12") + QStringList{"1-12"}) {
        const QString name = grade == "1-12" ? "all" : grade;
        step << std::pair("sec" + name, all("C{class}_SEC", {{"class", grade}}));
        for (const QString sex : {"B", "G"}) {
            for (const auto& [figure, pattern] : figures)
                step << std::pair(figure + name + sex, all(pattern, {{"class", grade}, {"sex", sex}}));
            // Three reasons make one figure: rep5G is C5GFAIL + A5GABS + C5GREAD, where
            // sumOfCounts() has changed the second name.
            step << std::pair(
                "rep" + name + sex,
                all("C{class}{sex}{reason}", {{"class", grade}, {"sex", sex}, {"reason", "FAIL ABS READ"}}));
        }
        step << std::pair("enr" + name, all("C{class}_TOT{sex}", {{"class", grade}, {"sex", "B G"}}));
    }
    return step;
}

/// Repeaters by reason in one sum each, and the figures of incentives and examinations, whose columns keep
/// their names on the card.
Step older() {
    Step step{{"failures", all("C{class}{sex}FAIL", {{"class", "1-8"}, {"sex", "B G"}})},
              {"absences", all("C{class}{sex}ABS", {{"class", "1-8"}, {"sex", "B G"}})}};
    for (const char* result : {"ENROL", "APPEAR", "TPASSED", "PASSM60"})
        step << std::pair(QString(result).toLower() + "_all",
                          all(QString(result) + "{class}{sex}", {{"class", "5 7"}, {"sex", "B G"}}));
    const Columns columns =
        counts(1, "{incentive}_{caste}{sex}", "-",
               {{"incentive", "TEXT STATION UNIFORM ATTEND"}, {"caste", "A C T O"}, sexes}) +
        counts(1, "{result}{class}{sex}", "-",
               {{"result", "ENROL APPEAR TPASSED PASSM60"}, {"class", "5 7"}, sexes});
    for (const TableColumn& column : columns) step << std::pair(column.name.toLower(), column.name);
    return step;
}

// Reads the columns of the first step by name, so renaming one there breaks this SQL. With enrall
// 90, tchposn 2 and paraposn 1, ptr is 90 / 3 = 30. The pass rates are shares of those who
// appeared, not of those enrolled.
Step indicators() {
    const QString enrolment = "enrall";
    return {{"ptr", share(enrolment, "tchposn + paraposn", 1)},
            {"scratio", share(enrolment, "clrooms", 1)},
            {"stu_per_sec", share(enrolment, "secall", 1)},
            {"girls", share("enrallG", enrolment)},
            {"sc", share("scallB + scallG", enrolment)},
            {"st", share("stallB + stallG", enrolment)},
            {"scgirls", share("scallG", "scallB + scallG")},
            {"stgirls", share("stallG", "stallB + stallG")},
            {"failed", share("failures", enrolment)},
            {"abs", share("absences", enrolment)},
            {"rptrs", share("repallB + repallG", enrolment)},
            {"passed", share("tpassed_all", "appear_all")},
            {"passedm60", share("passm60_all", "appear_all")},
            {"clsmajor", share("clmajor", "clrooms")},
            {"tchprofqual", share("tchwithprofqual", "num")},
            {"clevel_d", "case when enrall > 0 then 1 + (secall <> 0) else 0 end"}};
}

/// The grade of an indicator: 4 when the first condition holds, 3 for the second ... and 0 for none. In the
/// conditions # is the indicator.
QString grade(const QString& of, const QString& four, const QString& three, const QString& two,
              const QString& one) {
    // SQL takes the first branch that holds, so the conditions go from the best grade down and a
    // lower one needs only its own limit. The # is replaced last, once all four conditions are in
    // the text.
    return QString("case when %1 then 4 when %2 then 3 when %3 then 2 when %4 then 1 else 0 end")
        .arg(four, three, two, one)
        .replace("#", of);
}

Step grades() {
    // Grade 3 can't occur here, as its condition is the constant 0, which is false in SQL. A ratio
    // of 40 gets 4, 41 gets 2 and 61 gets 1; 20 or less and more than 100 get 0.
    const auto ratio = [](const QString& of) {
        return grade(of, "# > 20 and # <= 40", "0", "# > 40 and # <= 60", "# > 60 and # <= 100");
    };
    // Here 0 gets 4, 7.5 gets 3 and 50 still gets 1, while anything above gets 0.
    const auto fewer = [](const QString& of) { return grade(of, "# = 0", "# <= 10", "# <= 30", "# <= 50"); };
    // These limits are exclusive: 98 gets 3 and 80 gets 2.
    const auto more = [](const QString& of) { return grade(of, "# > 98", "# > 80", "# > 40", "# > 20"); };
    // The brackets matter because || binds tighter than + in SQLite. The highest total is 7 + 6 +
    // 8 + 2 = 23, so a further key item must also raise the 23 in `clevel_tot` and in `keyitems`,
    // a bar cut to one character per point.
    const QString keyItems = "(clevel_a + clevel_b + clevel_c + clevel_d)";
    // `acr` is what is lacking at 40 pupils a room: 100 pupils in 2 rooms have a ratio of 50, so
    // it is 100 / 40.0 - 2 = 0.5. The decimal in 40.0 avoids a whole-number division.
    return {{"marks_ptr", ratio("ptr")},
            {"marks_scr", ratio("scratio")},
            {"marks_failed", fewer("failed")},
            {"marks_abs", fewer("abs")},
            {"marks_passed", more("passed")},
            {"marks_passedm60", more("passedm60")},
            {"marks_tchprofqual", grade("tchprofqual", "# > 70", "# > 50", "# > 30", "# > 10")},
            {"marks_clsmajor", fewer("clsmajor")},
            {"acr", "case when scratio > 40 then round(enrall / 40.0 - clrooms, 1) else 0 end"},
            {"atr", "case when ptr > 40 then round(enrall / 40.0 - num, 1) else 0 end"},
            {"clevel_tot", keyItems + " || ' out of 23'"},
            {"keyitems", "substr('" + QString(23, QChar(0x2592)) + "', 1, " + keyItems + ')'}};
}

QString listed(const Step& step) {
    QStringList columns;
    for (const auto& [name, sql] : step) columns << sql + " as " + name;
    return columns.join(", ");
}

/// What the card tells about the school's teachers. `magemore_55` are those older than 55 years on 30
/// September of the card's first year.
QString teachersOf(const QString& year) {
    // An aggregate without group by returns one row even when the school has no teachers, and
    // total() then gives 0.0 where sum() gives null. That row keeps the join in cardQuery() from
    // losing the school. For a year that starts in 2008, `magemore_55` counts births before
    // '1953-09-30'; this compares texts, so dates must be written year first.
    return QString("select count(*) as num, total(SEX = 1) as male_num, total(SEX = 2) as female_num, "
                   "total(CATEGORY = 1) as HeadTch, total(QUALACAD > 3 and QUALACAD <> 9) as tchnoacadqual, "
                   "total(NONTCHASS) as NonTchAss, total(QUALPROF not in (6, 9)) as tchwithprofqual, "
                   "total(DOB < (substr(%1, 1, 4) - 55) || '-09-30') as magemore_55, "
                   "total(SEX = 9) as TchSex9, total(CASTE = 9) as TchCaste9, "
                   "total(CATEGORY = 9) as TchCategory9, total(QUALACAD = 9) as TchAQual9, "
                   "total(QUALPROF = 9) as TchPQual9, total(CLSTAUGHT = 9) as TchClsTaught9, "
                   "total(MAINTAUGHT = 9) as TchSubTaught9, total(coalesce(YOJ, 0) = 0) as TchYoj9 "
                   "from VEMU2K_TEACHER where SCHCODE = :TSchCd and AC_YEAR = %1")
        .arg(year);
}

} // namespace

// `year` goes into the text three times as SQL, so it must be an expression such as a parameter or
// a subquery, not a bare school year. :TSchCd stays open for the caller to bind.
CardQuery cardQuery(const QString& year) {
    const QString sameYear = " on %1.SCHCODE = m.SCHCODE and %1.AC_YEAR = m.AC_YEAR";
    const Step figures = school() + classes() + older();
    CardQuery query;
    // This order has to match the final select, where each `select *` passes on the earlier
    // columns and the step adds its own behind them.
    for (const Step& step : {figures, indicators(), grades()})
        for (const auto& [name, sql] : step) query.columns << name;
    // All these joins are inner, so a school-year missing in the master gives no row. The views e,
    // r and d start from the master and use left joins, so they don't drop one. The single row of
    // `teachers` needs no condition.
    query.sql = "with teachers as (" + teachersOf(year) + "), figures as (select " + listed(figures) +
                " from VEMU2K_SCHOOL s join VEMU2K_MASTER m on m.SCHCODE = s.SCHCODE "
                "join VEMU2K_BLOCK b on b.BLKCD = m.BLKCD join VEMU2K_VILLAGE v on v.VILCODE = s.VILCODE "
                "join VEMU2KV_ENRCENTXAM e" +
                sameYear.arg("e") + " join VEMU2KV_ENROLAGE2 r" + sameYear.arg("r") +
                " join VEMU2KV_DISABILITY d" + sameYear.arg("d") +
                " join teachers t where s.SCHCODE = :TSchCd and m.AC_YEAR = " + year +
                "), indicators as (select *, " + listed(indicators()) +
                " from figures) "
                "select *, " +
                listed(grades()) + " from indicators";
    return query;
}
