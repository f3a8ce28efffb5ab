#include "current/globals.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

namespace {

/// Every teacher as school and serial number.
QString teachers() {
    // The last two digits of the code stand for the school: teacher 1 of 0300101 appears as 01:1.
    return stored(
        "select substr(SCHCODE, 6) || ':' || SLNO from VEMU2K_TEACHER where AC_YEAR = '2009-10' order by 1");
}
/// Regular and para-teachers in position, school by school.
QString posts() {
    // Joining a null to a text gives null in SQL, so a missing count is written out as a word and
    // can be told from 0.
    return stored("select coalesce(TCHPOSN, 'null') || '/' || PARAPOSN from VEMU2K_MASTER order by SCHCODE");
}

/// Stands in for the entry window, to which the transfer list belongs.
class EntryWindow : public Window {
    Q_OBJECT
public:
    EntryWindow() : Window(Frame) { resize(1200, 700); }
};
const WindowEntry<EntryWindow> entry("w_master");

} // namespace

/// School 0300101 with the teachers 1 to 3, school 0300102 with 2 and 7.
class TransferTest : public WindowTest {
protected:
    TransferTest() {
        openCensus();
        gyear = "2009-10";
        run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('03', 'Rampur', 'N', "
            "'2008-09')");
        for (const char* school : {"0300101", "0300102"}) {
            addSchool(school, QByteArray("SCHOOL ") + school, "2008-09");
            addSchoolYear(school, school, "2009-10");
        }
        // The last number is the category. Teacher 3 with category 4 counts as a para-teacher in
        // the tests, those with 1 and 7 as regular ones.
        addTeacher("0300101", 1, 7);
        addTeacher("0300101", 2, 1);
        addTeacher("0300101", 3, 4);
        addTeacher("0300102", 2, 1);
        addTeacher("0300102", 7, 1);
        run("update VEMU2K_MASTER set TCHPOSN = 2, PARAPOSN = 1");
        // Committed, so that undoing a failed transfer can't take the schools and teachers along.
        tran_orcl.commit();
    }
    static void addTeacher(const char* school, int number, int category) {
        // The number is used twice, as serial number and in the name; ?2 takes it from the same
        // value.
        run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
            "values (?1, '2009-10', ?2, 'Teacher ' || ?2, 1, 1, ?3)",
            {school, number, category});
    }

    /// The list of block 03 for a teacher of school 0300101, opened as the entry window does it.
    static Window& openTransfer(int number) {
        // The form is opened once and then serves as the parent of the list. The labels can be set
        // only when the list exists, and choosing the block brings the two schools into it.
        if (!findWindow("w_master")) openWindow("w_master");
        openWindow("w_schlist4tch", QString("%1, 0300101").arg(number), findWindow("w_master"));
        setTeacher(number);
        Window& window = openedWindow("w_schlist4tch");
        choose(window, "ddlb_blk", "03 - Rampur");
        return window;
    }
    // Names the teacher for the next transfer, always one of school 0300101; the list must be
    // open. Only the number has to fit a record: a teacher who was renumbered keeps the old name
    // in the table.
    static void setTeacher(int number) {
        Window* window = findWindow("w_schlist4tch");
        const auto write = [&](const char* label, const QString& text) {
            window->control<Label>(label)->setText(text);
        };
        write("st_tch2transfer", QString("Teacher %1").arg(number));
        write("st_slno", QString::number(number));
        write("st_4", "0300101");
        write("st_schsrcname", "SCHOOL 0300101");
    }
    static void chooseSchool(Window& window, int row) {
        window.control<DataView>("dw_schlst")->setCurrentRow(row);
    }
};

TEST_F(TransferTest, ATeacherTakesThePostAlong) {
    tschstatus = 1;
    Window& window = openTransfer(1);
    chooseSchool(window, 2);
    screenshot(window, "transfer");
    EXPECT_EQ(window.windowTitle(),
              "School to which teacher(s) is/are transferred - 0300102 (SCHOOL 0300102)");
    EXPECT_EQ(tschstatus, 1); // the status is that of the entry form's school, not of the chosen one

    // Answers are laid down before the click, in the order in which the boxes will come. After No
    // there is no second box and nothing moves.
    answer(Answer::No);
    click(window, "cb_transfer");
    EXPECT_EQ(lastBox(),
              "Transfer Teacher: Are you sure to Transfer Teacher \"Teacher 1\" from school (0300101) "
              "SCHOOL 0300101 to (0300102) SCHOOL 0300102");
    EXPECT_EQ(teachers(), "01:1 01:2 01:3 02:2 02:7");

    answer(Answer::Yes);
    answerOk();
    click(window, "cb_transfer");
    EXPECT_EQ(lastBox(),
              "Transfer Teacher: \"Teacher 1\" successfully transferred from school (0300101) SCHOOL "
              "0300101 to (0300102) SCHOOL 0300102");
    EXPECT_EQ(teachers(), "01:2 01:3 02:1 02:2 02:7");
    // Both schools began with 2/1, and one regular post has gone from the first to the second.
    EXPECT_EQ(posts(), "1/1 3/1");

    setTeacher(2); // the entry window has gone to another teacher, whose number is taken
    answer(Answer::Yes);
    answerOk();
    answerOk();
    click(window, "cb_transfer");
    EXPECT_TRUE(boxes().contains("Transfer Teacher: Serial No 2 already exists in the Teachers Table."));
    // The other school has 1, 2 and 7, so teacher 2 gets the number after the highest, 8. The
    // additional box about the taken number needs an answer of its own.
    EXPECT_EQ(teachers(), "01:3 02:1 02:2 02:7 02:8");
    EXPECT_EQ(posts(), "0/1 4/1");

    setTeacher(3); // a para-teacher, the last one of the school
    answer(Answer::Yes);
    answerOk();
    click(window, "cb_transfer");
    EXPECT_EQ(teachers(), "02:1 02:2 02:3 02:7 02:8");
    EXPECT_EQ(posts(), "0/1 4/2"); // the school keeps the post of its last teacher

    // The labels still name teacher 3, who is no longer in the first school. The counts must not
    // move a second time.
    answer(Answer::Yes); // a second transfer of the same teacher is refused
    answerOk();
    answerOk();
    click(window, "cb_transfer");
    EXPECT_EQ(lastBox(),
              "Transfer Teacher: Error in Updating New (Max) Serial Number into Teacher Table The school has "
              "no such teacher any more.");
    EXPECT_EQ(posts(), "0/1 4/2");
}

TEST_F(TransferTest, ThePostIsOneOfTheLowestStageThatTheSchoolHas) {
    settings().write(settingsGroup, {{"EntryUpto", "3"}});
    // With lowest class 9 the first school gives up a post of TCHPOSN_SEC, 2 to 1; with lowest
    // class 11 the other gains one of TCHPOSN_HSEC, 0 to 1. TCHPOSN stays 2 in both.
    run("update VEMU2K_MASTER set TCHPOSN_SEC = 2, LOWCLASS = 9 where SCHCODE = '0300101'");
    run("update VEMU2K_MASTER set TCHPOSN_SEC = 3, LOWCLASS = 11 where SCHCODE = '0300102'");
    Window& window = openTransfer(2);
    chooseSchool(window, 2);
    answer(Answer::Yes);
    answerOk();
    answerOk();
    click(window, "cb_transfer");
    EXPECT_EQ(posts(), "2/1 2/1");
    EXPECT_EQ(stored("select TCHPOSN_SEC || '/' || TCHPOSN_HSEC from VEMU2K_MASTER order by SCHCODE"),
              "1/0 3/1");
}

TEST_F(TransferTest, MovesWholeOrNotAtAll) {
    // In SQLite, raise(abort) takes back only the statement that failed and leaves the transaction
    // open. Anything the transfer did before it has to be undone by the window.
    run("create trigger refuse before update of TCHPOSN on VEMU2K_MASTER begin select raise(abort, 'The disk "
        "is full.'); "
        "end");
    Window& window = openTransfer(1);
    chooseSchool(window, 2);
    answer(Answer::Yes);
    answerOk();
    click(window, "cb_transfer");
    EXPECT_TRUE(lastBox().endsWith("The disk is full."));
    tran_orcl.commit(); // whatever any window commits, the failed transfer is undone
    EXPECT_EQ(teachers(), "01:1 01:2 01:3 02:2 02:7");
    EXPECT_EQ(posts(), "2/1 2/1");

    run("drop trigger refuse"); // another copy deletes the other school's year
    // The school is still in the list on the screen, but has no record in which a post could be
    // counted, so the teacher has to stay.
    run("delete from VEMU2K_MASTER where SCHCODE = '0300102'");
    tran_orcl.commit();
    answer(Answer::Yes);
    answerOk();
    click(window, "cb_transfer");
    EXPECT_TRUE(lastBox().endsWith("has no data of this year any more.")) << lastBox().toStdString();
    EXPECT_EQ(teachers(), "01:1 01:2 01:3 02:2 02:7");
}

TEST_F(TransferTest, CountsStayWhatTheyAre) {
    // Neither value can take part in the counting: null isn't a number that could be raised, and 0
    // must not fall to -1.
    run("update VEMU2K_MASTER set TCHPOSN = null where SCHCODE = '0300102'");
    run("update VEMU2K_MASTER set TCHPOSN = 0 where SCHCODE = '0300101'");
    Window& window = openTransfer(1);
    // No school is chosen, so the teacher stays in the first one. Number 1 is taken, by the
    // teacher himself, and the highest is 3, which makes him number 4.
    answer(Answer::Yes); // within the same school only the number changes
    answerOk();
    answerOk();
    click(window, "cb_transfer");
    EXPECT_EQ(teachers(), "01:2 01:3 01:4 02:2 02:7");
    EXPECT_EQ(posts(), "0/1 null/1");

    chooseSchool(window, 2);
    // The other school has only 2 and 7, so number 4 is free and there is one box less to answer.
    setTeacher(4);
    answer(Answer::Yes);
    answerOk();
    click(window, "cb_transfer");
    EXPECT_EQ(posts(), "0/1 null/1");
}

#include "transfer_test.moc"
