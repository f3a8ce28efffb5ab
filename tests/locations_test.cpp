/*
 * Works the window in which the places of a district are named and given codes, from the district
 * itself down to the school. The number handed to w_initial selects the kind of place; the tests
 * choose the places above it in ddlb_1 and ddlb_village, type into the blank last line of the list
 * and read the tables afterwards. Several tests go on in the same window, either with cb_next or
 * by opening another kind. Questions are answered in advance, in the order in which they come.
 * Deletion is tried through the window and also directly, where the data can change between the
 * question and the deletion.
 */
#include "current/globals.h"
#include "locations/deletion.h"
#include "locations/w_initial.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "platform/ui/menu.h"
#include "schema/catalogue.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

class LocationsTest : public WindowTest {
protected:
    LocationsTest() {
        openCensus();
        gyear = "2009-10";
        // Codes are given automatically from here on; a test that types them chooses m_manual
        // first.
        autocodeon = true;
    }

    // When w_initial is already open, this changes its kind and gives back the same window, so
    // references taken earlier stay good.
    static Window& show(int kind) {
        openWindow("w_initial", kind);
        return openedWindow("w_initial");
    }
    static DataView& list(Window& window) { return *window.control<DataView>("dw_initial"); }
    static QString labelOf(Window& window, const char* label) { return window.control<Label>(label)->text(); }

    /// Types a new location into the entry row and presses Enter.
    static void codify(Window& window, const QString& name) {
        type(window, name);
        press(window, "Return");
    }

    /// Every column of the census in which the code stands.
    static QString placesOf(const QString& code) {
        // Builds one small query for each column that can hold a code and joins them; each gives
        // "TABLE.COLUMN" if the code stands there. An empty result means that no such column has
        // the code. Columns marked Other or Count are left out, as they hold no codes.
        QStringList queries;
        for (const Table& table : tables())
            for (const TableColumn& column : table.columns)
                if (column.holds != Holds::Other && column.holds != Holds::Count)
                    queries << QString("select '%1.%2' where exists (select 1 from %1 where %2 = '%3')")
                                   .arg(table.name, column.name, code);
        return stored(queries.join(" union all "));
    }

    // Village 01001 consists of block 01 and the village's own 001. Both places date from 2008-09,
    // a year before the one in use, so that a test can tell a kept year from a new one. The
    // village has no row in VEMU2K_VILMASTER.
    static void addBlockAndVillage() {
        run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('01', 'Rampur', 'N', "
            "'2008-09')");
        run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) "
            "values ('01001', 'Sitapur', '2008-09', '01', '001')");
        tran_orcl.commit();
    }
};

// Goes through district, block, village and school in one window. The codes grow with each step:
// village 01001 is block 01 and 001, school 0100101 is village 01001 and 01.
TEST_F(LocationsTest, FromAnEmptyDatabaseToASchool) {
    Window& window = show(1);
    screenshot(window, "district-empty");
    clickCell(list(window), 1, "STNAME");
    chooseEntry(list(window), "BIHAR");
    clickCell(list(window), 1, "listed");
    chooseEntry(list(window), "Patna");
    // Another state must empty the district chosen before, both its code and its name, or Patna
    // would be stored under Assam.
    clickCell(list(window), 1, "STNAME");
    chooseEntry(list(window), "ASSAM");
    EXPECT_EQ(list(window).text(1, "DISTCD") + list(window).text(1, "DISTNAME"), "") << "Patna isn't there";
    clickCell(list(window), 1, "listed");
    screenshot(window, "district-list");
    chooseEntry(list(window), "Jorhat");
    press(window, "Ctrl+S");
    screenshot(window, "district");
    EXPECT_EQ(stored("select STNAME, STATECD, DISTNAME, DISTCD, INITYEAR from VEMU2K_DISTRICT"),
              "ASSAM 18 Jorhat 1817 2009-10");

    click(window, "cb_next");
    // No cell is clicked first: after cb_next the cursor already stands in the blank line.
    type(window, "Rampur");
    press(window, "Tab");
    press(window, "Y");
    press(window, "Return");
    screenshot(window, "block");
    EXPECT_EQ(stored("select BLKCD, BLKNAME, BLK_TRIB, INITYEAR from VEMU2K_BLOCK"), "01 Rampur Y 2009-10");
    EXPECT_EQ(labelOf(window, "st_reccnt"), "Total : 1");
    // Return has stored the first line and opened a second, blank one. The label still says 1,
    // since it counts only stored places.
    EXPECT_EQ(list(window).currentRow(), 2);
    EXPECT_EQ(list(window).currentColumn(), "BLKNAME");
    list(window).setCurrentRow(1);
    type(window, "X"); // to look for a block, not to rename this one
    EXPECT_EQ(list(window).currentColumn(), "");

    click(window, "cb_next");
    choose(window, "ddlb_1", "Rampur - 01");
    codify(window, "Sitapur");
    screenshot(window, "village");
    EXPECT_EQ(stored("select VILCODE, BCD, VCD, INITYEAR from VEMU2K_VILLAGE"), "01001 01 001 2009-10");
    // The register of villages and the village's row for the year in use are written together.
    EXPECT_EQ(stored("select VILNAME, AC_YEAR from VEMU2K_VILMASTER"), "Sitapur 2009-10");

    click(window, "cb_next");
    choose(window, "ddlb_1", "Rampur - 01");
    choose(window, "ddlb_village", "Sitapur - 01001");
    codify(window, "Govt Primary School");
    codify(window, "Govt High School");
    screenshot(window, "school");
    EXPECT_EQ(stored("select SCHCODE, VILCODE, SCD from VEMU2K_SCHOOL"), "0100101 01001 01 0100102 01001 02");
    // Counted with distinct, because a table may have several rows for one school.
    for (const char* table : {"MASTER", "MDM", "LABDETAILS"})
        EXPECT_EQ(stored(QString("select count(distinct SCHCODE) from VEMU2K_%1").arg(table)), "2") << table;
}

// The beginning of a name is enough to choose a block or a village, and both Return and Tab settle
// it. "Sitapur K" has to lead to Sitapur Kalan, 01002, and not to the shorter name that begins in
// the same way.
TEST_F(LocationsTest, SchoolsAreCodifiedWithKeysAlone) {
    addBlockAndVillage();
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) "
        "values ('01002', 'Sitapur Kalan', '2008-09', '01', '002')");
    Window& window = show(4);
    type(window, "Ram");
    press(window, "Return");
    type(window, "Sitapur K");
    press(window, "Tab");
    // A frame with the main menu, needed only to see whether m_populationdata becomes available
    // once the year has a school.
    struct MainWindow : Window {
        MainWindow() : Window(Frame) { setMenu("m_vemu2"); }
    } main;
    EXPECT_FALSE(main.menu()->isEnabled("m_populationdata"));
    DataView& rows = list(window);
    // With automatic codes the chosen village counts, not this one.
    rows.setItem(rows.rowCount(), "VILCODE", "01001");
    codify(window, "Govt Primary School");
    // 01002 was chosen and 01 is its first school. Had the village of the row counted, the code
    // would be 0100101.
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_SCHOOL"), "0100201");

    chooseMenu(window, "m_manual"); // with typed codes the row's village counts, also for the next school
    rows.setItem(rows.rowCount(), "VILCODE", "01001");
    fillCell(rows, rows.rowCount(), "SCHNAME", "Govt High School");
    fillCell(rows, rows.rowCount(), "SCD", "05");
    press(window, "Return");
    // The 05 typed by hand under village 01001 gives 0100105, although 01002 is still the village
    // chosen above.
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_SCHOOL order by 1"), "0100105 0100201");
    EXPECT_EQ(rows.text(rows.rowCount(), "VILCODE"), "01001");

    // Left unsaved, so that the next click has something to ask about; the No lets it go.
    fillCell(rows, rows.rowCount(), "SCHNAME", "Forgotten");
    answer(Answer::No); // another order of the villages empties the list of schools
    click(window, "cbx_orderby");
    EXPECT_TRUE(main.menu()->isEnabled("m_populationdata")) << "the year has a school now";
    choose(window, "ddlb_1", "Rampur - 01");
    EXPECT_EQ(labelOf(window, "st_vil"), "&Village Code: ") << "none chosen in this block yet";
}

// "Sita" is still being typed when the mouse is used. The click must settle the village and put
// the cursor into the blank line, so that what is typed next becomes the name of a school.
TEST_F(LocationsTest, AClickBehindATypedVillageLeadsToTheBlankLine) {
    addBlockAndVillage();
    Window& window = show(4);
    type(window, "Ram");
    press(window, "Return");
    type(window, "Sita");
    clickAt(list(window).viewport(), list(window).viewport()->rect().center()); // the list is still empty
    type(window, "Govt Primary School");
    press(window, "Return");
    EXPECT_EQ(stored("select SCHNAME from VEMU2K_SCHOOL"), "Govt Primary School");
}

TEST_F(LocationsTest, OnlyTheBlankLineTakesTextUnasked) {
    addBlockAndVillage();
    Window& window = show(3);
    choose(window, "ddlb_1", "Rampur - 01");
    codify(window, "Sitapur Kalan");
    chooseMenu(window, "m_manual"); // else the blank line has no place for a code
    DataView& villages = list(window);
    // Presses a key, tries to type an X and tells the row reached and the text that was taken: "3
    // X" means that row 3 accepted it, "2 " that row 2 didn't. Escape removes the X again, so each
    // call starts with no text being typed.
    const auto typeFrom = [&](const char* key) {
        press(window, key);
        type(window, "X");
        const QString text = villages.typedText();
        press(window, "Escape");
        return QString("%1 %2").arg(villages.currentRow()).arg(text);
    };
    // Rows 1 and 2 are stored villages and row 3 is the blank line, the only one whose code is
    // open for typing.
    clickCell(villages, 1, "VCD");
    EXPECT_EQ(typeFrom("Down"), "2 ");
    EXPECT_EQ(typeFrom("Down"), "3 X");
    EXPECT_EQ(typeFrom("Up"), "2 ") << "the codes of the others are closed";
    press(window, "Ctrl+Home");
    EXPECT_EQ(typeFrom("Return"), "1 ");
    // Tab leads to a cell of the stored row that may be changed, and there the X is taken.
    EXPECT_EQ(typeFrom("Tab"), "1 X");
    EXPECT_FALSE(villages.hasChanges());
}

// Switches between municipalities, 11, and cities, 12, in one window. Each name must end up in the
// table of the kind shown when it was typed.
TEST_F(LocationsTest, TheMenuSwitchesAnOpenWindowToAnotherKind) {
    openWindow("w_initial", 11);
    Window& window = show(12); // this call comes before the first kind is on the screen
    type(window, "Patna");
    // For the question whether Patna, typed but not yet stored, is to be saved before the kind
    // changes.
    answer(Answer::Yes);
    openWindow("w_initial", 11);
    settle();
    codify(window, "Danapur");
    openWindow("w_initial", 12); // the kind for which the window was made
    settle();
    codify(window, "Gaya");
    EXPECT_EQ(stored("select CITYNAME from VEMU2K_CITY order by 1"), "Gaya Patna");
    EXPECT_EQ(stored("select MUNNAME from VEMU2K_MUNICIPALITY"), "Danapur");
    // Printing goes into this file, whose existence is then the proof that something was printed.
    testAnswers().printTo = folder() + "/cities.pdf";
    answer(Answer::Yes);
    press(window, "Ctrl+P");
    EXPECT_TRUE(QFile::exists(testAnswers().printTo));
}

TEST_F(LocationsTest, ChosenAgainInTheMenuAKindBeginsAnew) {
    addBlockAndVillage();
    Window& window = show(3);
    choose(window, "ddlb_1", "Rampur - 01");
    clickCell(list(window), 1, "VILNAME");
    // The cursor was in the name of a village. Choosing the same kind again must bring it back to
    // the choice of the block: there the 01 finds Rampur, while in the cell it would count as a
    // change to the name.
    show(3);
    settle();
    type(window, "01");
    press(window, "Tab");
    EXPECT_FALSE(list(window).hasChanges());

    show(2); // has no block to choose: the next name is a new block's
    settle();
    clickCell(list(window), 1, "BLKNAME");
    show(2);
    settle();
    type(window, "Sonpur");
    press(window, "Tab");
    EXPECT_EQ(list(window).text(1, "BLKNAME") + ' ' + list(window).text(2, "BLKNAME"), "Rampur Sonpur");
}

// Two ways of saving a new name, Ctrl+M and the question on closing. Both must leave code 01001
// and the year 2008-09 alone, although 2009-10 is in use.
TEST_F(LocationsTest, RenamedLocationsKeepCodeAndYear) {
    addBlockAndVillage();
    Window& window = show(3);
    choose(window, "ddlb_1", "Rampur - 01");
    fillCell(list(window), 1, "VILNAME", "Sitapur Kalan");
    clickCell(list(window), 1, "VILNAME");
    answer(Answer::Yes);
    press(window, "Ctrl+M");
    EXPECT_EQ(lastBox(), "Modification: Are you sure to modify info. for Sitapur Kalan");
    const QString village = "select VILCODE, VILNAME, INITYEAR from VEMU2K_VILLAGE";
    EXPECT_EQ(stored(village), "01001 Sitapur Kalan 2008-09");

    clickCell(list(window), 1, "VILNAME");
    // Marks the whole name, so that the next text replaces it. That text is still being typed when
    // the window is closed and must be saved all the same.
    press(window, "Shift+Home");
    type(window, "Sitapur Khurd");
    answer(Answer::Yes);
    clickCloseBox(window);
    EXPECT_EQ(lastBox(), "V E M U 2 0 0 1 - Codification: Data has been modified. Do you want to save it ?");
    EXPECT_EQ(stored(village), "01001 Sitapur Khurd 2008-09");
    EXPECT_EQ(stored("select count(*) from VEMU2K_VILMASTER"), "0") << "it is not a new village";
}

// Ctrl+A is the key of the menu's add as well. While a name is being typed it has to mark the
// text, so that "Sitapur" replaces the whole "Rampurx" and no line is added.
TEST_F(LocationsTest, TheKeyOfAddMarksTheTextThatIsBeingTyped) {
    addBlockAndVillage();
    Window& window = show(2);
    clickCell(list(window), 1, "BLKNAME");
    press(window, "End");
    type(window, "x");
    press(window, "Ctrl+A");
    type(window, "Sitapur");
    EXPECT_EQ(list(window).typedText(), "Sitapur");
    // Drops the text, so that no unsaved change is left in the list at the end.
    press(window, "Escape");
}

TEST_F(LocationsTest, AddStoresTheLineAndWaitsForTheNext) {
    addBlockAndVillage();
    Window& window = show(3);
    choose(window, "ddlb_1", "Rampur - 01");
    const QString villages = "select group_concat(VILNAME, ', ') from VEMU2K_VILLAGE";
    type(window, "Patwai");
    // Adding has to store the line just typed first, without a question, and only then offer a
    // blank one.
    chooseMenu(window, "m_rows.m_add");
    EXPECT_EQ(stored(villages), "Sitapur, Patwai");
    chooseMenu(window, "m_rows.m_add"); // nothing is typed: the line is empty already
    type(window, "Ahmadnagar");
    clickCell(list(window), 1, "VILNAME");
    chooseMenu(window, "m_rows.m_add"); // from another line, too
    codify(window, "Sonpur");
    EXPECT_EQ(stored(villages), "Sitapur, Patwai, Ahmadnagar, Sonpur");
}

// Follows one school and its village through deletion: the village is refused while the school
// exists, the school survives a deletion that fails halfway, and after both are deleted their
// codes stand nowhere.
TEST_F(LocationsTest, APlaceGoesOnlyWithNothingInIt) {
    addBlockAndVillage();
    Window& window = show(4);
    choose(window, "ddlb_1", "Rampur - 01");
    choose(window, "ddlb_village", "Sitapur - 01001");
    codify(window, "Govt Primary School");
    // Closed so that the next show makes a new window and doesn't switch this one. The same goes
    // for the other windows of this test.
    clickCloseBox(window);

    Window& villages = show(3);
    choose(villages, "ddlb_1", "Rampur - 01");
    clickCell(list(villages), 1, "VILNAME");
    answerOk();
    press(villages, "Ctrl+D");
    EXPECT_EQ(lastBox(),
              "Village initialization: 1 schools(s) initialized under village : \"Sitapur\".\r\rPlease "
              "delete the existing schools(s).");
    clickCloseBox(villages);

    Window& schools = show(4);
    choose(schools, "ddlb_1", "Rampur - 01");
    choose(schools, "ddlb_village", "Sitapur - 01001");
    clickCell(list(schools), 1, "SCHNAME");
    // Makes the deletion fail in one of the tables that belong to the school. What was deleted
    // before that point has to come back.
    run("create trigger broken before delete on VEMU2K_LABDETAILS begin select raise(abort, 'disk failure'); "
        "end");
    answer(Answer::Yes);
    // The first answer agrees to the deletion, the second closes the message about its failure.
    answerOk();
    press(schools, "Ctrl+D");
    EXPECT_EQ(lastBox(), "School initialization: disk failure");
    EXPECT_EQ(list(schools).text(1, "SCHCODE"), "0100101") << "the school is still there";
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER"), "1");

    // Shows that placesOf finds the code while the school exists. Without this, the empty result
    // after the deletion would prove little.
    EXPECT_TRUE(placesOf("0100101").contains("VEMU2K_MDM.SCHCODE"));

    run("drop trigger broken");
    answer(Answer::Yes);
    press(schools, "Ctrl+D");
    EXPECT_EQ(lastBox(),
              "School initialization: Are you sure to delete Govt Primary School for academic year 2009-10");
    EXPECT_EQ(labelOf(schools, "st_reccnt"), "Total : 0");
    EXPECT_EQ(placesOf("0100101"), "");
    clickCloseBox(schools);

    Window& again = show(3);
    choose(again, "ddlb_1", "Rampur - 01");
    clickCell(list(again), 1, "VILNAME");
    answer(Answer::Yes);
    press(again, "Ctrl+D");
    EXPECT_EQ(lastBox(), "Village initialization: Are you sure to delete village: 'Sitapur'?");
    EXPECT_EQ(placesOf("01001"), "");
}

// A Deletion asks in isAgreed and acts in run, and the data may change in between. run must refuse
// when the village holds more than the question said. The later questions show how schools, years
// and figures are counted.
TEST_F(LocationsTest, AQuestionTellsWhatGoesAlongAndNoMoreGoes) {
    addBlockAndVillage();
    const auto addHabitation = [](const char* number) {
        // ?1 is used twice: 01 is the habitation's own number and also the end of its full code,
        // 0100101.
        run("insert into VEMU2K_HABITATION (HABITCD, HABITNM, INITYEAR, BVCD, HCD) "
            "values ('01001' || ?1, 'Tola', '2008-09', '01001', ?1)",
            {number});
    };
    addHabitation("01");
    const Deletion village(findLocationKind(3), "01001", "Sitapur");
    answer(Answer::Yes);
    EXPECT_TRUE(village.isAgreed());
    EXPECT_TRUE(lastBox().endsWith("'Sitapur'?\r\rIt takes along 1 habitation(s)."))
        << lastBox().toStdString();
    // A village stays when another copy of the program adds something to it while the question is open.
    addSchool("0100101", "School", "2008-09");
    EXPECT_FALSE(village.run());
    run("delete from VEMU2K_SCHOOL");
    addHabitation("02");
    // The question spoke of one habitation and now there are two, so nothing may be deleted, not
    // even the one that was agreed to.
    EXPECT_FALSE(village.run());
    EXPECT_EQ(found("select count(*) from VEMU2K_HABITATION"), "2");

    // The school has no record in 2009-10, the year in use. The question has to name 2008-09, the
    // year from which its data would go.
    addSchoolYear("0100101", "School", "2008-09");
    answer(Answer::No);
    EXPECT_FALSE(Deletion(findLocationKind(4), "0100101", "School").isAgreed());
    EXPECT_TRUE(lastBox().endsWith("for academic year 2008-09")) << lastBox().toStdString();
    // The same school now has two years, both with the habitation, and must still be counted as
    // one school.
    addSchoolYear("0100101", "School", "2009-10");
    run("update VEMU2K_MASTER set HABITCD = '0100101'");
    answer(Answer::No);
    EXPECT_FALSE(Deletion(findLocationKind(7), "0100101", "Tola").isAgreed());
    EXPECT_TRUE(lastBox().endsWith("'Tola'?\r\r1 school(s) will lose it.")) << lastBox().toStdString();

    // A school of another village can name a habitation of this one.
    run("update VEMU2K_MASTER set SCHCODE = '0100201'");
    // A village with a school in the register would be refused before any question. Without it,
    // only the records that name the habitation are left to be mentioned.
    run("delete from VEMU2K_SCHOOL");
    answer(Answer::No);
    EXPECT_FALSE(Deletion(findLocationKind(3), "01001", "Sitapur").isAgreed());
    EXPECT_TRUE(lastBox().endsWith("2 habitation(s).\r\r1 school(s) will lose their habitation."))
        << lastBox().toStdString();

    // 2009-10 has figures in two tables, 25 people and 80 households, and counts as one year.
    // 2008-09 has a row with nothing but 0 and doesn't count.
    run("insert into VEMU2K_POPULATION (BVHCODE, AC_YEAR, CODEID, GEN610B) values ('01001', '2009-10', 2, "
        "25), ('01001', '2008-09', 2, 0)");
    run("insert into VEMU2K_VILMASTER (VILCODE, AC_YEAR, VILNAME, TOT_HHOLD) values ('01001', '2009-10', "
        "'Sitapur', 80)");
    answer(Answer::No);
    EXPECT_FALSE(Deletion(findLocationKind(3), "01001", "Sitapur").isAgreed());
    EXPECT_TRUE(lastBox().contains("2 habitation(s), 1 year(s) of figures typed for it."))
        << lastBox().toStdString();
}

/// Codes by hand, each kind of location: a short code and one that is taken are refused, and can be
/// corrected.
TEST_F(LocationsTest, TypedCodes) {
    addBlockAndVillage();
    // The expected full code is the typed one behind the code of the place above: block 01 and
    // cluster 0007 give 010007, village 01001 and school 07 give 0100107. Kinds without a place
    // above keep the typed code. The last column is a code to be refused; for the habitation it
    // has the right length but contains a letter.
    const struct {
        int kind;
        const char *table, *code, *name, *typed, *full, *shortCode;
    } cases[] = {
        {2, "BLOCK", "BLKCD", "BLKNAME", "07", "07", "7"},
        {3, "VILLAGE", "VCD", "VILNAME", "007", "01007", "7"},
        {4, "SCHOOL", "SCD", "SCHNAME", "07", "0100107", "7"},
        {5, "CLUSTER", "CCD", "CL_NAME", "0007", "010007", "007"},
        {7, "HABITATION", "HCD", "HABITNM", "07", "0100107", "x7"},
        {8, "PANCHAYAT", "PCD", "PNCHNAME", "007", "01007", "07"},
        {9, "EDUBLOCK", "BLKCD", "BLKNAME", "07", "07", "7"},
        {10, "CONSTITUENCY", "CONSTCD", "CONSTNAME", "007", "007", "7"},
        {11, "MUNICIPALITY", "MUNCD", "MUNNAME", "007", "007", "7"},
        {12, "CITY", "CITYCD", "CITYNAME", "007", "007", "7"},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.table);
        Window& window = show(test.kind);
        DataView& rows = list(window);
        // A list is enabled only for kinds that lie in a block or a village, so the same steps
        // serve all the kinds.
        if (window.control("ddlb_1")->isEnabled()) choose(window, "ddlb_1", "Rampur - 01");
        if (window.control("ddlb_village")->isEnabled()) choose(window, "ddlb_village", "Sitapur - 01001");
        chooseMenu(window, "m_manual");
        const QString table = QString("VEMU2K_") + test.table;
        // Fills the blank last line, the name before the code, and stores it with Return. Where
        // the list has a BLK_TRIB column it is set to N as part of the line.
        const auto enter = [&](const char* code, const char* name) {
            const int row = rows.rowCount();
            fillCell(rows, row, test.name, name);
            if (rows.definition().columnIndex("BLK_TRIB") >= 0) rows.setItem(row, "BLK_TRIB", "N");
            fillCell(rows, row, test.code, code);
            press(window, "Return");
        };
        enter(test.typed, "First");
        const QString key = rows.definition().keys.front();
        // The row with the highest rowid is the one just stored.
        EXPECT_EQ(stored("select " + key + " from " + table + " order by rowid desc limit 1"), test.full);
        // With typed codes the cursor must wait in the code of the next line.
        EXPECT_EQ(rows.currentColumn(), test.code);

        answerOk();
        fillCell(rows, rows.rowCount(), test.code, test.shortCode);
        EXPECT_EQ(rows.typedText(), test.shortCode) << "refused, and still there to be corrected";
        press(window, "Escape");

        answerOk();
        // The code is taken by "First". The refusal must leave the line and its name in place, so
        // that a new code is all that has to be typed.
        enter(test.typed, "Second");
        EXPECT_TRUE(lastBox().contains("already")) << lastBox().toStdString();
        EXPECT_EQ(rows.text(rows.rowCount(), test.name), "Second");
        // Turns 007 into 008, a code of the same length that is still free.
        fillCell(rows, rows.rowCount(), test.code, QString(test.typed).replace('7', '8'));
        press(window, "Return");
        // The refused attempt must not have left a second row.
        EXPECT_EQ(stored("select count(*) from " + table + " where " + test.name + " = 'Second'"), "1");
        screenshot(window, QString("typed-") + test.table);
        clickCloseBox(window);
    }
}

TEST_F(LocationsTest, VariablesBearTheLabelsOfTheYear) {
    addBlockAndVillage();
    // Only labels of 2009-10 count. BLK1 takes its own, BLK2 has an entry with nothing but a space
    // and shows the bare word "Variable", and BLK3, labelled only for the year before, falls back
    // to "Variable 3".
    const Values labels[] = {{"BLK1", "2009-10", "Officer's name"},
                             {"BLK2", "2009-10", " "},
                             {"BLK3", "2008-09", "Last year"},
                             {"VIL4", "2009-10", "Village head"}};
    for (const Values& label : labels)
        run("insert into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_LBL, VAR_TYPE, VAR_LEN) values (?, ?, ?, "
            "2, 35)",
            label);
    Window& window = show(2);
    const DataView& blocks = list(window);
    EXPECT_EQ(blocks.caption("BLKVAR1"), "Officer's name");
    EXPECT_EQ(blocks.caption("BLKVAR2"), "Variable");
    EXPECT_EQ(blocks.caption("BLKVAR3"), "Variable 3");
    screenshot(window, "labels");
}

TEST_F(LocationsTest, ANewVillageIsStoredWithItsRowsOrNotAtAll) {
    addBlockAndVillage();
    Window& window = show(3);
    choose(window, "ddlb_1", "Rampur - 01");
    // Lets the village itself be stored but not one of the rows that go with it, so that the whole
    // entry has to be taken back.
    run("create trigger broken before insert on VEMU2K_VILPPF begin select raise(abort, 'disk failure'); "
        "end");
    answerOk();
    codify(window, "Ganeshpur");
    EXPECT_TRUE(lastBox().endsWith("disk failure")) << lastBox().toStdString();
    EXPECT_EQ(stored("select count(*) from VEMU2K_VILLAGE"), "1");
    EXPECT_EQ(stored("select count(*) from VEMU2K_VILMASTER"), "0");
    // The filter is refused with a box of its own, the second of this test.
    answerOk();
    window.trigger("ue_filter"); // hidden by a filter, the new village could never be saved
    EXPECT_EQ(boxes().size(), 2);

    run("drop trigger broken");
    // The name is still in its line, and Return alone tries again. The code is 01002, because the
    // failed attempt has used none up.
    press(window, "Return");
    EXPECT_EQ(stored("select VILNAME from VEMU2K_VILMASTER where VILCODE = '01002'"), "Ganeshpur");

    run("delete from VEMU2K_BLOCK"); // another copy of the program deletes the block
    answerOk();
    codify(window, "Nayagaon");
    EXPECT_TRUE(lastBox().contains("was deleted")) << lastBox().toStdString();
    // Sitapur and Ganeshpur; Nayagaon was refused because its block no longer exists.
    EXPECT_EQ(stored("select count(*) from VEMU2K_VILLAGE"), "2");
}

/// Every choice that would replace the rows first asks about what was typed, and is taken back when that
/// can't be saved.
TEST_F(LocationsTest, EditsOutliveOtherChoices) {
    addBlockAndVillage();
    run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('02', 'Madhopur', 'N', "
        "'2009-10')");
    Window& window = show(5);
    DataView& clusters = list(window);
    choose(window, "ddlb_1", "Rampur - 01");
    codify(window, "Central");
    // A name of spaces counts as missing, so this line can't be saved.
    fillCell(clusters, 1, "CL_NAME", "  ");

    // Yes to saving, then OK to the message that it can't be done.
    answer(Answer::Yes);
    answerOk();
    choose(window, "ddlb_1", "Madhopur - 02");
    EXPECT_TRUE(lastBox().endsWith("Row 1: Cluster name is missing.")) << lastBox().toStdString();
    // The list of blocks must go back to Rampur. Otherwise it would name Madhopur above the
    // clusters of another block.
    EXPECT_EQ(window.control<DropDownList>("ddlb_1")->text(), "Rampur - 01");
    EXPECT_EQ(clusters.text(1, "CCD"), "0001");

    fillCell(clusters, 1, "CL_NAME", "Centre");
    answer(Answer::Yes);
    choose(window, "ddlb_1", "Madhopur - 02");
    EXPECT_EQ(stored("select CL_CODE, CL_NAME from VEMU2K_CLUSTER"), "010001 Centre");
    // Madhopur has no cluster yet, so the blank line is the only row.
    EXPECT_EQ(clusters.rowCount(), 1);

    // cb_next asks about unsaved text as well; after a No the name is dropped and only "Centre"
    // remains.
    type(window, "Forgotten");
    answer(Answer::No);
    click(window, "cb_next");
    EXPECT_EQ(stored("select count(*) from VEMU2K_CLUSTER"), "1");
}

TEST_F(LocationsTest, TheDistrictCanBeSavedFromOutside) {
    openDistrict();
    Window& window = show(1);
    // The argument switches the menu item for adding: 0 disables it and 1 enables it.
    window.trigger("ue_setmenu", 0);
    EXPECT_FALSE(window.menu()->isEnabled("m_add"));
    window.trigger("ue_setmenu", 1);
    EXPECT_TRUE(window.menu()->isEnabled("m_add"));

    fillCell(list(window), 1, "DISTNAME", "Sehore");
    // wf_save_district is a member of w_initial and not of Window, hence the cast. It returns 1
    // when the district was saved.
    EXPECT_EQ(dynamic_cast<w_initial&>(window).wf_save_district(), 1);
    EXPECT_EQ(stored("select DISTNAME from VEMU2K_DISTRICT"), "Sehore");
    // Saving also puts the name into the settings, which have to agree with the table.
    EXPECT_EQ(settings().text("HKEY_CURRENT_USER\\Software\\Vemu2000\\VemuAsst", "DName"), "Sehore");
}

// The next code is one more than the highest, filled up to the full width: after 001 and a short 9
// comes 010. Free codes below the highest, such as 002, aren't used.
TEST_F(LocationsTest, CodesFollowTheHighestInUse) {
    run("insert into VEMU2K_CITY (CITYCD, CITYNAME, INITYEAR) values ('001', 'A', '2008-09'), ('9', 'B', "
        "'2008-09')");
    Window& window = show(12);
    codify(window, "Next");
    EXPECT_EQ(stored("select CITYCD from VEMU2K_CITY where CITYNAME = 'Next'"), "010");
    // With 999 in use no three-digit code is left above it, so the entry has to be refused
    // although lower codes are free.
    run("update VEMU2K_CITY set CITYCD = '999' where CITYNAME = 'A'");
    answerOk();
    codify(window, "One too many");
    EXPECT_TRUE(lastBox().contains("The code 999 is in use, and none comes after it."))
        << lastBox().toStdString();
    EXPECT_EQ(stored("select count(*) from VEMU2K_CITY"), "3");
}

/// A dump without the newest tables was restored: they keep rows of places that the registers lack.
TEST_F(LocationsTest, NewPlacesInheritNothing) {
    addBlockAndVillage();
    // One school code lies in village 01001 and the other in 01002, which has yet to be made.
    // Neither school is in the register.
    for (const char* school : {"0100101", "0100201"})
        run("insert into VEMU2K_ENROLMENT09 (SCHCODE, AC_YEAR, ITEMIDGROUP, CASTEID, C1_B) "
            "values (?, '2009-10', 1, 1, 77)",
            {school});
    run("insert into VEMU2K_VILHHLD (VILCODE, AC_YEAR) values ('01002', '2008-09')");
    tran_orcl.commit();
    Window& window = show(3);
    choose(window, "ddlb_1", "Rampur - 01");
    codify(window, "Ganeshpur");
    // The new village gets code 01002, for which a row of 2008-09 was left behind. Only its own
    // row, for the year in use, may remain.
    EXPECT_EQ(stored("select AC_YEAR from VEMU2K_VILHHLD where VILCODE = '01002'"), "2009-10");
    // The rows of 0100201 go with the new village, as that code begins with 01002. 0100101 belongs
    // to another village and isn't touched yet.
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_ENROLMENT09"), "0100101");
    click(window, "cb_next");
    choose(window, "ddlb_1", "Rampur - 01");
    choose(window, "ddlb_village", "Sitapur - 01001");
    codify(window, "Doosra School");
    // The new school receives code 0100101. It must have rows of its own, and the 77 pupils found
    // under that code must not be among them.
    EXPECT_EQ(stored("select sum(C1_B), count(*) > 0 from VEMU2K_ENROLMENT09 where SCHCODE = '0100101'"),
              "0 1");
}

TEST_F(LocationsTest, SchoolsAreDetachedFromADeletedCity) {
    run("insert into VEMU2K_CITY (CITYCD, CITYNAME, INITYEAR) values ('001', 'Jorhat', '2008-09')");
    // One school with two years: the question must speak of 1 school, while the rows to be
    // detached are 2.
    for (const char* year : {"2008-09", "2009-10"}) addSchoolYear("0100101", "School", year);
    run("update VEMU2K_MASTER set CITY = '001'");
    tran_orcl.commit();
    Window& window = show(12);
    clickCell(list(window), 1, "CITYNAME");
    answer(Answer::Yes);
    // The second question is about the schools. A No there must stop everything, so that city and
    // records both stay.
    answer(Answer::No);
    press(window, "Ctrl+D");
    EXPECT_TRUE(boxes().join('\n').contains("exist in the data tables for 1 schools.")) << "with two years";
    EXPECT_TRUE(lastBox().contains("for all the years")) << lastBox().toStdString();
    EXPECT_EQ(stored("select count(CITY) from VEMU2K_MASTER"), "2");
    answer(Answer::Yes);
    answer(Answer::Yes);
    press(window, "Ctrl+D");
    // count(CITY) passes over nulls, so 0 means that the record of each year has lost its city,
    // not only that of the year in use.
    EXPECT_EQ(stored("select count(CITY) from VEMU2K_MASTER"), "0");
    EXPECT_EQ(stored("select count(*) from VEMU2K_CITY"), "0");
}

// Block 01 exists on both sides under different names, 02 only among the revenue blocks. The
// import must add what is missing and leave "Own" as it is.
TEST_F(LocationsTest, EducationalBlocksCanBeginAsRevenueBlocks) {
    addBlockAndVillage();
    run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('02', 'Madhopur', 'Y', "
        "'2010-11')");
    run("insert into VEMU2K_EDUBLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('01', 'Own', 'N', "
        "'2009-10')");
    Window& window = show(9);
    screenshot(window, "educational");
    answer(Answer::No);
    click(window, "cb_import");
    EXPECT_EQ(found("select BLKCD from VEMU2K_EDUBLOCK"), "01");
    answer(Answer::Yes);
    click(window, "cb_import");
    // The imported block keeps its own year, 2010-11, and doesn't get the year in use.
    EXPECT_EQ(stored("select BLKCD, BLKNAME, INITYEAR from VEMU2K_EDUBLOCK"),
              "01 Own 2009-10 02 Madhopur 2010-11");
    // The list has to be read again after the import, so that both blocks are counted.
    EXPECT_EQ(labelOf(window, "st_reccnt"), "Total : 2");
}
