/*
 * Lays out a school's report card in English or Hindi. card joins three blocks: the particulars
 * taken from cardColumns, a table with a line for each grade, and last year's incentives and
 * results. The blocks hold no figures but column names, many of them put together from short
 * parts, which must agree with the columns that cardQuery delivers. Two entries offer the card of
 * the year asked for; cardOfYearBefore makes the same card with an SQL expression in place of the
 * year.
 */
#include "reports/reportcard.h"

#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "windows/look.h"

namespace {

enum class Language : char { English, Hindi };

QString in(Language language, const char* english, const char* hindi) {
    return QString::fromUtf8(language == Language::Hindi ? hindi : english);
}

/// A caption and what stands beside it, or a heading across.
Line cellsOf(const CardLine& line, int tracks, Language language) {
    // The spans add up to tracks in each of the three forms. With 20 tracks and room 5, a second
    // value without a mask makes 10 + 5 + 5. With a mask the second cell is 2 wide and the caption
    // gets 13; with neither, the caption takes 15.
    const QString text = in(language, line.english, line.hindi), value = line.value, second = line.second;
    if (value.isEmpty())
        return {{.text = text, .look = Look::Head, .span = tracks, .align = Align::Left, .bold = true}};
    if (text.isEmpty()) // the bar of the items reported
        return {{.column = value, .look = Look::Display, .span = line.room},
                {.column = second, .look = Look::Display, .span = tracks - line.room, .points = 6}};
    const bool isIndicator = line.mask[0] != 0;
    const int beside = isIndicator ? 2 : second.isEmpty() ? 0 : line.room;
    const double points = beside && !isIndicator ? 7 : 0; // small: sums of money have up to eight digits
    Line cells{{.text = text, .span = tracks - line.room - beside, .points = points},
               {.column = value,
                .look = Look::Display,
                .span = line.room,
                .wrap = true,
                .mask = line.mask,
                .points = points}};
    if (beside) cells.push_back({.column = second, .look = Look::Display, .span = beside, .points = points});
    return cells;
}

Block particulars(Language language) {
    Block block{.even = true};
    // Appends to the last line of the block, so a line must exist before the first call. The three
    // pairs below use 7 + 20 + 7 + 6 + 8 + 12 = 60 tracks.
    const auto add = [&](const char* english, const char* hindi, const char* column, int span, int room) {
        block.lines.back().push_back({.text = in(language, english, hindi), .span = span});
        block.lines.back().push_back(
            {.column = column, .look = Look::Display, .span = room, .wrap = true, .bold = true});
    };
    block.lines.emplace_back();
    add("School Name", "विद्यालय का नाम", "schname", 7, 20);
    add("School Code", "विद्यालय कोड", "schcode", 7, 6);
    add("Revenue Block", "राजस्व विकास खण्ड", "blkname", 8, 12);
    size_t lines = 0;
    // The longest column decides the number of lines. Shorter ones are filled up with an empty
    // cell of their full width, or the columns to their right would slide left.
    for (const CardColumn& column : cardColumns()) lines = std::max(lines, column.lines.size());
    for (size_t i = 0; i < lines; i++) {
        Line line;
        for (const CardColumn& column : cardColumns())
            if (i < column.lines.size())
                for (const Cell& cell : cellsOf(column.lines[i], column.tracks, language))
                    line.push_back(cell);
            else
                line.push_back({.look = Look::Head, .span = column.tracks}); // all of them become one
        block.lines.push_back(line);
    }
    return block;
}

/// The headings of a list, as lines of a block in the middle of the page.
std::vector<Line> headingsOf(const std::vector<Caption>& captions) {
    // Borrows makeList for its headings alone: a throwaway definition takes the captions, and its
    // first header block holds the lines. A text such as "A|B" is thus stacked here as it is in
    // the lists.
    Definition list;
    makeList(list, captions);
    return list.header[0].lines;
}

Block classTable(Language language) {
    const auto text = [&](const char* english, const char* hindi) {
        return in(language, english, hindi) + '|';
    };
    const QString boys = in(language, "Boys", "बालक"), girls = in(language, "Girls", "बालिका"),
                  all = in(language, "All", "सभी");
    const std::pair<QString, QString> groups[] = {{text("Enrolment", "नामांकन"), "enr"},
                                                  {text("Repeaters", "पुनरावर्तक"), "rep"},
                                                  {text("SC enrolment", "अ.जा. नामांकन"), "sc"},
                                                  {text("ST enrolment", "अ.ज.जा. नामांकन"), "st"},
                                                  {text("OBC enrolment", "अ.पि.व. नामांकन"), "obc"},
                                                  {text("New admissions", "नव प्रवेश"), "new"},
                                                  {text("Enr. with disabilities", "विकलांग"), "dis"}};
    std::vector<Caption> headings{{.column = {}, .text = in(language, "Grade", "कक्षा")}};
    QStringList figures;
    // Heading and figure are added together, which keeps the cells of the lines below in step with
    // the headings.
    const auto add = [&](const QString& heading, const QString& figure) {
        headings.push_back({.column = {}, .text = heading});
        figures << figure;
    };
    for (const auto& [heading, figure] : groups) {
        add(heading + boys, figure + "%1B");
        add(heading + girls, figure + "%1G");
        // Enrolment has two more columns than the other groups, headed "All" and "Sec."; that
        // makes 7 x 2 + 2 = 16 figures after the grade.
        if (figure != "enr") continue;
        add(heading + all, "enr%1");
        add(in(language, "Sec.", "अनु."), "sec%1");
    }

    Block block{.lines = headingsOf(headings)};
    const QStringList names = QString("I II III IV V VI VII VIII IX X XI XII").split(' ');
    // The 13th pass is the total. It must not read names, which has twelve entries, so isTotal is
    // asked first. Its suffix "all" turns "enr%1B" into enrallB, where grade 7 gives enr7B.
    for (int grade = 1; grade <= 13; grade++) {
        const bool isTotal = grade == 13;
        const QString suffix = isTotal ? "all" : QString::number(grade);
        Line line{{.text = isTotal ? in(language, "Total", "योग") : names[grade - 1], .bold = isTotal}};
        for (const QString& figure : figures)
            line.push_back({.column = figure.arg(suffix),
                            .look = Look::Display,
                            .chars = isTotal ? 6 : 5,
                            .align = Align::Right,
                            .points = isTotal ? 7. : 0});
        block.lines.push_back(line);
    }
    return block;
}

Block lastYear(Language language) {
    struct Row {
        const char *incentive, *hindi, *columns, *result, *resultHindi, *resultColumns;
    };
    const Row rows[] = {
        {"Free text books", "निःशुल्क पाठ्यपुस्तकें", "text_", "Enrolment (prev. yr.)", "नामांकन (गत वर्ष)", "enrol"},
        {"Free stationary", "निःशुल्क लेखन सामग्री", "station_", "Students Appeared", "परीक्षा में बैठे", "appear"},
        {"Free uniform", "निःशुल्क गणवेश", "uniform_", "Students Passed", "उत्तीर्ण", "tpassed"},
        {"Attendnce scholarship", "उपस्थिति छात्रवृत्ति", "attend_", "Passed with >= 60%", ">= 60% सहित उत्तीर्ण",
         "passm60"}};
    const QString boys = '|' + in(language, "Boys", "बालक"), girls = '|' + in(language, "Girls", "बालिका");
    std::vector<Caption> headings;
    const auto add = [&](const QString& heading) { headings.push_back({.column = {}, .text = heading}); };
    const auto addBoth = [&](const char* english, const char* hindi) {
        add(in(language, english, hindi) + boys);
        add(in(language, english, hindi) + girls);
    };
    add(in(language, "Incentives primary\nstudents (Last year)", "प्रोत्साहन, प्राथमिक\nविद्यार्थी (गत वर्ष)"));
    addBoth("General students", "सामान्य");
    addBoth("SC students", "अ.जा.");
    addBoth("ST students", "अ.ज.जा.");
    addBoth("OBC students", "अ.पि.व.");
    add(in(language, "Examination result\n(Last Session)", "परीक्षा परिणाम\n(गत सत्र)"));
    addBoth("Grade IV / V", "कक्षा IV / V");
    addBoth("Grade VII / VIII", "कक्षा VII / VIII");

    Block block{.lines = headingsOf(headings)};
    for (const Row& row : rows) {
        Line line{{.text = in(language, row.incentive, row.hindi)}};
        // Builds a name from the stem, one character for the group and the sex: "text_" with
        // "acto" gives text_ab, text_ag, text_cb and so on. The order of the groups must match
        // that of the headings: General, SC, ST and OBC.
        const auto addFigures = [&](const char* columns, const QString& groups, int digits) {
            for (const QChar group : groups)
                for (const char* sex : {"b", "g"})
                    line.push_back({.column = QString(columns) + group + sex,
                                    .look = Look::Display,
                                    .chars = digits,
                                    .align = Align::Right});
        };
        // Eight figures, a caption and four more figures follow the first cell, which makes 14
        // cells for the 14 headings.
        addFigures(row.columns, "acto", 4);
        line.push_back({.text = in(language, row.result, row.resultHindi)});
        addFigures(row.resultColumns, "57", 5);
        block.lines.push_back(line);
    }
    return block;
}

// year is SQL that goes into the query text, not a value; the default stands for the argument
// TYear.
Definition card(Language language, const QString& year = ":TYear") {
    const CardQuery query = cardQuery(year);
    Definition d{.title = "School report card", .query = query.sql, .arguments = {"TSchCd", "TYear"}};
    for (const QString& name : query.columns) d.columns.push_back({.name = name, .width = 4});
    // A line with a mask shows a number, so its column is changed to that type. Its value must
    // therefore name a column of the query.
    for (const CardColumn& column : cardColumns())
        for (const CardLine& line : column.lines)
            if (line.mask[0]) d.columns[d.columnIndex(line.value)].type = Type::Number;

    const QString title =
        in(language, "S C H O O L   R E P O R T   C A R D   -   ", "विद्यालय प्रतिवेदन पत्रक   -   ");
    // The year comes from the row and not from the argument TYear, as the two differ in a card of
    // the year before.
    const auto heading = [title](const RowRef& row) -> Value { return title + row["ac_year"].text(); };
    d.header = {{.lines = {{{.text = in(language, "Table :", "तालिका :")},
                            {.value = heading, .look = Look::Title, .span = 8, .align = Align::Centre},
                            {}}},
                 .frame = false,
                 .even = true}};
    d.detail = {particulars(language), classTable(language), lastYear(language)};
    const QString publisher = contactText("maker/lines").replace('\n', ", ");
    d.foot = {
        {.lines = {{{.text = (language == Language::English ? "Vemu " : "") + publisher}}}, .frame = false}};
    d.pagePerRow = true;
    d.paper = Paper::Portrait;
    d.dense = true;
    return d;
}

/// The year before :TYear, in SQL: 1999-00 for 2000-01.
const QString yearBefore = "printf('%d-%02d', substr(:TYear, 1, 4) - 1, substr(:TYear, 1, 4) % 100)";

const DefinitionEntry english("dw_rpt_schrepcrd_2k6", [] { return card(Language::English); });
const DefinitionEntry hindi("dw_rpt_schrepcrd_2k6_hnd", [] { return card(Language::Hindi); });

} // namespace

// A name that ends in _hnd, in upper or lower case, gives Hindi, any other English. For 2005-06
// the expression yields 2005 - 1 and 2005 % 100, which is 2004-05. At the turn of the century 2000
// % 100 is 0, which %02d writes as 00.
Definition cardOfYearBefore(const QString& name) {
    return card(name.endsWith("_hnd", Qt::CaseInsensitive) ? Language::Hindi : Language::English, yearBefore);
}
