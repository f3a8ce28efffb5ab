/*
 * Checks how the records of one academic year are carried into the next, for one block, for all
 * blocks or for the whole district. The fixture lays out a small census of 2009-10; the tests then
 * either work the dialog that w_message opens or call the generating functions directly. Answers
 * to message boxes are prepared before the step that asks, in the order in which the boxes come.
 * The outcome is read from the tables, the boxes shown and the list of errors in the dialog. A
 * last test covers the arithmetic of the years alone.
 */
#include "current/academicyear.h"
#include "current/globals.h"
#include "generate/f_generate_data.h"
#include "platform/ui/controls.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QThread>
#include <thread>

namespace {

const char* const schools = "select AC_YEAR, SCHCODE from VEMU2K_MASTER order by 1, 2";
const char* const notSaved =
    "VEMU2001 - Generate Data: There are errors in inserting data into data tables. So the "
    "data will not be saved in the tables.";

/// A school of 2009-10 with a row in each table.
void addWorkingSchool(const char* code, const char* name) {
    addSchoolYear(code, name, "2009-10");
    // Apart from the key only SCHMGT is filled. A test that wants figures in these rows, or wants
    // a row to be absent, changes them itself.
    for (const char* table : {"ENROLAGE", "ENROLAGE2", "ENRCENTXAM", "DISABILITY", "INCENTIVES"})
        run(QString("insert into VEMU2K_%1 (SCHCODE, AC_YEAR, SCHMGT) values ('%2', '2009-10', 3)")
                .arg(table, code));
}

// The fixed values show what becomes of a teacher in the next year: TRNBRC 12 must come back as 0,
// and CATEGORY 4 stays 4 in the newer format but turns into 9 in the older one.
void addTeacher(const char* school, int number, const char* name) {
    run(QString("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY, "
                "TRNBRC, CHKBIT) "
                "values ('%1', '2009-10', %2, '%3', 2, 1, 4, 12, 1)")
            .arg(school)
            .arg(number)
            .arg(name));
}

} // namespace

class GenerateTest : public WindowTest {
protected:
    // The first two digits of a school code are its block: block 02 has one school, 03 has three
    // and 04 has one. 0300201 is the closed one, so block 03 has two working schools, a number
    // that several expected messages contain.
    GenerateTest() {
        openCensus();
        gyear = "2009-10";
        newdcf = true;
        run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('02', 'Amla', 'N', "
            "'2005-06'), "
            "('03', 'Rampur', 'N', '2005-06'), ('04', 'Sohagpur', 'N', '2009-10')");
        addWorkingSchool("0200101", "Govt Primary School Amla");
        addWorkingSchool("0300101", "Govt Primary School Rampur");
        addWorkingSchool("0300102", "Girls School Rampur");
        addWorkingSchool("0300201", "Closed School");
        addWorkingSchool("0400101", "Govt Primary School Sohagpur");
        // 0300102 gets null for its status on purpose. It must count as a working school, like one
        // with 0, and has 0 in the new year.
        run("update VEMU2K_MASTER set SCHSTATUS = case SCHCODE when '0300201' then 1 when '0300102' then "
            "null else 0 end");
        // Committed so that undoing a failed block can't take the setup along.
        tran_orcl.commit();
    }
    // The body runs before the destructor of WindowTest, so the connection is closed while the
    // base part of the fixture still exists.
    ~GenerateTest() override { tran_orcl.disconnect(); }

    /// Chooses and presses Generate; the questions to come need their answers before.
    static void generate(Window& dialog, const QString& block, const QString& year) {
        // An empty block keeps the one with which the dialog opened. The block has to come before
        // the year, because the list of years is disabled until a block is settled.
        if (!block.isEmpty()) choose(dialog, "ddlb_blk", block);
        choose(dialog, "ddlb_year", year);
        click(dialog, "cb_gen");
    }
    static QStringList messages(Window& dialog) {
        const auto* list = dialog.control<ListBox>("lb_mess");
        QStringList lines;
        // The items of the list box are counted from 1, so the last one is totalItems() itself.
        for (int i = 1; i <= list->totalItems(); ++i) lines << list->text(i);
        return lines;
    }
};

// One school gets telling values in many columns, to see which are carried. The rooms, the free
// text, the medium of instruction, the habitation and TOILETG stay; BLDTYPE 2 becomes 9; CHKBIT,
// PPSTUDENT, CONTI_R and WORKDAYS fall to 0; MOBILE1 is emptied.
TEST_F(GenerateTest, ABlockGoesIntoTheNextYear) {
    run("update VEMU2K_MASTER set CLROOMS = 4, GEN5 = 'near the river', MEDINSTR4 = 98, BLDTYPE = 2, "
        "CHKBIT = 1, TOILETG = 2, "
        "PPSTUDENT = 30, CONTI_R = 500, WORKDAYS = 210, HABITCD = '0300101', MOBILE1 = '98' where SCHCODE "
        "= '0300101'");
    run("update VEMU2K_ENRCENTXAM set C1GB = 17, CHKBIT = 1 where SCHCODE = '0300101'");
    // The two missing rows tell the tables apart. ENROLAGE2 must have a row for both schools in
    // the new year, although 0300101 had none in the old one, while INCENTIVES gets a row only for
    // the school that had one.
    run("delete from VEMU2K_ENROLAGE2 where SCHCODE = '0300101'");
    run("delete from VEMU2K_INCENTIVES where SCHCODE = '0300102'");
    // The gap between 2 and 5 shows that teachers keep their numbers and aren't counted anew.
    addTeacher("0300101", 2, "Asha");
    addTeacher("0300101", 5, "Meena");
    run("insert into VEMU2K_VARSETTINGS (VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL) values ('GEN5', "
        "'2009-10', 2, 30, 'Landmark')");

    // The steps have to be handed over before openWindow, as that call brings up the dialog on
    // which they act.
    inNextWindow([](Window& dialog) {
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk")->text(), "00 - All Blocks");
        EXPECT_FALSE(dialog.control("ddlb_year")->isEnabled());
        EXPECT_FALSE(dialog.control("cb_gen")->isEnabled());
        // Three boxes come: a first question, which the comparison below leaves out with mid(1),
        // the question about block 03, and the closing message that has only an OK.
        answer(Answer::Yes);
        answer(Answer::Yes);
        answerOk();
        generate(dialog, "03 - Rampur", "2010-11");
        EXPECT_EQ(messages(dialog), QStringList());
        screenshot(dialog, "generated");
        click(dialog, "cb_close");
    });
    // The first two characters of the argument are the block to begin with: "00" stands for all
    // blocks, "03" in another test opens the dialog on Rampur.
    openWindow("w_message", "00Generating data...");

    EXPECT_EQ(
        boxes().mid(1),
        QStringList(
            {"Generate data...03: The data for block 'Rampur' does not exists in the master tables for the "
             "'2010-11' year.\r\t\tDo you want to generate data for year '2010-11' ?",
             "Generate data: Data generation process completed."}));
    // The closed school 0300201 is absent.
    EXPECT_EQ(
        stored("select SCHCODE, SCHNAME, SCHSTATUS from VEMU2K_MASTER where AC_YEAR = '2010-11' order by 1"),
        "0300101 Govt Primary School Rampur 0 0300102 Girls School Rampur 0");
    EXPECT_EQ(stored("select CLROOMS, GEN5, MEDINSTR4, HABITCD, BLDTYPE, CHKBIT, PPSTUDENT, CONTI_R, "
                     "WORKDAYS, MOBILE1, TOILETG "
                     "from VEMU2K_MASTER where SCHCODE = '0300101' and AC_YEAR = '2010-11'"),
              "4 near the river 98 0300101 9 0 0 0 0  2");
    EXPECT_EQ(stored("select SLNO, TCHNAME, CATEGORY, TRNBRC, CHKBIT from VEMU2K_TEACHER where AC_YEAR = "
                     "'2010-11' order by 1"),
              "2 Asha 4 0 1 5 Meena 4 0 1");
    // The 17 pupils of 2009-10 must not turn up again. The row is begun anew with 0 and unchecked,
    // and only the management is taken over.
    EXPECT_EQ(stored("select SCHCODE, SCHMGT, C1GB, CHKBIT from VEMU2K_ENRCENTXAM where AC_YEAR = "
                     "'2010-11' order by 1"),
              "0300101 3 0 0 0300102 3 0 0");
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_ENROLAGE2 where AC_YEAR = '2010-11' order by 1"),
              "0300101 0300102");
    EXPECT_EQ(stored("select SCHCODE, CHKBIT from VEMU2K_INCENTIVES where AC_YEAR = '2010-11'"), "0300101 0");
    EXPECT_EQ(stored("select VAR_ID, VAR_LBL from VEMU2K_VARSETTINGS where AC_YEAR = '2010-11'"),
              "GEN5 Landmark");
}

// Each sequence of keys must end with all blocks chosen and the cursor in the list of years. In
// the last one Escape neither closes the dialog nor settles the block, so that Tab can still do
// it.
TEST_F(GenerateTest, AllBlocksAreChosenByKey) {
    for (const QStringList& keys :
         {QStringList{"Return"}, {"Tab"}, {"0", "0", "Return"}, {"0", "0", "Escape", "Tab"}}) {
        inNextWindow([&](Window& dialog) {
            for (const QString& key : keys) {
                // Looked at before each key, so that only the last key of a sequence may open the
                // list of years.
                EXPECT_FALSE(dialog.control("ddlb_year")->isEnabled());
                press(dialog, key.toLatin1());
            }
            EXPECT_TRUE(dialog.control("ddlb_year")->hasFocus()) << keys.join(' ').toStdString();
            EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk")->text(), "00 - All Blocks");
            click(dialog, "cb_close");
        });
        openWindow("w_message", "00Generating data...");
    }
}

// The row put in beforehand collides with the second working school of block 03. The first school
// of that block went in without an error, yet must be gone afterwards, while block 02, generated
// before it, stays stored.
TEST_F(GenerateTest, ABlockWithAnErrorIsLeftOutWhole) {
    run("insert into VEMU2K_ENROLAGE (SCHCODE, AC_YEAR) values ('0300102', '2010-11')"); // without a record
    tran_orcl.commit();
    const auto dialogTitle = [](Window& dialog) { return dialog.windowTitle(); };
    inNextWindow([&](Window& dialog) {
        answer(Answer::Yes); // generate the data
        answer(Answer::Yes); // block 02
        answer(Answer::Yes); // block 03
        answer(Answer::Yes); // go on after the refusal of its second school
        answerOk();          // nothing of this block is saved
        answer(Answer::No);  // block 04
        answerOk();
        generate(dialog, "00 - All Blocks", "2010-11");
        EXPECT_EQ(messages(dialog),
                  QStringList("Enrolage Error : SchoolCode : \"0300102\" : There is already a row with this "
                              "School code and Academic year."));
        // The closed school isn't counted, hence 2 and not 3. Block 04 was declined and leaves the
        // title as it was.
        EXPECT_EQ(dialogTitle(dialog), "Generate data - School 2 of 2");
        screenshot(dialog, "errors");
        // The button empties the list of errors; the dialog stays open.
        click(dialog, "cb_reset");
        EXPECT_EQ(messages(dialog), QStringList());
        click(dialog, "cb_close");
    });
    openWindow("w_message", "00Generating data...");
    EXPECT_TRUE(boxes().contains(
        "Error in Inserting School: \"0300102\": There is already a row with this School code and "
        "Academic year.\rDo you want to continue ?"));
    EXPECT_TRUE(boxes().contains(notSaved));
    // The two blocks that are not generated appear under separate reasons: 03 was undone, 04 was
    // declined.
    EXPECT_EQ(
        lastBox(),
        "Generate data: Blocks generated: 1, not generated: 2.\r\rUndone after errors: 03\rDeclined: 04");
    EXPECT_EQ(stored("select SCHCODE, SCHNAME from VEMU2K_MASTER where AC_YEAR = '2010-11' order by 1"),
              "0200101 Govt Primary School Amla");
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_ENROLAGE2 where AC_YEAR = '2010-11'"), "0200101");
}

/// The school list opens the dialog so for a block that has no rows in the year in use.
TEST_F(GenerateTest, AGivenBlockIsFilledFromTheYearBefore) {
    // The source is the year before the chosen one, whatever year is in use: 2010-11 is filled
    // from 2009-10, and 2011-12, chosen further down, from 2010-11.
    gyear = "2010-11";
    inNextWindow([](Window& dialog) {
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk")->text(), "03 - Rampur");
        // The given block is only chosen beforehand; the list still offers all blocks as its first
        // item.
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk")->text(1), "00 - All Blocks");
        answer(Answer::Yes);
        answer(Answer::Yes);
        answerOk();
        generate(dialog, {}, "2010-11");
        EXPECT_EQ(lastBox(), "Generate data: Data generation process completed.");
        // The same block once more in the same dialog. Its two schools stay as they are, and the
        // block is reported as generated before, without an entry in the list of errors.
        answer(Answer::Yes);
        answer(Answer::Yes);
        answerOk();
        generate(dialog, {}, "2010-11");
        EXPECT_TRUE(boxes().contains("Generate data...03: Block 'Rampur' has the data of 2 school(s) for the "
                                     "'2010-11' year. They stay "
                                     "as they are.\r\t\tDo you want to generate data for year '2010-11' ?"));
        EXPECT_EQ(lastBox(), "Generate data: Blocks generated: 0, not generated: 1.\r\rGenerated before: 03");
        EXPECT_EQ(messages(dialog), QStringList());

        answer(Answer::Yes);
        answer(Answer::Yes);
        answerOk();
        generate(dialog, "02 - Amla", "2011-12"); // in 2010-11 the block has no school
        EXPECT_EQ(lastBox(), "Generate data: Blocks generated: 0, not generated: 1.\r\rWithout a working "
                             "school in 2010-11: 02");
        press(dialog, "Escape");
    });
    openWindow("w_message", "03Generating data...");
    // Of the three runs only the first has added schools.
    EXPECT_EQ(stored(schools),
              "2009-10 0200101 2009-10 0300101 2009-10 0300102 2009-10 0300201 2009-10 0400101 "
              "2010-11 0300101 2010-11 0300102");
}

// An entry of the new year gives way only while it is untouched. GEN1 has the standard label and
// no description, so type, length and label come from the old year. GEN2 has the standard label
// too, but the description "Dani" is the office's own and keeps the entry. "Telescope" and "Own"
// stay, and UINCNT1, which the new year lacks, is added.
TEST_F(GenerateTest, LabelsThatTheOfficeHasWrittenStay) {
    const auto add = [](const char* rows) {
        run(QString("insert into VEMU2K_VARSETTINGS (AC_YEAR, VAR_ID, VAR_TYPE, VAR_LEN, VAR_LBL, "
                    "LANGUAGE_DESC) values ") +
            rows);
    };
    add("('2009-10', 'GEN1', 1, 4, 'Landmark', null), ('2009-10', 'GEN2', 2, 30, 'Patron', 'Sanrakshak'), "
        "('2009-10', 'EQP99', 2, 30, 'Radio', null), ('2009-10', 'UINCNT1', 1, 3, 'Bicycles', null)");
    add("('2010-11', 'GEN1', 2, 30, 'GENERAL VAR', null), ('2010-11', 'GEN2', 2, 30, 'GENERAL VAR', 'Dani'), "
        "('2010-11', 'EQP99', 2, 30, 'Telescope', null), ('2010-11', 'GEN9', 2, 30, 'Own', null)");
    answer(Answer::Yes);
    EXPECT_EQ(f_generate_data_blk_2k6("03", "Rampur", "2010-11").result, Generated::Stored);
    EXPECT_EQ(stored("select VAR_ID, VAR_TYPE, VAR_LEN, VAR_LBL, LANGUAGE_DESC from VEMU2K_VARSETTINGS "
                     "where AC_YEAR = '2010-11' order by 1"),
              "EQP99 2 30 Telescope  GEN1 1 4 Landmark  GEN2 2 30 GENERAL VAR Dani GEN9 2 30 Own  "
              "UINCNT1 1 3 Bicycles ");

    // Without this table block 02 can't be completed, so its school must not be left behind
    // either.
    run("drop table VEMU2K_VARSETTINGS");
    answer(Answer::Yes);
    answerOk();
    EXPECT_EQ(f_generate_data_blk_2k6("02", "Amla", "2010-11").result, Generated::Undone);
    EXPECT_TRUE(lastBox().startsWith(notSaved)) << lastBox().toStdString();
    // More than two further characters are asked for, so that a mere line break after the fixed
    // sentence doesn't pass as a reason.
    EXPECT_GT(lastBox().size(), QString(notSaved).size() + 2) << "the reason is missing";
    // These are the two schools of block 03 from the first half of the test.
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where AC_YEAR = '2010-11'"), "2");
}

// The questions changed in 2009-10 meet those that 2010-11 already has. Variable 1 takes over its
// VISIBLE_YN of 2 and variable 3 its text "Bank", since both are still standard in the new year.
// Variable 2 was renamed there and keeps name and visibility; 129 is added; 130 exists in both
// years and remains "Trees".
TEST_F(GenerateTest, TheOfficesQuestionsGoIntoTheNextYear) {
    ASSERT_TRUE(f_populate_suppvar());
    run("update VEMU2K_SUPPVAR set VISIBLE_YN = 2 where VARID in (1, 2)");
    run("update VEMU2K_SUPPVAR set VARDESC = 'Bank' where VARID = 3");
    run("insert into VEMU2K_SUPPVAR (VARID, AC_YEAR, VARDESC, VARTYPE, VARLEN) values (129, '2009-10', "
        "'Bicycles', 1, 3), (130, '2009-10', 'Wells', 1, 3)");
    gyear = "2010-11"; // the standard variables come as soon as the year is chosen
    ASSERT_TRUE(f_populate_suppvar());
    run("update VEMU2K_SUPPVAR set VARDESC = 'Account' where VARID = 2 and AC_YEAR = '2010-11'");
    run("insert into VEMU2K_SUPPVAR (VARID, AC_YEAR, VARDESC, VARTYPE, VARLEN) values (130, '2010-11', "
        "'Trees', 1, 3)");
    addSchool("0300201", "New School", "2010-11");
    const auto generate = [](const char* block) {
        answer(Answer::Yes);
        EXPECT_EQ(f_generate_data_blk_2k6(block, "Block", "2010-11").result, Generated::Stored);
        return stored("select VARID, VARDESC, VISIBLE_YN from VEMU2K_SUPPVAR where AC_YEAR = '2010-11' and "
                      "(VARID in (2, 3) or VARID > 128 or VISIBLE_YN = 2) order by 1");
    };
    EXPECT_EQ(generate("03"), "1 Does this Upper Primary having Primary section 2 2 Account 1 3 Bank 1 "
                              "129 Bicycles 1 130 Trees 1");
    // 128 standard variables and the two added ones, 129 and 130.
    EXPECT_EQ(stored("select count(*) from VEMU2K_SUPPVAR where AC_YEAR = '2010-11'"), "130");
    // After the first block the office changes the questions again. Generating another block for
    // the same year must neither set variable 1 back to 2 nor bring back the deleted 129.
    run("update VEMU2K_SUPPVAR set VISIBLE_YN = 1 where AC_YEAR = '2010-11'");
    run("delete from VEMU2K_SUPPVAR where VARID = 129 and AC_YEAR = '2010-11'");
    EXPECT_EQ(generate("02"), "2 Account 1 3 Bank 1 130 Trees 1");
}

// This way of generating takes all three schools of block 03, the closed one with status 0.
// CLROOMS and GEN5 are kept, CLGOOD becomes 0, KITSHED and CITY are left empty, and BLDTYPE
// becomes 9.
TEST_F(GenerateTest, TheOlderFormatStartsWithFewerParticulars) {
    run("update VEMU2K_MASTER set CLROOMS = 4, CLGOOD = 3, GEN5 = 'near the river', KITSHED = 1, CITY = '7'");
    addTeacher("0300101", 2, "Asha");
    gyear = "2010-11";
    answer(Answer::Yes);
    inNextWindow([](Window& dialog) {
        EXPECT_EQ(f_generate_data_blk("03").result, Generated::Stored);
        // The function closes the open dialog itself, so no step presses its close button.
        EXPECT_TRUE(dialog.isClosed());
    });
    openWindow("w_message", "03Generating data...");
    EXPECT_EQ(
        stored("select SCHCODE, SCHSTATUS, CLROOMS, CLGOOD, GEN5, KITSHED, CITY, BLDTYPE from VEMU2K_MASTER "
               "where AC_YEAR = '2010-11' order by 1"),
        "0300101 0 4 0 near the river   9 0300102 0 4 0 near the river   9 0300201 0 4 0 near the river   "
        "9");
    EXPECT_EQ(stored("select SLNO, CATEGORY from VEMU2K_TEACHER where AC_YEAR = '2010-11'"), "2 9");
    // SQLite counts cid from 0. GEN5 at 96 is still carried and KITSHED at 113 no longer, so a
    // column put in before them would shift what is copied. When this fails after a change to the
    // table, move the new column; don't adjust the numbers.
    EXPECT_EQ(found("select group_concat(name || ' ' || cid, ', ') from pragma_table_info('VEMU2K_MASTER') "
                    "where name in ('GEN5', 'KITSHED')"),
              "GEN5 96, KITSHED 113")
        << "what stands before them goes into the next year: a new column belongs at the table's end";
}

// Three attempts at the whole district with one obstacle in it: the first is undone at the
// collision, the second is undone because the question after the collision gets no answer, and the
// third goes on after a Yes and is stored.
TEST_F(GenerateTest, TheDistrictIsCarriedWholeOrAsTheClerkWishes) {
    addSchoolYear("0300102", "Typed already", "2010-11");
    run("insert into VEMU2K_ENROLAGE (SCHCODE, AC_YEAR) values ('0300101', '2010-11')"); // without a record
    const QString before = "0300102 Typed already";
    const char* const next =
        "select SCHCODE, SCHNAME from VEMU2K_MASTER where AC_YEAR = '2010-11' order by 1";
    tran_orcl.commit();

    answer(Answer::Yes);
    answerOk();
    EXPECT_EQ(f_generate_data_2k6().result, Generated::Undone);
    EXPECT_EQ(lastBox(), notSaved);

    // Only the first question gets an answer. At the second one the replaced handler makes an
    // OtherWriter, while the question is open, in place of the usual handling of a question
    // without an answer.
    answer(Answer::Yes);
    const auto isUnanswered = [](const QString&) { const OtherWriter canWrite; };
    const auto fail = std::exchange(testAnswers().fail, isUnanswered);
    EXPECT_EQ(f_generate_data().result, Generated::Undone);
    // The usual handler has to return here, or a question without an answer further down would go
    // unnoticed.
    testAnswers().fail = fail;
    EXPECT_TRUE(lastBox().startsWith("Enrolage Error in Inserting School: \"0300101\": "));
    tran_orcl.commit(); // the next window commits in the same way
    EXPECT_EQ(stored(next), before);
    // The one row is the obstacle itself, which was committed before the attempts.
    EXPECT_EQ(stored("select count(*) from VEMU2K_ENROLAGE where AC_YEAR = '2010-11'"), "1");

    answer(Answer::Yes);
    answer(Answer::Yes);
    EXPECT_EQ(f_generate_data().result, Generated::Stored);
    EXPECT_EQ(stored(next),
              "0200101 Govt Primary School Amla 0300101 Govt Primary School Rampur 0300102 Typed already "
              "0300201 Closed School 0400101 Govt Primary School Sohagpur");
    // The obstacle for 0300101 and three new rows, for 0200101, 0300201 and 0400101. The school
    // that was typed already gets none.
    EXPECT_EQ(stored("select count(*) from VEMU2K_ENROLAGE where AC_YEAR = '2010-11'"), "4");
}

// Another writer stores one of the two working schools of block 03 while this copy is generating
// the block. That school must be counted as known and the other as carried, without an error; the
// closed school is in neither number.
TEST_F(GenerateTest, TwoCopiesCarryABlockOnce) {
    OtherWriter other;
    std::thread first([&] {
        // The pause gives the main thread time to begin generating before the other school is
        // stored.
        QThread::msleep(200);
        other.store("insert into VEMU2K_MASTER (SCHCODE, AC_YEAR, SCHNAME, RURURB, BLKCD, VILCODE, SCHCAT, "
                    "SCHTYPE, SCHMGT) select SCHCODE, '2010-11', SCHNAME, RURURB, BLKCD, VILCODE, SCHCAT, "
                    "SCHTYPE, SCHMGT from VEMU2K_MASTER where SCHCODE = '0300101'");
    });
    answer(Answer::Yes);
    const Generation run = f_generate_data_blk_2k6("03", "Rampur", "2010-11");
    // Joined before anything else, since a std::thread that is destroyed unjoined ends the
    // program.
    first.join();
    EXPECT_EQ(run.result, Generated::Stored);
    EXPECT_EQ(run.carried, 1);
    EXPECT_EQ(run.known, 1);
}

// The part after the hyphen has only two digits and turns to 00 at 1999-00 and 2099-00, where the
// first part must still count on. Each pair is checked forwards and backwards.
TEST(AcademicYear, TurnsWithTheCentury) {
    for (const auto& [year, next] : {std::pair{"1998-99", "1999-00"},
                                     {"1999-00", "2000-01"},
                                     {"2000-01", "2001-02"},
                                     {"2008-09", "2009-10"},
                                     {"2098-99", "2099-00"},
                                     {"2099-00", "2100-01"}}) {
        EXPECT_EQ(yearsLater(year, 1), next);
        EXPECT_EQ(yearsLater(next, -1), year);
    }
}
