/*
 * Turns a list of questions into a form on one record. recordForm() comes first: it takes the
 * columns from the table catalogue and gives those that are asked their codes and help. readDown()
 * then divides the list into newspaper columns, makes the cells of each question with lineOf() and
 * joins the pieces that stand side by side into common lines. Cells refer to the record's columns
 * by name.
 */
#include "forms/questionform.h"

#include "forms/answers.h"
#include "schema/catalogue.h"
#include "schema/columnsof.h"

#include <algorithm>

namespace {

/// The text of the status line: the question and its codes.
QString helpOf(const QString& question, const std::vector<Code>& answers) {
    QStringList codes;
    for (const Code& code : answers)
        if (code.offered) codes << code.text;
    // Up to 12 codes are listed. A longer list, or a single code, leaves the question alone.
    return codes.size() > 1 && codes.size() <= 12 ? question + ":   " + codes.join(",  ") : question;
}

QStringList columnsOf(const Question& question) { return question.columns.split(' ', Qt::SkipEmptyParts); }

} // namespace

QString questionText(const Question& question, const QString& table, const QString& column) {
    // A caption serves only if it speaks for one column on one line. In "CONTI_R CONTI_E" it
    // covers both fields, so each column is called by its own title.
    const bool isWhole =
        !question.caption.isEmpty() && !question.columns.contains(' ') && !question.caption.contains('\n');
    return isWhole ? question.caption : knownTable(table).knownColumn(column).title;
}

Definition recordForm(const QString& table, const School& school, const Questions& questions) {
    Definition d{.arguments = {"School", "Year"},
                 .columns = columnsOf(table),
                 .table = table,
                 .keys = knownTable(table).key};
    // Columns that no question names keep this title as their help.
    for (Column& column : d.columns) {
        const TableColumn& known = knownTable(table).knownColumn(column.name);
        column.help = known.title;
        if (known.holds == Holds::Count) column.emptied = 0;
    }
    for (const Question& question : questions)
        for (const QString& name : columnsOf(question)) {
            // A question may only name columns of this table. If two questions name the same
            // column, the later one sets its codes and help.
            Column& column = d.columns[d.columnIndex(name)];
            column.codes = answersOf(question.answers, school);
            column.help = helpOf(questionText(question, table, name), column.codes);
        }
    selectFrom(d, "where SCHCODE = :School and AC_YEAR = :Year");
    return d;
}

namespace {

/// The questions divided into newspaper columns of about equal length. A column begins with a heading if
/// there is one near.
std::vector<Questions> divided(const Questions& questions, int columns) {
    std::vector<Questions> parts;
    qsizetype from = 0;
    for (int part = 0; part < columns; part++) {
        // The rest is shared among the columns still to fill, rounded up: 17 questions in two
        // columns give 18 / 2 = 9, then 8. The last column takes all that is left.
        const qsizetype length = (questions.size() - from + columns - part - 1) / (columns - part);
        qsizetype to = from + length;
        // The nearest heading wins, and at equal distance the later one. The cut falls before it,
        // so it opens the next column.
        for (const int away : {0, 1, -1, 2, -2, 3, -3})
            if (part + 1 < columns && from + length + away < questions.size() &&
                questions[from + length + away].columns.isEmpty()) {
                to = from + length + away;
                break;
            }
        parts.push_back(questions.mid(from, to - from));
        from = to;
    }
    return parts;
}

/// The cells of one question: number, text, fields.
Line lineOf(const Definition& definition, const Question& question, bool numbered, int fields, int& tab) {
    const bool isHeading = question.columns.isEmpty();
    const QStringList names = columnsOf(question),
                      texts = isHeading ? question.caption.split('|') : QStringList{question.caption};
    Line line;
    if (numbered) line.push_back({.text = question.number, .bold = isHeading});
    // A heading needs text before its first bar, as it has no column whose title could stand in.
    const QString text = texts[0].isEmpty() ? questionText(question, definition.table, names[0]) : texts[0];
    // A heading without further parts runs over the text and all fields. One with parts stays in
    // the text's place, so that the parts stand over the fields.
    const int across = isHeading && texts.size() == 1 ? fields + 1 : 1;
    const bool isLong = text.size() > 44 && text.size() < 60; // gets the width to stay on one line
    line.push_back({.name = question.label.isEmpty() && !isHeading ? names[0] + "_t" : question.label,
                    .text = text,
                    .span = across,
                    .chars = isLong ? int(text.size() * 9 / 10) : 0,
                    .bold = isHeading});
    for (int i = 1; i < texts.size(); i++) line.push_back({.text = texts[i], .bold = true});
    // A single field takes the width of all; several take one place each. The tab number runs on
    // from question to question through the reference.
    for (const QString& name : names)
        line.push_back({.column = name,
                        .look = Look::Field,
                        .span = names.size() == 1 ? fields : 1,
                        .chars = question.chars,
                        .tab = tab += 10});
    return line;
}

} // namespace

void readDown(Definition& definition, const Questions& questions, int columns) {
    const bool numbered =
        std::ranges::any_of(questions, [](const Question& q) { return !q.number.isEmpty(); });
    qsizetype fields = 1;
    for (const Question& question : questions) fields = std::max(fields, columnsOf(question).size());

    int tab = 10000; // the Tab key comes here after all cells above
    // With two fields and numbers a column is 4 wide, so the second begins at 5.
    const int tracks = int(fields) + 1 + numbered, gap = 1;
    Block block{.frame = false};
    int begin = 0;
    for (const Questions& part : divided(questions, columns)) {
        // Lines are only ever added, so a shorter second column doesn't cut off the first.
        block.lines.resize(std::max<size_t>(block.lines.size(), part.size()));
        for (qsizetype i = 0; i < part.size(); i++) {
            Line& line = block.lines[i];
            int used = 0;
            for (const Cell& cell : line) used += cell.span;
            // Fills up to where this column begins: 1 behind a full line of width 4, or 5 where
            // the column before has ended already.
            if (used < begin) line.push_back({.span = begin - used, .chars = 3});
            const Line more = lineOf(definition, part[i], numbered, int(fields), tab);
            line.insert(line.end(), more.begin(), more.end());
        }
        begin += tracks + gap;
    }
    definition.detail.push_back(std::move(block));
    definition.pagePerRow = true;
}
