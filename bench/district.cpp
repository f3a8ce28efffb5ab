/*
 * Starts the program without a user and fills a temporary database with 2,500 schools through
 * tran_orcl. The constructor keeps a fixed order: application, folder, prepared answers, year in
 * use, new database, rows. run() does not commit, so whoever changes rows with it commits
 * afterwards, as fill() does at its end. press() and paint() stand in for the keyboard and the
 * screen.
 */
#include "bench/district.h"

#include "current/academicyear.h"
#include "current/globals.h"
#include "platform/db/database.h"
#include "platform/system/folders.h"
#include "platform/ui/dialogs.h"
#include "seed/newdatabase.h"

#include <QKeyEvent>

void run(const QString& sql) {
    if (!tran_orcl.execute(sql)) qFatal("%s", qPrintable(tran_orcl.SQLErrText));
}

// Pads to two digits: 3 gives 03.
QString blockCode(int block) { return QString("%1").arg(block, 2, 10, QChar('0')); }

static void connectNew() {
    const QString fault = createDatabase("census", "user", "password", fillNewDatabase);
    if (!fault.isEmpty()) qFatal("%s", qPrintable(fault));
    tran_orcl.ServerName = "census";
    tran_orcl.LogID = "user";
    tran_orcl.LogPass = "password";
    if (!tran_orcl.connect()) qFatal("%s", qPrintable(tran_orcl.SQLErrText));
}

// School n, from 0 to 2499, goes to block n % blocks + 1 and village n / blocks + 1. With ten
// blocks, n = 25 gives 0600301: block 06, village 003, school 01. The blocks are equal only if
// their number divides 2,500, and fewer than three would push the village past three digits.
static void fill(int blocks, int years) {
    const QString block = QString::number(blocks);
    run("create temp table schools as "
        "with recursive school(n) as (select 0 union all select n + 1 from school where n < 2499) "
        "select printf('%02d%03d01', n % " +
        block + " + 1, n / " + block + " + 1) as code from school");
    run("create temp table years (year)");
    for (int earlier = 0; earlier < years; earlier++)
        run("insert into years values ('" + yearsLater(gyear, -earlier) + "')");

    // The order counts from here: clusters are made from the blocks, schools from the villages,
    // and yearly records from the schools.
    run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) "
        "select distinct substr(code, 1, 2), 'Block', 'N', (select min(year) from years) from schools");
    run("insert into VEMU2K_CLUSTER (CL_CODE, CL_NAME, INITYEAR) "
        "select BLKCD || '0001', 'Cluster', INITYEAR from VEMU2K_BLOCK");
    run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR) "
        "select substr(code, 1, 5), 'Village ' || substr(code, 3, 3), (select min(year) from years) "
        "from schools");
    run("insert into VEMU2K_SCHOOL (SCHCODE, SCHNAME, VILCODE, INITYEAR) "
        "select VILCODE || '01', 'GOVT. PRIMARY SCHOOL ' || substr(VILCODE, 3), VILCODE, INITYEAR "
        "from VEMU2K_VILLAGE");
    // Without a join condition a school gets a record for each year. The category comes from the
    // fifth digit of the code and stays within 1 to 8: a 7 gives 8, and a 9 gives 1 + 9 % 8 = 2.
    run("insert into VEMU2K_MASTER "
        "(SCHCODE, AC_YEAR, SCHNAME, BLKCD, VILCODE, CLCODE, RURURB, SCHCAT, SCHTYPE, SCHMGT) "
        "select SCHCODE, year, SCHNAME, substr(SCHCODE, 1, 2), VILCODE, substr(SCHCODE, 1, 2) || '0001', "
        "1, 1 + substr(SCHCODE, 5, 1) % 8, 3, 1 from years, VEMU2K_SCHOOL");
    for (const char* table : {"ENROLAGE", "ENROLAGE2", "ENRCENTXAM", "DISABILITY", "INCENTIVES"})
        run(QString("insert into VEMU2K_%1 (SCHCODE, AC_YEAR) select code, year from years, schools")
                .arg(table));
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
        "select code, year, value, 'Teacher ' || value, 1, 1, 1 "
        "from years, schools, json_each('[1, 2, 3, 4, 5]')");
    // The comparison yields 1 or 0, so the values 1 to 4 go into group 1, and 0 and 5 into group
    // 0.
    run("insert into VEMU2K_ENROLMENT09 (SCHCODE, AC_YEAR, ITEMIDGROUP, CASTEID, C1_B, C1_G) "
        "select code, year, value in (1, 2, 3, 4), value, 10, 9 "
        "from years, schools, json_each('[0, 1, 2, 3, 4, 5]')");
    tran_orcl.commit();
}

/// Without a display Qt paints into memory.
static int& withoutScreen(int& argc) {
    if (!qEnvironmentVariableIsSet("DISPLAY")) qputenv("QT_QPA_PLATFORM", "offscreen");
    return argc;
}

// QApplication keeps the reference to argc, so the caller's variable must outlive the district.
// withoutScreen() is called in the initialiser because it has to run before the application is
// constructed.
District::District(int& argc, char** argv, int blocks, int years) : m_application(withoutScreen(argc), argv) {
    useFolder(m_folder.path());
    testAnswers().on = true;
    testAnswers().fail = [](const QString& fault) { qFatal("%s", qPrintable(fault)); };
    gyear = "2009-10";
    connectNew();
    fill(blocks, years);
}

void press(Qt::Key key, const QString& text) {
    QWidget* const focus = QApplication::focusWidget();
    if (!focus) qFatal("no focus");
    QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier, text);
    QApplication::sendEvent(focus, &event);
}

void paint(QWidget& view) {
    QCoreApplication::sendPostedEvents();
    QEvent update(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(view.window(), &update);
}
