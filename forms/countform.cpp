/*
 * Supplies the parts from which forms with tables of counts are put together. A form usually
 * starts with countRows(), collects captions with underClasses() or underCategories(), appends
 * sums with addSums() and hands it all to makeCountTable(). A caption joins a column's name to a
 * heading whose levels are separated by |, and addSums() relies on the last level to tell boys
 * from girls.
 */
#include "forms/countform.h"

#include "forms/answers.h"
#include "forms/questionform.h"
#include "schema/steps.h"

const QColor wrongSum(0xff, 0x8a, 0x80);

Definition countRows(const QString& table, const School& school, const QString& rest,
                     const std::vector<Column>& computed) {
    Definition d = recordForm(table, school, {});
    for (Column& column : d.columns) column.help.clear(); // the status line names the headings instead
    d.columns.insert(d.columns.end(), computed.begin(), computed.end());
    // `rest` follows a complete condition, so it has to begin with "and" or "order by".
    selectFrom(d, "where SCHCODE = :School and AC_YEAR = :Year " + rest);
    return d;
}

bool hasFigures(const QString& table, const School& school, const std::vector<Caption>& counts,
                const QString& rows) {
    // There must be at least one column, each with a name, or the brackets in the query stay empty
    // or incomplete. A field that is null doesn't count as a figure, since null <> 0 isn't true.
    QStringList filled;
    for (const Caption& count : counts) filled << count.column + " <> 0";
    int found = 0;
    tran_orcl.selectInto("select count(*) from " + table + " where SCHCODE = ? and AC_YEAR = ? and " + rows +
                             " and (" + filled.join(" or ") + ')',
                         {school.code, school.year}, found);
    return found > 0;
}

QString classHeading(const QString& number) {
    static const QStringList numerals{"PP",  "I",    "II", "III", "IV", "V",  "VI",
                                      "VII", "VIII", "IX", "X",   "XI", "XII"};
    // "PP" isn't a number, so toInt() gives 0, which is the place of PP in the list. Numbers must
    // lie between 0 and 12.
    return numerals[number.toInt()];
}

QString mediumName(int code) {
    QString name;
    tran_orcl.selectInto("select MEDINSTR_DESC from VEMU2K_MEDINSTR where MEDINSTR_ID = ?", {code}, name);
    return name.trimmed().isEmpty() ? QString::number(code) : name.trimmed();
}

static void addPupils(std::vector<Caption>& captions, const QString& columns, const QString& heading) {
    for (const auto& [sex, word] : {std::pair{"B", "Boys"}, std::pair{"G", "Girls"}})
        captions.push_back({.column = QString(columns).replace("{sex}", sex), .text = heading + '|' + word});
}

std::vector<Caption> underClasses(const QString& columns, const QString& classes) {
    std::vector<Caption> captions;
    for (const QString& number : steps(classes))
        addPupils(captions, QString(columns).replace("{class}", number), classHeading(number));
    return captions;
}

std::vector<Caption> underCategories(const QString& columns, const QString& over) {
    std::vector<Caption> captions;
    // The code in list 18 picks the column, and the text there only the heading: 4 reads OBC
    // whatever the office calls it. Entries with codes beyond these five get no columns.
    const QStringList codes{"GEN", "SC", "ST", "OBC", "MIN"};
    for (const Code& name : namesOf("18"))
        if (const qint64 id = name.value.integer(); id >= 1 && id <= codes.size())
            addPupils(captions, QString(columns).replace("{caste}", codes[id - 1]),
                      (over.isEmpty() ? QString() : over + '|') + asLevel(name.text));
    return captions;
}

void addSums(const Definition& definition, std::vector<Caption>& counts, const QString& heading,
             const QStringList& sexes) {
    // Columns are chosen by the end of their heading, and the sum is appended only after the
    // search, with an empty column name. A second call on the same captions would take these sums
    // for counts, so examinationForm() calls it on the captions of each class separately.
    for (const QString& sex : sexes) {
        QStringList summed;
        for (const Caption& count : counts)
            if (count.text.endsWith(sex) && !count.column.contains("MIN")) summed << count.column;
        counts.push_back({.column = {}, .text = heading + '|' + sex, .value = sumOf(definition, summed)});
    }
}

void makeCountTable(Definition& definition, const std::vector<LineName>& names,
                    const std::vector<Caption>& counts) {
    Matrix matrix{.left = {}, .counts = counts, .across = false, .down = false};
    for (const LineName& name : names) {
        // The column must exist in the definition, as its index is used unchecked. Its codes are
        // set before makeMatrix() lays out the cells.
        definition.columns[definition.columnIndex(name.column)].codes = name.texts;
        matrix.left.push_back({.column = name.column, .text = name.heading.isEmpty() ? " " : name.heading});
    }
    makeMatrix(definition, matrix);
    // The names fill the first cells of the line. Marked as heads, they can be told from the
    // counts, as enrolmentForm() does when it hides cells.
    for (size_t i = 0; i < names.size(); i++) definition.detail[0].lines[0][i].look = Look::Head;
    behaveAsCounts(definition, int(names.size()));
}

void behaveAsCounts(Definition& definition, int names) {
    definition.frozen = names;
    definition.arrowsMove = true;
    definition.paper = Paper::Landscape;
}
