/*
 * Builds a database file once in each program, keeps its bytes in memory and writes them out again
 * for later tests. There are two such images: the plain new database, and the one with a district,
 * which is filled on top of the first. Whichever way the file came about, the login through
 * `tran_orcl` comes last, and the SQL that adds rows needs it. Any step that fails throws and so
 * ends the test.
 */
#include "tests/support/census.h"

#include "current/globals.h"
#include "dcf/sectionrows.h"
#include "platform/db/database.h"
#include "platform/system/folders.h"
#include "seed/newdatabase.h"
#include "tests/support/sql.h"

#include <QFile>
#include <stdexcept>

static void copyTo(const QString& file, const QByteArray& content) {
    QFile copy(file);
    // A write that reports fewer bytes than asked counts as a failure, too.
    if (!copy.open(QFile::WriteOnly) || copy.write(content) != content.size())
        throw std::runtime_error("The test's database could not be written.");
}

static QByteArray contentOf(const QString& file) {
    QFile content(file);
    if (!content.open(QFile::ReadOnly)) throw std::runtime_error("The test's database could not be read.");
    return content.readAll();
}

void makeCensus() {
    // Kept in memory, since the file itself goes with the data folder of the test that made it.
    static QByteArray complete;
    if (!complete.isEmpty()) return copyTo(databaseFile("census"), complete);

    hashPasswordsQuickly(true);
    const QString fault = createDatabase("census", "clerk", "secret", fillNewDatabase);
    if (!fault.isEmpty()) throw std::runtime_error(fault.toStdString());
    // Reached only when the database was created without a fault. After a failure `complete` stays
    // empty, and the next call tries again.
    complete = contentOf(databaseFile("census"));
}

static void logIn() {
    // Each value goes to the transaction and to the program's globals alike, so that both name the
    // same login.
    tran_orcl.ServerName = cnt_string = "census";
    tran_orcl.LogID = tran_orcl.UserID = usr_name = "clerk";
    tran_orcl.LogPass = usr_pass = "secret";
    if (!tran_orcl.connect()) throw std::runtime_error(tran_orcl.SQLErrText.toStdString());
}

void openCensus() {
    makeCensus();
    tran_orcl.disconnect();
    logIn();
}

void addSchool(const char* code, const char* name, const char* firstYear) {
    // The village is the first five characters of the code: 0100101 belongs to 01001.
    run("insert into vemu2k_school (schcode, schname, vilcode, inityear) values (?1, ?2, substr(?1, 1, 5), "
        "?3)",
        {code, name, firstYear});
}

void addSchoolYear(const char* code, const char* name, const char* year) {
    // From 0100101 come block 01 and village 01001.
    run("insert into vemu2k_master (schcode, schname, ac_year, blkcd, vilcode, rururb, schcat, schtype, "
        "schmgt) "
        "values (?1, ?2, ?3, substr(?1, 1, 2), substr(?1, 1, 5), 1, 1, 3, 1)",
        {code, name, year});
}

static void fillDistrict() {
    run("insert into VEMU2K_DISTRICT (DISTCD, DISTNAME, INITYEAR, PRLIMIT, UPRLIMIT, STNAME, STATECD) "
        "values ('2301', 'Rampur', '2008-09', 5, 8, 'MADHYA PRADESH', '23')");
    run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values "
        "('01', 'Amla', 'N', '2008-09'), ('02', 'Betul', 'Y', '2008-09'), ('03', 'Chicholi', 'N', "
        "'2008-09')");
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) values "
        "('01001', 'Barsali', '2008-09', '01', '001'), ('02001', 'Khedi', '2008-09', '02', '001')");
    run("insert into VEMU2K_CLUSTER (CL_CODE, CL_NAME, INITYEAR, BCD, CCD) values "
        "('010001', 'Amla North', '2008-09', '01', '0001'), ('020001', 'Betul North', '2008-09', '02', "
        "'0001')");
    run("insert into VEMU2K_PANCHAYAT (PNCHCD, PNCHNAME, BLKCD, INITYEAR, PCD) values "
        "('01001', 'Barsali', '01', '2008-09', '001'), ('02001', 'Khedi', '02', '2008-09', '001')");

    const struct {
        const char *code, *name;
        int highClass, status;
    } schools[] = {{"0100101", "GPS Barsali", 5, 0},
                   {"0100102", "GPS Barsali Old", 5, 1},
                   {"0200101", "GHSS Khedi", 12, 0}};
    for (const auto& [code, name, highClass, status] : schools) {
        addSchool(code, name, "2008-09");
        for (const char* year : {"2008-09", "2009-10"}) {
            addSchoolYear(code, name, year);
            // Cluster and panchayat follow from the codes, too: 0100101 gets 010001 and 01001,
            // which were inserted above. A school in another block needs such rows there as well.
            run("update VEMU2K_MASTER set LOWCLASS = 1, HIGHCLASS = ?, SCHSTATUS = ?, "
                "TCHSANCT = 2, TCHPOSN = 1, MEDINSTR1 = 4, MEDINSTR2 = 98, MEDINSTR3 = 98, MEDINSTR4 = 98, "
                "CLCODE = BLKCD || '0001', "
                "PNCHCD = VILCODE where SCHCODE = ? and AC_YEAR = ?",
                {highClass, status, code, year});
            run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
                "values (?, ?, 1, 'Anita Rao', 2, 1, 1)",
                {code, year});
            if (!makeSchoolRows(code, name, year))
                throw std::runtime_error(tran_orcl.SQLErrText.toStdString());
        }
    }
}

void openDistrict() {
    static QByteArray complete;
    // A global that outlives the test, so it is set on every call, whichever branch follows.
    gyear = "2009-10";
    if (complete.isEmpty()) {
        openCensus();
        fillDistrict();
        // The bytes are taken while this login doesn't have the file open; logIn() opens it again
        // below.
        tran_orcl.disconnect();
        complete = contentOf(databaseFile("census"));
    } else {
        // Has to come before the copy, so that the file isn't replaced under an open connection.
        tran_orcl.disconnect();
        copyTo(databaseFile("census"), complete);
    }
    logIn();
}
