/*
 * Lists the villages that have no school in the chosen year, with a heading line for each block.
 * The query does the selecting, and the rest lays out head, list, groups and closing total around
 * its rows.
 */
#include "platform/data/catalogue.h"
#include "platform/data/row.h"
#include "platform/data/shapes.h"
#include "reports/report.h"

static const DefinitionEntry dw_rpt_villageswithoutschool_dst("dw_rpt_villageswithoutschool_dst", [] {
    // A school code begins with its village code and that with its block code: school 0100203 is
    // in village 01002 of block 01. Sorting by village code therefore also keeps the rows of a
    // block together for the grouping below. A village whose block is not in VEMU2K_BLOCK is left
    // out by the join.
    Definition d{.title = "Villages without School",
                 .query = "select b.BLKCD, b.BLKNAME, v.VILCODE, v.VILNAME "
                          "from VEMU2K_VILLAGE v join VEMU2K_BLOCK b on b.BLKCD = substr(v.VILCODE, 1, 2) "
                          "where v.VILCODE not in (select substr(SCHCODE, 1, 5) from VEMU2K_MASTER "
                          "where AC_YEAR = :TYear) order by v.VILCODE",
                 .arguments = {"TYear"},
                 .columns = {{.name = "blkcd", .width = 2},
                             {.name = "blkname", .width = 35},
                             {.name = "vilcode", .width = 12},
                             {.name = "vilname", .width = 35}},
                 .paper = Paper::Portrait};
    addReportHead(d, {"L i s t     o f      V i l l a g e s     w i t h o u t      S c h o o l"},
                  {"District : {district}", "Total number of villages without school in district : {lines}",
                   "Academic Year : {year}"},
                  Align::Right);
    makeList(d, {{"vilcode", "Village Code"}, {"vilname", "Village Name", 85}});
    // Both values go in with one arg() call, so a percent sign in a block name is not taken for a
    // placeholder.
    const auto blockLine = [](const RowRef& row) -> Value {
        return QString("Block : %1     Total number of villages without school in this block: %2")
            .arg(row["blkname"].text(), QString::number(row.count()));
    };
    d.groups = {{.columns = {"blkcd"}, .header = {{.lines = {{{.value = blockLine, .bold = true}}}}}}};
    d.summary = {{.lines = {{{.text = "Total Villages : {lines}", .look = Look::Total}}}}};
    // Works on the finished bands, so header and summary must be filled before.
    fillReportTexts(d.header);
    fillReportTexts(d.summary);
    addReportFoot(d);
    return d;
});
