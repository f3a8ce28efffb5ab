#include "dcf/sections.h"
#include "platform/data/row.h"
#include "print/codetexts.h"
#include "print/sectionpapers.h"
#include "schema/catalogue.h"
#include "schema/rowmaker.h"

#include <QRegularExpression>

namespace {

constexpr int labelChars = 18; ///< at most, for the names of the rows; longer ones wrap

// Widths of the supplementary variables, in letters.
constexpr int questionChars = 58, answerChars = 34;

/// Who makes the rows of a section; null for one whose record comes with the school's.
const RowMaker* makerOf(int section) { return findSection(section)->maker; }

/// The class of a count: 12 of C12_B and CURNEW_12B; 0: none.
int classOf(const QString& column) {
    static const QRegularExpression count("^(?:C|[A-Z]+_)(\\d+)_?[BG]$");
    return count.match(column).captured(1).toInt();
}

/// Translates a heading with years in it. The translations have %1 and %2 in place of the years.
void translateYears(Cell& cell, const PageStyle& style) {
    cell.value = [english = cell.value, style](const RowRef& row) -> Value {
        static const QRegularExpression year("\\d{4}-\\d\\d");
        QString text = english(row).text();
        QStringList years;
        for (auto match = year.match(text); match.hasMatch(); match = year.match(text)) {
            years << match.captured();
            text.replace(match.capturedStart(), match.capturedLength(), '%' + QString::number(years.size()));
        }
        text = style(text);
        for (qsizetype i = 0; i < years.size(); i++) text.replace('%' + QString::number(i + 1), years[i]);
        return text;
    };
}

/// Shows the text of a code as plain text, which takes less room than a field with a list.
void nameByText(Cell& cell, const Column& column, int place, const PageStyle& style) {
    QHash<QString, QString> texts;
    for (const Code& code : column.codes) texts.insert(code.value.text(), style(code.text));
    if (column.name == "MEDINSTR")
        for (const int none : {noMedium, 99}) texts.insert(QString::number(none), {}); // room to write one
    cell.value = [place, texts](const RowRef& row) -> Value {
        const QString stored = row[place].text();
        return texts.value(stored, stored);
    };
    cell.column.clear();
    qsizetype longest = 0;
    for (const QString& text : std::as_const(texts)) longest = std::max(longest, text.size());
    if (cell.chars == 0) cell.chars = int(std::min<qsizetype>(longest, labelChars));
    cell.wrap = true;
}

/// Figures that the office asks for and no section stores: a line with empty boxes for each Hindi label. Only
/// Hindi pages have them, whether or not the office still counts the variable among those in use.
void addVariables(Definition& d, const QString& group, const PageStyle& style) {
    if (group.isEmpty() || !style.hindi) return;
    const Line& row = d.detail.back().lines.back();
    std::vector<Line> lines;
    for (int number = 1; number <= (group == "ENROL" ? 3 : 5); number++) {
        const VariableLabel label = variableLabel(group + QString::number(number), style);
        if (!label.translated) continue;
        Line line;
        for (const Cell& cell : row) {
            const bool isBox = cell.look == Look::Field || cell.look == Look::Total;
            line.push_back(
                {.look = isBox ? Look::Field : Look::Total, .span = cell.span, .hidden = cell.hidden});
        }
        line[0].text = label.text;
        if (label.regional) line[0].font = style.regionalFont;
        lines.push_back(line);
    }
    if (lines.empty()) return;
    if (d.summary.empty()) d.summary.emplace_back();
    std::vector<Line>& below = d.summary.front().lines;
    below.insert(below.end(), lines.begin(), lines.end());
}

/// Explains the codes in the boxes, below the table.
void addLegend(Definition& d, const PageStyle& style) {
    for (const Line& line : d.detail.back().lines)
        for (const Cell& cell : line) {
            const int place = d.columnIndex(cell.column);
            if (place < 0 || cell.look != Look::Field || d.columns[place].codes.empty()) continue;
            QStringList codes;
            for (const Code& code : d.columns[place].codes)
                codes << QString(code.value.text() + ' ' + style(code.text.section(" - ", 1)))
                             .replace(' ', QChar::Nbsp);
            const QString title = style(questionText({}, d.table, cell.column));
            d.summary.push_back(
                {.lines = {{{.text = title + ":   " + codes.join(",  "), .wrap = true}}}, .frame = false});
            d.columns[place].codes.clear();
        }
}

/// The school's stored rows as the page counts them. Classes that it leaves out don't count in the sums
/// either. The shorter table of ages ends in "17 and above": children who are older count there.
QString storedRows(const QString& table, const PageStyle& style) {
    const bool endsWith17 = table == "VEMU2K_ENRAGEBYCASTE" && style.school.highClass <= 8;
    const QString age = "min(AGEID, 17)";
    QStringList columns;
    for (const TableColumn& column : knownTable(table).columns) {
        QString value = column.name;
        if (classOf(column.name) > style.school.highClass)
            value = "null";
        else if (endsWith17 && column.holds == Holds::Count)
            value = "sum(" + column.name + ')';
        else if (endsWith17 && column.name == "AGEID")
            value = age;
        columns << value + " as " + column.name;
    }
    return "select " + columns.join(", ") + " from main." + table + " where SCHCODE = :School" +
           (endsWith17 ? " and AC_YEAR = :Year group by CASTEID, " + age : QString());
}

/// The rows that the section should have; a record in one line of its own.
void findAllRows(Definition& d, int section, int caste, const PageStyle& style) {
    const RowMaker record{{.table = d.table}},
        ofCaste{{.table = d.table, .keys = keySets({"4-22 " + QString::number(caste)})}};
    const RowMaker* maker = caste > 0 ? &ofCaste : makerOf(section);
    d.query.prepend((maker ? maker : &record)->withAllRows(d.table, storedRows(d.table, style)));
}

/// For Definition::blank: whether all rows still hold what they were made with.
std::function<bool(const RowRef&)> isUntouched(const Definition& d, const QList<int>& fields,
                                               const RowMaker* maker) {
    std::vector<std::pair<int, Value>> made;
    for (const int place : fields) {
        const auto value = maker ? maker->valueOf(d.table, d.columns[place].name) : Value(0);
        made.push_back({place, value.value_or(Value(0))});
    }
    const auto isTouched = [made](const RowRef& row) -> Value {
        return std::ranges::any_of(made, [&](const auto& field) {
            const Value& value = row[field.first];
            return !value.isNull() && value.number() != field.second.number();
        });
    };
    return [isTouched](const RowRef& row) { return row.sum(isTouched) == 0; };
}

} // namespace

std::vector<Definition> paperGrids(Definition d, int section, int caste, const PageStyle& style) {
    findAllRows(d, section, caste, style);
    addLegend(d, style);
    QList<int> counts, parts;
    for (Cell* each : allCells(d)) {
        Cell& cell = *each;
        cell.text = style(cell.text);
        cell.background = cell.colour = nullptr;
        if (cell.value && cell.look == Look::Label && style.hindi) translateYears(cell, style);
        if (cell.look == Look::Total && cell.value) cell.align = Align::Centre;
        if (cell.part && !parts.contains(cell.part)) parts << cell.part;
        const int place = d.columnIndex(cell.column);
        if (place < 0) continue;
        const Column& column = d.columns[place];
        if (classOf(column.name) > style.school.highClass) cell.hidden = true;
        if (cell.column == "VARDESC") cell.chars = questionChars;
        if (cell.look != Look::Field) {
            if (!column.codes.empty()) nameByText(cell, column, place, style);
            continue;
        }
        const bool isText = column.type == Type::Text;
        cell.align = isText ? Align::Left : Align::Centre;
        cell.wrap = isText;
        if (isText) cell.chars = answerChars;
        if (column.type == Type::Number) counts << place;
    }
    if (!counts.isEmpty()) d.blank = isUntouched(d, counts, makerOf(section));
    static const QHash<int, QString> variables{{7, "ENROL"}, {11, "INCNT"}, {12, "UINCNT"}};
    addVariables(d, variables.value(section), style);
    if (parts.isEmpty()) return {d};

    std::vector<Definition> tables;
    for (const int part : parts) {
        tables.push_back(d);
        for (Cell* cell : allCells(tables.back())) cell->hidden |= cell->part && cell->part != part;
    }
    return tables;
}
