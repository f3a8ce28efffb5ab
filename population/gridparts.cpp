/*
 * Fills in a Definition for the grid builders, one part after the other. addPlaceName() reads from
 * the alias "place", which selectPlaces() joins, so both need the same level. addHeading() goes
 * before makeCounts(), so that the title is the first block of the header and the captions come
 * after it.
 */
#include "population/gridparts.h"

#include "platform/data/row.h"
#include "population/placelevels.h"
#include "schema/stillthere.h"

// Looks for capitals, so it must see the stored name, before a builder turns it into lower case.
bool isCount(const Column& column) {
    return column.type == Type::Number && (column.name.endsWith('B') || column.name.endsWith('G'));
}

// A blank in the text becomes three: "a b" turns into "a   b".
QString spaced(const QString& text) {
    QString result;
    for (const QChar letter : text) result += (result.isEmpty() ? "" : " ") + QString(letter);
    return result;
}

Caption totalOf(const Definition& definition, const QStringList& columns, const QString& heading) {
    return {.column = {}, .text = heading, .chars = 10, .value = sumOf(definition, columns)};
}

QString nameOfPlace(int level) {
    const Table& places = registerOf(placeLevel(level).kind);
    return (places.name + '_' + places.nameColumn()).toLower();
}

// Not for the district, whose query has no "place". The column isn't written, because the name
// belongs to the register and not to the table of counts.
QString addPlaceName(Definition& definition, int level) {
    const Holds kind = placeLevel(level).kind;
    definition.columns.push_back({.name = nameOfPlace(level),
                                  .width = 35,
                                  .stored = "place." + registerOf(kind).nameColumn(),
                                  .written = false,
                                  .nameNow = nameInRegister(kind, "BVHCODE")});
    return definition.columns.back().name;
}

void selectPlaces(Definition& definition, int level, const QString& condition) {
    const Table& places = registerOf(placeLevel(level).kind);
    QString join;
    if (level != districtLevel)
        join = QString("join %1 as place on place.%2 = BVHCODE ").arg(places.name, places.key[0]);
    // The sort order has to stay at the end of the query: singleAgeGrid() appends another column
    // to it.
    selectFrom(definition, join + "where " + condition + " order by BVHCODE");
}

void addHeading(Definition& definition, const QStringList& lines, const char* year) {
    Block heading{.frame = false};
    for (const QString& line : lines)
        heading.lines.push_back({{.text = line, .look = Look::Title, .points = 11}});
    // Only the pointer `year` is captured, so the text must live as long as the definition; a
    // string literal does.
    heading.lines.push_back({{.value = [year](const RowRef& row) -> Value {
        return "Academic year: " + row.argument(year).text();
    }}});
    definition.header.push_back(std::move(heading));
}

void makeCounts(Definition& definition, const std::vector<Caption>& left,
                const std::vector<Caption>& counts) {
    for (Column& column : definition.columns)
        if (column.written && column.type == Type::Number) column.emptied = 0;
    std::vector<Caption> captions = left;
    captions.insert(captions.end(), counts.begin(), counts.end());
    makeList(definition, captions);
    Line& row = definition.detail[0].lines[0];
    // The cells follow the captions: with two columns at the left, cells 0 and 1 are for display
    // and stay frozen, and cell 2 is the first count. A cell with a computed value looks like a
    // total. The mask sets commas as in 1,23,456.
    for (size_t i = 0; i < row.size(); i++) {
        if (i < left.size()) row[i].look = Look::Display;
        if (row[i].value) row[i].look = Look::Total;
        if (i >= left.size()) row[i].mask = "#,##,##0";
    }
    definition.frozen = int(left.size());
    definition.arrowsMove = true;
    definition.paper = Paper::Landscape;
}
