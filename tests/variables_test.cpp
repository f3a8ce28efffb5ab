/*
 * Drives w_rename_2k6, w_rename and w_manage_masterentities as a user would, by choosing, clicking
 * and typing, and then reads the tables to see what was stored. inWindow hands a script to the
 * window, opens it and closes it afterwards. Within a script the answers are put in line before
 * the click or choice that brings up the boxes, so their order must match the order of the boxes.
 * Statements given to run prepare rows, play another copy of the program, or put up a trigger
 * named refusal that makes a write fail.
 */
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"
#include "variables/owncodes.h"

#include <QApplication>

/// The dialogs in which the office names its variables and takes back its own codes.
class VariablesTest : public WindowTest {
protected:
    // The queries and the question about other years name 2009-10, so gyear has to be set before a
    // window opens.
    VariablesTest() {
        openCensus();
        gyear = "2009-10";
    }

    // The script is handed over before openWindow because it has to be waiting when the window
    // comes up. A script may close the window itself; if it doesn't, the close box is clicked
    // here. Checks that follow a call of inWindow rely on the script having finished by then.
    static void inWindow(const char* name, const std::function<void(Window&)>& script) {
        inNextWindow([=](Window& window) {
            script(window);
            if (!window.isClosed()) clickCloseBox(window);
        });
        openWindow(name);
    }
    static DataView& labels(Window& window) { return *window.control<DataView>("dw_varlist"); }
    // Makes one kind of write to one table fail with a text that the tests find again at the end
    // of the error box. The trigger has a fixed name, so it must be dropped before a second one is
    // put up. For example, "VEMU2K_SCHCAT" and "delete" give "before delete on VEMU2K_SCHCAT".
    static void refuse(const char* table, const char* what) {
        run(QString("create trigger refusal before %1 on %2 begin select raise(abort, 'disk trouble'); end")
                .arg(what, table));
    }
};

TEST_F(VariablesTest, LabelsAndTheNumberInUseAreStoredTogether) {
    f_populate_suppvar();
    inWindow("w_rename_2k6", [](Window& window) {
        screenshot(window, "labels");
        // The query has no condition on the group, so these five rows are all the labels that the
        // year has at this point.
        EXPECT_EQ(stored("select group_concat(VAR_ID) from VEMU2K_VARSETTINGS where AC_YEAR = '2009-10'"),
                  "GEN1,GEN2,GEN3,GEN4,GEN5");
        fillCell(*window.control<DataView>("dw_supvar"), 1, "SETSUBID", "2");
        // Going in by focus lets the typed text take the place of the whole old label, so GENERAL
        // VAR becomes Play ground. After a click in the cell the letters are added to the old
        // label instead, as with GENERAL VARx in the next test.
        labels(window).setFocus();
        type(window, "Play ground");
        // A No stores nothing but must leave the typed label and the 2 in the window, because the
        // next save stores both without their being typed again.
        answer(Answer::No);
        click(window, "cb_save");
        EXPECT_EQ(stored("select VAR_LBL from VEMU2K_VARSETTINGS where VAR_ID = 'GEN1'"), "GENERAL VAR");
        answer(Answer::Yes);
        click(window, "cb_save");
        EXPECT_EQ(boxes().size(), 2) << "one question each";
        EXPECT_TRUE(labels(window).isAncestorOf(QApplication::focusWidget())) << "more may be typed";
        EXPECT_EQ(stored("select VAR_LBL from VEMU2K_VARSETTINGS where VAR_ID = 'GEN1'"), "Play ground");
        EXPECT_EQ(stored("select SETSUBID from VEMU2K_SETTINGS where SETID = 1"), "2");

        choose(window, "ddlb_items", "3 - Teachers");
        // UDV99 wasn't there when the window opened, so its row was made on the way to this group,
        // with type 3 and length 8.
        EXPECT_EQ(stored("select VAR_TYPE, VAR_LEN from VEMU2K_VARSETTINGS where VAR_ID = 'UDV99'"), "3 8");
        DataView& inUse = *window.control<DataView>("dw_supvar");
        EXPECT_EQ(inUse.text(1, "SETSUBID"), "0") << "each group has its own number";
        fillCell(inUse, 1, "SETSUBID", "4");
        // The 4 must be stored under SETID 3 before the same control is filled for group 2;
        // otherwise it would be lost or end up with the wrong group.
        choose(window, "ddlb_items", "2 - Building, Equipment");
        EXPECT_EQ(stored("select SETSUBID from VEMU2K_SETTINGS where SETID = 3"), "4");

        // A No counts for everything that was typed, also for the number of variables.
        fillCell(inUse, 1, "SETSUBID", "7");
        clickCell(labels(window), 1, "VAR_LBL");
        type(window, "Fans");
        answer(Answer::No);
        choose(window, "ddlb_items", "3 - Teachers");
        // The pattern begins with % because the click left the old label in front of the typed
        // letters. A comparison with "Fans" alone would give 0 even if the label had been stored.
        EXPECT_EQ(stored("select count(*) from VEMU2K_VARSETTINGS where VAR_LBL like '%Fans'"), "0");
        EXPECT_EQ(stored("select SETSUBID from VEMU2K_SETTINGS where SETID = 2"), "0");
        choose(window, "ddlb_items", "0 - Supplementary Variables (VEMU2009)");
        EXPECT_EQ(labels(window).definitionName(), "dw_settings_supvar09");
        EXPECT_GT(labels(window).rowCount(), 0);
    });
}

TEST_F(VariablesTest, AFailedSaveKeepsGroupAndLabels) {
    inWindow("w_rename_2k6", [](Window& window) {
        // The trigger is put up when the window is already open, so that it meets the saving and
        // not the opening.
        refuse("VEMU2K_VARSETTINGS", "update");
        clickCell(labels(window), 1, "VAR_LBL");
        type(window, "x");
        answer(Answer::Yes);
        answerOk(); // leaving the labels for the list fails to save
        answerOk(); // the choice tries again and fails, too
        choose(window, "ddlb_items", "3 - Teachers");
        EXPECT_TRUE(lastBox().endsWith("disk trouble")) << lastBox().toStdString();
        // The list must go back to the group whose labels are still on show, or the unsaved x
        // would stand under the name of another group.
        EXPECT_EQ(window.control<DropDownList>("ddlb_items")->text(), "1 - School Particulars");
        EXPECT_TRUE(labels(window).hasChanges());

        answer(Answer::No); // don't close without saving
        click(window, "cb_close");
        EXPECT_FALSE(window.isClosed());
        run("drop trigger refusal");
        // With the trigger gone the same choice goes through and stores the x that was typed
        // before both failures.
        choose(window, "ddlb_items", "3 - Teachers");
        EXPECT_EQ(window.control<DropDownList>("ddlb_items")->text(), "3 - Teachers");
        EXPECT_EQ(stored("select VAR_LBL from VEMU2K_VARSETTINGS where VAR_ID = 'GEN1'"), "GENERAL VARx");
    });
}

TEST_F(VariablesTest, TheOlderWindowHasSevenGroups) {
    inWindow("w_rename", [](Window& window) {
        EXPECT_EQ(labels(window).rowCount(), 0) << "looking makes no rows";
        click(window, "rb_incent");
        screenshot(window, "older-labels");
        // Again there is no condition on the group: one distinct label means that the click made
        // rows for this group alone.
        EXPECT_EQ(stored("select distinct VAR_LBL from VEMU2K_VARSETTINGS"), "Incentives");
        clickCell(labels(window), 1, "VAR_LBL");
        for (const char* label : {"Books", "Bags", "Shoes"}) {
            // The labels are read back while the window is open and without a click on a save
            // button, so Return has to store the label as well as go on to the next row.
            type(window, label);
            press(window, "Return");
        }
        EXPECT_EQ(stored("select VAR_LBL from VEMU2K_VARSETTINGS where VAR_ID < 'INCNT4' order by VAR_ID"),
                  "Books Bags Shoes");
    });
}

TEST_F(VariablesTest, AnOwnCodeIsReplacedInTheYearAndLeavesItsList) {
    run("insert into VEMU2K_SCHCAT values (10, 'Ashram', 99, 1, null, 0)");
    // Three schools in 2009-10 and two of them in 2008-09 make five records with the code 10. They
    // are committed first because a rollback takes back everything since the last commit.
    for (const char* school : {"0100101", "0100102", "0100103"}) addSchoolYear(school, "School", "2009-10");
    for (const char* school : {"0100101", "0100102"}) addSchoolYear(school, "School", "2008-09");
    run("update VEMU2K_MASTER set SCHCAT = 10");
    tran_orcl.commit();
    // Gives year, code and number of records in one word: "2009-10:10x3" means that three records
    // of 2009-10 have the code 10.
    const QString byYear = "select AC_YEAR || ':' || SCHCAT || 'x' || count(*) from VEMU2K_MASTER "
                           "group by AC_YEAR, SCHCAT";

    inWindow("w_manage_masterentities", [=](Window& window) {
        answerOk();
        click(window, "cb_proceed");
        EXPECT_TRUE(lastBox().endsWith("Select an Value."));
        choose(window, "ddlb_item", "1 - School Category");
        choose(window, "ddlb_value", "10 - Ashram");
        screenshot(window, "own-codes");
        // The total covers both years, 3 + 2, although the replacement will go into the three
        // records of gyear alone.
        EXPECT_EQ(window.control<LineEdit>("sle_totrec")->text(), "5");

        // None, itself, one for reports, an unknown one, no number.
        for (const char* replacement : {"", "10", "0", "77", "x"}) {
            // Going by way of rb_upd9 brings the 9 back, so that a pass doesn't start with the
            // replacement typed in the one before.
            click(window, "rb_upd9");
            click(window, "rb_updvalue");
            press(window, "Delete"); // the 9 is marked
            type(window, replacement);
            answerOk();
            click(window, "cb_proceed");
            // *replacement is the first character and is zero just for the empty text. "0" is a
            // character like the others and gets the message about the code.
            EXPECT_TRUE(lastBox().endsWith(*replacement ? "has no other value with the code \"" +
                                                              QString(replacement) + "\"."
                                                        : QString("Select an Value.")))
                << lastBox().toStdString();
        }
        click(window, "rb_upd9");
        answer(Answer::No);
        click(window, "cb_proceed");
        EXPECT_TRUE(lastBox().endsWith("Other years than 2009-10 keep the code 10, which then has no name."));
        // Another copy of the program changes a school.
        run("update VEMU2K_MASTER set SCHCAT = 1 where SCHCODE = '0100103'");
        tran_orcl.commit();
        // The window still goes by the 5 it counted when the code was chosen, but 0100103 has left
        // and 4 remain. The Yes was given for another number, so nothing may be changed.
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_proceed");
        EXPECT_TRUE(lastBox().contains("Meanwhile the code stands in 4 records")) << lastBox().toStdString();
        EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where SCHCAT = 10"), "4");
        run("update VEMU2K_MASTER set SCHCAT = 10");
        tran_orcl.commit();
        // Choosing the code again makes the window count afresh, now that all five records are
        // back at 10.
        choose(window, "ddlb_value", "10 - Ashram");

        refuse("VEMU2K_SCHCAT", "delete");
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_proceed");
        EXPECT_TRUE(lastBox().endsWith("Update and Delete not done.\r\rdisk trouble"))
            << lastBox().toStdString();
        // The refused delete from the list must also undo the replacement in the records; the two
        // are done together or not at all.
        EXPECT_EQ(stored(byYear), "2008-09:10x2 2009-10:10x3");

        run("drop trigger refusal");
        // Another copy deletes the replacement while the question stands.
        EXPECT_FALSE(OwnCode(ownCodeLists()[0], 10, "Ashram").remove(5, "11"));
        EXPECT_EQ(stored(byYear), "2008-09:10x2 2009-10:10x3");
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_proceed");
        EXPECT_EQ(stored(byYear), "2008-09:10x2 2009-10:9x3");
        EXPECT_EQ(stored("select count(*) from VEMU2K_SCHCAT where SCHCAT_ID = 10"), "0");

        run("insert into VEMU2K_SCHCAT values (11, 'Unused', 99, 1, null, 0)");
        tran_orcl.commit();
        // The item is chosen again because 11 came into the list while the window was open.
        choose(window, "ddlb_item", "1 - School Category");
        choose(window, "ddlb_value", "11 - Unused");
        click(window, "rb_updvalue");
        fill(window, "sle_updvalue", "77"); // no school has the code, so its replacement doesn't matter
        run("update VEMU2K_SCHCAT set SCHCAT_DESC = 'Next' where SCHCAT_ID = 11"); // of another copy
        tran_orcl.commit();
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_proceed");
        EXPECT_TRUE(lastBox().contains("\"Unused\" is \"Next\" now")) << lastBox().toStdString();
        // After the message the window goes by the new name, so the same click succeeds without
        // another choice.
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_proceed");
        EXPECT_EQ(lastBox(), "Manage Master Entities: Delete Done.");
        EXPECT_EQ(stored("select count(*) from VEMU2K_SCHCAT where SCHCAT_ID = 11"), "0");
    });
}

TEST_F(VariablesTest, ADeletedMediumLeavesNoMediumInItsPlace) {
    run("insert into VEMU2K_MEDINSTR (MEDINSTR_ID, MEDINSTR_DESC) values (30, '30 - Tulu')");
    addSchoolYear("0100101", "School", "2009-10");
    // 30 stands in the first place and in the third, with another medium between them, to show
    // that the two places get different replacements and the 4 stays.
    run("update VEMU2K_MASTER set MEDINSTR1 = 30, MEDINSTR2 = 4, MEDINSTR3 = 30");
    tran_orcl.commit();
    inWindow("w_manage_masterentities", [](Window& window) {
        choose(window, "ddlb_item", "4 - Medium of Instruction");
        // An entry is made of the code, " - " and the description. This description begins with
        // "30 - " itself, so the number appears twice.
        choose(window, "ddlb_value", "30 - 30 - Tulu");
        answer(Answer::Yes);
        answerOk();
        click(window, "cb_proceed");
        // The question isn't the last box, so all of them are searched. It counts one record
        // although the code stands in two of its columns.
        EXPECT_TRUE(
            boxes().contains("Manage Master Entities: Are you sure to update Master Data (Total Records "
                             ": 1) with \"99 / 98\""));
    });
    // The first medium becomes 99 and a later one 98. The blank at the end belongs to MEDINSTR4,
    // which is still empty.
    EXPECT_EQ(stored("select MEDINSTR1, MEDINSTR2, MEDINSTR3, MEDINSTR4 from VEMU2K_MASTER"), "99 4 98 ");
}

TEST_F(VariablesTest, EachListChangesItsOwnColumns) {
    openDistrict();
    // codes gives the table of the list and its columns, as in VEMU2K_WATER with WATER_ID; table
    // and columns say where the code is used, sometimes under another name, as BNDRYWALL in
    // BOUNDWALL. Item 13 stands here twice because its codes are used in two columns. Item 4 has
    // the test above.
    const struct {
        const char *item, *codes, *table, *columns;
    } lists[] = {
        {"1 - School Category", "SCHCAT", "MASTER", "SCHCAT"},
        {"2 - School Management", "SCHMGT", "MASTER", "SCHMGT"},
        {"3 - Type of Residential School", "RESITYPE", "MASTER", "RESITYPE"},
        {"5 - Building Status", "BLDSTATUS", "MASTER", "BLDSTATUS"},
        {"6 - Boundarywall", "BNDRYWALL", "MASTER", "BOUNDWALL"},
        {"7 - Source of Drinking Water", "WATER", "MASTER", "WATER"},
        {"8 - Teachers Caste", "TCHCASTE", "TEACHER", "CASTE"},
        {"9 - Teachers Category", "TCHCAT", "TEACHER", "CATEGORY"},
        {"10 - Teachers Academic Qualification", "TCHAQUAL", "TEACHER", "QUALACAD"},
        {"11 - Teachers Professional Qualification", "TCHPQUAL", "TEACHER", "QUALPROF"},
        {"12 - Classes Taught by the Teacher", "TCHCLSTAUGHT", "TEACHER", "CLSTAUGHT"},
        {"13 - Subjects Taught by the Teacher", "TCHSUBTAUGHT", "TEACHER", "MAINTAUGHT"},
        {"13 - Subjects Taught by the Teacher", "TCHSUBTAUGHT", "TEACHER", "MAINTAUGHT1"},
    };
    // lists is taken by reference, so the script has to run before this test returns.
    inWindow("w_manage_masterentities", [&](Window& window) {
        for (const auto& list : lists) {
            const QString column = list.columns, where = " where SCHCODE = '0200101'";
            run(QString("insert into VEMU2K_%1 (%1_ID, %1_DESC) values (40, 'Own')").arg(list.codes));
            run(QString("update VEMU2K_%1 set ").arg(list.table) + column + " = 40" + where);
            tran_orcl.commit();
            choose(window, "ddlb_item", list.item);
            choose(window, "ddlb_value", "40 - Own");
            EXPECT_EQ(window.control<LineEdit>("sle_totrec")->text(),
                      list.table == QString("MASTER") ? "2" : "1")
                << list.item << ": school-years, but schools with such teachers";
            answer(Answer::Yes);
            answerOk();
            click(window, "cb_proceed");
            // The school has a row for each of two years and both were set to 40. The earlier year
            // keeps it and 2009-10 gets the 9.
            EXPECT_EQ(stored("select " + column + " from VEMU2K_" + list.table + where + " order by AC_YEAR"),
                      "40 9")
                << list.item;
        }
    });
}
