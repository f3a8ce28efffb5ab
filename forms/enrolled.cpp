#include "forms/enrolled.h"

#include "forms/countform.h"
#include "forms/sectiontitles.h"
#include "platform/data/row.h"
#include "platform/system/text.h"

#include <optional>
#include <QHash>
#include <QRegularExpression>

namespace {

constexpr int minority = 5; ///< its children are in another category already

/// The children of a class and sex in section 7, by category.
struct Enrolled {
    QHash<qint64, qint64> children = {};
    QString words = {}; ///< "class V, girls"; empty: the column counts something else

    /// The children of a category, or (0) of all; nothing where section 7 has no row for the category.
    std::optional<qint64> of(qint64 category) const {
        if (category > 0)
            return children.contains(category) ? std::optional(children[category]) : std::nullopt;
        qint64 sum = 0;
        for (const auto& [each, count] : children.asKeyValueRange())
            if (each != minority) sum += count;
        return children.isEmpty() ? std::nullopt : std::optional(sum);
    }
    std::optional<qint64> shownBy(const RowRef& row) const { return of(row.argument("Caste").integer()); }
};

/// The children of section 7 whom a column of another section counts again. Its name tells class and sex:
/// C5G, C5_G, PPB.
Enrolled enrolled(const QString& column, const ResultTable& section7) {
    static const QRegularExpression count("^C?(PP|\\d+)_?([BG])$");
    const QRegularExpressionMatch match = count.match(column);
    if (!match.hasMatch()) return {};
    const QString number = match.captured(1), sex = match.captured(2);
    Enrolled enrolled{.words = (number == "PP" ? "pre-primary" : "class " + classHeading(number)) +
                               (sex == "B" ? ", boys" : ", girls")};
    const int caste = int(section7.columns.indexOf("CASTEID")),
              same = int(section7.columns.indexOf('C' + number + '_' + sex));
    for (int row = 0; row < section7.rowCount(); row++)
        enrolled.children[section7.at(row, caste).integer()] = section7.at(row, same).integer();
    return enrolled;
}

} // namespace

void checkEnrolment(Definition& form, const School& school) {
    ResultTable section7;
    tran_orcl.read("select * from VEMU2K_ENROLMENT09 where SCHCODE = ? and AC_YEAR = ? and ITEMIDGROUP <> 0",
                   {school.code, school.year}, section7);
    for (Column& column : form.columns) {
        const Enrolled most = enrolled(column.name, section7);
        if (most.words.isEmpty()) continue;
        column.rule = [most](const QString& text, const RowRef& row) -> QString {
            const auto children = most.shownBy(row);
            if (!children || text.toLongLong() <= *children) return {};
            return "Value " + text + " not allowed here: " + quoted(title::enrolment) + " has " +
                   QString::number(*children) + " in " + most.words + '.';
        };
        if (Cell* sum = findCell(form, column.name + "_total"))
            sum->background = [most, count = sum->value](const RowRef& row) {
                const auto children = most.shownBy(row);
                return children && count(row).integer() > *children ? wrongSum : QColor();
            };
    }
}
