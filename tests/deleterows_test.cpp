/*
 * Deletes school years, places and whole blocks from a small census database and checks what is
 * left by counting rows. Each test gets a freshly filled database from the fixture, adds the
 * references it is about, deletes, and then asks placesOf() where a code still stands. Two things
 * are checked together: that nothing of the deleted unit remains, and that other years, schools
 * and units keep their rows. Snapshots for comparison must be taken before the deletion, because
 * placesOf() reads the tables as they are at that moment.
 */
#include "schema/deleterows.h"

#include "dcf/sectionrows.h"
#include "locations/villagerows.h"
#include "schema/erasedata.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

/// Where a code stands, and in how many rows: "BLOCK.BLKCD 1".
static QStringList placesOf(const QString& code, const QString& condition = {}) {
    // The columns come from the catalogue and not from a list kept here, so a column catalogued as
    // holding a code is checked without a change to this test.
    QStringList places;
    for (const Table& table : tables())
        for (const TableColumn& column : table.columns) {
            // An equal value in such a column would not be a reference to the place, so it must
            // not be reported.
            if (column.holds == Holds::Other || column.holds == Holds::Count) continue;
            // The conditions passed in name AC_YEAR, and the query would fail on a table without
            // that column.
            if (!condition.isEmpty() && !table.column("AC_YEAR")) continue;
            const QString count = found("select count(*) from " + table.name + " where " + column.name +
                                        " = '" + code + "'" + condition);
            // Cuts off the seven characters "VEMU2K_", so VEMU2K_BLOCK with one matching BLKCD
            // gives "BLOCK.BLKCD 1". Columns without a match are left out, which makes an empty
            // list mean that the code is gone.
            if (count != "0") places << table.name.mid(7) + '.' + column.name + ' ' + count;
        }
    return places;
}

/// Block 01 with the villages 01001 (two schools) and 01002, block 02 with a village and a school; two years.
class DeleteRowsTest : public WindowTest {
protected:
    DeleteRowsTest() {
        openCensus();
        const QStringList villages{"01001", "01002", "02001"}, schools{"0100101", "0100102", "0200101"};
        for (const char* block : {"01", "02"})
            run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values (?, 'Block', 2, "
                "'2008-09')",
                {block});
        // The block code is cut from the village code: 01001 belongs to block 01.
        for (const QString& village : villages)
            run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD) "
                "values (?1, 'Village', '2008-09', substr(?1, 1, 2))",
                {village});
        // Puts each school into the register once; its yearly rows follow below. Three schools in
        // two years make the 6 rows of VEMU2K_MASTER that a later test counts.
        for (const QString& school : schools) addSchool(school.toLatin1(), "School", "2008-09");
        for (const char* year : {"2008-09", "2009-10"}) {
            for (const QString& village : villages) EXPECT_TRUE(makeVillageRows(village, "Village", year));
            for (const QString& school : schools) EXPECT_TRUE(makeSchoolRows(school, "School", year));
        }
    }
};

TEST_F(DeleteRowsTest, AYearGoesAloneAndWhole) {
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
        "values ('0100101', '2009-10', 1, 'Teacher', 1, 1, 1)");
    // Lets a row of another school name the school to be deleted, in both years. The mention has
    // to go for the deleted year, while the row itself belongs to 0200101 and must stay.
    run("update VEMU2K_MDM set TAGGED_TOSCH = '0100101' where SCHCODE = '0200101'");
    // The lists contain row counts, so comparing them later shows a lost row even if others of the
    // same table remain.
    const QStringList otherYear = placesOf("0100101", " and AC_YEAR = '2008-09'"),
                      otherSchool = placesOf("0200101");

    ASSERT_TRUE(deleteSchoolYear("0100101", "2009-10")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(placesOf("0100101", " and AC_YEAR = '2009-10'"), QStringList());
    EXPECT_EQ(placesOf("0100101", " and AC_YEAR = '2008-09'"), otherYear);
    EXPECT_EQ(placesOf("0200101"), otherSchool);
    ASSERT_TRUE(deleteSchoolYear("0100101", "2009-10")); // another copy of the program was faster
    // The register has one row for a school whatever the number of its years, so it must outlive
    // all but the last of them.
    EXPECT_EQ(found("select SCHCODE from VEMU2K_SCHOOL where SCHCODE = '0100101'"), "0100101");
    ASSERT_TRUE(deleteSchoolYear("0100101", "2008-09"));
    EXPECT_EQ(placesOf("0100101"), QStringList()) << "the register's row goes with the last year";
}

TEST_F(DeleteRowsTest, BoardResultsStayOnTheFormsOfLaterYears) {
    // Has no condition on the school, so the results of every school count as filled in for
    // 2008-09.
    run("update VEMU2K_EXAMRESULT_TS set TOTENR_B = 7 where AC_YEAR = '2008-09'");
    ASSERT_TRUE(deleteSchoolYear("0100101", "2008-09"));
    // Erasing block 02 reaches school 0200101 by another function than the line above uses for
    // 0100101; both have to spare the board results.
    ASSERT_TRUE(eraseData({.block = "02", .year = "2008-09"}));
    for (const QString school : {"0100101", "0200101"}) {
        EXPECT_EQ(placesOf(school, " and AC_YEAR = '2008-09'"), QStringList("EXAMRESULT_TS.SCHCODE 1"));
        // With the last year gone nothing can show the old results any more, so this deletion must
        // take the spared row of 2008-09 as well.
        ASSERT_TRUE(deleteSchoolYear(school, "2009-10"));
        EXPECT_EQ(placesOf(school), QStringList());
    }
}

TEST_F(DeleteRowsTest, NothingOfAPlaceIsLeftForTheNextHolderOfItsCode) {
    for (const char* habitation : {"0100101", "0100201"})
        run("insert into VEMU2K_HABITATION (HABITCD, HABITNM, INITYEAR, BVCD) "
            "values (?1, 'Habitation', '2009-10', substr(?1, 1, 5))",
            {habitation});
    // The population rows are of 2007-08, a year in which no school has rows, so deleting by
    // school years would miss them. The code 02001 lies in the block that is kept.
    for (const char* place : {"01", "01001", "0100101", "02001"})
        run("insert into VEMU2K_POPULATION (BVHCODE, AC_YEAR, CODEID) values (?, '2007-08', 1)", {place});
    for (const char* cluster : {"010001", "010002"})
        run("insert into VEMU2K_CLUSTER (CL_CODE, CL_NAME, INITYEAR, BCD) values (?, 'Cluster', '2009-10', "
            "'01')",
            {cluster});
    run("insert into VEMU2K_BANKMASTER values ('01', '100', 'Bank')");
    run("insert into VEMU2K_BRANCHMASTER values ('01100100', '01', '100', 'Branch')");
    run("insert into VEMU2K_CITY (CITYCD, CITYNAME, BLKCD, VILCD, INITYEAR) "
        "values ('001', 'City', '01', '01001', '2009-10')");
    run("insert into VEMU2K_EDUBLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('01', 'Other', 2, "
        "'2009-10')");
    // Ties a school of block 02 to a habitation and a cluster of block 01. Deleting block 01 must
    // deal with such references from outside without touching that school.
    run("update VEMU2K_MASTER set HABITCD = '0100101', CLCODE = '010002' where SCHCODE = '0200101'");
    run("update VEMU2K_MDM set TAGGED_TOSCH = '0100102' where SCHCODE = '0200101'");

    EXPECT_EQ(countUses(Holds::Block, "01"), 2);
    // Only schools count as uses of a village: the habitation and the city naming 01001 don't add
    // to the 2, and the number falls to 0 below while both still exist.
    EXPECT_EQ(countUses(Holds::Village, "01001"), 2);
    EXPECT_EQ(countUses(Holds::School, "0100102"), 2);
    // Two yearly rows name the cluster, but they belong to one school and count once.
    EXPECT_EQ(countUses(Holds::Cluster, "010002"), 1);

    for (const char* school : {"0100101", "0100102"}) ASSERT_TRUE(deletePlace(Holds::School, school));
    EXPECT_EQ(placesOf("0100102"), QStringList());
    // A habitation has the same code as a school.
    EXPECT_EQ(placesOf("0100101"),
              QStringList({"HABITATION.HABITCD 1", "MASTER.HABITCD 2", "POPULATION.BVHCODE 1"}));

    // With no school left the village may go, and its habitation 0100101 goes with it. The next
    // check also covers the HABITCD in the two rows of school 0200101, which must be cleared.
    ASSERT_EQ(countUses(Holds::Village, "01001"), 0);
    ASSERT_TRUE(deletePlace(Holds::Village, "01001")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(placesOf("01001") + placesOf("0100101"), QStringList());

    ASSERT_TRUE(deletePlace(Holds::Village, "01002"));
    ASSERT_TRUE(deletePlace(Holds::Block, "01")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(placesOf("01"), QStringList("EDUBLOCK.BLKCD 1"))
        << "educational blocks have codes of their own";
    // Both clusters belong to block 01, but only the unused 010001 goes with it.
    EXPECT_EQ(found("select group_concat(CL_CODE) from VEMU2K_CLUSTER"), "010002")
        << "a school still names it";
    EXPECT_EQ(found("select count(*) from VEMU2K_BRANCHMASTER"), "0");
    // The city row survives although the village and the block it named are gone.
    EXPECT_EQ(found("select CITYNAME from VEMU2K_CITY"), "City");
    EXPECT_EQ(found("select count(*) from VEMU2K_MASTER"), "2") << "the schools of the other block";
}

TEST_F(DeleteRowsTest, SchoolsAreDetachedFromDeletedUnits) {
    const struct {
        Holds kind;
        // "insert" is the table with its column list, "column" the field of VEMU2K_MASTER that
        // refers to the unit.
        const char *insert, *column;
    } units[] = {
        {Holds::City, "VEMU2K_CITY (CITYCD, CITYNAME, INITYEAR)", "CITY"},
        {Holds::Municipality, "VEMU2K_MUNICIPALITY (MUNCD, MUNNAME, INITYEAR)", "MUNICIPALCD"},
        {Holds::Constituency, "VEMU2K_CONSTITUENCY (CONSTCD, CONSTNAME, INITYEAR)", "ACONSTCD"},
    };
    for (const auto& unit : units) {
        run(QString("insert into %1 values ('007', 'Unit', '2009-10')").arg(unit.insert));
        run(QString("update VEMU2K_MASTER set %1 = '007' where SCHCODE = '0100101'").arg(unit.column));
        EXPECT_EQ(countUses(unit.kind, "007"), 1) << "one school of two years";
        EXPECT_TRUE(deletePlace(unit.kind, "007"));
        // An empty list means that both the unit's own row and the references in the school rows
        // are gone.
        EXPECT_EQ(placesOf("007"), QStringList());
    }
    // Still 3 schools times 2 years: the rows were detached, not deleted.
    EXPECT_EQ(found("select count(*) from VEMU2K_MASTER"), "6");
}

TEST_F(DeleteRowsTest, AFailureKeepsEverything) {
    run("drop table VEMU2K_LABDETAILS"); // an office may lack a table; that is no failure
    // Makes the deletion fail in one table, so whatever was deleted from others before it has to
    // be restored.
    run("create trigger refuse before delete on VEMU2K_REPEATERS begin select raise(abort, 'Refused.'); end");
    const QStringList before = placesOf("0100101");
    EXPECT_FALSE(deletePlace(Holds::School, "0100101"));
    EXPECT_EQ(tran_orcl.SQLErrText, "Refused.");
    EXPECT_FALSE(deleteSchoolYear("0100101", "2009-10"));
    EXPECT_EQ(placesOf("0100101"), before);

    run("drop table VEMU2K_SCHOOL");
    // A failed count gives -1 and not 0, since 0 would read as "not used" and invite a deletion.
    EXPECT_EQ(countUses(Holds::Village, "01001"), -1);
}
