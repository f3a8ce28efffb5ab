/*
 * Checks the district reports and the school and district report cards against figures that can be
 * worked out by hand. The fixture stores the same complete school under three codes for two years.
 * A test then spoils or moves single values and compares the sums of the report columns, or the
 * texts that the printed pages would show. Further tests drive the report viewer and type the
 * figures through the entry form first, so that the whole way from entry to print is covered. Rows
 * carry several codes at once, so a change to the fixture shifts the expected numbers of many
 * tests.
 */
#include "current/globals.h"
#include "dcf/fillings.h"
#include "platform/data/paperpages.h"
#include "platform/data/shapes.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "reports/f_distrepcrd.h"
#include "schema/catalogue.h"
#include "shell/districtreports.h"
#include "tests/platform/data/drawntexts.h"
#include "tests/support/census.h"
#include "tests/support/entryform.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QFileInfo>

namespace {

/// A school that lacks nothing: 10 boys and 8 girls in class 1, 5 and 4 in class 6, 2 in class 9.
void addGoodSchool(const QString& code, const char* year) {
    // Keeps the Latin-1 bytes alive for the pointer that is passed on in the next line.
    const QByteArray school = code.toLatin1();
    addSchoolYear(school.data(), "School", year);
    // The parts agree with the whole: 3 good, 2 minor and 1 major make the 6 rooms, as do 4 and 2
    // by type of building. A case that changes one of them must look at the others too.
    run("update VEMU2K_MASTER set SCHSTATUS = 0, CLROOMS = 6, CLGOOD = 3, CLMINOR = 2, CLMAJOR = 1, "
        "CLSPUCCA = 4, CLSPPUCCA = 2, TOILETC = 9, TOILETG = 2, ELECTRICYN = 1, RAMPSYN = 1, WATER = 1, "
        "KITSHED = 1, BLDSTATUS = 3, BOUNDWALL = 1, TOTCOMP = 1, NUMBBOARD = 3, PGROUND = 1, BOOKBANK = 1, "
        "MEDCHECK = 1, FURNTCH = 1, FURNSTU = 1, CLCODE = BLKCD || '0001', PNCHCD = VILCODE, "
        "HABITCD = SCHCODE where SCHCODE = ? and AC_YEAR = ?",
        {code, year});
    // One man, two women and one teacher whose sex is not recorded, for 9 is counted apart from 1
    // and 2. The count in the insert yields a row even when the school has no teacher yet, so the
    // serial numbers run from 1 to 4.
    for (const int sex : {1, 2, 2, 9})
        run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) select ?1, "
            "?2, "
            "1 + count(*), 'Teacher', ?3, 1, 1 from VEMU2K_TEACHER where SCHCODE = ?1 and AC_YEAR = ?2",
            {code, year, sex});
    // The row with ITEMIDGROUP 0 holds sections, not pupils: 2 in class 1 and one each in classes
    // 6, 8 and 9. Reports that stop at class 8 thus find 4 sections and 10 + 8 + 5 + 4 = 27
    // pupils, without the 2 of class 9.
    run("insert into VEMU2K_ENROLMENT09 (SCHCODE, AC_YEAR, ITEMIDGROUP, CASTEID, C1_B, C1_G, C6_B, C6_G, "
        "C8_B, C9_B) values (?1, ?2, 0, 0, 2, 0, 1, 0, 1, 1), (?1, ?2, 1, 1, 10, 8, 0, 0, 0, 2), "
        "(?1, ?2, 1, 3, 0, 0, 5, 4, 0, 0)",
        {code, year});
    // Three repeaters in all: one boy in class 8 under the first reason, and a girl each in
    // classes 1 and 5 under the second.
    run("insert into VEMU2K_REPEATERS (SCHCODE, AC_YEAR, ITEMIDGROUP, ITEMID, C1_G, C5_G, C8_B) "
        "values (?1, ?2, 3, 1, 0, 0, 1), (?1, ?2, 3, 2, 1, 1, 0)",
        {code, year});
}

Values argumentsOf(const QString& report) {
    // Comparing reports take two years, the later one first, although they print the earlier one
    // first.
    return report.contains("compare") ? Values{"2009-10", "2008-09"} : Values{"2009-10"};
}

/// All figures of all reports: "02.Tot_Enr" is that column of report 02, added up.
QMap<QString, double> figures() {
    QMap<QString, double> figures;
    for (const auto& [caption, object] : districtReports) {
        DataStore store;
        EXPECT_TRUE(store.setDefinition(object));
        store.setTransaction(tran_orcl);
        // A negative count means that the query failed. The fault text is then part of the test's
        // output.
        EXPECT_GE(store.retrieve(argumentsOf(object)), 0) << store.updateFault().text.toStdString();
        for (const Column& column : store.definition().columns)
            if (column.type == Type::Number)
                figures[QString(caption).left(2) + '.' + column.name] =
                    store.row(1).sum(column.name.toLatin1());
    }
    return figures;
}

/// "00.NoRooms+1 12.TotSch+1": what changed.
QString changes(const QMap<QString, double>& before, const QMap<QString, double>& after) {
    QStringList changes;
    // The map is sorted by name, so the expected texts must list their columns in that order, with
    // capitals before the underscore and the underscore before small letters. A name that before
    // lacks counts as 0, and unchanged columns are left out.
    for (const auto& [name, value] : after.asKeyValueRange())
        if (const double more = value - before[name]; more != 0)
            changes << name + (more > 0 ? "+" : "") + QString::number(more);
    return changes.join(' ');
}

class Reports : public WindowTest {
protected:
    Reports() {
        openCensus();
        // PRLIMIT 5 makes class 5 the last primary one, which splits the fixture's 27 pupils into
        // 18 and 9.
        run("insert into VEMU2K_DISTRICT (DISTCD, DISTNAME, INITYEAR, PRLIMIT) "
            "values ('2301', 'Rampur', '2008-09', 5)");
        run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) "
            "values ('01', 'Amla', 'N', '2008-09'), ('02', 'Betul', 'N', '2008-09')");
        // Jamgaon gets no school here, so block 01 has exactly one village without a school.
        run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values ('01001', 'Barsali', '2008-09'), "
            "('01009', 'Jamgaon', '2008-09'), ('02001', 'Khedi', '2008-09')");
        addSchool("0100101", "GPS Barsali", "2008-09");
        // Block 01 has two schools and block 02 has one, in both years. A block's figures are
        // therefore multiples of one school's, such as 54 and 27 pupils.
        for (const char* year : {"2008-09", "2009-10"})
            for (const char* code : {"0100101", "0100102", "0200101"}) addGoodSchool(code, year);
    }
    ~Reports() override { tran_orcl.disconnect(); }
};

TEST_F(Reports, EachLackCountsInItsColumns) {
    // The figures of one whole school with a minus sign. A school counts only while its SCHSTATUS
    // is 0, so both 1 and null take it out of every column that had it.
    const char* closed =
        "00.Enrolment-27 00.Schools-1 00.Teachers-4 01.Habitation-1 01.Schools-1 02.Tot_Cls-6 02.Tot_Enr-27 "
        "02.Tot_Rpt-3 "
        "02.Tot_Sch-1 02.Tot_Sec-4 02.Tot_Tch-4"
        " 03.Enr_B_1to5-10"
        " 03.Enr_B_6to8-5"
        " 03.Enr_G_1to5-8"
        " 03.Enr_G_6to8-4"
        " 03.Tot_Enr-27"
        " 03.Tot_Sch-1 04.Tch_F-2 04.Tch_M-1 04.Tch_Nr-1 04.Tot_Enr-27 04.Tot_Sch-1 04.Tot_Tch-4"
        " 05.TotalSchools-1 06.ClassRooms-6 06.FeMale_Tch-2 06.Male_Tch-1 06.PR-18 06.PRSEC-2 06.TchNr-1 "
        "06.TotEnr-27 06.TotSch-1 06.TotSec-4 06.TotTch-4 06.Tot_Rpt-3 06.UP-9 06.UPSEC-2 13.TotalSchools-1";
    // What goes when the enrolment rows are deleted. The sections live in the same table and go
    // too, while teachers and repeaters stay. 00.Enrolment is kept out of this text because
    // 00.NoPupils8 can sort between it and the rest.
    const char* pupils = "02.Tot_Enr-27 02.Tot_Sec-4 03.Enr_B_1to5-10 03.Enr_B_6to8-5 03.Enr_G_1to5-8 "
                         "03.Enr_G_6to8-4 03.Tot_Enr-27"
                         " 04.Tot_Enr-27 06.PR-18 06.PRSEC-2 06.TotEnr-27 06.TotSec-4 06.UP-9 06.UPSEC-2";
    // Each case names what is spoiled and the columns that must react. The reports treat 0, 2, 9
    // and null differently: RAMPSYN 2 counts in reports 00 and 05, 9 also in 13, null in 00 alone,
    // and a null WATER nowhere. Such differences are what the table pins down.
    const struct {
        const char *lack, *changes;
    } cases[] = {
        {"CLGOOD = 0, CLMINOR = 0, CLMAJOR = null",
         "00.NoRooms+1 12.SchCat_1+1 12.TotSch+1 14.SchCat_1+1 14.TotSch+1"},
        {"CLGOOD = 0, CLMINOR = 0, CLMAJOR = 0, BLDSTATUS = 5",
         "00.NoBuilding+1 00.NoRooms+1 08.SchCat_1+1 08.TotSch+1 12.SchCat_1+1 12.TotSch+1"},
        {"BLDSTATUS = 9", "00.NoBuilding+1 08.SchCat_1+1 08.TotSch+1"},
        {"BLDSTATUS = null", "00.NoBuilding+1"},
        {"TOILETG = 0", "00.NoToilet_G+1 05.SchWithToilet_G+1"},
        {"TOILETG = null", "00.NoToilet_G+1 05.SchWithToilet_G+1 13.SchWithToilet_G+1"},
        {"TOILETC = 0", "00.NoToilet_C+1 05.SchWithToilet_C+1"},
        {"TOILETC = null", "00.NoToilet_C+1 05.SchWithToilet_C+1 13.SchWithToilet_C+1"},
        {"RAMPSYN = 2", "00.NoRamps+1 05.SchWithRamps+1"},
        {"RAMPSYN = 9", "00.NoRamps+1 05.SchWithRamps+1 13.SchWithRamps+1"},
        {"RAMPSYN = null", "00.NoRamps+1"},
        {"ELECTRICYN = 2", "00.NoElectricity+1 05.SchWithElectricity+1"},
        {"ELECTRICYN = 9", "00.NoElectricity+1 05.SchWithElectricity+1 13.SchWithElectricity+1"},
        {"KITSHED = 2", "00.NoKitchenShed+1 05.SchWithKitchenShed+1"},
        {"KITSHED = null", "00.NoKitchenShed+1 05.SchWithKitchenShed+1"},
        {"KITSHED = 9", "00.NoKitchenShed+1 05.SchWithKitchenShed+1 13.SchWithKitchenShed+1"},
        {"PGROUND = 9", "00.NoPGround+1 13.SchWithPGround+1"},
        {"WATER = 5", "00.NoWater+1 05.SchWithWater+1"},
        {"WATER = 9", "00.NoWater+1 05.SchWithWater+1 13.SchWithWater+1"},
        {"WATER = null", ""},
        {"TOTCOMP = 0", "00.NoComputer+1"},
        {"NUMBBOARD = 0", "00.NoBoards+1 09.SchCat_1+1 09.TotSch+1"},
        {"NUMBBOARD = null", "09.SchCat_1+1 09.TotSch+1"},
        {"SCHCAT = 9", "13.SchCat9+1"},
        {"SCHCAT = 7, NUMBBOARD = 0", "00.NoBoards+1 09.SchCat_678More9+1 09.TotSch+1"},
        {"SCHCAT = 2, NUMBBOARD = 0", "00.NoBoards+1 09.SchCat_2+1 09.TotSch+1"},
        {"SCHCAT = 3, NUMBBOARD = 0", "00.NoBoards+1 09.SchCat_3+1 09.TotSch+1"},
        {"SCHCAT = 4, NUMBBOARD = 0", "00.NoBoards+1 09.SchCat_4+1 09.TotSch+1"},
        {"SCHCAT = 5, NUMBBOARD = 0", "00.NoBoards+1 09.SchCat_5+1 09.TotSch+1"},
        {"SCHCAT = 9, NUMBBOARD = 0", "00.NoBoards+1 09.SchCat_9+1 09.TotSch+1 13.SchCat9+1"},
        {"SCHMGT = 9, SCHTYPE = 9, RURURB = 9", "13.RurUrb9+1 13.SchMgt9+1 13.SchType9+1"},
        {"BOOKBANK = 9, MEDCHECK = 9, FURNSTU = 9, FURNTCH = 9",
         "13.SchWithBookBank+1 13.SchWithFurnStuAll+1 13.SchWithFurnTchAll+1 13.SchWithMedChk_YN+1"},
        {"SCHSTATUS = 1", closed},
        {"SCHSTATUS = null", closed},
        {"delete from VEMU2K_TEACHER",
         "00.NoTeacher+1 00.Teachers-4 02.Tot_Tch-4 04.Tch_F-2 04.Tch_M-1 04.Tch_Nr-1 04.Tot_Tch-4 "
         "06.FeMale_Tch-2 06.Male_Tch-1 06.TchNr-1 06.TotTch-4 11.SchCat_1+1 11.TotSch+1"},
        {"delete from VEMU2K_ENROLMENT09",
         "00.Enrolment-27 00.NoPupils8+1 {pupils} 10.SchCat_1+1 10.TotSch+1"},
        {"SCHCAT = 4; delete from VEMU2K_ENROLMENT09", "00.Enrolment-27 {pupils} 10.SchCat_4+1 10.TotSch+1"},
        {"SCHCAT = 5; delete from VEMU2K_ENROLMENT09",
         "00.Enrolment-27 00.NoPupils12+1 {pupils} 10.SchCat_5+1 10.TotSch+1"},
        {"delete from VEMU2K_REPEATERS", "02.Tot_Rpt-3 06.Tot_Rpt-3"},
    };
    const QMap<QString, double> good = figures();
    for (const auto& [lack, expected] : cases) {
        // Takes the case's changes back at the end of the loop body. Otherwise they would pile up
        // and the comparison with good would show earlier cases as well.
        const UnitOfWork undone(tran_orcl);
        // A case may have several steps, split at the semicolon. A step that starts with delete is
        // complete up to its condition, and any other is a list of assignments for the master
        // table. Each then gets the same school and year.
        for (const QString& change : QString(lack).split("; "))
            run((change.startsWith("delete") ? "" : "update VEMU2K_MASTER set ") + change +
                " where SCHCODE = '0100102' and AC_YEAR = '2009-10'");
        EXPECT_EQ(changes(good, figures()), QString(expected).replace("{pupils}", pupils)) << lack;
    }
}

/// Databases of earlier years have the same figures in older tables.
TEST_F(Reports, OlderTablesGiveTheSameFigures) {
    const QMap<QString, double> current = figures();
    // These are the fixture's own figures under the older column names, for instance 10 and 8 for
    // class 1. With both sets present nothing may change, or the pupils would be counted twice.
    run("insert into VEMU2K_ENRCENTXAM (SCHCODE, AC_YEAR, C1_SEC, C6_SEC, C8_SEC, C9_SEC, C1GB, C1GG, C9GB, "
        "C6TB, "
        "C6TG) "
        "select SCHCODE, AC_YEAR, 2, 1, 1, 1, 10, 8, 2, 5, 4 from VEMU2K_MASTER");
    run("insert into VEMU2K_ENROLAGE2 (SCHCODE, AC_YEAR, C8BFAIL, C1GABS, A5GABS) "
        "select SCHCODE, AC_YEAR, 1, 1, 1 from VEMU2K_MASTER");
    EXPECT_EQ(changes(current, figures()), "") << "the form's figures hold";
    // The form's rows still exist but hold only zeros and a null. That has to count as not filled
    // in, so that the older tables take over.
    run("update VEMU2K_ENROLMENT09 set C1_B = 0, C1_G = 0, C6_B = 0, C6_G = null, C8_B = 0, C9_B = 0");
    run("delete from VEMU2K_REPEATERS");
    EXPECT_EQ(changes(current, figures()), "");
    // Now even the older figures by caste are empty and just a total of 30 is left. Six school
    // years make 180 in the view, and the three schools of the listed year make 90 in report 06.
    run("update VEMU2K_ENRCENTXAM set C1GB = 0, C1GG = 0, C6TB = null, C6TG = 0, C1_TOTB = 30");
    const char* const all = "select sum(C1_8TOT) from VEMU2KV_CLSENR";
    EXPECT_EQ(found(all), "180") << "only totals are known";
    EXPECT_EQ(figures()["06.TotEnr"], 90) << "as in the report on schools without enrolment";
    // Sections alone don't count as a filled form, so the older totals stay in force.
    run("update VEMU2K_ENROLMENT09 set C1_B = 2 where ITEMIDGROUP = 0");
    EXPECT_EQ(found(all), "180") << "the section has no pupil yet";
    // One pupil is enough to switch a school's year over to the form. This touches two of the six,
    // which leaves 4 times 30 from the older table plus 2 from the form, that is 122.
    run("update VEMU2K_ENROLMENT09 set C3_B = 1 where CASTEID = 1 and SCHCODE = '0100101'");
    EXPECT_EQ(found(all), "122");
}

/// All texts of the printed pages, from top to bottom.
QStringList linesOf(const DataStore& store) {
    const PaperPages pages(store, {});
    QStringList lines;
    for (int page = 0; page < pages.count(); page++) {
        DrawnTexts device;
        // The painter is declared after its device and is therefore destroyed first, as Qt
        // requires.
        QPainter painter(&device);
        pages.paint(painter, page);
        lines += device.lines();
    }
    return lines;
}

TEST_F(Reports, TheViewerComparesTheListedYearWithTheOneBefore) {
    // Block 01 loses one of its two schools in the later year only, so its figures halve while
    // block 02 stays the same.
    run("delete from VEMU2K_MASTER where SCHCODE = '0100102' and AC_YEAR = '2009-10'");
    tran_orcl.commit();
    inNextWindow([&](Window& years) {
        auto& report = *years.control<DataView>("dw_1");
        choose(years, "ddlb_rep", "03 - Compare Enrolment (needs time-series data)");
        screenshot(years, "reports-compare");
        EXPECT_EQ(report.title(), "03 - Compare Enrolment (needs time-series data)");
        EXPECT_TRUE(report.isPreview());
        const QStringList lines = linesOf(report);
        // Each pair holds the earlier year and then the listed one: 2 schools become 1, and 54
        // pupils become 27.
        EXPECT_TRUE(lines.contains("1 | Amla | 2 | 1 | 20 | 10 | 16 | 8 | 10 | 5 | 8 | 4 | 54 | 27"));
        EXPECT_TRUE(lines.contains("2 | Betul | 1 | 1 | 10 | 10 | 8 | 8 | 5 | 5 | 4 | 4 | 27 | 27"));
        EXPECT_TRUE(lines.contains("Total | 3 | 2 | 30 | 20 | 24 | 16 | 15 | 10 | 12 | 8 | 81 | 54"));
        EXPECT_TRUE(lines.last().endsWith("Page 1 of 1"));
        // A copy is needed because the cell is looked up in a definition that can be changed. The
        // reference to its background points into this copy, which must outlive it.
        Definition shown = report.definition();
        const auto& colour = findCell(shown, "Tot_Sch")->background;
        EXPECT_EQ(colour(report.row(1)), QColor(192, 192, 192)) << "this block shrank";
        // An invalid colour means that the cell has no background of its own.
        EXPECT_FALSE(colour(report.row(2)).isValid());

        // The path has to be set before the click, as printing goes to this file. More than 1000
        // bytes shows that it isn't just created and left empty.
        testAnswers().printTo = folder() + "/report.pdf";
        answer(Answer::Yes);
        click(years, "cb_print");
        EXPECT_GT(QFileInfo(testAnswers().printTo).size(), 1000);

        choose(years, "ddlb_rep", "11 - Schools without Teacher");
        // An empty report can't be printed, but the viewer still draws it with its heading and a
        // line of zero totals.
        EXPECT_EQ(report.rowCount(), 0);
        EXPECT_FALSE(years.control("cb_print")->isEnabled()) << "every school has one";
        const QStringList empty = linesOf(report);
        EXPECT_TRUE(empty.filter("District : Rampur").join(' ').contains("All Managements"))
            << empty.join('\n').toStdString();
        EXPECT_TRUE(empty.contains("Total schools | 0 | 0 | 0 | 0 | 0 | 0 | 0 | 0"));
        EXPECT_FALSE(empty.last().contains("...")) << "the date is whole";
        // The village had a school in 2008-09 but none in the listed year, so it must still appear
        // among the villages without one.
        addSchoolYear("0100901", "Gone since", "2008-09");
        choose(years, "ddlb_rep", "07 - Villages without School");
        EXPECT_TRUE(years.control("cb_print")->isEnabled());
        EXPECT_TRUE(linesOf(report).contains("01009 | Jamgaon"));
        screenshot(years, "reports-villages");
        answer(Answer::Yes);
        click(years, "cb_close");
    });
    openWindow("w_acyear");
}

TEST_F(Reports, BlocksOfOneNameHaveTheirOwnVillagesWithoutSchool) {
    // Both blocks now share a name, so grouping by name would merge them into one block with two
    // villages. The %1 in it must come out as typed and not be taken for a placeholder when the
    // heading is put together.
    run("update VEMU2K_BLOCK set BLKNAME = 'Ward %1'");
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values ('02009', 'Pipri', '2008-09')");
    DataStore store;
    store.setDefinition("dw_rpt_villageswithoutschool_dst");
    store.setTransaction(tran_orcl);
    // One village for each block: 01009 from the fixture and 02009 added above.
    EXPECT_EQ(store.retrieve({"2009-10"}), 2);
    EXPECT_EQ(linesOf(store)
                  .filter("Block : Ward %1     Total number of villages without school in this block: 1")
                  .size(),
              2);
}

TEST_F(Reports, TheViewerKeepsToTheListedYearAndPrintsWhenToldTo) {
    // Each of the three schools now has 1000 + 8 + 5 + 4 = 1017 pupils, together 3051, enough to
    // show the thousands separator.
    run("update VEMU2K_ENROLMENT09 set C1_B = 1000 where ITEMIDGROUP = 1 and CASTEID = 1 and AC_YEAR = "
        "'2009-10'");
    // The repeaters of this school rise from 3 to 4, which makes 10 for the district.
    run("update VEMU2K_REPEATERS set C8_B = 2 where AC_YEAR = '2009-10' and SCHCODE = '0200101' and ITEMID = "
        "1");
    run("update VEMU2K_MASTER set WATER = 5 where SCHCODE = '0200101'");
    // Adds 121 villages without a school, enough for more than one page. Counting starts at 100 so
    // that '02' and the number always give five characters.
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) with recursive n(i) as "
        "(select 100 union all select i + 1 from n where i < 220) select '02' || i, 'Village ' || i, "
        "'2008-09' from n");
    inNextWindow([&](Window& years) {
        auto& report = *years.control<DataView>("dw_1");
        const auto colour = [&](const char* column, int row) {
            // The definition changes with each chosen report, so it is fetched anew on every call.
            // The colour is returned by value because the copy ends with the call.
            Definition shown = report.definition();
            return findCell(shown, column)->background(report.row(row));
        };
        click(years, "cbx_1");
        // The typed year moves the label away from 2009-10. Choosing a report has to bring the
        // listed year back.
        fill(years, "em_yr", "2005");
        EXPECT_NE(years.control<Label>("st_year")->text(), "2009-10");
        choose(years, "ddlb_rep", "06 - Block Summary");
        EXPECT_EQ(years.control<Label>("st_year")->text(), "2009-10");
        // The averages follow from the totals: 3,051 pupils over 12 teachers are 254.25, and over
        // 18 classrooms 169.50. The 10 after the pupils are the repeaters.
        EXPECT_TRUE(linesOf(report).contains(
            "Total | 3 | 254.25 | 169.50 | 254.25 | 1.00 | 3,024 | 27 | 3,051 | 10 | "
            "3 | 6 | 3 | 12 | 18 | 6 | 6 | 12"))
            << linesOf(report).join('\n').toStdString();

        choose(years, "ddlb_rep", "00 - Data Status");
        EXPECT_FALSE(colour("NoWater", 1).isValid());
        EXPECT_EQ(colour("NoWater", 2), QColor(0, 255, 255));
        choose(years, "ddlb_rep", "02 - Compare Key Variables (needs time-series data)");
        EXPECT_FALSE(colour("Tot_Rpt", 1).isValid());
        // Grey marks a turn for the worse. For repeaters that is a rise, here from 3 to 4, whereas
        // for schools it is a fall. Block 01 has 6 in both years and stays plain.
        EXPECT_EQ(colour("Tot_Rpt", 2), QColor(192, 192, 192)) << "more repeaters";

        choose(years, "ddlb_rep", "05 - Compare Facilities (needs time-series data)");
        const QStringList lines = linesOf(report);
        EXPECT_TRUE(lines.join('|').contains("Electricity | Ramps | Water"))
            << lines.join('\n').toStdString();
        // The pair 1 and 1 is the lack of water. The update above names no year, so the school
        // lacks it in both.
        EXPECT_TRUE(lines.contains("2 | Betul | 1 | 1 | 0 | 0 | 0 | 0 | 0 | 0 | 0 | 0 | 1 | 1 | 0 | 0"));

        // The row is deleted while the viewer is open. The next choice must read the database
        // again and show each count of this block going from 1 to 0.
        run("delete from VEMU2K_MASTER where SCHCODE = '0200101' and AC_YEAR = '2009-10'");
        choose(years, "ddlb_rep", "01 - Compare Initialized Items (needs time-series data)");
        EXPECT_TRUE(linesOf(report).contains("2 | 02 | Betul | 1 | 0 | 1 | 0 | 1 | 0 | 1 | 0 | 1 | 0"));
        EXPECT_EQ(report.definition().paper, Paper::Landscape) << "a wide one";
        EXPECT_EQ(years.control<Label>("st_mess")->text(), "");

        choose(years, "ddlb_rep", "07 - Villages without School");
        EXPECT_GT(report.pageCount(), 1);
        click(years, "cb_next");
        EXPECT_EQ(report.page(), 2);
        click(years, "cb_prev");
        EXPECT_EQ(report.page(), 1);
        testAnswers().printTo = folder() + "/report.pdf";
        // No must leave no file behind, which the check below can only prove because nothing has
        // been printed to this path before in the test.
        answer(Answer::No);
        click(years, "cb_print");
        EXPECT_FALSE(QFileInfo::exists(testAnswers().printTo));
        answer(Answer::Yes);
        click(years, "cb_close");
    });
    openWindow("w_acyear");
}

TEST_F(Reports, CardOfASchool) {
    // Two posts and one more make 3 for the pupil-teacher ratio. The boundary wall is emptied to
    // test the level that misses it.
    run("update VEMU2K_MASTER set TCHPOSN = 2, TCHPOSN_SEC = 1, BOUNDWALL = null where AC_YEAR = '2008-09'");
    // Raises the pupils to a round 120: 101 boys and 8 girls in class 1, 9 in class 6 and the 2 of
    // class 9, which the card does count.
    run("update VEMU2K_ENROLMENT09 set C1_B = C1_B + 91 where ITEMIDGROUP = 1 and CASTEID = 1");
    // Two rooms for 120 pupils give 60 each, and the one room with major defects becomes 50 per
    // cent.
    run("update VEMU2K_MASTER set CLROOMS = 2 where AC_YEAR = '2008-09'");
    // Item 2 holds those who appeared, 20 in all. Item 3 has 17 who passed, so 85 per cent, and
    // item 4 has 5 with high marks, so 25 per cent.
    run("insert into VEMU2K_EXAMINATION09 (SCHCODE, AC_YEAR, ITEMID, C5B_GEN, C8G_ST) values "
        "('0100101', '2008-09', 2, 10, 10), ('0100101', '2008-09', 3, 9, 8), ('0100101', '2008-09', 4, 5, "
        "0)");
    // Three of four are older than 55 on 30 September 2008; 6 and 9 are no qualification.
    run("update VEMU2K_TEACHER set NONTCHASS = SLNO, DOB = '1953-09-' || (26 + SLNO), "
        "QUALACAD = case SLNO when 1 then 3 when 2 then 4 when 3 then 7 else 9 end, "
        "QUALPROF = case SLNO when 1 then 6 when 2 then 5 when 3 then 7 else 9 end");
    // Shares are per cent of the 120 pupils unless they concern a smaller group: 9 pupils in the
    // st column are 7.5, and their 4 girls out of 9 are 44.44. The 5 sections, class 9 included,
    // give 24 pupils each.
    const std::pair<const char*, double> values[] = {{"enrall", 120},
                                                     {"ptr", 40}, // posts of all stages
                                                     {"marks_ptr", 4},
                                                     {"atr", 0},
                                                     {"scratio", 60},
                                                     {"marks_scr", 2},
                                                     {"acr", 1},
                                                     {"stu_per_sec", 24},
                                                     {"girls", 10},
                                                     {"sc", 0},
                                                     {"st", 7.5},
                                                     {"scgirls", 0},
                                                     {"stgirls", 44.44},
                                                     {"failed", 0.83},
                                                     {"marks_failed", 3},
                                                     {"abs", 1.67},
                                                     {"rptrs", 2.5},
                                                     {"passed", 85},
                                                     {"marks_passed", 3},
                                                     {"passedm60", 25},
                                                     {"marks_passedm60", 1},
                                                     {"clsmajor", 50},
                                                     {"marks_clsmajor", 1},
                                                     {"male_num", 1},
                                                     {"female_num", 2},
                                                     {"num", 4},
                                                     {"tchnoacadqual", 2},
                                                     {"tchwithprofqual", 2},
                                                     {"tchprofqual", 50},
                                                     {"marks_tchprofqual", 2},
                                                     {"magemore_55", 3},
                                                     {"nontchdays", 2.5},
                                                     {"clevel_a", 6}, // the year of establishment is missing
                                                     {"clevel_b", 5}, // the boundary wall is missing
                                                     {"clevel_c", 4},
                                                     {"clevel_d", 2}};
    // Both layouts of the card must deliver the same values and fit on one page.
    for (const char* object : {"dw_rpt_schrepcrd_2k6", "dw_rpt_schrepcrd_2k6_Hnd"}) {
        DataStore card;
        ASSERT_TRUE(card.setDefinition(object));
        card.setTransaction(tran_orcl);
        ASSERT_EQ(card.retrieve({"0100101", "2008-09"}), 1) << card.updateFault().text.toStdString();
        for (const auto& [name, value] : values)
            EXPECT_NEAR(card.item(1, name).number(), value, 0.01) << name;
        const PaperPages pages(card, {});
        EXPECT_EQ(pages.count(), 1);
        EXPECT_TRUE(linesOf(card).first(3).join(' ').contains("2008-09"));
        // A year without a record gives no card instead of an empty one.
        EXPECT_EQ(card.retrieve({"0100101", "2007-08"}), 0);
    }
}

TEST_F(WindowTest, ReportsShowWhatWasTyped) {
    openDistrict();
    const struct {
        const char *year, *school, *grade, *boys, *girls;
    } entries[] = {{"2008-09", "0100101 - GPS Barsali", "1", "30", "12"},
                   {"2008-09", "0200101 - GHSS Khedi", "6", "20", "7"},
                   {"2009-10", "0100101 - GPS Barsali", "1", "25", "12"},
                   {"2009-10", "0200101 - GHSS Khedi", "6", "21", "9"}};
    for (const auto& [year, school, grade, boys, girls] : entries) {
        // The form works on the year in this global, so it has to be set before the form is
        // opened.
        gyear = year;
        w_master& form = openForm(school);
        jump(form, 7);
        // The first row takes sections, the second boys and the third girls. The section goes to
        // class 1 even where the pupils are in class 6, since the report only adds sections up.
        enter(form, "C1_B", "1", 1); // sections
        enter(form, QString("C%1_B").arg(grade).toLatin1(), boys, 2);
        enter(form, QString("C%1_G").arg(grade).toLatin1(), girls, 3);
        jump(form, 10);
        // The boys' number is used again for the repeaters, which gives 30 + 20 = 50 and 25 + 21 =
        // 46 in the comparison below.
        enter(form, "C5_G", boys, 2);
        // Yes saves the form on closing. Without it the reports would have nothing to show.
        answer(Answer::Yes);
        form.close();
        settle();
    }
    inNextWindow([&](Window& years) {
        auto& report = *years.control<DataView>("dw_1");
        const auto expect = [&](const QString& caption, const QStringList& wanted) {
            choose(years, "ddlb_rep", caption + " (needs time-series data)");
            const QStringList lines = linesOf(report);
            for (const QString& line : wanted)
                EXPECT_TRUE(lines.contains(line)) << lines.join('\n').toStdString();
        };
        // The last four figures are the pupils, 30 + 12 + 20 + 7 = 69 and 25 + 12 + 21 + 9 = 67,
        // and the repeaters, 50 and 46.
        expect("02 - Compare Key Variables", {"Total | 2 | 2 | 0 | 0 | 2 | 2 | 2 | 2 | 69 | 67 | 50 | 46"});
        expect("03 - Compare Enrolment", {"1 | Amla | 1 | 1 | 30 | 25 | 12 | 12 | 0 | 0 | 0 | 0 | 42 | 37",
                                          "2 | Betul | 1 | 1 | 0 | 0 | 0 | 0 | 20 | 21 | 7 | 9 | 27 | 30",
                                          "Total | 2 | 2 | 30 | 25 | 12 | 12 | 20 | 21 | 7 | 9 | 69 | 67"});
        screenshot(years, "reports-typed");
        answer(Answer::Yes);
        click(years, "cb_close");
    });
    openWindow("w_acyear");
    tran_orcl.disconnect();
}

/// The card reads the older tables, or those of the entry form once it has taken the figures over.
TEST_F(WindowTest, CardHasEveryFigureAtItsPlace) {
    openDistrict();
    // Begins with a blank so that it can be appended to any of the statements below.
    const QString thisYear = " where SCHCODE = '0200101' and AC_YEAR = '2009-10'";
    for (const char* name : {"VEMU2K_ENRCENTXAM", "VEMU2K_DISABILITY", "VEMU2K_ENROLAGE2"}) {
        QStringList values;
        // Gives the columns running numbers, so that two figures that change places on the card
        // are noticed. Sections stay within 1 to 90 and other counts within 1 to 900: the column
        // at index 95 gets 96, or 6 if it holds sections.
        for (const QString& column : knownTable(name).holding(Holds::Count))
            values << column + " = " +
                          QString::number(values.size() % (column.endsWith("_SEC") ? 90 : 900) + 1);
        run(QString("update ") + name + " set " + values.join(", ") + thisYear);
    }
    // Nearly every count has a number of its own, for the same reason. TLM_R is null to show that
    // an empty amount prints as 0, and BOOKBANK 9 leads to the text for a missing answer.
    run("update VEMU2K_MASTER set DISTHQ = 11, DISTCRC = 12, YEARESTD = 1956, PPSECTION = 1, PPSTUDENT = 13, "
        "PPTEACHER = 14, SCHRESI = 1, RESITYPE = 3, SHIFTSCH = 2, WORKDAYS = 215, NOINSPECT = 16, "
        "MEDINSTR1 = 4, MEDINSTR2 = 19, MEDINSTR3 = 99, CONTI_R = 17, CONTI_E = 18, SCHMNTCGRANT_R = 19, "
        "SCHMNTCGRANT_E = 20, TLM_R = null, TLM_E = 21, TLE_R = 22, TLE_E = 23, FUNDS_R = 1234567, "
        "FUNDS_E = 7654321, OSRC_R = 24, OSRC_E = 25, PARAPOSN_HSEC = 26, NTPOSN = 27, BLDSTATUS = 3, "
        "CLROOMS = 28, CLGOOD = 29, CLMAJOR = 30, OTHROOM = 31, NUMBBOARD = 32, NUMBKINLIB = 33, TOTCOMP = "
        "34, "
        "BOUNDWALL = 1, WATER = 2, ELECTRICYN = 1, TOILETG = 35, TOILETC = 36, BOOKBANK = 9, PGROUND = 2, "
        "MEDCHECK = 1, RAMPSYN = 2, FURNTCH = 2, FURNSTU = 3, KITSHED = 1, ANANDCLASS = 37, EDUBLKCD = '07', "
        "ACONSTCD = '001', MUNICIPALCD = '001', CITY = '001', HABITCD = '0200101'" +
        thisYear);
    run("insert into VEMU2K_EDUBLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('07', 'South', 'N', "
        "'2008-09')");
    run("insert into VEMU2K_HABITATION (HABITCD, HABITNM, INITYEAR) values ('0200101', 'Upper Khedi', "
        "'2008-09')");
    // The names are stored in mixed case. The card prints them in capitals, except for that of the
    // city.
    for (const auto& [place, code, name] : {std::tuple{"CONSTITUENCY", "CONST", "Harda"},
                                            {"MUNICIPALITY", "MUN", "Betul Bazar"},
                                            {"CITY", "CITY", "Betul Ganj"}})
        run(QString("insert into VEMU2K_%1 (%2CD, %2NAME, INITYEAR) values ('001', '%3', '2008-09')")
                .arg(place, code, name));

    // Typed for the upper primary classes alone: the older figures of the primary ones still count.
    run("update VEMU2K_INCENTIVES09 set GEN_B = 1" + thisYear + " and GRADEPRUPR = 8 and INCENT_TYPE = 3");

    DataStore card;
    ASSERT_TRUE(card.setDefinition("dw_rpt_schrepcrd_2k6"));
    card.setTransaction(tran_orcl);
    ASSERT_EQ(card.retrieve({"0200101", "2009-10"}), 1) << card.updateFault().text.toStdString();
    EXPECT_EQ(card.item(1, "bookbank"), Value("No reponse"));
    EXPECT_EQ(PaperPages(card, {}).count(), 1);
    // A mark closes every line as well, so a search for "12 |" can't be satisfied by a longer
    // number such as 120.
    const QString text = linesOf(card).join(" |\n") + " |";
    // The query returns its values separated by blanks, which become the marks between cells. A
    // literal with a blank in it would be split, so the two words of "Students Passed" are queried
    // apart and joined again afterwards.
    const auto figures = [&](const QString& columns, const QString& table) {
        return " | " + found("select " + columns + " from " + table + thisYear).replace(' ', " | ");
    };
    const auto disabled = [](const QString& sex) {
        return QString("C5BLIND? + C5DEAF? + C5DUMB? + C5ORTHO? + C5MENTAL? + C5MULTI? + C5OTH?")
            .replace('?', sex);
    };
    // The first two entries are whole rows of the card, with sums worked out from the older tables
    // in the order of the cells. In the row for uniforms the examination figures stand at the same
    // height and so belong to the same line.
    const QString shown[] = {
        "V" +
            figures("C5GB + C5CB + C5TB + C5OB, C5GG + C5CG + C5TG + C5OG, "
                    "C5GB + C5CB + C5TB + C5OB + C5GG + C5CG + C5TG + C5OG, C5_SEC",
                    "VEMU2K_ENRCENTXAM") +
            figures("C5BFAIL + C5BABS + C5BREAD, C5GFAIL + A5GABS + C5GREAD", "VEMU2K_ENROLAGE2") +
            figures("C5CB, C5CG, C5TB, C5TG, C5OB, C5OG", "VEMU2K_ENRCENTXAM") +
            figures("CURNEW_5B, CURNEW_5G", "VEMU2K_ENROLAGE2") +
            figures(disabled("B") + ", " + disabled("G"), "VEMU2K_DISABILITY"),
        "Free uniform" +
            figures("UNIFORM_AB, UNIFORM_AG, UNIFORM_CB, UNIFORM_CG, UNIFORM_TB, UNIFORM_TG, UNIFORM_OB, "
                    "UNIFORM_OG, 'Students', 'Passed', TPASSED5B, TPASSED5G, TPASSED7B, TPASSED7G",
                    "VEMU2K_ENRCENTXAM")
                .replace("Students | Passed", "Students Passed"),
        "Educational Block | SOUTH",
        "Constituency | HARDA",
        "Municipality | BETUL BAZAR",
        "City | Betul Ganj",
        "Habitation | UPPER KHEDI",
        "Distance from block H.Q. | 11",
        "Distance from CRC | 12",
        "Year of establishment | 1956",
        "Pre-primary attached ? | Yes",
        "   Students | 13",
        "   Teacher | 14",
        "Building used for Shift school | No",
        "Days school functioned | 215",
        "Academic inspections | 16",
        "Medium 1 | Hindi",
        "Medium 2 | English",
        "Medium 3 | Others",
        "Medium 4 | None",
        "Development grant | 17 | 18",
        "Maintenance grant | 19 | 20",
        "TLM funds | 0 | 21",
        "TLE funds | 22 | 23",
        "from students | 1234567 | 7654321",
        "from other sources | 24 | 25",
        "Teaching staff | 1",
        "Para Teachers | 26",
        "Non-teaching staff | 27",
        "Status of school bldg. | Government",
        "Classrooms used for teaching | 28",
        "Classrooms in good condition | 29",
        "Clrooms require major repair | 30",
        "Number of other rooms | 31",
        "No. of blackboards | 32",
        "No. of books in school Library | 33",
        "Number of computers | 34",
        "Boundary wall | Pucca",
        "Electricity in school | Yes",
        "Girls toilet | 35",
        "Common toilet | 36",
        "Playground | No",
        "Medical check-up | Yes",
        "Ramp for disabled | No",
        "Furniture for Teachers | Some",
        "Furniture for Students | None"};
    for (const QString& line : shown) EXPECT_TRUE(text.contains(line + " |")) << line.toStdString();

    // Takes every column of the card with its value, including those that are not printed, for a
    // comparison before and after the figures move.
    const auto all = [&] {
        QStringList values;
        for (const Column& column : card.definition().columns)
            values << column.name + ' ' + card.item(1, column.name).text();
        return values;
    };
    const QStringList older = all();
    for (const Filling* filling : {&wf_populate_enrolment09, &wf_populate_pincentives09,
                                   &wf_populate_disability09, &wf_populate_repeaters})
        EXPECT_TRUE((*filling)());
    int item = 0;
    // The items run from 1 to 4 in the order of this list. One boy of class 5 is put under another
    // caste and taken off the first, so the sum stays the same and the card must add the castes
    // up.
    for (const char* result : {"ENROL", "APPEAR", "TPASSED", "PASSM60"})
        run(QString("update VEMU2K_EXAMINATION09 set (C5B_GEN, C5B_SC, C5G_ST, C8B_OBC, C8G_GEN) = "
                    "(select #5B - 1, 1, #5G, #7B, #7G from VEMU2K_ENRCENTXAM" +
                    thisYear + ')' + thisYear + " and ITEMID = ?")
                .replace('#', result),
            {++item});
    // With the older rows gone, or changed where the table is kept, equal values prove that the
    // card now reads the tables of the form.
    run("delete from VEMU2K_ENRCENTXAM");
    run("delete from VEMU2K_DISABILITY");
    run("update VEMU2K_ENROLAGE2 set C1BFAIL = 0, A5GABS = 0");
    ASSERT_EQ(card.retrieve({"0200101", "2009-10"}), 1);
    EXPECT_EQ(all(), older);
    const qint64 repeaters = card.number(1, "repallB");
    run("insert into VEMU2K_REPEATERS (SCHCODE, AC_YEAR, ITEMIDGROUP, ITEMID, C4_B) values ('0200101', "
        "'2009-10', 3, 4, 5)");
    ASSERT_EQ(card.retrieve({"0200101", "2009-10"}), 1);
    EXPECT_EQ(card.number(1, "repallB"), repeaters + 5) << "with a reason that the office has added";

    // The card has room for the highest figures that can be typed, and for their sums.
    for (const char* name : {"VEMU2K_ENROLMENT09", "VEMU2K_REPEATERS", "VEMU2K_DISABILITY09",
                             "VEMU2K_INCENTIVES09", "VEMU2K_EXAMINATION09"}) {
        QStringList values;
        for (const QString& column : knownTable(name).holding(Holds::Count)) values << column + " = 9999";
        run(QString("update ") + name + " set " + values.join(", ") + thisYear);
    }
    ASSERT_EQ(card.retrieve({"0200101", "2009-10"}), 1);
    // Picks class XII, the grand total and the uniforms. 479952 is 48 times 9999, the largest sum
    // to be fitted in. A '#' in a cell would mean that the number is too wide for it.
    const QStringList sums = linesOf(card).filter(QRegularExpression("^(XII|479952|Free uniform) \\|"));
    EXPECT_EQ(sums.size(), 3);
    EXPECT_FALSE(sums.join('\n').contains('#')) << sums.join('\n').toStdString();
    tran_orcl.disconnect();
}

/// The district's report card is read from four tables of the older census.
TEST_F(Reports, DistrictCardIsReplacedAsAWhole) {
    // Builds the 24 names from four measures and six groups, and then 20 more from five counts and
    // four years. The card's table is created from this list, so a name that the function writes
    // must be in it.
    QStringList totals;
    for (const char* measure : {"SCH", "CLS", "TCH", "ENR"})
        for (const char* group : {"GVTPR", "GVTPUPR", "GVTPRO", "PVTPR", "PVTPUPR", "PVTPRO"})
            totals << QString(measure) + group;
    for (const char* count : {"P1TchSchG", "P1CLSSCHG", "PSCHPPFG", "PSchCTltG", "PSchGTltG"})
        for (const char* year : {"97", "98", "99", "00"}) totals << QString(count) + year;
    run("create table Vemu2k_RepCard (DISTCD, AC_YEAR, NumBlk99, ESTDPOPUL, " + totals.join(", ") + ')');
    run("create table B_DBlock (BlkCd, Ac_Year)");
    run("create table b_dpopul (BlkCd, Ac_Year, pb_tot, pg_tot)");
    run("create table B_Gen_Mast (SchCode, Ac_Year, GMgt, GCatogry, Gtch_Pos, FClRoom, GStu_Tot, GPrePrief, "
        "FToiletC, FToiletG, TPrincip_M, TExclh_M, TAsst_M, TStip_M, TOth_M, TPrincip_F, TExclh_F, TAsst_F, "
        "TStip_F, TOth_F)");
    // Two of the three blocks exist by 1999-00, which gives the 2 in NumBlk99. The one that starts
    // in 2000-01 comes too late.
    run("insert into B_DBlock values ('230101', '1997-98'), ('230102', '1999-00'), ('230103', '2000-01')");
    // Only codes that begin with 2301 belong to the district: 500 + 480 = 980, without the 18 of
    // the other one.
    run("insert into b_dpopul values ('230101', '1999-00', 500, 480), ('240101', '1999-00', 9, 9)");
    // Management 6 counts as GVT and 5 as PVT. The school with management 7 falls in neither
    // group, so SCHGVTPR stays 1 and SCHPVTPR 0. One year is written in the long form, 1997-1998.
    run("insert into B_Gen_Mast (SchCode, Ac_Year, GMgt, GCatogry, Gtch_Pos, FClRoom, GStu_Tot, FToiletC, "
        "TPrincip_M) values ('23010101', '1999-00', 6, 1, 2, 3, 70, 'Y', 1), "
        "('23010102', '1999-00', 5, 3, 9, 8, 300, 'Y', 1), ('23010103', '1999-00', 7, 1, 1, 1, 1, 'Y', 1), "
        "('23010101', '1997-1998', 6, 1, 2, 1, 70, 'N', 1)");
    const QString card = "select NumBlk99, ESTDPOPUL, SCHGVTPR, ENRGVTPR, CLSPVTPRO, TCHPVTPRO, SCHPVTPR, "
                         "P1TchSchG98, PSchCTltG98, PSchCTltG97 from Vemu2k_RepCard";
    // The second run must replace the row. If it added one, the query would return the figures
    // twice.
    for (int time = 1; time <= 2; time++) {
        answerOk();
        f_distrepcrd("2301");
        EXPECT_EQ(lastBox(), "District Report Card: Function Over");
        EXPECT_EQ(stored(card), "2 980 1 70 8 9 0 1 1 0");
    }
    // Lets only the insert fail. The old card must still be there afterwards, so its removal has
    // to be undone together with the failed insert.
    run("create trigger full before insert on Vemu2k_RepCard begin select raise(abort, 'full'); end");
    answerOk();
    f_distrepcrd("2301");
    EXPECT_TRUE(lastBox().startsWith("Error in Insert2301: "));
    EXPECT_EQ(stored(card), "2 980 1 70 8 9 0 1 1 0") << "the old card stays";
}

} // namespace
