/*
 * Each test lets a window read rows, changes or locks those rows behind its back, and then makes
 * the window save, delete, move or open something. The foreign change comes from the fixture's
 * helpers, from plain SQL followed by a commit, or from an OtherWriter. Answers to message boxes
 * are queued before the action that raises them, in the order in which the boxes appear, so an
 * answer too many or too few shifts those after it. Afterwards the text of the last box and the
 * stored rows are compared. Many tests repeat the refused action, to show that the window has
 * taken in the new state and goes on.
 */
#include "current/globals.h"
#include "dcf/mediumrows.h"
#include "dcf/sectionrows.h"
#include "exchange/exchangedatabase.h"
#include "platform/ui/controls.h"
#include "schema/deleterows.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

/// Another copy of the program has worked on the same database since a window showed something.
class CopiesTest : public WindowTest {
protected:
    // The tests start from the same district. A test that needs a fresh one between its cases
    // calls openDistrict() again.
    CopiesTest() { openDistrict(); }

    // The commit is tried only after the deletion has succeeded. A failing ASSERT_TRUE leaves just
    // this helper, not the test that called it, so the test still runs on.
    static void deleteSchool(const char* code) {
        ASSERT_TRUE(deletePlace(Holds::School, code) && tran_orcl.commit());
    }
    /// Deletes the school and gives its code to a new one.
    static void replaceSchool(const char* code = "0100101") {
        // The code has to be free before the new school can take it. A window that has read the
        // former school then finds valid rows under the same code, and only the name tells the two
        // apart.
        deleteSchool(code);
        addSchool(code, "New School", "2009-10");
        ASSERT_TRUE(makeSchoolRows(code, "New School"));
        tran_orcl.commit();
    }
    /// Exchanges the two media of a school, with all that is counted by them.
    static void exchangeMedia(const char* code) {
        // Code and year are the key; readSchool() fills in the rest, among it the two media.
        School before{.code = code, .year = "2009-10"};
        ASSERT_TRUE(readSchool(before));
        School now = before;
        // The copy is exchanged just as the update below exchanges the row, because
        // moveCountsWithMedia() is given the state before and the state after.
        std::swap(now.media[0], now.media[1]);
        // The right-hand sides of an SQL update see the old row, so this is a true exchange
        // without a third place: 4 and 19 become 19 and 4.
        setSchool("MEDINSTR1 = MEDINSTR2, MEDINSTR2 = MEDINSTR1", code);
        ASSERT_TRUE(moveCountsWithMedia(before, now) && tran_orcl.commit());
    }
    // Makes updates fail with "disk trouble". The argument is the part of the trigger that names
    // its target: "on TABLE" refuses each update of a row there, "of COLUMN on TABLE" just those
    // that set this column. The trigger's name is fixed, so a database takes one such refusal at a
    // time.
    static void refuse(const char* change) {
        run(QString("create trigger refuse before update ") + change +
            " begin select raise(abort, 'disk trouble'); end");
    }
    // Removes the teachers of the school's current year and puts one with number 1 in their place.
    // A form that still shows a former number 1 now holds the key of somebody else.
    static void replaceTeacher(const char* name) {
        run("delete from VEMU2K_TEACHER where SCHCODE = '0100101' and AC_YEAR = '2009-10'");
        run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
            "values ('0100101', '2009-10', 1, ?, 1, 1, 1)",
            {name});
        tran_orcl.commit();
    }
    /// The last box names the place as it was read and as it is now.
    static void expectBoth(const char* before, const char* now) {
        // With "GPS Barsali" and "New School" this looks for: "GPS Barsali" is "New School" now.
        // It is searched for within the box, so the sentences around it may differ from window to
        // window.
        const QString both = QString("\"%1\" is \"%2\" now").arg(before, now);
        EXPECT_TRUE(lastBox().contains(both)) << lastBox().toStdString();
    }
};

// A plain read at the start of a unit of work must already shut out other writers. Otherwise
// another copy could change a row between the check of its name and the write that relies on it.
TEST_F(CopiesTest, AUnitOfWorkKeepsOthersFromWritingFromItsFirstLookOn) {
    UnitOfWork unit(tran_orcl);
    // Nothing is written here: the select alone has to keep the other writer out.
    found("select BLKNAME from VEMU2K_BLOCK");
    EXPECT_ANY_THROW(OtherWriter());
    unit.undo();
    // Undoing the unit gives the database free again, even though the object itself still exists.
    EXPECT_NO_THROW(OtherWriter());
}

TEST_F(CopiesTest, AnOpenFormWritesNothingIntoTheNextSchool) {
    // From here on the form holds the name GPS Barsali, against which later saves are checked.
    w_master& form = openForm();
    replaceSchool();
    enter(form, "EMAIL", "old@school");
    // Typed text brings a question first, whether this is still the same school. No leads to the
    // refusal, which takes the OK below.
    answer(Answer::No); // it isn't the same school
    answerOk();
    press(form, "Ctrl+N");
    expectBoth("GPS Barsali", "New School");
    EXPECT_TRUE(lastBox().contains("What was typed is dropped")) << lastBox().toStdString();
    EXPECT_EQ(form.dw_master->text(1, "SCHNAME"), "New School");
    // The form was read again after the refusal and nothing is typed now, so the same key goes
    // through without a box.
    press(form, "Ctrl+N");
    EXPECT_TRUE(form.windowTitle().contains("New School"));
    EXPECT_EQ(stored("select EMAIL from VEMU2K_MASTER where SCHCODE = '0100101'"), "");

    jump(form, 7); // a section without names
    enter(form, "C1_B", "40", 2);
    // The row is merely renamed this time. The form can't tell that from a new school under the
    // old code, so the answer No decides that the 40 is dropped.
    run("update VEMU2K_SCHOOL set SCHNAME = 'Third School' where SCHCODE = '0100101'");
    tran_orcl.commit();
    answer(Answer::No);
    answerOk();
    press(form, "Ctrl+N");
    expectBoth("New School", "Third School");
    press(form, "Ctrl+N");
    // The first Ctrl+N stayed in section 7 to tell its message; the second one moved on to 8.
    EXPECT_EQ(form.opt_no(), 8);
    EXPECT_EQ(stored("select sum(C1_B) from VEMU2K_ENROLMENT09 where SCHCODE = '0100101'"), "0");

    jump(form, 1); // a panchayat that was deleted while the form was open
    ASSERT_TRUE(deletePlace(Holds::Panchayat, "01001") && tran_orcl.commit());
    // The code was valid when the form was opened. Saving has to look it up again, or the school
    // would point to a panchayat that no longer exists.
    form.dw_master->setItem(1, "PNCHCD", "01001");
    answerOk();
    EXPECT_FALSE(form.saveSection());
    EXPECT_TRUE(lastBox().contains("Barsali\" was deleted")) << lastBox().toStdString();
    // The cursor is put into the column at fault, so that the user can correct it there.
    EXPECT_EQ(form.dw_master->currentColumn(), "PNCHCD");
    // A null value names no panchayat, so there is nothing to look up and the section can be
    // saved.
    form.dw_master->setItem(1, "PNCHCD", Value());
    EXPECT_TRUE(form.saveSection());

    ASSERT_TRUE(deletePlace(Holds::School, "0100101") && tran_orcl.commit());
    answerOk();
    // The function passed in would succeed. The false therefore comes from change() itself, which
    // finds the school gone.
    EXPECT_FALSE(form.change([] { return true; }));
}

/// Next in a section that is open while another copy changes the school, or while the database refuses. What
/// is told is true, with and without typed text, the section can be left, and nothing is stored elsewhere.
TEST_F(CopiesTest, EveryRefusalIsTrueAndEverySectionCanBeLeft) {
    constexpr const char* school = "0200101";
    const QString next = "Error in saving data : -1: ";
    // Builds the whole message for a name that differs, so that the cases can compare complete
    // texts and not just parts of them.
    const auto renamed = [&](const char* before, const char* now) {
        return next +
               QString("What was shown as \"%1\" is \"%2\" now: the name was changed, or the code was given "
                       "to another one. Nothing was changed. Please look again.")
                   .arg(before, now);
    };
    // The second text is appended to a message when typed text was lost because the form was read
    // again. It doesn't belong to refusals that leave the text in place.
    const QString isGone = next + "The school has no data of 2009-10. Somebody may have deleted them.",
                  dropped = "\r\rWhat was typed is dropped. You see what there is now.";
    // Refused keeps the section and the typed text as they are; ReadAgain replaces both by what is
    // stored now.
    enum { Refused, ReadAgain };
    // One row for each combination of section and event. The refusing triggers have alsoIdle
    // false: without typed text there is no update that they could stop, so no box is expected.
    const struct {
        int section;
        std::function<void()> happens;
        QString told;
        int then;          ///< whether what was typed stays, or the form shows what others have stored
        bool alsoIdle;     ///< told even if nothing was typed
        bool asks = false; ///< first, whether only the name is another one
    } cases[] = {
        {5, [&] { replaceSchool(school); }, renamed("GHSS Khedi", "New School"), ReadAgain, true, true},
        {9, [&] { replaceSchool(school); }, renamed("GHSS Khedi", "New School"), ReadAgain, true, true},
        {9, [&] { exchangeMedia(school); },
         next + "The school's media of instruction were changed meanwhile.", ReadAgain, false},
        {5, [] { OtherWriter().store("update VEMU2K_TEACHER set TCHNAME = 'Benu'"); },
         renamed("Anita Rao", "Benu"), ReadAgain, false, true},
        {5, [] { OtherWriter().store("delete from VEMU2K_TEACHER"); },
         next + "Meanwhile \"Anita Rao\" was deleted or got another code.", ReadAgain, false},
        {5, [&] { deleteSchool(school); }, isGone, Refused, true},
        {9, [&] { deleteSchool(school); }, isGone, Refused, true},
        {7, [] { refuse("on VEMU2K_ENRMEDINSTR"); }, "Single Medium School: disk trouble", Refused, false},
        {5, [] { refuse("of CHKBIT on VEMU2K_MASTER"); }, "Error in updating Check Bits Status: disk trouble",
         Refused, false},
        {9, [] { refuse("on VEMU2K_ENRMEDINSTR"); },
         next + "disk trouble\r\rError while updating data. Possible Reasons are:\r\r1. Some mandatory data "
                "items are not "
                "filled.\r\r2. Invalid value in some column.\r\r3. Inconsistent values in Date of birth and "
                "Year of "
                "joining columns.",
         Refused, false},
    };
    // The column that is typed into in each section. Its table is asked from the form later on.
    const QMap<int, const char*> columns{{5, "TCHCODE"}, {7, "C1_B"}, {9, "C1B"}};
    // Each case runs with typed text and without, as the two differ in the question, in the
    // message and in whether there is one at all.
    for (const auto& [section, happens, told, then, alsoIdle, asks] : cases)
        for (const bool isTyped : {true, false}) {
            SCOPED_TRACE(
                QString("section %1, typed %2: %3").arg(section).arg(isTyped).arg(told).toStdString());
            // The run before has replaced or deleted the school, or left a trigger behind, so each
            // run needs a new district.
            openDistrict();
            // Section 9 gets a second medium, so that there are two to exchange.
            if (section == 9) setSchool("MEDINSTR2 = 19");
            w_master& form = openForm("0200101 - GHSS Khedi");
            jump(form, section);
            if (isTyped) enter(form, columns[section], "41", section == 7 ? 2 : 1);
            // Table and column are noted while the section is still shown. After Ctrl+N the form
            // may be in another section with another table.
            const QString typed = form.dw_master->definition().table, column = columns[section];
            happens();

            // Boxes of earlier runs stay in the list, so only those after this position count.
            const auto before = boxes().size();
            // A question comes only if there is typed text to lose and the case is about a name. A
            // box of any kind needs typed text or a case that is told to idle users, too.
            const bool isTold = isTyped || alsoIdle, isAsked = isTyped && asks, isRead = then == ReadAgain;
            if (isAsked) answer(Answer::No);
            if (isTold) answerOk();
            press(form, "Ctrl+N");
            // The bool serves as an index: 1 skips the question, 0 takes the first box. For a
            // replaced school with typed text the boxes are question and message, so value(1) is
            // the message with the added sentence. If no box came, value() gives an empty string,
            // which is just what is expected when nothing is told.
            EXPECT_EQ(boxes().mid(before).value(isAsked), !isTold             ? QString()
                                                          : isTyped && isRead ? told + dropped
                                                                              : told);
            if (isTold && isRead) press(form, "Ctrl+N"); // it is told once
            // The form stays in its section only after a refusal that keeps the text. In the other
            // cases the first Ctrl+N has moved on, or the second one has after the rows were read
            // again.
            EXPECT_EQ(form.opt_no() == section, isTold && !isRead);
            // 41 is the typed text. It must not be found under any school, neither the old one nor
            // the new one.
            EXPECT_EQ(stored(QString("select count(*) from %1 where %2 = 41").arg(typed, column)), "0");
            // Closing a form with unsaved text asks whether to save. No is the way out when saving
            // can't succeed.
            if (isTyped && then == Refused) answer(Answer::No); // the text is still there
            clickCloseBox(form);
            EXPECT_FALSE(findWindow("w_master"));
        }
}

TEST_F(CopiesTest, WhatIsTypedWaitsForAnotherCopyThatWrites) {
    w_master& form = openForm();
    jump(form, 7);
    enter(form, "C1_B", "41", 2);
    // SQLite would otherwise wait longer for the lock; after 10 milliseconds it gives up and the
    // message can be tested quickly.
    run("pragma busy_timeout = 10");
    {
        // The writer holds the database until the end of this block.
        const OtherWriter writer;
        answerOk();
        press(form, "Ctrl+N");
        EXPECT_EQ(lastBox(), "Error in saving data : -1: Another program is using the database.");
        EXPECT_EQ(form.opt_no(), 7);
    }
    // Nothing is typed again. That 41 arrives shows that the refusal left the text in the form.
    press(form, "Ctrl+N");
    EXPECT_EQ(stored("select sum(C1_B) from VEMU2K_ENROLMENT09"), "41");
}

/// A refused save leaves its reason behind. It must not hide that the school is another one now.
TEST_F(CopiesTest, FiguresThatWereRefusedBeforeAreNotSavedForTheNextSchool) {
    w_master& form = openForm();
    jump(form, 7);
    enter(form, "C1_B", "40", 2);
    run("create trigger refusal before update on VEMU2K_ENROLMENT09 begin select raise(abort, 'disk "
        "trouble'); "
        "end");
    tran_orcl.commit();
    answerOk();
    press(form, "Ctrl+N");
    EXPECT_TRUE(lastBox().contains("disk trouble")) << lastBox().toStdString();
    // With the trigger gone the update itself would succeed, so from here on only the comparison
    // of the names can keep the 40 out of the new school.
    run("drop trigger refusal");
    replaceSchool();
    answer(Answer::No); // it isn't the same school
    answerOk();
    press(form, "Ctrl+N");
    expectBoth("GPS Barsali", "New School");
    press(form, "Ctrl+N");
    EXPECT_EQ(stored("select sum(C1_B) from VEMU2K_ENROLMENT09 where SCHCODE = '0100101'"), "0");
}

// Nothing is typed before the first refusal, so there is no question, just a message. Both ways to
// a new teacher's row are tried, moving on with Ctrl+N and the button cb_add.
TEST_F(CopiesTest, NoTeacherIsAddedToTheNextSchoolUnderTheFormerOnesName) {
    w_master& form = openForm();
    jump(form, 5);
    replaceSchool();
    answerOk();
    press(form, "Ctrl+N");
    expectBoth("GPS Barsali", "New School");
    EXPECT_TRUE(form.windowTitle().contains("New School")) << form.windowTitle().toStdString();
    EXPECT_NE(form.dw_master->text(1, "TCHNAME"), "Anita Rao");
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 6) << "it is told once";

    // The button has to be reached with a form that shows New School, so that the next renaming is
    // again unknown to it.
    setPosts(3, 0);
    jump(form, 5);
    run("update VEMU2K_SCHOOL set SCHNAME = 'Third School' where SCHCODE = '0100101'");
    tran_orcl.commit();
    answerOk();
    click(form, "cb_add");
    expectBoth("New School", "Third School");
    // The refusal came before a row was made: the school has no teacher at all.
    EXPECT_EQ(teachers(), "");
}

TEST_F(CopiesTest, ANewTeacherFollowsThoseOfAnotherCopy) {
    // Without any teacher stored, the one typed below would get number 1 if the number were fixed
    // when the section was opened.
    run("delete from VEMU2K_TEACHER");
    tran_orcl.commit();
    w_master& form = openForm();
    jump(form, 5);
    enter(form, "TCHNAME", "Asha");
    replaceTeacher("Benu");
    press(form, "Ctrl+N");
    // The number is settled when saving: Benu has taken 1 meanwhile, so Asha gets 2 and overwrites
    // nobody.
    EXPECT_EQ(teachers(), "1:Benu 2:Asha");
}

// The counterpart of the refusals: the answer Yes says that the place or person is the same, and
// then the text is stored under the new name.
TEST_F(CopiesTest, WhatIsTypedStaysWhenOnlyTheNameIsAnother) {
    w_master& form = openForm();
    // The member renamed holds the table and the name column as they stand in the update, between
    // "update" and the new value.
    const struct {
        int section;
        const char *column, *typed, *renamed, *table;
    } cases[] = {{3, "BLDPUCCA", "41", "VEMU2K_SCHOOL set SCHNAME", "VEMU2K_MASTER"},
                 {5, "TCHCODE", "A1", "VEMU2K_TEACHER set TCHNAME", "VEMU2K_TEACHER"},
                 {7, "C1_B", "42", "VEMU2K_SCHOOL set SCHNAME", "VEMU2K_ENROLMENT09"}};
    for (const auto& [section, column, typed, renamed, table] : cases) {
        jump(form, section);
        enter(form, column, typed, 1);
        // The name differs in each pass, so a form that has accepted the last one is surprised
        // again.
        const QString name = QString("Name %1").arg(section);
        run(QString("update ") + renamed + " = ? where SCHCODE = '0100101'", {name});
        tran_orcl.commit();
        answer(Answer::Yes);
        press(form, "Ctrl+N");
        EXPECT_TRUE(lastBox().contains("is called \"" + name + "\" now")) << lastBox().toStdString();
        EXPECT_EQ(form.opt_no(), section + 1);
        // A school can have several rows in these tables. The maximum finds the typed value among
        // the empty or zero ones.
        EXPECT_EQ(stored(QString("select max(%1) from %2 where SCHCODE = '0100101' and AC_YEAR = '2009-10'")
                             .arg(column, table)),
                  typed);
    }
}

TEST_F(CopiesTest, FiguresAreNotSavedUnderAnotherMedium) {
    tick({"StateDw", "EnrByMediumCaste"});
    setSchool("MEDINSTR2 = 19");
    run("update VEMU2K_DISTRICT set STNAME = 'Tamil Nadu'");
    tran_orcl.commit();
    w_master& form = openForm("0200101 - GHSS Khedi");
    jump(form, 14);
    // The button changes the grid within the same section, and with it the table that is saved, as
    // the next check shows.
    click(form, "cb_statedw");
    EXPECT_EQ(form.dw_master->definition().table, "VEMU2K_ENRBYSUBJECTGRP");
    enter(form, "C12GMED1", "7", 2);
    // 19 was the second medium and is now the first. The 7 typed for the first medium would be
    // counted for a different one, although school, row and column are the same.
    setSchool("MEDINSTR1 = 19, MEDINSTR2 = 4");
    answerOk();
    press(form, "Ctrl+N");
    EXPECT_TRUE(lastBox().contains("What was typed is dropped")) << lastBox().toStdString();
    EXPECT_EQ(stored("select sum(C12GMED1) from VEMU2K_ENRBYSUBJECTGRP"), "0");
    // The form knows the new order of the media now, so a figure for the first one is accepted.
    enter(form, "C12GMED1", "8", 2);
    press(form, "Ctrl+N");
    EXPECT_EQ(stored("select sum(C12GMED1) from VEMU2K_ENRBYSUBJECTGRP"), "8");
}

TEST_F(CopiesTest, ASchoolListNeitherOpensNorChangesNorDeletesTheNextSchool) {
    openWindow("w_schselection");
    Window& window = openedWindow("w_schselection");
    choose(window, "ddlb_blk", "01 - Amla");
    DataView& list = *window.control<DataView>("dw_schlst");
    replaceSchool();
    // Yes agrees to the deletion, and the two boxes after it just need an OK. The last of them
    // must name both schools.
    answer(Answer::Yes);
    answerOk();
    answerOk();
    window.trigger("ue_del_school");
    expectBoth("GPS Barsali", "New School");
    EXPECT_EQ(stored("select SCHNAME from VEMU2K_SCHOOL where SCHCODE = '0100101'"), "New School");
    EXPECT_EQ(list.text(1, "vemu2k_school_schname"), "New School");

    run("update VEMU2K_SCHOOL set SCHNAME = 'Third School' where SCHCODE = '0100101'");
    tran_orcl.commit();
    list.setItem(1, "vemu2k_master_schcat", 3);
    answerOk();
    // Leaving a changed row saves it, so this step brings the refusal without any button.
    list.setCurrentRow(2);
    expectBoth("New School", "Third School");
    EXPECT_TRUE(lastBox().contains("information for 0100101 (Third School)")) << lastBox().toStdString();
    // 9 is the new school's own category; the 3 chosen for the school before hasn't reached it.
    EXPECT_EQ(stored("select SCHCAT from VEMU2K_MASTER where SCHCODE = '0100101'"), "9");

    list.setItem(1, "vemu2k_master_clcode", "010001"); // this cluster was deleted while the list was open
    ASSERT_TRUE(deletePlace(Holds::Cluster, "010001") && tran_orcl.commit());
    answerOk();
    list.setCurrentRow(1);
    EXPECT_TRUE(lastBox().contains("\"Amla North\" was deleted")) << lastBox().toStdString();
    list.setItem(1, "vemu2k_master_clcode", Value());
    list.setCurrentRow(2);
    // The row has now been saved without a cluster. Its category is still 9, so the 3 that was
    // refused earlier wasn't kept and stored along with it.
    EXPECT_EQ(stored("select SCHCAT from VEMU2K_MASTER where SCHCODE = '0100101'"), "9");

    list.setCurrentRow(1);
    run("update VEMU2K_SCHOOL set SCHNAME = 'Fourth School' where SCHCODE = '0100101'");
    tran_orcl.commit();
    answerOk();
    window.trigger("ue_dataentry");
    expectBoth("Third School", "Fourth School");
    EXPECT_FALSE(findWindow("w_master"));
    // The refusal has brought the new name into the list, so the second try opens the form, and
    // under the new name.
    window.trigger("ue_dataentry");
    EXPECT_EQ(openedWindow("w_master").parameter().text(), "0100101 - Fourth School");
    openedWindow("w_master").close();
    settle();

    // The school itself remains and loses just the data of this year, so its name can't reveal the
    // change.
    ASSERT_TRUE(deleteSchoolYear("0100101", "2009-10") && tran_orcl.commit());
    answerOk();
    window.trigger("ue_dataentry");
    EXPECT_TRUE(lastBox().contains("Fourth School has no data of 2009-10")) << lastBox().toStdString();
    // The attempt to open the form must not create the missing row.
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where SCHCODE = '0100101'"), "0");
}

TEST_F(CopiesTest, ASchoolListKnowsThatASchoolWasMoved) {
    openWindow("w_schselection");
    Window& window = openedWindow("w_schselection");
    choose(window, "ddlb_blk", "02 - Betul");
    // The school keeps its name and gets another code, so both tables have to follow.
    for (const char* table : {"VEMU2K_SCHOOL", "VEMU2K_MASTER"})
        run(QString("update ") + table + " set SCHCODE = '0200105' where SCHCODE = '0200101'");
    tran_orcl.commit();
    DataView& list = *window.control<DataView>("dw_schlst");
    list.setItem(1, "vemu2k_master_schcat", 3);
    answerOk();
    // Choosing another block first saves the changed row. That is refused, and the list stays with
    // the block it had.
    choose(window, "ddlb_blk", "01 - Amla");
    EXPECT_TRUE(
        lastBox().contains("for 0200101 (GHSS Khedi)\r\rMeanwhile \"GHSS Khedi\" was deleted or got another"))
        << lastBox().toStdString();
    answer(Answer::Yes);
    answerOk();
    window.trigger("ue_del_school");
    EXPECT_TRUE(lastBox().contains("no data of 2009-10 under the code 0200101")) << lastBox().toStdString();
    // The school's two rows under its new code have survived the deletion that was meant for the
    // old code.
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where SCHCODE = '0200105'"), "2");
    EXPECT_EQ(list.text(1, "schcode"), "0200105");
    // With no change pending any more, the same choice now goes through.
    choose(window, "ddlb_blk", "01 - Amla");
    EXPECT_EQ(list.text(1, "schcode"), "0100101");
}

TEST_F(CopiesTest, TheNextTeacherIsNeitherChangedNorDeletedNorMoved) {
    run("update VEMU2K_MASTER set TCHPOSN = 1");
    tran_orcl.commit();
    w_master& form = openForm();
    jump(form, 5);
    // Leaves out one other school and Anita Rao, so that the teacher put in by replaceTeacher() is
    // what remains. The blank at the end of "0100101 Benu " is followed by an empty TCHCODE.
    const auto teacher = [] {
        return stored("select SCHCODE, TCHNAME, TCHCODE from VEMU2K_TEACHER where SCHCODE <> '0100102' "
                      "and AC_YEAR = '2009-10' and TCHNAME <> 'Anita Rao'");
    };
    replaceTeacher("Benu");
    enter(form, "TCHCODE", "A1");
    answer(Answer::No);
    answerOk();
    press(form, "Ctrl+N");
    expectBoth("Anita Rao", "Benu");
    EXPECT_EQ(teacher(), "0100101 Benu ");
    // True as there is nothing left to save; the line after it proves that A1 wasn't kept for
    // later.
    EXPECT_TRUE(form.saveSection());
    EXPECT_EQ(teacher(), "0100101 Benu ") << "what was typed for the one before is dropped";
    form.readAgain();

    replaceTeacher("Chitra");
    // Yes agrees to the deletion, and only then comes the question whether it is the same teacher.
    answer(Answer::Yes);
    answer(Answer::No); // it isn't the same teacher
    answerOk();
    click(form, "cb_del");
    expectBoth("Benu", "Chitra");
    EXPECT_EQ(teacher(), "0100101 Chitra ");
    replaceTeacher("Chitra Devi");
    answer(Answer::Yes);
    answer(Answer::Yes); // only her name was corrected
    click(form, "cb_del");
    EXPECT_EQ(teacher(), "");
    replaceTeacher("Chitra");
    form.readAgain();

    click(form, "cbx_transfertch");
    Window& transfer = openedWindow("w_schlist4tch");
    choose(transfer, "ddlb_blk", "02 - Betul");
    replaceTeacher("Devi");
    answer(Answer::Yes);
    answerOk(); // the box tells that the teacher's number is taken there
    answerOk();
    click(transfer, "cb_transfer");
    expectBoth("Chitra", "Devi");
    EXPECT_EQ(teacher(), "0100101 Devi ");
    // Now it is the receiving school that differs from what the window shows. A transfer has to
    // check both ends.
    run("update VEMU2K_SCHOOL set SCHNAME = 'Next School' where SCHCODE = '0200101'");
    tran_orcl.commit();
    answer(Answer::Yes);
    answerOk();
    answerOk();
    click(transfer, "cb_transfer");
    expectBoth("GHSS Khedi", "Next School");
    EXPECT_EQ(teacher(), "0100101 Devi ");
    // The same answers as before, but the window has read the new name of the school, and Devi is
    // moved.
    answer(Answer::Yes);
    answerOk();
    answerOk();
    click(transfer, "cb_transfer");
    EXPECT_EQ(teacher(), "0200101 Devi ");
}

TEST_F(CopiesTest, AListOfPlacesNeitherRenamesNorDeletesTheNextOne) {
    openWindow("w_initial", 3);
    Window& window = openedWindow("w_initial");
    choose(window, "ddlb_1", "Chicholi - 03");
    type(window, "First");
    press(window, "Return");
    DataView& list = *window.control<DataView>("dw_initial");
    run("update VEMU2K_VILLAGE set VILNAME = 'Second' where VILCODE = '03001'");
    tran_orcl.commit();
    // The deletion works on the current row, so that is set first.
    list.setCurrentRow(1);
    answer(Answer::Yes);
    answerOk();
    window.trigger("ue_delinit");
    expectBoth("First", "Second");
    EXPECT_EQ(list.text(1, "VILNAME"), "Second");

    list.setItem(1, "VILNAME", "Typed"); // the next village is too young for this list
    // The later year would take the village out of this list. Still, the row that was refused is
    // shown with its new name, or the user couldn't see what the message is about.
    run("update VEMU2K_VILLAGE set VILNAME = 'Third', INITYEAR = '2010-11' where VILCODE = '03001'");
    tran_orcl.commit();
    answerOk();
    window.trigger("ue_save");
    expectBoth("Second", "Third");
    // The dropped name must not be left pending, or the next save would write it over the new one.
    EXPECT_FALSE(list.hasChanges());
    EXPECT_EQ(list.text(1, "VILCODE") + list.text(1, "VILNAME"), "03001Third");
    answer(Answer::Yes);
    window.trigger("ue_delinit");
    EXPECT_EQ(stored("select VILNAME from VEMU2K_VILLAGE where VILCODE = '03001'"), "");
}

/// Each refusal is told for itself: the row of the one before has nothing to do with it.
TEST_F(CopiesTest, ARefusedNewVillageTakesNoOtherOutOfTheList) {
    // With this on, codes are given by the program: the new village below gets 01004, the next
    // after 01003.
    autocodeon = true;
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) values "
        "('01002', 'Second', '2008-09', '01', '002'), ('01003', 'Third', '2008-09', '01', '003')");
    tran_orcl.commit();
    openWindow("w_initial", 3);
    Window& window = openedWindow("w_initial");
    choose(window, "ddlb_1", "Amla - 01");
    DataView& list = *window.control<DataView>("dw_initial");
    list.setItem(2, "VILNAME", "Typed");
    run("delete from VEMU2K_VILLAGE where VILCODE = '01002'");
    tran_orcl.commit();
    answerOk();
    window.trigger("ue_save");
    EXPECT_TRUE(lastBox().contains("Row 2: Meanwhile \"Second\" was deleted")) << lastBox().toStdString();
    // Second has left the list and Third has moved up to row 2. That row number now belongs to a
    // village which no refusal concerns.
    EXPECT_EQ(list.text(2, "VILNAME"), "Third");

    list.setCurrentRow(list.rowCount());
    type(window, "New");
    run("pragma busy_timeout = 10");
    {
        const OtherWriter writer;
        answerOk();
        press(window, "Return");
        // This refusal is about the database as a whole. A row number left from the refusal before
        // would blame, and take out, row 2.
        EXPECT_FALSE(lastBox().contains("Row")) << lastBox().toStdString();
        EXPECT_EQ(list.text(2, "VILNAME"), "Third");
    }
    press(window, "Return");
    EXPECT_EQ(stored("select VILNAME from VEMU2K_VILLAGE where VILCODE = '01004'"), "New");
}

TEST_F(CopiesTest, ANewSchoolAsksWhoseVillageItIs) {
    autocodeon = true;
    openWindow("w_initial", 4);
    Window& window = openedWindow("w_initial");
    choose(window, "ddlb_1", "Amla - 01");
    choose(window, "ddlb_village", "Barsali - 01001");
    run("update VEMU2K_VILLAGE set VILNAME = 'Other' where VILCODE = '01001'");
    tran_orcl.commit();
    type(window, "Third");
    answerOk();
    press(window, "Return");
    expectBoth("Barsali", "Other");
    // Still the three schools of the district; the first Return has added none.
    EXPECT_EQ(stored("select count(*) from VEMU2K_SCHOOL"), "3");
    // The typed name is still there and the village's new name is known, so pressing again is
    // enough.
    press(window, "Return");
    EXPECT_EQ(stored("select SCHNAME from VEMU2K_SCHOOL where SCHCODE = '0100103'"), "Third");
}

TEST_F(CopiesTest, AVillageThatIsGoneGetsNoCentres) {
    // These steps are handed over first and run when the window opened at the end of the test is
    // there.
    inNextWindow([](Window& window) {
        choose(window, "ddlb_blk", "01 - Amla");
        choose(window, "ddlb_village", "01001 - Barsali");
        auto* centres = window.control<DataView>("dw_vilnfe");
        {
            const OtherWriter other; // whoever only looks doesn't have to wait
            choose(window, "ddlb_village", "01001 - Barsali");
            EXPECT_EQ(centres->rowCount(), 2);
        }
        run("update VEMU2K_VILNFE set CNTR_TYPE = 3"); // the number was given to the next centre
        tran_orcl.commit();
        centres->setItem(1, "ENROL_B", 20);
        answerOk();
        click(window, "cb_save");
        // A centre has no name, so its type stands in for one: it was read as 9 and is 3 now.
        expectBoth("9", "3");
        // One distinct value for all centres means that the 20 is in none of them.
        EXPECT_EQ(stored("select distinct ENROL_B from VEMU2K_VILNFE"), "0");
        click(window, "cb_save");
        window.control<DataView>("dw_vilhhld")->setItem(1, "CHREC_PR", 30);
        run("update VEMU2K_VILLAGE set VILNAME = 'Other' where VILCODE = '01001'");
        tran_orcl.commit();
        answer(Answer::No); // it isn't the same village
        answerOk();
        click(window, "cb_save");
        expectBoth("Barsali", "Other");
        // The choice list has to show the new name, too, or it would contradict the data below it.
        EXPECT_EQ(window.control<DropDownList>("ddlb_village")->text(), "01001 - Other");
        click(window, "cb_save");
        EXPECT_EQ(stored("select CHREC_PR from VEMU2K_VILHHLD where VILCODE = '01001'"), "0");
        window.control<DataView>("dw_vilhhld")->setItem(1, "CHREC_PR", 31);
        run("update VEMU2K_VILLAGE set VILNAME = 'Other Name' where VILCODE = '01001'");
        tran_orcl.commit();
        answer(Answer::Yes); // only its name has changed
        click(window, "cb_save");
        EXPECT_EQ(stored("select CHREC_PR from VEMU2K_VILHHLD where VILCODE = '01001'"), "31");
        // Both kinds of pending work are made ready, a changed centre and an inserted one. Neither
        // may be stored for a village that is deleted in the next step.
        centres->setItem(centres->rowCount(), "CNTR_TYPE", 1);
        centres->setItem(centres->insertRow(), "SL_NO", 7);
        ASSERT_TRUE(deletePlace(Holds::Village, "01001") && tran_orcl.commit());
        answerOk();
        click(window, "cb_save");
        EXPECT_TRUE(lastBox().contains("01001 was deleted")) << lastBox().toStdString();
        answer(Answer::No);
        clickCloseBox(window);
    });
    openWindow("w_village_master");
    // Checked after the window has closed, so that a late save while closing would be noticed as
    // well.
    EXPECT_EQ(stored("select count(*) from VEMU2K_VILNFE where VILCODE = '01001'"), "0");
}

TEST_F(CopiesTest, ChildrenOfABlockAreNotSavedForTheNext) {
    inNextWindow([](Window& window) {
        auto* grid = window.control<DataView>("dw_popul");
        grid->setCurrentRow(1);
        type(window, "12");
        run("update VEMU2K_BLOCK set BLKNAME = 'Other' where BLKCD = '01'");
        tran_orcl.commit();
        answer(Answer::No); // it isn't the same block
        answerOk();
        click(window, "cb_go");
        expectBoth("Amla", "Other");
        EXPECT_TRUE(lastBox().contains("What was typed is dropped")) << lastBox().toStdString();
        click(window, "cb_go");
        EXPECT_EQ(stored("select sum(GEN610B) from VEMU2K_POPULATION"), "0");
        // Row 1 is block 01, now read under its new name; the 12 typed before is gone.
        grid->setItem(1, "gen610b", 13);
        run("update VEMU2K_BLOCK set BLKNAME = 'Other Name' where BLKCD = '01'");
        tran_orcl.commit();
        answer(Answer::Yes); // only its name has changed
        click(window, "cb_go");
        EXPECT_EQ(stored("select sum(GEN610B) from VEMU2K_POPULATION"), "13");
        for (const int row : {2, 3}) grid->setItem(row, "gen610b", 5);
        run("delete from VEMU2K_POPULATION where BVHCODE = '02'");
        tran_orcl.commit();
        answerOk();
        click(window, "cb_go");
        EXPECT_EQ(grid->key(2)[0].text(), "03") << "the row that is gone leaves the grid";
        click(window, "cb_go");
        // 18 is the 13 of the first block and the 5 of block 03. The 5 for block 02 went with its
        // row, while the one for 03 stayed typed through the refusal.
        EXPECT_EQ(stored("select sum(GEN610B) from VEMU2K_POPULATION"), "18");
        choose(window, "ddlb_group", "1 - Individual Age");
        choose(window, "ddlb_level", "1 - Block");
        choose(window, "ddlb_blk", "01 - Amla");
        for (const int row : {1, 2}) grid->setItem(row, "GENB", 7);
        run("update VEMU2K_BLOCK set BLKNAME = 'Last Name' where BLKCD = '01'");
        tran_orcl.commit();
        answer(Answer::Yes); // one question for both rows
        click(window, "cb_go");
        // Two rows with 7 each: the single Yes counted for both.
        EXPECT_EQ(stored("select sum(GENB) from VEMU2K_POPDROPBYAGE"), "14");
        // Both rows belong to the same block, so a single No has to drop both of them.
        for (const int row : {1, 2}) grid->setItem(row, "GENB", 8);
        run("update VEMU2K_BLOCK set BLKNAME = 'Next Block' where BLKCD = '01'");
        tran_orcl.commit();
        answer(Answer::No); // and one refusal
        answerOk();
        click(window, "cb_go");
        expectBoth("Last Name", "Next Block");
        EXPECT_FALSE(grid->hasChanges());
        clickCloseBox(window);
    });
    openWindow("w_popul", 1);
}

TEST_F(CopiesTest, AMergeOfExchangedDataBringsNoSchoolBack) {
    EXPECT_EQ(createExchangeDatabase(), "");
    // Runs the exchange window for one block. The function look is called after OK and before
    // Cancel, while the window still shows its result.
    const auto exchange = [](int direction, const std::function<void(Window&)>& look) {
        inNextWindow([=](Window& dialog) {
            choose(dialog, "ddlb_blk", "Amla");
            click(dialog, "cb_ok");
            look(dialog);
            click(dialog, "cb_cancel");
        });
        openWindow("w_dem_data", direction);
    };
    answer(Answer::Yes);
    inNextWindow([](Window& dialog) {
        choose(dialog, "ddlb_blk", "Amla");
        click(dialog, "cb_ok");
        click(dialog, "cb_cancel");
    });
    openWindow("w_xport1", 1);
    answer(Answer::Yes);
    answerOk();
    // The data are handed over while school 0100102 still exists, so the exchange database keeps
    // it after it is deleted here.
    exchange(1, [](Window&) {});
    ASSERT_TRUE(deletePlace(Holds::School, "0100102") && tran_orcl.commit());
    testAnswers().fail = [](const QString&) { answer(Answer::Yes); }; // there is a box for every step
    // Direction 2 brings the data back. The figure checked here shows that the merge really did
    // work and didn't just stop early.
    exchange(2, [](Window& dialog) { EXPECT_GT(dialog.control<Label>("st_error")->text().toInt(), 100); });
    EXPECT_TRUE(boxes().join('\n').contains("Nobody has the code 0100102 here"));
    // No column of any table may hold the deleted code, not even one that the merge fills in
    // passing.
    EXPECT_EQ(columnsWith("0100102"), QStringList());
    // The school that was not deleted still has its two rows: the merge neither lost nor doubled
    // them.
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where SCHCODE = '0100101'"), "2");
}
