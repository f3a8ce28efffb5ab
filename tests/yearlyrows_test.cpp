/*
 * Checks the functions that make the rows a school or village needs in each yearly table. The
 * tests call them on a census with the current year set to 2009-10 and compare the stored rows as
 * text, by value or by number per table. Beyond the starting values they settle what a second call
 * may do: it adds what is missing and leaves existing rows alone. They also cover calls that are
 * refused and calls that have nothing to make.
 */
#include "dcf/sectionrows.h"
#include "locations/villagerows.h"
#include "schema/catalogue.h"
#include "seed/f_populate_suppvar.h"
#include "tests/support/census.h"
#include "tests/support/windowtest.h"

/// All values of a query's rows: "1 2, 3 4"; the refusal when it fails.
static QString result(const QString& sql, const Values& values = {}) {
    ResultTable rows;
    // A failed query gives its error text as the result, so a comparison shows the reason and
    // doesn't pass as an empty table.
    if (!tran_orcl.read(sql, values, rows)) return tran_orcl.SQLErrText;
    QStringList lines;
    for (int row = 0; row < rows.rowCount(); ++row) {
        QStringList line;
        for (int column = 0; column < rows.columns.size(); ++column) line << rows.at(row, column).text();
        lines << line.join(' ');
    }
    return lines.join(", ");
}

/// How many rows a place has: "MDM 1, REPEATERS 7".
static QString rowCounts(const QString& keyColumn, const QString& code) {
    QStringList counts;
    for (const Table& table : tables()) {
        // Tables without both key columns can't hold yearly rows of the place and are left out.
        if (!table.key.contains(keyColumn) || !table.key.contains("AC_YEAR")) continue;
        const QString count =
            result("select count(*) from " + table.name + " where " + keyColumn + " = ?", {code});
        // mid(7) drops the prefix "VEMU2K_". Tables without rows are not listed, so "" means that
        // the place has none at all.
        if (count != "0") counts << table.name.mid(7) + ' ' + count;
    }
    return counts.join(", ");
}

class YearlyRowsTest : public WindowTest {
protected:
    YearlyRowsTest() {
        openCensus();
        // The makers are mostly called without a year and then work for this one.
        gyear = "2009-10";
    }
};

TEST_F(YearlyRowsTest, ANewSchoolHasTheRowsOfEverySection) {
    // The space before the name is there on purpose: the name is expected without it below. The
    // code holds the place, block 03 and village 03007 in 0300701.
    ASSERT_TRUE(makeSchoolRows("0300701", " Govt Primary School")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(rowCounts("SCHCODE", "0300701"),
              "CLSBYCONDITION 8, EXAMRESULT_TS 8, EXAMRESULTBYSTREAM 6, LABDETAILS 9, ENROLMENTBYSTREAM 30, "
              "REPEATERSBYSTREAM 30, TCHBYSUBJECT 38, DISABILITY 1, ENRCENTXAM 1, ENROLAGE 1, ENROLAGE2 1, "
              "INCENTIVES 1, MASTER 1, ATTENDANCE09 5, DISABILITY09 7, ENRAGEBYCASTE 19, ENRBYSUBJECTGRP 1, "
              "ENRMEDINSTR 4, ENROLMENT09 6, EXAMINATION09 4, INCENTIVES09 10, MDM 1, REPEATERS 7");

    EXPECT_EQ(
        result("select BLKCD, VILCODE, SCHNAME, SCHMGT, CAL_YN, WORKDAYS, SCHSTATUS from VEMU2K_MASTER"),
        "03 03007 Govt Primary School 9 9 0 0");
    EXPECT_EQ(result("select MEDSEQ, MEDINSTR from VEMU2K_ENRMEDINSTR order by 1"), "1 99, 2 98, 3 98, 4 98");
    EXPECT_EQ(result("select ITEMIDGROUP, ITEMID from VEMU2K_REPEATERS order by 1, 2"),
              "2 2, 2 3, 2 4, 2 5, 3 1, 3 2, 3 3");
    // This table goes back over eight years, 2002-03 to 2009-10, which gives the 8 rows counted
    // above.
    EXPECT_EQ(result("select min(AC_YEAR), max(AC_YEAR), max(CLASSID) from VEMU2K_EXAMRESULT_TS"),
              "2002-03 2009-10 10");
    EXPECT_EQ(result("select KITSHED, TAGGED_YN, KGBV_MODEL, DAYS_WITHFOOD from VEMU2K_MDM"), "9 2 4 0");

    // A count that is null would make every sum with it null.
    for (const Table& table : tables()) {
        const QStringList counts = table.holding(Holds::Count);
        // Without a count column the joined condition would be a bare "is null", which is no valid
        // SQL. With columns A and B it reads "A is null or B is null".
        if (!table.hasSchoolYear() || counts.isEmpty()) continue;
        EXPECT_EQ(result("select count(*) from " + table.name + " where " + counts.join(" is null or ") +
                         " is null"),
                  "0")
            << table.name.toStdString();
    }
}

TEST_F(YearlyRowsTest, OnlyMissingRowsAreMade) {
    ASSERT_TRUE(makeSchoolRows("0300701", "Govt Primary School"));
    // Each change stands for work done after the rows were first made: a new name, a typed count,
    // a lost row and rows whose key was altered.
    for (const char* change : {
             "update VEMU2K_MASTER set SCHNAME = 'Renamed', MEDINSTR1 = 4, MEDINSTR2 = 19",
             "update VEMU2K_ENRMEDINSTR set MEDINSTR = 4, C1B = 12 where MEDSEQ = 1",
             "delete from VEMU2K_ENRMEDINSTR where MEDSEQ = 2",
             "update VEMU2K_EXAMRESULT_TS set CLASSID = 9 where AC_YEAR = '2005-06'",
             "update VEMU2K_ENRBYSUBJECTGRP set GROUPCODE = 2",
         })
        ASSERT_TRUE(tran_orcl.execute(change)) << change;

    // Some callers don't know the school's name.
    ASSERT_TRUE(makeSchoolRows("0300701", "")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(result("select SCHNAME from VEMU2K_MASTER"), "Renamed");
    // The first row keeps its medium 4 and its count 12. The deleted second row comes back with
    // 19, the medium that the school's record now names, and not with the 98 of a new school.
    EXPECT_EQ(result("select MEDSEQ, MEDINSTR, C1B from VEMU2K_ENRMEDINSTR order by 1"),
              "1 4 12, 2 19 0, 3 98 0, 4 98 0");
    // The row of 2005-06 now belongs to class 9, so the one for class 10 is missing and is made:
    // one row of class 9 and again eight of class 10.
    EXPECT_EQ(result("select CLASSID, count(*) from VEMU2K_EXAMRESULT_TS group by 1"), "9 1, 10 8");
    EXPECT_EQ(result("select GROUPCODE from VEMU2K_ENRBYSUBJECTGRP order by 1"), "1, 2");
}

// The school's own entry is written first, outside the refused call. A refusal must undo what that
// call has made and nothing before it.
TEST_F(YearlyRowsTest, ARefusedRowLeavesNoneOfThem) {
    addSchool("0300701", "Govt Primary School", "2009-10");
    EXPECT_FALSE(makeSchoolRows("0300701", QString(51, 'x')));
    EXPECT_EQ(tran_orcl.SQLErrText, "School name must have at most 50 characters.");
    // A blank name is refused here because there is no record yet; for a school that has one, the
    // test before passes an empty name.
    EXPECT_FALSE(makeSchoolRows("0300701", " "));
    EXPECT_FALSE(makeSchoolRows("", "Govt Primary School"));
    EXPECT_EQ(rowCounts("SCHCODE", "0300701"), "");
    EXPECT_EQ(result("select SCHCODE from VEMU2K_SCHOOL"), "0300701") << "earlier work must stay";
}

/// A school without a record of the year gets no other rows of it: they would be counted, and keep that year
/// from being generated.
TEST_F(YearlyRowsTest, ASchoolWithoutARecordOfTheYearGetsNoRows) {
    addSchoolYear("0300701", "Govt Primary School", "2008-09");
    // Having nothing to make counts as success, so the result alone doesn't tell whether a row
    // exists.
    EXPECT_TRUE(f_insert_mdm("0300701", "Govt Primary School"));
    EXPECT_EQ(rowCounts("SCHCODE", "0300701"), "MASTER 1");
    EXPECT_TRUE(f_insert_mdm("0300701", "Govt Primary School", "2008-09"));
    // The year given in the call decides, not the current one. KITSHED starts with 2 here, while
    // the new school of 2009-10 above has 9.
    EXPECT_EQ(result("select AC_YEAR, KITSHED from VEMU2K_MDM"), "2008-09 2");
}

TEST_F(YearlyRowsTest, HiddenSupplementaryVariablesAreNotAsked) {
    ASSERT_TRUE(f_populate_suppvar());
    // Leaves the variables up to 2 visible, and just these get an entry.
    ASSERT_TRUE(tran_orcl.execute("update VEMU2K_SUPPVAR set VISIBLE_YN = 2 where VARID > 2"));
    addSchoolYear("0300701", "Govt Primary School", "2009-10");
    ASSERT_TRUE(f_insert_supvarentry("0300701", ""));
    EXPECT_EQ(result("select VARID from VEMU2K_SUPPVARENTRY order by 1"), "0, 1, 2");
}

TEST_F(YearlyRowsTest, ANewVillageHasItsRows) {
    const QString longName = "A village with a name of 35 letters";
    ASSERT_TRUE(makeVillageRows("03007", longName)) << tran_orcl.SQLErrText.toStdString();
    // The second call succeeds but changes nothing: the counts stay at one per table and the first
    // name remains.
    ASSERT_TRUE(makeVillageRows("03007", "Another name"));
    EXPECT_EQ(rowCounts("VILCODE", "03007"), "VILHHLD 1, VILINST 1, VILMASTER 1, VILNFE 1, VILPPF 1");
    // A village name that is too long is cut to 30 characters, whereas a school name that is too
    // long is refused.
    EXPECT_EQ(result("select VILNAME from VEMU2K_VILMASTER"), longName.left(30));
    EXPECT_EQ(result("select SL_NO, CNTR_TYPE, NATURE, ENROL_B from VEMU2K_VILNFE"), "0 9 9 0");
}
