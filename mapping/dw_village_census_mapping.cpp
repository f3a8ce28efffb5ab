/*
 * Describes the list in which a block's villages get their census codes and PIN codes. The columns
 * come from the table's own description and are then adjusted by name; the captions say under
 * which heading and how wide they are shown.
 */
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"

// An empty result accepts the text.
static QString pinFault(const QString& text, const RowRef&) {
    return text.size() == 6 ? QString() : "Pin code should be of 6 digits.";
}

/// The villages of a block, with what the census calls them.
static const DefinitionEntry dw_village_census_mapping("dw_village_census_mapping", [] {
    Definition d{.title = "Village Census Mapping",
                 .arguments = {"BlkCd", "TYear"},
                 .columns = columnsOf("VEMU2K_VILLAGE"),
                 .table = "VEMU2K_VILLAGE",
                 .keys = {"VILCODE"},
                 .picksRows = true};
    // Taken out before selectFrom() gets the definition, so the query is built without it.
    std::erase_if(d.columns, [](const Column& column) { return column.name == "TRIBAL_YN"; });
    d.columns[d.columnIndex("PINCD")].rule = pinFault;
    selectFrom(d, "where substr(VILCODE, 1, 2) = :BlkCd and INITYEAR <= :TYear order by VILCODE");
    std::vector<Caption> captions{{"VCD", "Seq.No.", 6},
                                  {"VILNAME", "Village Name", 30},
                                  {"CENCODE", "Census 2001 code", 22},
                                  {"PINCD", "PIN code", 8}};
    for (int i = 1; i <= 5; i++)
        captions.push_back({"VILVAR" + QString::number(i), "Additional Variable", 20});
    makeList(d, captions);
    // Comes after makeList(), which makes the cells.
    findCell(d, "VCD")->editable = onNewRows;
    d.frozen = 2; // number and name stay beside what is typed
    addFoot(d);
    return d;
});
