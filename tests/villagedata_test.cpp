/*
 * Fills in w_village_master by keyboard and mouse and checks what arrives in the five tables
 * behind its pages. inVillage chooses the first block and its first village, runs a script and
 * closes the window; the tests then query the tables or open the window again. Several scripts
 * make a write fail or add rows as another copy of the program would, to see that form, list and
 * tables still agree. Answers are put in line before the action that asks for them.
 */
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QApplication>
#include <QTabBar>

class VillageDataTest : public WindowTest {
protected:
    VillageDataTest() { openDistrict(); }

    // The block is chosen before the village, and entries count from 1. The first village is 01001
    // - Barsali, which is why the queries name that code. A script that leaves something unsaved
    // must also put an answer in line for the close box clicked here.
    static void inVillage(const std::function<void(Window&)>& script) {
        inNextWindow([=](Window& window) {
            choose(window, "ddlb_blk", window.control<DropDownList>("ddlb_blk")->text(1));
            choose(window, "ddlb_village", window.control<DropDownList>("ddlb_village")->text(1));
            script(window);
            if (!window.isClosed()) clickCloseBox(window);
        });
        openWindow("w_village_master");
    }
    static DataView& form(Window& window, const char* name) { return *window.control<DataView>(name); }
};

TEST_F(VillageDataTest, TabLeavesAnEmptyPage) {
    // inVillage isn't used because it would choose a village and so fill the page. The second Tab
    // has to get out of a form that has nothing to type in.
    inNextWindow([](Window& window) {
        press(window, "Tab");
        EXPECT_TRUE(form(window, "dw_vilmaster").hasFocus());
        press(window, "Tab");
        EXPECT_TRUE(window.control<Button>("cb_save")->hasFocus());
        clickCloseBox(window);
    });
    openWindow("w_village_master");
}

TEST_F(VillageDataTest, AllFiveTablesAreTypedAndFoundAgain) {
    // With one variable in use, NFE1 can be entered and shows its label as caption, while NFE2
    // gets the tab order 0.
    run("update VEMU2K_SETTINGS set SETSUBID = 1 where SETID = 6");
    run("insert into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL) "
        "values ('NFE1', '2009-10', 1, 3, 'Lamps')");
    tran_orcl.commit();
    inVillage([](Window& window) {
        screenshot(window, "village-master");
        press(window, "Alt+L");
        press(window, "Return"); // Enter takes the village
        type(window, "12");      // the cursor waits in the first field
        for (const char* name : {"dw_vilhhld", "dw_vilinst"}) {
            DataView& view = form(window, name);
            // Return goes from field to field until the next page shows. The limit of 60 keeps the
            // test from running forever if that page doesn't come.
            for (int i = 0; i < 60 && !view.isVisible(); i++) press(window, "Return");
            // A failed ASSERT_TRUE leaves just the script, so inVillage still closes the window.
            ASSERT_TRUE(view.isVisible()) << name;
            type(window, "3");
            screenshot(window, name);
        }
        DataView& centres = form(window, "dw_vilnfe");
        for (int i = 0; i < 60 && !centres.isVisible(); i++) press(window, "Tab");
        EXPECT_EQ(centres.caption("NFE1"), "Lamps");
        EXPECT_EQ(centres.tabOrder("NFE2"), 0);
        const int before = centres.rowCount();
        // Each pass fills the last row, and Tab out of NFE1, the last field that can be entered,
        // adds a new one below it. Two passes therefore give two more rows.
        for (const char* pupils : {"21", "22"}) {
            centres.setCurrentRow(centres.rowCount());
            centres.setCurrentColumn("CNTR_TYPE");
            type(window, "1");
            centres.setCurrentColumn("ENROL_B");
            type(window, pupils);
            centres.setCurrentColumn("NFE1");
            press(window, "Tab");
        }
        EXPECT_EQ(centres.rowCount(), before + 2);
        press(window, "Alt+P");
        form(window, "dw_vilppf").setFocus();
        form(window, "dw_vilppf").setCurrentRow(1);
        form(window, "dw_vilppf").setCurrentColumn("FACIL_TYPE");
        type(window, "4");
        screenshot(window, "village-centres");
        // This one click has to store what was typed on all the pages.
        click(window, "cb_save");
    });
    EXPECT_EQ(
        stored("select DIST_BLKHQ from VEMU2K_VILMASTER where VILCODE = '01001' and AC_YEAR = '2009-10'"),
        "12");
    EXPECT_EQ(stored("select CHREC_PR from VEMU2K_VILHHLD where AC_YEAR = '2009-10' and CHREC_PR > 0"), "3");
    EXPECT_EQ(stored("select PRI_DIST from VEMU2K_VILINST where AC_YEAR = '2009-10' and PRI_DIST > 0"), "3");
    EXPECT_EQ(stored("select SL_NO, ENROL_B from VEMU2K_VILNFE where ENROL_B > 0 order by 1"), "1 21 2 22");

    EXPECT_EQ(stored("select FACIL_TYPE from VEMU2K_VILPPF where VILCODE = '01001' and AC_YEAR = '2009-10'"),
              "4");

    // The name on the form has to follow this table when the window is opened again, and not a
    // copy kept with the data of the year.
    run("update VEMU2K_VILLAGE set VILNAME = 'Barsali Khurd' where VILCODE = '01001'");
    inVillage([](Window& window) {
        EXPECT_EQ(form(window, "dw_vilmaster").text(1, "DIST_BLKHQ"), "12");
        EXPECT_EQ(form(window, "dw_vilmaster").text(1, "VILNAME"), "Barsali Khurd");
        form(window, "dw_vilmaster").setCurrentColumn("TRIBAL_YN");
        type(window, "yes"); // the same answers as in the register
        press(window, "Tab");
        EXPECT_EQ(form(window, "dw_vilmaster").text(1, "TRIBAL_YN"), "1");
        press(window, "Alt+L"); // goes to the list of villages from everywhere
        const Definition& particulars = form(window, "dw_vilmaster").definition();
        EXPECT_FALSE(particulars.columns[particulars.columnIndex("CL_CODE")].codes.empty());
        press(window, "Alt+N");
        DataView& centres = form(window, "dw_vilnfe");
        EXPECT_TRUE(centres.isAncestorOf(QApplication::focusWidget()));
        centres.setCurrentRow(2);
        answer(Answer::No);
        click(window, "cb_del");
        // The four rows are the blank one at the start, the centres with 21 and 22 pupils, and a
        // blank one at the end. The No leaves them as they are; the Yes then takes out the centre
        // with 21.
        EXPECT_EQ(centres.rowCount(), 4);
        answer(Answer::Yes);
        click(window, "cb_del");
        centres.setCurrentRow(1); // the blank line with which the year began
        answer(Answer::Yes);
        click(window, "cb_del");
        answer(Answer::Yes); // what was typed is saved when another village is chosen
        choose(window, "ddlb_blk", window.control<DropDownList>("ddlb_blk")->text(2));
    });
    // Opening the village once more would bring back the deleted rows if they were made anew. The
    // 13 goes into DIST_BLKHQ and is given up by the No.
    inVillage([](Window& window) {
        type(window, "13");
        answer(Answer::No);
        choose(window, "ddlb_blk", window.control<DropDownList>("ddlb_blk")->text(2));
    });
    const QString ofVillage = " where VILCODE = '01001' and AC_YEAR = '2009-10'";
    // There is no condition on ENROL_B this time, so the blank row would show up as well. The
    // centre that is left keeps its number 2.
    EXPECT_EQ(stored("select SL_NO, ENROL_B from VEMU2K_VILNFE" + ofVillage), "2 22")
        << "deleted centres don't come back";
    EXPECT_EQ(stored("select DIST_BLKHQ from VEMU2K_VILMASTER" + ofVillage), "12") << "No is No";
}

TEST_F(VillageDataTest, TypingGoesOnAfterSave) {
    inVillage([](Window& window) {
        type(window, "94");
        press(window, "Alt+S");
        // Tab has to go on from the field that was being typed in before Alt+S. If saving moved
        // the cursor, the 7 would not land in DIST_CRC.
        press(window, "Tab");
        type(window, "7");
        click(window, "cb_save");
    });
    EXPECT_EQ(stored("select DIST_BLKHQ, DIST_CRC from VEMU2K_VILMASTER where VILCODE = '01001' and AC_YEAR "
                     "= '2009-10'"),
              "94 7");
}

TEST_F(VillageDataTest, ATextIsTakenBeforeItsPageGoes) {
    inVillage([](Window& window) {
        DataView& village = form(window, "dw_vilmaster");
        auto& pages = *window.findChild<QTabBar*>();
        type(window, "94");
        // The 94 is still in the editor, as no Tab or Return followed it. QTabBar counts from 0,
        // so 1 is the second page.
        clickAt(&pages, pages.tabRect(1).center());
        EXPECT_EQ(village.text(1, "DIST_BLKHQ"), "94");
        press(window, "Alt+V");
        type(window, "-3");
        answerOk();
        clickAt(&pages, pages.tabRect(1).center());
        EXPECT_TRUE(village.isVisible()) << "where the refused text stands";
        // Escape gives up the refused -3, but the 94 is still unsaved. The No is for the question
        // that comes when inVillage closes the window.
        press(window, "Escape");
        answer(Answer::No);
    });
}

TEST_F(VillageDataTest, ARefusedRecordKeepsEverything) {
    // The code is made of the block 01 and the village 002, so the new village stands in the list
    // of the same block as 01001.
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) "
        "values ('01002', 'Newly found', '2009-10', '01', '002')");
    tran_orcl.commit();
    inVillage([](Window& window) {
        type(window, "12");
        // Only the household table refuses its update. The 12 for VEMU2K_VILMASTER must not be
        // stored either, and must still count as a change, so that the second save can store both.
        run("create trigger refusal before update on VEMU2K_VILHHLD begin select raise(abort, 'disk "
            "trouble'); "
            "end");
        press(window, "Alt+H");
        form(window, "dw_vilhhld").setFocus();
        type(window, "3");
        answerOk();
        click(window, "cb_save");
        EXPECT_TRUE(form(window, "dw_vilmaster").hasChanges());
        EXPECT_EQ(stored("select count(*) from VEMU2K_VILMASTER where DIST_BLKHQ = 12"), "0");
        run("drop trigger refusal");
        click(window, "cb_save");

        // When a village can't get its rows, the list names the former one again, whose data still show.
        run("create trigger refusal before insert on VEMU2K_VILPPF begin select raise(abort, 'disk "
            "trouble'); "
            "end");
        answerOk();
        choose(window, "ddlb_village", "01002 - Newly found");
        EXPECT_TRUE(window.control<DropDownList>("ddlb_village")->text().startsWith("01001"));
        EXPECT_EQ(stored("select count(*) from VEMU2K_VILMASTER where DIST_BLKHQ = 12"), "1");
    });
}

TEST_F(VillageDataTest, ListAndNumbersFollowWhatIsStored) {
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) "
        "values ('01002', 'Chandu', '2008-09', '01', '002')");
    tran_orcl.commit();
    inVillage([](Window& window) {
        // The trigger is put up within the script so that it doesn't meet the choice of the first
        // village in inVillage. It can stay until the end, since saving a centre puts nothing into
        // VEMU2K_VILPPF.
        run("create trigger refusal before insert on VEMU2K_VILPPF begin select raise(abort, 'disk "
            "trouble'); end");
        answerOk();
        choose(window, "ddlb_village", "01002 - Chandu"); // the rows of this village can't be made
        EXPECT_EQ(window.control<DropDownList>("ddlb_village")->text(), "01001 - Barsali");
        // List and form must name the same village, or what is typed next would be stored for
        // another one than the list shows.
        EXPECT_EQ(form(window, "dw_vilmaster").text(1, "VILCODE"), "01001");

        press(window, "Alt+N");
        DataView& centres = form(window, "dw_vilnfe");
        centres.setFocus();
        centres.setCurrentRow(centres.rowCount());
        centres.setCurrentColumn("CNTR_TYPE");
        type(window, "1");
        // Another copy of the program adds a centre with the same number.
        run("insert into VEMU2K_VILNFE (VILCODE, AC_YEAR, SL_NO, CNTR_TYPE) "
            "values ('01001', '2009-10', 1, 2)");
        tran_orcl.commit();
        click(window, "cb_save");
    });
    // The pairs are number and type. The other copy's centre keeps number 1 with type 2, and the
    // one typed here moves on to number 2 with type 1, so the number has to be settled when
    // saving.
    EXPECT_EQ(stored("select SL_NO, CNTR_TYPE from VEMU2K_VILNFE where SL_NO > 0 order by 1"), "1 2 2 1");
}
