/*
 * Drives the windows that add schools, move them and carry blocks into the next year, then reads
 * VEMU2K_MASTER to see that a school has one record a year, whatever code it has been given
 * meanwhile. The helpers queue the answers to message boxes before they click, and they depend on
 * the global gyear, the year that is carried from, which the tests change by hand. The long random
 * test works without windows and calls the moving and carrying functions directly.
 */
#include "current/academicyear.h"
#include "current/globals.h"
#include "generate/f_generate_data.h"
#include "mapping/moves.h"
#include "platform/ui/controls.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <random>

/// A district whose schools come late, move and open again while its blocks are carried forward one by one.
class MovingSchoolsTest : public WindowTest {
protected:
    MovingSchoolsTest() {
        openDistrict();
        autocodeon = true;
        run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) "
            "values ('03001', 'Dahua', '2008-09', '03', '001')");
        // Many schools share their name, even their first year.
        for (const auto& [code, name] :
             {std::pair("0300101", "GPS Barsali"), {"0300102", "GPS Dahua"}, {"0300103", "GPS Chopna"}}) {
            addSchool(code, name, "2008-09");
            for (const char* year : {"2008-09", "2009-10"}) addSchoolYear(code, name, year);
        }
        // The digits from the seventh on set the year: 0300101 gets 1961 and 0300103 gets 1963.
        // Schools of the same name can then be told apart by it.
        run("update VEMU2K_MASTER set YEARESTD = 1960 + substr(SCHCODE, 7) where VILCODE = '03001'");
        // With this status 0300102 is not carried, so it is missing from the first list of
        // 2010-11.
        run("update VEMU2K_MASTER set SCHSTATUS = 1 where SCHCODE = '0300102'");
        tran_orcl.commit();
    }
    ~MovingSchoolsTest() override { tran_orcl.disconnect(); }

    // No code is typed, so the school gets the next number in its village: "Late" becomes 0200102,
    // after 0200101. Its record belongs to the year in gyear.
    static void codify(const char* block, const char* village, const QString& name) {
        openWindow("w_initial", 4);
        Window& schools = openedWindow("w_initial");
        choose(schools, "ddlb_1", block);
        choose(schools, "ddlb_village", village);
        type(schools, name);
        press(schools, "Return");
        clickCloseBox(schools);
    }
    /// Selects a school in the list of its block, and does `work` with it.
    static void map(const QString& block, const QString& school, const char* year,
                    const std::function<void(Window&)>& work) {
        // Registered before openWindow, so that somebody is there to work the dialog when it
        // appears.
        inNextWindow([=](Window& dialog) {
            choose(dialog, "ddlb_year", year);
            choose(dialog, "ddlb_level", "1 - Block");
            choose(dialog, "ddlb_blk", block);
            auto* list = dialog.control<ListBox>("lb_schlist");
            // Items count from 1. Each is set, not just the wanted one, so an earlier selection is
            // cleared.
            for (int i = 1; i <= list->totalItems(); ++i)
                list->setSelected(i, list->text(i).startsWith(school));
            work(dialog);
            click(dialog, "cb_close");
        });
        openWindow("w_mapping");
    }
    static void move(const QString& from, const QString& school, const char* year, const char* block,
                     const char* village) {
        map(from, school, year, [=](Window& dialog) {
            choose(dialog, "ddlb_blkdest", block);
            choose(dialog, "ddlb_vildest", village);
            // The questions and the notice come up during the click, so their answers must be
            // waiting.
            for (int i = 0; i < 3; ++i) answer(Answer::Yes);
            answerOk();
            click(dialog, "cb_transferschool");
        });
        EXPECT_TRUE(lastBox().contains("Successfull")) << lastBox().toStdString();
    }
    /// Carries forward from the year in use. Returns the lines of the message list.
    static QStringList carry(const char* block, int blocks) {
        QStringList lines;
        // Capturing by reference works because the dialog is finished when openWindow returns, and
        // `lines` is read only after that.
        inNextWindow([&](Window& dialog) {
            // One Yes more than there are blocks: three blocks take four.
            for (int i = 0; i <= blocks; ++i) answer(Answer::Yes);
            answerOk();
            choose(dialog, "ddlb_blk", block);
            choose(dialog, "ddlb_year", yearsLater(gyear, 1));
            click(dialog, "cb_gen");
            screenshot(dialog, "carried-" + yearsLater(gyear, 1));
            const auto* list = dialog.control<ListBox>("lb_mess");
            for (int i = 1; i <= list->totalItems(); ++i) lines << list->text(i);
            click(dialog, "cb_close");
        });
        openWindow("w_message", "00Generating data...");
        return lines;
    }
    static QString schoolsOf(const char* year) {
        return stored(
            QString("select SCHCODE, SCHNAME from VEMU2K_MASTER where AC_YEAR = '%1' order by 1").arg(year));
    }
};

TEST_F(MovingSchoolsTest, EveryWorkingSchoolIsInTheNewYearOnce) {
    // Block 01 is left out, so the changes below meet a new year that is only partly filled.
    carry("02 - Betul", 1);
    carry("03 - Chicholi", 1);
    EXPECT_EQ(schoolsOf("2010-11"), "0200101 GHSS Khedi 0300101 GPS Barsali 0300103 GPS Chopna");

    codify("Betul - 02", "Khedi - 02001", "Late");
    // Moved in the new year alone, Barsali stays 0300101 in 2009-10 and becomes 0100103 in
    // 2010-11. Chopna is moved in the old year instead, to 0200103, and Khedi becomes 0300104 in
    // both.
    move("03 - Chicholi", "0300101", "2010-11", "01 - Amla", "01001 - Barsali");
    move("03 - Chicholi", "0300103", "2009-10", "02 - Betul", "02001 - Khedi");
    move("02 - Betul", "0200101", "All Years", "03 - Chicholi", "03001 - Dahua");
    // Opened after its block was carried, this school has no record in 2010-11 until the second
    // run.
    map("03 - Chicholi", "0300102", "2009-10", [](Window& dialog) {
        choose(dialog, "ddlb_schstatus", "0 - Operational / Working");
        answer(Answer::Yes);
        click(dialog, "cb_schstatus");
    });
    // With gyear a year ahead, "New" gets a record in 2010-11 but none in 2009-10, so the run from
    // 2009-10 does not count it. Its code is 0300105, as GHSS Khedi has taken 0300104.
    gyear = "2010-11";
    codify("Chicholi - 03", "Dahua - 03001", "New");
    gyear = "2009-10";

    const QStringList moved{"0200103 : GPS Chopna is not carried. In 2010-11 it has the code 0300103",
                            "0300101 : GPS Barsali is not carried. In 2010-11 it has the code 0100103"};
    EXPECT_EQ(carry("00 - All Blocks", 3), moved);
    // Carried are 0100101, 0200102 and 0300102. The other three, 0200103, 0300101 and 0300104,
    // have their record already, the first two under a different code.
    EXPECT_EQ(lastBox(), "Generate data: Data generation process completed.\r\rSchools carried: 3\r"
                         "Schools that had their record already: 3");
    const QString all = "0100101 GPS Barsali 0100103 GPS Barsali 0200102 Late 0300102 GPS Dahua "
                        "0300103 GPS Chopna 0300104 GHSS Khedi 0300105 New";
    EXPECT_EQ(schoolsOf("2010-11"), all);
    EXPECT_EQ(carry("00 - All Blocks", 3), moved);
    EXPECT_TRUE(lastBox().endsWith("Generated before: 01, 02, 03")) << lastBox().toStdString();
    EXPECT_EQ(schoolsOf("2010-11"), all);

    gyear = "2010-11";
    EXPECT_EQ(carry("00 - All Blocks", 3), QStringList());
    EXPECT_EQ(lastBox(), "Generate data: Data generation process completed.");
    EXPECT_EQ(schoolsOf("2011-12"), all);
}

/// Two thousand moves, new names, late schools and new years. A mark in its record tells which school it is.
TEST_F(MovingSchoolsTest, NoneIsLostOrDoubledInManyYears) {
    // The seed is fixed so that a failure can be repeated.
    std::mt19937 random(1);
    // Divides by the size, so the list must not be empty; hence the check of `there` before a
    // school is moved.
    const auto one = [&](const QStringList& of) { return of[random() % of.size()]; };
    const auto codes = [](const QString& from) {
        return found("select " + from).split(' ', Qt::SkipEmptyParts);
    };
    const auto carryTo = [](const QString& year, const QStringList& blocks) {
        for (const QString& block : blocks) {
            answer(Answer::Yes);
            f_generate_data_blk_2k6(block, block, year);
        }
    };
    const QStringList blocks{"01", "02", "03"};
    run("pragma synchronous = off");
    run("delete from VEMU2K_MASTER");
    // The remainder deals out ten villages to each block: 101 leaves 2 and becomes 03101, 102
    // leaves 0 and becomes 01102.
    for (int village = 101; village <= 130; ++village)
        run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values (?1 || ?2, 'Village', '2008-09')",
            {blocks[village % 3], village});
    int schools = 0;
    for (int step = 0; step < 2000; ++step) {
        // Either year may be drawn, so a school can begin in the next year before its block has
        // been carried there.
        const QString next = yearsLater(gyear, 1), year = one({gyear, next}),
                      village = one(codes("VILCODE from VEMU2K_VILLAGE")), code = nextSchoolCode(village);
        const QStringList there = codes("SCHCODE from VEMU2K_MASTER where AC_YEAR = '" + year + "'");
        // The first twenty steps add schools. Then, of 50 chances, one adds a school, one ends the
        // year, three carry a single block early, five rename, one moves a village and 39 move a
        // school.
        const int what = schools < 20 ? 0 : int(random() % 50);
        if (what == 0) { // two schools of each name
            // Formed before `schools` is raised below: the first two are both "GPS 0", with marks
            // 1 and 2 and the years 1901 and 1902.
            const QByteArray name = "GPS " + QByteArray::number(schools / 2);
            addSchool(code.toLatin1(), name, gyear.toLatin1());
            addSchoolYear(code.toLatin1(), name, year.toLatin1());
            run("update VEMU2K_MASTER set GEN5 = ?1, YEARESTD = 1900 + ?1 where SCHCODE = ?2",
                {++schools, code});
        } else if (what == 1) {
            carryTo(next, blocks);
            // A lost school lowers both numbers and a doubled one raises the first alone, so 20
            // schools must give "20 20".
            const QString marks =
                found("select count(*), count(distinct GEN5) from VEMU2K_MASTER where AC_YEAR = ?", {next});
            ASSERT_EQ(marks, QString("%1 %1").arg(schools)) << next.toStdString();
            gyear = next;
        } else if (what < 5) {
            carryTo(next, {one(blocks)});
        } else if (what < 10) {
            run("update VEMU2K_SCHOOL set SCHNAME = 'New ' || ? where SCHCODE = ?",
                {step, one(codes("SCHCODE from VEMU2K_SCHOOL"))});
        } else if (what == 10) {
            ASSERT_TRUE(moveVillage(village, nextVillageCode(one(blocks)), year));
        } else if (!there.isEmpty()) {
            Values places;
            ASSERT_EQ(moveSchool(one(there), code, one({year, ""}), places), Moved::Yes);
        }
    }
}

TEST_F(MovingSchoolsTest, AMovedSchoolIsNotTakenForAnotherWhenItGetsANewName) {
    addSchool("0200102", "GPS Chopna", "2008-09");
    addSchoolYear("0200102", "GPS Chopna", "2009-10");
    tran_orcl.commit();
    carry("03 - Chicholi", 1);
    move("03 - Chicholi", "0300103", "2010-11", "01 - Amla", "01001 - Barsali");
    openWindow("w_initial", 4);
    Window& schools = openedWindow("w_initial");
    choose(schools, "ddlb_1", "Amla - 01");
    choose(schools, "ddlb_village", "Barsali - 01001");
    // Row 3 is the moved school, 0100103, after 0100101 and 0100102.
    fillCell(*schools.control<DataView>("dw_initial"), 3, "SCHNAME", "GPS Barsali Kalan");
    answer(Answer::Yes);
    clickCloseBox(schools);
    EXPECT_EQ(stored("select SCHNAME from VEMU2K_SCHOOL where SCHCODE = '0100103'"), "GPS Barsali Kalan");
    EXPECT_EQ(carry("00 - All Blocks", 3),
              QStringList("0300103 : GPS Chopna is not carried. In 2010-11 it has the code 0100103"));

    inNextWindow([](Window& dialog) {
        answer(Answer::Yes);
        // The run leaves a line in the list, so the window has to stay open until it is closed by
        // a click.
        f_generate_data_2k6();
        ASSERT_FALSE(dialog.isClosed()) << "nobody could have read the line";
        click(dialog, "cb_close");
    });
    openWindow("w_message", "00Generating data...");
}

/// Blocks 02 and 03 have a school of the same name and first year. Nobody has told when they were
/// established.
TEST_F(MovingSchoolsTest, ANamesakeWaitsForItsOwnBlock) {
    addSchool("0200102", "GPS Chopna", "2008-09");
    addSchoolYear("0200102", "GPS Chopna", "2009-10");
    run("update VEMU2K_MASTER set YEARESTD = null");
    tran_orcl.commit();
    carry("03 - Chicholi", 1);
    // Without its older records 0300103 stands in 2010-11 with no past, and could pass for the new
    // place of 0200102.
    for (const char* year : {"2008-09", "2009-10"})
        map("03 - Chicholi", "0300103", year, [](Window& dialog) {
            answer(Answer::Yes);
            answer(Answer::Yes);
            click(dialog, "cb_delsch");
        });
    // No line means that 0200102 was not taken for 0300103; it gets a record of its own.
    EXPECT_EQ(carry("02 - Betul", 1), QStringList());
    EXPECT_EQ(schoolsOf("2010-11"),
              "0200101 GHSS Khedi 0200102 GPS Chopna 0300101 GPS Barsali 0300103 GPS Chopna");
}
