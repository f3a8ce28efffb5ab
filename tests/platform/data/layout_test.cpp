/*
 * Checks how rows and a definition become placed cells, and which texts are then drawn from them.
 * A test fills a store, builds a layout over it and asks that for rectangles, strips or scroll
 * positions. Drawing goes to a device that records texts, so the results can be compared as plain
 * strings with " | " between cells. A layout reads the store again when told of a changed item, so
 * a test changes the store first and calls itemChanged after it.
 */
#include "platform/data/layout.h"

#include "platform/data/painter.h"
#include "platform/data/shapes.h"
#include "tests/platform/data/drawntexts.h"
#include "tests/platform/print.h"

#include <gtest/gtest.h>
#include <QGuiApplication>

namespace {

// Four columns with deliberately small widths, so that long names and large numbers overrun them.
// The bar in a caption puts a common heading above the column's own one: Boys and Girls both stand
// under "Enrolment on 30 September". The totals go into the summary band, and several tests change
// the returned definition before they use it.
Definition schools() {
    Definition d{.columns = {{.name = "block", .width = 4},
                             {.name = "name", .width = 20},
                             {.name = "boys", .type = Type::Number, .width = 3},
                             {.name = "girls", .type = Type::Number, .width = 3}},
                 .table = "SCHOOL"};
    makeList(d, {{"block", "Block"},
                 {"name", "Name of the school"},
                 {"boys", "Enrolment on 30 September|Boys"},
                 {"girls", "Enrolment on 30 September|Girls"}});
    addTotals(d, d.summary, "Total");
    return d;
}

// Keeps the store beside the layouts made from it. A layout goes on reading that store, as
// itemChanged shows, so the Sheet must outlive the layouts it gives out.
struct Sheet {
    explicit Sheet(const Definition& definition, const std::vector<Values>& rows = {}) {
        store.setDefinition(definition);
        for (const Values& values : rows) add(values);
    }
    // Values go to columns by position, so a row may have fewer values than there are columns but
    // not more.
    void add(const Values& values) {
        const int row = store.insertRow();
        for (int i = 0; i < values.size(); i++)
            store.setItem(row, store.definition().columns[i].name, values[i]);
    }
    Layout layout() const { return {store, QGuiApplication::font()}; }

    DataStore store;
};

// Finds the first cell of a band by its text or by its column name; repeated headings therefore
// yield the leftmost or topmost in the order of places. The reference may point into the layout,
// so callers copy the rectangle or use it at once. A miss fails the test but still returns an
// empty place, as a reference needs something to refer to.
const Place& placeOf(const Layout& layout, BandKind band, const QString& text) {
    for (const Place& place : layout.places(band))
        if (place.cell->text == text || place.cell->column == text) return place;
    ADD_FAILURE() << "no cell " << text.toStdString();
    static const Place none{};
    return none;
}

// Paints one strip at the origin and returns its recorded texts. Cells hidden by scrolling don't
// appear in the result, which is how the tests see what is in view.
QString drawn(const Layout& layout, const Strip& strip, double scrolled = 0, double width = 2000) {
    // The device is declared before its painter, since a QPainter must be gone before the device
    // it paints on.
    DrawnTexts device;
    QPainter painter(&device);
    BandPainter{.layout = layout, .right = width}.paint(painter, strip, {0, 0}, {0, 0, width, 2000},
                                                        scrolled);
    return device.text();
}

TEST(Layout, HeadingsAndSumsStandOverAndUnderTheirColumns) {
    Sheet sheet(schools(), {{"B1", "North", 10, 12}, {"B1", "South", 20, 21}});
    const Layout layout = sheet.layout();
    const QRectF boys = placeOf(layout, BandKind::Detail, "boys").rect;
    const QRectF heading = placeOf(layout, BandKind::Header, "Boys").rect;
    const QRectF common = placeOf(layout, BandKind::Header, "Enrolment on 30 September").rect;
    EXPECT_EQ(heading.left(), boys.left());
    EXPECT_EQ(heading.right(), boys.right());
    EXPECT_EQ(common.right(), placeOf(layout, BandKind::Detail, "girls").rect.right());
    // The common heading covers two equal columns. Three times the width of one leaves some slack
    // for them, but not enough for the whole caption on one line.
    EXPECT_LT(common.width(), boys.width() * 3) << "the caption breaks instead of widening its columns";
    EXPECT_EQ(placeOf(layout, BandKind::Header, "Block").rect.height(), layout.bandHeight(BandKind::Header))
        << "without a common heading a column's own fills the height";
    // The sums are 10 + 20 = 30 and 12 + 21 = 33; the text column between gets no cell in the
    // summary.
    EXPECT_EQ(drawn(layout, layout.strip(BandKind::Summary)), "Total | 30 | 33");
}

TEST(Layout, HiddenColumnClosesWithHeadingAndSum) {
    Sheet sheet(schools(), {{"B1", "North", 10, 12}});
    // Measured on a temporary layout before the change; the one below is built afresh after it, as
    // no itemChanged is involved here.
    const double before = sheet.layout().width();
    EXPECT_EQ(sheet.store.setCellVisible("boys", false), 1);
    const Layout layout = sheet.layout();
    EXPECT_LT(layout.width(), before);
    // Strip 0 is the first row, as there are no groups whose headings would come before it.
    EXPECT_EQ(drawn(layout, layout.strips()[0]), "B1 | North | 12");
    EXPECT_EQ(drawn(layout, layout.strip(BandKind::Summary)), "Total | 12");
    EXPECT_FALSE(drawn(layout, layout.strip(BandKind::Header)).contains("Boys"));
}

TEST(Layout, NumbersAreNeverCut) {
    Definition d = schools();
    Sheet sheet(d, {{"B1", "Government Upper Primary School Nayagaon", 1234567, 12}});
    Layout layout = sheet.layout();
    EXPECT_EQ(drawn(layout, layout.strip(BandKind::Summary)), "Total | 1234567 | 12")
        << "sums widen their column";
    // The girls' sum grows from 12 to 7654321, which no longer fits the column. The first
    // itemChanged answers true because the layout had to change, and the second false because
    // nothing is left to adapt.
    sheet.store.setItem(1, "girls", 7654321);
    EXPECT_TRUE(layout.itemChanged(1));
    EXPECT_EQ(drawn(layout, layout.strip(BandKind::Summary)), "Total | 1234567 | 7654321");
    EXPECT_FALSE(layout.itemChanged(1));

    // Without the summary no sum widens the boys' column, so the seven digits meet a width of 3. A
    // text may lose its end, but a shortened number would read as a different one and gives way to
    // # signs.
    d.summary.clear();
    Sheet narrow(d, {{"B1", "Government Upper Primary School Nayagaon", 1234567, 12}});
    // Both temporary layouts live until the end of this statement, so the strip taken from the
    // second is still valid while it is drawn.
    const QStringList row = drawn(narrow.layout(), narrow.layout().strips()[0]).split(" | ");
    EXPECT_TRUE(row[1].startsWith("Government Upper") && !row[1].contains("Nayagaon"))
        << row[1].toStdString();
    EXPECT_EQ(row[2], QString(row[2].size(), '#'));
    EXPECT_EQ(row[3], "12");
}

TEST(Layout, DatesAreWholeInFontsWithWideStrokes) {
    // The column has no width of its own, so the layout must find one that holds a whole date in
    // the given font.
    Definition d{.columns = {{.name = "born", .type = Type::Date}}, .table = "TEACHER"};
    makeList(d, {{"born", "Born"}});
    Sheet sheet(d);
    sheet.add({"1965-12-17"});
    for (const char* family : {"DejaVu Sans", "Lohit Devanagari"}) {
        const Layout layout(sheet.store, QFont(family, 9));
        EXPECT_EQ(drawn(layout, layout.strips()[0]), "17/12/1965") << family;
    }
}

TEST(Layout, LongTextsMakeTheirRowGrow) {
    Definition d = schools();
    // Wrapping is set in the definition before the sheet is made, because the layout works from
    // the store's definition.
    findCell(d, "name")->wrap = true;
    Sheet sheet(d, {{"B1", "North", 1, 2},
                    {"B1", "Government Upper Primary School Nayagaon", 3, 4},
                    {"B2", "South", 5, 6}});
    Layout layout = sheet.layout();
    // Held by reference on purpose: itemChanged updates the strips in place, and the last check
    // reads the new height through it.
    const std::vector<Strip>& strips = layout.strips();
    ASSERT_EQ(strips.size(), 3);
    EXPECT_GT(strips[1].height, strips[0].height);
    // Strips follow one another without gaps, so a taller row pushes down those after it.
    EXPECT_EQ(strips[2].y, strips[1].y + strips[1].height);
    EXPECT_EQ(strips[2].height, strips[0].height);
    EXPECT_EQ(layout.places(strips[1])[0].rect.height(), strips[1].height);
    EXPECT_TRUE(drawn(layout, strips[1]).contains("Nayagaon"));

    // "East" fits on one line, so the row must shrink again as well as grow.
    sheet.store.setItem(2, "name", "East");
    EXPECT_TRUE(layout.itemChanged(2));
    EXPECT_EQ(strips[1].height, strips[0].height);
}

TEST(Layout, FrozenColumnsStayWhileTheRestScrolls) {
    Definition d = schools();
    d.frozen = 2;
    // A title without a frame goes before the column headings. It must stay in view when the
    // columns beneath it scroll.
    d.header.insert(d.header.begin(),
                    {.lines = {{{.text = "Schools", .look = Look::Title}}}, .frame = false});
    Sheet sheet(d, {{"B1", "North", 10, 12}});
    Layout layout = sheet.layout();
    const double boys = placeOf(layout, BandKind::Detail, "boys").rect.width();
    // Scrolled by exactly the width of the boys' column, that column slides behind the two frozen
    // ones and the girls' column takes its place.
    EXPECT_EQ(drawn(layout, layout.strips()[0], boys), "B1 | North | 12");
    EXPECT_TRUE(drawn(layout, layout.strip(BandKind::Header), boys).startsWith("Schools\n"));
    EXPECT_EQ(drawn(layout, layout.strip(BandKind::Summary), boys), "Total | 12");
    // With nothing frozen, scrolling by the left edge of the second cell moves the block column
    // out of view, while the name comes to the edge.
    layout.setFrozen(0);
    EXPECT_EQ(drawn(layout, layout.strips()[0], layout.places(BandKind::Detail)[1].rect.left()),
              "North | 10 | 12");
}

TEST(Layout, GroupsStandBetweenTheirHeadingsAndSums) {
    Definition d = schools();
    const auto groupBy = [&](const QString& column) {
        Group group{.columns = {column}};
        // The lambda copies the column name, since it lives on in the definition long after the
        // reference parameter is gone.
        group.header = {{.lines = {{{.value = [=](const RowRef& row) { return row[qPrintable(column)]; }}}}}};
        addTotals(d, group.footer, "Sum");
        d.groups.push_back(group);
    };
    // The order of the calls sets the nesting: names are grouped within blocks.
    groupBy("block");
    groupBy("name");
    Sheet sheet(d, {{"B1", "X", 1, 1}, {"B1", "X", 2, 1}, {"B1", "Y", 4, 1}, {"B2", "Y", 8, 1}});
    const Layout layout = sheet.layout();
    QStringList lines;
    for (const Strip& strip : layout.strips()) lines.append(drawn(layout, strip));
    // Inner sums come before outer ones: X gives 1 + 2 = 3, Y gives 4, and block B1 closes with 7.
    // Y starts anew under B2 although the name is the same, because a change of the outer group
    // ends the inner one too.
    EXPECT_EQ(lines, QStringList({"B1", "X", "B1 | X | 1 | 1", "B1 | X | 2 | 1", "Sum | 3 | 2", "Y",
                                  "B1 | Y | 4 | 1", "Sum | 4 | 1", "Sum | 7 | 3", "B2", "Y", "B2 | Y | 8 | 1",
                                  "Sum | 8 | 1", "Sum | 8 | 1"}));
    // Row numbers start at 1, while strips are counted from 0 and include headings and sums. The
    // two lookups, by row and by height, must lead to the same strip.
    for (int row = 1; row <= 4; row++) {
        const Strip& strip = layout.strips()[layout.stripOfRow(row)];
        EXPECT_EQ(strip.row, row);
        EXPECT_EQ(strip.band, BandKind::Detail);
        EXPECT_EQ(layout.stripAt(strip.y + strip.height / 2), layout.stripOfRow(row));
    }
    // The bottom edge no longer belongs to the last strip, so the full height finds none.
    EXPECT_EQ(layout.stripAt(layout.height()), -1);
}

} // namespace
