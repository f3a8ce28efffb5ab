#include "forms/recordforms.h"
#include "platform/data/shapes.h"
#include "print/codetexts.h"
#include "print/paperform.h"
#include "print/sectionpapers.h"
#include "schema/columnsof.h"

#include <QHash>

namespace {

constexpr int tracks = 24; ///< across the sheet; most answers take two

int tracksFor(const Column& column) {
    if (column.name == "TCHCODE") return 3; // twelve digits on one line
    return column.width > 30 ? 6 : column.width > 12 ? 4 : 2;
}

/// Hindi pages have room for all of the office's variables, whether or not they are in use.
Questions questionsOf(const PageStyle& style) {
    School school = style.school;
    school.allVariables = style.hindi;
    return teacherQuestions(school);
}

/// A post that nobody has filled in holds nothing but texts and codes to be replaced. Such a text never
/// becomes an answer. A teacher keeps his codes from year to year, except for the trainings, the days on
/// other work, and those that begin each year with the table's own value.
void leavePostsOpen(Definition& d) {
    QHash<QString, Value> made;
    for (const auto& [column, value] : blankTeacher({}, 0)) made.insert(column, value);
    const QString isNamed = QString("TCHNAME <> '%1'").arg(unnamedTeacher),
                  hasDays = QString(" and exists (select 1 from VEMU2K_MASTER where SCHCODE = :School and "
                                    "AC_YEAR = :Year and ") +
                            hasSchoolDays + ')';
    for (Column& column : d.columns) {
        if (column.name == "SLNO") continue;
        const bool isOfYear = !column.initial.isNull();
        const QString isAnswered = column.type == Type::Text ? "0" : isNamed + (isOfYear ? hasDays : "");
        leaveOpen(column, {made.value(column.name), column.initial}, isAnswered);
    }
}

} // namespace

/// A teacher takes as many lines as his questions need, in their order.
Definition teachersPaper(const PageStyle& style) {
    const Questions questions = questionsOf(style);
    Definition d{.arguments = {"School", "Year"}, .table = "VEMU2K_TEACHER", .fills = true};
    for (const Column& column : columnsOf(d.table))
        if (column.name == "SLNO" || std::ranges::any_of(questions, [&](const Question& question) {
                return question.columns == column.name;
            }))
            d.columns.push_back(column);
    leavePostsOpen(d);
    selectFrom(d, "where SCHCODE = :School and AC_YEAR = :Year order by SLNO");

    Block heads{.lines = {{{.text = style("No."), .look = Look::Head}}}, .even = true},
        fields{.lines = {{{.column = "SLNO", .look = Look::Display, .align = Align::Centre, .bold = true}}},
               .even = true};
    int used = 1;
    for (const Question& question : questions) {
        const Column& column = d.columns[d.columnIndex(question.columns)];
        const int span = tracksFor(column);
        if (used + span > tracks) {
            heads.lines.back().back().span += tracks - used;
            fields.lines.back().back().span += tracks - used;
            heads.lines.emplace_back();
            fields.lines.emplace_back();
            used = 0;
        }
        Cell heading = captionCell({.columns = question.columns, .label = question.label}, d.table, style);
        heading.look = Look::Head;
        heading.span = span;
        heads.lines.back().push_back(heading);
        fields.lines.back().push_back({.column = column.name,
                                       .look = Look::Field,
                                       .span = span,
                                       .wrap = column.width > 12,
                                       .align = column.width > 12 ? Align::Left : Align::Centre});
        used += span;
    }
    if (used < tracks) {
        heads.lines.back().push_back({.text = QChar(QChar::Nbsp), .look = Look::Head, .span = tracks - used});
        fields.lines.back().push_back(closedCell(tracks - used));
    }
    d.header = {std::move(heads)};
    d.detail = {std::move(fields)};
    return d;
}

/// The codes of all questions, for the foot of every sheet.
Band teacherLegend(const PageStyle& style) {
    QStringList plain;
    QString regional;
    for (const Question& question : teacherQuestions(style.school)) {
        const CodeTexts codes = codeTexts(question.answers, style);
        const QString caption = style(questionText({}, "VEMU2K_TEACHER", question.columns));
        if (question.columns == "MAINTAUGHT1") continue; // the second subject has the codes of the first
        if (!codes.plain.isEmpty()) plain << caption + ": " + codes.plain;
        if (!codes.regional.isEmpty()) regional += codes.regional + "  ";
    }
    Block block{.lines = {{{.text = plain.join(".   "), .wrap = true}}}, .frame = false};
    if (!regional.isEmpty())
        block.lines.push_back({{.text = regional, .wrap = true, .font = style.regionalFont}});
    return {block};
}
