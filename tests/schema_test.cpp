/*
 * Checks the tables of an SQLite database against the catalogue that describes them, and checks
 * how completeTable brings a differing table into line. A test changes rows or columns with run or
 * refusal and reads the outcome back with found, whose expected text is the values of a row joined
 * by spaces, with "null" for a null. Steps within a test build on each other, so their order
 * matters. The later tests first put a table into an older or damaged state, call completeTable,
 * and then look at the stored values as well as at what the table still accepts or refuses.
 */
#include "schema/catalogue.h"

#include "current/globals.h"
#include "schema/f_create_vemu2009.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QThread>
#include <thread>

namespace {

/// Why the database refuses a statement; "" when it succeeds.
QString refusal(const QString& sql, const Values& values = {}) {
    // Returning the message instead of a bool lets a failed expectation show the reason for the
    // refusal.
    return tran_orcl.execute(sql, values) ? "" : tran_orcl.SQLErrText;
}

// Code, year and name are bound, so a case can spoil one of them while the fixed values stay
// acceptable.
const QString insertSchool = "insert into VEMU2K_MASTER (SCHCODE, AC_YEAR, SCHNAME, RURURB, BLKCD, VILCODE, "
                             "SCHCAT, SCHTYPE, SCHMGT) values (?, ?, ?, 1, '01', '01001', 1, 3, 1)";

} // namespace

class SchemaTest : public WindowTest {
protected:
    // GoogleTest builds a new fixture object for each test, so openCensus has run before every
    // test body.
    SchemaTest() { openCensus(); }
};

// Data exchange, carried-over years and the statements without column names rely on the order of the columns.
TEST_F(SchemaTest, WideTablesHaveEveryColumnAtItsPlace) {
    const struct {
        const char* table;
        int columns;
        QList<std::pair<int, const char*>> places;
    } cases[] = {
        {"VEMU2K_ENRCENTXAM",
         398,
         {{16, "C1GB"},
          {80, "TEXT_AB"},
          {152, "ENROL5B"},
          {232, "CHKBIT"},
          {313, "ENROLSC5B"},
          {398, "PASSM6012G"}}},
        {"VEMU2K_DISABILITY",
         294,
         {{18, "C2BLINDB"}, {104, "C1BMED2"}, {181, "CPPMULTIB"}, {294, "C12GMED4"}}},
        {"VEMU2K_ENROLAGE2", 272, {{24, "CURTC_1B"}, {97, "A5GABS"}, {121, "CURNEW_9B"}, {272, "C12GMIN"}}},
        {"VEMU2K_ENRCASTEMEDIUM", 255, {{94, "C8OG"}, {95, "C9GB"}, {143, "CPP_TOTB"}, {225, "V1CPPB"}}},
        {"VEMU2K_ENROLAGE", 192, {{17, "C1G_L5"}, {52, "C3B_M14"}, {147, "PPB_L5"}, {189, "C12B_16"}}},
        {"VEMU2K_MASTER", 170, {{34, "FUNDS_E"}, {92, "PNCHCD"}, {148, "CLGOOD_PPU"}, {170, "TOILETT_FUNC"}}},
        {"VEMU2K_INCENTIVES", 160, {{16, "PSTATION_AB"}, {80, "UPTEXT_AB"}, {160, "UPMDM_OG"}}},
        {"VEMU2K_TEACHER", 43, {{27, "UDV1"}, {43, "CWSNTRAINED_YN"}}},
        {"VEMU2K_EXAMINATION09", 43, {{4, "C5B_GEN"}, {6, "C8B_GEN"}, {43, "C12G_MIN"}}},
    };
    // Catches a table that was created but isn't in the catalogue, and the reverse, as long as the
    // two numbers differ.
    EXPECT_EQ(found("select count(*) from sqlite_schema where type = 'table' and name like 'VEMU2K%'"),
              QString::number(tables().size()));
    for (const auto& test : cases) {
        EXPECT_EQ(found("select count(*) from pragma_table_info(?)", {test.table}),
                  QString::number(test.columns));
        // Places count from 1 but cid counts from 0, so C1GB at place 16 is looked up as cid 15. A
        // column inserted or lost further up shifts the later places, even if the total stays
        // right.
        for (const auto& [place, name] : test.places)
            EXPECT_EQ(found("select name from pragma_table_info(?) where cid = ?", {test.table, place - 1}),
                      name)
                << test.table << " " << place;
    }
}

TEST_F(SchemaTest, ANewRowStartsWithTheDefaults) {
    EXPECT_EQ(refusal(insertSchool, {"0100101", "2009-10", "GPS"}), "");
    // Columns without a default must stay null rather than become 0, so the expected text tells
    // the two apart.
    EXPECT_EQ(
        found("select DISTHQ, SCHSTATUS, CHKBIT, TOTCOMP, LIBRARY_YN, CAL_YN, TOILETC, PPSECTION, MEDINSTR1 "
              "from VEMU2K_MASTER"),
        "0 0 0 0 2 2 null null null");
    EXPECT_EQ(refusal("insert into VEMU2K_MDM (SCHCODE, AC_YEAR) values ('0100101', '2009-10')"), "");
    EXPECT_EQ(
        found("select BENEFITTED_BOYS, MEALSINSCH, KGBV_MODEL, MDMVAR1, MDMVAR2, REFBOYS from VEMU2K_MDM"),
        "0 1 4 9 0 null");
}

TEST_F(SchemaTest, RefusesWhatDoesNotFitInWordsForAClerk) {
    // The updates below need a row in each table: an update that matches no row checks no value
    // and would seem to be accepted.
    ASSERT_EQ(refusal(insertSchool, {"0100101", "2009-10", "GPS"}), "");
    ASSERT_EQ(refusal("insert into VEMU2K_ENRCENTXAM (SCHCODE, AC_YEAR) values ('0100101', '2009-10')"), "");

    // C5CG takes up to 4 digits, so 12345 is refused, while the text "99" passes because it reads
    // as a whole number. C8MB has more room and takes 12345678.
    const QString enrolment = "update VEMU2K_ENRCENTXAM set C5CG = ?";
    const struct {
        // The cases run in order on the same rows. The second block, '1 ', is refused only because
        // the case before it stored '1': a trailing space doesn't make a new code. It does count
        // towards the length, so "2009-10 " has 8 characters. Length is in characters, not bytes:
        // 50 Devanagari letters fit, though they take 150 bytes in UTF-8.
        QString sql;
        Values values;
        const char* refusal;
    } cases[] = {
        {enrolment, {12345}, "Class 5 SC girls must be a whole number of up to 4 digits."},
        {enrolment, {12.5}, "Class 5 SC girls must be a whole number of up to 4 digits."},
        {enrolment, {"9x"}, "Class 5 SC girls must be a whole number of up to 4 digits."},
        {enrolment, {"99"}, ""},
        {enrolment, {nullptr}, ""},
        {"update VEMU2K_ENRCENTXAM set C8MB = ?", {12345678}, ""},
        {"update VEMU2K_MASTER set SCHNAME = ?",
         {QString(51, 'x')},
         "School name must have at most 50 characters."},
        {"update VEMU2K_MASTER set SCHNAME = ?", {QString(50, QChar(0x0915))}, ""},
        {"update VEMU2K_MASTER set SCHNAME = ?", {""}, "School name is missing."},
        {"update VEMU2K_MASTER set PANCHYAT = ?", {12}, ""},
        {insertSchool, {nullptr, "2009-10", "GPS"}, "School code is missing."},
        {insertSchool, {"0100101", "2009-10 ", "Another"}, "Academic year must have at most 7 characters."},
        {insertSchool, {"0100101", "2010-11", "GPS"}, ""},
        {"insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('1', 'A', 'N', '2009-10')",
         {},
         ""},
        {"insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('1 ', 'B', 'N', '2009-10')",
         {},
         "There is already a row with this Block code."},
        {"insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY, DOB) "
         "values ('0100101', '2009-10', 1, 'Rao', 1, 1, 1, '1970-02-30')",
         {},
         "Date of birth must be a date."},
    };
    for (const auto& test : cases) EXPECT_EQ(refusal(test.sql, test.values), QString(test.refusal));
    EXPECT_EQ(found("select AC_YEAR, SCHNAME from VEMU2K_MASTER order by AC_YEAR").left(7), "2009-10");
    // The two rows are the school stored at the start and the case for 2010-11.
    EXPECT_EQ(found("select count(*) from VEMU2K_MASTER"), "2") << "a refusal must not undo earlier rows";
}

/// Deleting, re-coding and merging ask the catalogue where codes stand: a column that it doesn't name would
/// keep a code that no longer exists.
TEST_F(SchemaTest, TheCatalogueKnowsWhereCodesStand) {
    // Lists the holding columns of tables without a school and year key, in catalogue order, so
    // moving a table there changes the expected text. mid(7) cuts off "VEMU2K_".
    const auto columns = [](Holds what) {
        QStringList found;
        for (const Table& table : tables())
            for (const QString& column : table.holding(what))
                if (!table.hasSchoolYear()) found << table.name.mid(7) + '.' + column;
        return found.join(' ');
    };
    EXPECT_EQ(columns(Holds::School), "SCHOOL.SCHCODE");
    EXPECT_EQ(
        columns(Holds::Village),
        "VILLAGE.VILCODE SCHOOL.VILCODE HABITATION.BVCD MUNICIPALITY.VILCD CITY.VILCD CONSTITUENCY.VILCD "
        "VILHHLD.VILCODE VILINST.VILCODE VILMASTER.VILCODE VILNFE.VILCODE VILPPF.VILCODE");
    EXPECT_EQ(columns(Holds::Block), "BLOCK.BLKCD VILLAGE.BCD CLUSTER.BCD MUNICIPALITY.BLKCD PANCHAYAT.BLKCD "
                                     "CITY.BLKCD CONSTITUENCY.BLKCD "
                                     "BANKMASTER.BLKCD BRANCHMASTER.BLKCD");
    // Tables with a school and year key are left out of the lists above, so two are checked
    // singly. The lower-case name shows that the lookup ignores case.
    EXPECT_EQ(knownTable("vemu2k_mdm").holding(Holds::School), QStringList({"SCHCODE", "TAGGED_TOSCH"}));
    EXPECT_EQ(knownTable("VEMU2K_MASTER").holding(Holds::Habitation), QStringList("HABITCD"));
    EXPECT_EQ(
        QString::number(std::ranges::count_if(tables(), &Table::hasSchoolYear)),
        found("select count(*) from sqlite_schema as made where type = 'table' and (select count(*) from "
              "pragma_table_info(made.name) where pk > 0 and name in ('SCHCODE', 'AC_YEAR')) = 2"));
}

/// A table as an older release had it: further columns, an index, a trigger and views of the office.
static void makeOlderMaster() {
    // SCHNAME and CONTI_R come back at the end with other types, while CAL_YN and TOILETT stay
    // away. The comma and brackets in the name, default and check of the office's column would
    // break a rebuild that splits the definition at such signs. The view comes after the drops
    // because SQLite refuses to drop a column that a view uses.
    for (const char* sql :
         {"alter table VEMU2K_MASTER drop column CAL_YN", "alter table VEMU2K_MASTER drop column TOILETT",
          "alter table VEMU2K_MASTER drop column SCHNAME", "alter table VEMU2K_MASTER drop column CONTI_R",
          "alter table VEMU2K_MASTER add column SCHNAME VARCHAR2(60)",
          "alter table VEMU2K_MASTER add column CONTI_R NUMBER(6) CHECK (CONTI_R < 1000000)",
          "alter table VEMU2K_MASTER add column \"own, (\" text default ',)' check (\"own, (\" <> 'x')",
          "create index own on VEMU2K_MASTER (\"own, (\")",
          "create view names as select SCHNAME from VEMU2K_MASTER",
          "create trigger own_trigger after delete on VEMU2K_MASTER begin select 1; end",
          "insert into VEMU2K_MASTER (SCHCODE, AC_YEAR, SCHNAME, RURURB, BLKCD, VILCODE, SCHCAT, SCHTYPE, "
          "SCHMGT, CONTI_R) values ('0100101', '2009-10', 'GPS', 1, '01', '01001', 1, 3, 1, 7)"})
        run(sql);
}

TEST_F(SchemaTest, ATableIsRebuiltWithAllThatBelongsToIt) {
    // Counts the table itself, its indexes and its triggers. A view has its own name in tbl_name,
    // so it is queried separately below.
    const QString dependants = "select count(*) from sqlite_schema where tbl_name = 'VEMU2K_MASTER'";
    makeOlderMaster();
    const QString before = found(dependants);
    ASSERT_TRUE(completeTable({}, "VEMU2K_MASTER")) << tran_orcl.SQLErrText.toStdString();
    // The row from before the rebuild gets 9 for the missing CAL_YN, whereas a row inserted
    // afterwards gets the default 2.
    EXPECT_EQ(found("select SCHNAME, CONTI_R, CAL_YN, TOILETT, \"own, (\" from VEMU2K_MASTER"),
              "GPS 7 9 0 ,)");
    EXPECT_EQ(found("select * from names"), "GPS");
    EXPECT_EQ(found(dependants), before);
    // The older check allowed only values below 1000000, so this passes only if the rebuild
    // replaced it. The check on the office's own column must survive.
    EXPECT_EQ(refusal("update VEMU2K_MASTER set CONTI_R = 12345678"), "");
    EXPECT_NE(refusal("update VEMU2K_MASTER set \"own, (\" = 'x'"), "");
    EXPECT_EQ(refusal(insertSchool, {"0100102", "2009-10", "GPS"}), "");
    EXPECT_EQ(found("select CAL_YN, CONTI_R from VEMU2K_MASTER where SCHCODE = '0100102'"), "2 0");

    // SQLite raises schema_version with every change of the schema, so an equal number shows that
    // the second call altered nothing.
    const QString version = found("pragma schema_version");
    EXPECT_TRUE(completeTable({}, "VEMU2K_MASTER"));
    EXPECT_EQ(found("pragma schema_version"), version) << "it is as it should be";
}

TEST_F(SchemaTest, TwoCopiesThatChangeATableAtOnceKeepWhatIsTyped) {
    run("alter table VEMU2K_MDM drop column MDMVAR5");
    run("insert into VEMU2K_MDM (SCHCODE, AC_YEAR) values ('0100101', '2009-10')");
    // Until this commit the other connection can't see the dropped column or the new row.
    tran_orcl.commit();
    OtherWriter other;
    std::thread first([&] {
        QThread::msleep(200); // the table is being looked at, and then waited for
        other.store("alter table VEMU2K_MDM add column MDMVAR5 number(6); update VEMU2K_MDM set MDMVAR5 = 7");
    });
    // Not an ASSERT: that would return before join, and destroying a thread that is still joinable
    // ends the program.
    EXPECT_TRUE(completeTable({}, "VEMU2K_MDM"));
    first.join();
    // The 7 is lost if completeTable acts on what it read before the other connection added the
    // column and filled it.
    EXPECT_EQ(found("select MDMVAR5 from VEMU2K_MDM"), "7");
}

TEST_F(SchemaTest, AnOddValueKeepsNoColumnAway) {
    run("alter table VEMU2K_MDM drop column MDMVAR5");
    run("pragma ignore_check_constraints = on"); // as when a dump is restored
    run("insert into VEMU2K_MDM (SCHCODE, AC_YEAR, TAGGED_YN) values ('0100101', '2009-10', 55)");
    // The checks are on again before the rebuild, so completeTable itself has to get the 55
    // across.
    run("pragma ignore_check_constraints = off");
    EXPECT_TRUE(completeTable({}, "VEMU2K_MDM")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(found("select TAGGED_YN, MDMVAR5 from VEMU2K_MDM"), "55 null");
    // The 55 is kept as it stands, but the rule isn't loosened for it: another odd value is still
    // refused.
    EXPECT_NE(refusal("update VEMU2K_MDM set TAGGED_YN = 56"), "");
}

TEST_F(SchemaTest, NoStoredValueKeepsAColumnFromGettingMoreRoom) {
    makeOlderMaster(); // school names had more room than today, grants less
    run("pragma ignore_check_constraints = on");
    // 55 characters exceed today's 50, and ten digits exceed what CONTI_R allowed before.
    run("update VEMU2K_MASTER set SCHNAME = ?, CONTI_R = 1234567890", {QString(55, 'x')});
    run("pragma ignore_check_constraints = off");
    EXPECT_TRUE(completeTable({}, "VEMU2K_MASTER")) << tran_orcl.SQLErrText.toStdString();
    const QString version = found("pragma schema_version");
    EXPECT_TRUE(completeTable({}, "VEMU2K_MASTER"));
    // The oversized values are still stored, and they must not make the table look unfinished and
    // be rebuilt on each call.
    EXPECT_EQ(found("pragma schema_version"), version) << "the next start has nothing to do";
    EXPECT_EQ(found("select length(SCHNAME), CONTI_R from VEMU2K_MASTER"), "55 1234567890");
    // The name grows to 56 characters, so the column kept its older, larger room, while CONTI_R
    // now takes 8 digits.
    EXPECT_EQ(refusal("update VEMU2K_MASTER set SCHNAME = SCHNAME || 'x', CONTI_R = 12345678"), "");
}
