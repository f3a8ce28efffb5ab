/*
 * Turns the questions of a record section into a printable definition for one school and one year.
 * paperRecord picks the asked columns, makes unanswered ones print empty and builds the query;
 * paperForm adds columns for the names of places, builds the query again and has PaperForm lay the
 * questions out. The columns must be complete before the layout starts, because PaperForm takes
 * widths and place names from them.
 */
#include "print/paperform.h"

#include "dcf/sectionrows.h"
#include "forms/answers.h"
#include "platform/data/shapes.h"
#include "print/codetexts.h"
#include "schema/columnsof.h"
#include "schema/stillthere.h"

#include <QRegularExpression>

namespace {

// A question may have several columns, separated by spaces. For a heading or a legend the list is
// empty, so it adds nothing to the columns asked.
QStringList columnsOf(const Question& question) { return question.columns.split(' ', Qt::SkipEmptyParts); }

/// A query for the name of the place whose code is the answer; empty for other questions.
QString nameQuery(const Question& question, const QString& table) {
    // The columns text is used whole as one column name, so a question that is answered with a
    // place must have a single column.
    const AnswerPlaces* places = findPlaces(question.answers);
    return places ? nameInRegister(places->kind, table + '.' + question.columns) : QString();
}

/// How many tracks a box takes, so that the answer can be written by hand.
int boxOf(const Column& column) {
    // A number of width 3 gets 5 tracks and one of width 7 gets 8; a date gets 8 even if it is
    // narrow, and a text of width 20 gets 24 of the 40.
    if (column.width > 12) return 24;
    return column.width > 6 || column.type == Type::Date ? 8 : 5;
}

// Collects the lines of all questions in one block, in the order in which they are added. It keeps
// references to the definition and the style, so both must outlive it.
class PaperForm {
public:
    // One numbered question is enough to reserve two tracks on the lines that begin() starts, so
    // that captions stay aligned where a number is missing.
    PaperForm(Definition& definition, const Questions& questions, const PageStyle& style)
        : d(definition), m_style(style),
          m_numbers(
              std::ranges::any_of(questions, [](const Question& q) { return !q.number.isEmpty(); }) ? 2 : 0) {
    }

    void add(const Question& question) {
        question.columns.isEmpty() ? addHeading(question) : addQuestion(question);
    }
    Block block{.lines = {}, .even = true};

private:
    void addHeading(const Question& question) {
        if (!question.answers.isEmpty()) return addLegend(question);
        const QStringList texts = question.caption.split('|');
        // The first part of the caption is the heading, the others stand over the boxes. With
        // numbers, "Rooms|Good|Bad" leaves 40 - 2 - 12 = 26 tracks for "Rooms". Six tracks is also
        // the box width of questions with several columns, so heads and boxes line up.
        const int boxes = 6 * int(texts.size() - 1);
        Line line = begin(question);
        line.push_back(
            {.text = m_style(texts[0]), .span = paperTracks - m_numbers - boxes, .wrap = true, .bold = true});
        for (int i = 1; i < texts.size(); i++)
            line.push_back({.text = m_style(texts[i]), .span = 6, .align = Align::Centre, .bold = true});
        block.lines.push_back(line);
    }

    /// Tells codes that are answered elsewhere.
    void addLegend(const Question& question) {
        const QString codes = codeTexts(question.answers, m_style).plain;
        block.lines.push_back({{.name = question.label,
                                .text = m_style(question.caption) + ':' + codes,
                                .span = paperTracks,
                                .wrap = true}});
    }

    void addQuestion(const Question& question) {
        const QStringList names = columnsOf(question);
        const int box = names.size() > 1 ? 6 : boxOf(d.columns[d.columnIndex(names[0])]);
        // The first medium prints the long list of languages; the others leave it out.
        const bool isAgain = question.answers == "MEDINSTR" && question.columns != "MEDINSTR1";
        const CodeTexts codes = codeTexts(isAgain ? QString() : question.answers, m_style);
        // paperForm adds a column with this suffix for answers that are places. The name of the
        // place then gets 16 tracks between caption and boxes.
        const int place = d.columnIndex(names[0] + "_NAME"), placeName = place < 0 ? 0 : 16;
        Line line = begin(question);
        line.push_back(captionOf(question, codes));
        // The caption takes what is left of the line: with numbers, a place name and one box of 8
        // tracks, 40 - 2 - 8 - 16 = 14.
        line.back().span = paperTracks - m_numbers - box * int(names.size()) - placeName;
        if (placeName)
            line.push_back(
                {.column = d.columns[place].name, .look = Look::Display, .span = placeName, .wrap = true});
        for (const QString& name : names) line.push_back(boxCell(name, box));
        block.lines.push_back(line);
        // Regional code texts need a font of their own, so they can't join the caption's cell and
        // go on a line below.
        if (!codes.regional.isEmpty())
            block.lines.push_back(
                {{.text = codes.regional, .span = paperTracks, .wrap = true, .font = m_style.regionalFont}});
    }

    Line begin(const Question& question) const {
        // Without numbers the line starts with no cell at all, and the caption comes first.
        if (!m_numbers) return {};
        return {{.text = question.number, .span = m_numbers, .align = Align::Right}};
    }

    Cell boxCell(const QString& name, int span) const {
        // The same limit at which boxOf gives 24 tracks: such answers are written as text from the
        // left and may wrap.
        const bool isText = d.columns[d.columnIndex(name)].width > 12;
        return {.column = name,
                .look = Look::Field,
                .span = span,
                .wrap = isText,
                .align = isText ? Align::Left : Align::Centre};
    }

    Cell captionOf(const Question& question, const CodeTexts& codes) const {
        // Cuts a list of codes out of the caption when the codes are added behind it: "Electricity
        // (Yes=1, No=2)" becomes "Electricity", then a colon and the codes.
        static const QRegularExpression repeated(" *[\\[(](Yes|Rural) *=.*[\\])]");
        Cell cell = captionCell(question, d.table, m_style);
        if (!codes.plain.isEmpty()) cell.text = cell.text.remove(repeated) + ":   " + codes.plain;
        if (cell.name.isEmpty()) cell.name = legendName(question.answers);
        return cell;
    }
    // Answers written in capitals alone name a list of codes: "MEDINSTR" gives "t_medinstr". A
    // text with small letters gives no name.
    static QString legendName(const QString& answers) {
        return answers == answers.toUpper() && !answers.isEmpty() ? "t_" + answers.toLower() : QString();
    }

    Definition& d;
    const PageStyle& m_style;
    const int m_numbers; ///< tracks of the questions' numbers
};

} // namespace

void leaveOpen(Column& column, const QList<Value>& made, const QString& isAnswered) {
    QStringList values;
    for (const Value& value : made)
        if (!value.isNull()) values << '\'' + value.text() + '\'';
    // For the values 0 and 9 of a column X this reads: case when WORKDAYS > 0 or X not in ('0',
    // '9') then X end. Without days, a 9 is read as null and a 3 stays.
    column.stored =
        QString("case when %1 or %2 not in (%3) then %2 end").arg(isAnswered, column.name, values.join(", "));
    // The column may now read as null where the table holds a value, so it must not be written
    // back.
    column.written = false;
}

/// Makes the query find one row even if the school has no record.
static void selectRecord(Definition& d) {
    selectFrom(d, "where SCHCODE = :School and AC_YEAR = :Year");
    d.query.prepend(RowMaker{{.table = d.table}}.withAllRows(d.table));
}

/// The days are entered with the first answers. Before, "0 visits" or "No" may be an answer that nobody gave.
static void leaveUnanswered(Definition& d) {
    const bool isMeals = d.table == "VEMU2K_MDM";
    const RowMaker& maker = isMeals ? f_insert_mdm : f_insert_vemu2001;
    const QString hasDays = isMeals ? "DAYS_WITHFOOD > 0 or DAYS_WITHOUTFOOD > 0" : hasSchoolDays;
    for (Column& column : d.columns) {
        // Dates and texts print as stored; the values that stand for "not answered" are all
        // numbers.
        if (column.type != Type::Number) continue;
        QList<Value> made{0, column.initial}; // a carried record begins with the table's values
        if (const auto value = maker.valueOf(d.table, column.name))
            made << *value;
        else
            made << 2 << 9; // taken from the school's record, which may have no answer
        leaveOpen(column, made, hasDays);
    }
}

Definition paperRecord(const QString& table, const QStringList& asked) {
    Definition d{.arguments = {"School", "Year"}, .table = table};
    // The columns keep the order of the table, whatever the order in asked, and a name that occurs
    // twice there gives one column.
    for (const Column& column : columnsOf(table))
        if (asked.contains(column.name)) d.columns.push_back(column);
    // Must come before selectRecord, since it changes the expressions that the query reads.
    leaveUnanswered(d);
    selectRecord(d);
    return d;
}

Definition paperForm(const QString& table, const Questions& questions, const PageStyle& style) {
    QStringList asked;
    for (const Question& question : questions) asked += columnsOf(question);
    Definition d = paperRecord(table, asked);
    d.pagePerRow = true;
    // These names are added after leaveUnanswered, so they are shown even before the days are
    // entered.
    for (const Question& question : questions)
        if (const QString name = nameQuery(question, table); !name.isEmpty())
            d.columns.push_back(
                {.name = question.columns + "_NAME", .width = 50, .stored = name, .written = false});
    // paperRecord built its query before the columns with the names of places were there.
    selectRecord(d);

    PaperForm form(d, questions, style);
    for (const Question& question : questions) form.add(question);
    d.detail.push_back(std::move(form.block));
    return d;
}

// The title goes in front of what the header already has, so of two titles the one added last
// stands on top.
void addPaperTitle(Definition& definition, const QString& text) {
    definition.header.insert(definition.header.begin(),
                             Block{.lines = {{{.text = text, .bold = true}}}, .frame = false});
}
