/*
 * Checks how a page composed of several parts is cut into sheets and what stands on them.
 * schoolPage() builds the definition, fill() puts rows into the parts of a DataStore, and
 * linesOf() paints the sheets onto recording devices and hands back their texts, which the tests
 * compare line by line. fill() finds the parts by their place, so form, counts and teachers must
 * keep their order in schoolPage(). A store needs its definition before it is filled.
 */
#include "platform/data/paperpages.h"
#include "platform/data/shapes.h"
#include "tests/platform/data/drawntexts.h"
#include "tests/platform/print.h"

#include <gtest/gtest.h>

namespace {

constexpr int questions = 30;

/// A school's page: its name on every sheet, questions, a table of counts, and lines for its teachers.
Definition schoolPage() {
    Definition page{.title = "Form"};
    page.header = {{.lines = {{{.text = "School North"}, {.text = "2009-10", .align = Align::Right}}},
                    .frame = false,
                    .even = true}};
    page.foot = {{.lines = {{{.text = "Page {page} of {pages}"}}}, .frame = false}};
    page.paper = Paper::Portrait;
    page.box = 6;

    Definition form{.columns = {{.name = "answer"}}, .pagePerRow = true};
    Block block{.even = true};
    for (int i = 1; i <= questions; i++)
        block.lines.push_back(
            {{.text = QString("Question%1").arg(i), .span = 5}, {.column = "answer", .look = Look::Field}});
    // Stands between Question10 and Question11, so that lines follow which a cut could part from
    // their heading.
    block.lines.insert(block.lines.begin() + 10, {{{.text = "Heading", .look = Look::Head}}});
    form.detail = {block};

    Definition counts{.columns = {{.name = "caste"}, {.name = "boys", .type = Type::Number, .width = 3}},
                      .table = "COUNT"};
    makeMatrix(counts, {.left = {{"caste", "Caste"}}, .counts = {{"boys", "Boys"}}, .across = false});
    // Where the boys add up to 0 the boxes stay empty instead of showing zeros.
    counts.blank = [](const RowRef& row) { return row.sum("boys") == 0; };

    Definition teachers{.columns = {{.name = "name"}}};
    teachers.header = {
        {.lines = {{{.text = "No", .look = Look::Head}, {.text = "Name", .look = Look::Head}}}}};
    teachers.detail = {{.lines = {{{.value = [](const RowRef& row) -> Value { return row.number(); }},
                                   {.column = "name", .look = Look::Field}},
                                  {{.text = "Signature", .span = 2}}}}};
    // Empty lines follow the last teacher; without them "Signature" would stand just once for each
    // row.
    teachers.fills = true;
    page.parts = {form, counts, teachers};
    return page;
}

// insertRow() returns the number of the new row, which setItem() needs. With 7 castes and the
// default boys the total is 49.
void fill(DataStore& store, int castes, int teachers, int boys = 7) {
    store.parts()[0]->setItem(store.parts()[0]->insertRow(), "answer", "yes");
    for (int i = 1; i <= castes; i++) {
        const int row = store.parts()[1]->insertRow();
        store.parts()[1]->setItem(row, "caste", QString("Caste%1").arg(i));
        store.parts()[1]->setItem(row, "boys", boys);
    }
    for (int i = 1; i <= teachers; i++)
        store.parts()[2]->setItem(store.parts()[2]->insertRow(), "name", QString("Teacher%1").arg(i));
}

// A device for each sheet keeps its texts apart from the others. The painter is declared after the
// device, so it ends before the device is destroyed.
std::vector<QStringList> linesOf(const PaperPages& pages) {
    std::vector<QStringList> result;
    for (int page = 0; page < pages.count(); page++) {
        DrawnTexts device;
        QPainter painter(&device);
        pages.paint(painter, page);
        result.push_back(device.lines());
    }
    return result;
}

TEST(ComposedPage, EverySheetHasItsHeadAndFootAndEveryLineStandsOnce) {
    // castes runs 1, 7, 13 up to 67, and the remainder varies the teachers apart from it: 37
    // castes come with 17 teachers, 43 with 3.
    for (int castes = 1; castes < 70; castes += 6) {
        DataStore store;
        store.setDefinition(schoolPage());
        fill(store, castes, castes % 20);
        const std::vector<QStringList> sheets = linesOf(PaperPages(store, {}));
        QStringList all;
        int tables = 0;
        for (size_t i = 0; i < sheets.size(); i++) {
            const std::string shown = sheets[i].join('\n').toStdString();
            EXPECT_EQ(sheets[i].first(), "School North | 2009-10");
            EXPECT_EQ(sheets[i].last(), QString("Page %1 of %2").arg(i + 1).arg(sheets.size())) << shown;
            // The foot is the last line, so the one before it is the last line of content.
            EXPECT_NE(sheets[i][sheets[i].size() - 2], "Heading") << "never cut behind a heading";
            tables += sheets[i].contains("Caste | Boys");
            all += sheets[i];
        }
        // The heading is printed again where the table continues, so its count tells the number of
        // sheets: one up to 37 castes, two from 43.
        EXPECT_EQ(tables, castes < 40 ? 1 : 2) << castes << " a table that fits on a sheet isn't cut";
        // count() compares whole lines, so Question1 isn't found in Question11. One hit means that
        // a cut neither loses nor repeats the line.
        for (int i = 1; i <= questions; i++) EXPECT_EQ(all.count(QString("Question%1 | yes").arg(i)), 1);
        for (int i = 1; i <= castes; i++) EXPECT_EQ(all.count(QString("Caste%1 | 7").arg(i)), 1);
        // arg() replaces both places, so the third teacher is expected as "3 | Teacher3".
        for (int i = 1; i <= castes % 20; i++) EXPECT_EQ(all.count(QString("%1 | Teacher%1").arg(i)), 1);
        EXPECT_EQ(all.count("Total | " + QString::number(7 * castes)), 1);
        EXPECT_GT(all.count("Signature"), castes % 20) << "an empty line for the next teacher";
    }
}

TEST(ComposedPage, NothingCountedLeavesBoxesEmpty) {
    for (const int boys : {0, 1}) {
        DataStore store;
        store.setDefinition(schoolPage());
        fill(store, 2, 0, boys);
        // An empty box adds no text to its line: "Caste1" stands alone with 0 boys, but not with
        // 1.
        const QStringList lines = linesOf(PaperPages(store, {})).back();
        EXPECT_EQ(lines.contains("Caste1"), boys == 0);
        EXPECT_EQ(lines.contains("Total | 2"), boys == 1);
        EXPECT_EQ(lines.contains("Total"), boys == 0);
    }
}

TEST(ComposedPage, WholePagesHaveTheirOwnPaperAndNumbers) {
    Definition turned = schoolPage();
    turned.paper = Paper::Landscape;
    DataStore store;
    store.setDefinition(Definition{.parts = {schoolPage(), turned}});
    // The parts are whole pages here, with parts of their own, so each page is filled and not the
    // store.
    for (const auto& page : store.parts()) fill(*page, 5, 2);
    const PaperPages pages(store, {});
    const std::vector<QStringList> sheets = linesOf(pages);
    ASSERT_GE(sheets.size(), 4);
    EXPECT_EQ(pages.paper(0).orientation(), QPageLayout::Portrait);
    EXPECT_EQ(pages.paper(pages.count() - 1).orientation(), QPageLayout::Landscape);
    EXPECT_EQ(pages.paper(0).pageSize().id(), QPageSize::A4);
    int first = 0;
    // Numbering starts again with the second page, so two sheets carry the number 1.
    for (const QStringList& sheet : sheets) first += sheet.last().startsWith("Page 1 of ");
    EXPECT_EQ(first, 2);
}

} // namespace
