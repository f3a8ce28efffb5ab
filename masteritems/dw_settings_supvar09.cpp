/*
 * Builds the grid of a year's supplementary variables and enters it in the catalogue under five
 * names. All five share one builder, which gets a state code where only some variables are asked;
 * askedVariables turns that code into a further condition of the query. The year is given as TYear
 * when the rows are retrieved.
 */
#include "forms/askedvariables.h"
#include "masteritems/hiddenitems.h"
#include "platform/data/catalogue.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"

#include <algorithm>

/// The supplementary variables of a year, with a list of their own for states that ask only some of them.

namespace {

Definition variables(const QString& state = {}) {
    Definition d{.title = "Supplementary Variables",
                 .arguments = {"TYear"},
                 .table = "VEMU2K_SUPPVAR",
                 .picksRows = true};
    const std::vector<Column> all = columnsOf(d.table);
    // The columns are taken in the order of this list and not in that of the table.
    for (const char* name : {"varid", "ac_year", "vartype", "varlen", "varvalidation", "visible_yn",
                             "varvalue", "vargroup", "varseq", "vardesc"}) {
        // Each name must be a column of the table, because the result of the search is
        // dereferenced directly.
        d.columns.push_back(*std::ranges::find_if(
            all, [&](const Column& column) { return column.name.compare(name, Qt::CaseInsensitive) == 0; }));
        d.columns.back().name = name;
    }
    // A variable is identified within its year, so the same varid can occur in several years.
    d.keys = {"varid", "ac_year"};
    selectFrom(d, "where AC_YEAR = :TYear" + askedVariables(state, "VARID") + " order by VARID");

    // Adding a column while this reference is in use would invalidate it, so all columns are in
    // place before.
    Column& type = d.columns[d.columnIndex("vartype")];
    type.codes = {{"1 - Numeric", 1}, {"2 - Character", 2}};
    type.initial = 1;
    d.columns[d.columnIndex("vargroup")].codes = {
        {"1 - School Particulars", 1}, {"2 - Infrastructure", 2}, {"3 - Teachers", 3}, {"4 - Enrolment", 4}};

    const std::vector<Caption> captions = {{"varid", "Varid"},
                                           {"vargroup", "DCF Group / Section", 19},
                                           {"varseq", "Sequence #"},
                                           {"vardesc", "Variable Description", 58},
                                           {"vartype", "Variable Type", 13},
                                           {"varlen", "Length", 6},
                                           {"varvalidation", "Valid/Possible Values", 14},
                                           {"visible_yn", "Visible Yn"},
                                           {"varvalue", "Variable value", 28}};
    const Cell title{.text = "State Defined Supplementary variables", .look = Look::Title};
    d.header.push_back({.lines = {{title}}, .frame = false});
    makeList(d, captions);
    // The wrapping and markHidden both work on cells, so they have to follow makeList.
    for (const char* text : {"vardesc", "varvalue"}) findCell(d, text)->wrap = true;
    // With 1 for shown items the hidden ones get 2, so the choice reads "1 - Yes" and "2 - No".
    markHidden(d, 1);
    return d;
}

const DefinitionEntry everywhere("dw_settings_supvar09", [] { return variables(); });
const DefinitionEntry jammuAndKashmir("dw_settings_supvar09_jk", [] { return variables("01"); });
const DefinitionEntry madhyaPradesh("dw_settings_supvar09_mp", [] { return variables("23"); });
const DefinitionEntry tamilNadu("dw_settings_supvar09_tn", [] { return variables("33"); });

const DefinitionEntry rajasthan("dw_settings_supvar09_raj", [] {
    Definition d = variables("08");
    // Puts the rows in the order of varseq, although the query delivers them by VARID.
    d.sort = {{"varseq"}};
    return d;
});

} // namespace
