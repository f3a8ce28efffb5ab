/*
 * Plays a clerk's work on the teachers' section and compares what the form shows with what the
 * database holds. Each test opens the district, sets the number of posts where it matters, opens
 * the form and jumps to section 5. Answers are queued before the click or key that brings up their
 * box. Checks with stored() or teachers() see committed rows only, so they also tell when
 * something was saved. Ctrl+N serves to save and go on to the next section.
 */
#include "platform/system/settings.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QApplication>

/// Section 5: the teachers of school 0100101, which begins with one.
class TeachersTest : public WindowTest {
protected:
    // The base class has already set the folder and the answers by now, and the database goes into
    // that folder.
    TeachersTest() { openDistrict(); }
};

TEST_F(TeachersTest, TeachersAreAddedUpToThePostsOfTheirOwnSchool) {
    // These five regular posts and the two para posts typed in section 2 make the seven lines
    // expected below.
    setPosts(5, 0, "0200101");
    settings().write(settingsGroup, {{"EntryUpto", "3"}});
    w_master& other = openForm("0200101 - GHSS Khedi");
    jump(other, 2);
    enter(other, "PARAPOSN_HSEC", "2");
    jump(other, 5);
    EXPECT_EQ(other.dw_master->rowCount(), 7); // one line for each post of all stages
    other.close();
    settle();

    // Two posts and one teacher: the first click on cb_add fills the last post, and the second is
    // refused.
    setPosts(2, 0);
    w_master& form = openForm();
    jump(form, 5);
    EXPECT_EQ(form.control<Label>("st_regu")->text(), " Regular Teachers : 2");
    EXPECT_EQ(form.control<Label>("st_para")->text(), " Para Teachers : 0");
    enter(form, "TCHNAME", "Asha Rao");
    click(form, "cb_add");
    // teachers() reads committed rows, so adding has stored both the typed name and the new line
    // with its placeholder.
    EXPECT_EQ(teachers(), "1:Asha Rao 2:Type Tch Name Here");
    EXPECT_EQ(form.dw_master->currentRow(), 2);
    answerOk();
    click(form, "cb_add");
    EXPECT_EQ(lastBox(), "Add Teacher: Maximum limit of teachers specified on Page 1 of DCF reached.");
    press(form, "Up"); // the keys go to the teachers again, not to the button
    EXPECT_EQ(form.dw_master->currentRow(), 1);
    press(form, "Down");

    // Deleting a teacher keeps what is typed about others, also when it fails.
    enter(form, "TCHNAME", "Benu");
    // The name just typed belongs to row 2 and isn't stored yet, while row 1 is to be deleted.
    form.dw_master->setCurrentRow(1);
    // Makes SQLite refuse the delete with a known text, which has to turn up in the box.
    run("create trigger refuse before delete on VEMU2K_TEACHER begin select raise(abort, 'The disk is "
        "full.'); end");
    answer(Answer::No);
    click(form, "cb_del");
    EXPECT_EQ(form.dw_master->rowCount(), 2);
    // Two boxes come from one click: the question takes the Yes, and the notice of the failure
    // takes the OK.
    answer(Answer::Yes);
    answerOk();
    click(form, "cb_del");
    EXPECT_TRUE(lastBox().contains(": The disk is full."));
    EXPECT_EQ(form.dw_master->rowCount(), 2);
    run("drop trigger refuse");
    answer(Answer::Yes);
    click(form, "cb_del");
    // The deletion is stored by itself. The name "Benu" is still only in the form, and reaches the
    // database with the Ctrl+N below.
    EXPECT_EQ(teachers(), "2:Type Tch Name Here");
    press(form, "Ctrl+N");
    EXPECT_EQ(teachers(), "2:Benu");
    jump(form, 5);
    click(form, "cb_add");
    // Numbers aren't closed up after a deletion: number 1 is free, yet the new teacher gets 3.
    EXPECT_EQ(teachers(), "2:Benu 3:Type Tch Name Here");
    answer(Answer::Yes);
    click(form, "cb_del");

    // Without any teacher the section offers a blank line, which nobody has to fill in.
    jump(form, 5);
    answer(Answer::Yes);
    click(form, "cb_del");
    EXPECT_EQ(teachers(), "");
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 6);
    form.trigger("ue_previous");
    // The line is back with its placeholder, although going on has stored nothing of it.
    EXPECT_EQ(form.dw_master->text(1, "TCHNAME"), "Type Tch Name Here");
    click(form, "cbx_transfertch");
    EXPECT_FALSE(findWindow("w_schlist4tch")); // there is no teacher to transfer
    click(form, "cbx_transfertch");
    enter(form, "TCHNAME", "Chand");
    answer(Answer::Yes);
    click(form, "cb_del"); // this teacher was never stored
    EXPECT_EQ(form.dw_master->rowCount(), 0);
    press(form, "Ctrl+N");
    EXPECT_EQ(teachers(), "");
    form.trigger("ue_previous");
    enter(form, "TCHNAME", "Devi");
    press(form, "Ctrl+N");
    const QString ofSchool = " from VEMU2K_TEACHER where SCHCODE = '0100101' and AC_YEAR = '2009-10'";
    // Number 1, the name, the code "Tch Code", then 6 and 9. Only the name was typed, so the other
    // values are those that the blank line came with.
    EXPECT_EQ(stored("select SLNO, TCHNAME, TCHCODE, QUALPROF, SEX" + ofSchool), "1 Devi Tch Code 6 9");
    run("delete" + ofSchool);
    // With neither posts nor teachers left, going back passes over section 5 and ends in 4.
    setPosts(0, 0);
    form.trigger("ue_previous");
    EXPECT_EQ(form.opt_no(), 4);
}

TEST_F(TeachersTest, ANewTeacherIsFoundWhateverTheSortAndTheFilter) {
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
        "values ('0100101', '2009-10', 2, 'Benu', 1, 1, 1)");
    // Leaves room for exactly one more than the two teachers who are there.
    setPosts(3, 0);
    w_master& form = openForm();
    jump(form, 5);
    DataView& list = *form.dw_master;
    list.sort({{.column = "TCHNAME", .descending = true}});
    list.filter([](const RowRef& row) { return row["TCHNAME"].text() == "Benu"; });
    click(form, "cb_add");
    // The filter lets only Benu through, so three rows mean that adding has lifted it.
    EXPECT_EQ(list.rowCount(), 3);
    EXPECT_EQ(list.text(list.currentRow(), "SLNO"), "3");
    enter(form, "TCHNAME", "Chand");
    press(form, "Ctrl+N");
    EXPECT_EQ(teachers(), "1:Anita Rao 2:Benu 3:Chand");

    // The cursor stays with its teacher while others go.
    jump(form, 5);
    list.setCurrentRow(2);
    // Goes past the form, which learns of it only by readAgain().
    run("delete from VEMU2K_TEACHER where TCHNAME = 'Anita Rao'");
    form.readAgain();
    EXPECT_EQ(list.text(list.currentRow(), "TCHNAME"), "Benu");

    // When a filter hides all teachers, no line for a new one is offered either.
    list.filter([](const RowRef&) { return false; });
    form.readAgain();
    EXPECT_EQ(list.rowCount(), 0);
    // Having no line to show doesn't keep the clerk in the section.
    press(form, "Ctrl+N");
    EXPECT_EQ(form.opt_no(), 6);
}

TEST_F(TeachersTest, NobodyJoinsBeforeHeIsBorn) {
    w_master& form = openForm();
    jump(form, 5);
    enter(form, "DOB", "05031980");
    enter(form, "YOJ", "1979");
    answerOk();
    // Stays in the section and moves the cursor to the year that has to be corrected.
    press(form, "Ctrl+N");
    EXPECT_TRUE(lastBox().contains("Anita Rao was born in 1980 and can't have joined in 1979."));
    EXPECT_EQ(form.dw_master->currentColumn(), "YOJ");
    answerOk();
    form.trigger("ue_filter"); // a filter asks first: hidden, the wrong teacher would be stored
    // One box from Ctrl+N and one from the filter, which makes the same check before it does
    // anything.
    EXPECT_EQ(boxes().size(), 2);
    // The cursor is still in YOJ, so typing alone replaces 1979.
    type(form, "2001");
    press(form, "Ctrl+N");
    EXPECT_EQ(stored("select YOJ from VEMU2K_TEACHER where SCHCODE = '0100101' and AC_YEAR = '2009-10'"),
              "2001");
}

TEST_F(TeachersTest, ATransferredTeacherTakesAlongWhatWasTyped) {
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
        "values ('0100101', '2009-10', 2, 'Benu Das', 1, 1, 9)");
    // Both posts are taken, which matters for the attempt to add a teacher after the transfer.
    setPosts(2, 0);
    w_master& form = openForm();
    jump(form, 5);
    form.dw_master->setCurrentRow(2);
    enter(form, "CATEGORY", "3");
    click(form, "cbx_transfertch");
    Window& transfer = openedWindow("w_schlist4tch");
    EXPECT_EQ(transfer.control<Label>("st_slno")->text(), "2");
    choose(transfer, "ddlb_blk", "02 - Betul");
    fillCell(*transfer.control<DataView>("dw_schlst"), 1, "vemu2k_master_schcat", "2");
    // Typed while the list is already open. Like the category before it, the name is unsaved when
    // the transfer starts.
    enter(form, "TCHNAME", "Benu Sen");
    // Names no school, so that it finds the teacher before and after the move. Number 2 is his
    // alone: the other school has only a number 1, and he comes after it.
    const QString answers = "select TCHNAME, T.CATEGORY, M.SCHCAT from VEMU2K_TEACHER as T "
                            "join VEMU2K_MASTER as M using (SCHCODE, AC_YEAR) where SLNO = 2";
    answer(Answer::No);
    click(transfer, "cb_transfer");
    EXPECT_TRUE(lastBox().contains("Transfer Teacher \"Benu Sen\""));
    EXPECT_EQ(stored(answers), "Benu Das 9 1") << "No stores nothing";
    const QString there =
        "select SCHCAT from VEMU2K_MASTER where SCHCODE = '0200101' and AC_YEAR = '2009-10'";
    EXPECT_NE(stored(there), "2") << "nor in the other school";
    answer(Answer::Yes);
    answerOk();
    click(transfer, "cb_transfer");
    // The name and category 3 were typed in the form, and the 2 in the row of the other school.
    EXPECT_EQ(stored(answers), "Benu Sen 3 2");
    EXPECT_EQ(form.dw_master->rowCount(), 1);
    // The list now shows the number of the teacher who is left in the form.
    EXPECT_EQ(transfer.control<Label>("st_slno")->text(), "1");
    // Two posts were set and one teacher is left, so the limit is reached only because a post went
    // with the transferred one.
    answerOk();
    click(form, "cb_add");
    EXPECT_EQ(lastBox(), "Add Teacher: Maximum limit of teachers specified on Page 1 of DCF reached.");

    // Choosing a closed school in that list doesn't close the form's own school.
    choose(transfer, "ddlb_blk", "01 - Amla");
    transfer.control<DataView>("dw_schlst")->setCurrentRow(2);
    enter(form, "TCHNAME", "Asha Rao");
    press(form, "Ctrl+N");
    EXPECT_EQ(teachers(), "1:Asha Rao");

    // A save doesn't open the list again after it was closed.
    jump(form, 5);
    transfer.close();
    enter(form, "TCHNAME", "Asha Das");
    press(form, "Ctrl+N");
    EXPECT_EQ(teachers(), "1:Asha Das");
    EXPECT_FALSE(findWindow("w_schlist4tch"));
}

/// The clerk has closed the list without a transfer, but the box is still ticked.
TEST_F(TeachersTest, AListThatTheNextTeacherOpensStandsBelowTheTeachers) {
    // With number 1 of the district this makes thirty lines, so that row 20 stands well down in
    // the section.
    for (int number = 2; number <= 30; number++)
        run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
            "values ('0100101', '2009-10', ?1, 'Teacher ' || ?1, 1, 1, 1)",
            {number});
    w_master& form = openForm();
    jump(form, 5);
    DataView& list = *form.dw_master;
    const int height = list.height();
    click(form, "cbx_transfertch");
    // Ticking the box opens the list without changing the height of the teachers. The same height
    // has to be back at the end, when the list is closed again.
    EXPECT_EQ(list.height(), height);
    openedWindow("w_schlist4tch").close();
    clickCell(list, 20, "TCHNAME");
    Window* transfer = findWindow("w_schlist4tch");
    ASSERT_TRUE(transfer);
    // The list opens beside the form and must not take the keys away from it.
    EXPECT_EQ(QApplication::activeWindow(), &form);
    const QRect cell = list.cellRect(20, "TCHNAME");
    // The lower edge of the cell is mapped to the screen, because the geometry of a window is
    // given in screen coordinates.
    EXPECT_LT(list.viewport()->mapToGlobal(cell.bottomLeft()).y(), transfer->geometry().top());
    screenshot(form, "teachers-over-transfer");
    transfer->close();
    settle();
    EXPECT_EQ(list.height(), height);
}
