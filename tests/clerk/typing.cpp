/*
 * Chooses keys for a cell together with the value it should hold afterwards. somethingFor() draws
 * by the kind of column, with anyEntry() for lists, and lets the grid's check() decide; wrongFor()
 * gives keys meant to be refused. The same number and the same cell give the same typing.
 */
#include "platform/ui/dataview.h"
#include "platform/ui/listplace.h"
#include "tests/clerk/desk.h"

#include <random>

// What the clerk types into a cell.

/// An entry of the cell's list, by its code or by how its name begins. The one with exactly this name is
/// meant, else the first that begins so.
static Typing anyEntry(const std::vector<Code>& codes, std::minstd_rand& dice) {
    const auto name = [](const Code& code) { return nameIn(code.text + ' ' + code.also); };
    const Code& code = codes[dice() % codes.size()];
    const QString value = code.value.text(), word = name(code).left(1 + qsizetype(dice() % 8)).trimmed();
    std::vector<QString> meant, named;
    for (const Code& other : codes) {
        if (!other.offered) continue;
        if (name(other).startsWith(word, Qt::CaseInsensitive)) meant.push_back(other.value.text());
        if (name(other).trimmed().compare(word, Qt::CaseInsensitive) == 0)
            named.push_back(other.value.text());
    }
    // With "Other" and "Others" in the list, the word "Other" begins both but names one exactly,
    // so only that one is meant.
    if (named.size() == 1) meant = named;
    // Half the time the code is typed, and also when no offered entry begins with the word.
    if (dice() % 2 || word.isEmpty() || meant.empty()) return {value, value};
    return {word, meant.front(), meant.size() > 1};
}

std::optional<Typing> somethingFor(const Spot& cell, unsigned random) {
    std::minstd_rand dice(random);
    const Column& column = cell.definition();
    const QString before = cell.grid->text(cell.row, cell.column);
    for (int tries = 0; tries < 20; tries++) {
        Typing typing;
        if (column.hasList()) {
            const auto& codes = cell.grid->choices(cell.column);
            if (codes.empty()) return {};
            typing = anyEntry(codes, dice);
        } else if (column.type == Type::Date) {
            // Days 10 to 27 exist in every month and need no leading zero: 17051995 is typed,
            // 17/05/1995 expected.
            const QString day = QString::number(10 + dice() % 18), year = QString::number(1990 + dice() % 19);
            typing = {day + "05" + year, day + "/05/" + year};
        } else if (column.type == Type::Text && tries < 10) {
            const char* const words[] = {"Kheravan", "Ram Lal", "North", "Sita"};
            typing.keys = typing.value = QString(words[dice() % 4]).left(column.width).trimmed();
        } else {
            // Two digits give 1 to 99; zero is never drawn.
            const int digits = 1 + int(dice() % unsigned(std::clamp(column.width, 1, 3)));
            typing.keys = typing.value = QString::number(1 + dice() % unsigned(std::pow(10, digits) - 1));
        }
        Value value;
        // An unchanged value is passed over, since it wouldn't show whether the typing had
        // arrived.
        if (!cell.grid->check(cell.row, cell.column, typing.value, value).isEmpty() || value.text() == before)
            continue;
        typing.value = value.text();
        return typing;
    }
    return {};
}

// One letter more than the column holds, for texts up to 60 wide; an empty result means that no
// wrong text is known.
QString wrongFor(const Spot& cell) {
    const Column& column = cell.definition();
    if (column.hasList()) return "xq";
    if (column.emptied == Value(0)) return "-5"; // a count
    return column.type == Type::Text && column.width <= 60 ? QString(column.width + 1, 'n') : QString();
}
