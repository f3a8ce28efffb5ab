/*
 * Checks how a layout is cut into pages and what is printed on them. Most tests fill a store,
 * divide its layout for a paper size and paint the pages on a recording device, then compare the
 * lines of text. The counts are filled with 1, so a sum equals its number of rows and a lost or
 * repeated row shows up. The print job is tested on a real PDF instead, whose contents are
 * searched for pages, sizes and fonts.
 */
#include "platform/data/paintpage.h"
#include "platform/data/printjob.h"

#include "platform/data/shapes.h"
#include "tests/platform/data/drawntexts.h"

#include <gtest/gtest.h>
#include <QBuffer>
#include <QGuiApplication>
#include <QPdfWriter>
#include <QRegularExpression>
#include <QTextLayout>

namespace {

// The number of count columns is variable so that a list can be made wider than the paper. The
// foot holds placeholders for the page and the number of pages, which are filled in when a page is
// painted.
Definition schools(int counts = 1) {
    Definition d{.columns = {{.name = "block", .width = 4}, {.name = "code", .width = 4}}, .table = "SCHOOL"};
    std::vector<Caption> captions{{"block", "Block"}, {"code", "Code"}};
    for (int i = 0; i < counts; i++) {
        const QString name = QString("n%1").arg(i);
        d.columns.push_back({.name = name, .type = Type::Number, .width = 4});
        captions.push_back({name, QString("Head%1").arg(i)});
    }
    makeList(d, captions);
    addTotals(d, d.summary, "Total");
    d.foot = {{.lines = {{{.text = "Page {page} of {pages}"}}}, .frame = false}};
    return d;
}

// The group's heading begins with a capital "Block" while the data begin with a small "b". The
// tests tell headings from rows by that letter.
Definition groupedSchools() {
    Definition d = schools();
    Group group{.columns = {"block"}};
    group.header = {
        {.lines = {{{.value = [](const RowRef& row) -> Value { return "Block " + row["block"].text(); }}}}}};
    addTotals(d, group.footer, "Sum");
    d.groups = {group};
    return d;
}

// Blocks change after every rowsOfBlock rows by integer division: with 7, rows 1 to 7 get b0 and
// row 8 gets b1. The codes follow the row numbers and are therefore distinct. The first two
// columns are taken to be block and code, the rest counts.
void fill(DataStore& store, int rows, int rowsOfBlock = 7) {
    for (int i = 0; i < rows; i++) {
        const int row = store.insertRow();
        store.setItem(row, "block", QString("b%1").arg(i / rowsOfBlock));
        store.setItem(row, "code", QString("s%1").arg(row));
        for (size_t column = 2; column < store.definition().columns.size(); column++)
            store.setItem(row, store.definition().columns[column].name, 1);
    }
}

/// The lines of each page.
std::vector<QStringList> pagesOf(const DataStore& store, const QSizeF& paper) {
    // The pages are worked out once for the paper, then each is painted on a device of its own, so
    // that its lines don't mix with those of another page.
    const Layout layout(store, QGuiApplication::font());
    const Layout::Pages pages = layout.pages(paper);
    std::vector<QStringList> result;
    for (int page = 0; page < int(pages.pages.size()); page++) {
        DrawnTexts device;
        QPainter painter(&device);
        paintPage(painter, layout, pages, page, paper);
        result.push_back(device.lines());
    }
    return result;
}

TEST(Print, PagesBreakBetweenRowsWhateverTheirHeight) {
    DataStore store;
    store.setDefinition(groupedSchools());
    fill(store, 40);
    // Small steps in height let the page end fall at many different places: within a group, before
    // its sum, or just after a heading.
    for (int height = 170; height < 900; height += 9) {
        const std::vector<QStringList> pages = pagesOf(store, QSizeF(400, height));
        QStringList codes;
        for (size_t i = 0; i < pages.size(); i++) {
            const QStringList& lines = pages[i];
            const std::string shown = lines.join('\n').toStdString();
            // The least a page can hold is the column headings, the group's heading, one row and
            // the foot. The test stops here if there are fewer, as the lines below are read by
            // index.
            ASSERT_GE(lines.size(), 4) << shown;
            EXPECT_EQ(lines.first(), "Block | Code | Head0");
            EXPECT_TRUE(lines[1].startsWith("Block b")) << "the group's heading comes again\n" << shown;
            // A page that began with a sum would show "Sum" or "Total" here, cut off from the rows
            // it belongs to.
            EXPECT_TRUE(lines[2].startsWith('b')) << "a sum stays with its last row\n" << shown;
            EXPECT_EQ(lines.last(), QString("Page %1 of %2").arg(i + 1).arg(pages.size()));
            // The line above the foot is the last of the page's body, where a group's heading
            // would stand without any of its rows.
            EXPECT_FALSE(lines[lines.size() - 2].startsWith("Block")) << "a heading with its first row\n"
                                                                      << shown;
            for (const QString& line : lines)
                if (line.startsWith('b')) codes.append(line.section(" | ", 1, 1));
        }
        // Forty codes without duplicates mean that no row was lost or printed twice;
        // removeDuplicates returns the number it took out.
        EXPECT_EQ(codes.size(), 40) << height;
        EXPECT_EQ(codes.removeDuplicates(), 0);
        EXPECT_EQ(pages.back()[pages.back().size() - 2], "Total | 40");
    }
}

TEST(Print, GroupOnAPageOfItsOwn) {
    Definition d = groupedSchools();
    d.groups[0].newPage = true;
    DataStore store;
    store.setDefinition(d);
    fill(store, 20);
    const std::vector<QStringList> pages = pagesOf(store, QSizeF(400, 900));
    // Twenty rows in blocks of 7 make groups of 7, 7 and 6, hence three pages.
    ASSERT_EQ(pages.size(), 3);
    EXPECT_EQ(pages[1][1], "Block b1");
}

TEST(Print, WideListShrinksThenSplitsIntoEqualParts) {
    // Up to 20 columns shrinking is enough for one page; with 40 and 100 the list is also split
    // across.
    const struct { int columns, pages; } cases[] = {{8, 1}, {20, 1}, {40, 2}, {100, 5}};
    for (const auto& [columns, count] : cases) {
        Definition d = schools(columns);
        d.frozen = 2;
        DataStore store;
        store.setDefinition(d);
        fill(store, 3);
        const Layout layout(store, QGuiApplication::font());
        const Layout::Pages pages = layout.pages(QSizeF(700, 900));
        EXPECT_EQ(pages.pages.size(), count);
        // The scale has a lower limit, below which the list is split instead, and it doesn't
        // exceed 1, so a narrow list isn't enlarged.
        EXPECT_GE(pages.scale, 0.45);
        EXPECT_LE(pages.scale, 1);
        double least = 1e9, most = 0;
        for (const Layout::Page& page : pages.pages) {
            least = std::min(least, page.right - page.left);
            most = std::max(most, page.right - page.left);
            // Each part is printed beside the frozen columns, so their width counts on every page.
            // The widths are unscaled and must be multiplied before they are compared with the
            // paper; the half point allows for rounding.
            EXPECT_LE((layout.frozenWidth() + page.right - page.left) * pages.scale, 700.5);
        }
        // The columns are shared out evenly, so that the last page isn't left with a single one:
        // the narrowest part has over 80 % of the widest.
        EXPECT_GT(least, most * 0.8) << columns;

        QStringList heads;
        for (const QStringList& lines : pagesOf(store, QSizeF(700, 900))) {
            EXPECT_TRUE(lines[0].startsWith("Block | Code | Head")) << lines[0].toStdString();
            EXPECT_TRUE(lines[1].startsWith("b0 | s1 | 1"));
            // The first two headings are the frozen ones that repeat on each page. Without them,
            // the headings of all pages together must give each column once.
            heads += lines[0].split(" | ").mid(2);
        }
        EXPECT_EQ(heads.size(), columns);
        EXPECT_EQ(heads.removeDuplicates(), 0);
    }
}

TEST(Print, FormHigherThanThePaper) {
    for (const int fields : {20, 60, 150}) {
        Definition d{.table = "FORM"};
        std::vector<Caption> captions;
        for (int i = 0; i < fields; i++) {
            d.columns.push_back({.name = QString("f%1").arg(i)});
            captions.push_back({d.columns.back().name, QString("Label%1").arg(i)});
        }
        makeForm(d, captions);
        DataStore store;
        store.setDefinition(d);
        // Two rows make two forms, and they don't share a page even when both are short.
        store.insertRow();
        store.insertRow();
        const std::vector<QStringList> pages = pagesOf(store, QSizeF(700, 1000));
        EXPECT_EQ(pages.size(), fields < 100 ? 2 : 8) << "a form on a page, shrunk to fit, or in parts";
        QStringList labels;
        for (const QStringList& lines : pages) labels += lines;
        // Each field prints one line with its label, as the fields are empty: 150 fields in two
        // forms give 300 lines.
        EXPECT_EQ(labels.size(), 2 * fields) << "no line is lost or printed twice at a cut";
    }
}

TEST(Print, HeadingsHigherThanThePaperStillEnd) {
    Definition d = schools();
    // A heading of 80 lines alone is higher than the paper, so no room remains for rows beneath
    // it. Dividing into pages must still move forward.
    d.header.front().lines.front()[0].lines = 80;
    DataStore store;
    store.setDefinition(d);
    fill(store, 9);
    // An empty or negative size must end as well. Nine rows and a sum can take up ten pages at
    // most if each page gets at least one of them.
    for (const QSizeF& paper : {QSizeF(500, 600), QSizeF(0, 0), QSizeF(-1, -1)}) {
        const Layout layout(store, QGuiApplication::font());
        EXPECT_LE(layout.pages(paper).pages.size(), 10);
    }
}

TEST(Print, PageOfTexts) {
    const QString sentence = "The figures of this form agree with the registers of the school.";
    Definition d{.columns = {{.name = "name"}}};
    const auto school = [](const RowRef& row) -> Value { return "School " + row["name"].text(); };
    // The detail band is put together by hand here: a block of running texts without a frame, then
    // a framed line with two cells. Fixed texts and computed values are printed alike.
    d.detail = {
        {.lines = {{{.text = "CERTIFICATE", .look = Look::Title}}, {{.text = sentence}}, {{.value = school}}},
         .frame = false},
        {.lines = {{{.text = "Head", .look = Look::Head}, {.text = "Officer", .look = Look::Head}}}}};
    DataStore store;
    store.setDefinition(d);
    store.setItem(store.insertRow(), "name", "North");
    EXPECT_EQ(pagesOf(store, QSizeF(700, 900)).front(),
              QStringList({"CERTIFICATE", sentence, "School North", "Head | Officer"}));
}

TEST(Print, WithoutRowsTheHeadingsAndTheSum) {
    DataStore store;
    store.setDefinition(groupedSchools());
    const std::vector<QStringList> pages = pagesOf(store, QSizeF(400, 400));
    ASSERT_EQ(pages.size(), 1);
    // Without rows there is no group either, so neither its heading nor its sum appears, but the
    // total of the list does, as 0.
    EXPECT_EQ(pages[0], QStringList({"Block | Code | Head0", "Total | 0", "Page 1 of 1"}));

    // The blank entry row at the end of a list isn't printed.
    store.setDefinition(schools());
    // With an ungrouped definition and just the entry row, the page must read the same as the
    // empty one before it.
    store.insertEntryRow();
    EXPECT_EQ(pagesOf(store, QSizeF(400, 400)).front(), pages[0]);
}

TEST(Print, ManyDataWindowsInOneFile) {
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    QPdfWriter device(&file);
    device.setPageOrientation(QPageLayout::Portrait);
    PrintJob job(device);
    int asked = 0;
    // Called before each page with a number that runs on from one data window to the next.
    // Answering false for page 31 cancels the job.
    job.beforePage = [&](int page) {
        EXPECT_EQ(page, ++asked);
        return page <= 30;
    };
    for (int school = 1; school <= 30; school++) {
        Definition d = schools();
        // Odd schools are landscape, 15 of the 30. The paper of one must not stick to the next,
        // which gets portrait from the device again.
        if (school % 2) d.paper = Paper::Landscape;
        DataStore store;
        store.setDefinition(d);
        fill(store, 5);
        EXPECT_TRUE(job.print(store));
    }
    DataStore store;
    store.setDefinition(schools());
    // This would be page 31. Once cancelled, the job refuses what follows, and its end reports
    // failure too.
    EXPECT_FALSE(job.print(store)) << "cancelled";
    EXPECT_FALSE(job.print(store)) << "and so is the rest";
    EXPECT_FALSE(job.end());

    // Latin-1 turns each byte into one character, so the compressed parts of the file do no harm
    // to the search.
    const QString pdf = QString::fromLatin1(file.data());
    const auto count = [&](const char* pattern) { return pdf.count(QRegularExpression(pattern)); };
    // The space after the word keeps "/Type /Pages", the node above the pages, out of the count.
    EXPECT_EQ(count("/Type /Page\\s"), 30);
    // A landscape A4 page is 842 points wide, so its width comes first in the box.
    EXPECT_EQ(count("/MediaBox \\[0 0 842"), 15);
    EXPECT_EQ(count("/FontFile2"), 2) << "plain and bold, once for all pages";
}

TEST(Print, HindiHasItsLetters) {
    const QString text = QString::fromUtf8("विद्यालय का नाम");
    QTextLayout layout(text, QGuiApplication::font());
    layout.beginLayout();
    layout.createLine();
    layout.endLayout();
    // Glyph 0 is the box a font draws for a letter it lacks. The text must be laid out with a line
    // first, or there would be no glyph runs to look at.
    for (const QGlyphRun& run : layout.glyphRuns())
        EXPECT_FALSE(run.glyphIndexes().contains(0u)) << run.rawFont().familyName().toStdString();
}

} // namespace
