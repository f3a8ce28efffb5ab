/*
 * Turns a Report, a plain description of figures and texts, into the Definition that is queried
 * and drawn. makeReport creates columns for the figures, lets makeList and addTotals lay out the
 * lines, and then goes back over the finished cells to add colours, masks and ratios. Texts with
 * names in braces become functions, so their values are looked up when the report is drawn and not
 * when it is defined.
 */
#include "reports/report.h"

#include "current/globals.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "platform/system/clock.h"
#include "platform/system/text.h"
#include "reports/reportsql.h"
#include "windows/look.h"

namespace {

const QColor silver(192, 192, 192), cyan(0, 255, 255);

QString areaText(const Value& code) {
    if (code.isNull()) return "All Areas";
    return code == Value(1) ? "Rural Areas" : code == Value(2) ? "Urban Areas" : QString();
}

// Differs from areaText in two ways: 9 has a text of its own, and an unknown code reads "All
// Areas" where areaText leaves the text empty.
QString placeText(const Value& code) {
    return code == Value(1)   ? "Rural Area"
           : code == Value(2) ? "Urban Area"
           : code == Value(9) ? "No Response"
                              : "All Areas";
}

/// A name over a report. It is read when it is drawn, for a report can be without any line, and the office
/// may have changed the name since it began to work.
QString nameBy(const QString& query, const Values& values = {}) {
    QString name;
    tran_orcl.selectInto(query, values, name);
    return name;
}

/// The text of the code that was asked for; without one that of the first entry, "All ...".
QString codeText(const QString& list, const Value& asked) {
    return nameBy(QString("select %1_DESC from VEMU2K_%1 where %1_ID = ?").arg(list),
                  {asked.isNull() ? Value(0) : asked});
}

QString yearOf(const RowRef& row) {
    for (const char* argument : {"Current_Year", "TYear", "GYear"})
        if (const Value year = row.argument(argument); !year.isNull()) return year.text();
    return {};
}

QString filled(QString text, const RowRef& row) {
    // value is a function, so that the database is asked for a name only when the text contains
    // it.
    const auto fill = [&](const char* name, const auto& value) {
        if (text.contains(name)) text.replace(name, value());
    };
    fill("{district}", [&] { return nameBy("select DISTNAME from VEMU2K_DISTRICT"); });
    fill("{management}", [&] { return codeText("SCHMGT", row.argument("TMgt")); });
    fill("{category}", [&] { return codeText("SCHCAT", row.argument("TCat")); });
    fill("{area}", [&] { return areaText(row.argument("TRur")); });
    fill("{place}", [&] { return placeText(row.argument("TRur")); });
    fill("{year}", [&] { return yearOf(row); });
    fill("{previous}", [&] { return row.argument("Prev_Year").text(); });
    fill("{lines}", [&] { return QString::number(row.count()); });
    return text;
}

/// A ratio whose divisor is 0 counts as 0.
Value divided(double above, double below) { return below == 0 ? 0 : above / below; }

// The names are copied, because the returned function can outlive figure and report. For Fewer, 12
// before and 10 now give silver; equal numbers give no colour. With an empty previous both names
// mean the same column, and neither Fewer nor More can mark anything.
std::function<QColor(const RowRef&)> markOf(const Figure& figure, const Report& report) {
    if (figure.mark == Figure::Mark::None) return {};
    return [mark = figure.mark, name = figure.name.toLatin1(),
            before = (figure.name + report.previous).toLatin1()](const RowRef& row) -> QColor {
        const double now = row[name.data()].number();
        if (mark == Figure::Mark::Some) return now > 0 ? cyan : QColor();
        const double then = row[before.data()].number();
        return (mark == Figure::Mark::Fewer ? then > now : now > then) ? silver : QColor();
    };
}

// Splits "A / B" into two column names. The spaces belong to the separator, so isRatio does not
// take "A/B" for a ratio.
struct Ratio {
    QByteArray above, below;
    explicit Ratio(const QString& value)
        : above(value.section(" / ", 0, 0).toLatin1()), below(value.section(" / ", 1).toLatin1()) {}
    Value operator()(const RowRef& row) const {
        return divided(row[above.data()].number(), row[below.data()].number());
    }
    // Divides the sums instead of adding the quotients: 10 / 2 and 30 / 3 give 40 / 5 = 8, not 5 +
    // 10.
    Value ofAll(const RowRef& row) const { return divided(row.sum(above.data()), row.sum(below.data())); }
};

bool isRatio(const Figure& figure) { return figure.value.contains(" / "); }

} // namespace

void fillReportTexts(Band& band) {
    for (Cell* cell : allCells(band)) {
        // Texts with {page} or {pages} keep their braces here, as filled does not know these
        // names.
        if (!cell->text.contains('{') || cell->text.contains("{page")) continue;
        cell->value = [text = cell->text](const RowRef& row) -> Value { return filled(text, row); };
        cell->text.clear();
    }
}

void addReportHead(Definition& definition, const QStringList& title, const QStringList& facts, Align corner) {
    Block head{.frame = false};
    if (corner != Align::Auto)
        head.lines = {{{.text = corner == Align::Left ? "Table :" : "Table No. :", .align = corner}}};
    for (const QString& line : title)
        head.lines.push_back({{.text = line, .look = Look::Title, .align = Align::Centre}});
    head.lines.push_back({{.text = facts.join("       ")}});
    definition.header = {head};
}

void addReportFoot(Definition& definition) {
    const auto printed = [](const RowRef&) -> Value { return dateText(now(), "dd, MMMM yyyy hh:mm AP"); };
    const QString maker = contactText("maker/lines").replace('\n', ", ");
    definition.foot = {{.lines = {{{.value = printed},
                                   {.text = maker, .align = Align::Centre},
                                   {.text = "Page {page} of {pages}", .align = Align::Right}}},
                        .frame = false}};
}

Definition makeReport(const Report& report) {
    Definition d{.title = report.name,
                 .query = reportQuery(report),
                 .arguments = report.arguments,
                 .columns = {{.name = "blkcd", .width = 2}, {.name = "blkname", .width = 20}}};
    std::vector<Caption> captions{{"blkcd", report.codes ? "Block Code" : ""}, {"blkname", report.blocks}};
    const bool compares = !report.previous.isEmpty();
    if (compares)
        captions.insert(captions.begin(),
                        {.column = {}, .text = " ", .chars = 2, .value = [](const RowRef& row) {
                             return Value(row.number());
                         }});
    const auto add = [&](const Figure& figure, const QString& name, const QString& heading) {
        d.columns.push_back({.name = name, .type = Type::Number, .width = 5, .mask = figure.mask});
        captions.push_back({name, heading});
    };
    for (const Figure& figure : report.figures) {
        // A ratio gets a caption but no column of its own, since it is worked out from two others.
        // Both must be columns of the same report.
        if (isRatio(figure)) {
            captions.push_back(
                {.column = {}, .text = figure.heading, .chars = 5, .value = Ratio(figure.value)});
            continue;
        }
        if (compares) add(figure, figure.name + report.previous, figure.heading + "|{previous}");
        add(figure, figure.name, figure.heading + (compares ? "|{year}" : ""));
    }
    // addReportHead assigns the header anew, so it must run before makeList puts the headings
    // there.
    addReportHead(d, report.title, report.facts, report.corner);
    makeList(d, captions);
    addTotals(d, d.summary, report.total);

    Line &row = d.detail[0].lines[0], &totals = d.summary[0].lines[0];
    findCell(d, "blkname")->wrap = true;
    size_t fromEnd = 0;
    for (auto figure = report.figures.rbegin(); figure != report.figures.rend(); figure++) {
        // Cells are counted from the right, so that it does not matter how many stand before the
        // figures in either line. In a comparison the first pass takes cell 1 from the end and the
        // second cell 3, stepping over the year before.
        fromEnd++;
        Cell &cell = row[row.size() - fromEnd], &total = totals[totals.size() - fromEnd];
        cell.background = markOf(*figure, report);
        total.mask = figure->sumMask;
        if (isRatio(*figure)) {
            total.value = [ratio = Ratio(figure->value)](const RowRef& all) { return ratio.ofAll(all); };
            cell.mask = total.mask = figure->mask;
        }
        fromEnd += compares;
    }
    Block notes{.frame = false};
    for (const QString& note : report.notes) notes.lines.push_back({{.text = note}});
    if (!notes.lines.empty()) d.summary.push_back(notes);
    // Comes after makeList, addTotals and the notes, so that {year} and {previous} in the column
    // headings are reached too.
    fillReportTexts(d.header);
    fillReportTexts(d.summary);
    if (report.foot) addReportFoot(d);
    // A comparison has three captions before its figures: five figures make 3 + 10 = 13 and turn
    // the page, while a plain report with ten makes 12 and stays upright.
    d.paper = captions.size() > 12 ? Paper::Landscape : Paper::Portrait;
    return d;
}
