/*
 * Damages, edits or empties an open SQLite census, runs the routines that create and refill its
 * tables, and reads the outcome back with queries. start() chains the start-up steps; everything()
 * takes a snapshot of the database, and changedSince() compares it with a later one, so a test can
 * demand that nothing else changed. found() gives a result as one string, its columns and rows
 * joined by blanks, which is why the expected values read as word lists. A snapshot has to be
 * taken before the step under test.
 */
#include "current/globals.h"
#include "schema/catalogue.h"
#include "schema/nationallists.h"
#include "seed/createsequence.h"
#include "seed/f_populate_entitymaster.h"
#include "seed/f_populate_suppvar.h"
#include "seed/f_populate_tarvo_masterentities.h"
#include "seed/masteritems.h"
#include "seed/olderdatabase.h"
#include "seed/summaryviews.h"
#include "seed/wf_create_grouptable.h"
#include "tests/support/census.h"
#include "tests/support/print.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

namespace {

/// Brings a database up to date, as the main frame does at every start.
bool start() {
    const DatabaseJob job;
    // The chain ends at the first step that returns false, so a true result means that each step
    // ran and succeeded.
    return f_insert_statelist() && f_insert_distlist() && f_insert_distlist1() &&
           wf_alter_enrolage2_screp() && wf_alter_enrolage2_obcminrep() && wf_alter_masteritems() &&
           ue_insert_masteritems() && ue_insert_masteritems_tch() && wf_create_grouptable() &&
           f_populate_suppvar() && createSummaryViews();
}

/// Every row of every table, and the version of the schema.
QStringList everything() {
    // SQLite raises this number whenever the schema changes, so a view that is needlessly dropped
    // and created again shows up even if no row differs.
    QStringList content{found("pragma schema_version")};
    for (const Table& table : tables()) content << table.name + ' ' + found("select * from " + table.name);
    return content;
}

/// The tables whose rows have changed.
QString changedSince(const QStringList& before) {
    const QStringList now = everything();
    QStringList changed;
    // Entries are compared by position, which works because both lists follow the order of
    // tables(). The first word of an entry is its table name; for entry 0 it is the schema version
    // itself, so a changed schema appears as a number among the names.
    for (int i = 0; i < now.size(); ++i)
        if (now[i] != before[i]) changed << now[i].section(' ', 0, 0);
    return changed.join(' ');
}

} // namespace

class SeedTest : public WindowTest {
protected:
    // GoogleTest builds a new fixture for each test, so the census is opened and the year set
    // before each test body.
    SeedTest() {
        openCensus();
        gyear = "2009-10";
    }
};

TEST_F(SeedTest, ANewDatabaseIsCompleteAndStaysAsItIs) {
    ASSERT_TRUE(start());
    // Seven scalar subqueries make one row, so the numbers stand in the order of the tables: 35
    // rows in VEMU2K_STATELIST, 654 in VEMU2K_DISTLIST, and so on.
    EXPECT_EQ(
        found("select (select count(*) from VEMU2K_STATELIST), (select count(*) from VEMU2K_DISTLIST), "
              "(select count(*) from VEMU2K_ENTITYTABLEMASTER), (select count(*) from VEMU2K_ENTITYMASTER), "
              "(select count(*) from VEMU2K_DWSHOWMASTER), (select count(*) from VEMU2K_SUPPVAR), "
              "(select count(*) from VEMU2K_SETTINGS)"),
        "35 654 26 238 28 128 15");
    // The appended full stop makes blanks at the end of a name visible: 3309 keeps one, the other
    // three have none. The two blanks inside the name of 1918 have to stay as well.
    EXPECT_EQ(
        found("select DIST_CODE, DIST_NAME || '.' from VEMU2K_DISTLIST "
              "where DIST_CODE in ('0026', '1918', '2400', '3309') order by 1"),
        "0026 DADRA & NAGAR HAVELI (UT). 1918 South  Twenty Four Pargan. 2400 GUJARAT. 3309 Namakkal .");

    // Taken after the first start, because that one may still fill tables. What follows repeats
    // the work on a complete database and must leave both rows and schema alone.
    const QStringList before = everything();
    EXPECT_TRUE(start());
    EXPECT_TRUE(ue_create({.line = [](const QString&) {}}));
    EXPECT_TRUE(f_populate_tarvo_masterentities());
    EXPECT_EQ(changedSince(before), "");
}

// Edited descriptions, added rows and visibility flags have to survive a start, even on rows that
// the program itself supplies.
TEST_F(SeedTest, WhatTheOfficeMadeOfTheListsStays) {
    run("update VEMU2K_SCHCAT set SCHCAT_DESC = 'Primary (I-V)' where SCHCAT_ID = 1");
    run("insert into VEMU2K_ENTITYMASTER (TABLE_ID, ENTITY_ID, ENTITY_DESC, PREDEFINED) values (4, 7, "
        "'Own', 1)");
    run("update VEMU2K_TCHAQUAL set VISIBLE_YN = 1, LANGUAGE_DESC = 'own' where TCHAQUAL_ID = 4");
    run("update VEMU2K_ENTITYMASTER set VISIBLE_YN = 1 where TABLE_ID = 1 and ENTITY_ID = 3");
    run("update VEMU2K_DWSHOWMASTER set SHOW_Y0N1 = 1 where DWID = 5");
    run("update VEMU2K_SUBGRP set LANGUAGE_DESC = 'own' where SUBGRP_ID = 2");
    run("insert into VEMU2K_SUBGRP (SUBGRP_ID, SUBGRP_DESC, PREDEFINED) values (5, 'Own', 1)");
    // This snapshot precedes the first start, unlike the one in the test above, so it holds the
    // edits but not yet what a start adds.
    const QStringList before = everything();

    ASSERT_TRUE(start() && f_populate_entitymaster());
    // The start has just filled this table, which was empty in the snapshot; emptying it again
    // leaves only unwanted changes to be found.
    run("delete from VEMU2K_SUPPVAR");
    EXPECT_EQ(changedSince(before), "");

    // Unlike f_populate_entitymaster() above, this routine does rewrite both entity tables, yet
    // the added row 7 of table 4 must keep its text.
    ASSERT_TRUE(wf_populate_entitymaster());
    EXPECT_EQ(changedSince(before), "VEMU2K_ENTITYTABLEMASTER VEMU2K_ENTITYMASTER");
    EXPECT_EQ(found("select ENTITY_DESC from VEMU2K_ENTITYMASTER where TABLE_ID = 4 and ENTITY_ID = 7"),
              "Own");
    EXPECT_EQ(found("select ENTITY_DESC from VEMU2K_ENTITYMASTER where TABLE_ID = 15 and ENTITY_ID = 4"),
              "In Moving - Physically Handicapped");
}

TEST_F(SeedTest, FixedCodesComeBack) {
    run("delete from VEMU2K_SCHMGT where SCHMGT_ID = 8");
    // The description and the parent are fixed and return to Graduate and 4. The language text is
    // filled in because it is null; the test above shows that one already set to 'own' stays.
    run("update VEMU2K_TCHAQUAL set TCHAQUAL_DESC = 'x', TCHAQUAL_PARENT = 1, LANGUAGE_DESC = null "
        "where TCHAQUAL_ID = 4");
    ASSERT_TRUE(start());
    EXPECT_EQ(found("select SCHMGT_DESC, SCHMGT_PARENT from VEMU2K_SCHMGT where SCHMGT_ID = 8"),
              "Un-Recognised 7");
    EXPECT_EQ(found("select TCHAQUAL_DESC, TCHAQUAL_PARENT, LANGUAGE_DESC from VEMU2K_TCHAQUAL "
                    "where TCHAQUAL_ID = 4"),
              "Graduate 4 Lukrd");

    run("delete from VEMU2K_TCHCAT where TCHCAT_ID = 4");
    ASSERT_TRUE(wf_insert_masteritems_tch());
    EXPECT_EQ(found("select LANGUAGE_DESC from VEMU2K_TCHCAT where TCHCAT_ID = 4"), "f'k{kk fe=");

    // Without a where clause this spoils each row; the rows 5 and 9 are then read as samples.
    run("update VEMU2K_TCHCLSTAUGHT set TCHCLSTAUGHT_DESC = 'x'");
    ASSERT_TRUE(f_populate_masteritem_tch());
    EXPECT_EQ(found("select TCHCLSTAUGHT_DESC from VEMU2K_TCHCLSTAUGHT where TCHCLSTAUGHT_ID in (5, 9) "
                    "order by TCHCLSTAUGHT_ID"),
              "Not Sure No Response");
}

// The missing table makes the result false, but the run goes on: the emptied VEMU2K_WATER gets its
// 7 rows back.
TEST_F(SeedTest, AListThatIsMissingStopsNoOther) {
    run("drop table VEMU2K_SCHCAT");
    run("delete from VEMU2K_WATER");
    EXPECT_FALSE(ue_insert_masteritems());
    EXPECT_EQ(found("select count(*) from VEMU2K_WATER"), "7");
}

TEST_F(SeedTest, AnOlderDatabaseGetsWhatItLacks) {
    run("drop view VEMU2K_V_ENRAGEBYCASTE09");
    run("drop view VEMU2KV_ENROLAGE2");
    for (const char* table :
         {"VEMU2K_SUBGRP", "VEMU2K_CASTE", "VEMU2K_ENRBYSUBJECTGRP", "VEMU2K_ENRAGEBYCASTE",
          "VEMU2K_FONTMASTER", "VEMU2K_REGIONALDESC", "VEMU2K_POPDROPBYAGE", "VEMU2K_ENROLAGE2"})
        run(QString("drop table ") + table);
    // A table with only four columns has to grow to 99 without losing its row: 7 and 3 stay, and
    // the new column C12GMIN reads 0 in that row.
    run("create table VEMU2K_ENROLAGE2 (SCHCODE text, AC_YEAR text, CURNEW_1B number, C1BSC number)");
    run("insert into VEMU2K_ENROLAGE2 values ('0100101', '2009-10', 7, 3)");
    run("alter table VEMU2K_WATER drop column LANGUAGE_DESC");

    ASSERT_TRUE(start());
    EXPECT_EQ(found("select count(*) from pragma_table_info('VEMU2K_ENROLAGE2')"), "99");
    EXPECT_EQ(found("select SCHCODE, AC_YEAR, CURNEW_1B, C1BSC, C12GMIN from VEMU2K_ENROLAGE2"),
              "0100101 2009-10 7 3 0");
    // The query would fail if the column had not come back; the existing row gets no text in it.
    EXPECT_EQ(found("select LANGUAGE_DESC from VEMU2K_WATER where WATER_ID = 1"), "null");
    EXPECT_EQ(found("select count(*) from VEMU2K_SUBGRP"), "8");
    EXPECT_EQ(found("select count(*) from VEMU2K_REGIONALDESC"), "49");
    EXPECT_EQ(found("select count(*) from VEMU2K_V_ENRAGEBYCASTE09"), "0");
}

TEST_F(SeedTest, AListThatCannotBeRefilledStaysWhole) {
    run("delete from VEMU2K_DISTLIST where DIST_CODE in ('0101', '1501')");
    // The trigger fails the insert of one of the two missing districts, and its text has to reach
    // the caller's line callback behind the name of the table.
    run("create trigger full before insert on VEMU2K_DISTLIST when new.DIST_CODE = '1501' "
        "begin select raise(abort, 'the disk is full'); end");
    QStringList lines;
    EXPECT_FALSE(f_insert_distlist({.line = [&](const QString& line) { lines << line; }}));
    EXPECT_EQ(lines, QStringList("Error in Insert Into VEMU2K_DISTLIST : the disk is full"));
    // 654 rows less the two deleted ones: the failed refill has neither removed a row nor left
    // 0101 behind.
    EXPECT_EQ(found("select count(*) from VEMU2K_DISTLIST"), "652");
}

TEST_F(SeedTest, DroppingTakesAllTablesButTheCaptionsAndReportsEachFailure) {
    QStringList lines;
    // The callback collects the lines of both drops. The first reports nothing, so the count
    // further down belongs to the second alone.
    const DatabaseJob job{.line = [&](const QString& line) { lines << line; }};
    EXPECT_TRUE(ue_drop_vemu2009(job));
    EXPECT_EQ(lines, QStringList());
    EXPECT_EQ(
        found(
            "select group_concat(name, ' ') from sqlite_schema where type = 'table' and name like 'VEMU2K%'"),
        "VEMU2K_FONTMASTER VEMU2K_REGIONALDESC");

    EXPECT_FALSE(ue_drop_vemu2009(job));
    // All tables but the two kept ones are gone by now, and each failure is reported in two lines:
    // 10 tables, for instance, would give 16.
    EXPECT_EQ(lines.size(), 2 * (tables().size() - 2));
    EXPECT_TRUE(ue_create());
    EXPECT_EQ(found("select count(*) from VEMU2K_ENTITYMASTER"), "238");
}

TEST_F(SeedTest, SummariesAddUpTheCastesOfASchoolYear) {
    openDistrict();
    // Each caste gets a different number, so a caste left out or counted twice changes the total.
    // Caste ids 1 to 4, for example, give 2 + 3 + 4 + 5 = 14.
    run("update VEMU2K_ENROLMENT09 set C1_B = 1 + CASTEID where SCHCODE = '0100101' and AC_YEAR = '2009-10'");
    run("update VEMU2K_ENROLMENT09 set C1_B = null where SCHCODE = '0100102'");
    run("update VEMU2K_DISABILITY09 set C1_B = 2 where DISABILITY_TYPE < 3 and SCHCODE = '0200101'");
    // The totals are kept apart by year: the update touched 2009-10 only, so 2008-09 stays at 0.
    EXPECT_EQ(found("select AC_YEAR, C1_B, CPP_G from VEMU2K_V_ENROLMENT09_TOTAL where SCHCODE = '0100101' "
                    "order by 1"),
              "2008-09 0 0 2009-10 14 0");
    EXPECT_EQ(found("select count(*) from VEMU2K_V_ENROLMENT09"),
              found("select count(*) from VEMU2K_ENROLMENT09"));
    // Each disability type below 3 holds 2, and the view adds them up to 4.
    EXPECT_EQ(found("select distinct C1B, C12G from VEMU2K_V_ENRCWSN09 where SCHCODE = '0200101'"), "4 0");

    run("drop view VEMU2K_V_ENROLMENT09_TOTAL");
    // A view of the same name but with other content must be replaced, not accepted because it
    // exists. SQLite's sum() takes this text as 0, so 14 can only come from the new view.
    run("create view VEMU2K_V_ENROLMENT09_TOTAL as select 'all castes' as C1_B");
    ASSERT_TRUE(createSummaryViews());
    EXPECT_EQ(found("select sum(C1_B) from VEMU2K_V_ENROLMENT09_TOTAL"), "14");
}
