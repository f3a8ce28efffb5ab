/*
 * Drives the school mapping dialog w_mapping over a small census and checks the stored rows and
 * the message boxes afterwards. The fixture fills both blocks and notes the sum of all counts;
 * each test alters a few rows, hands a script to map(), and then compares codes, years and sums.
 * Inside a script the order matters: list and select schools, choose a destination, queue the
 * answers to the coming boxes, and click the command last. The tests move schools and villages
 * from block 02 to block 01, attach schools to other units, set their status and delete them.
 * Refusals are tested as closely as successes, mostly by comparing every row before and after.
 */
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "tests/support/census.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

/// Blocks 01 and 02 with a village, a school and so on each, in every table that can name them; two years.
class MappingTest : public WindowTest {
protected:
    // Everything is filled before a test body runs, so rows that a test adds itself are not part
    // of counts.
    MappingTest() {
        openCensus();
        gyear = "2009-10";
        // For block 02 this gives village 02001, school 0200101, cluster 020007 and panchayat
        // 02008. School and habitation share the same digits, so a search for 0200101 by value
        // finds both kinds.
        for (const QString block : {"01", "02"})
            for (const char* year : {"2008-09", "2009-10"})
                fillEveryTable({{Holds::Block, block},
                                {Holds::Village, block + "001"},
                                {Holds::School, block + "00101"},
                                {Holds::Habitation, block + "00101"},
                                {Holds::Cluster, block + "0007"},
                                {Holds::Panchayat, block + "008"}},
                               year);
        // Ends the transaction, so that a later rollback cannot take the fixture's rows along.
        tran_orcl.commit();
        // The yardstick for moves: a sum that is still equal afterwards shows that nothing was
        // lost, doubled or left behind.
        counts = sumOfCounts();
    }

    /// Adds the rows that a school or village has left in tables which a restored dump lacks.
    static void addFormer(const QHash<Holds, QString>& codes) {
        // Fills every table first and then takes the codes out of their registers and the school
        // out of VEMU2K_MASTER. What remains are rows under a code that no register knows, so the
        // next move can be given that very code.
        fillEveryTable(codes, "2009-10");
        for (const auto& [kind, code] : codes.asKeyValueRange())
            run("delete from " + registerOf(kind).name + " where " + registerOf(kind).key[0] + " = ?",
                {code});
        // Deleted separately because the loop only reaches the register of each kind. Both callers
        // pass a school code.
        run("delete from VEMU2K_MASTER where SCHCODE = ?", {codes[Holds::School]});
        tran_orcl.commit();
    }
    // Runs the script inside the dialog and closes it. The script is handed over before the window
    // opens, and tests read the database and captured variables once this returns.
    static void map(const std::function<void(Window&)>& script) {
        inNextWindow([=](Window& dialog) {
            script(dialog);
            click(dialog, "cb_close");
        });
        openWindow("w_mapping");
    }
    /// Lists the school of block 02 and selects it.
    static void listSchool(Window& dialog, const char* level = "1 - Block", const char* year = "All Years") {
        // The year and level come first because the level decides what ddlb_blk offers, and
        // choosing a level empties the destination. Hence a destination must be chosen after this
        // call, not before it.
        choose(dialog, "ddlb_year", year);
        choose(dialog, "ddlb_level", level);
        // At village level ddlb_blka takes the block and ddlb_blk the village within it; at block
        // level ddlb_blk takes the block itself.
        if (QString(level) == "3 - Village") {
            choose(dialog, "ddlb_blka", "02 - 1");
            choose(dialog, "ddlb_blk", "02001 - 1");
        } else {
            choose(dialog, "ddlb_blk", "02 - 1");
        }
        // Selects every listed school; the commands act on the selection and refuse an empty one.
        choose(dialog, "ddlb_1", "0 - All");
    }
    static void chooseVillage(Window& dialog) {
        // The block goes first, since the list of villages depends on it.
        choose(dialog, "ddlb_blkdest", "01 - 1");
        choose(dialog, "ddlb_vildest", "01001 - 1");
    }
    // Queues the answers for a move that runs to its end: three questions, then the message with
    // the result. Call it before the click, because the boxes come up while the click is handled.
    static void agreeThrice() {
        for (int i = 0; i < 3; i++) answer(Answer::Yes);
        answerOk();
    }
    qint64 counts;
};

TEST_F(MappingTest, ASchoolMovesWithAllItsYears) {
    // Block and village now begin a year later than the school that is to arrive, so the move has
    // to set their INITYEAR back to 2008-09.
    run("update VEMU2K_BLOCK set INITYEAR = '2009-10' where BLKCD = '01'");
    run("update VEMU2K_VILLAGE set INITYEAR = '2009-10' where VILCODE = '01001'");
    // 0100102 is the code the school will get, as 0100101 is the highest in the village. The
    // leftovers under it are not in counts, so the equal sum below also proves that the move
    // cleared them.
    addFormer({{Holds::School, "0100102"}});
    openWindow("w_initial", 4);
    map([](Window& dialog) {
        listSchool(dialog);
        chooseVillage(dialog);
        screenshot(dialog, "mapping");
        // With all years listed, the one school appears once for 2008-09 and once for 2009-10.
        EXPECT_EQ(dialog.control<Label>("st_7")->text(), "# of listed school : 2");
        agreeThrice(); // the school is moved once, not once for each year
        click(dialog, "cb_transferschool");
    });
    EXPECT_EQ(lastBox(),
              "Shift / Move School to Selected Destination Block / Village: Operation Successfull. "
              "\"0200101 - 1\" Successfully Shifted / Moved to Village \"01001 - 1\" in Block "
              "\"01 - 1\"");
    EXPECT_FALSE(findWindow("w_initial")) << "its rows have old codes";
    // Only columns for habitations still have the code: one has the same.
    for (const QString& column : columnsWith("0200101"))
        EXPECT_TRUE(column.endsWith(".HABITCD") || column.endsWith(".BVHCODE")) << column.toStdString();
    EXPECT_EQ(sumOfCounts(), counts);
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_SCHOOL order by 1"), "0100101 0100102");
    // Each value joins school, block and village: 0100102, 01 and 01001 give 01001020101001. The
    // year not shown last in the list has moved as well.
    EXPECT_EQ(stored("select SCHCODE || BLKCD || VILCODE from VEMU2K_MASTER where AC_YEAR = '2008-09'"),
              "01001010101001 01001020101001");
    EXPECT_EQ(stored("select INITYEAR from VEMU2K_BLOCK where BLKCD = '01' union all "
                     "select INITYEAR from VEMU2K_VILLAGE where VILCODE = '01001'"),
              "2008-09 2008-09")
        << "so that lists show them in the years of their schools";
}

TEST_F(MappingTest, AYearMovesOnce) {
    // Gives the school already in the destination village units of its own, which the arriving
    // school is expected to take over.
    run("update VEMU2K_MASTER set EDUBLKCD = '09', ACONSTCD = '003', MUNICIPALCD = '004', CITY = '005' "
        "where SCHCODE = '0100101'");
    map([](Window& dialog) {
        listSchool(dialog, "1 - Block", "2009-10");
        chooseVillage(dialog);
        // The list is not refreshed after the first move, so the second click still names 0200101
        // for 2009-10, a year that has just become 0100102.
        for (int i = 0; i < 2; i++) {
            agreeThrice();
            click(dialog, "cb_transferschool");
        }
        EXPECT_EQ(lastBox(),
                  "Shift / Move School to Selected Destination Block / Village: Updation Not "
                  "Successfull\r\rNothing has this code in the chosen year. Please list the schools again.");
        // The same stale entry must also be refused by a command that moves nothing.
        choose(dialog, "ddlb_schstatus", "1 - Closed");
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_schstatus");
    });
    EXPECT_EQ(lastBox(), "Set School Status: 0200101 - 1\r\rNothing has this code in the chosen year. "
                         "Please list the schools again.");
    EXPECT_EQ(stored("select PNCHCD, EDUBLKCD, HABITCD, ACONSTCD, MUNICIPALCD, CITY from VEMU2K_MASTER "
                     "where SCHCODE = '0100102'"),
              "01008 09 0100101 003 004 005")
        << "those of its neighbour";
    // The old code stays in the register beside the new one, because its year 2008-09 has not
    // moved.
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_SCHOOL order by 1"), "0100101 0100102 0200101");
    EXPECT_EQ(stored("select SCHCODE || ' ' || AC_YEAR || ' ' || CLCODE from VEMU2K_MASTER order by 1"),
              "0100101 2008-09 010007 0100101 2009-10 010007 0100102 2009-10 010007 0200101 2008-09 020007");
    // Leaves out the neighbour 0100101. Both codes of the split school should have both years
    // here, although only 2009-10 moved: four rows where there were two.
    const QString results = "select group_concat(SCHCODE || ' ' || AC_YEAR, ', ') from (select * from "
                            "VEMU2K_EXAMRESULT_TS where SCHCODE <> '0100101' order by 1, 2)";
    EXPECT_EQ(stored(results), "0100102 2008-09, 0100102 2009-10, 0200101 2008-09, 0200101 2009-10")
        << "the forms of both years show the board results of all years";
    EXPECT_EQ(sumOfCounts(), counts + 2 * 18) << "the two results that have been copied";
}

TEST_F(MappingTest, NumbersGoOnFromTheHighest) {
    // The number of questions differs by outcome: a move that finds no free code stops after the
    // second Yes, a successful one asks three times.
    const auto move = [](const char* level, const char* year, const char* button, int questions = 3) {
        map([=](Window& dialog) {
            listSchool(dialog, level, year);
            chooseVillage(dialog);
            for (int i = 0; i < questions; i++) answer(Answer::Yes);
            answerOk();
            click(dialog, button);
        });
    };
    // Only the register changes, while VEMU2K_MASTER keeps 0100101, so this shows that the
    // register's codes count. A school has two digits within its village, and 99 is the last.
    run("update VEMU2K_SCHOOL set SCHCODE = '0100199' where SCHCODE = '0100101'");
    move("1 - Block", "2009-10", "cb_transferschool", 2);
    EXPECT_TRUE(lastBox().endsWith("The code 0100199 is in use, and none comes after it."));
    // The next code after 0100109 is 0100110; the gap from 01 to 08 is not filled.
    run("update VEMU2K_SCHOOL set SCHCODE = '0100109' where SCHCODE = '0100199'");
    move("1 - Block", "2009-10", "cb_transferschool");
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_SCHOOL order by 1"), "0100109 0100110 0200101");

    // Villages have three digits within their block, so 01999 leaves no successor, while 01099
    // below is followed by 01100.
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values ('01999', 'Last', '2008-09')");
    move("3 - Village", "2008-09", "cb_movevillage", 2);
    EXPECT_TRUE(lastBox().endsWith("The code 01999 is in use, and none comes after it."));
    run("update VEMU2K_VILLAGE set VILCODE = '01099' where VILCODE = '01999'");
    move("3 - Village", "2008-09", "cb_movevillage");
    // 02001 is gone although only 2008-09 was listed: a village moves with all its years, unlike a
    // school.
    EXPECT_EQ(stored("select VILCODE from VEMU2K_VILLAGE order by 1"), "01001 01099 01100");
}

TEST_F(MappingTest, NothingHappensWithoutYes) {
    // Without this the schools might already have the panchayat chosen below, and an attachment
    // made by mistake would not show in the comparison.
    run("update VEMU2K_MASTER set PNCHCD = null");
    const QStringList before = everyRow();
    map([](Window& dialog) {
        listSchool(dialog); // fills the lists of units
        listSchool(dialog, "3 - Village", "2009-10");
        chooseVillage(dialog);
        choose(dialog, "ddlb_schstatus", "1 - Closed");
        choose(dialog, "ddlb_destpanchayat", "02008 - 1");
        // How often each command asks before it acts.
        const struct {
            const char* button;
            int questions;
        } commands[] = {{"cb_transferschool", 3},
                        {"cb_movevillage", 3},
                        {"cb_delsch", 2},
                        {"cb_schstatus", 1},
                        {"cb_attach2panchayat", 1}};
        // Says No at every possible point. For three questions the answers are No, then Yes No,
        // then Yes Yes No.
        for (const auto& [button, questions] : commands)
            for (int agreed = 0; agreed < questions; agreed++) {
                for (int i = 0; i < agreed; i++) answer(Answer::Yes);
                answer(Answer::No);
                click(dialog, button);
            }
        choose(dialog, "ddlb_1", "1 - None");
        for (const auto& [button, questions] : commands) {
            // The empty selection is reported before the last question where a command asks more
            // than once: after two answers for the moves and after one for the deletion. The other
            // two commands report it after their only question.
            for (int i = 0; i < qMin(questions, QString(button) == "cb_delsch" ? 1 : 2); i++)
                answer(Answer::Yes);
            answerOk();
            click(dialog, button);
            EXPECT_EQ(lastBox(), "School Mapping: No school is selected in the list.") << button;
        }
        choose(dialog, "ddlb_1", "0 - All");
        choose(dialog, "ddlb_year", "All Years");
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_delsch"); // the command refuses to delete all years
    });
    EXPECT_EQ(everyRow(), before);
}

TEST_F(MappingTest, AVillageMovesWithAllItsYears) {
    run("update VEMU2K_BLOCK set INITYEAR = '2009-10' where BLKCD = '01'");
    // Units that the school brings along, to see which of them survive the move of its village.
    run("update VEMU2K_MASTER set EDUBLKCD = '09', ACONSTCD = '003' where SCHCODE = '0200101'");
    // Leftovers under the codes that village, school and habitation are about to get: 01002
    // follows 01001, and the school 0200101 becomes 0100201. They too must be gone for the sum to
    // match.
    addFormer({{Holds::Village, "01002"}, {Holds::School, "0100201"}, {Holds::Habitation, "0100201"}});
    openWindow("w_initial", 4);
    map([](Window& dialog) {
        listSchool(dialog, "3 - Village", "2009-10");
        // A village needs only a destination block, so no village is chosen here.
        choose(dialog, "ddlb_blkdest", "01 - 1");
        agreeThrice();
        click(dialog, "cb_movevillage");
        screenshot(dialog, "village");
    });
    EXPECT_EQ(lastBox(), "Shift Village to Selected Destination Block: Operation Successfull. \"1\" "
                         "Successfully Shifted / Moved to Block \"01 - 1\"");
    EXPECT_FALSE(findWindow("w_initial"));
    EXPECT_EQ(stored("select INITYEAR from VEMU2K_BLOCK where BLKCD = '01'"), "2008-09");
    EXPECT_EQ(columnsWith("02001"), QStringList());
    EXPECT_EQ(sumOfCounts(), counts);
    // Empty columns print as nothing between the blanks. 2008-09 loses only cluster and panchayat,
    // while the listed year 2009-10 has none of the five units left.
    EXPECT_EQ(stored("select AC_YEAR, CLCODE, PNCHCD, EDUBLKCD, ACONSTCD, HABITCD from VEMU2K_MASTER "
                     "where SCHCODE = '0100201' order by 1"),
              "2008-09   09 003 0100201 2009-10     ")
        << "clusters and panchayats belong to the former block";
    // count(CL_CODE) skips nulls, so "2 0" means that both years are there and neither has a
    // cluster.
    EXPECT_EQ(stored("select count(*), count(CL_CODE) from VEMU2K_VILMASTER where VILCODE = '01002'"), "2 0");
}

TEST_F(MappingTest, WhatIsRefusedIsUndoneAndTold) {
    // In SQLite, abort undoes only the statement that fails. Changes made earlier in the same
    // transaction stay until a rollback, so the comparison at the end checks that the dialog takes
    // those back too.
    run("create trigger refuse before update on VEMU2K_SUPPVARENTRY begin select raise(abort, 'Refused.'); "
        "end");
    run("create trigger refuse2 before delete on VEMU2K_SUPPVARENTRY begin select raise(abort, 'Refused.'); "
        "end");
    // Limited to PNCHCD, the column that attaching a panchayat writes.
    run("create trigger refuse3 before update of PNCHCD on VEMU2K_MASTER begin select raise(abort, "
        "'Refused.'); end");
    const QStringList before = everyRow();
    map([&](Window& dialog) {
        listSchool(dialog, "3 - Village", "2009-10");
        chooseVillage(dialog);
        for (const char* button : {"cb_transferschool", "cb_movevillage"}) {
            agreeThrice();
            click(dialog, button);
            EXPECT_TRUE(lastBox().endsWith("Updation Not Successfull\r\rRefused.")) << button;
        }
        // A deletion asks twice; the OK is for the message with the error.
        answer(Answer::Yes);
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_delsch");
        EXPECT_EQ(lastBox(), "School Deletion: 0200101 - 1\r\rRefused.");

        listSchool(dialog);
        choose(dialog, "ddlb_destpanchayat", "02008 - 1");
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_attach2panchayat");
        EXPECT_EQ(lastBox(), "Attach Panchayat: 0200101 - 1\r\rRefused.");
    });
    EXPECT_EQ(everyRow(), before);
}

/// The lists of the dialog still offer places that another copy, or the dialog itself, has moved or deleted.
TEST_F(MappingTest, NothingMovesToAPlaceThatIsGone) {
    map([&](Window& dialog) {
        listSchool(dialog);
        choose(dialog, "ddlb_destpanchayat", "02008 - 1");
        // Deleted behind the dialog's back, after the destination has been chosen from its list.
        run("delete from VEMU2K_PANCHAYAT where PNCHCD = '02008'");
        tran_orcl.commit();
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_attach2panchayat");
        EXPECT_TRUE(lastBox().endsWith("the place with the code 02008 was deleted. Nothing was saved."));

        listSchool(dialog, "3 - Village", "2009-10");
        chooseVillage(dialog);
        // The code still exists but now belongs to another place, so checking the code alone would
        // not be enough; the name from the list is compared as well. Village and block get the
        // same new name, which lets one expectation serve both commands.
        run("update VEMU2K_VILLAGE set VILNAME = 'Next' where VILCODE = '01001'"); // the code was used again
        run("update VEMU2K_BLOCK set BLKNAME = 'Next' where BLKCD = '01'");
        tran_orcl.commit();
        for (const char* move : {"cb_transferschool", "cb_movevillage"}) {
            agreeThrice();
            click(dialog, move);
            EXPECT_TRUE(lastBox().contains("\"1\" is \"Next\" now")) << lastBox().toStdString();
        }
        run("delete from VEMU2K_VILLAGE where VILCODE = '01001'");
        run("delete from VEMU2K_BLOCK where BLKCD = '01'");
        tran_orcl.commit();
        // Taken after the test's own deletions, so that only changes by the two refused moves
        // could make a difference.
        const QStringList before = everyRow();
        agreeThrice();
        click(dialog, "cb_transferschool");
        EXPECT_TRUE(lastBox().endsWith("Insertion Not Successfull\r\rThe school or its new village is no "
                                       "longer there."));
        agreeThrice();
        click(dialog, "cb_movevillage");
        EXPECT_TRUE(lastBox().contains("Updation Not Successfull\r\r"));
        EXPECT_EQ(everyRow(), before);
    });
}

TEST_F(MappingTest, AVillagesSchoolsAreAttachedTogetherOnlyWhenAskedFor) {
    addSchoolYear("0200102", "Other", "2009-10");
    run("insert into VEMU2K_CITY (CITYCD, CITYNAME, INITYEAR) values ('005', 'Betul', '2009-10')");
    // Compared as text, '02' lies below 0200101 and above 0100101, so only the schools of block 02
    // appear: 0200101 for both years, then 0200102 for 2009-10.
    const QString cities = "select nvl(CITY, '-') from VEMU2K_MASTER where SCHCODE > '02' order by SCHCODE, "
                           "AC_YEAR";
    map([&](Window& dialog) {
        listSchool(dialog); // fills the lists of units
        listSchool(dialog, "3 - Village", "2009-10");
        // Leaves only the first school, 0200101, selected.
        dialog.control<ListBox>("lb_schlist")->setSelected(2, false);
        choose(dialog, "ddlb_destcity", "005 - Betul");
        answer(Answer::Yes);
        click(dialog, "cb_attach2city");
        EXPECT_EQ(stored(cities), "- 005 -");
        // Now the attachment reaches the whole village whatever is selected, so 0200102 gets the
        // city too. The row for 2008-09 stays empty, as that year is not listed.
        choose(dialog, "ddlb_do4what", "1 - Village");
        answer(Answer::Yes);
        click(dialog, "cb_attach2city");
        EXPECT_EQ(stored(cities), "- 005 005");

        choose(dialog, "ddlb_schstatus", "1 - Closed");
        answer(Answer::Yes);
        // Success brings no message here, so the last box is still the question. The status goes
        // to the selected school alone, even with "1 - Village" chosen.
        click(dialog, "cb_schstatus");
        EXPECT_EQ(lastBox(), "Set School Status: Are you sure to set the school status of the selected "
                             "schools to \" Closed\"");

        run("create trigger refuse before update on VEMU2K_MASTER begin select raise(abort, 'Refused.'); "
            "end");
        choose(dialog, "ddlb_1", "0 - All");
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_schstatus");
        // The message names every selected school, separated by a carriage return, ahead of the
        // error.
        EXPECT_EQ(lastBox(), "Set School Status: 0200101 - 1\r0200102 - Other\r\rRefused.");
    });
    // School and year are joined without a blank. Only the first command took effect; the refused
    // one left 0200102 as it was.
    EXPECT_EQ(stored("select SCHCODE || AC_YEAR from VEMU2K_MASTER where SCHSTATUS = 1"), "02001012009-10");
}

TEST_F(MappingTest, EveryUnitHasItsColumn) {
    // These four kinds are not among the codes that the fixture fills, so they need entries before
    // the lists can offer them.
    run("insert into VEMU2K_EDUBLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('09', 'A', '2', "
        "'2009-10')");
    run("insert into VEMU2K_CONSTITUENCY (CONSTCD, CONSTNAME, INITYEAR) values ('003', 'B', '2009-10')");
    run("insert into VEMU2K_MUNICIPALITY (MUNCD, MUNNAME, INITYEAR) values ('004', 'C', '2009-10')");
    run("insert into VEMU2K_CITY (CITYCD, CITYNAME, INITYEAR) values ('005', 'D', '2009-10')");
    map([](Window& dialog) {
        listSchool(dialog, "1 - Block", "2009-10");
        // The cluster chosen below belongs to block 01 while the school is in block 02, so the
        // list has to offer clusters of other blocks too.
        click(dialog, "cbx_allclusters");
        // Each name completes both the list and its button: "city" gives ddlb_destcity and
        // cb_attach2city. The codes all differ, so a value written to the wrong column would show.
        const std::pair<const char*, const char*> units[] = {
            {"edublock", "09 - A"},      {"cluster", "010007 - 1"},   {"panchayat", "02008 - 1"},
            {"constituency", "003 - B"}, {"municipality", "004 - C"}, {"city", "005 - D"}};
        for (const auto& [name, unit] : units) {
            choose(dialog, QString("ddlb_dest") + name, unit);
            answer(Answer::Yes);
            click(dialog, QString("cb_attach2") + name);
        }
    });
    EXPECT_EQ(stored("select EDUBLKCD, CLCODE, PNCHCD, ACONSTCD, MUNICIPALCD, CITY from VEMU2K_MASTER "
                     "where SCHCODE = '0200101' and AC_YEAR = '2009-10'"),
              "09 010007 02008 003 004 005");
}

TEST_F(MappingTest, ASchoolLeavesTheRegisterWithItsLastYear) {
    QString asked;
    // Deletes one year of the school and then tries again with the stale list. The first click
    // ends without a message, which leaves the second question as the last box. On the retry the
    // missing row is noticed after one Yes, before the second question.
    const auto remove = [&](const char* year) {
        map([&](Window& dialog) {
            listSchool(dialog, "1 - Block", year);
            answer(Answer::Yes);
            answer(Answer::Yes);
            click(dialog, "cb_delsch");
            asked = lastBox();
            answer(Answer::Yes);
            answerOk();
            click(dialog, "cb_delsch"); // the list still has the school
            EXPECT_TRUE(lastBox().startsWith("School Deletion: 0200101 - 1\r\rNothing has this code"));
        });
    };
    openWindow("w_initial", 4);
    remove("2009-10");
    EXPECT_FALSE(findWindow("w_initial"));
    EXPECT_EQ(asked, "School Deletion: Are you sure to delete 0200101 - 1 for academic year 2009-10");
    // 2008-09 still exists, so the register keeps the school and only the rows of 2009-10 are
    // gone.
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_SCHOOL order by 1"), "0100101 0200101");
    EXPECT_EQ(stored("select AC_YEAR from VEMU2K_ENROLMENT09 where SCHCODE = '0200101'"), "2008-09");
    remove("2008-09");
    // Only the last remaining year adds this warning to the question.
    EXPECT_TRUE(asked.endsWith("the school leaves the register, too.")) << asked.toStdString();
    EXPECT_EQ(stored("select SCHCODE from VEMU2K_SCHOOL order by 1"), "0100101");
}

TEST_F(MappingTest, ListsFollowTheLevel) {
    // A school without a cluster, but in block 01; it must not turn up among the un-attached
    // schools of block 02.
    run("update VEMU2K_MASTER set CLCODE = null where SCHCODE = '0100101' and AC_YEAR = '2009-10'");
    run("update VEMU2K_MASTER set SCHMGT = 2, SCHCAT = 3");
    map([](Window& dialog) {
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_year")->text(), "2009-10");
        choose(dialog, "ddlb_blk", "01 - 1");
        // Chosen before the level and block change, to see that the old destination does not
        // linger: the list then shows 020007 and the button is disabled.
        choose(dialog, "ddlb_destcluster", "010007 - 1");
        choose(dialog, "ddlb_level", "2 - Cluster");
        choose(dialog, "ddlb_blka", "02 - 1");
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_destcluster")->text(1), "020007 - 1");
        EXPECT_FALSE(dialog.control<Button>("cb_attach2cluster")->isEnabled());
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk")->text(1), "000000 - Un-attached schools");
        // Block 02 itself is not offered as a destination, which leaves only block 01.
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blkdest")->totalItems(), 1);
        auto* schools = dialog.control<ListBox>("lb_schlist");
        choose(dialog, "ddlb_blk", "020007 - 1");
        EXPECT_EQ(schools->text(1), "0200101 - 1");
        choose(dialog, "ddlb_blk", "000000 - Un-attached schools");
        EXPECT_EQ(schools->totalItems(), 0);
        // Now the schools of both blocks lack a cluster, yet only the one in block 02 may be
        // listed.
        run("update VEMU2K_MASTER set CLCODE = null");
        choose(dialog, "ddlb_blk", "020007 - 1");
        choose(dialog, "ddlb_blk", "000000 - Un-attached schools");
        EXPECT_EQ(schools->totalItems(), 1) << "those of other blocks have clusters of their own";
        EXPECT_EQ(schools->text(1), "0200101 - 1");
        EXPECT_FALSE(dialog.control<Button>("cb_movevillage")->isEnabled());
        // Chooses an item by its position, counted from 1, and returns how many schools remain
        // listed.
        const auto schoolsWith = [&](const char* list, int item) {
            choose(dialog, list, dialog.control<DropDownList>(list)->text(item));
            return schools->totalItems();
        };
        // Item n + 1 stands for code n: SCHMGT 2 is item 3 and SCHCAT 3 is item 4. Both filters
        // apply together, and item 4 of ddlb_mgt finds nothing. Item 1, used further down, lifts
        // the filter.
        EXPECT_EQ(schoolsWith("ddlb_mgt", 3), 1);
        EXPECT_EQ(schoolsWith("ddlb_cat", 4), 1);
        EXPECT_EQ(schoolsWith("ddlb_mgt", 4), 0);

        choose(dialog, "ddlb_blkdest", "01 - 1");
        auto* villages = dialog.control<DropDownList>("ddlb_vildest");
        EXPECT_EQ(villages->totalItems(), 1);
        // Adds 02001 to the destination villages, which were limited to the chosen block.
        click(dialog, "cbx_allvillages");
        EXPECT_EQ(villages->totalItems(), 2);

        EXPECT_EQ(schoolsWith("ddlb_mgt", 1), 1);
        // Each choice flips the selection, so choosing the same item twice restores it.
        choose(dialog, "ddlb_1", "2 - Reverse");
        EXPECT_TRUE(schools->isSelected(1));
        choose(dialog, "ddlb_1", "2 - Reverse");
        EXPECT_FALSE(schools->isSelected(1));

        choose(dialog, "ddlb_level", "3 - Village"); // the choice of a level empties the destination
        click(dialog, "cbx_allvillages");
        // Without a destination block there is nothing to choose a village from or to move to, so
        // all three are disabled.
        for (const char* control : {"cbx_allvillages", "ddlb_vildest", "cb_movevillage"})
            EXPECT_FALSE(dialog.control(control)->isEnabled()) << control;
    });
}
