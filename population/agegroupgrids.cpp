/*
 * Enters a builder for each kind of count and level under the name that GridChoice::gridName()
 * gives, so that a choice made in the window finds its grid by that name. A builder copies the
 * table's columns, attaches rules while they still have their stored names, and then renames them.
 * From there on keys, captions and cells have to go through shownName(), too. Query and heading
 * follow, and the layout comes last, because the tab order can be changed only in cells that
 * exist.
 */
#include "platform/data/catalogue.h"
#include "platform/data/rules.h"
#include "platform/data/shapes.h"
#include "population/gridchoice.h"
#include "population/gridparts.h"
#include "population/placelevels.h"
#include "schema/columnsof.h"

/// The twelve grids by age group: three tables at four levels.

namespace {

const QList<std::pair<QString, QString>> casteNames{
    {"GEN", "General"}, {"SC", "SC"}, {"ST", "ST"}, {"OBC", "OBC"}, {"MIN", "Minority"}, {"TOT", "Total"}};

/// Some data windows name their columns with the table in front.
QString shownName(const GridChoice& grid, const QString& column) {
    // For drop-outs SC610B becomes "sc610b", but BVHCODE becomes "vemu2k_dropout_bvhcode". For
    // never enrolled children MIN610B is plain "min610b", except at village level, where it is
    // "vemu2k_nvrenrolled_min610b".
    const QString name = column.toLower();
    const bool isCount = name.endsWith('b') || name.endsWith('g');
    const bool isPlain = grid.mode == 1 || (grid.mode == 2 && isCount) ||
                         (grid.mode == 3 && name.startsWith("min") && grid.level != 2);
    return isPlain ? name : QString(populationMode(grid.mode).table).toLower() + '_' + name;
}

// Expects the stored name in capitals, as "MIN" wouldn't match after shownName().
bool refusesNegative(const GridChoice& grid, const QString& column) {
    return grid.mode == 1 || (grid.mode == 2 && grid.level == districtLevel &&
                              (column.contains("1113") || column.startsWith("MIN")));
}

std::vector<Caption> countsOf(const Definition& d, const GridChoice& grid) {
    std::vector<Caption> counts;
    for (const auto& [band, heading] :
         {std::pair<QString, QString>{"610", "A g e   G r o u p   6   -   1 0|"},
          {"1113", "A g e   G r o u p   11   -   1 3|"}}) {
        QStringList summed[2];
        for (const auto& [caste, name] : casteNames)
            for (const int sex : {0, 1}) {
                // The sex picks a letter of "BG": SC, 610 and 1 give SC610G.
                const QString column = shownName(grid, caste + band + "BG"[sex]);
                counts.push_back({column, heading + name + (sex ? "|Girls" : "|Boys"), 8});
                if (caste != "MIN" && caste != "TOT") summed[sex] << column;
            }
        for (const int sex : {0, 1})
            counts.push_back(totalOf(
                d, summed[sex], heading + "Total (General\n+ SC + ST + OBC)" + (sex ? "|Girls" : "|Boys")));
    }
    return counts;
}

Definition ageGroupGrid(const GridChoice& grid) {
    const PopulationMode& mode = populationMode(grid.mode);
    // The arguments stand in the order in which GridChoice::arguments() delivers year, level and
    // place.
    Definition d{.title = mode.window, .arguments = {"GYear", "CdId", "Within"}, .table = mode.table};
    for (Column column : columnsOf(d.table)) {
        if (column.name == "CHKBIT" && grid.mode == 1) continue;
        if (isCount(column) && refusesNegative(grid, column.name)) column.rule = notNegative();
        column.name = shownName(grid, column.name);
        d.columns.push_back(column);
    }
    d.keys = {shownName(grid, "BVHCODE"), shownName(grid, "AC_YEAR")};

    // The lists of drop-outs and of children never enrolled keep the older heading "Village" for habitations.
    const QString place =
        grid.level == habitationLevel && grid.mode != 1 ? "Village" : placeLevel(grid.level).caption;
    std::vector<Caption> left{{d.keys[0], place + " code", 10}};
    // The district has no name column, since selectPlaces() joins no register at that level.
    if (grid.level != districtLevel) left.push_back({addPlaceName(d, grid.level), place + " name", 35});
    // A null :Within takes all places of the level; "05" takes those whose code begins with 05,
    // such as village 05123.
    selectPlaces(d, grid.level,
                 "AC_YEAR = :GYear and CODEID = :CdId and "
                 "(:Within is null or substr(BVHCODE, 1, length(:Within)) = :Within)");
    addHeading(d, {mode.heading, spaced(placeLevel(grid.level).caption) + "     l e v e l"}, "GYear");
    makeCounts(d, left, countsOf(d, grid));

    // Tab goes to the total before the minority, whose children the castes count already.
    for (const char* band : {"610", "1113"})
        for (const char* sex : {"B", "G"}) {
            // Both cells must be there: countsOf() makes a MIN and a TOT caption for each band and
            // sex, and makeCounts() has laid them out.
            Cell *total = findCell(d, shownName(grid, QString("TOT") + band + sex)),
                 *minority = findCell(d, shownName(grid, QString("MIN") + band + sex));
            std::swap(total->tab, minority->tab);
        }
    return d;
}

const bool agegroupgridsEntered = [] {
    for (const int mode : {1, 2, 3})
        for (int level = districtLevel; level <= habitationLevel; level++) {
            const GridChoice grid{.mode = mode, .level = level, .byAge = false, .place = {}};
            // The choice is captured by value, since the loop's own is gone after each round.
            DefinitionEntry(grid.gridName().toLatin1(), [grid] { return ageGroupGrid(grid); });
        }
    return true;
}();

} // namespace
