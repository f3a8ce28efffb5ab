#include "masteritems/hiddenitems.h"
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"
#include "seed/supplementaryvariables.h"

#include <algorithm>

/// The supplementary variables of a year, with a list of their own for states that ask only some of those
/// that the program brings. What an office has added itself stands in every list.

namespace {

Definition variables(const QString& condition = {}) {
    Definition d{.title = "Supplementary Variables",
                 .arguments = {"TYear"},
                 .table = "VEMU2K_SUPPVAR",
                 .picksRows = true};
    const std::vector<Column> all = columnsOf(d.table);
    for (const char* name : {"varid", "ac_year", "vartype", "varlen", "varvalidation", "visible_yn",
                             "varvalue", "vargroup", "varseq", "vardesc"}) {
        d.columns.push_back(*std::ranges::find_if(
            all, [&](const Column& column) { return column.name.compare(name, Qt::CaseInsensitive) == 0; }));
        d.columns.back().name = name;
    }
    d.keys = {"varid", "ac_year"};
    selectFrom(d, "where AC_YEAR = :TYear " + condition + " order by VARID");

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
    for (const char* text : {"vardesc", "varvalue"}) findCell(d, text)->wrap = true;
    markHidden(d, 1);
    return d;
}

int lastBrought() { return supplementaryVariables().last().number; }

/// The list of some variables only; the others are read, but not shown.
Definition only(std::vector<int> numbers) {
    Definition d = variables();
    d.filter = [numbers = std::move(numbers)](const RowRef& row) {
        const int number = int(row["varid"].integer());
        return number > lastBrought() || std::ranges::count(numbers, number) > 0;
    };
    return d;
}

const DefinitionEntry everywhere("dw_settings_supvar09", [] { return variables(); });

const DefinitionEntry jammuAndKashmir("dw_settings_supvar09_jk", [] {
    return only({11, 16, 28, 32, 34, 40, 45, 46, 47, 48, 49});
});

const DefinitionEntry rajasthan("dw_settings_supvar09_raj", [] {
    Definition d = only({3,   4,   5,   16,  32,  34,  41,  42,  113, 114, 115, 116,
                         117, 118, 119, 120, 121, 122, 123, 124, 125, 126, 127, 128});
    d.sort = {{"varseq"}};
    return d;
});

const DefinitionEntry madhyaPradesh("dw_settings_supvar09_mp", [] {
    return only({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 35, 36, 37, 39, 40, 41, 42});
});

const DefinitionEntry tamilNadu("dw_settings_supvar09_tn", [] {
    return variables(QString("and (VARID between 50 and 112 or VARID > %1)").arg(lastBrought()));
});

} // namespace
