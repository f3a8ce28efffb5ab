/*
 * Runs the whole start of the program, from creating a database through splash, login and year
 * dialogs to the main frame, and the two terminal commands that need no window. Answers to message
 * boxes and handlers for windows are queued before startProgram() runs, in the order in which the
 * windows come. What a start leaves behind is then checked in the frame, the settings, the
 * database and its file. Tests that prepare a census disconnect before the program opens it, and
 * remember() stores the login that start() confirms with Return alone.
 */
#include "current/globals.h"
#include "platform/db/database.h"
#include "platform/system/clock.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "platform/ui/menu.h"
#include "shell/start.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QCoreApplication>
#include <QDirIterator>
#include <QProcess>
#include <QStatusBar>

/// The road from the program's start to the open frame.
class StartTest : public WindowTest {
protected:
    // An empty year makes sure that a year found after the start was set by the start and not left
    // over from another test.
    StartTest() {
        hashPasswordsQuickly(true);
        gyear.clear();
    }
    // The connection is global and outlives the fixture; left open, it would reach into the next
    // test.
    ~StartTest() override { tran_orcl.disconnect(); }

    void logIn(Window& login, const QString& user, const QString& password) {
        fill(login, "sle_srvrname", "census");
        fill(login, "sle_uname", user);
        fill(login, "sle_pass", password);
        press(login, "Return");
    }
    /// Confirms the year in the dialog to come: `newYear`, or the one that the dialog proposes.
    static void confirmYear(const QString& newYear = {}) {
        // The answer and the handler are only queued here, so this has to be called before
        // startProgram(), and after the handlers for the splash and login windows.
        answer(Answer::Yes);
        // Captures by value, because the handler runs when this function and its argument are long
        // gone.
        inNextWindow([=](Window& years) {
            // The comparison holds for any count, even 0; the query can only miss "1" if the view
            // is absent. So the views have to exist before the year dialog opens.
            EXPECT_EQ(found("select count(*) >= 0 from VEMU2KV_CLSENR"), "1") << "it can show reports";
            if (!newYear.isEmpty()) {
                // A click toggles the box, so it is clicked only when it is unchecked.
                if (!years.control<CheckBox>("cbx_1")->isChecked()) click(years, "cbx_1");
                fill(years, "em_yr", newYear);
            }
            click(years, "cb_close");
        });
    }
    /// Starts the program with the login that it remembers.
    static void start(const QString& newYear = {}) {
        // Return is pressed without typing anything, so the login must already be in the settings.
        inNextWindow([](Window& splash) { press(splash, "Return"); });
        inNextWindow([](Window& login) { press(login, "Return"); });
        confirmYear(newYear);
        startProgram();
        settle();
    }
    // True if the content wants more room than the window has in either direction: content of 400
    // by 300 in a window of 380 by 300 is cut off.
    static bool isCutOff(const Window& window) {
        const QSize needed = window.centralWidget()->sizeHint();
        return needed.width() > window.width() || needed.height() > window.height();
    }
    static void remember() {
        settings().write(settingsGroup, "Connect", "census");
        settings().write(settingsGroup, "User", "clerk");
        // The password goes through writeSecret(), not write(); the test of the second start
        // searches the files to see that it can't be read there.
        settings().writeSecret(settingsGroup, "UsrPass", "secret");
    }
};

TEST_F(StartTest, TheFirstStartCreatesADatabaseAndEndsInTheFrame) {
    // A fixed clock decides both the year that the dialog proposes and the time shown in the
    // frame.
    setClock(QDateTime({2009, 12, 19}, {0, 30, 5}));
    // One answer for each refusal below: the name with a path in it and the passwords that differ.
    for (int refusal = 0; refusal < 2; refusal++) answerOk();
    inNextWindow([](Window& fresh) {
        screenshot(fresh, "w_newdatabase");
        fill(fresh, "sle_database", "../census");
        fill(fresh, "sle_user", "Clerk");
        // The two passwords differ only by the blank at the end, so this is refused only if
        // passwords are compared untrimmed. The umlaut tests letters beyond ASCII.
        fill(fresh, "sle_password", "Pass wörd ");
        fill(fresh, "sle_again", "Pass wörd");
        click(fresh, "cb_create");
        EXPECT_TRUE(lastBox().contains("name of a database")) << lastBox().toStdString();
        fill(fresh, "sle_database", "census");
        click(fresh, "cb_create");
        EXPECT_TRUE(lastBox().contains("differ")) << lastBox().toStdString();
        // Neither refusal may leave a database behind.
        EXPECT_EQ(existingDatabases(), QStringList());
        type(fresh, "Pass wörd "); // the refused passwords are marked, so these replace them
        press(fresh, "Tab");
        type(fresh, "Pass wörd ");
        press(fresh, "Return");
    });

    // Declared outside the handlers, since the login window compares its own size with it after
    // the splash window has gone.
    QSize splashSize;
    inNextWindow([&](Window& splash) {
        screenshot(splash, "w_splash");
        splashSize = splash.size();
        press(splash, "Return");
    });
    // For the box that reports the wrong password.
    answerOk();
    inNextWindow([&](Window& login) {
        EXPECT_EQ(login.size(), splashSize);
        EXPECT_FALSE(isCutOff(login));
        // The field shows the name as it was typed at the creation, while the login below succeeds
        // with "clerk": case doesn't matter in user names.
        EXPECT_EQ(login.control<LineEdit>("sle_uname")->text(), "Clerk");
        EXPECT_TRUE(login.control("sle_pass")->hasFocus()) << "typed at once, a password can't be read";
        logIn(login, "clerk", "wrong");
        EXPECT_TRUE(lastBox().startsWith("Oracle Connection Error... (")) << lastBox().toStdString();
        EXPECT_FALSE(lastBox().contains("wrong"));
        // A failed login must not store its password.
        EXPECT_EQ(settings().text(settingsGroup, "UsrPass"), "");
        screenshot(login, "w_show");
        logIn(login, "clerk", "Pass wörd ");
    });
    answer(Answer::Yes);
    inNextWindow([](Window& years) {
        EXPECT_FALSE(findWindow("w_show"));
        EXPECT_FALSE(findWindow("w_splash"));
        // No year is typed in this test. The dialog's own proposal is accepted, and with the clock
        // in December 2009 gyear becomes "2009-10".
        EXPECT_TRUE(years.control<CheckBox>("cbx_1")->isChecked());
        screenshot(years, "w_acyear");
        click(years, "cb_close");
    });
    inNextWindow([](Window& regional) {
        EXPECT_EQ(regional.className(), "w_settings");
        click(regional, "cb_save");
    });
    startProgram();

    Window& frame = openedWindow("w_main");
    EXPECT_EQ(openWindows().size(), 1);
    EXPECT_EQ(gyear, "2009-10");
    EXPECT_EQ(frame.statusBar()->findChild<QLabel*>()->text(), "Ready");
    // Fires the timer event by hand, so the test needn't wait for the clock line to be filled.
    frame.trigger("timer");
    screenshot(frame, "w_main");
    // Half past midnight has to read 12:30 AM, not 00:30.
    EXPECT_EQ(frame.control<Label>("st_time")->text(), "19-Dec-2009, 12:30:05 AM");
    EXPECT_EQ(frame.control<Label>("st_mess")->text(),
              "User : clerkcensus : Using VEMU2009 Data Capture Format");
    EXPECT_TRUE(frame.windowTitle().endsWith("d a t a b a s e : 2009-10"));
    // The next test writes the Help setting and finds this item enabled.
    EXPECT_FALSE(frame.menu()->isEnabled("m_help.m_index"));
}

static QByteArray contentOf(const QString& name) {
    QFile file(name);
    // An EXPECT, because an ASSERT can't be used in a function that returns a value. A file that
    // can't be opened fails the test and yields no bytes.
    EXPECT_TRUE(file.open(QFile::ReadOnly)) << name.toStdString();
    return file.readAll();
}

TEST_F(StartTest, TheSecondStartRemembersTheLoginAndChangesNothing) {
    makeCensus();
    remember();
    // With "0" here, as in the test of the school names, a start copies names into the year's
    // rows. This test wants a start that has nothing to write.
    settings().write(settingsGroup, "UpdateSchName", "1");
    settings().write(settingsGroup, "Help", "1");
    start("2009");
    EXPECT_TRUE(openedWindow("w_main").menu()->isEnabled("m_help.m_index"));
    clickCloseBox(openedWindow("w_main"));
    // The file is read only after the connection is closed, so that no open transaction or cache
    // stands between it and the comparison.
    tran_orcl.disconnect();
    const QByteArray before = contentOf(databaseFile("census"));

    // The first start may still have brought something up to date, so only this second one is held
    // to leaving each byte as it was.
    start("2009");
    clickCloseBox(openedWindow("w_main"));
    tran_orcl.disconnect();
    // Compared inside EXPECT_TRUE, so that a failure doesn't print two whole database files.
    EXPECT_TRUE(contentOf(databaseFile("census")) == before);

    // Covers hidden files and subfolders too, so neither the settings nor the database may hold
    // the password in plain text.
    for (QDirIterator files(folder(), QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
         files.hasNext();)
        EXPECT_FALSE(contentOf(files.next()).contains("secret")) << files.fileName().toStdString();
}

TEST_F(StartTest, AnOlderDatabaseGetsWhatItLacks) {
    openCensus();
    addSchoolYear("0101001", "GPS", "2009-10");
    // The order matters. TOILETC is dropped and added again as a plain column before it is set to
    // 2. The check constraints are switched off only around the PINCODE of seven digits and are on
    // again afterwards.
    for (const char* change :
         {"alter table VEMU2K_MASTER drop column TOILETC", "alter table VEMU2K_MASTER drop column CAL_YN",
          "alter table VEMU2K_MASTER add column TOILETC NUMBER(1)", "update VEMU2K_MASTER set TOILETC = 2",
          "drop view VEMU2K_V_ENROLMENT09_TOTAL", "drop view VEMU2KV_CLSENR", "drop view VEMU2KV_ENRCENTXAM",
          "drop table VEMU2K_SUBGRP", "drop table VEMU2K_LABMASTER",
          "alter table VEMU2K_MDM drop column MDMVAR5", "delete from VEMU2K_MEDINSTR where MEDINSTR_ID = 16",
          "update VEMU2K_STATELIST set STATE_NAME = 'X' where STATE_CODE = '33'",
          "insert into VEMU2K_DISTLIST (DIST_CODE, DIST_NAME) values ('2799', 'Pune'), ('0899', 'Kota')",
          "drop table VEMU2K_ENROLMENT09", "drop table VEMU2K_EXAMINATION09",
          "pragma ignore_check_constraints = on", // as a restore does
          "update VEMU2K_MASTER set PINCODE = 1234567", "pragma ignore_check_constraints = off"})
        run(change);
    tran_orcl.disconnect();
    remember();
    settings().write(settingsGroup, "UpdateSchName", "1");
    start("2009");
    // The view was dropped and so was VEMU2K_ENROLMENT09; a count of 0 instead of an error shows
    // that the view is back and has no rows.
    EXPECT_EQ(found("select count(*) from VEMU2K_V_ENROLMENT09_TOTAL"), "0");
    EXPECT_EQ(found("select count(*) > 5 from VEMU2K_SUBGRP"), "1");
    // The count of a column ignores nulls, so 0 means that the column exists again and holds no
    // value.
    EXPECT_EQ(found("select count(MDMVAR5) from VEMU2K_MDM"), "0");
    // The missing CAL_YN comes back with 9 in the existing row, and the TOILETC of 2 has become 0.
    EXPECT_EQ(found("select TOILETC, CAL_YN from VEMU2K_MASTER"), "0 9") << "2 was the code for no toilets";
    EXPECT_EQ(found("select PINCODE from VEMU2K_MASTER"), "1234567") << "a value that doesn't fit its column";
    EXPECT_EQ(found("select MEDINSTR_DESC from VEMU2K_MEDINSTR where MEDINSTR_ID = 16"), "16 - Tamil");
    EXPECT_EQ(found("select STATE_NAME from VEMU2K_STATELIST where STATE_CODE = '33'"), "TAMIL NADU");
    // The rows added above had the codes 0899 and 2799. Each name now appears once, Kota under
    // 0830 and Pune under 2725.
    EXPECT_EQ(found("select DIST_CODE from VEMU2K_DISTLIST where DIST_NAME in ('Kota', 'Pune') order by 1"),
              "0830 2725")
        << "codes that the list no longer has";
    EXPECT_EQ(found("select count(*) from sqlite_schema where name = 'VEMU2K_LABMASTER'"), "0")
        << "the office has dropped it";
}

TEST_F(StartTest, ALockedDatabaseDelaysTheStartOnce) {
    makeCensus();
    remember();
    // Leaves the start something to write, so that it runs into the other program's lock.
    settings().write(settingsGroup, "UpdateSchName", "0");
    // Lives until the test ends, so the database stays locked during the whole start. Only one box
    // is answered, and the frame still has to open.
    const OtherWriter other;
    answerOk();
    start("2009");
    EXPECT_TRUE(lastBox().contains("Another program is writing")) << lastBox().toStdString();
    EXPECT_TRUE(openedWindow("w_main").isVisible());
}

TEST_F(StartTest, NobodyWorksWithoutTheTables) {
    openCensus();
    run("drop table VEMU2K_MDM");
    tran_orcl.disconnect();
    remember();
    settings().write(settingsGroup, "UpdateSchName", "1");
    // Held by a pointer so that the lock can be released halfway through the test.
    auto other = std::make_unique<OtherWriter>();
    inNextWindow([](Window& splash) { press(splash, "Return"); });
    inNextWindow([](Window& login) { press(login, "Return"); });
    // Yes leads to a second box, as the lock is still there; No then ends the start with no window
    // open.
    answer(Answer::Yes);
    answer(Answer::No);
    startProgram();
    settle();
    EXPECT_EQ(boxes().size(), 2);
    EXPECT_TRUE(lastBox().contains("Another program is using the database")) << lastBox().toStdString();
    EXPECT_EQ(openWindows().size(), 0);

    // Once the lock is gone, an ordinary start creates the missing table, empty, and reaches the
    // frame.
    other.reset();
    start("2009");
    EXPECT_TRUE(openedWindow("w_main").isVisible());
    EXPECT_EQ(found("select count(*) from VEMU2K_MDM"), "0");
}

TEST_F(StartTest, AnUncheckedBoxForgetsTheLogin) {
    makeCensus();
    remember();
    // Leaves the program from the splash window; no handler for a login window is waiting.
    inNextWindow([](Window& splash) { press(splash, "Alt+X"); });
    startProgram();
    EXPECT_TRUE(openWindows().isEmpty());

    inNextWindow([](Window& splash) {
        click(splash, "cb_cont");
        EXPECT_FALSE(splash.isClosed());
        click(splash, "cb_exit");
    });
    inNextWindow([](Window& login) {
        EXPECT_EQ(login.control<LineEdit>("sle_pass")->text(), "secret");
        // The remembered password is selected as a whole, so that typing replaces it instead of
        // adding to it.
        EXPECT_EQ(login.control<LineEdit>("sle_pass")->selectedText(), "secret") << "typed text replaces it";
        click(login, "cb_cancel");
    });
    startProgram();

    inNextWindow([](Window& splash) { press(splash, "Return"); });
    inNextWindow([](Window& login) {
        // Unchecks the box but still logs in with the remembered values, so they must be forgotten
        // only after they have served.
        click(login, "cbx_remember");
        press(login, "Return");
    });
    settings().write(settingsGroup, "UpdateSchName", "1");
    confirmYear("2009");
    startProgram();
    settle();
    // "missing" is what an absent entry would give. The empty result shows that the entries are
    // still there but blank.
    for (const char* name : {"Connect", "User", "UsrPass"})
        EXPECT_EQ(settings().text(settingsGroup, name, "missing"), "") << name;
}

TEST_F(StartTest, TheYearsSchoolsGetTheirNamesFromTheRegister) {
    openCensus();
    // Gives the register a name for each code, while addSchoolYear() adds the rows of single years
    // that may carry an older name.
    for (const char* code : {"0101001", "0101002"}) addSchool(code, "PRIMARY SCHOOL", "2008-09");
    addSchool("0102001", " New Name ", "2009-10");
    addSchoolYear("0101001", "PRIMARY SCHOOL", "2009-10");
    addSchoolYear("0101002", "Old Name", "2009-10"); // becomes the second PRIMARY SCHOOL of the year
    addSchoolYear("0101002", "Old Name", "2008-09");
    addSchoolYear("0102001", "Old Name", "2009-10");
    // Prepares the check at the end of the test, where no school may be without a status.
    ASSERT_TRUE(tran_orcl.execute("update vemu2k_master set schstatus = null where schcode = '0101001'"));
    tran_orcl.disconnect();

    remember();
    settings().write(settingsGroup, "UpdateSchName", "0");
    start();
    // Opens a list window beside the frame, to be closed after it.
    chooseMenu(openedWindow("w_main"), "m_villages");
    clickCloseBox(openedWindow("w_main"));
    clickCloseBox(openedWindow("w_initial")); // a list stays open without the main frame
    tran_orcl.disconnect();

    // The program's connection was closed above; this opens it again with the server and login
    // that the start left in tran_orcl.
    ASSERT_TRUE(tran_orcl.connect());
    ResultTable rows;
    ASSERT_TRUE(tran_orcl.read("select schname from vemu2k_master order by schcode, ac_year", {}, rows));
    // Ordered by code, then year: 0101001 keeps its name, 0101002 keeps "Old Name" for 2008-09 but
    // takes the register's name for 2009-10, and 0102001 gets its new name with the blanks around
    // it.
    EXPECT_EQ(rows.values, Values({"PRIMARY SCHOOL", "Old Name", "PRIMARY SCHOOL", " New Name "}));
    // Starts at -1, so a query that fails can't pass for a count of 0.
    int withoutStatus = -1;
    tran_orcl.selectInto("select count(*) from vemu2k_master where schstatus is null", {}, withoutStatus);
    EXPECT_EQ(withoutStatus, 0); // closing the frame gives all schools a status
}

/// Returns the exit code.
static int runInTerminal(QProcess& vemu, const QStringList& options, const char* input) {
    // The program is expected one folder above that of the test binary.
    vemu.start(QCoreApplication::applicationDirPath() + "/../vemu", options);
    vemu.write(input);
    // Ends the input, so a command that finds no password there meets the end of the file instead
    // of waiting for more.
    vemu.closeWriteChannel();
    EXPECT_TRUE(vemu.waitForFinished()) << vemu.errorString().toStdString();
    return vemu.exitCode();
}

TEST_F(StartTest, TheTerminalCreatesADatabaseWithAPasswordFromStandardInput) {
    QProcess vemu;
    QProcessEnvironment surroundings = QProcessEnvironment::systemEnvironment();
    surroundings.remove("VEMU_FOLDER"); // databases and settings then lie in the usual folders
    surroundings.insert("XDG_DATA_HOME", folder());
    surroundings.insert("XDG_CONFIG_HOME", folder() + "/config");
    surroundings.remove("QT_QPA_PLATFORM"); // the command needs no screen
    vemu.setProcessEnvironment(surroundings);
    // Each run reuses the one process object, and with it the environment set above.
    const auto run = [&](const QStringList& options, const char* input) {
        return runInTerminal(vemu, options, input);
    };
    const QString file = folder() + "/vemu/south goa.db";

    // Three refusals: no user, a name that leads out of the folder, and no password on standard
    // input. None may leave the file behind.
    EXPECT_EQ(run({"--create-database", "south goa"}, "secret\n"), 1);
    EXPECT_EQ(run({"--create-database", "../goa", "--user", "clerk"}, "secret\n"), 1);
    EXPECT_EQ(run({"--create-database", "south goa", "--user", "clerk"}, ""), 1);
    EXPECT_FALSE(QFile::exists(file));
    EXPECT_EQ(run({"--create-database", "south goa", "--user", "clerk"}, "secret\n"), 0);
    const QByteArray created = contentOf(file);
    // The name differs from the existing one only in case and must count as the same database,
    // whose file has to stay byte for byte as it was.
    EXPECT_EQ(run({"--create-database", "South Goa", "--user", "clerk"}, "other\n"), 1);
    EXPECT_TRUE(vemu.readAllStandardError().contains("already a database"));
    EXPECT_TRUE(contentOf(file) == created);
}

TEST_F(StartTest, TheTerminalReplacesAForgottenPasswordWhileTheProgramIsOpen) {
    // This connection stays open while the commands run, which makes the database one in use.
    openCensus();
    // Logs in through a connection of its own, so the global one isn't disturbed, and tells only
    // whether the login was accepted.
    const auto canLogIn = [](const char* user, const char* password) {
        Transaction login;
        login.ServerName = "census";
        login.LogID = user;
        login.LogPass = password;
        return login.connect();
    };
    QProcess vemu;
    // An empty input is no password: the command fails and the old one goes on working, as the
    // login below confirms.
    EXPECT_EQ(runInTerminal(vemu, {"--set-password", "census", "--user", "clerk"}, ""), 1);
    EXPECT_EQ(runInTerminal(vemu, {"--set-password", "goa", "--user", "clerk"}, "new\n"), 1);
    EXPECT_TRUE(vemu.readAllStandardError().contains("no database named goa"));
    // A mistyped name must not create a database.
    EXPECT_EQ(existingDatabases(), QStringList("census"));
    EXPECT_TRUE(canLogIn("clerk", "secret"));
    for (const char* user : {"clerk", "head"}) {
        EXPECT_EQ(runInTerminal(vemu, {"--set-password", "census", "--user", user}, "new\n"), 0);
        // "clerk" exists and only gets a new password; "head" is unknown, so the command adds the
        // user and says so.
        EXPECT_EQ(vemu.readAllStandardOutput().contains("new user"), user == QString("head"));
        EXPECT_TRUE(canLogIn(user, "new")) << user;
    }
    // The new password replaces the old one instead of standing beside it.
    EXPECT_FALSE(canLogIn("clerk", "secret"));
}
