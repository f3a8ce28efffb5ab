/*
 * Builds the form for the one row of VEMU2K_DISTRICT and enters it in the catalogue twice: as
 * dw_district, and as dw_district_2k6 with five variables and a cell for a map. Lists, codes and
 * rules are put on the table's columns first, the captions then say what is laid out, and single
 * cells are adjusted last, once they exist.
 */
#include "locations/variablelabels.h"
#include "platform/data/catalogue.h"
#include "platform/data/rules.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"

/// The one district of the database. It is chosen from the list of its state; code and name can be typed as
/// well, for districts that are newer than the list.

static Definition district(bool withVariables) {
    Definition d{.title = "District",
                 .columns = columnsOf("VEMU2K_DISTRICT"),
                 .table = "VEMU2K_DISTRICT",
                 .keys = {"DISTCD"}};
    // Finds the column anew on each call; a reference kept from it could dangle after the
    // push_back below.
    const auto column = [&](const char* name) -> Column& { return d.columns[d.columnIndex(name)]; };
    column("STNAME").list = {"ddw_statelist", "state_name", "state_name"};
    column("PRLIMIT").codes = {{"Four Year Cycle", 4}, {"Five Year Cycle", 5}};
    column("PRLIMIT").initial = 5;
    column("UPRLIMIT").codes = {{"Seven Year Cycle", 7}, {"Eight Year Cycle", 8}};
    column("UPRLIMIT").initial = 8;
    column("DISTCD").rule = digits(4, "Invalid District Code. Valid code is of 4 digits for District.");
    // A second view of DISTCD that shows district names. It is read from the same stored column
    // but not written, so DISTCD alone carries the code to the table.
    d.columns.push_back({.name = "listed",
                         .width = 30,
                         .list = {"ddw_district", "dist_name", "dist_code"},
                         .stored = "DISTCD",
                         .written = false});
    selectFrom(d);

    std::vector<Caption> captions{{"STNAME", "State name"},
                                  {"listed", "Select district"},
                                  {"DISTCD", "District code"},
                                  {"DISTNAME", "District name"},
                                  {"UPRLIMIT", "Elementary education cycle"},
                                  {"PRLIMIT", "Primary education cycle"}};
    if (withVariables) addVariables(captions, "DISTVAR", 0);
    d.detail.push_back(
        {.lines = {{{.text = "District initialization", .look = Look::Title}}}, .frame = false});
    makeForm(d, captions);
    findCell(d, "listed")->look = Look::Field;
    // DISTCD is the key, so it and the list that sets it are open only on new rows.
    for (const char* decided : {"listed", "DISTCD"}) findCell(d, decided)->editable = onNewRows;
    // Stays hidden until showState() finds a picture for the state.
    if (withVariables)
        d.detail.push_back(
            {.lines =
                 {{{.name = "bmp_state", .look = Look::Picture, .chars = 40, .lines = 6, .hidden = true}}},
             .frame = false});
    return d;
}

static const DefinitionEntry dw_district("dw_district", [] { return district(false); });
static const DefinitionEntry dw_district_2k6("dw_district_2k6", [] { return district(true); });
