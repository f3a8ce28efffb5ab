/*
 * Fills the tables that name places, gives villages, schools, units and banks new codes, and
 * checks that the columns derived from a code follow it while the counts stay whole. A school's
 * code holds its parents: two digits for the block, three for the village, two for the school. The
 * sum of counts taken in the constructor is what later sums are held against.
 */
#include "schema/newcodes.h"

#include "current/globals.h"
#include "tests/support/census.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

/// Two years of a school in every table that can name its places. The habitation has the same code as the
/// school.
class NewCodesTest : public WindowTest {
protected:
    NewCodesTest() {
        openCensus();
        for (const char* year : {"2008-09", "2009-10"}) fillEveryTable(places, year);
        counts = sumOfCounts();
    }
    // Initialised in place, so it is ready when the constructor body fills the tables from it.
    const QHash<Holds, QString> places{{Holds::Block, "03"},       {Holds::Village, "03001"},
                                       {Holds::School, "0300101"}, {Holds::Habitation, "0300101"},
                                       {Holds::Cluster, "030007"}, {Holds::Panchayat, "03008"}};
    qint64 counts;
};

TEST_F(NewCodesTest, AVillageTakesAllThatIsInItAlong) {
    // The register below shows a single village, so the second pair finds no row there, and that
    // is no failure.
    ASSERT_TRUE(giveNewCodes({{Holds::Village, "03001", "05012"}, {Holds::Village, "03002", "05011"}}))
        << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(columnsWith("03001"), QStringList());
    EXPECT_EQ(sumOfCounts(), counts);
    EXPECT_EQ(found("select VILCODE, BCD, VCD from VEMU2K_VILLAGE"), "05012 05 012");
    // The village part changes and the school's own 01 stays, so 0300101 becomes 0501201.
    EXPECT_EQ(found("select SCHCODE, VILCODE, SCD from VEMU2K_SCHOOL"), "0501201 05012 01");
    EXPECT_EQ(found("select HABITCD, BVCD, HCD from VEMU2K_HABITATION"), "0501201 05012 01");
    EXPECT_EQ(found("select distinct SCHCODE, BLKCD, VILCODE, HABITCD, CLCODE, PNCHCD from VEMU2K_MASTER"),
              "0501201 05 05012 0501201 030007 03008");
    EXPECT_EQ(found("select BLKCD, VILCD from VEMU2K_CITY"), "05 05012");
}

TEST_F(NewCodesTest, ASchoolLeavesTheHabitationOfTheSameCode) {
    // Limited to 2009-10, so the record of 2008-09 keeps its places. The new code brings block 04
    // and village 04002 along, but the habitation stays 0300101.
    ASSERT_TRUE(giveNewCodes({{Holds::School, "0300101", "0400203"}}, "2009-10"));
    EXPECT_EQ(found("select SCHCODE, BLKCD, VILCODE, HABITCD from VEMU2K_MASTER order by AC_YEAR"),
              "0300101 03 03001 0300101 0400203 04 04002 0300101");
    EXPECT_EQ(found("select SCHCODE from VEMU2K_SCHOOL"), "0300101") << "the register has no years";

    ASSERT_TRUE(giveNewCodes({{Holds::School, "0300101", "0400204"}}));
    EXPECT_EQ(found("select SCHCODE, VILCODE, SCD from VEMU2K_SCHOOL"), "0400204 04002 04");
    for (const QString& column : columnsWith("0300101"))
        EXPECT_TRUE(column.endsWith(".HABITCD") || column.endsWith(".BVHCODE")) << column.toStdString();
}

TEST_F(NewCodesTest, UnitsAndBanksTakeTheirNumbersAlong) {
    ASSERT_TRUE(giveNewCodes({{Holds::Cluster, "030007", "050011"}, {Holds::Panchayat, "03008", "05012"}}));
    EXPECT_EQ(columnsWith("030007") + columnsWith("03008"), QStringList());
    EXPECT_EQ(found("select CL_CODE, BCD, CCD from VEMU2K_CLUSTER"), "050011 05 0011");
    EXPECT_EQ(found("select PNCHCD, BLKCD, PCD from VEMU2K_PANCHAYAT"), "05012 05 012");

    // The code is block and bank number together. The branch takes over both and keeps its last
    // three digits, 001.
    ASSERT_TRUE(giveBanksNewCodes({{"03100", "05101"}}));
    EXPECT_EQ(found("select BLKCD, BANKID from VEMU2K_BANKMASTER"), "05 101");
    EXPECT_EQ(found("select BRANCHID, BLKCD, BANKID from VEMU2K_BRANCHMASTER"), "05101001 05 101");
}

TEST_F(NewCodesTest, TablesThatTheOfficeHasDroppedArePassedOverAndFailuresUndone) {
    run("drop table VEMU2K_LABDETAILS");
    const QList<NewCode> codes{{Holds::Village, "03001", "05012"}};
    run("create trigger refuse before update on VEMU2K_SUPPVARENTRY begin select raise(abort, 'Refused.'); "
        "end");
    // Taken after the table is dropped and the trigger made, so a difference can come only from
    // giveNewCodes.
    const QStringList before = everyRow();
    EXPECT_FALSE(giveNewCodes(codes));
    EXPECT_EQ(tran_orcl.SQLErrText, "Refused.");
    EXPECT_EQ(everyRow(), before);
    run("drop trigger refuse");
    EXPECT_TRUE(giveNewCodes(codes)) << tran_orcl.SQLErrText.toStdString();
}

TEST_F(NewCodesTest, PopulationIsAddedUp) {
    // Block 05 now has a row for 2009-10, to which the 1 of block 03 must be added, giving 6. For
    // 2008-09 it has none and simply takes over the 1.
    run("insert into VEMU2K_POPULATION (BVHCODE, AC_YEAR, CODEID, TOT610B) values ('05', '2009-10', 2, 5)");
    ASSERT_TRUE(addPopulation("03", "05")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(sumOfCounts(), counts + 5);
    EXPECT_EQ(found("select AC_YEAR, TOT610B from VEMU2K_POPULATION where length(BVHCODE) = 2 order by 1"),
              "2008-09 1 2009-10 6");
}
