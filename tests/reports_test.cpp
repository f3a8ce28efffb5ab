#include "app/globals.h"
#include "platform/data/printedpages.h"
#include "platform/data/printjob.h"
#include "reports/reportviews.h"
#include "tests/platform/data/drawntexts.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

namespace {

/// A school that lacks nothing: 10 boys and 8 girls in class 1, 5 and 4 in class 6, 2 in class 9.
void addGoodSchool(const QString& code, const char* year) {
    const QByteArray school = code.toLatin1();
    addSchoolYear(school.data(), "School", year);
    run("update VEMU2K_MASTER set SCHSTATUS = 0, CLROOMS = 6, CLGOOD = 3, CLMINOR = 2, CLMAJOR = 1, "
        "CLSPUCCA = 4, CLSPPUCCA = 2, TOILETC = 9, TOILETG = 2, ELECTRICYN = 1, RAMPSYN = 1, WATER = 1, "
        "KITSHED = 1, BLDSTATUS = 3, BOUNDWALL = 1, TOTCOMP = 1, NUMBBOARD = 3, PGROUND = 1, BOOKBANK = 1, "
        "MEDCHECK = 1, FURNTCH = 1, FURNSTU = 1, CLCODE = BLKCD || '0001', PNCHCD = VILCODE, "
        "HABITCD = VILCODE || '01' where SCHCODE = ? and AC_YEAR = ?",
        {code, year});
    for (const int sex : {1, 2, 2, 9})
        run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) select ?1, "
            "?2, "
            "1 + count(*), 'Teacher', ?3, 1, 1 from VEMU2K_TEACHER where SCHCODE = ?1 and AC_YEAR = ?2",
            {code, year, sex});
    run("insert into VEMU2K_ENROLMENT09 (SCHCODE, AC_YEAR, ITEMIDGROUP, CASTEID, C1_B, C1_G, C6_B, C6_G, "
        "C9_B) "
        "values (?1, ?2, 0, 0, 2, 0, 1, 0, 1), (?1, ?2, 1, 1, 10, 8, 0, 0, 2), (?1, ?2, 1, 3, 0, 0, 5, 4, 0)",
        {code, year});
    run("insert into VEMU2K_REPEATERS (SCHCODE, AC_YEAR, ITEMIDGROUP, ITEMID, C1_B, C5_G) "
        "values (?1, ?2, 3, 1, 1, 0), (?1, ?2, 3, 2, 0, 2)",
        {code, year});
}

class Reports : public WindowTest {
protected:
    Reports() { openCensus(); }
    ~Reports() override { tran_orcl.disconnect(); }
};

QStringList linesOf(const QString& report, const Values& arguments) {
    DataStore store;
    EXPECT_TRUE(store.setDefinition(report));
    store.setTransaction(tran_orcl);
    EXPECT_GE(store.retrieve(arguments), 0) << store.updateFault().text.toStdString();
    savePdf(store, "/tmp/reports-shots/" + report + ".pdf");
    const PrintedPages pages(store, {});
    QStringList lines;
    for (int page = 0; page < pages.count(); page++) {
        DrawnTexts device;
        QPainter painter(&device);
        pages.paint(painter, page);
        lines += device.lines();
    }
    return lines;
}

TEST_F(Reports, TMP) {
    run("insert into VEMU2K_DISTRICT (DISTCD, DISTNAME, INITYEAR, PRLIMIT) values ('2301', 'Rampur', "
        "'2008-09', 5)");
    run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('01', 'Amla', 'N', "
        "'2008-09'), "
        "('02', 'Betul Uttar', 'N', '2008-09')");
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) values ('01001', 'Barsali', '2008-09'), "
        "('01009', 'Jamgaon', '2008-09'), ('02009', 'Khedi', '2008-09')");
    for (const char* year : {"2008-09", "2009-10"})
        for (const char* code : {"0100101", "0100102", "0200101"}) addGoodSchool(code, year);
    addGoodSchool("0100103", "2008-09");
    for (const char* r :
         {"dw_rep_facilities_without_dist_2k6", "dw_rep_initialized_compare_blk", "dw_rep_keyvar_compare_blk",
          "dw_rep_enr_compare_blk", "dw_rep_tch_compare_blk", "dw_rep_facilitiesno_compare_blk",
          "dw_rpt_blksum_dist_2k6", "dw_rpt_villageswithoutschool_dst", "dw_rpt_schwithnobldg_dist_2k6",
          "dw_rpt_schwithoutbboard_dist_2k6", "dw_rpt_schwithenr0_dist_2k6", "dw_rpt_schwithouttch_dist_2k6",
          "dw_rpt_schwithoutclrooms_dist_2k6", "dw_rep_schwithnoresponse_blk",
          "dw_rpt_schwithoutclroomswithbld_dist_2k6"}) {
        const bool two = QString(r).contains("compare");
        printf("== %s\n", r);
        for (const QString& l : linesOf(r, two ? Values{"2009-10", "2008-09"} : Values{"2009-10"}))
            printf("%s\n", qPrintable(l));
    }
}

} // namespace
