/*
 * Puts together the definition of one printed page. formPage() collects the papers of the page's
 * sections, adds the cover or the signature sheet where the page calls for it, and then sets the
 * head and foot. A page made of other pages is built by calling formPage() for each of them, and
 * those parts bring their own heads and feet.
 */
#include "print/formpage.h"

#include "dcf/sections.h"
#include "print/paperform.h"
#include "print/sectionpapers.h"

namespace {

// The values are passed by position, so this order has to match the one in which FormRun::read()
// hands them over and the list in FormRun::together().
const QStringList arguments{"School", "Year", "Name"};

/// The head names the school as the user has chosen it, even if the year has no record of it.
void addHead(Definition& d, const PageStyle& style) {
    d.arguments = arguments;
    // A select without a table gives one row in any case, and an unknown block just leaves its
    // field null. The first two characters of the school code are the block. The columns below
    // follow the order of this list.
    d.query = "select :School, :Name, :Year, (select BLKNAME from VEMU2K_BLOCK where BLKCD = substr(:School, "
              "1, 2))";
    d.columns = {
        {.name = "code"}, {.name = "name", .width = 50}, {.name = "year"}, {.name = "block", .width = 50}};
    // Captions go through the style, which can translate them; the values below are shown as
    // retrieved.
    const auto text = [&](const QString& text, int span, Align align = Align::Left) {
        return Cell{.text = style(text), .span = span, .align = align, .bold = true};
    };
    const auto value = [](const char* column, int span) {
        return Cell{
            .column = column, .look = Look::Display, .span = span, .align = Align::Left, .bold = true};
    };
    Cell title = text(d.title, 19);
    title.look = Look::Title;
    // Both lines add up to 40 boxes, 19 + 5 + 8 + 4 + 4 and 4 + 4 + 32, so that their ends meet. A
    // change to one span needs another to make up for it.
    d.detail = {{.lines = {{title, text("Block", 5, Align::Right), value("block", 8),
                            text("Year", 4, Align::Right), value("year", 4)},
                           {text("School", 4), value("code", 4), value("name", 32)}},
                 .frame = false,
                 .even = true}};
}

void addFootLine(Definition& d, const PageStyle& style) {
    d.foot.push_back(
        {.lines = {{{.text = d.title}, {.text = style("Page {page} of {pages}"), .align = Align::Right}}},
         .frame = false});
}

/// The cover shows places by their names. Its lines are high enough to fill in by hand what isn't known.
Definition coverPaper(const PageStyle& style) {
    // Each name comes from a subselect of its own, so a missing record gives a blank field instead
    // of losing the row. The cluster is found through the school's record of that year.
    Definition d{.query = "select :Name, :School, "
                          "(select BLKNAME from VEMU2K_BLOCK where BLKCD = substr(:School, 1, 2)), "
                          "(select CL_NAME from VEMU2K_CLUSTER where CL_CODE = (select CLCODE from "
                          "VEMU2K_MASTER where SCHCODE = :School and AC_YEAR = :Year)), "
                          "(select VILNAME from VEMU2K_VILLAGE where VILCODE = substr(:School, 1, 5)), "
                          "(select DISTNAME from VEMU2K_DISTRICT), :Year",
                 .arguments = arguments};
    Block block{.lines = {}, .even = true};
    for (const char* caption :
         {"Name of the school", "School code", "Block", "Cluster", "Village", "District", "Academic year"}) {
        // The untranslated caption doubles as the column name, and columns match the query by
        // position. The captions must therefore stay in the order of the selected values, from the
        // school's name to the year.
        d.columns.push_back({.name = QString(caption), .width = 50});
        block.lines.push_back({{.text = style(caption), .span = 3, .lines = 2, .points = 12},
                               {.column = caption,
                                .look = Look::Field,
                                .span = 7,
                                .lines = 2,
                                .wrap = true,
                                .align = Align::Left,
                                .points = 12,
                                .bold = true}});
    }
    d.detail.push_back(std::move(block));
    return d;
}

Definition signaturePaper(const PageStyle& style) {
    // One row with a null is enough to print the lines once, and its column leaves the boxes
    // empty.
    Definition d{.query = "select null", .columns = {{.name = "blank"}}};
    // Head and lines share the spans 3, 4, 4 and 2, which keeps the columns in line.
    Block block{.lines = {{{.look = Look::Head, .span = 3},
                           {.text = style("Name"), .look = Look::Head, .span = 4},
                           {.text = style("Signature"), .look = Look::Head, .span = 4},
                           {.text = style("Date"), .look = Look::Head, .span = 2}}},
                .even = true};
    for (const char* who : {"Head teacher", "Checked by"})
        block.lines.push_back({{.text = style(who), .span = 3, .lines = 4},
                               {.column = "blank", .look = Look::Field, .span = 4},
                               {.column = "blank", .look = Look::Field, .span = 4},
                               {.column = "blank", .look = Look::Field, .span = 2}});
    d.detail.push_back(std::move(block));
    return d;
}

// A first header block without a frame counts as a title.
bool hasTitle(const Definition& section) { return !section.header.empty() && !section.header[0].frame; }

} // namespace

Definition formPage(const PrintedPage& page, const PageStyle& chosen) {
    const double box = page.item == 3 ? 5 : 6; // page A1 just fits a sheet with all its questions
    Definition d{.title = chosen(page.title), .paper = page.paper, .box = box};
    // Each item listed must be known to findPage(), since its result is used unchecked.
    for (const int item : page.items) d.parts.push_back(formPage(*findPage(item), chosen));
    // Head and foot are left to the parts here; the arguments are still needed to pass the school
    // on.
    if (!page.items.isEmpty()) {
        d.arguments = arguments;
        return d;
    }
    PageStyle style = chosen;
    // Changes a copy, so the caller's style keeps the school's real highest class. Pages with the
    // Classes range are built with that one, the others with 12.
    if (page.range != PrintedPage::Classes) style.school.highClass = 12;
    for (const int section : page.sections) {
        std::vector<Definition> papers = sectionPapers(section, page.caste, style);
        // A title is needed only where several sections share a page, and it goes on a section's
        // first paper alone.
        if (page.sections.size() > 1 && !papers.empty() && !hasTitle(papers[0]))
            addPaperTitle(papers[0], style(findSection(section)->title));
        for (Definition& part : papers) d.parts.push_back(std::move(part));
    }
    if (page.item == 1) d.parts.push_back(coverPaper(style));
    if (page.item == 13) d.parts.push_back(signaturePaper(style));
    addHead(d, style);
    // This assignment replaces the foot, so it has to come before addFootLine(), which appends its
    // line below the legend.
    if (page.sections.contains(teachersSection)) d.foot = teacherLegend(style);
    addFootLine(d, style);
    return d;
}
