/*
 * Checks the functions that build the bands of a definition: list, matrix, form and counts within
 * a record. The bands are turned into text, with columns, computed cells and spans marked, so a
 * whole shape can be compared at a glance. Computed cells are also evaluated on a filled store.
 * The last test changes cells by name through a data window and shows how far such changes reach.
 */
#include "tests/platform/data/register.h"

#include "platform/data/captions.h"

namespace {

/// Lines of a band as text: cells beside each other, with their span.
QString drawn(const Band& band) {
    // A column is shown as <name>, a computed cell as "=", and a cell over several columns with
    // its span, so "Total*2" covers two. The computed value is looked at last and so replaces any
    // text or column of the cell.
    QStringList lines;
    for (const Block& block : band) {
        for (const Line& line : block.lines) {
            QStringList cells;
            for (const Cell& cell : line) {
                QString text = cell.column.isEmpty() ? cell.text : '<' + cell.column + '>';
                if (cell.value) text = "=";
                cells.append(cell.span > 1 ? text + '*' + QString::number(cell.span) : text);
            }
            lines.append(cells.join(" | "));
        }
    }
    return lines.join('\n');
}

// One text column and four counts, two classes by boys and girls. The band shapes are left empty
// for each test to add.
Definition counts() {
    Definition d{.columns = {{.name = "item"}}, .table = "COUNTS", .keys = {"item"}};
    for (const char* name : {"pp_b", "pp_g", "c1_b", "c1_g"})
        d.columns.push_back({.name = name, .type = Type::Number, .width = 4});
    selectFrom(d);
    return d;
}

const std::vector<Caption> classes = {{"pp_b", "Pre-primary|Boys"},
                                      {"pp_g", "Pre-primary|Girls"},
                                      {"c1_b", "Class I|Boys"},
                                      {"c1_g", "Class I|Girls"}};

// Values go to the columns by position, and {} leaves a count null.
void fill(DataStore& dw, const std::vector<Values>& rows) {
    for (const Values& values : rows) {
        const int row = dw.insertRow();
        for (int i = 0; i < values.size(); i++) dw.setItem(row, dw.definition().columns[i].name, values[i]);
    }
}

TEST(Shapes, Matrix) {
    Definition d = counts();
    // Rows for which summed answers false are still shown but left out of the totals at the foot.
    // The Minority row stands for people already counted in other rows.
    makeMatrix(d, {.left = {{"item", "Caste"}}, .counts = classes, .summed = [](const RowRef& row) {
                       return row["item"] != Value("Minority");
                   }});
    // The second parts of the captions repeat in each class, so the matrix adds one total column
    // for Boys and one for Girls.
    EXPECT_EQ(drawn(d.header), " | Pre-primary*2 | Class I*2 | Total*2\n"
                               "Caste | Boys | Girls | Boys | Girls | Boys | Girls");
    EXPECT_EQ(drawn(d.detail), "<item> | <pp_b> | <pp_g> | <c1_b> | <c1_g> | = | =");
    EXPECT_EQ(drawn(d.summary), "Total | = | = | = | = | = | =");
    EXPECT_EQ(captionOf(d, d.detail[0].lines[0][4]), "Class I, Girls");

    DataStore dw;
    dw.setDefinition(d);
    fill(dw, {{"General", 1, 2, 3, 4}, {"SC", 10, {}, 30, 40}, {"Minority", 100, 200, 300, 400}});
    // Calls the function behind a computed cell directly. A cell of the summary goes through the
    // whole store, whichever row it is given.
    const auto value = [&](const Band& band, int cell, int row) {
        return band[0].lines[0][cell].value(dw.row(row));
    };
    // Boys of the second row over both classes: 10 + 30 = 40.
    EXPECT_EQ(value(d.detail, 5, 2), Value(40));
    // The null in the second row counts as nothing, and 200 of the Minority row is left out, so 2
    // remains.
    EXPECT_EQ(value(d.summary, 2, 1), Value(2));
    // Girls of both classes: 2 + 4 in the first row and 40 in the second.
    EXPECT_EQ(value(d.summary, 6, 1), Value(46)) << "girls of all classes, without the minority";
    // The item labels its row and can't be entered, hence 0. The counts are numbered in tens, so
    // pp_g, the second, has 20.
    EXPECT_EQ(dw.tabOrder("item"), 0);
    EXPECT_EQ(dw.tabOrder("pp_g"), 20);
}

TEST(Shapes, CountsInsideARecord) {
    Definition d = counts();
    // A caption without a column name becomes a heading line and not a field.
    makeForm(d, {{"", "Enrolment"}, {"item", "School"}});
    // Each class is a line here and the sexes are columns, so the totals run both to the right and
    // down. The counts form a second block, which is why their captions are looked up in
    // detail[1].
    addCounts(d, {"Boys", "Girls"}, {{"Pre-primary", {"pp_b", "pp_g"}}, {"Class I", {"c1_b", "c1_g"}}});
    EXPECT_EQ(drawn(d.detail), "Enrolment\n"
                               "School | <item>\n"
                               " | Boys | Girls | Total\n"
                               "Pre-primary | <pp_b> | <pp_g> | =\n"
                               "Class I | <c1_b> | <c1_g> | =\n"
                               "Total | = | = | =");
    EXPECT_EQ(captionOf(d, d.detail[1].lines[2][2]), "Class I, Girls");
    EXPECT_EQ(captionOf(d, d.detail[0].lines[1][1]), "School");
}

TEST(Shapes, FieldsThatShareALabelAreToldApart) {
    Definition d = counts();
    const auto field = [](const char* column) { return Cell{.column = column, .look = Look::Field}; };
    // "Grant" stands before two fields, so the heading above each one is added to tell them apart.
    // "Days" has a single field and needs no addition, although "Received" stands above it too.
    d.detail = {{.lines = {{{.text = "Funds"}, {.text = "Received"}, {.text = "Spent"}},
                           {{.text = "Grant"}, field("pp_b"), field("pp_g")},
                           {{.text = "Days"}, field("c1_b")}}}};
    const std::vector<Line>& lines = d.detail[0].lines;
    EXPECT_EQ(captionOf(d, lines[1][1]), "Grant, Received");
    EXPECT_EQ(captionOf(d, lines[1][2]), "Grant, Spent");
    EXPECT_EQ(captionOf(d, lines[2][1]), "Days");
}

TEST(Shapes, ChangesByName) {
    Definition d = counts();
    // The fourth part of a caption names the heading cell, here "t1", so that it can be changed
    // later by that name.
    makeList(d, {{"item", "Item"}, {"pp_b", "Variable 1", 0, "t1"}, {"pp_g", ""}});
    DataStore dw, other;
    dw.setDefinition(d);
    // Names are matched regardless of case. The answer is 1 if the cell was found and -1 if not.
    EXPECT_EQ(dw.setCellText("T1", "Toilets"), 1);
    EXPECT_EQ(dw.setCellText("t2", "Toilets"), -1);
    EXPECT_EQ(dw.caption("pp_b"), "Toilets");
    // Returns the order that was in force before: 20 from the list, then the 0 just set.
    EXPECT_EQ(dw.setTabOrder("PP_B", 0), 20);
    EXPECT_EQ(dw.setTabOrder("pp_b", 20), 0);
    EXPECT_EQ(dw.setTabOrder("pp_g", 0), 0) << "not shown";
    EXPECT_EQ(dw.setTabOrder("pp_x", 0), -1);

    // Such changes concern one window only: another one with the same definition doesn't see them, nor this
    // one when it gets the definition again.
    dw.setDefinition("dw_school");
    other.setDefinition("dw_school");
    dw.setCellVisible("schcat", false);
    dw.setCellFont("schcat", "Lohit Devanagari", 12);
    // Cell 3 is schcat, the fourth column of the school list.
    EXPECT_TRUE(dw.definition().detail[0].lines[0][3].hidden);
    EXPECT_FALSE(other.definition().detail[0].lines[0][3].hidden);
    // Setting the definition again takes it fresh from the catalogue, so the hidden cell is back.
    dw.setDefinition("dw_school");
    EXPECT_FALSE(dw.definition().detail[0].lines[0][3].hidden);
}

} // namespace
