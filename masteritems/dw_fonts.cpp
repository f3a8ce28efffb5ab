/*
 * Defines the list of fonts and the choice of languages that its language column offers. That
 * column stores the medinstr_id and shows the medinstr_desc found in ddw_medinstr, so the two
 * definitions have to agree on these names.
 */
#include "platform/data/catalogue.h"
#include "platform/data/shapes.h"
#include "schema/columnsof.h"

/// The font of each language, with a sample below that follows the current row.

static const DefinitionEntry ddw_medinstr("ddw_medinstr", [] {
    return Definition{.query = "select MEDINSTR_ID, MEDINSTR_DESC from VEMU2K_MEDINSTR order by MEDINSTR_ID",
                      .columns = {{.name = "medinstr_id", .type = Type::Number, .width = 2},
                                  {.name = "medinstr_desc", .width = 75}}};
});

static const DefinitionEntry dw_fonts("dw_fonts", [] {
    Definition d{.title = "Fonts",
                 .columns = columnsOf("VEMU2K_FONTMASTER"),
                 .table = "VEMU2K_FONTMASTER",
                 .picksRows = true};
    d.keys = {"language_id"};
    selectFrom(d, "order by LANGUAGE_ID");
    Column& language = d.columns[d.columnIndex("language_id")];
    language.list = {"ddw_medinstr", "medinstr_desc", "medinstr_id"};
    language.initial = 0;
    d.columns[d.columnIndex("font_size")].initial = 99;

    makeList(
        d,
        {{"language_id", "Language", 30}, {"font_name", "Font Face Name", 40}, {"font_size", "Font Size"}});
    const Cell sample{.name = "sample_text", .text = "This is the Sample Text of the selected Font."};
    // In the summary the sample exists once and not in each row. Its cell must keep the name
    // sample_text, by which showFontSample sets the font.
    d.summary.push_back({.lines = {{{.text = "Sample Text"}}, {sample}}, .frame = false});
    return d;
});
