/*
 * Enters one builder for each level. Such a grid shows a single place with a row for every age,
 * and the kind of count is chosen only when rows are retrieved, through ENTITYID. The definition
 * therefore can't know the kind, and its heading finds it in the row. Rules are attached to the
 * columns first, then come captions, query and title. The cells that get names for use elsewhere
 * are marked at the end, when the layout exists.
 */
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/rules.h"
#include "platform/data/shapes.h"
#include "population/gridchoice.h"
#include "population/gridparts.h"
#include "population/placelevels.h"
#include "schema/columnsof.h"

/// The four grids by single age, one for each level. All kinds of counts lie in the same table.

namespace {

const QStringList castes{"GEN", "SC", "ST", "OBC"}, further{"MIN", "V1", "V2", "V3"};

QStringList bothSexes(const QStringList& groups) {
    QStringList columns;
    for (const QString& group : groups) columns << group + 'B' << group + 'G';
    return columns;
}

/// The rule for the counts of a minority or a variable. Their children are counted in the castes, too, so
/// that all of them together can't be more than the castes have.
Rule amongCastes(const Definition& d, const QString& column) {
    QStringList others = bothSexes(further);
    // The column's own stored count is left out, since the typed one replaces it. With 40 children
    // in the castes and 25 in the other columns there is room for 15: 15 passes, 16 is refused.
    // The message names the 40, the limit for all these columns together.
    others.removeOne(column);
    return [all = sumOf(d, bothSexes(castes)), others = sumOf(d, others)](const QString& text,
                                                                          const RowRef& row) {
        const double typed = Value(text).number(), room = all(row).number() - others(row).number();
        if (typed < 0) return refusal(text);
        return typed <= room
                   ? QString()
                   : "Minority and variables together can't be more than General, SC, ST and OBC: " +
                         Value(all(row)).text() + '.';
    };
}

Definition singleAgeGrid(const GridChoice& grid) {
    // The order of the arguments is that of GridChoice::arguments() by single age: place, year,
    // mode, level.
    Definition d{.arguments = {"TBvhCode", "TYear", "TEntity", "TCodeId"},
                 .columns = columnsOf("VEMU2K_POPDROPBYAGE"),
                 .table = "VEMU2K_POPDROPBYAGE"};
    d.title = "Counts by individual age";
    d.keys = {"BVHCODE", "AC_YEAR", "CODEID", "ENTITYID", "AGEID"};
    for (Column& column : d.columns) {
        // At district level the counts get no rule at all.
        if (!isCount(column) || grid.level == districtLevel) continue;
        // Without its last letter, the sex, the name is that of the group: GENB gives GEN, a
        // caste, and V1G gives V1, which is none.
        const bool isCaste = castes.contains(column.name.chopped(1));
        column.rule = isCaste ? notNegative() : amongCastes(d, column.name);
    }

    std::vector<Caption> counts;
    // In the order of castes followed by further, because the loop below uses one index for both
    // lists.
    const QStringList names{"General",  "SC",         "ST",         "OBC",
                            "Minority", "Variable 1", "Variable 2", "Variable 3"};
    const QStringList groups = castes + further;
    for (int i = 0; i < groups.size(); i++)
        for (const char* sex : {"B", "G"})
            counts.push_back({groups[i] + sex, names[i] + (*sex == 'B' ? "|Boys" : "|Girls"), 8});
    for (const char* sex : {"B", "G"}) {
        QStringList summed;
        for (const QString& caste : castes) summed << caste + sex;
        counts.push_back(
            totalOf(d, summed, QString("Total (Gen +\nSC + ST + OBC)") + (*sex == 'B' ? "|Boys" : "|Girls")));
    }

    QList<std::pair<QString, QByteArray>> places; // captions and columns
    if (grid.level == habitationLevel) {
        // The join brings in only the habitation's own register, so the village's name needs a
        // query of its own, through the village code in "place".
        d.columns.push_back({.name = "vemu2k_village_vilname",
                             .width = 35,
                             .stored = "(select VILNAME from VEMU2K_VILLAGE where VILCODE = place.BVCD)",
                             .written = false});
        places << std::pair(QString("Village : "), QByteArray("vemu2k_village_vilname"));
    }
    if (grid.level != districtLevel)
        places << std::pair(placeLevel(grid.level).caption + QString(" : "),
                            addPlaceName(d, grid.level).toLatin1());
    selectPlaces(d, grid.level,
                 "AC_YEAR = :TYear and ENTITYID = :TEntity and CODEID = :TCodeId and BVHCODE = :TBvhCode");
    // Continues the "order by" at the end of the query. All rows have the same place, so it is the
    // age that sorts them.
    d.query += ", AGEID";
    addHeading(d, {"", QString(placeLevel(grid.level).caption) + " Level"}, "TYear");
    // Fills the empty first line given to addHeading(). makePopulationRows() stores the mode as
    // ENTITYID, so a row with 2 gives "D R O P O U T   B Y   I N D I V I D U A L   A G E".
    d.header[0].lines[0][0].value = [](const RowRef& row) -> Value {
        return populationMode(int(row["ENTITYID"].integer())).ageHeading +
               QString("   B Y   I N D I V I D U A L   A G E");
    };
    for (const auto& [label, name] : places)
        d.header[0].lines.push_back(
            {{.value = [=](const RowRef& row) -> Value { return label + row[name.constData()].text(); },
              .bold = true}});
    // The last line is the place of the grid's own level, so for a habitation it isn't the village
    // above it. Without the test the district's line with the year would get the name.
    if (!places.isEmpty()) d.header[0].lines.back()[0].name = "place"; // names the sheet of an export
    makeCounts(d, {{"AGEID", "Age\nin Years", 8}}, counts);
    // Has to follow makeCounts(): before it, the last block of the header is still the title, not
    // the captions. The cell "Variable 2" gets the name "t2".
    for (int i = 1; i <= 3; i++) // headings that the year's labels replace
        for (Line& line : d.header.back().lines)
            for (Cell& cell : line)
                if (cell.text == "Variable " + QString::number(i)) cell.name = "t" + QString::number(i);
    return d;
}

const bool singleagegridsEntered = [] {
    for (int level = districtLevel; level <= habitationLevel; level++) {
        // The mode has no effect here: gridName() leaves it out by single age, and singleAgeGrid()
        // reads only the level.
        const GridChoice grid{.mode = 1, .level = level, .byAge = true, .place = {}};
        DefinitionEntry(grid.gridName().toLatin1(), [grid] { return singleAgeGrid(grid); });
    }
    return true;
}();

} // namespace
