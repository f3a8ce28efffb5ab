/*
 * Drives the window w_masteritems as a user would, by typing, shortcuts and drop-down choices, and
 * checks the outcome in message boxes and in the database. The fixture opens a census with two
 * blocks and the working year 2009-10; show() opens the window for a list number and points items
 * at its grid, which the other helpers read. Replies to message boxes are queued before the action
 * that raises them, in the order of the boxes. Where a list takes new items, its last row is a
 * blank entry row that already carries the next code, so many expectations look there.
 */
#include "current/globals.h"
#include "platform/data/shapes.h"
#include "platform/ui/controls.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/meanwhile.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QApplication>

class MasterItemsTest : public WindowTest {
protected:
    MasterItemsTest() {
        openCensus();
        gyear = "2009-10";
        run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values "
            "('01', 'Rampur', 'N', '2008-09'), ('02', 'Sitapur', 'N', '2008-09')");
    }
    // The transaction is a global that outlives the fixture, so it is closed here before the next
    // test opens its own census.
    ~MasterItemsTest() override { tran_orcl.disconnect(); }

    // Points items at the grid of the window just opened. After a second call the helpers work on
    // the new grid, no longer on the first.
    Window& show(int list) {
        openWindow("w_masteritems", list);
        Window& window = openedWindow("w_masteritems");
        items = window.control<DataView>("dw_initial");
        return window;
    }
    int rowWith(const QString& column, const Value& value) const {
        for (int row = 1; row <= items->rowCount(); row++)
            if (items->item(row, column) == value) return row;
        return 0;
    }
    // Callers queue their replies first, because the key press raises the questions. The code must
    // be in the list: otherwise rowWith() gives 0, which is no row.
    void deleteItem(Window& window, const QString& column, const Value& code) {
        items->setCurrentRow(rowWith(column, code));
        settle();
        press(window, "Ctrl+D");
    }
    /// Adds schools of a year that are alike but for their codes, each with `change` in its record.
    void addSchools(std::initializer_list<const char*> codes, const char* year, const QString& change) {
        for (const char* code : codes) {
            addSchoolYear(code, "School", year);
            // The change goes into the SQL text as it stands, so it has to be an assignment such
            // as SCHCAT = 10. The year in the condition leaves the school's other years alone, as
            // 0100101 may exist in both 2008-09 and 2009-10.
            run("update VEMU2K_MASTER set " + change + " where SCHCODE = ? and AC_YEAR = ?", {code, year});
        }
    }

    DataView* items = nullptr;
};

TEST_F(MasterItemsTest, EveryListOpensReadyForItsNextItem) {
    // Here code is what the last row shows in its first column, and cursor is the column where
    // typing starts. Both are empty where no entry row is expected: list 63 has none until a bank
    // is chosen, and 15 has no title of its own either, so its window title ends after the fixed
    // words.
    const struct {
        int number;
        const char *title, *code, *cursor;
    } lists[] = {
        {11, " [ School Category ]", "10", "SCHCAT_DESC"},
        {12, " [ School Management ]", "10", "SCHMGT_DESC"},
        {13, " [ Medium of Instruction ]", "30", "MEDINSTR_DESC"},
        {14, " [ Type of Residential School ]", "10", "RESITYPE_DESC"},
        {21, " [ Building Status ]", "10", "BLDSTATUS_DESC"},
        {22, " [ Boundary Wall ]", "10", "BNDRYWALL_DESC"},
        {23, " [ Drinking Water Facility ]", "10", "WATER_DESC"},
        {31, " [ Teachers Caste ]", "10", "TCHCASTE_DESC"},
        {32, " [ Teachers Category ]", "10", "TCHCAT_DESC"},
        {331, " [ Teachers Academic Qualification ]", "10", "TCHAQUAL_DESC"},
        {332, " [ Teachers Professional Qualification ]", "10", "TCHPQUAL_DESC"},
        {34, " [ Classes Taught ]", "10", "TCHCLSTAUGHT_DESC"},
        {35, " [ Subjects Taught ]", "10", "TCHSUBTAUGHT_DESC"},
        {41, " [ Subjects Group ]", "13", "SUBGRP_DESC"},
        {51, " [ Fonts ]", "0", "LANGUAGE_ID"},
        {61, " [ Additional Entities ]", "37", "ENTITY_DESC"},
        {62, " [ Banks ]", "100", "BANK_NAME"},
        {63, " [ Bank Branch ]", "", ""},
        {71, " [ Supplementary Variables ]", "1", "vardesc"},
        {15, "", "", ""},
    };
    for (const auto& list : lists) {
        Window& window = show(list.number);
        screenshot(window, "list" + QString::number(list.number));
        EXPECT_EQ(window.windowTitle(), QString("Add / Modify / Delete ") + list.title);
        EXPECT_EQ(items->item(items->rowCount(), 1).text(), list.code) << list.title;
        EXPECT_EQ(items->currentColumn(), list.cursor);
        if (items->rowCount() > 1) {
            items->setCurrentRow(1);
            type(window, "X"); // to look for an item, not to rename this one
        }
        clickCloseBox(window); // without a question: nothing was typed
    }
}

TEST_F(MasterItemsTest, EnterStoresANewItemAndWaitsForTheNext) {
    Window& window = show(11);
    type(window, "Ashram school");
    answer(Answer::Yes);
    press(window, "Return");
    EXPECT_EQ(lastBox(), gmodname + ": Are you sure to save changes ");
    // Joining columns with || gives null as soon as one of them is null, so one comparison covers
    // them all. Ashram school9910 reads as parent 99, predefined 1 and visibility 0, which means
    // shown; 99 is what an untouched parent gets.
    const QString item = "select SCHCAT_DESC || SCHCAT_PARENT || PREDEFINED || VISIBLE_YN from VEMU2K_SCHCAT "
                         "where SCHCAT_ID = ";
    EXPECT_EQ(stored(item + "10"), "Ashram school9910");

    press(window, "Ctrl+A"); // adds no second blank row
    type(window, "Night school");
    press(window, "Tab");
    press(window, "3");
    answer(Answer::Yes);
    // The last Tab leaves the last cell, which saves the item.
    for (int i = 0; i < 3; i++) press(window, "Tab");
    EXPECT_EQ(stored(item + "11"), "Night school310");

    clickCell(*items, 2, "SCHCAT_DESC");
    press(window, "End");
    type(window, " school");
    answer(Answer::Yes);
    press(window, "Return");
    EXPECT_EQ(stored("select SCHCAT_DESC from VEMU2K_SCHCAT where SCHCAT_ID = 1"), "Primary school");
}

TEST_F(MasterItemsTest, AnotherCopyTakesNumbersAndUsesItems) {
    Window& window = show(11);
    type(window, "Ashram school");
    // The entry row still carries code 10 from when the list opened. This insert takes that code
    // before the item is saved, so the save has to move on to 11.
    run("insert into VEMU2K_SCHCAT (SCHCAT_ID, SCHCAT_DESC) values (10, 'Night school')");
    tran_orcl.commit();
    answer(Answer::Yes);
    press(window, "Return");
    EXPECT_EQ(stored("select SCHCAT_DESC from VEMU2K_SCHCAT where SCHCAT_ID in (10, 11) order by SCHCAT_ID"),
              "Night school Ashram school");

    // The school is added while the question is open, so the item was still unused when the window
    // asked. The deletion has to notice the change; the OK for its refusal is queued in here
    // because that box comes later.
    answerAfter([this] {
        addSchools({"0100101"}, "2009-10", "SCHCAT = 11");
        tran_orcl.commit();
        answerOk(); // the refusal comes after the question
    });
    deleteItem(window, "SCHCAT_ID", 11);
    EXPECT_TRUE(lastBox().contains("Nothing was deleted")) << lastBox().toStdString();
    EXPECT_EQ(stored("select SCHCAT from VEMU2K_MASTER join VEMU2K_SCHCAT on SCHCAT_ID = SCHCAT"), "11");
}

TEST_F(MasterItemsTest, ARefusedSaveKeepsTheWindowAndWhatWasTyped) {
    Window& window = show(61);
    // Two Tabs skip ENTITY_DESC and end in LANGUAGE_DESC, so the row has text but lacks the
    // description that a save demands.
    press(window, "Tab");
    press(window, "Tab");
    type(window, "regional text only");
    answer(Answer::Yes);
    answerOk();
    press(window, "Ctrl+S");
    EXPECT_TRUE(lastBox().startsWith(gmodname + ": ")) << lastBox().toStdString();
    EXPECT_TRUE(lastBox().contains("Description is missing.")) << lastBox().toStdString();
    EXPECT_EQ(items->currentColumn(), "ENTITY_DESC");
    const int rows = items->rowCount();

    // Every command that would drop the row asks first, and goes on only when all is stored.
    const auto refusesToGo = [&](const std::function<void()>& leave) {
        answer(Answer::Yes); // save the row; nothing asks a second time
        answerOk();
        leave();
        EXPECT_EQ(items->rowCount(), rows);
        EXPECT_EQ(items->text(rows, "LANGUAGE_DESC"), "regional text only");
    };
    refusesToGo([&] { choose(window, "ddlb_entities", "3 - Type of Syllabus"); });
    // The drop-down has to return to the list that is still shown, or it would name another one
    // than the rows on screen.
    EXPECT_EQ(window.control<DropDownList>("ddlb_entities")->text(), "1 - Audio / Visual Equipments");
    refusesToGo([&] { choose(window, "ddlb_visible", "1 - Set all IN-VISIBLE"); });
    EXPECT_EQ(window.control<DropDownList>("ddlb_visible")->text(), "9 - Select Option");
    refusesToGo([&] { clickCloseBox(window); });

    answer(Answer::No);
    choose(window, "ddlb_entities", "3 - Type of Syllabus");
    EXPECT_EQ(window.windowTitle(), "Add / Modify / Delete 3 - Type of Syllabus");
    EXPECT_EQ(stored("select count(*) from VEMU2K_ENTITYMASTER where LANGUAGE_DESC = 'regional text only'"),
              "0");
}

TEST_F(MasterItemsTest, TheMenuLeavesAnOpenListAlone) {
    openWindow("w_masteritems", 11); // like the first half of a double click in the menu
    Window& window = show(11);
    // Leaving the entry row makes the next show(11) bring the cursor back to it. If it stayed on
    // row 1, the typed text would land on a stored item.
    window.control<DataView>("dw_initial")->setCurrentRow(1);
    show(11);
    type(window, "Ashram school"); // a new item, not another name for the first one
    answerOk();
    openWindow("w_masteritems", 12);
    EXPECT_TRUE(lastBox().contains("The list [ School Category ] is open.")) << lastBox().toStdString();
    answer(Answer::Yes);
    clickCloseBox(window);
    EXPECT_EQ(stored("select SCHCAT_DESC from VEMU2K_SCHCAT where SCHCAT_ID = 10"), "Ashram school");
}

TEST_F(MasterItemsTest, DeletingAUsedItemDetachesTheYearOrDoesNothing) {
    run("insert into VEMU2K_SCHCAT values (10, 'Ashram', 99, 1, null, 0)");
    // Two of these three schools also get a row for 2008-09. The question counts rows, not
    // different schools, so it says 5, from 3 + 2.
    addSchools({"0100101", "0100102", "0100103"}, "2009-10", "SCHCAT = 10");
    addSchools({"0100101", "0100102"}, "2008-09", "SCHCAT = 10");
    tran_orcl.commit();
    const QString byYear =
        "select AC_YEAR || ':' || SCHCAT || 'x' || count(*) from VEMU2K_MASTER group by AC_YEAR, SCHCAT";
    // Makes the deletion of the item itself fail. In SQLite, raise(abort) undoes only the failing
    // statement, so a change already made to the schools has to be rolled back by the window, or
    // they would stay detached from an item that still exists.
    run("create trigger refusal before delete on VEMU2K_SCHCAT begin select raise(abort, 'disk trouble'); "
        "end");

    Window& window = show(11);
    for (int i = 0; i < 2; i++) answer(Answer::Yes);
    answerOk();
    deleteItem(window, "SCHCAT_ID", 10);
    EXPECT_EQ(boxes(),
              QStringList({"Delete Master Items: Data related with this Master Item \"Ashram\" exist in the "
                           "data tables for 5 "
                           "schools.\r\t\tAre you sure to delete the selected Master Item.",
                           "Delete Master Item: This will detach the schools from the selected Master Item "
                           "for year 2009-10. Are you sure to "
                           "delete?\r\rOther years than 2009-10 keep the code 10, which then has no name.",
                           "Master Items: Error in detaching Master Items from the data. : disk trouble"}));
    EXPECT_EQ(stored(byYear), "2008-09:10x2 2009-10:10x3");
    EXPECT_GT(rowWith("SCHCAT_ID", 10), 0);

    run("drop trigger refusal");
    // With the trigger gone the same replies go through: the three schools of 2009-10 change from
    // 10 to 9, the two of 2008-09 keep 10.
    for (int i = 0; i < 2; i++) answer(Answer::Yes);
    deleteItem(window, "SCHCAT_ID", 10);
    EXPECT_EQ(stored(byYear), "2008-09:10x2 2009-10:9x3");
    EXPECT_EQ(stored("select count(*) from VEMU2K_SCHCAT where SCHCAT_ID = 10"), "0");
    EXPECT_EQ(rowWith("SCHCAT_ID", 10), 0);

    clickCloseBox(window);
    // Reopening works out the next code afresh. Code 10 has left the list but still stands in the
    // schools of 2008-09, so giving it out again would attach them to the new item.
    show(11);
    EXPECT_EQ(items->number(items->rowCount(), "SCHCAT_ID"), 11) << "schools of the year before are still 10";
}

TEST_F(MasterItemsTest, EveryListHasItsOwnPlacesInTheData) {
    const QString key = "(SCHCODE, AC_YEAR, ", here = " values ('0100101', '2009-10', ";
    // Deleting may touch only the places that belong to the item. Subject 3 turns MAINTAUGHT1 from
    // 3 to 9 and leaves MAINTAUGHT at 2; incentive 5 of the primary list removes the row with
    // GRADEPRUPR 5 and keeps the one with 8; caste 4 removes the repeaters of ITEMIDGROUP 2 but
    // not of 3.
    const struct {
        int list;
        const char *choice, *column;
        int code;
        QStringList data;
        // The number that the question names. The caste case expects 2 although its rows all carry
        // one school code, so different schools aren't what is counted.
        const char* rows;
        QString left, expected;
    } cases[] = {
        {13,
         nullptr,
         "MEDINSTR_ID",
         4,
         {"insert into VEMU2K_MASTER " + key +
          "SCHNAME, BLKCD, VILCODE, RURURB, SCHCAT, SCHTYPE, SCHMGT, MEDINSTR1, "
          "MEDINSTR3)" +
          here + "'School', '01', '01001', 1, 1, 3, 1, 4, 4)"},
         "1",
         "select MEDINSTR1 || '/' || MEDINSTR3 from VEMU2K_MASTER",
         "99/98"},
        {35,
         nullptr,
         "TCHSUBTAUGHT_ID",
         3,
         {"insert into VEMU2K_TEACHER " + key +
          "SLNO, TCHNAME, SEX, CASTE, CATEGORY, MAINTAUGHT, MAINTAUGHT1)" + here +
          "1, 'Teacher', 1, 1, 1, 2, 3)"},
         "1",
         "select MAINTAUGHT || '/' || MAINTAUGHT1 from VEMU2K_TEACHER",
         "2/9"},
        {61,
         "14 - Type of Incentives Master - Primary",
         "ENTITY_ID",
         5,
         {"insert into VEMU2K_INCENTIVES09 " + key + "GRADEPRUPR, INCENT_TYPE)" + here + "5, 5)",
          "insert into VEMU2K_INCENTIVES09 " + key + "GRADEPRUPR, INCENT_TYPE)" + here + "8, 5)"},
         "1",
         "select GRADEPRUPR from VEMU2K_INCENTIVES09",
         "8"},
        {61,
         "18 - Caste",
         "ENTITY_ID",
         4,
         {"insert into VEMU2K_ENROLMENT09 " + key + "ITEMIDGROUP, CASTEID)" + here + "1, 4)",
          "insert into VEMU2K_ENROLMENT09 " + key + "ITEMIDGROUP, CASTEID)" + here + "2, 4)",
          "insert into VEMU2K_ATTENDANCE09 " + key + "ITEMIDGROUP, CASTEID)" + here + "1, 4)",
          "insert into VEMU2K_ENRAGEBYCASTE " + key + "AGEID, CASTEID)" + here + "6, 4)",
          "insert into VEMU2K_REPEATERS " + key + "ITEMIDGROUP, ITEMID)" + here + "2, 4)",
          "insert into VEMU2K_REPEATERS " + key + "ITEMIDGROUP, ITEMID)" + here + "3, 4)"},
         "2",
         "select (select count(*) from VEMU2K_ENROLMENT09), (select count(*) from VEMU2K_ATTENDANCE09), "
         "(select count(*) from VEMU2K_ENRAGEBYCASTE), (select group_concat(ITEMIDGROUP) from "
         "VEMU2K_REPEATERS)",
         "0 0 0 3"},
    };
    // The cases share one census and their queries read whole tables without a condition, so no
    // two cases may write to the same table.
    for (const auto& one : cases) {
        for (const QString& row : one.data) run(row);
        Window& window = show(one.list);
        if (one.choice) choose(window, "ddlb_entities", one.choice);
        answer(Answer::Yes);
        answer(Answer::Yes);
        deleteItem(window, one.column, one.code);
        // The log still holds the boxes of earlier cases, so it is read from its end: the last box
        // asks about detaching, the one before it gives the number.
        EXPECT_TRUE(boxes().value(boxes().size() - 2).contains(QString("for %1 schools").arg(one.rows)));
        EXPECT_EQ(stored(one.left), one.expected);
        clickCloseBox(window);
    }
}

TEST_F(MasterItemsTest, BanksAndTheirBranchesAreNumberedInTheirBlock) {
    run("insert into VEMU2K_BANKMASTER values ('02', '100', 'Old bank')");
    // This branch names bank 101, which has no row of its own. With 100 taken by the old bank, the
    // next one must get 102: as 101 it would take over a branch that isn't its own.
    run("insert into VEMU2K_BRANCHMASTER values ('02101100', '02', '101', 'Branch of a deleted bank')");
    Window& banks = show(62);
    choose(banks, "ddlb_entities", "02 - Sitapur");
    type(banks, "New bank");
    answer(Answer::Yes);
    press(banks, "Return");
    clickCloseBox(banks);
    EXPECT_EQ(stored("select BLKCD || BANKID || BANK_NAME from VEMU2K_BANKMASTER order by 1"),
              "02100Old bank 02102New bank");

    Window& branches = show(63);
    choose(branches, "ddlb_entities", "02 - Sitapur");
    EXPECT_EQ(items->rowCount(), 0);
    choose(branches, "ddlb_bank", "102 - New bank");
    branches.control("ddlb_bank")->setFocus();
    press(branches, "Return");
    EXPECT_TRUE(items->isAncestorOf(QApplication::focusWidget())) << "not back to the block";
    EXPECT_EQ(branches.windowTitle(), "Add / Modify / Delete 102 - New bank");
    for (const char* name : {"Market", "Station"}) {
        type(branches, name);
        answer(Answer::Yes);
        press(branches, "Return");
    }
    // A branch number is made of block, bank and a count from 100: 02, 102 and 100 give 02102100.
    // The expected text then repeats 02 and 102 from their own columns.
    EXPECT_EQ(stored("select BRANCHID || BLKCD || BANKID || BRANCH_NAME from VEMU2K_BRANCHMASTER where "
                     "BANKID = '102'"),
              "0210210002102Market 0210210102102Station");
}

TEST_F(MasterItemsTest, SupplementaryVariablesBelongToTheirYear) {
    // VARSEQ falls as the number rises, from 97 for variable 3 to 40 for 60. Row 1 turns out to be
    // variable 3 further down, so the rows follow their numbers here.
    for (const char* year : {"2008-09", "2009-10"})
        for (const int number : {3, 16, 60})
            run("insert into VEMU2K_SUPPVAR (VARID, AC_YEAR, VARSEQ, VARDESC, VARTYPE, VARLEN) "
                "values (?1, ?2, 100 - ?1, 'Question', 1, 3)",
                {number, year});
    tran_orcl.commit();
    Window& window = show(71);
    EXPECT_EQ(items->rowCount(), 4);
    choose(window, "ddlb_visible", "1 - Set all IN-VISIBLE");
    // Each text is a year followed by its visibility: 1 for 2008-09, which is untouched, and 2 for
    // 2009-10. In this table 2 means hidden, whereas the code lists use 1 for that.
    EXPECT_EQ(stored("select distinct AC_YEAR || VISIBLE_YN from VEMU2K_SUPPVAR order by 1"),
              "2008-091 2009-102");
    screenshot(window, "hidden");
    const QImage shown = items->viewport()->grab().toImage();
    EXPECT_EQ(shown.pixelColor(items->cellRect(1, "visible_yn").topRight() + QPoint(-5, 5)), QColor(Qt::red));
    EXPECT_TRUE(items->isEntryRow(4));

    // The number of a variable can be typed over; the stored one is deleted.
    fillCell(*items, 1, "varid", "4");
    answer(Answer::Yes);
    items->setCurrentRow(1);
    press(window, "Ctrl+D");
    EXPECT_EQ(stored("select VARID from VEMU2K_SUPPVAR where AC_YEAR = '2009-10'"), "16 60");
    clickCloseBox(window);
}

TEST_F(MasterItemsTest, ModifyStoresAndHidingStaysInItsList) {
    Window& window = show(61); // the window opens with the first of the state-defined lists
    // Counts the hidden items of all lists but the first. The lists share one table, so hiding
    // without regard to TABLE_ID would raise this count.
    const QString others = "select count(*) from VEMU2K_ENTITYMASTER where TABLE_ID <> 1 and VISIBLE_YN = 1";
    const QString before = stored(others);
    choose(window, "ddlb_visible", "1 - Set all IN-VISIBLE");
    EXPECT_EQ(stored(others), before);
    EXPECT_EQ(stored("select distinct VISIBLE_YN from VEMU2K_ENTITYMASTER where TABLE_ID = 1"), "1");

    items->setCurrentRow(1);
    fillCell(*items, 1, "ENTITY_DESC", "Gramophone");
    items->setCurrentRow(1);
    press(window, "Ctrl+M");
    EXPECT_EQ(stored("select count(*) from VEMU2K_ENTITYMASTER where ENTITY_DESC = 'Gramophone'"), "1");
}

TEST_F(MasterItemsTest, AKeyPressedByChanceShowsNoHiddenItem) {
    // One hidden item gives the choice something to change: the count stays 1 until Return
    // confirms a choice, then drops to 0.
    run("update VEMU2K_SCHCAT set VISIBLE_YN = 1 where SCHCAT_ID = 3");
    tran_orcl.commit();
    Window& window = show(11);
    for (int i = 0; i < 4; i++) press(window, "Tab"); // from the blank row to the list of visibilities
    press(window, "Down");
    const QString hidden = "select count(*) from VEMU2K_SCHCAT where VISIBLE_YN = 1";
    EXPECT_EQ(stored(hidden), "1");
    press(window, "Down"); // the first Down has only opened the list
    press(window, "Return");
    EXPECT_EQ(stored(hidden), "0");
    EXPECT_EQ(items->currentRow(), items->rowCount());
    clickCloseBox(window);
}

TEST_F(MasterItemsTest, SomeStatesAskOnlySomeVariables) {
    for (const int number : {3, 16, 60, 129}) // the office itself has added 129
        run("insert into VEMU2K_SUPPVAR (VARID, AC_YEAR, VARSEQ, VARDESC, VARTYPE, VARLEN) "
            "values (?1, '2009-10', 100 - ?1, 'Question', 1, 3)",
            {number});
    run("insert into VEMU2K_DISTRICT (DISTCD, DISTNAME, INITYEAR, PRLIMIT) values ('0101', 'District', "
        "'2009-10', 5)");
    // The expected numbers are in row order. VARSEQ is 100 minus the number, so 129 16 3 for state
    // 08 follows VARSEQ (-29, 84, 97), while state 23 lists the same variables by number. The
    // added 129 appears for each state.
    const std::pair<const char*, const char*> states[] = {{"08", "129 16 3"}, {"23", "3 16 129"},
                                                          {"33", "60 129"},   {"01", "16 129"},
                                                          {"", "16 129"},     {"30", "3 16 60 129"}};
    for (const auto& [state, expected] : states) {
        run("update VEMU2K_DISTRICT set STATECD = ?", {state});
        Window& window = show(71);
        QStringList numbers;
        for (int row = 1; row < items->rowCount(); row++) numbers << items->text(row, "varid");
        EXPECT_EQ(numbers.join(' '), expected) << state;
        EXPECT_EQ(items->number(items->rowCount(), "varid"), 130);
        clickCloseBox(window);
    }
}

TEST_F(MasterItemsTest, TheSampleFollowsTheFontOfTheRow) {
    Window& window = show(51);
    const auto sample = [&] {
        Definition shown = items->definition();
        const Cell& text = *findCell(shown, "sample_text");
        return text.font + ' ' + QString::number(text.points);
    };
    EXPECT_EQ(sample(), "Kruti Dev 010 12");
    // Up leaves the entry row for the stored font in row 2. Its size is changed next, and the
    // sample has to follow before anything is saved, which is why closing asks.
    press(window, "Up");
    EXPECT_EQ(sample(), "Arial 10");
    fillCell(*items, 2, "font_size", "24");
    EXPECT_EQ(sample(), "Arial 24");
    screenshot(window, "sample");
    answer(Answer::No);
    clickCloseBox(window);
}
