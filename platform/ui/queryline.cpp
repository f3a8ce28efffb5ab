/*
 * Turns the definition of a list into that of a line for typing conditions, reads the texts typed
 * there, and makes a row filter of them. Texts and columns are matched by position, so both have
 * to keep the order of the list's columns. The same conditionOf() serves the check while typing
 * and the filter, so both read a text alike.
 */
#include "platform/ui/queryline.h"

#include "platform/data/conversion.h"
#include "platform/system/text.h"
#include "platform/ui/rowdialogs.h"

namespace {

constexpr int widest = 40;

/// ">100" compares; everything else is looked for.
RowCondition conditionOf(const Column& column, const QString& typed) {
    // An entry from a list is compared as a whole, even if it begins with ">" or "<". Otherwise ">
    // 100" becomes Larger with "100".
    if (column.hasList()) return {column.name, RowCondition::Equal, typed};
    if (typed.startsWith('>')) return {column.name, RowCondition::Larger, trimmed(typed.mid(1))};
    if (typed.startsWith('<')) return {column.name, RowCondition::Smaller, trimmed(typed.mid(1))};
    return {column.name, column.type == Type::Text ? RowCondition::Contains : RowCondition::Equal, typed};
}

/// Refuses a text that can't be compared with the column's values.
Rule ruleFor(const Column& column) {
    // Holds a copy of the column, as queryLine() overwrites the original right after making the
    // rule.
    return [column](const QString& text, const RowRef&) -> QString {
        const QString value = conditionOf(column, text).text;
        if (text.isEmpty() || convert(value, column.type)) return {};
        return quoted(value) + (column.type == Type::Date ? " is not a date." : " is not a number.");
    };
}

} // namespace

Definition queryLine(const DataStore& list) {
    Definition line = list.definition();
    line.query.clear();
    line.arguments.clear();
    line.table.clear();
    line.keys.clear();
    line.summary.clear();
    line.sort.clear();
    line.filter = {};
    line.picksRows = false;
    for (Column& column : line.columns) {
        const std::vector<Code> codes = list.choices(column.name);
        // A column without a list leaves its type behind, since ">100" is no number; the rule
        // checks the part after the sign against the former type instead.
        Column typed{.name = column.name, .width = widest};
        if (column.hasList()) {
            typed.type = column.type;
            typed.width = column.width;
            typed.codes = codes;
        } else {
            typed.rule = ruleFor(column);
        }
        column = typed;
    }
    // Cells that show no column of the list, such as plain texts, stay as they are. The width
    // comes from the list's definition, because the line's columns have been replaced above: a
    // cell of 5 characters over a column of 12 gets 12.
    for (Cell* cell : allCells(line.detail))
        if (const int column = list.definition().columnIndex(cell->column); column >= 0)
            *cell = {.column = cell->column,
                     .look = Look::Field,
                     .span = cell->span,
                     .chars = std::max(cell->chars, list.definition().columns[column].width)};
    return line;
}

Values typedConditions(const DataStore& line) {
    Values typed;
    for (const Column& column : line.definition().columns) typed << line.item(1, column.name);
    return typed;
}

std::function<bool(const RowRef&)> queryFilter(const DataStore& list, const Values& typed) {
    std::vector<RowCondition> conditions;
    const std::vector<Column>& columns = list.definition().columns;
    // Stops at the shorter of the two. Blanks alone make no condition.
    for (size_t i = 0; i < columns.size() && i < size_t(typed.size()); i++)
        if (const QString text = trimmed(typed[qsizetype(i)].text()); !text.isEmpty())
            conditions.push_back(conditionOf(columns[i], text));
    return rowFilter(list, conditions);
}
