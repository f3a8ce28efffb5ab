/*
 * Runs the upgrade dialogs, the single filling functions and the pipelines against a test
 * district, then compares the tables through SQL and through the entry form. The fixture opens the
 * district; makeOlderDatabase takes it back to the wide tables, after which a dialog, the frame or
 * the choice of a year brings it forward again. The answers to message boxes and the handler of
 * the next window have to be queued before the call that opens them. Two tables of figures stand
 * against each other throughout: the older ones with a column per figure, and the present ones
 * with a row per caste, age, medium or item. Many tests repeat a step and expect the same rows,
 * since filling must not disturb what is already there.
 */
#include "app/f_update_enrolage.h"
#include "app/uo_pipe.h"
#include "current/globals.h"
#include "dcf/fillings.h"
#include "dcf/sectionrows.h"
#include "dcf/sections.h"
#include "generate/f_generate_data.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "schema/catalogue.h"
#include "schema/deleterows.h"
#include "seed/f_populate_suppvar.h"
#include "shell/w_main.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/everytable.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"
#include "upgrade/pipelines.h"
#include "upgrade/singlerows.h"
#include "upgrade/w_create.h"

#include <QRegularExpression>

// Fixture that opens the district before each test body and gathers what the dialogs and filling
// functions report. Both lists keep growing during a test, so an expectation that no line holds an
// error covers the dialogs run before it in that test.
class UpgradeTest : public WindowTest {
protected:
    UpgradeTest() { openDistrict(); }

    /// Opens the dialog and presses its button; `more` boxes follow the question.
    void work(const char* dialog, int mode, std::initializer_list<Answer> more,
              const std::function<void(Window&)>& choice = {},
              const std::function<void(Window&)>& look = {}) {
        // The handler is registered first and runs once openWindow has made the dialog. It must
        // run before work returns: copying an initializer_list does not copy its elements, so
        // `more` still points at the caller's temporary array.
        inNextWindow([=, this](Window& window) {
            // The choice comes before the general answers are queued, so it can queue an answer
            // and use it up itself, as refuseAndLeaveOut does further down.
            if (choice) choice(window);
            answer(Answer::Yes);
            for (const Answer next : more) answer(next);
            click(window, "cb_create");
            screenshot(window, window.className() + QString::number(mode));
            const auto* list = window.control<ListBox>("lb_msg");
            // List rows count from 1 to totalItems() inclusive.
            for (int i = 1; i <= list->totalItems(); ++i) lines << list->text(i);
            // The look has to come before cb_close, while the controls still hold the outcome.
            if (look) look(window);
            click(window, "cb_close");
        });
        openWindow(dialog, mode);
    }
    static constexpr auto ok = Answer::Yes;

    // Hands the fixture's lists to functions that are called without a dialog. The lambdas capture
    // only `this`, so the job may be declared ahead of the lists; they are touched when a filling
    // reports something.
    const DatabaseJob job{
        .line = [this](const QString& line) { lines << line; },
        .refused = [this](const QString& table, const QString& row,
                          const QString& why) { refused << table + ": " + row + ": " + why; }};
    QStringList lines, refused;
};

// Fills the older tables with numbers, runs each filling and checks that a query on the present
// table prints the same text as a query on the older columns it should come from.
TEST_F(UpgradeTest, EveryOlderColumnHasItsPlace) {
    // Every count of the older tables gets a value of its own; what arrives tells where it came from.
    for (const char* name : {"ENRCENTXAM", "DISABILITY", "INCENTIVES", "ENROLAGE", "ENROLAGE2"}) {
        const Table& table = knownTable(QString("VEMU2K_") + name);
        QStringList values;
        int number = 0;
        // A column ending in _SEC is wrapped into 1 to 90, so number 95 becomes 6, while other
        // columns take the counter as it stands. The counter starts again with each table.
        for (const QString& column : table.holding(Holds::Count))
            values << column + " = " +
                          QString::number(column.endsWith("_SEC") ? ++number % 90 + 1 : ++number);
        run("update " + table.name + " set " + values.join(", ") + " where SCHCODE = '0200101'");
    }
    // Gives the second medium a name and the third none. The cases below expect 19 with its figure
    // for the second, and 98 with 0 for the third, although C3BMED3 and C7GMED3 hold figures.
    run("update VEMU2K_MASTER set MEDINSTR2 = 19, MEDINSTR3 = null");
    // Strings the values above 0 from many rows together with spaces, which is how found() prints
    // the columns of one row, so both sides can be compared as text. The text ends in a where
    // clause because callers append further conditions with "and". The sorted subquery fixes the
    // order of the values.
    const auto inAllRows = [](const char* column, const char* table, const char* order) {
        return QString("group_concat(%1, ' ') from (select * from VEMU2K_%2 order by %3) where %1 > 0")
            .arg(column, table, order);
    };
    // Each case pairs a filling with a query on the present table and the older columns, in the
    // same order, that must give the same values. A current query needs a where clause of its own,
    // as the school is added with "and".
    const struct {
        const Filling& filling;
        QString current, older;
    } cases[] = {
        {wf_populate_enrolment09, inAllRows("C3_G", "ENROLMENT09", "CASTEID"),
         "C3GG, C3CG, C3TG, C3OG, C3MG from VEMU2K_ENRCENTXAM"},
        {wf_populate_enrmedinstr, inAllRows("C3B", "ENRMEDINSTR", "MEDSEQ"),
         "C3BMED1, C3BMED2, C3BMED4 from VEMU2K_DISABILITY"},
        {wf_populate_disability09, inAllRows("C3_B", "DISABILITY09", "DISABILITY_TYPE"),
         "C3BLINDB, C3DEAFB, C3DUMBB, C3ORTHOB, C3MENTALB, C3MULTIB, C3OTHB from VEMU2K_DISABILITY"},
        {wf_populate_pincentives09, inAllRows("ST_B", "INCENTIVES09", "INCENT_TYPE") + " and GRADEPRUPR = 5",
         "TEXT_TB, STATION_TB, UNIFORM_TB, ATTEND_TB, MDM_TB from VEMU2K_ENRCENTXAM"},
        {wf_populate_repeaters, inAllRows("C3_G", "REPEATERS", "ITEMIDGROUP desc, ITEMID"),
         "C3GFAIL, C3GABS, C3GREAD, C3GSC, C3GST, C3GOBC, C3GMIN from VEMU2K_ENROLAGE2"},
        {wf_populate_examination09, inAllRows("C5G_SC", "EXAMINATION09", "ITEMID"),
         "ENROLSC5G, APPEARSC5G, TPASSEDSC5G, PASSM60SC5G from VEMU2K_ENRCENTXAM"},
        {wf_populate_enragebycaste, inAllRows("C8G", "ENRAGEBYCASTE", "AGEID"),
         "C8G_12, C8G_13, C8G_14, C8G_M14, C8G_16, C8G_M16 from VEMU2K_ENROLAGE"},
        {wf_populate_enrolment09, "C3_B from VEMU2K_ENROLMENT09 where CASTEID = 0",
         "C3_SEC from VEMU2K_ENRCENTXAM"},
        {wf_populate_enrolment09, "CPP_G, C12_B from VEMU2K_ENROLMENT09 where CASTEID = 2",
         "CPPCG, C12CB from VEMU2K_ENRCENTXAM"},
        {wf_populate_enrolment09, "C8_B, C9_G from VEMU2K_ENROLMENT09 where ITEMIDGROUP = 2",
         "C8MB, C9MG from VEMU2K_ENRCENTXAM"},
        {wf_populate_enrmedinstr, "MEDINSTR, C7G from VEMU2K_ENRMEDINSTR where MEDSEQ = 2",
         "19, C7GMED2 from VEMU2K_DISABILITY"},
        {wf_populate_enrmedinstr, "MEDINSTR, C7G from VEMU2K_ENRMEDINSTR where MEDSEQ = 3", "98, 0"},
        {wf_populate_disability09, "C3_B, C12_G from VEMU2K_DISABILITY09 where DISABILITY_TYPE = 6",
         "C3MULTIB, C12MULTIG from VEMU2K_DISABILITY"},
        {wf_populate_pincentives09,
         "GEN_B, OBC_G, MIN_B from VEMU2K_INCENTIVES09 where GRADEPRUPR = 5 and INCENT_TYPE = 5",
         "MDM_AB, MDM_OG, 0 from VEMU2K_ENRCENTXAM"},
        {wf_populate_uincentives09,
         "SC_B, ST_G from VEMU2K_INCENTIVES09 where GRADEPRUPR = 8 and INCENT_TYPE = 2",
         "UPSTATION_CB, UPSTATION_TG from VEMU2K_INCENTIVES"},
        {wf_populate_repeaters, "C5_G, C5_B from VEMU2K_REPEATERS where ITEMIDGROUP = 3 and ITEMID = 2",
         "A5GABS, C5BABS from VEMU2K_ENROLAGE2"},
        {wf_populate_repeaters, "C9_G from VEMU2K_REPEATERS where ITEMIDGROUP = 2 and ITEMID = 5",
         "C9GMIN from VEMU2K_ENROLAGE2"},
        {wf_populate_examination09,
         "C5B_GEN, C8G_SC, C8B_OBC, C12G_GEN, C10B_ST from VEMU2K_EXAMINATION09 where ITEMID = 3",
         "TPASSED5B, TPASSEDSC7G, 0, TPASSED12G, 0 from VEMU2K_ENRCENTXAM"},
        {wf_populate_enragebycaste, "PPB, C1G, C2G from VEMU2K_ENRAGEBYCASTE where AGEID = 4",
         "PPB_L5, C1G_L5, 0 from VEMU2K_ENROLAGE"},
        {wf_populate_enragebycaste, "PPB, C2B, C9G, C10G from VEMU2K_ENRAGEBYCASTE where AGEID = 13",
         "0, C2B_13, C9G_13, 0 from VEMU2K_ENROLAGE"},
        {wf_populate_enragebycaste, "C12B from VEMU2K_ENRAGEBYCASTE where AGEID = 17",
         "C12B_M16 from VEMU2K_ENROLAGE"},
        {wf_populate_enragebycaste, "C12B from VEMU2K_ENRAGEBYCASTE where AGEID = 20", "0"},
    };
    // Without its rows the filling of DISABILITY09 has to insert them, not just update them.
    run("delete from VEMU2K_DISABILITY09");
    for (const auto& [filling, current, older] : cases) {
        EXPECT_TRUE(filling(job)) << refused.join('\n').toStdString();
        const QString school = " SCHCODE = '0200101' and AC_YEAR = '2009-10'";
        // An expectation without "from" consists of constants, such as "98, 0", and gets no
        // condition on school and year.
        const QString expected = older.contains("from") ? older + " where" + school : older;
        EXPECT_EQ(found("select " + current + " and" + school), found("select " + expected))
            << current.toStdString();
    }
    // The older figures were set for the school without regard to the year, yet only the open year
    // may be filled.
    EXPECT_EQ(found("select count(*) from VEMU2K_ENROLMENT09 where AC_YEAR = '2008-09' and C1_B > 0"), "0");
    EXPECT_EQ(lines.filter("Error"), QStringList());
    EXPECT_TRUE(lines.contains("Populating Enrolment By Age : Age -  17"));
    // A second run of all the fillings must leave each row of the database as it is.
    const QStringList before = everyRow();
    for (const auto& test : cases) EXPECT_TRUE(test.filling(job));
    EXPECT_EQ(everyRow(), before);
}

/// The database as the release before had it: wide tables only, narrower columns.
static void makeOlderDatabase() {
    for (const char* column : {"CAL_YN", "TOILETT", "EMAIL"})
        run(QString("alter table VEMU2K_MASTER drop column ") + column);
    // The release before only stored whether there are any.
    for (const QString toilets : {"TOILETC", "TOILETG"}) {
        // SQLite does not enforce the width in NUMBER(1), so a check constraint plays that part.
        // Until the upgrade replaces the column, a count of 10 or more is refused.
        run("alter table VEMU2K_MASTER drop column " + toilets);
        run("alter table VEMU2K_MASTER add column " + toilets + " NUMBER(1) check (" + toilets + " < 10)");
    }
    // Three codes to translate: the test below expects 1 to stay 1, 2 to become 0 and 9 to become
    // null.
    run("update VEMU2K_MASTER set TOILETC = 1, TOILETG = case SCHCODE when '0100101' then 2 else 9 end");
    run("alter table VEMU2K_MASTER drop column CONTI_R");
    // Limits CONTI_R to six digits. Later tests store 1500000 and 12345678, which the check
    // refuses unless the upgrade has widened the column.
    run("alter table VEMU2K_MASTER add column CONTI_R NUMBER(6) check (CONTI_R < 1000000)");
    run("alter table VEMU2K_ENTITYMASTER drop column VISIBLE_YN");
    run("delete from VEMU2K_ENTITYMASTER where TABLE_ID = 26");
    run("Drop Public Synonym Vemu2k_MDM");
    for (const char* table :
         {"MDM", "INCENTIVES09", "DISABILITY09", "ENROLMENT09", "ATTENDANCE09", "ENRAGEBYCASTE", "REPEATERS",
          "ENRMEDINSTR", "EXAMINATION09", "SUPPVARENTRY", "ENRCASTEMEDIUM"})
        run(QString("drop table VEMU2K_") + table);
    for (const char* view : {"VEMU2KV_ENRCENTXAM", "VEMU2K_V_ENROLMENT09_TOTAL"})
        run(QString("drop view ") + view);
    // A setting of the office that the upgrade has to leave alone.
    run("update VEMU2K_DWSHOWMASTER set SHOW_Y0N1 = 1 where DWID = 5");
    run("update VEMU2K_MASTER set MEDINSTR2 = 19, MEDINSTR3 = null, MEDINSTR4 = null");
    // These figures go into the rows of all schools and years. The tests follow them: C3CB to
    // CASTEID 2 of ENROLMENT09, A5GABS to group 3, item 2 of REPEATERS, and the two media to
    // MEDSEQ 1 and 2 of ENRMEDINSTR.
    run("update VEMU2K_ENRCENTXAM set C3CB = 14");
    run("update VEMU2K_ENROLAGE2 set A5GABS = 3");
    run("update VEMU2K_DISABILITY set C2GMED1 = 21, C2GMED2 = 6");
}

/// The values that the clerk reads in a column of the open section: "3 0 0".
static QString shown(const w_master& form, const char* column) {
    // Reads whatever section dw_master holds at the moment, so the caller has to jump to the
    // section first.
    QStringList values;
    for (int row = 1; row <= form.dw_master->rowCount(); ++row) values << form.dw_master->text(row, column);
    return values.join(' ');
}

// Upgrades an older database through the dialog and follows single figures into the tables, the
// form and the views. Then it upgrades once more to see that nothing moves.
TEST_F(UpgradeTest, AnOlderDatabaseComesOverWithItsFigures) {
    makeOlderDatabase();
    work("w_create", 4, {ok, ok, ok, ok});
    EXPECT_EQ(lastBox(), "Upgrade Database...: Upgrade Database process Complete.");
    // "rror" matches both "Error" and "error".
    EXPECT_EQ(lines.filter("rror"), QStringList());
    EXPECT_TRUE(lines.contains("Altering Vemu2k_Master - Add Columns : Ok"));
    EXPECT_TRUE(lines.contains("Altering Vemu2k_Teacher - Column Length : Ok"));
    EXPECT_TRUE(lines.contains("Add Table Vemu2k_EnrMedInstr : Ok"));
    // Three schools with five rows each.
    EXPECT_EQ(stored("select count(*) from VEMU2K_ATTENDANCE09"), "15") << "the last ones";
    // No older table supplies these answers, so the new rows carry their starting values.
    EXPECT_EQ(found("select distinct UTENSILS_YN, KITDEVGRANT_YN, TAGGED_YN from VEMU2K_MDM"), "9 9 2");
    const QString school = " and SCHCODE = '0100101' and AC_YEAR = '2009-10'";
    EXPECT_EQ(found("select C3_B from VEMU2K_ENROLMENT09 where CASTEID = 2" + school), "14");
    EXPECT_EQ(found("select C5_G from VEMU2K_REPEATERS where ITEMIDGROUP = 3 and ITEMID = 2" + school), "3");
    // Each entry reads MEDSEQ, MEDINSTR, C2G. The second is medium 19 with the 6 from C2GMED2; the
    // third and fourth have no medium in the master row and become 98 with 0.
    EXPECT_EQ(found("select group_concat(MEDSEQ || ' ' || MEDINSTR || ' ' || C2G, ', ') from "
                    "(select * from VEMU2K_ENRMEDINSTR where 1" +
                    school + " order by MEDSEQ)"),
              "1 4 21, 2 19 6, 3 98 0, 4 98 0");
    w_master& form = openForm();
    jump(form, 7);
    // The rows begin with CASTEID 0, so the 14 of CASTEID 2 is the third value.
    EXPECT_EQ(shown(form, "C3_B"), "0 0 14 0 0 0") << "SC boys";
    jump(form, 9);
    screenshot(form, "media");
    EXPECT_EQ(shown(form, "MEDINSTR") + ": " + shown(form, "C2G"), "4 19 98 98: 21 6 0 0");
    jump(form, 10);
    EXPECT_EQ(shown(form, "C5_G"), "0 3 0 0 0 0 0") << "long absentees";
    form.close();
    // Columns that makeOlderDatabase dropped return with starting values, as nothing was left to
    // take over.
    EXPECT_EQ(found("select CAL_YN, TOILETT, EMAIL from VEMU2K_MASTER where 1" + school), "9 0 null");
    // School 0100101 had the codes 1 and 2, which become 1 and 0; 0100102 had 1 and 9, which
    // become 1 and null. The distinct merges the two years of a school.
    EXPECT_EQ(found("select distinct SCHCODE, TOILETC, TOILETG from VEMU2K_MASTER where SCHCODE < '0100103' "
                    "order by 1"),
              "0100101 1 0 0100102 1 null");
    // Now the number of toilets is stored.
    run("update VEMU2K_MASTER set TOILETC = 9, TOILETG = 2 where SCHCODE = '0100102'");
    EXPECT_EQ(found("select SHOW_Y0N1 from VEMU2K_DWSHOWMASTER where DWID = 5"), "1")
        << "the office's choice";
    EXPECT_EQ(found("select count(*) from VEMU2K_ENRCASTEMEDIUM"), "0");
    // Three schools of 2009-10 with 14 each make 42. The view of the wide table also covers
    // 2008-09, and six rows of 14 make 84.
    EXPECT_EQ(found("select sum(C3_B) from VEMU2K_V_ENROLMENT09_TOTAL"), "42");
    EXPECT_EQ(found("select sum(C3CB) from VEMU2KV_ENRCENTXAM"), "84");

    // The second upgrade meets 9 and 2 as real numbers of toilets. It must not translate them as
    // codes again, which would turn them into null and 0.
    const QStringList before = everyRow();
    work("w_create", 4, {ok, ok, ok, ok});
    EXPECT_EQ(everyRow(), before);
    // Both statements depend on the upgrade: the older check would refuse eight digits, and
    // makeOlderDatabase had already dropped this synonym.
    run("update VEMU2K_MASTER set CONTI_R = 12345678");
    run("Drop Public Synonym Vemu2k_MDM");
}

// Starts the program on an older database and follows the offer to take over a year's figures:
// declined, accepted, not made again for a year that is done, and failing halfway.
TEST_F(UpgradeTest, TheFirstStartOffersTheOlderFigures) {
    makeOlderDatabase();
    run("delete from VEMU2K_ENTITYMASTER");
    run("delete from VEMU2K_SUPPVAR");
    // A school without a record.
    run("insert into VEMU2K_ENROLAGE (SCHCODE, AC_YEAR, C1B_6) values ('0100109', '2009-10', 5)");
    settings().write(settingsGroup, "UpdateSchName", "1");
    // Queues the answers and prepares the choice of a year in the next window, so it has to be
    // called before the openWindow that it belongs to.
    const auto closeYears = [](const char* year, std::initializer_list<Answer> answers) {
        for (const Answer next : answers) answer(next);
        inNextWindow([=](Window& years) {
            choose(years, "lb_year", year);
            click(years, "cb_close");
        });
    };
    // The No declines the offer for 2008-09, and the box that follows tells that the figures are
    // still in the older tables only.
    closeYears("2008-09", {ok, Answer::No});
    openWindow("w_main");
    settle();
    EXPECT_TRUE(lastBox().contains("2008-09 has figures that only the tables of the older form hold"));
    // The start has filled the entity table, which was emptied above. An entry deleted after that
    // must not come back when a year is taken over.
    run("delete from VEMU2K_ENTITYMASTER where TABLE_ID = 1 and ENTITY_ID = 1");
    closeYears("2009-10", {ok, ok, ok});
    openWindow("w_acyear");
    EXPECT_EQ(found("select count(*) from VEMU2K_ENTITYMASTER where TABLE_ID = 1 and ENTITY_ID = 1"), "0")
        << "the office has deleted it";
    EXPECT_EQ(lastBox(), "Populate VEMU2009 Tables: The present form has the figures of 2009-10 now.");

    w_master& form = openForm();
    jump(form, 7);
    screenshot(form, "older figures");
    EXPECT_EQ(shown(form, "C3_B"), "0 0 14 0 0 0") << "SC boys";
    EXPECT_EQ(form.dw_master->shownText("CASTEID", 2), "SC");
    jump(form, 15);
    EXPECT_GT(form.dw_master->rowCount(), 0);
    form.close();
    // One answer is queued here instead of three, as 2009-10 has been taken over already.
    closeYears("2009-10", {ok});
    openWindow("w_acyear");
    closeYears("2008-09", {ok, Answer::No}); // the older format has them
    openWindow("w_acyear_orig");
    closeYears("2008-09", {ok, Answer::No}); // nobody has filled this year yet
    openWindow("w_acyear");
    // The offer for 2008-09 was declined each time, so only 2009-10 has rows: three schools with
    // 14 each.
    EXPECT_EQ(found("select AC_YEAR, sum(C3_B) from VEMU2K_ENROLMENT09 group by 1"), "2009-10 42");

    // With the form open, a trigger refuses each new row of REPEATERS. The take-over must report
    // that it is incomplete and still close the form.
    openForm();
    run("create trigger closed before insert on VEMU2K_REPEATERS begin select raise(abort, 'closed'); end");
    closeYears("2008-09", {ok, ok, ok});
    openWindow("w_acyear");
    EXPECT_TRUE(lastBox().contains("Not all figures could be filled in")) << lastBox().toStdString();
    EXPECT_FALSE(findWindow("w_master")) << "it would write what it has read over the new figures";
}

/// What reports tell of all schools, or of one.
static QStringList reported(const QString& schools = "1") {
    // One text per view, sorted by its first two columns, so two calls can be compared as a whole.
    QStringList figures;
    for (const char* view : {"ENRCENTXAM", "ENROLAGE2", "DISABILITY"})
        figures << found(QString("select * from VEMU2KV_") + view + " where " + schools + " order by 1, 2");
    return figures;
}

// Takes over three years one after the other and expects the report views to read the same before
// and after. Then it corrects figures in the form and checks that the reports follow, and that
// filling again does not bring the older figures back.
TEST_F(UpgradeTest, ThreeOlderYearsAreReportedAsTheyWereTyped) {
    makeOlderDatabase();
    addSchoolYear("0200101", "GHSS Khedi", "2007-08");
    run("update VEMU2K_MASTER set MEDINSTR1 = 4, MEDINSTR2 = iif(SCHCODE = '0100101', 98, 19)");
    for (const char* name : {"ENRCENTXAM", "DISABILITY", "INCENTIVES", "ENROLAGE", "ENROLAGE2"}) {
        const QString table = QString("VEMU2K_") + name;
        run("insert into " + table + " (SCHCODE, AC_YEAR) values ('0200101', '2007-08')");
        QStringList values;
        // A figure is the fourth character of the year plus the column's position, so the same
        // column differs between years: the third column holds 7 + 2 = 9 in 2007-08 and 10 in
        // 2008-09. The remainders keep _SEC columns within two digits and the others within three.
        for (const QString& column : knownTable(table).holding(Holds::Count))
            values << column + " = substr(AC_YEAR, 4, 1) + " +
                          QString::number(values.size() % (column.endsWith("_SEC") ? 80 : 900));
        run("update " + table + " set " + values.join(", ") + " where SCHCODE = '0200101'");
    }
    // A small school with few figures in each section.
    for (const char* figures :
         {"ENRCENTXAM set C1_SEC = 1, C1GB = 5, C1_TOTB = 5, TEXT_AB = 4, C3CB = 0",
          "ENRCENTXAM set ENROL5B = 3, ENROLSC5B = 1",
          "DISABILITY set C1BMED1 = 5, C3BLINDB = 1, C2GMED1 = 0, C2GMED2 = 0", "ENROLAGE set C1B_6 = 5",
          "ENROLAGE2 set C1BFAIL = 2, A5GABS = 0, CURNEW_1B = 7"})
        run(QString("update VEMU2K_") + figures + " where SCHCODE = '0100101'");
    // Only the total of a class is known.
    run("update VEMU2K_ENRCENTXAM set C3CB = 0, C3_SEC = 1, C3_TOTB = 30 where SCHCODE = '0100102' and "
        "AC_YEAR = '2008-09'");
    settings().write(settingsGroup, "UpdateSchName", "1");
    QStringList typed;
    // The message for 2008-09 is the one with a reservation: in that year school 0100102 has a
    // class total of 30 without the figures that make it up.
    for (const auto& [year, told] : {std::pair{"2007-08", " now."},
                                     {"2008-09", " now, as far as it asks for them."},
                                     {"2009-10", " now."}}) {
        for (int box = 0; box < 3; box++) answer(ok);
        inNextWindow([&](Window& years) {
            // Read once, in the first year window and before any year is taken over. It cannot be
            // read earlier, because makeOlderDatabase dropped one of the views and the start of
            // the program makes it again.
            if (typed.isEmpty()) typed = reported();
            choose(years, "lb_year", year);
            click(years, "cb_close");
        });
        // The first round starts the frame, which asks for the year itself; later rounds find it
        // open and ask for the year window alone.
        openWindow(findWindow("w_main") ? "w_acyear" : "w_main");
        settle();
        EXPECT_TRUE(lastBox().contains(QString(year) + told)) << lastBox().toStdString();
        // School 0200101 has figures for a third and fourth medium that the master row does not
        // name. They cannot come over, so its older figures remain the higher ones.
        EXPECT_TRUE(lastBox().endsWith("present one, which counts: 0200101.")) << "media without a name";
    }
    EXPECT_EQ(reported(), typed);

    // Two conditions that split the rows into the corrected school's year and all the rest, so a
    // change that spills over to other rows shows up.
    const QString school = "SCHCODE = '0100101' and AC_YEAR = '2009-10'", others = "not (" + school + ')';
    const QStringList ofSchool = reported(school), ofOthers = reported(others);
    w_master& form = openForm();
    jump(form, 2);
    enter(form, "CONTI_R", "1500000"); // the older column had room for six digits
    // Places in the form that hold a figure taken over for the small school. The loop below
    // asserts that each is not 0 before it types there.
    const struct {
        int section, row;
        const char* column;
    } corrected[] = {{7, 1, "C1_B"},   {7, 2, "C1_B"},     {8, 3, "C1B"},     {10, 1, "C1_B"},
                     {11, 1, "GEN_B"}, {13, 1, "C5B_GEN"}, {13, 1, "C5B_SC"}, {14, 1, "C3_B"}};
    // The first round types 9 and then the former figure; the second types 9 and then 0. The
    // reports must be as before after the first round and must differ after the second.
    for (const bool toNothing : {false, true}) {
        for (const auto& [section, row, column] : corrected) {
            // Two corrections in a row may be in the same section, which is then still open.
            if (form.opt_no() != section) jump(form, section);
            const QString before = form.dw_master->text(row, column);
            EXPECT_NE(before, "0") << section;
            for (const QString& figure : {QString("9"), toNothing ? "0" : before}) {
                enter(form, column, figure, row);
                EXPECT_TRUE(form.saveSection());
            }
        }
        EXPECT_EQ(reported(school) == ofSchool, !toNothing) << "a slip that is put right changes nothing";
    }
    form.close();
    EXPECT_EQ(found("select CONTI_R from VEMU2K_MASTER where " + school), "1500000");
    // The first pass looks at the result as it stands, the second after the tables have been
    // filled again. Zeros that were typed must not be replaced from the older tables.
    for (const bool again : {false, true}) {
        if (again) work("w_create", 3, {ok, ok, ok});
        EXPECT_EQ(reported(others), ofOthers);
        // With the school code, the year, blanks and zeros taken out, only the 7 of CURNEW_1B is
        // left; the other figures given to the school above have gone from the reports.
        EXPECT_EQ(reported(school).join(' ').remove(QRegularExpression("0100101|2009-10|[ 0]")), "7")
            << "new admissions alone";
        // total() gives 0 even where no row matches, while sum() would give null.
        EXPECT_EQ(found("select (select total(C1B) from VEMU2K_ENRMEDINSTR where " + school +
                        "), (select total(C1B) from VEMU2K_ENRAGEBYCASTE where " + school + ')'),
                  "0 0");
    }
    // Without present rows the older figures are the only ones, so the offer is due. Once no
    // medium is named, the same figures have no row to go to and the answer turns to false.
    run("delete from VEMU2K_ENRMEDINSTR");
    EXPECT_TRUE(wf_populate_enrmedinstr.hasOnlyOlderFigures(gyear));
    run("update VEMU2K_MASTER set MEDINSTR1 = null, MEDINSTR2 = null");
    EXPECT_FALSE(wf_populate_enrmedinstr.hasOnlyOlderFigures(gyear)) << "there is nothing to take";
}

/// A figure typed for the wrong school and taken back: the older form has as many, there or elsewhere.
TEST_F(UpgradeTest, OlderFiguresThatNobodyHasSeenStay) {
    // Each case names a place in the form and an older column that gets a 1. Some are the
    // counterpart of that place, such as C1BMED1 for C1B; others belong to another class, such as
    // C4GG for C1_B.
    const struct {
        int section;
        const char *column, *table, *older;
    } cases[] = {{7, "C1_B", "VEMU2K_ENRCENTXAM", "C1_SEC"},      {9, "C1B", "VEMU2K_DISABILITY", "C1BMED1"},
                 {13, "C5B_GEN", "VEMU2K_ENRCENTXAM", "ENROL5B"}, {7, "C1_B", "VEMU2K_ENRCENTXAM", "C4GG"},
                 {8, "C1B", "VEMU2K_ENROLAGE", "C3G_9"},          {10, "C1_B", "VEMU2K_ENROLAGE2", "C3GFAIL"},
                 {14, "C1_B", "VEMU2K_DISABILITY", "C3DEAFG"}};
    for (const auto& [section, column, table, older] : cases) {
        const QString school = " where SCHCODE = '0100101' and AC_YEAR = '2009-10'";
        // The update needs a row, which the school may not have in this table yet.
        run(QString("insert or ignore into ") + table + " (SCHCODE, AC_YEAR) values ('0100101', '2009-10')");
        run(QString("update ") + table + " set " + older + " = 1" + school);
        w_master& form = openForm();
        jump(form, section);
        // The 1 equals the older figure by coincidence. As that figure was not taken over, typing
        // 0 afterwards must not clear it.
        for (const char* typed : {"1", "0"}) {
            enter(form, column, typed, 1);
            EXPECT_TRUE(form.saveSection());
        }
        EXPECT_EQ(found(QString("select ") + older + " from " + table + school), "1") << section;
        clickCloseBox(form);
    }
}

/// Sections 7, 11 and 13 share an older table. When it was taken over, section 11 had a figure of its own.
TEST_F(UpgradeTest, OnlyFiguresThatWereTakenLeaveTheOlderTable) {
    // The older figures are read in one fixed order: C1GB, C2GB, TEXT_AB, ENROL5B, CURNEW_1B. They
    // start as 5 6 4 3 7, and each step below compares against that.
    const QString school = " where SCHCODE = '0100101' and AC_YEAR = '2009-10'",
                  older = "select C1GB, C2GB, TEXT_AB, ENROL5B, CURNEW_1B from VEMU2K_ENRCENTXAM join "
                          "VEMU2K_ENROLAGE2 using (SCHCODE, AC_YEAR)" +
                          school;
    run("insert or ignore into VEMU2K_ENROLAGE2 (SCHCODE, AC_YEAR) values ('0100101', '2009-10')");
    run("update VEMU2K_ENRCENTXAM set C1GB = 5, C2GB = 6, TEXT_AB = 4, ENROL5B = 3" + school);
    run("update VEMU2K_ENROLAGE2 set CURNEW_1B = 7" + school);
    // Opens and closes the form for each figure, so the form reads the tables afresh after the
    // fillings have run.
    const auto type = [&](int section, int row, const char* column, const char* figure) {
        w_master& form = openForm();
        jump(form, section);
        enter(form, column, figure, row);
        EXPECT_TRUE(form.saveSection());
        form.close();
    };
    // Typed before the fillings run, so section 11 already has a figure of its own and the 4 in
    // TEXT_AB is not taken.
    type(11, 1, "GEN_B", "2");
    for (const Filling* filling : fillingsFromOlder()) EXPECT_TRUE((*filling)(job));

    // The 0 removes the typed 2 and not a figure that was taken over, so TEXT_AB keeps its 4.
    type(11, 1, "GEN_B", "0");
    EXPECT_EQ(found(older), "5 6 4 3 7");
    // Row 2 is CASTEID 1, whose boys come from C1GB. That figure was taken over, so it goes from 5
    // to 0, while its neighbour C2GB keeps the 6.
    type(7, 2, "C1_B", "0");
    EXPECT_EQ(found(older), "0 6 4 3 7");
    type(13, 1, "C5B_GEN", "0");
    EXPECT_EQ(found(older), "0 6 4 0 7");
}

// Runs the upgrade from the frame's own event instead of the dialog, once cleanly and once with a
// table that refuses rows. It then checks that the frame can add a school.
TEST_F(UpgradeTest, TheFrameBringsItOverAsWell) {
    makeOlderDatabase();
    openWindow("w_initial", 2);
    w_main frame;
    answerOk();
    frame.trigger("Ue_Upgrade_Database");
    EXPECT_EQ(lastBox(), "Upgrade Database to VEMU2009: Database Upgradation Over.");
    EXPECT_EQ(findWindow("w_initial"), nullptr);
    const auto* list = openedWindow("w_processing").control<ListBox>("lb_msg");
    EXPECT_EQ(list->text(1), "Altering Vemu2k_Master");
    EXPECT_GT(list->findItem("Populating Repeaters - Long Absentees"), 0);
    // Three schools with the 3 from A5GABS each.
    EXPECT_EQ(found("select sum(C5_G) from VEMU2K_REPEATERS where AC_YEAR = '2009-10'"), "9");
    // This way of upgrading makes ENROLMENT09 but leaves it empty, unlike REPEATERS, INCENTIVES09
    // and ENRAGEBYCASTE, which are filled.
    EXPECT_EQ(found("select count(*) from VEMU2K_ENROLMENT09"), "0");
    EXPECT_EQ(found("select (select count(distinct GRADEPRUPR) from VEMU2K_INCENTIVES09), "
                    "(select count(distinct AGEID) from VEMU2K_ENRAGEBYCASTE)"),
              "2 19");
    EXPECT_EQ(found("select count(*) from VEMU2K_ENTITYMASTER where TABLE_ID = 26"), "5");

    // The trigger refuses each insert into ENRMEDINSTR. The upgrade has to name the failing step,
    // carry on to its end and say there that errors occurred, which takes two answers.
    run("delete from VEMU2K_ENRMEDINSTR");
    run("create trigger closed before insert on VEMU2K_ENRMEDINSTR begin select raise(abort, 'closed'); end");
    answerOk();
    answerOk();
    frame.trigger("Ue_Upgrade_Database");
    EXPECT_TRUE(boxes().contains("R e p o r t s: Error in Transferring data from Vemu2k_Disbility to "
                                 "Vemu2k_EnrMedInstr - 1."));
    EXPECT_EQ(lastBox(), "Upgrade Database to VEMU2009: Database Upgradation Over, but errors occurred.");
    EXPECT_TRUE(f_populate_enragebycaste({.status = [this](const QString& text) { lines << text; }}));
    EXPECT_EQ(lines.last(), "Populating Vemu2k_EnrAgeByCaste...Age 22");
    EXPECT_EQ(lines.filter("Age 11 To 16").size(), 7);

    // The new school starts with a record of 1999-00 and the first five digits of its code as
    // VILCODE. The open year must still be 2009-10 afterwards.
    frame.wf_insert_school("0300101");
    EXPECT_EQ(found("select AC_YEAR, SCHNAME, VILCODE, TOILETC, TOILETG from VEMU2K_MASTER where SCHCODE = "
                    "'0300101'"),
              "1999-00 school name 03001 null null");
    EXPECT_EQ(gyear, "2009-10");
    for (int box = 0; box < 5; ++box) answerOk();
    frame.wf_insert_school("0300101");
}

// Starts single pipelines by name and checks which rows and columns they overwrite, what they
// leave alone and how they report a missing table.
TEST_F(UpgradeTest, PipelinesOverwriteWhatIsThere) {
    run("update VEMU2K_ENRCENTXAM set C3CB = 14, ENROLSC7G = 4");
    run("update VEMU2K_ENROLMENT09 set C3_B = 5");
    uo_pipe pipe;
    // Source and target are the same connection. DataObject has to be set before Start, and the
    // arguments follow the order in which the pipeline takes them.
    const auto start = [&](const char* name, const Values& arguments) {
        pipe.DataObject = name;
        return pipe.Start(tran_orcl, tran_orcl, arguments);
    };
    EXPECT_EQ(start("p_vemu2k_Enrolment09_CasteId2", {"2009-10"}), 1);
    // All rows were set to 5 before. The pipeline replaces them with 14 for the year it was given
    // and leaves 2008-09 alone.
    EXPECT_EQ(
        found(
            "select group_concat(distinct AC_YEAR || ' ' || C3_B) from VEMU2K_ENROLMENT09 where CASTEID = 2"),
        "2008-09 5,2009-10 14");
    run("delete from VEMU2K_ENRAGEBYCASTE");
    run("delete from VEMU2K_ATTENDANCE09");
    // The age comes from the second argument, 19, and not from the name of the pipeline.
    EXPECT_EQ(start("p_vemu2k_enragebycaste_age18", {"2009-10", 19}), 1);
    EXPECT_EQ(found("select distinct AGEID, CASTEID, C12G from VEMU2K_ENRAGEBYCASTE"), "19 0 0");
    EXPECT_EQ(start("p_vemu2k_attendance09", {"2009-10", 5}), 1);
    EXPECT_EQ(found("select distinct ITEMIDGROUP, CASTEID, C12_G from VEMU2K_ATTENDANCE09"), "2 5 0");
    // The rows exist by now. Start still returns 1, and the three rows it could not insert, one
    // per school, are counted in rowsInError.
    EXPECT_EQ(start("p_vemu2k_attendance09", {"2009-10", 5}), 1);
    EXPECT_EQ(pipe.rowsInError, 3);
    run("update VEMU2K_MDM set MEALS_SUPPLIER = 2, TAGGED_YN = 1, REFBOYS = 4, MDMVAR2 = 5");
    // The pipeline sets the columns it carries to their starting values, so 2, 1 and 4 become
    // null, 2 and 0. It does not carry MDMVAR2, which keeps its 5.
    EXPECT_EQ(start("p_vemu2k_mdm", {"2009-10"}), 1);
    EXPECT_EQ(
        found("select distinct MEALS_SUPPLIER, TAGGED_YN, REFBOYS, UTENSILS_YN, MDMVAR2 from VEMU2K_MDM "
              "where AC_YEAR = '2009-10'"),
        "null 2 0 9 5");
    EXPECT_EQ(start("p_vemu2k_repeaters09_reptype0", {"2009-10"}), 1);
    // VEMU2K_EXAMINATION does not exist at this point, so the first call has to fail with a box.
    // The same call succeeds once the table has been made below.
    answerOk();
    EXPECT_FALSE(wf_populate_examination(job));
    EXPECT_EQ(lastBox(),
              "R e p o r t s: Error in Transferring data from Vemu2k_EnrCentXam to Vemu2k_Examination");
    QStringList counts;
    // Four results, five groups of pupils and eight class columns give 160 columns, from ENROL5B
    // to PASSM60MIN12G.
    for (const QString item : {"ENROL", "APPEAR", "TPASSED", "PASSM60"})
        for (const QString caste : {"", "SC", "ST", "OBC", "MIN"})
            for (const QString pupils : {"5B", "5G", "7B", "7G", "10B", "10G", "12B", "12G"})
                counts << item + caste + pupils;
    run("create table VEMU2K_EXAMINATION (SCHCODE, AC_YEAR, " + counts.join(", ") +
        ", primary key (SCHCODE, AC_YEAR))");
    EXPECT_TRUE(wf_populate_examination(job));
    EXPECT_EQ(found("select count(*), min(ENROLSC7G), max(ENROLOBC7G) from VEMU2K_EXAMINATION"), "3 4 0");

    // The source table is missing. That must be noticed before the target is emptied, or the
    // master records would be lost.
    EXPECT_EQ(start("p_v2k_mst", {}), PipelineRunner::NoTable);
    EXPECT_EQ(found("select count(*) from VEMU2K_MASTER"), "6") << "there is no copy";
    // The copy has an extra column OTHER in the middle, so values placed by position alone could
    // end up in the wrong columns. It holds 2009-10 only, which is why the master table shrinks
    // from six rows to three.
    run("create table V2K_MST as select SCHNAME, RURURB, 7 as OTHER, BLKCD, VILCODE, SCHCAT, SCHTYPE, "
        "SCHMGT, SCHCODE, "
        "AC_YEAR from VEMU2K_MASTER where AC_YEAR = '2009-10'");
    EXPECT_EQ(start("p_v2k_mst", {}), 1) << pipe.fault.toStdString();
    EXPECT_EQ(found("select count(*), max(SCHNAME) from VEMU2K_MASTER"), "3 GPS Barsali Old");
}

// Types figures into a newly generated year, runs the upgrade twice and expects the typed rows
// unchanged, while another school gets its blank rows exactly once.
TEST_F(UpgradeTest, WhatIsTypedStaysWhenAYearIsPopulated) {
    for (const char* block : {"01", "02"}) {
        answer(Answer::Yes);
        ASSERT_EQ(f_generate_data_blk_2k6(block, "Block", "2010-11").result, Generated::Stored);
    }
    // The form and the fillings work on the year in this global, so it has to be set before the
    // form opens.
    gyear = "2010-11";
    const QString school = " and SCHCODE = '0200101' and AC_YEAR = '2010-11'";
    w_master& form = openForm("0200101 - GHSS Khedi");
    jump(form, 4);
    enter(form, "KITSHED", "1");
    jump(form, 7);
    enter(form, "C12_B", "3", 2);
    jump(form, 8);
    enter(form, "C12B", "3", 15); // row 15 is the age of 18; nobody is 17
    jump(form, 1);
    form.close();
    ASSERT_EQ(found("select AGEID from VEMU2K_ENRAGEBYCASTE where C12B = 3" + school), "18");
    answerOk();
    // Carries the typed figures back to the older table, where the 3 at age 18 lands in C12B_M16.
    // Filling in the other direction puts that column at AGEID 17, so ignoring the typed row would
    // count the three pupils at both ages.
    f_update_enrolage({});
    ASSERT_EQ(found("select C12B_M16 from VEMU2K_ENROLAGE where 1" + school), "3");
    const char* const typed[] = {"ENROLMENT09", "ENRAGEBYCASTE", "MDM"};
    QStringList before;
    for (const QString table : typed) before << found("select * from VEMU2K_" + table + " where 1" + school);

    run("insert into VEMU2K_MDM (SCHCODE, AC_YEAR, UTENSILS_YN) values ('0100101', '2010-11', 4)");
    run("update VEMU2K_MDM set KITDEVGRANT_YN = null, UTENSILS_YN = 4 where AC_YEAR = '2009-10'");

    // The second round starts from the changed medium and figure that the first one leaves at its
    // end.
    for (int time = 1; time <= 2; ++time) {
        work("w_create", 4, {ok, ok, ok, ok});
        for (int i = 0; i < 3; ++i)
            EXPECT_EQ(found("select * from VEMU2K_" + QString(typed[i]) + " where 1" + school), before[i]);
        QStringList rows;
        for (const QString table :
             {"MDM", "ENROLMENT09", "ENRAGEBYCASTE", "ENRMEDINSTR", "REPEATERS", "INCENTIVES09",
              "EXAMINATION09", "DISABILITY09", "SUPPVARENTRY", "ATTENDANCE09"})
            rows << found("select count(*) from VEMU2K_" + table +
                          " where SCHCODE = '0100101' and AC_YEAR = '2010-11'");
        // Rows per table in the order of the list above, the same in both rounds. ENRMEDINSTR has
        // to stay at four although the first medium has changed in between.
        EXPECT_EQ(rows.join(' '), "1 6 19 4 7 10 4 7 128 5");
        // The school has another first medium than its row with figures. Section 9 gives that row the new
        // medium, so no second row may be made.
        run("update VEMU2K_MASTER set MEDINSTR1 = 19 where AC_YEAR = '2010-11'");
        run("update VEMU2K_ENRMEDINSTR set C1B = 5 where MEDSEQ = 1 and AC_YEAR = '2010-11'");
    }
    EXPECT_EQ(lines.filter("rror"), QStringList());
    EXPECT_EQ(found("select UTENSILS_YN from VEMU2K_MDM where SCHCODE = '0100101' and AC_YEAR = '2010-11'"),
              "9");
    // In the other year only the null is replaced with 9 and the 4 stays, while the row of the
    // open year has been overwritten with 9.
    EXPECT_EQ(found("select distinct KITDEVGRANT_YN, UTENSILS_YN from VEMU2K_MDM where AC_YEAR = '2009-10'"),
              "9 4");
}

// Creates, fills and drops the tables of the secondary sections through w_create_tarvo. The form,
// the filling functions and the adding and deleting of schools have to cope with both states.
TEST_F(UpgradeTest, TheSecondarySectionsComeAndGo) {
    const auto populate = [](Window& window) { click(window, "cbx_populatetarvotbls"); };
    const auto drop = [=](Window& window) {
        populate(window);
        click(window, "rb_droptarvotbls");
    };
    settings().write(settingsGroup, "TARVOEntry", "0");
    run("delete from VEMU2K_TCHBYSUBJECT where SCHCODE = '0100101'");
    // Adds up one school's rows over all the secondary tables in a single number. EXAMRESULT_TS
    // has rows for several years, so it is counted over a range of years instead of the open one.
    const auto rows = [] {
        QStringList counts;
        for (const QString table : {"LABDETAILS", "CLSBYCONDITION", "ENROLMENTBYSTREAM", "REPEATERSBYSTREAM",
                                    "EXAMRESULTBYSTREAM", "PASSEDBYMARKS", "TCHBYSUBJECT"})
            counts << "(select count(*) from VEMU2K_" + table +
                          " where SCHCODE = '0100101' and AC_YEAR = '2009-10')";
        counts
            << "(select count(*) from VEMU2K_EXAMRESULT_TS where SCHCODE = '0100101' and AC_YEAR > '2002')";
        return found("select " + counts.join(" + "));
    };
    work("w_create_tarvo", 4, {ok, ok, ok}, populate);
    EXPECT_EQ(rows(), "143");
    w_master& form = openForm("0200101 - GHSS Khedi");
    jump(form, 24);
    enter(form, "INPOSREGU_1112_F", "2", 15);
    jump(form, 1);
    ASSERT_EQ(found("select SUBJECTID, CLASSID from VEMU2K_TCHBYSUBJECT where INPOSREGU_1112_F = 2"),
              "15 10");
    const QStringList before = everyRow();
    work("w_create_tarvo", 4, {ok, ok, ok}, populate);
    EXPECT_EQ(everyRow(), before);
    EXPECT_EQ(findWindow("w_master"), nullptr) << "its rows would be older than the tables";

    // Leaves gaps of two kinds, one lab and a whole table. The single functions have to fill both
    // without adding to the rows that are still there.
    run("delete from VEMU2K_LABDETAILS where LABID = 3");
    run("delete from VEMU2K_PASSEDBYMARKS");
    EXPECT_TRUE(f_populate_tarvo_labdetails(3) && f_populate_tarvo_mastertbls(job));
    EXPECT_EQ(rows(), "143");
    EXPECT_EQ(lines.last(), "Populate Vemu2k_ExamResultByStream for Class 12 - Ok");
    run("delete from VEMU2K_TCHBYSUBJECT");
    EXPECT_TRUE(f_populate_tarvo_tchbysubject(5, {.status = [this](const QString& text) { lines << text; }}));
    EXPECT_EQ(lines.last(), "Populating Vemu2k_TchBySubject (ClassId) - 10 (SUBJECTID) - 22");
    // The table was emptied, and this call brings back all but 15 of the school's rows.
    EXPECT_EQ(rows(), QString::number(143 - 15)) << "one subject of classes IX and X, all of XI and XII";
    run("delete from VEMU2K_ATTENDANCE09");
    EXPECT_TRUE(f_populate_attendance09(2, 5));
    EXPECT_EQ(found("select distinct AC_YEAR, ITEMIDGROUP, CASTEID, C12_G from VEMU2K_ATTENDANCE09"),
              "2009-10 2 5 0");
    EXPECT_TRUE(f_populate_tarvo_mastertbls(job));

    // Answering No must leave the tables in place; the blank st_time shows that the work did not
    // start.
    work("w_create_tarvo", 4, {Answer::No}, drop,
         [](Window& window) { EXPECT_EQ(window.control<Label>("st_time")->text(), ""); });
    EXPECT_EQ(rows(), "143");
    // The second round finds the tables already gone and must still finish without an error.
    for (int time = 1; time <= 2; ++time) {
        work("w_create_tarvo", 4, {ok, ok, ok}, drop);
        EXPECT_EQ(lastBox(), "Upgrade Database...: Upgrade Database process Complete.");
    }
    EXPECT_EQ(lines.filter("rror"), QStringList());
    EXPECT_EQ(
        found("select count(*) from sqlite_schema where name in ('VEMU2K_LABMASTER', 'VEMU2K_LABDETAILS')"),
        "0");
    // Adding and deleting a school must work while the secondary tables do not exist.
    addSchool("0100103", "New School", "2009-10");
    EXPECT_TRUE(makeSchoolRows("0100103", "New School")) << tran_orcl.SQLErrText.toStdString();
    EXPECT_EQ(found("select count(*) from VEMU2K_ENROLMENT09 where SCHCODE = '0100103'"), "6");
    EXPECT_TRUE(deletePlace(Holds::School, "0100103")) << tran_orcl.SQLErrText.toStdString();

    // With the tables gone, the section after 16 must be none at all or one beyond 24. Once they
    // are made again below, it is section 18.
    const Section* behind = presentFormat.next(16, 1, {});
    EXPECT_TRUE(!behind || behind->number > 24) << "the form leaves them out";
    work("w_create_tarvo", 4, {ok, ok});
    EXPECT_EQ(presentFormat.next(16, 1, {}), presentFormat.find(18));
    EXPECT_EQ(found("select (select count(*) from VEMU2K_LABMASTER), (select count(*) from "
                    "VEMU2K_SUBJECTMASTER where CLASSLEVEL = 10)"),
              "9 22");
}

// Chooses each entry of the two lists in turn and checks that it fills its own table and leaves
// the others empty.
TEST_F(UpgradeTest, EachEntryFillsWhatItNames) {
    const struct {
        const char* entry;
        // A table name without its prefix, with a where clause if two entries share a table. It is
        // appended to both the delete and the select, so the two incentive entries can be told
        // apart.
        QString rows;
    } cases[] = {
        {"02 - Enrolment By Caste", "ENROLMENT09"},
        {"03 - Enrolment by Medium", "ENRMEDINSTR"},
        {"04 - Children with Special Needs", "DISABILITY09"},
        {"05 - Incentives for Primary", "INCENTIVES09 where GRADEPRUPR = 5"},
        {"06 - Incentives for Upper Primary", "INCENTIVES09 where GRADEPRUPR = 8"},
        {"07 - Repeaters", "REPEATERS"},
        {"08 - Mid Day Meal", "MDM"},
        {"09 - Examination", "EXAMINATION09"},
        {"10 - Enrolment by Age", "ENRAGEBYCASTE"},
        {"12 - Supplementary Variables Data", "SUPPVARENTRY"},
        {"13 - Average Attendance", "ATTENDANCE09"},
        {"1 - Master Entities", "LABMASTER"},
        {"2 - Lab Details", "LABDETAILS"},
        {"3 - Classrooms by Condition", "CLSBYCONDITION"},
        {"4 - Enrolment by Stream", "ENROLMENTBYSTREAM"},
        {"5 - Repeaters by Stream", "REPEATERSBYSTREAM"},
        {"6 - Examination Result by Stream", "EXAMRESULTBYSTREAM"},
        {"7 - Examination Result Time Series", "EXAMRESULT_TS"},
        {"8 - Examination Result by Marks", "PASSEDBYMARKS"},
        {"9 - Teachers by Subject", "TCHBYSUBJECT where CLASSID = 9"},
        {"10 - Teachers by Subject", "TCHBYSUBJECT where CLASSID = 10"},
    };
    ASSERT_TRUE(f_populate_suppvar());
    bool elementary = true;
    for (const auto& [entry, rows] : cases) {
        // Empties the rows of all cases first, so whatever is found afterwards comes from this one
        // entry.
        for (const auto& other : cases) run("delete from VEMU2K_" + other.rows);
        // Turns false at LABMASTER and stays false, so from that case on the other dialog and its
        // list are used. The order of the cases matters for this reason.
        elementary &= rows != "LABMASTER";
        work(elementary ? "w_create" : "w_create_tarvo", 3, {ok, ok}, [&](Window& window) {
            const char* stages = elementary ? "ddlb_vemu" : "ddlb_tarvo";
            const auto* list = window.control<DropDownList>(stages);
            choose(window, stages, list->text(list->findItem(entry)));
        });
        QStringList filled;
        for (const auto& other : cases)
            if (found("select exists (select 1 from VEMU2K_" + other.rows + ')') == "1") filled << other.rows;
        EXPECT_EQ(filled, QStringList(rows)) << entry;
    }
}

// Provokes two kinds of failure in one upgrade, a figure that is too long and a table that refuses
// rows. Both must be reported, and the rest must still be filled.
TEST_F(UpgradeTest, ErrorsAreToldAndKeepNothingElseAway) {
    run("delete from VEMU2K_ENROLMENT09");
    run("delete from VEMU2K_ATTENDANCE09");
    // 12345 has five digits where four are allowed. The 7 would fit, and shows whether the school
    // is held back as a whole.
    run("update VEMU2K_ENRCENTXAM set C8MB = 12345, C1MB = 7 where SCHCODE = '0200101' and AC_YEAR = "
        "'2009-10'");
    run("update VEMU2K_ENRCENTXAM set C1MB = 8 where SCHCODE = '0100101' and AC_YEAR = '2009-10'");
    // Only CASTEID 3 is refused, so rows of other castes could already be in the table when the
    // error comes. They have to be taken out again.
    run("create trigger closed before insert on VEMU2K_ATTENDANCE09 when new.CASTEID = 3 begin select "
        "raise(abort, 'it is "
        "closed'); end");
    work("w_create", 4, {ok, ok, ok, ok, ok}, {}, [](Window& window) {
        const auto* errors = window.control<DataView>("dw_error");
        EXPECT_EQ(errors->rowCount(), 1);
        EXPECT_EQ(errors->text(1, "row"), "School code 0200101, Group 2, Social category 5");
        EXPECT_EQ(errors->text(1, "why"), "Class 8 boys must be a whole number of up to 4 digits.");
        EXPECT_FALSE(errors->isHidden());
        EXPECT_FALSE(window.control<Label>("st_mess")->text().contains("ompleted"));
    });
    for (const QString& box : boxes()) EXPECT_FALSE(box.contains("omplete")) << box.toStdString();
    EXPECT_EQ(lines.filter("closed").size(), 1);
    // Only the 8 of the other school has arrived; the 7 stayed behind together with the figure
    // that does not fit.
    EXPECT_EQ(found("select SCHCODE, C1_B from VEMU2K_ENROLMENT09 where ITEMIDGROUP = 2 and C1_B > 0"),
              "0100101 8");
    // Three schools with six rows each: the refused school has its rows too, but without figures.
    EXPECT_EQ(found("select count(*) from VEMU2K_ENROLMENT09 where AC_YEAR = '2009-10'"), "18") << "blank";
    EXPECT_EQ(found("select count(*) from VEMU2K_ATTENDANCE09"), "0") << "as before the error";

    run("update VEMU2K_ENRCENTXAM set C8MB = 1234 where C8MB = 12345");
    run("drop trigger closed");
    // With both causes removed, filling again brings over the 7 that was held back and the 1234.
    work("w_create", 3, {ok, ok, ok});
    EXPECT_EQ(
        found("select C1_B, C8_B from VEMU2K_ENROLMENT09 where ITEMIDGROUP = 2 and SCHCODE = '0200101'"),
        "7 1234");
}

// Checks that a school's figures come over together or not at all, with more than a hundred
// schools that do not fit, and that a school with a typed figure is passed over.
TEST_F(UpgradeTest, ASchoolTakesItsOlderFiguresWholeOrNotAtAll) {
    const int misfits = 101;
    // Makes 100 schools, 0300002 to 0300101. Together with 0200101 they are the 101 that do not
    // fit.
    for (int i = 2; i <= misfits; ++i) {
        const QByteArray code = QByteArray::number(300000 + i).rightJustified(7, '0');
        addSchoolYear(code, "School", "2009-10");
        run("insert into VEMU2K_ENRCENTXAM (SCHCODE, AC_YEAR) values (?, '2009-10')", {QString(code)});
    }
    // Codes below 02 get 0, which fits, and the others get the figure with five digits.
    run("update VEMU2K_ENRCENTXAM set C1GB = 5, C8MB = iif(SCHCODE < '02', 0, 12345)");
    // Counts the schools whose figures have arrived. 0100102 also fits and is left out, so 0100101
    // is the one expected while the others are refused.
    const auto schools = [] {
        return found("select count(*), max(SCHCODE) from VEMU2K_ENROLMENT09 where C1_B > 0 and SCHCODE <> "
                     "'0100102'");
    };
    for (int time = 1; time <= 2; ++time) {
        EXPECT_FALSE(wf_populate_enrolment09(job));
        EXPECT_EQ(refused.size(), misfits * time) << "each is named again";
        EXPECT_EQ(schools(), "1 0100101");
    }
    run("update VEMU2K_ENRCENTXAM set C8MB = 1234 where C8MB = 12345");
    // A figure that was typed since.
    run("update VEMU2K_ENROLMENT09 set C2_B = 3 where SCHCODE = '0200101' and CASTEID = 2");
    // CASTEID 1 is the row that C1GB feeds. Without it the school has a gap that a filling could
    // close, but its typed C2_B must keep the older figures out.
    run("delete from VEMU2K_ENROLMENT09 where SCHCODE = '0200101' and CASTEID = 1");
    EXPECT_TRUE(wf_populate_enrolment09(job));
    // 0100101 and the 100 new schools make 101. 0200101 is not among them because of its typed
    // figure.
    EXPECT_EQ(schools(), "101 0300101");
    work("w_create", 3, {ok, ok, ok});
    // The box before the last one names the school that was passed over, as its older figures are
    // higher than its present ones.
    EXPECT_TRUE(boxes().last(2)[0].endsWith(
        "For these schools the older form has higher figures than the present one, which counts: 0200101."))
        << boxes().join('\n').toStdString();
}

// Runs the dialogs in the modes other than the full upgrade: refusing or leaving out work must
// change nothing, and dropping and creating must leave a database that can be used.
TEST_F(UpgradeTest, TheHiddenModesDoWhatTheySay) {
    const auto untouched = [](Window& window) {
        EXPECT_TRUE(window.control<Button>("cb_create")->isEnabled());
        const bool elementary = window.className() == "w_create";
        EXPECT_FALSE(window.control(elementary ? "ddlb_vemu" : "ddlb_tarvo")->isEnabled());
    };
    const auto refuseAndLeaveOut = [](Window& window) {
        // This No is used up by the first click. The two boxes are then clicked so that the second
        // click, made by work, neither creates nor fills tables.
        answer(Answer::No);
        click(window, "cb_create");
        click(window, "cbx_createtbls");
        click(window, "cbx_populatetbls");
    };
    // An empty MDM table would show at once if one of the following dialogs filled it after all.
    run("delete from VEMU2K_MDM");
    const QStringList before = everyRow();
    work("w_create", 5, {}, {}, untouched);
    work("w_create_tarvo", 1, {}, {}, untouched);
    work("w_create", 3, {Answer::No, ok, ok}); // don't fill all tables
    EXPECT_EQ(lastBox(), "Populate Tables...: Over. The tables were not populated.");
    work("w_create", 4, {ok, ok}, refuseAndLeaveOut);
    EXPECT_EQ(lastBox(), "Upgrade Database...: Upgrade Database process Complete.");
    EXPECT_EQ(lines, QStringList());
    EXPECT_EQ(everyRow(), before);

    work("w_create", 2, {ok});
    EXPECT_EQ(lastBox(), "Drop Tables ...: Drop Tables Complete.");
    EXPECT_EQ(found("select count(*) from sqlite_schema where type = 'table' and name like 'VEMU2K%'"), "2");
    work("w_create", 1, {ok, ok}, {}, [](Window& window) {
        // The event makes the synonym again, which gives the second drop below something to
        // remove.
        run("Drop Public Synonym Vemu2k_MDM");
        window.trigger("Ue_Create_Synonym");
        EXPECT_EQ(window.control<Label>("st_mess")->text(), "Create Tables Complete...");
        answerOk();
        // The cast to a reference throws if the open dialog is not a w_create. The code -4 has to
        // be turned into the text about a missing table.
        dynamic_cast<w_create&>(window).wf_pipeerror(-4, "p_v2k_mst");
        EXPECT_EQ(lastBox(),
                  "Error in Create Tables: Error : Table does not exist. Error Object : 'p_v2k_mst'");
        run("Drop Public Synonym Vemu2k_MDM");
    });
    EXPECT_EQ(lines.filter("rror"), QStringList());
    // Freshly created tables already hold their fixed entries, 15 settings and 9 labs, while the
    // view has nothing to show.
    EXPECT_EQ(found("select (select count(*) from VEMU2K_SETTINGS), (select count(*) from VEMU2K_LABMASTER), "
                    "(select count(*) from VEMU2K_V_ENRBYMED09)"),
              "15 9 0");
}

// Runs both dialogs while another connection holds the database. The work must stop at the first
// statement that cannot get through and must not claim to be complete.
TEST_F(UpgradeTest, ALockedDatabaseEndsTheWorkAtOnce) {
    // Holds the lock until the end of the test, so it covers both dialogs.
    const OtherWriter other;
    QElapsedTimer time;
    time.start();
    work("w_create", 3, {ok, ok, ok});
    EXPECT_EQ(lines.filter("Another program").size(), 1);
    EXPECT_FALSE(lastBox().contains("omplete"));
    work("w_create_tarvo", 4, {ok, ok}); // dozens of statements: only the first one waits
    // The limit of 60 seconds covers both runs together. It leaves room for a wait in each dialog,
    // but not for one at each of the dozens of statements.
    EXPECT_LT(time.elapsed(), 60000) << "each of them waits";
    EXPECT_FALSE(lastBox().contains("omplete"));
}
