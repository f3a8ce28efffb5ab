/*
 * Drives the school selection window w_schselection against a census database through real clicks,
 * key presses and menu choices, then checks the listed schools, the message boxes and the stored
 * rows. The SchoolListTest fixture fills the tables and commits before each test; its static
 * helpers open the window, choose a block and read the list back as one string of codes. Answers
 * to message boxes and handlers for dialogs are queued before the action that raises them, so
 * their order must match the order in which the boxes come. The year in gyear and the connection
 * tran_orcl are shared with the window.
 */
#include "app/f_update_enrolage.h"
#include "current/globals.h"
#include "dcf/sectionrows.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "platform/ui/menu.h"
#include "platform/ui/openlist.h"
#include "selection/w_schselection.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/meanwhile.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QScrollBar>
#include <QStatusBar>

namespace {

/// Stands in for the entry window.
class EntryWindow : public Window {
    Q_OBJECT
public:
    // The list hides itself when it opens a school, so this has to be a window of its own that can
    // be opened, asked for its parameter and closed.
    EntryWindow() : Window(Frame) {}
private slots:
    // Brings the hidden list back. Nothing in the tests calls it directly; being a slot, it can be
    // reached by name through Qt's meta-object.
    void close_() { findWindow("w_schselection")->show(); }
};

} // namespace

/// Block 03 with two villages and three schools, one of them closed; block 04 with one school.
class SchoolListTest : public WindowTest {
protected:
    // Each school gets a record for 2008-09 and for 2009-10, which makes eight rows in
    // VEMU2K_MASTER. Tests count on that number, and on the older year staying as it is when the
    // current one is edited.
    SchoolListTest() {
        openCensus();
        gyear = "2009-10";
        for (const char* block : {"03", "04"})
            run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values (?1, 'Block ' || ?1, "
                "'N', "
                "'2008-09')",
                {block});
        for (const char* village : {"03001", "03002", "04001"})
            run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values (?1, 'Village ' || ?1, "
                "'2008-09')",
                {village});
        run("insert into VEMU2K_CLUSTER (CL_CODE, CL_NAME, INITYEAR) values ('030001', 'North', '2008-09')");
        for (const char* school : {"0300101", "0300102", "0300201", "0400101"}) {
            const QByteArray name = QByteArray("SCHOOL ") + school;
            addSchool(school, name, "2008-09");
            for (const char* year : {"2008-09", "2009-10"}) {
                addSchoolYear(school, name, year);
                // The tables that hang on a school and year need their rows before the updates
                // below, as an update of a missing row changes nothing. VEMU2K_ENROLMENT09, for
                // one, gets six rows for each school and year.
                EXPECT_TRUE(makeSchoolRows(school, name, year)) << tran_orcl.SQLErrText.toStdString();
            }
        }
        // Starts all schools with a cluster and a set CHKBIT, so that a test can see the bit fall
        // to 0 when a record is edited.
        run("update VEMU2K_MASTER set CLCODE = '030001', CHKBIT = 1");
        // Only one of the castes gets the seven girls, so girls_9_12 adds up to 7 for a school and
        // not to a multiple of it. Without any pupils the schools would be painted as incomplete
        // from the start.
        run("update VEMU2K_ENROLMENT09 set C9_G = 7 where CASTEID = 1");
        run("update VEMU2K_MASTER set SCHSTATUS = 1 where SCHCODE = '0300201'");
        tran_orcl.commit();
    }

    static Window& openList() {
        openWindow("w_schselection");
        return openedWindow("w_schselection");
    }
    // The text must match an entry of the list in full, code and name. Choosing it loads the
    // schools, so the caller gets a window with rows.
    static Window& openBlock(const char* block = "03 - Block 03") {
        Window& window = openList();
        choose(window, "ddlb_blk", block);
        return window;
    }
    static DataView& list(Window& window) { return *window.control<DataView>("dw_schlst"); }
    // Leaves the cell open: the choice shows in the list but isn't in the database until the row
    // is left, another control takes over or the window closes.
    static void setCategory(Window& window, int row, const char* category) {
        clickCell(list(window), row, "vemu2k_master_schcat");
        chooseEntry(list(window), category);
    }
    // Gives the codes in the order of the rows, which are counted from 1. An empty list yields an
    // empty string, so one comparison checks content, order and number together.
    static QString schools(Window& window) {
        QStringList codes;
        for (int row = 1; row <= list(window).rowCount(); row++) codes << list(window).text(row, "schcode");
        return codes.join(' ');
    }
    static QString count(Window& window) { return window.control<Label>("st_3")->text(); }
};

TEST_F(SchoolListTest, ABlockShowsItsSchoolsOfTheYear) {
    // A school whose first year lies after gyear is left out, though it has a record for 2009-10.
    // That leaves two of the three schools of block 03.
    run("update VEMU2K_SCHOOL set INITYEAR = '2010-11' where SCHCODE = '0300102'");
    Window& window = openList();
    EXPECT_FALSE(window.menu()->isEnabled("m_enter"));
    choose(window, "ddlb_blk", "03 - Block 03");
    screenshot(window, "schoollist");
    EXPECT_EQ(schools(window), "0300101 0300201");
    EXPECT_EQ(count(window), "Total Schools: 2");
    EXPECT_EQ(window.statusBar()->findChild<Label*>("st_year")->text(), "2009-10");
    EXPECT_EQ(window.windowTitle(), "V E M U 2 0 0 9 - School selection - 0300101 (SCHOOL 0300101)");
    EXPECT_EQ(list(window).definitionName(), "dw_schmstlst_xpanded");
    EXPECT_TRUE(window.menu()->isEnabled("m_enter"));

    // Moving to a column far to the right scrolls the list, which gives the later check for a
    // scroll position of 0 something to prove.
    list(window).setCurrentColumn("vemu2k_master_edublkcd");
    EXPECT_GT(list(window).horizontalScrollBar()->value(), 0);
    chooseMenu(window, "m_output.m_printpreview");
    // Reading the same place again must keep the preview, whereas choosing another place, as the
    // next step does, must end it and scroll back to the left.
    list(window).retrieve({list(window).argument("Place"), gyear}); // as when a school's form has closed
    EXPECT_TRUE(list(window).isPreview() && window.menu()->isChecked("m_printpreview"));
    choose(window, "ddlb_vil", "03002 - Village 03002");
    EXPECT_FALSE(list(window).isPreview() || window.menu()->isChecked("m_printpreview"));
    EXPECT_EQ(list(window).horizontalScrollBar()->value(), 0);
    EXPECT_EQ(schools(window), "0300201");
    EXPECT_EQ(list(window).definitionName(), "dw_schmstlst");
    // Brings the whole block back, so the choice of the village no longer narrows the list, while
    // the definition stays the short one.
    click(window, "cbx_list");
    EXPECT_EQ(schools(window), "0300101 0300201");
    EXPECT_EQ(list(window).definitionName(), "dw_schmstlst");

    // Now no school at all has begun by 2009-10, so the next choice of a block finds nothing and
    // raises the box that the queued OK answers.
    run("update VEMU2K_SCHOOL set INITYEAR = '2010-11'");
    answerOk();
    choose(window, "ddlb_blk", "04 - Block 04");
    EXPECT_TRUE(lastBox().startsWith("Error in retrieving schools: Possible reasons :\r1. No schools are "
                                     "initialized before/upto \"2009-10\"."));
    EXPECT_EQ(count(window), "Total Schools: 0");
    EXPECT_FALSE(window.menu()->isEnabled("m_enter"));
    list(window).setFocus();
    press(window, "Return"); // Enter must not open the school that was listed before
}

TEST_F(SchoolListTest, ChosenAgainInTheMenuItBeginsWithTheBlock) {
    Window& window = openBlock();
    list(window).setFocus();
    list(window).setCurrentColumn("vemu2k_master_paraposn"); // and somebody else goes on
    // Written straight to the database behind the open window. Only a fresh retrieve can show it,
    // so the four codes below prove that choosing the menu entry again reloads the list.
    addSchool("0300103", "New School", "2009-10");
    addSchoolYear("0300103", "New School", "2009-10");
    openWindow("w_schselection");
    settle();
    EXPECT_EQ(schools(window), "0300101 0300102 0300103 0300201") << "one was codified meanwhile";
    // The first year is valid and gets stored by the menu command. The second is below 1800 and
    // gets refused, so the database must still hold 1991 after both passes.
    for (const char* year : {"1991", "1799"}) {
        clickCell(list(window), 1, "vemu2k_master_yearestd");
        type(window, year); // and the cell stays open
        // Only the refused year raises a box, and the answer must be waiting before openWindow
        // makes the window check the cell.
        if (QString(year) == "1799") answerOk();
        openWindow("w_schselection");
        settle();
        EXPECT_EQ(stored("select YEARESTD from VEMU2K_MASTER where SCHCODE = '0300101' and AC_YEAR = "
                         "'2009-10'"),
                  "1991");
    }
    EXPECT_EQ(list(window).typedText(), "1799") << "a refused text stays";
    // Drops the refused text, so that moving to the block list doesn't run into the same check
    // again.
    press(window, "Escape");
    window.control("ddlb_blk")->setFocus();
    type(window, "04");
    press(window, "Tab");
    EXPECT_EQ(schools(window), "0400101");
    // The cursor stood in the PARAPOSN column before the window was chosen again. If the typed 04
    // had gone to that cell, a value other than 0 would be stored here.
    EXPECT_EQ(stored("select max(PARAPOSN) from VEMU2K_MASTER"), "0");
}

TEST_F(SchoolListTest, ABlockWithoutRecordsOfTheYearOffersToMakeThem) {
    // The fixture made no records for this year, so both blocks are empty and the window has to
    // offer to generate them.
    gyear = "2010-11";
    Window& window = openList();
    type(window, "04"); // typing only searches the list and generates nothing
    // Registered after the typing on purpose: Return is what takes the block and opens the dialog.
    // The parameter is the block code followed directly by the text to show. This dialog closes
    // without making anything.
    inNextWindow([](Window& dialog) {
        EXPECT_EQ(dialog.parameter().text(), "04Generating data...");
        dialog.close();
    });
    press(window, "Return");
    inNextWindow([](Window& dialog) {
        EXPECT_EQ(dialog.className(), "w_message");
        EXPECT_EQ(dialog.parameter().text(), "03Generating data...");
        // Makes a record while the dialog is open. Since the school is listed afterwards, the
        // window must read the list after the dialog has closed and not before. The other two
        // schools of the block have no record for 2010-11 and stay out.
        addSchoolYear("0300101", "SCHOOL", "2010-11");
        dialog.close();
    });
    choose(window, "ddlb_blk", "03 - Block 03");
    EXPECT_EQ(schools(window), "0300101");
}

TEST_F(SchoolListTest, ABlockCanBeFoundByKeyboard) {
    Window& window = openList();
    click(window, "ddlb_vil"); // has no entries yet
    click(window, "ddlb_blk");
    // The entries begin with their codes, such as "03 - Block 03", so these letters match none of
    // them and Tab has nothing to take.
    type(window, "Khe");
    press(window, "Tab");
    EXPECT_EQ(schools(window), "") << "no block begins with it";
    window.control("ddlb_blk")->setFocus();
    type(window, "04"); // the 0 alone finds the first block
    EXPECT_EQ(schools(window), "");
    press(window, "Tab");
    EXPECT_EQ(schools(window), "0400101");
    window.control("ddlb_blk")->setFocus();
    // An arrow key, unlike typing, takes the neighbouring entry at once: the schools of block 03
    // appear with no Tab, and the focus stays in the block list for the next arrow.
    press(window, "Up");
    EXPECT_EQ(schools(window), "0300101 0300102 0300201");
    EXPECT_TRUE(window.control("ddlb_blk")->hasFocus());

    // The school that was clicked has gone with its block: what is typed for it reaches none of the new ones.
    type(window, "04");
    clickAt(list(window).viewport(), list(window).cellRect(1, "vemu2k_master_yearestd").center());
    type(window, "1950");
    press(window, "Tab");
    EXPECT_FALSE(list(window).hasChanges());
    choose(window, "ddlb_blk", "03 - Block 03");
    window.control("ddlb_blk")->setFocus();

    // The click takes the choice of the block. It fell on a school of the former one, so it opens nothing.
    type(window, "04");
    DataView& rows = list(window);
    // Runs once with a single and once with a double click. The first pass takes the typed 04 and
    // then types 03 for the second; the second takes 03 and leaves 04 typed for the Ctrl+N below.
    for (const bool twice : {false, true}) {
        clickAt(rows.viewport(), rows.cellRect(2, "vemu2k_master_schcat").center(), twice);
        EXPECT_EQ(schools(window), twice ? "0300101 0300102 0300201" : "0400101");
        EXPECT_FALSE(OpenList::window());
        // With no current column, keys typed next have no cell to land in, so they can't change a
        // school that only happened to come under the pointer.
        EXPECT_EQ(rows.currentColumn(), "");
        window.control("ddlb_blk")->setFocus();
        type(window, twice ? "04" : "03");
    }

    // A command takes it, too, and opens no school that the clerk hasn't seen.
    press(window, "Ctrl+N");
    EXPECT_EQ(schools(window), "0400101");
    EXPECT_FALSE(findWindow("w_master"));
}

TEST_F(SchoolListTest, EveryListWorks) {
    // The definitions share one pair of arguments, a place and a year. The place may be a block of
    // two digits or a village of five: 03 finds three schools, 03002 finds one.
    for (const char* name : {"dw_schmstlst", "dw_schmstlst_xpanded", "dw_schmstlst_xpanded_1",
                             "dw_schmstlst_xpanded_2008-09", "dw_schmstlst_prn"}) {
        DataStore list;
        list.setTransaction(tran_orcl);
        list.setDefinition(name);
        EXPECT_EQ(list.retrieve({"03", "2009-10"}), 3) << name << list.updateFault().text.toStdString();
        EXPECT_EQ(list.retrieve({"03002", "2009-10"}), 1) << name;
        for (const Column& column : list.definition().columns) {
            // Only columns with a drop-down list have a definition to check. For those, the list
            // must be readable and must contain both the column it shows and the column it stores;
            // a wrong name would give an index of -1.
            if (column.list.definition.isEmpty()) continue;
            DataStore& choices = list.child(column.name);
            choices.setTransaction(tran_orcl);
            EXPECT_GE(choices.retrieve({"03"}), 0) << column.name.toStdString();
            for (const QString& needed : {column.list.shown, column.list.stored})
                EXPECT_GE(choices.definition().columnIndex(needed), 0) << needed.toStdString();
        }
    }
}

TEST_F(SchoolListTest, PupilsComeFromTheEntryFormOrFromTheTableBeforeIt) {
    // Two castes with 10 boys in class 1 and 100 in class 8 make 2 * 110 = 220. The two
    // pre-primary boys count only in the short list, which therefore shows 222.
    run("update VEMU2K_ENROLMENT09 set CPP_B = 1, C1_B = 10, C8_B = 100 where SCHCODE = '0300101' and "
        "CASTEID < 3");
    // Prepares the two ways in which the form can be empty: this school has no rows at all, while
    // 0300201 below keeps its rows with nothing but zeros. Both must fall back to
    // VEMU2K_ENRCENTXAM.
    run("delete from VEMU2K_ENROLMENT09 where SCHCODE = '0300102'");
    run("update VEMU2K_ENROLMENT09 set C9_G = 0 where SCHCODE = '0300201'");
    // Class 1 has a part of 4 and a stored total of 1, and the part wins. Class 2 has only its
    // total of 6. So the boys are 4 + 6 = 10, and the short list adds the 3 of pre-primary to make
    // 13.
    run("update VEMU2K_ENRCENTXAM set CPPGB = 3, C1CB = 4, C1_TOTB = 1, C2_TOTB = 6, C12OG = 5");
    Window& window = openBlock();
    const auto pupils = [&](int row) {
        QStringList numbers;
        for (const char* column : {"boys_1_8", "girls_1_8", "boys_9_12", "girls_9_12"})
            numbers << list(window).text(row, column);
        return numbers.join(' ');
    };
    EXPECT_EQ(pupils(1), "220 0 0 7"); // the sum of castes 1 and 2
    EXPECT_EQ(pupils(2), "10 0 0 5") << "of class 2 only the total is known";
    EXPECT_EQ(pupils(3), "10 0 0 5") << "somebody has only opened the section";
    click(window, "cbx_list"); // the short list counts the pre-primary section, too
    EXPECT_EQ(pupils(1), "222 0 0 7");
    EXPECT_EQ(pupils(2), "13 0 0 5");
}

TEST_F(SchoolListTest, IncompleteSchoolsAreCyan) {
    // Reads the colour from a real picture of the list. The pixel lies three in from the lower
    // right corner of the code cell, so that it meets the background and not the digits or the
    // border.
    const auto isCyan = [](Window& window, int row) {
        const QRect cell = list(window).cellRect(row, "schcode");
        const QImage picture = list(window).viewport()->grab().toImage();
        return picture.pixelColor(cell.right() - 3, cell.bottom() - 3) == QColor(Qt::cyan);
    };
    Window& window = openBlock();
    EXPECT_FALSE(isCyan(window, 1));
    EXPECT_TRUE(isCyan(window, 3)); // the school is closed

    // Each pass spoils one field alone, so a field that the rule forgot would show up by name. In
    // the coded fields a 9 counts as not answered; for the cluster it is null.
    for (const char* gap : {"SCHCAT = 9", "SCHMGT = 9", "RURURB = 9", "SCHTYPE = 9", "CLCODE = null"}) {
        run(QString("update VEMU2K_MASTER set ") + gap + " where SCHCODE = '0300102'");
        // Choosing the same block again rereads the list; the updates above went past the window.
        choose(window, "ddlb_blk", "03 - Block 03");
        EXPECT_TRUE(isCyan(window, 2)) << gap;
        // Repairs the record after each pass, as otherwise the first gap would keep the line cyan
        // and the later ones would prove nothing.
        run("update VEMU2K_MASTER set SCHCAT = 1, SCHMGT = 1, RURURB = 1, SCHTYPE = 3, CLCODE = '030001'");
    }
    // Takes away the school's only pupils. A record with all its key fields filled in is still
    // incomplete without enrolment.
    run("update VEMU2K_ENROLMENT09 set C9_G = 0 where SCHCODE = '0300102'");
    choose(window, "ddlb_blk", "03 - Block 03");
    EXPECT_TRUE(isCyan(window, 2));
}

TEST_F(SchoolListTest, WhatWasTypedIsStoredWhenTheClerkGoesOn) {
    Window& window = openBlock();
    setCategory(window, 1, "Primary with Upper Primary");
    EXPECT_EQ(stored("select SCHCAT from VEMU2K_MASTER where AC_YEAR = '2009-10' order by SCHCODE"),
              "1 1 1 1");
    // Leaving the row is what stores it. The same step resets CHKBIT to 0 for that school and year
    // only, so the record of 2008-09 keeps its 11.
    press(window, "Down");
    EXPECT_EQ(stored("select SCHCAT from VEMU2K_MASTER where AC_YEAR = '2009-10' order by SCHCODE"),
              "2 1 1 1");
    EXPECT_EQ(stored("select CHKBIT from VEMU2K_MASTER where AC_YEAR = '2009-10' order by SCHCODE"),
              "0 1 1 1");
    EXPECT_EQ(stored("select SCHCAT || CHKBIT from VEMU2K_MASTER where AC_YEAR = '2008-09' order by 1 desc"),
              "11 11 11 11");

    // The cursor went down in the same column, so this 4 is typed into the category of the second
    // school, 0300102.
    type(window, "4"); // choosing in a list above stores what was typed
    choose(window, "ddlb_schlist", "03 - Closed schools");
    EXPECT_EQ(stored("select SCHCAT from VEMU2K_MASTER where SCHCODE = '0300102' and AC_YEAR = '2009-10'"),
              "4");
    // The filter has left only the closed school 0300201, which is now row 1. Its category is
    // stored as 6 before the list of block 04 replaces the rows.
    setCategory(window, 1, "Secondary Only");
    choose(window, "ddlb_blk", "04 - Block 04");
    EXPECT_EQ(stored("select SCHCAT from VEMU2K_MASTER where SCHCODE = '0300201' and AC_YEAR = '2009-10'"),
              "6");
    EXPECT_TRUE(window.close()); // everything is stored, so it closes without a question
}

TEST_F(SchoolListTest, OnlyAnswersAreOffered) {
    // Hiding a code takes it out of the choices but doesn't make it invalid: check() still accepts
    // a typed 2, which the empty message shows.
    run("update VEMU2K_SCHCAT set VISIBLE_YN = 1 where SCHCAT_ID = 2");
    Window& window = openBlock();
    QStringList offered;
    for (const Code& code : list(window).choices("vemu2k_master_schcat"))
        if (code.offered) offered << code.value.text();
    EXPECT_EQ(offered.join(' '), "1 3 4 5 6 7 8 9"); // the others are for reports, or hidden
    Value typed;
    EXPECT_EQ(list(window).check(1, "vemu2k_master_schcat", "2", typed), "");
}

TEST_F(SchoolListTest, ARefusedChangeKeepsTheListAndTheWindow) {
    Window& window = openBlock();
    // SQLite's raise(abort) makes any update of this column fail with the given text, which must
    // reach the clerk in the message box.
    run("create trigger refuse before update of SCHCAT on VEMU2K_MASTER begin select raise(abort, 'The disk "
        "is full.'); "
        "end");
    setCategory(window, 1, "Primary with Upper Primary");
    // Wraps an action that has to store the row first. Whatever the action was, the same message
    // must come and the cell must keep the unsaved 2, so the clerk loses nothing.
    const auto refused = [&](const std::function<void()>& act) {
        answerOk();
        act();
        EXPECT_EQ(lastBox(),
                  "V E M U 2 0 0 9 - School Selection: Error in saving information for 0300101 (SCHOOL "
                  "0300101)\r\rThe disk is full.");
        EXPECT_EQ(list(window).text(1, "vemu2k_master_schcat"), "2");
    };
    refused([&] { choose(window, "ddlb_blk", "04 - Block 04"); });
    EXPECT_EQ(window.control<DropDownList>("ddlb_blk")->text(), "03 - Block 03");
    refused([&] { click(window, "cbx_list"); });
    EXPECT_TRUE(window.control<CheckBox>("cbx_list")->isChecked());
    refused([&] { press(window, "Ctrl+N"); });
    EXPECT_EQ(schools(window), "0300101 0300102 0300201");

    answer(Answer::Cancel);
    EXPECT_FALSE(window.close());
    // This Yes is for the question whether to save. The OK that refused() queues after it answers
    // the error box, so the two must stay in this order.
    answer(Answer::Yes);
    refused([&] { EXPECT_FALSE(window.close()); });
    run("drop trigger refuse");
    answer(Answer::Yes);
    EXPECT_TRUE(window.close());
    EXPECT_EQ(
        stored("select SCHCAT, CHKBIT from VEMU2K_MASTER where SCHCODE = '0300101' and AC_YEAR = '2009-10'"),
        "2 0");
}

TEST_F(SchoolListTest, TheYearOfEstablishmentIsChecked) {
    Window& window = openBlock();
    const QString year = QString::number(QDate::currentDate().year()),
                  next = QString::number(QDate::currentDate().year() + 1);
    // One value on the wrong side of each limit, and one with too few digits. The upper limit
    // moves with the calendar, so it is worked out from today's date.
    for (const QString& typed : {QString("1799"), QString("207"), next}) {
        answerOk();
        fillCell(list(window), 1, "vemu2k_master_yearestd", typed);
        EXPECT_TRUE(lastBox().contains(typed == next ? "less than or equal to the current year"
                                                     : "greater than or equal to 1800"));
        press(window, "Escape");
    }
    // Both limits belong to the allowed range.
    for (const QString& typed : {QString("1800"), year}) {
        fillCell(list(window), 1, "vemu2k_master_yearestd", typed);
        EXPECT_EQ(list(window).text(1, "vemu2k_master_yearestd"), typed);
    }
    // The last year was accepted by the cell but not stored, so closing asks whether to save it.
    answer(Answer::No);
    window.close();
}

TEST_F(SchoolListTest, FiltersAndSearchesReplaceEachOther) {
    run("update VEMU2K_MASTER set SCHCAT = 9, SCHMGT = 9, RURURB = 9, SCHTYPE = 9, CLCODE = null "
        "where SCHCODE = '0300102'");
    // The other two schools keep their seven girls of class 9, yet filter 02 still lists them. It
    // is these boys of class 1 that take 0300201 off it.
    run("update VEMU2K_ENROLMENT09 set C1_B = 20 where SCHCODE = '0300201'");
    run("update VEMU2K_SCHOOL set INITYEAR = '2009-10', SCHNAME = 'Govt. ''A'' 100%' where SCHCODE = "
        "'0300101'");
    Window& window = openBlock();
    const std::pair<const char*, const char*> filters[] = {
        {"01 - Schools with no data", "0300102"},
        {"02 - Without enrolment data", "0300101 0300102"},
        {"03 - Closed schools", "0300201"},
        {"04 - Operational schools", "0300101 0300102"},
        {"05 - Sch without key data", "0300102"},
        {"06 - Sch initialized this year", "0300101"},
        {"07 - Sch not attached with clusters", "0300102"},
        {"00 - All schools", "0300101 0300102 0300201"},
    };
    for (const auto& [filter, found] : filters) {
        choose(window, "ddlb_schlist", filter);
        EXPECT_EQ(schools(window), found) << filter;
        EXPECT_EQ(count(window), QString("Total Schools: %1").arg(QString(found).split(' ').size()));
    }
    // The click takes the choice, and another school has moved under it; or it hits a heading.
    const QPoint school = list(window).cellRect(2, "vemu2k_master_yearestd").center();
    // Both clicks come while a choice is typed but not yet taken. The first lands where row 2 was;
    // after filtering by cluster North, 0300201 stands there instead of 0300102. The second, five
    // pixels from the top, hits the heading.
    const struct {
        const char *choices, *typed;
        QPoint place;
        const char* found;
    } clicks[] = {{"ddlb_cls", "North", school, "0300101 0300201"},
                  {"ddlb_schlist", "04", {school.x(), 5}, "0300101 0300102"}};
    for (const auto& [choices, typed, place, found] : clicks) {
        clickCell(list(window), 1, "vemu2k_master_yearestd");
        window.control(choices)->setFocus();
        type(window, typed);
        clickAt(list(window).viewport(), place);
        EXPECT_EQ(schools(window), found);
        for (const char* year : {"1950", "1951"}) {
            type(window, year);
            press(window, "Tab");
        }
        EXPECT_FALSE(list(window).hasChanges()) << "nor does a further figure hit a school that nobody chose";
    }

    // A search replaces the filter: the last one was 04, which hides the closed 0300201, yet
    // "school" finds it. Upper and lower case are the same, and a quote or percent sign is plain
    // text, so "%s%" finds nothing and isn't a pattern.
    const std::pair<const char*, const char*> names[] = {{"school", "0300102 0300201"},
                                                         {"GOVT", "0300101"},
                                                         {"'a'", "0300101"},
                                                         {"0%", "0300101"},
                                                         {"%s%", ""}};
    for (const auto& [text, found] : names) {
        click(window, "sle_search");
        type(window, text); // over the last one
        click(window, "cb_search");
        EXPECT_EQ(schools(window), found) << text;
    }
    EXPECT_EQ(count(window), "Total Schools: 0");
    press(window, "Ctrl+N"); // there is no school to enter
    press(window, "Ctrl+D");

    choose(window, "ddlb_searchlist", "School Code");
    EXPECT_EQ(window.control<LineEdit>("sle_search")->text(), "");
    click(window, "sle_search");
    // Any part of the code matches, not just its beginning or end: 02 is found at the end of
    // 0300102 and in the middle of 0300201.
    for (const auto& [code, found] : {std::pair{"101", "0300101"}, std::pair{"02", "0300102 0300201"}}) {
        type(window, code); // over the last one
        press(window, "Return");
        EXPECT_EQ(schools(window), found);
    }
    // The search list still says School Code, so finding "govt" proves that the event doesn't go
    // by that choice.
    fill(window, "sle_search", "govt");
    window.trigger("ue_search"); // this event always searches by name
    EXPECT_EQ(schools(window), "0300101");
}

TEST_F(SchoolListTest, MissingRowsOfASchoolAreMade) {
    run("delete from VEMU2K_INCENTIVES");
    // Gives the rows that do exist a figure that would be lost or added to if they were made anew.
    // Eight rows of 3 must still sum to 24 afterwards.
    run("update VEMU2K_DISABILITY set C1BLINDB = 3");
    auto& window = dynamic_cast<w_schselection&>(openBlock());
    // Works for the current row of the list, the first school, and for the year in gyear. That is
    // why just one incentives row comes back, not eight.
    EXPECT_TRUE(window.wf_insert_school());
    EXPECT_EQ(stored("select SCHCODE || ' ' || AC_YEAR from VEMU2K_INCENTIVES"), "0300101 2009-10");
    EXPECT_EQ(stored("select sum(C1BLINDB) from VEMU2K_DISABILITY"), "24");
    run("delete from VEMU2K_INCENTIVES");
    run("create trigger refuse before insert on VEMU2K_INCENTIVES begin select raise(abort, 'The disk is "
        "full.'); end");
    answerOk();
    EXPECT_FALSE(window.wf_insert_school());
    EXPECT_EQ(lastBox(), "Error in Insert: The disk is full.");
}

TEST_F(SchoolListTest, StoredSumsFollowTheirParts) {
    // Class 5 becomes 3 + 4 = 7 instead of the stored 1, and the pre-primary girls become 2. Class
    // 6 has a total but no parts, so its 9 must not be overwritten with 0.
    run("update VEMU2K_ENRCENTXAM set C5GB = 3, C5OB = 4, C5_TOTB = 1, CPPCG = 2, C6_TOTB = 9");
    // The classrooms add up to 2 + 1 = 3. OTHROOM isn't one of the parts and keeps its 5.
    run("update VEMU2K_MASTER set CLSPUCCA = 2, CLSTENT = 1, OTHROOM = 5");
    run("insert into VEMU2K_ENRCASTEMEDIUM (SCHCODE, AC_YEAR, MEDIUM, C5GB, C5OB) values ('0300101', "
        "'2009-10', 4, 1, 2)");
    dynamic_cast<w_schselection&>(openBlock()).wf_update4consistency();
    // The update above gave all rows a C5_TOTB of 1, so this condition picks out the rows that
    // were recalculated. Only the current school in the current year may be among them.
    EXPECT_EQ(stored("select SCHCODE, C5_TOTB, CPP_TOTG, C6_TOTB, C7_TOTB from VEMU2K_ENRCENTXAM where "
                     "C5_TOTB <> 1"),
              "0300101 7 2 9 0");
    EXPECT_EQ(stored("select SCHCODE, AC_YEAR, CLROOMS, OTHROOM from VEMU2K_MASTER where CLROOMS > 0"),
              "0300101 2009-10 3 5");
    EXPECT_EQ(stored("select C5_TOTB from VEMU2K_ENRCASTEMEDIUM"), "3");
}

TEST_F(SchoolListTest, ABlankLineTakesConditions) {
    // The seventh digit of the code is added to 1950, so 0300101 gets 1951 and 0300102 gets 1952.
    // That makes "<1952" tell the two apart.
    run("update VEMU2K_MASTER set SCHCAT = 2, YEARESTD = 1950 + substr(SCHCODE, 7) where SCHCODE <> "
        "'0300201'");
    Window& window = openBlock();
    // Text is looked for anywhere in the value and in either case. Quotes and SQL words in it are
    // just part of the name sought. Figures may have a comparison in front, even in girls_9_12,
    // which is a sum and not a stored column.
    const struct {
        const char *column, *typed, *found;
    } cases[] = {
        {"schcode", "002", "0300201"},
        {"vemu2k_school_schname", "school 03001", "0300101 0300102"},
        {"vemu2k_school_schname", "' or 1 = 1 --", ""},
        {"vemu2k_master_yearestd", "1951", "0300101"},
        {"vemu2k_master_yearestd", "<1952", "0300101"},
        {"girls_9_12", "> 6", "0300101 0300102 0300201"},
    };
    for (const auto& [column, typed, found] : cases) {
        // The event switches back and forth: the first call puts up one blank line for the
        // conditions, the second runs them and brings the schools back.
        window.trigger("ue_querymode");
        EXPECT_EQ(list(window).rowCount(), 1) << column;
        EXPECT_EQ(count(window), "Total Schools: 0");
        EXPECT_FALSE(window.menu()->isEnabled("m_enter"));
        fillCell(list(window), 1, column, typed);
        screenshot(window, "query");
        window.trigger("ue_querymode");
        EXPECT_EQ(schools(window), found) << column << typed;
        EXPECT_EQ(list(window).definitionName(), "dw_schmstlst_xpanded");
    }
    window.trigger("ue_querymode");
    setCategory(window, 1, "Primary with Upper Primary");
    window.trigger("ue_querymode");
    EXPECT_EQ(schools(window), "0300101 0300102");

    window.trigger("ue_querymode");
    answerOk();
    fillCell(list(window), 1, "girls_9_12", ">many");
    EXPECT_TRUE(lastBox().endsWith("\"many\" is not a number."));
    press(window, "Escape");
    fillCell(list(window), 1, "schcode", "0300102");
    // Choosing a village ends the query, and nothing is asked.
    choose(window, "ddlb_vil", "03002 - Village 03002");
    EXPECT_EQ(schools(window), "0300201");
    // The blank line looks like a new record, but it must not be inserted when the query is left:
    // four schools with two years each are still 8 rows.
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER"), "8");
}

TEST_F(SchoolListTest, EnterOpensTheSchoolAndComesBackToIt) {
    Window& window = openBlock();
    // Sets the row first, as a change of row clears the current column.
    const auto chooseCell = [&](int row) {
        list(window).setCurrentRow(row);
        list(window).setCurrentColumn("vemu2k_master_schcat");
    };
    chooseCell(3);
    list(window).forgetRow(3);
    EXPECT_EQ(list(window).currentColumn(), "") << "it was the lost school's";
    chooseCell(2);
    list(window).setCurrentRow(1);
    EXPECT_EQ(list(window).currentColumn(), "") << "another school was found";
    // Brings back the row that forgetRow took out of the list, so that row 3 is there again for
    // the steps below.
    list(window).retrieve({list(window).argument("Place"), gyear});
    chooseCell(1);
    window.control("ddlb_cls")->setFocus();
    press(window, "Tab");   // from the lists above
    type(window, "School"); // a name typed to find it finds nothing, and changes nothing
    press(window, "Down");
    type(window, "School");
    EXPECT_FALSE(list(window).hasChanges() || !list(window).typedText().isEmpty());
    static const WindowEntry<EntryWindow> entry("w_master");
    press(window, "Return");
    Window& school = openedWindow("w_master");
    EXPECT_FALSE(window.isVisible());
    EXPECT_EQ(school.parameter().text(), "0300102 - SCHOOL 0300102");
    // The list hands the status over in this global: 0 for an operational school, and 1 at the end
    // of this test for a closed one.
    EXPECT_EQ(tschstatus, 0);
    clickCloseBox(school);
    EXPECT_TRUE(window.isVisible());
    EXPECT_EQ(list(window).currentRow(), 2);
    type(window, "4"); // still for the form
    EXPECT_EQ(list(window).currentColumn(), "");
    press(window, "Up");
    EXPECT_EQ(list(window).currentRow(), 1);
    EXPECT_EQ(list(window).currentColumn(), "");
    // After the return from the form no cell is chosen, so Tab starts with the first column that
    // can be edited.
    press(window, "Down");
    press(window, "Tab");
    EXPECT_EQ(list(window).currentColumn(), "vemu2k_master_schcat");

    list(window).setCurrentColumn("vemu2k_master_schstatus");
    type(window, "1");
    // Return stores the open cell before it looks at the status. The question therefore already
    // applies to the 1 typed a moment ago, and No keeps the list on screen.
    answer(Answer::No); // the typed status closes the school, so the program asks whether to view it
    press(window, "Return");
    EXPECT_TRUE(lastBox().contains("SCHOOL 0300102"));

    list(window).setFocus();
    press(window, "Down");
    answer(Answer::No);
    press(window, "Return");
    EXPECT_TRUE(lastBox().contains(
        "You will not be allowed to save the changes in the data for \"SCHOOL 0300201\"."));
    EXPECT_TRUE(window.isVisible());
    answer(Answer::Yes);
    press(window, "Ctrl+N");
    EXPECT_EQ(openedWindow("w_master").parameter().text(), "0300201 - SCHOOL 0300201");
    EXPECT_EQ(tschstatus, 1);
}

TEST_F(SchoolListTest, AnotherSchoolGetsAFormOfItsOwn) {
    Window& window = openBlock();
    static const WindowEntry<EntryWindow> entry("w_master");
    list(window).setFocus();
    press(window, "Return");
    EXPECT_EQ(openedWindow("w_master").parameter().text(), "0300101 - SCHOOL 0300101");
    openWindow("w_schselection"); // the main menu brings the list back while the form is open
    EXPECT_TRUE(window.isVisible());
    list(window).setFocus();
    press(window, "Down");
    press(window, "Return");
    // The form opened for 0300101 was never closed, so its parameter must not turn up again for
    // the second school.
    EXPECT_EQ(openedWindow("w_master").parameter().text(), "0300102 - SCHOOL 0300102");
    EXPECT_FALSE(window.isVisible());

    run("delete from VEMU2K_MASTER where SCHCODE = '0300101' and AC_YEAR = '2009-10'"); // the first line
    tran_orcl.commit();
    clickCloseBox(openedWindow("w_master"));
    EXPECT_EQ(list(window).text(list(window).currentRow(), "schcode"), "0300102");
}

TEST_F(SchoolListTest, DeletingTakesOneYearAndWithTheLastOneTheSchool) {
    // Counts the school itself, its years and its enrolment rows. At first that is 1, 2 and 2 * 6
    // = 12; after one year is deleted, 1, 1 and 6.
    const QString rows = "select (select count(*) from VEMU2K_SCHOOL where SCHCODE = '0300102'), "
                         "(select count(*) from VEMU2K_MASTER where SCHCODE = '0300102'), "
                         "(select count(*) from VEMU2K_ENROLMENT09 where SCHCODE = '0300102')";
    Window& window = openBlock();
    list(window).setCurrentRow(2);
    answer(Answer::No);
    press(window, "Ctrl+D");
    EXPECT_EQ(lastBox(), "School Deletion: Are you sure to delete SCHOOL 0300102 for academic year 2009-10");
    EXPECT_EQ(stored(rows), "1 2 12");

    // Makes the deletion fail in one of the dependent tables. The counts must then be as before,
    // so whatever was already deleted has to be rolled back.
    run("create trigger refuse before delete on VEMU2K_MDM begin select raise(abort, 'The disk is full.'); "
        "end");
    answer(Answer::Yes);
    answerOk();
    press(window, "Ctrl+D");
    EXPECT_EQ(lastBox(), "Delete school : 0300102: The disk is full.");
    EXPECT_EQ(stored(rows), "1 2 12");
    run("drop trigger refuse");

    answer(Answer::Yes);
    answerOk();
    press(window, "Ctrl+D");
    EXPECT_EQ(lastBox(), "Delete School: SCHOOL 0300102 deleted.");
    EXPECT_EQ(stored(rows), "1 1 6");
    EXPECT_EQ(schools(window), "0300101 0300201");
    EXPECT_EQ(count(window), "Total Schools: 2");

    // The record of 2009-10 is gone, so 2008-09 is now the only year of 0300102, and deleting it
    // would take the school itself, too.
    gyear = "2008-09";
    choose(window, "ddlb_blk", "03 - Block 03");
    list(window).setCurrentRow(2);
    answer(Answer::Yes); // delete the school's last year
    // Records another year while the deletion is under way. The school must then stay, with two
    // years but still only 6 enrolment rows, as addSchoolYear makes none.
    answerAfter([] {
        addSchoolYear("0300102", "SCHOOL 0300102", "2009-10");
        tran_orcl.commit();
        answerOk();
    });
    press(window, "Ctrl+D");
    EXPECT_TRUE(lastBox().contains("Nothing was deleted")) << lastBox().toStdString();
    EXPECT_EQ(stored(rows), "1 2 6");
    // Makes 2008-09 the last year again, so the same deletion can now go through.
    run("delete from VEMU2K_MASTER where SCHCODE = '0300102' and AC_YEAR = '2009-10'");
    tran_orcl.commit();
    answer(Answer::Yes);
    answerOk();
    answerOk();
    dynamic_cast<w_schselection&>(window).wf_del_school();
    // Three boxes came, and the question was the first of them. QList's value() gives an empty
    // text if there were fewer, so the check would fail without reading outside the list.
    EXPECT_TRUE(boxes().value(boxes().size() - 3).endsWith("the school leaves the register, too."));
    EXPECT_EQ(stored(rows), "0 0 0");
}

TEST_F(SchoolListTest, EnrolmentByAgeComesFromAllCastesTogether) {
    // Each row carries its own age as its figure, so a column shows where its number came from:
    // C3B_7 must hold 7, and C3B_M14 holds 15.
    run("update VEMU2K_ENRAGEBYCASTE set C3B = AGEID");
    // A row for a single caste at an age that also has its row for all castes. Its 99 must not
    // turn up in C3B_7.
    run("insert into VEMU2K_ENRAGEBYCASTE (SCHCODE, AC_YEAR, AGEID, CASTEID, C3B) values ('0300101', "
        "'2009-10', 7, 5, 99)");
    // An age without a row leaves its column null, which the query writes out as "null" to tell it
    // from a 0.
    run("delete from VEMU2K_ENRAGEBYCASTE where SCHCODE = '0300101' and AGEID = 8");
    run("update VEMU2K_ENRAGEBYCASTE set C12G = 400 where SCHCODE = '0300102'"); // more than 999 in one
                                                                                 // column
    const QString figures = "select C3B_7, coalesce(C3B_8, 'null'), C3B_14, C3B_M14, C3B_16, C3B_M16, PPG_L5 "
                            "from VEMU2K_ENROLAGE where AC_YEAR = '2009-10' order by SCHCODE",
                  none = " 0 0 0 0 0 0 0";
    Window& window = openBlock();
    answerOk();
    chooseMenu(window, "m_functions.m_updateenrolage");
    EXPECT_TRUE(lastBox().contains("is OFF."));

    settings().write(settingsGroup, "UpdateEnrolAge", "0");
    // Yes limits the update to the current school, so one row changes and the other three keep
    // their zeros.
    answer(Answer::Yes);
    answerOk();
    chooseMenu(window, "m_functions.m_updateenrolage");
    EXPECT_TRUE(lastBox().endsWith("completed.\rTotal Rows updated : 1")) << lastBox().toStdString();
    EXPECT_EQ(stored(figures), "7 null 14 15 16 117 0" + none + none + none);

    {
        // Holds the database only within these braces. The next update needs it to be free again.
        const OtherWriter other;
        answer(Answer::Yes);
        answerOk();
        chooseMenu(window, "m_functions.m_updateenrolage");
        EXPECT_TRUE(lastBox().endsWith(": Another program is using the database."))
            << lastBox().toStdString();
    }

    // No to the first question means all schools, not just those of the block on screen, and Yes
    // confirms it. Of the four, 0300101 and 0400101 are updated, 0300102 is refused for its
    // figures, and 0300201 is closed.
    answer(Answer::No);
    answer(Answer::Yes);
    answerOk();
    chooseMenu(window, "m_functions.m_updateenrolage");
    EXPECT_TRUE(
        lastBox().endsWith("Total Rows updated : 2\rSchools not updated, their figures were refused : 1"))
        << lastBox().toStdString();
    EXPECT_EQ(stored(figures),
              "7 null 14 15 16 117 0" + none + none + " 7 8 14 15 16 117 0"); // closed schools aren't updated

    // Of an older year, nothing may have been typed by caste.
    run("update VEMU2K_ENRAGEBYCASTE set C3B = 0");
    answer(Answer::Yes);
    answerOk();
    chooseMenu(window, "m_functions.m_updateenrolage");
    EXPECT_TRUE(stored(figures).startsWith("7 null 14 15")) << stored(figures).toStdString();
}

#include "schoollist_test.moc"
