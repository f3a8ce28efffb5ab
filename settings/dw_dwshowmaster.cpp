/*
 * Defines the list of data entry screens, one row for each record of vemu2k_dwshowmaster in the
 * order of dwid, with a choice of whether the screen is shown.
 */
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"

static const DefinitionEntry dw_dwshowmaster("dw_dwshowmaster", [] {
    // In show_y0n1 a 0 means shown and a 1 hidden, so it must not be read as an ordinary yes/no
    // flag.
    Definition d{
        .title = "Data Entry Screens",
        .query = "select dwid, dwname, show_y0n1 from vemu2k_dwshowmaster order by dwid",
        .columns = {{.name = "dwid", .type = Type::Number, .width = 2},
                    {.name = "dwname", .width = 60},
                    {.name = "show_y0n1",
                     .type = Type::Number,
                     .width = 22,
                     .codes = {{"0 - Yes // Display On", 0}, {"1 - No // Display Off", 1}}}},
        .table = "vemu2k_dwshowmaster",
        .keys = {"dwid"},
    };
    makeList(d, {{"dwid", " Window #", 9},
                 {"dwname", "Entry Screen Display Name", 62},
                 {"show_y0n1", "Show / Display"}});
    const QString title =
        "D a t a     E n t r y     S c r e e n     D i s p l a y     O n   /   O f f     P r o p e r t i e s";
    // Inserted at the front, so that the title stands above whatever makeList() has put into the
    // header.
    d.header.insert(d.header.begin(),
                    Block{.lines = {{{.text = title, .look = Look::Title}}}, .frame = false});

    // Cells are looked up after makeList(), which lays them out.
    Cell& number = *findCell(d, "dwid");
    number.look = Look::Display;
    number.background = [](const RowRef& row) {
        // The number is light yellow for a shown screen and green for a hidden one.
        return row["show_y0n1"] == Value(0) ? QColor(255, 255, 177) : QColor(119, 236, 177);
    };
    findCell(d, "dwname")->look = Look::Display;
    return d;
});
