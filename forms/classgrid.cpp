/*
 * Shows one wide record as a grid by turning patterns such as "C{of}{sex}" into column names, one
 * pair for each class. addGrid() fills in the patterns, has addCounts() lay out the cells and then
 * merges the pairs of lines that don't tell boys from girls. addEnrolmentGrid() only prepares the
 * lines: sections, social categories, then the office's variables.
 */
#include "forms/classgrid.h"

#include "forms/answers.h"
#include "forms/countform.h"
#include "forms/variables.h"
#include "platform/data/shapes.h"
#include "schema/steps.h"

/// The name that a column has in this table. Some tables begin their pre-primary columns without the C, and
/// one column has an A in its place.
static QString columnOf(const Definition& definition, const QString& name) {
    // For CPPB this tries CPPB, PPB and APPB, and the first that exists wins. An empty result
    // leaves the place blank.
    for (const QString& known : {name, name.mid(1), 'A' + name.mid(1)})
        if (definition.columnIndex(known) >= 0) return known;
    return {};
}

/// Puts one field under the headings of boys and girls. Such a line has no sums.
static void joinSexes(Line& line, size_t heads) {
    // Takes the label, then the first cell of each pair, and blank cells for the sums at the end.
    // With 3 classes and 2 sums, 9 cells become 4 + 2 = 6. The line must still have both cells of
    // each pair.
    Line joined{line[0]};
    for (size_t head = 0; head < heads; head++) {
        joined.push_back(line[1 + 2 * head]);
        joined.back().span = 2;
    }
    joined.resize(joined.size() + line.size() - 1 - 2 * heads, {.look = Look::Total});
    line = joined;
}

std::vector<GridHead> classHeads(const QString& classes) {
    std::vector<GridHead> heads;
    for (const QString& number : steps(classes)) heads.push_back({number, classHeading(number)});
    return heads;
}

void addGrid(Definition& definition, const std::vector<GridHead>& heads, const std::vector<GridLine>& lines,
             const QString& total) {
    // Four digits are room enough for a count.
    for (Column& column : definition.columns) column.width = std::min(column.width, 4);
    QStringList headings;
    for (const GridHead& head : heads) headings << head.text + "|Boys" << head.text + "|Girls";
    std::vector<CountLine> counts;
    for (const GridLine& line : lines) {
        counts.push_back({line.label, {}, line.summed});
        for (const GridHead& head : heads) {
            const QString columns = QString(line.columns).replace("{of}", head.part);
            const bool isForBoth = !columns.contains("{sex}");
            // A line for both sexes still gets an empty second column, so that its columns keep
            // step with the headings until joinSexes() merges them.
            counts.back().columns << columnOf(definition, QString(columns).replace("{sex}", "B"))
                                  << (isForBoth
                                          ? ""
                                          : columnOf(definition, QString(columns).replace("{sex}", "G")));
        }
    }
    addCounts(definition, headings, counts, total);
    // Merging has to wait for addCounts(), which makes the cells. Line i of the detail is
    // lines[i].
    for (size_t i = 0; i < lines.size(); i++)
        if (!lines[i].columns.contains("{sex}")) joinSexes(definition.detail[0].lines[i], heads.size());
    behaveAsCounts(definition);
}

void addEnrolmentGrid(Definition& definition, const School& school, const QString& classes) {
    std::vector<GridLine> lines{{"Sections", "C{of}_SEC", false}};
    // The category's code picks the letter: 3 gives T, so class 5 reads C5TB and C5TG. Codes
    // outside 1 to 5 get no line. The fifth isn't summed, just as addSums() passes over MIN.
    const QStringList codes{"G", "C", "T", "O", "M"};
    for (const Code& name : namesOf("18"))
        if (const qint64 id = name.value.integer(); id >= 1 && id <= codes.size())
            lines.push_back({name.text, "C{of}" + codes[id - 1] + "{sex}", codes[id - 1] != "M"});
    for (const Question& variable : variableQuestions("ENROL", school)) {
        // The last character of the variable's column is its number: 3 leads to V3C5B for the boys
        // of class 5.
        const QString number = variable.columns.right(1);
        lines.push_back({variable.caption.isEmpty() ? "Variable " + number : variable.caption,
                         'V' + number + "C{of}{sex}", false});
    }
    addGrid(definition, classHeads(classes), lines);
}
