#include "current/globals.h"
#include "locations/variablelabels.h"
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/rules.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"

/// The lists that w_initial shows, one for each kind of location.

namespace {

/// Which locations a list shows: all, those that exist in the year in use, or of these only the ones in the
/// chosen block or village.
enum class Shown { All, OfYear, OfPlace };

struct List {
    const char* name;
    QString title, table;
    Shown shown;
    std::vector<Caption> captions; ///< first the digits that are typed: the code or the end of it
    QString refusal = {};          ///< told when the digits are no code
    QString variables = {};        ///< beginning of the names of the user-defined columns
};

const List lists[] = {
    {.name = "dw_block",
     .title = "Blocks",
     .table = "VEMU2K_BLOCK",
     .shown = Shown::OfYear,
     .captions = {{"BLKCD", "Block Code"}, {"BLKNAME", "Block Name"}, {"BLK_TRIB", "Tribal ?"}},
     .refusal = "Invalid Block Code. Valid code is of 2 digits for Block.",
     .variables = "BLKVAR"},
    {.name = "dw_village",
     .title = "Villages",
     .table = "VEMU2K_VILLAGE",
     .shown = Shown::OfPlace,
     .captions = {{"VCD", "Village\nsequence"},
                  {"VILNAME", "Village Name"},
                  {"CENCODE", "Census 2001 code", 25},
                  {"PINCD", "PIN code"},
                  {"TRIBAL_YN", "Tribal ?"}},
     .refusal = "Invalid sequence number. Valid Village sequence number is of 3 digits.",
     .variables = "VILVAR"},
    {.name = "dw_school",
     .title = "Schools",
     .table = "VEMU2K_SCHOOL",
     .shown = Shown::OfPlace,
     .captions = {{"SCD", "School\nsequence"}, {"SCHNAME", "School Name"}, {"VILCODE", "Village", 30}},
     .variables = "SCHVAR"},
    {.name = "dw_cluster",
     .title = "Clusters",
     .table = "VEMU2K_CLUSTER",
     .shown = Shown::OfPlace,
     .captions = {{"CCD", "Cluster\nsequence"}, {"CL_NAME", "Cluster Name"}},
     .variables = "CLUVAR"},
    {.name = "dw_habitation",
     .title = "Habitations",
     .table = "VEMU2K_HABITATION",
     .shown = Shown::OfPlace,
     .captions = {{"HCD", "Habitation\nsequence"}, {"HABITNM", "Habitation Name"}},
     .variables = "HABVAR"},
    {.name = "dw_panchayat",
     .title = "Panchayats",
     .table = "VEMU2K_PANCHAYAT",
     .shown = Shown::OfPlace,
     .captions = {{"PCD", "Panchayat\nsequence"}, {"PNCHNAME", "Panchayat\nName"}},
     .variables = "PANVAR"},
    {.name = "dw_edublock",
     .title = "Educational Blocks",
     .table = "VEMU2K_EDUBLOCK",
     .shown = Shown::All,
     .captions = {{"BLKCD", "Educational\nBlock Code"},
                  {"BLKNAME", "Educational Block Name"},
                  {"BLK_TRIB", "Tribal ?"}}},
    {.name = "dw_assemblyconst",
     .title = "Assembly Constituencies",
     .table = "VEMU2K_CONSTITUENCY",
     .shown = Shown::All,
     .captions = {{"CONSTCD", "Constituency\nCode"}, {"CONSTNAME", "Assembly Constituency Name"}}},
    {.name = "dw_municipality",
     .title = "Municipalities",
     .table = "VEMU2K_MUNICIPALITY",
     .shown = Shown::All,
     .captions = {{"MUNCD", "Municipality\nCode"}, {"MUNNAME", "Municipality Name"}}},
    {.name = "dw_city",
     .title = "Cities",
     .table = "VEMU2K_CITY",
     .shown = Shown::All,
     .captions = {{"CITYCD", "City Code"}, {"CITYNAME", "City Name"}}},
};

/// Adds what the table catalogue doesn't know of a column: answers to choose from, and rules.
void refine(Column& column) {
    if (column.name == "BLK_TRIB") column.codes = {{"Yes", "Y"}, {"No", "N"}};
    if (column.name == "TRIBAL_YN") column.codes = {{"Yes", 1}, {"No", 2}};
    if (column.name == "CENCODE") column.rule = digits(21, "Census code should be of 21 digits.");
    if (column.name == "PINCD") column.rule = digits(6, "Pin code should be of 6 digits.");
    if (column.name == "PNCHNAME")
        column.rule = [](const QString& text, const RowRef&) {
            return text.trimmed().isEmpty() ? "Invalid value. Panchayat name can't be blank." : QString();
        };
}

/// A new location takes a typed code only where it isn't given one: that would replace what was typed.
bool takesCode(const RowRef& row) { return onNewRows(row) && !autocodeon; }

/// A school's code begins with that of its village.
void chooseVillage(Definition& d) {
    d.columns[d.columnIndex("VILCODE")].list = {"ddw_village", "vilname", "vilcode"};
    findCell(d, "VILCODE")->editable = takesCode;
}

Definition definitionOf(const List& list, bool withVariables) {
    Definition d{
        .title = list.title, .columns = columnsOf(list.table), .table = list.table, .picksRows = true};
    const QString key = d.columns.front().name;
    d.keys = {key};
    for (Column& column : d.columns) refine(column);
    const QString typed = list.captions.front().column;
    Column& code = d.columns[d.columnIndex(typed)];
    code.rule = digits(code.width, list.refusal);

    QString which;
    if (list.shown != Shown::All) which = "where INITYEAR <= :year ";
    if (list.shown == Shown::OfPlace) {
        d.arguments = {"place"};
        which += "and substr(" + key + ", 1, length(:place)) = :place ";
    }
    if (list.shown != Shown::All) d.arguments << "year";
    selectFrom(d, which + "order by " + key);

    std::vector<Caption> captions = list.captions;
    if (withVariables) {
        addVariables(captions, list.variables);
        d.frozen = 2;
        d.paper = Paper::Landscape;
    }
    makeList(d, captions);
    findCell(d, typed)->editable = takesCode;
    addFoot(d);
    if (list.table == "VEMU2K_SCHOOL") chooseVillage(d);
    return d;
}

const bool listsEntered = [] {
    for (const List& list : lists) {
        DefinitionEntry(list.name, [&list] { return definitionOf(list, false); });
        if (!list.variables.isEmpty())
            DefinitionEntry(list.name + QByteArray("_2k6"), [&list] { return definitionOf(list, true); });
    }
    return true;
}();

/// The list of villages under a second name, by which w_initial knows that in Assam the variables of a
/// village have no labels of the year.
const DefinitionEntry assam("dw_village_2k6_assam", [] { return *findDefinition("dw_village_2k6"); });

} // namespace
