#include "forms/answers.h"
#include "forms/countform.h"
#include "forms/countforms.h"
#include "forms/variables.h"
#include "platform/data/row.h"

// What some states ask by medium of instruction.

Definition subjectGroupsForm(const School& school) {
    Definition d = countRows("VEMU2K_ENRBYSUBJECTGRP", school, "and GROUPCODE <> 9 order by GROUPCODE");
    std::vector<Caption> counts;
    for (const char* number : {"11", "12"})
        for (size_t slot = 0; slot < school.media.size(); slot++) {
            if (school.media[slot] == 98) continue;
            const QString heading = classHeading(number) + '|' + mediumName(school.media[slot]);
            for (const auto& [sex, word] : {std::pair{"B", "|Boys"}, {"G", "|Girls"}})
                counts.push_back(
                    {.column = QString("C%1%2MED%3").arg(number, sex).arg(slot + 1), .text = heading + word});
        }
    addSums(d, counts);
    makeCountTable(d, {{"GROUPCODE", "Subject group", namesOf("SUBGRP")}}, counts);
    addTotals(d, d.summary, "Total");
    return d;
}

/// One medium's rows, under its name.
static Definition rowsOfMedium(const QString& table, const School& school, const QString& order = {}) {
    Definition d = countRows(table, school, "and MEDIUM = :Medium " + order);
    d.arguments << "Medium";
    return d;
}

static void addMediumName(Definition& d) {
    d.header.insert(d.header.begin(), Block{.lines = {{{.name = "t_medium", .bold = true}}}, .frame = false});
}

Definition enrolmentByMediumForm(const School& school) {
    Definition d = rowsOfMedium("VEMU2K_ENRCASTEMEDIUM", school);
    const auto columnsOf = [](const QString& pattern) {
        QStringList columns;
        for (const Caption& count : underClasses(pattern, "PP 1-12")) columns << count.column;
        return columns;
    };
    QStringList headings;
    for (const Caption& count : underClasses({}, "PP 1-12")) headings << count.text;

    CountLine sections{.label = "Sections", .columns = {"", ""}, .summed = false};
    for (int number = 1; number <= 12; number++) sections.columns << QString("C%1_SEC").arg(number) << "";
    std::vector<CountLine> lines{sections};
    const QStringList codes{"G", "C", "T", "O", "M"};
    for (const Code& name : namesOf("18"))
        if (const qint64 id = name.value.integer(); id >= 1 && id <= codes.size())
            lines.push_back(
                {name.text, columnsOf("C{class}" + codes[id - 1] + "{sex}"), codes[id - 1] != "M"});
    for (const Question& variable : variableQuestions("ENROL", school)) {
        const QString number = variable.columns.right(1);
        lines.push_back({variable.caption.isEmpty() ? "Variable " + number : variable.caption,
                         columnsOf('V' + number + "C{class}{sex}"), false});
    }
    for (Column& column : d.columns) column.width = std::min(column.width, 4); // the table has room for more

    addCounts(d, headings, lines);
    // Sections aren't counted by sex, and have no sum.
    Line& line = d.detail[0].lines[0];
    std::erase_if(line, [](const Cell& cell) { return cell.look == Look::Display; });
    for (Cell& cell : line)
        if (cell.look == Look::Field) cell.span = 2;
    line.insert(line.begin() + 1, {.look = Look::Display, .span = 2}); // pre-primary
    for (size_t i = line.size() - 2; i < line.size(); i++) line[i] = {.look = Look::Total};
    addMediumName(d);
    behaveAsCounts(d);
    return d;
}

Definition teachersByMediumForm(const School& school) {
    Definition d = rowsOfMedium("VEMU2K_TCHCASTEMEDIUM", school, "order by TCHTYPE");
    std::vector<Caption> counts;
    for (const auto& [training, word] : {std::pair{"TRN", "Trained|"}, {"UTR", "Untrained|"}})
        for (const auto& [caste, name] :
             {std::pair{"G", "General|"}, {"C", "SC|"}, {"T", "ST|"}, {"O", "OBC|"}})
            for (const auto& [sex, title] : {std::pair{"M", "Men"}, {"F", "Women"}})
                counts.push_back(
                    {.column = QString(training) + caste + sex, .text = QString(word) + name + title});
    addSums(d, counts, "Total", {"Men", "Women"});
    makeCountTable(d, {{"TCHTYPE", "Teachers", {{"Regular teachers", 1}, {"Para teachers", 2}}}}, counts);
    addTotals(d, d.summary, "Total");
    addMediumName(d);
    return d;
}

Definition teacherCategoriesByMediumForm(const School& school) {
    Definition d = rowsOfMedium("VEMU2K_TCHCATMEDIUM", school, "order by TCHCAT_ID");
    makeCountTable(d, {{"TCHCAT_ID", "Teacher category", namesOf("TCHCAT")}},
                   {{"NUM_SANCTIONED", "Sanctioned"}, {"NUM_POSITION", "In position"}});
    addTotals(d, d.summary, "Total");
    addMediumName(d);
    return d;
}
