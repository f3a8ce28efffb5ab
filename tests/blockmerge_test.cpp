/*
 * Merges block 02 into block 01 through the dialog w_mergeblk and checks the new codes, the
 * refusals and the rows afterwards. The fixture fills the tables for five villages in two years
 * and gives panchayats, clusters and banks names that hold their first codes, so a row can be
 * traced after its code has changed. merge() opens the dialog with the year and the receiving
 * block chosen and runs a test's script in it; plan() reads the list of old and new village codes.
 * Totals and full snapshots taken before are then compared with the state after.
 */
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "tests/support/census.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

/// Block 01 with village 040, block 02 with the villages 001, 002 and 005; each village with a school and a
/// panchayat of its own number, each block with a cluster 0001 and a bank 100. Two years, every table.
class BlockMergeTest : public WindowTest {
protected:
    BlockMergeTest() {
        openCensus();
        gyear = "2009-10";
        // The first two digits are the block, the other three the village. From 02001 come block
        // 02, school 0200101 and cluster 020001.
        for (const QString village : {"01040", "01001", "02001", "02002", "02005"})
            for (const char* year : {"2008-09", "2009-10"})
                fillEveryTable({{Holds::Block, village.left(2)},
                                {Holds::Village, village},
                                {Holds::School, village + "01"},
                                {Holds::Habitation, village + "01"},
                                {Holds::Cluster, village.left(2) + "0001"},
                                {Holds::Panchayat, village}},
                               year);
        run("update VEMU2K_PANCHAYAT set PNCHNAME = 'Panchayat ' || PNCHCD");
        run("update VEMU2K_CLUSTER set CL_NAME = 'Cluster ' || CL_CODE");
        run("update VEMU2K_BANKMASTER set BANK_NAME = 'Bank ' || BLKCD");
        tran_orcl.commit();
        // Taken when the filling is done. A merge moves figures to other codes, so this sum has to
        // be the same afterwards.
        counts = sumOfCounts();
    }

    // The script runs when year and receiving block are set, and cb_3 is clicked after it, so a
    // script must leave the dialog open.
    static void merge(const std::function<void(Window&)>& script) {
        inNextWindow([=](Window& dialog) {
            choose(dialog, "ddlb_year", "2009-10");
            choose(dialog, "ddlb_blk", "01 - 1");
            script(dialog);
            click(dialog, "cb_3");
        });
        openWindow("w_mergeblk");
    }
    static QString plan(Window& dialog) {
        // The list counts its lines from 1, not from 0.
        QStringList lines;
        auto* list = dialog.control<ListBox>("lb_old2new");
        for (int i = 1; i <= list->totalItems(); i++) lines << list->text(i);
        return lines.join(", ");
    }
    qint64 counts;
};

TEST_F(BlockMergeTest, NothingIsLeftUnderTheOldCodes) {
    // Makes the receiving block younger than the merged one; the merged result has to show the
    // earlier year, 2008-09. Block 03 begins after the chosen year, so the dialog doesn't offer
    // it, but it has to survive.
    run("update VEMU2K_BLOCK set INITYEAR = '2009-10' where BLKCD = '01'");
    run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('03', 'Later', 'N', "
        "'2010-11')");
    // A school outside any panchayat names its block there.
    run("update VEMU2K_MASTER set PNCHCD = BLKCD where AC_YEAR = '2009-10'");
    openWindow("w_initial", 4);
    // The new numbers continue after 040, the highest in block 01, and run backwards: 005 becomes
    // 041 and 001 becomes 045. The numbers 003 and 004 are in the plan although no such villages
    // exist.
    const QString codes = "02001 -> 01045, 02002 -> 01044, 02003 -> 01043, 02004 -> 01042, 02005 -> 01041";
    merge([&](Window& dialog) {
        // Choosing the block a second time has to rebuild the plan and not append to it.
        for (int i = 0; i < 2; i++) choose(dialog, "ddlb_blk2merge", "02 - 1");
        EXPECT_EQ(plan(dialog), codes);
        screenshot(dialog, "merge");
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_merge");
        EXPECT_EQ(plan(dialog), codes);
        screenshot(dialog, "merged");
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk")->totalItems(), 1);
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk2merge")->totalItems(), 0);
        EXPECT_FALSE(dialog.control<Button>("cb_merge")->isEnabled());
    });
    EXPECT_EQ(lastBox(), "Merge Blocks: Process of merging block : 02 into block 01 is over.");
    EXPECT_FALSE(findWindow("w_initial"));
    EXPECT_EQ(stored("select BLKCD, INITYEAR from VEMU2K_BLOCK order by 1"), "01 2008-09 03 2010-11");
    EXPECT_EQ(columnsWith("02"), QStringList());
    EXPECT_EQ(sumOfCounts(), counts);

    EXPECT_EQ(stored("select VILCODE || '/' || VCD from VEMU2K_VILLAGE where VILCODE > '01040' order by 1"),
              "01041/041 01044/044 01045/045");
    // Number 0001 is taken in block 01, so the cluster that comes over gets 0002. Its name shows
    // that it was 020001. Bank 100 likewise becomes 101 below.
    EXPECT_EQ(stored("select CL_CODE, CL_NAME from VEMU2K_CLUSTER order by 1"),
              "010001 Cluster 010001 010002 Cluster 020001");
    EXPECT_EQ(stored("select BRANCHID, BANK_NAME from VEMU2K_BRANCHMASTER join VEMU2K_BANKMASTER "
                     "using (BLKCD, BANKID) order by 1"),
              "01100001 Bank 01 01101001 Bank 02");
    EXPECT_EQ(stored("select SCHCODE, PNCHNAME, HABITCD, nvl(CLCODE, '-') from VEMU2K_MASTER "
                     "join VEMU2K_PANCHAYAT using (PNCHCD) where AC_YEAR = '2008-09' and SCHCODE > '01041' "
                     "order by 1"),
              "0104101 Panchayat 02005 0104101 - 0104401 Panchayat 02002 0104401 - 0104501 Panchayat 02001 "
              "0104501 -");
    EXPECT_EQ(stored("select TOT610B from VEMU2K_POPULATION where BVHCODE = '01'"), "2 2");
}

TEST_F(BlockMergeTest, AMergeThatIsRefusedChangesNothing) {
    // Stops the merge at one table, when others may already have new codes, so equal snapshots
    // prove that everything was taken back.
    run("create trigger refuse before update on VEMU2K_SUPPVARENTRY begin select raise(abort, 'Refused.'); "
        "end");
    const QStringList before = everyRow();
    merge([](Window& dialog) {
        choose(dialog, "ddlb_blk2merge", "02 - 1");
        // The first click is answered with No and brings no further box, so an Ok is queued only
        // for the second one.
        answer(Answer::No);
        click(dialog, "cb_merge");
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_merge");
    });
    EXPECT_EQ(lastBox(), "Merge Blocks: Refused.");
    run("drop trigger refuse");
    merge([](Window& dialog) { // the merged block has another village since the plan was shown
        choose(dialog, "ddlb_blk2merge", "02 - 1");
        // Happens between showing the plan and pressing the button. The highest number is now 6
        // instead of 5, so the codes shown no longer fit the villages.
        run("update VEMU2K_VILLAGE set VILCODE = '02006' where VILCODE = '02005'");
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_merge");
    });
    EXPECT_EQ(lastBox(), "Merge Blocks: The villages have changed. Choose the block again.");
    run("update VEMU2K_VILLAGE set VILCODE = '02005' where VILCODE = '02006'");
    EXPECT_EQ(everyRow(), before);
}

TEST_F(BlockMergeTest, WhatHasNoNewCodeIsToldBefore) {
    // In the first case five numbers after 995 would end at 1000. In the third the plan ends at
    // village 005, the highest in the block, so a school in 009 finds no new code.
    const struct {
        const char *change, *reason;
    } cases[] = {
        {"update VEMU2K_VILLAGE set VILCODE = '01995' where VILCODE = '01040'",
         "The new village codes would go beyond 01999."},
        {"insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values ('02000', 'Old', '2008-09')",
         "Village 02000 would get the code of a village that is there already."},
        {"update VEMU2K_MASTER set SCHCODE = '0200901' where SCHCODE = '0200501'",
         "School 0200901 belongs to a village that the new codes leave out. Initialize village 02009 first."},
        {"delete from VEMU2K_SCHOOL where SCHCODE > '02'", "No records exists in this block."},
    };
    for (const auto& [change, reason] : cases) {
        run(change);
        merge([&](Window& dialog) {
            // The Ok is queued before the block is chosen, because the reason comes up on choosing
            // and not on merging.
            answerOk();
            choose(dialog, "ddlb_blk2merge", "02 - 1");
            EXPECT_EQ(lastBox(), QString("Merge Blocks: ") + reason);
            EXPECT_FALSE(dialog.control<Button>("cb_merge")->isEnabled());
        });
    }
}
