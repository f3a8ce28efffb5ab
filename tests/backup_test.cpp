/*
 * Takes a census database through an export and an import and checks what arrives, what is refused
 * and what is left alone. The export goes through the dialog w_expinfo opened with 1; the import
 * through the same dialog opened with 2, through Imp.Exe as a process of its own, or in one test
 * through readDump() on an open connection. The fixture sets the clock, so the dump has a known
 * name; the tests change rows, restore and compare snapshots from rowsOf(). tran_orcl and
 * backup_dmp_done outlive a test, so their state matters between steps.
 */
#include "app/exit.h"
#include "current/globals.h"
#include "dcf/w_master.h"
#include "exchange/dump.h"
#include "exchange/dumplabel.h"
#include "exchange/programs.h"
#include "platform/db/database.h"
#include "platform/system/clock.h"
#include "platform/system/folders.h"
#include "platform/ui/controls.h"
#include "platform/ui/process.h"
#include "schema/f_create_vemu2009.h"
#include "seed/newdatabase.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QDir>
#include <QFileInfo>

namespace {

// A file that can't be opened gives the same empty array as an empty file, so compare the result
// with content that is known not to be empty.
QByteArray contentOf(const QString& name) {
    QFile file(name);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

// Replaces what the file held. A failed ASSERT_TRUE leaves only this helper, which has to return
// void for it; the calling test is marked as failed but goes on.
void write(const QString& name, const QByteArray& content) {
    QFile file(name);
    ASSERT_TRUE(file.open(QFile::WriteOnly) && file.write(content) == content.size());
}

/// All rows of all tables of a database, and its accounts.
QStringList rowsOf(const QString& database) {
    // A connection of its own sees only what is committed. Changes still open in tran_orcl don't
    // show in the snapshot.
    Transaction transaction;
    EXPECT_TRUE(transaction.connectFile(databaseFile(database)));
    QStringList rows;
    ResultTable found;
    for (const Table& table : tables()) {
        // Sorting by the key makes two snapshots comparable whatever order the rows were stored
        // in. The table's name goes before its values, so a value can't pass for one of the
        // neighbouring table.
        EXPECT_TRUE(
            transaction.read("select * from " + table.name + " order by " + table.key.join(", "), {}, found));
        rows << table.name;
        for (const Value& value : found.values) rows << value.text();
    }
    // Only the first account's name is taken, and it has to stay the last element:
    // ADumpMakesAnotherDatabaseTheSame replaces expected.last() with the other database's account.
    transaction.read("select name from vemu_accounts", {}, found);
    return rows << found.values.value(0).text();
}

} // namespace

class BackupTest : public WindowTest {
protected:
    // The clock has to be set before a dialog opens, as the day becomes part of the proposed name:
    // 5 March 2009 gives clerk_05Mar2009. The flag is cleared because an earlier test may have
    // left it true.
    BackupTest() {
        setClock(QDateTime({2009, 3, 5}, {10, 0}));
        openDistrict();
        backup_dmp_done = false;
        dump = documentsFolder() + "/clerk_05Mar2009.Dmp";
    }
    ~BackupTest() override {
        setClock({});
        tran_orcl.disconnect();
    }

    /// Presses Ok in the dialog after `change`; returns the box that tells how it ended.
    static QString backUp(const std::function<void(Window&)>& change = {}) {
        // The script is handed over before openWindow(), which is what brings up the dialog. The
        // answers are queued before cb_ok is clicked, since the boxes come up during that click:
        // first the question, then the message with the result. `change` is captured by value and
        // runs first, so it can alter edits and boxes of the dialog.
        inNextWindow([=](Window& dialog) {
            if (change) change(dialog);
            answer(Answer::Yes);
            answerOk();
            click(dialog, "cb_ok");
            click(dialog, "cb_cancel");
        });
        openWindow("w_expinfo", 1);
        return lastBox();
    }
    // Leaves tran_orcl disconnected, so the importer doesn't meet an open connection of the test.
    // stored() and rowsOf() are used straight afterwards, but connect tran_orcl again before
    // run(), found() or a dialog. The password goes in through standard input and isn't among the
    // arguments.
    ProgramResult restore(const QString& file, const QStringList& more = {},
                          const QString& database = "census") {
        tran_orcl.disconnect();
        return runProgram(programFile("Imp.Exe"),
                          QStringList{"UserId=clerk/" + database, "File=" + file} + more, "secret\n");
    }

    QString dump;
};

TEST_F(BackupTest, ADumpMakesAnotherDatabaseTheSame) {
    // SQLite now stores values that the table's checks would refuse. The dump has to carry such
    // rows over unaltered, and the importer has to accept them.
    run("pragma ignore_check_constraints = on");
    // Longer than the column allows.
    run("update VEMU2K_MASTER set SCHNAME = ?, TOILETC = 2 where SCHCODE = '0100101'", {QString(60, 'x')});
    run("pragma ignore_check_constraints = off");
    tran_orcl.commit();
    const QString result = backUp([&](Window& dialog) {
        const QString folder = documentsFolder();
        EXPECT_EQ(dialog.control<TextBox>("mle_cmdline")->toPlainText(),
                  "Exp.Exe UserId=clerk/********census File=" + folder +
                      "/clerk_05Mar2009.Dmp Compress=Y  Grants=Y  Indexes=Y  Rows=Y  Constraints=Y  Log=" +
                      folder + "/clerk_05Mar2009.Log Owner=clerk");
        screenshot(dialog, "backup");
        press(dialog, "Alt+E");
        EXPECT_TRUE(dialog.control("sle_exe")->hasFocus());
    });
    EXPECT_EQ(result, "Export database: Database successfully exported.");
    EXPECT_TRUE(backup_dmp_done);
    // The mask drops Qt's owner bits, 0x4000 and 0x2000, and keeps those for user, group and
    // others. What remains has to be 0x0600: the user reads and writes, nobody else does either.
    EXPECT_EQ(QFileInfo(dump).permissions() & 0x0fff, QFile::ReadUser | QFile::WriteUser);
    const QByteArray written = contentOf(dump), log = contentOf(documentsFolder() + "/clerk_05Mar2009.Log");
    // Encoded Argon2 hashes begin with this text, so finding it would mean that password hashes of
    // the accounts had gone into the dump.
    EXPECT_FALSE(written.contains("$argon2"));
    EXPECT_TRUE(log.contains("VEMU2K_MASTER: 6\n")) << log.toStdString();
    EXPECT_FALSE(log.contains("secret"));
    // The dump and its log are the two. Hidden files are counted as well, so an unfinished file or
    // a lock left behind would make it three.
    EXPECT_EQ(QDir(documentsFolder()).entryList(QDir::Files | QDir::Hidden).size(), 2);

    ASSERT_EQ(createDatabase("other", "boss", "hidden", fillNewDatabase), "");
    // The file is named without its folder, and the importer looks for it among the documents.
    const ProgramResult imported =
        runProgram(programFile("Imp.Exe"), {"UserId=boss/other", "File=clerk_05Mar2009.Dmp"}, "hidden\n");
    EXPECT_EQ(imported.output.trimmed(), dumpComplete);
    // All rows have to be equal, but the account stays the one that "other" was created with,
    // because accounts don't travel in a dump.
    QStringList expected = rowsOf("census");
    expected.last() = "BOSS";
    EXPECT_TRUE(rowsOf("other") == expected);
}

// Exits twice with an edit that was typed but not saved. The first exit is called off at the
// form's question; the second has to save the form before it exports, or the dump would lack the
// typed value.
TEST_F(BackupTest, WhatIsTypedLastIsInTheBackupAtExit) {
    auto* frame = new Window(Window::Frame);
    openWindow(frame);
    openWindow("w_master", "0100101 - GPS Barsali");
    auto& form = dynamic_cast<w_master&>(openedWindow("w_master"));
    form.dw_master->setCurrentColumn("PINCODE");
    type(form, "460001");

    answer(Answer::Yes); // make a backup
    answer(Answer::Cancel);
    exitProgram(*frame);
    EXPECT_TRUE(findWindow("w_master")) << "the form has called the exit off";

    // Answers are used up in the order in which the boxes come, across exitProgram() and the
    // export dialog it opens. The third and fourth belong to the dialog's cb_ok, the last one to
    // the question after it. Another box in between would shift all that follow.
    answer(Answer::Yes);
    answer(Answer::Yes); // save what is typed in the form
    answer(Answer::Yes); // export the data
    answerOk();
    answer(Answer::No); // don't exit
    inNextWindow([](Window& dialog) {
        click(dialog, "cb_ok");
        click(dialog, "cb_cancel");
    });
    exitProgram(*frame);
    EXPECT_TRUE(lastBox().contains("without taking data backup in .DB format.\r\tAre you sure to exit"));

    // Empties the column in the live database, so the 460001 read below can only have come out of
    // the dump.
    run("update VEMU2K_MASTER set PINCODE = null");
    tran_orcl.commit();
    ASSERT_EQ(restore(dump).exitCode, 0);
    EXPECT_EQ(stored("select PINCODE from VEMU2K_MASTER where SCHCODE = '0100101' and AC_YEAR = '2009-10'"),
              "460001");
}

// First makes one good dump, then lets twelve exports fail and checks that neither the dump nor a
// foreign file was touched and that none of them counts as a backup.
TEST_F(BackupTest, WhatIsNoBackupIsNotTakenForOne) {
    const auto typed = [](const char* edit, const QString& text) {
        return [=](Window& dialog) { fill(dialog, edit, text); };
    };
    ASSERT_TRUE(backUp().contains("successfully"));
    backup_dmp_done = false;
    const QByteArray former = contentOf(dump);
    const QString foreign = documentsFolder() + "/letter.txt";
    write(foreign, "Dear Sir");
    const QString parrot = documentsFolder() + "/parrot";
    // echo prints the first argument and cat hands back whatever arrives on standard input. The
    // box shows a program's output, so a password repeated there has to come out as asterisks, as
    // the case below expects.
    write(parrot, "#!/bin/sh\necho $1; cat\n");
    QFile::setPermissions(parrot, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    const QString killed = documentsFolder() + "/killed";
    // The shell kills itself, so the program ends by a signal and has no exit code of its own to
    // report.
    write(killed, "#!/bin/sh\nkill -9 $$\n");
    QFile::setPermissions(killed, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    // The copy is needed because replace() works in place and `former` is compared again at the
    // end. Only the line in the dump's label changes, to a name as long as the old one.
    write(documentsFolder() + "/other.Dmp",
          QByteArray(former).replace("\ndatabase: census", "\ndatabase: betul1"));

    write(documentsFolder() + "/neighbour.Dmp", // whose database has the same name
          QByteArray(former).replace("\ndistrict: ", "\ndistrict: 9"));

    const struct {
        const char* why;
        std::function<void(Window&)> change;
        QString says;
    } cases[] = {
        {"a mistyped program", typed("sle_exe", "Expp.Exe"), "/Expp.Exe: No such file"},
        {"another program", typed("sle_exe", "/bin/true"), "neither exports nor imports"},
        {"one that repeats all it hears", typed("sle_exe", parrot),
         "\r\rUserId=clerk/********census\n********"},
        {"a killed program", typed("sle_exe", killed), "ended before it was done"},
        {"the program for restoring", typed("sle_exe", "Imp.Exe"), "doesn't know Compress=Y"},
        {"the live database", typed("sle_out", databaseFile("census")), "another file, not a dump"},
        {"no rows, over a dump with rows", [](Window& dialog) { click(dialog, "cbx_rows"); }, "holds rows"},
        {"another database's dump", typed("sle_out", "other.Dmp"), "a dump of another database"},
        {"another district's dump", typed("sle_out", "neighbour.Dmp"), "a dump of another database"},
        {"no such folder", typed("sle_out", "/nowhere/x.Dmp"), "No file can be written in /nowhere."},
        {"a log over a letter", typed("sle_log", foreign), "another file, not a log"},
        {"a log over the dump", typed("sle_log", dump), "own log"},
    };
    // The button's work has to end in the error box, with the reason in it, in each case. The flag
    // was cleared above, so a true value here would come from the failed export.
    for (const auto& [why, change, says] : cases) {
        const QString box = backUp(change);
        EXPECT_TRUE(box.startsWith("Error in exporting database: ") && box.contains(says))
            << why << box.toStdString();
        EXPECT_FALSE(box.contains("secret"));
        EXPECT_FALSE(backup_dmp_done) << why;
    }
    EXPECT_TRUE(contentOf(dump) == former);
    EXPECT_EQ(contentOf(foreign), "Dear Sir");

    const auto withoutRows = [](Window& dialog) {
        fill(dialog, "sle_out", "tables.Dmp");
        click(dialog, "cbx_rows");
    };
    // Remains of an export to a different dump, yesterday.Dmp. Its lock names this computer and a
    // process number higher than Linux gives out, so the owner can be recognized as gone, and the
    // next export clears both away.
    const QString remains = documentsFolder() + "/.yesterday.Dmp.unfinished";
    write(remains, "The accounts");
    write(remains + ".lock", "999999999\nexp\n" + QSysInfo::machineHostName().toLocal8Bit() + '\n');
    const QString stick = documentsFolder() + "/.tables.Dmp.unfinished.lock";
    // This lock is in the way of tables.Dmp itself and names another computer. Whether process 1
    // still runs there can't be looked up from here, so only the lock's age can tell.
    write(stick, "1\nexp\nother\n0123456789abcdef\nboot\n");
    QFile lock(stick);
    // The file is made two hours old, 7200 seconds. The real time is used and not the clock set by
    // the fixture, because the system stamps files with its own time.
    ASSERT_TRUE(lock.open(QFile::ReadWrite) &&
                lock.setFileTime(QDateTime::currentDateTime().addSecs(-7200), QFile::FileModificationTime));
    lock.close();
    EXPECT_TRUE(backUp(withoutRows).contains("successfully")) << "another computer's export is long over";
    EXPECT_FALSE(QFile::exists(remains)) << "its export was killed";
    EXPECT_FALSE(backup_dmp_done) << "a dump without rows is no backup";
    // A dump without rows can be restored, but it must not empty the tables that are there.
    const QStringList before = rowsOf("census");
    EXPECT_EQ(restore("tables.Dmp").exitCode, 0);
    EXPECT_TRUE(rowsOf("census") == before);
}

// The Ok is queued before the window is opened, for a message that comes ahead of the dialog's
// script.
TEST_F(BackupTest, WithoutRecordsThereIsNothingToBackUp) {
    run("delete from VEMU2K_MASTER");
    tran_orcl.commit();
    answerOk();
    inNextWindow([](Window& dialog) {
        EXPECT_FALSE(dialog.control("cb_ok")->isEnabled()) << "nothing to back up";
        click(dialog, "cb_cancel");
    });
    openWindow("w_expinfo", 1);
}

TEST_F(BackupTest, TheDialogRestoresOnceTheOtherWindowsHaveClosed) {
    ASSERT_TRUE(backUp().contains("successfully"));
    run("update VEMU2K_TEACHER set TCHNAME = 'Typed later'");
    tran_orcl.commit();
    openWindow("w_initial", 3);
    // Runs the import dialog once and returns "1" while the later name is still in the table, "0"
    // when the restore has replaced it. Capturing by reference is enough here, as the dialog has
    // ended before openWindow() returns.
    const auto typedLater = [&](Answer sure) {
        inNextWindow([&](Window& dialog) {
            EXPECT_TRUE(dialog.control<TextBox>("mle_cmdline")
                            ->toPlainText()
                            .endsWith(" File=ExpDat.Dmp Ignore=N  Grants=Y  Rows=Y  Log=ExpLog.Log"));
            answerFile(dump);
            click(dialog, "cb_1");
            // Joins the names of all ticked boxes, so comparing with one name also proves that the
            // other two are off. Clicking a box that isn't ticked moves the tick there; clicking
            // the ticked one passes it on, from cbx_user to cbx_tbls and from there to cbx_full.
            // One is therefore ticked after each click.
            const auto scopes = [&](const char* clicked) {
                click(dialog, clicked);
                QString ticked;
                for (const char* box : {"cbx_user", "cbx_tbls", "cbx_full"})
                    if (dialog.control<CheckBox>(box)->isChecked()) ticked += box;
                return ticked;
            };
            EXPECT_EQ(scopes("cbx_user"), "cbx_tbls");
            EXPECT_EQ(scopes("cbx_tbls"), "cbx_full");
            EXPECT_EQ(scopes("cbx_user"), "cbx_user");
            EXPECT_EQ(scopes("cbx_tbls"), "cbx_tbls");
            answer(sure);
            // After a No there is no result to confirm. An Ok queued all the same would be left
            // over for some later box.
            if (sure == Answer::Yes) answerOk();
            click(dialog, "cb_ok");
            click(dialog, "cb_cancel");
        });
        openWindow("w_expinfo", 2);
        return stored("select count(*) > 0 from VEMU2K_TEACHER where TCHNAME = 'Typed later'");
    };
    EXPECT_EQ(typedLater(Answer::No), "1");
    EXPECT_TRUE(findWindow("w_initial"));
    EXPECT_EQ(typedLater(Answer::Yes), "0");
    EXPECT_EQ(lastBox(), "Import database: Database successfully imported.");
    EXPECT_FALSE(findWindow("w_initial")) << "it could write former rows back";
}

TEST_F(BackupTest, ADamagedDumpChangesNothing) {
    ASSERT_TRUE(backUp().contains("successfully"));
    run("update VEMU2K_MASTER set SCHNAME = 'Typed later'"); // this table is restored before the teachers
    run("update VEMU2K_TEACHER set TCHNAME = 'Typed later'");
    tran_orcl.commit();
    const QStringList before = rowsOf("census");

    const QByteArray whole = contentOf(dump);
    QByteArray changed = whole;
    // One letter of a row changes and the length stays the same, so the file still looks whole and
    // only its checksum gives it away.
    changed[whole.indexOf("GHSS Khedi")] = 'X';
    const std::pair<QByteArray, QString> files[] = {{whole.first(whole.size() / 2), "not a whole dump"},
                                                    {whole.chopped(1), "not a whole dump"},
                                                    {changed, "is damaged"},
                                                    {contentOf(databaseFile("census")), "not a whole dump"}};
    for (const auto& [content, says] : files) {
        write(dump, content);
        const ProgramResult result = restore(dump);
        EXPECT_EQ(result.exitCode, 1);
        EXPECT_TRUE(result.output.contains(says)) << result.output.toStdString();
        EXPECT_TRUE(rowsOf("census") == before);
    }

    write(dump, whole);
    Transaction live;
    ASSERT_TRUE(live.connectFile(databaseFile("census")));
    // Lets the restore fail at the first teacher it inserts, when VEMU2K_MASTER has already been
    // rewritten. The snapshot is equal afterwards only if the whole restore is one transaction.
    ASSERT_TRUE(live.execute("create trigger fails after insert on VEMU2K_TEACHER begin select raise(abort, "
                             "'half-way'); end"));
    live.disconnect();
    EXPECT_TRUE(restore(dump).output.contains("half-way"));
    EXPECT_TRUE(rowsOf("census") == before);

    // Now the restore also has to make a table before it meets the trigger. The new table has to
    // vanish with the rest, so the count below is 0.
    ASSERT_TRUE(live.connectFile(databaseFile("census")) && live.execute("drop table VEMU2K_REPEATERS"));
    live.disconnect();
    EXPECT_TRUE(restore(dump).output.contains("half-way"));
    EXPECT_EQ(stored("select count(*) from sqlite_master where name = 'VEMU2K_REPEATERS'"), "0");

    // The disk is full when the restore makes the first table that is missing.
    ASSERT_TRUE(tran_orcl.connectFile(databaseFile("census")));
    run("drop trigger fails");
    // Vacuuming removes the free pages. SQLite doesn't set the limit below the present size, so
    // the 1 means "no page more than now", and the first new table hits it. The limit belongs to
    // this connection, which is why readDump() is called here instead of starting Imp.Exe.
    run("vacuum");
    run("pragma max_page_count = 1");
    DumpCommand everything;
    everything.file = dump;
    DumpReport report;
    EXPECT_EQ(readDump(tran_orcl, everything, report), "The disk is full.");
    EXPECT_TRUE(contentOf(dump) == whole) << "a table of its own went in place of the one that wasn't made";
    run("pragma max_page_count = 1000000");
    // The same command on the same connection has to succeed once there is room, so the failed
    // attempt may not leave a transaction open or the dump attached in a way that blocks it.
    EXPECT_EQ(readDump(tran_orcl, everything, report), "");
    EXPECT_EQ(stored("select count(*) from VEMU2K_TEACHER where TCHNAME = 'Typed later'"), "0");
}

TEST_F(BackupTest, ARestoreTellsWhatStaysAsItIs) {
    // Dropped before the backup and made again after it, so the table exists here but not in the
    // dump.
    run("drop table VEMU2K_LABDETAILS");
    ASSERT_TRUE(backUp().contains("successfully"));
    run("create table VEMU2K_LABDETAILS (SCHCODE text)");
    run("update VEMU2K_TEACHER set TCHNAME = 'Typed later'");
    // Another office has given the code to a school of its own; and one of ours has changed its name.
    run("update VEMU2K_SCHOOL set SCHNAME = 'Ours' where SCHCODE < '02'");
    // School 0100101 loses its dumped name in both years and is left out. The other schools are
    // renamed in 2009-10 only; their older year still agrees with the dump, so they count as the
    // same school.
    run("update VEMU2K_MASTER set SCHNAME = 'Ours' where SCHCODE = '0100101' or AC_YEAR = '2009-10'");
    run("delete from VEMU2K_TEACHER where SCHCODE < '02' and AC_YEAR = '2009-10'");
    tran_orcl.commit();
    EXPECT_TRUE(
        restore("nowhere.Dmp").output.contains("There is no file " + documentsFolder() + "/nowhere.Dmp"));
    const QString staying = "These tables are not in the dump and stay as they are: VEMU2K_LABDETAILS\n";
    EXPECT_EQ(restore(dump, {"Ignore=Y"}).output,
              staying +
                  "These schools were left out. They have another name in the dump than here:\n"
                  "0100101: \"GPS Barsali\" there, \"Ours\" here\n" +
                  dumpComplete + '\n');
    // With Ignore=Y rows are added to those present. The deleted teacher of 0100102 comes back,
    // while those of 0100101 stay away because their school was left out.
    EXPECT_EQ(
        stored("select SCHCODE, TCHNAME from VEMU2K_TEACHER where SCHCODE < '02' and AC_YEAR = '2009-10'"),
        "0100102 Anita Rao");

    ASSERT_TRUE(tran_orcl.connect());
    inNextWindow([&](Window& dialog) {
        // For an import, sle_out holds the file to read. Ignore is N here, so the rows are
        // replaced and no later name survives, and no school is reported as left out.
        fill(dialog, "sle_out", dump);
        answer(Answer::Yes);
        answerOk();
        click(dialog, "cb_ok");
        click(dialog, "cb_cancel");
    });
    openWindow("w_expinfo", 2);
    EXPECT_EQ(lastBox(), "Import database: Database successfully imported.\r\r" + staying.trimmed());
    EXPECT_EQ(stored("select count(*) from VEMU2K_TEACHER where TCHNAME = 'Typed later'"), "0");
}

// Both districts have to be named in the refusal. That a new database does accept the dump is
// shown by ADumpMakesAnotherDatabaseTheSame.
TEST_F(BackupTest, OnlyANewDatabaseTakesAnotherDistrictsDump) {
    ASSERT_TRUE(backUp().contains("successfully"));
    run("update VEMU2K_DISTRICT set DISTCD = '77', DISTNAME = 'Harda'");
    tran_orcl.commit();
    const QStringList before = rowsOf("census");
    const QString output = restore(dump).output;
    EXPECT_TRUE(output.contains("district 2301 Rampur") && output.contains("district 77 Harda"))
        << output.toStdString();
    EXPECT_TRUE(rowsOf("census") == before);
}

/// The crafted dumps have right checksums: whoever makes such a file can make these, too.
TEST_F(BackupTest, ACraftedDumpReachesNeitherLoginsNorOtherTables) {
    // Builds a dump from any statements: an empty database file, the statements, then the label.
    // The connection is closed before addLabel(), so the label is put on the finished file.
    const auto crafted = [&](const QStringList& statements) {
        const QString file = documentsFolder() + "/crafted.Dmp";
        EXPECT_EQ(makeEmptyDatabase(file), "");
        Transaction making;
        EXPECT_TRUE(making.connectFile(file));
        for (const QString& statement : statements)
            EXPECT_TRUE(making.execute(statement)) << making.SQLErrText.toStdString();
        EXPECT_TRUE(making.disconnect());
        EXPECT_EQ(addLabel(file, {.database = "census"}), "");
        return file;
    };
    // The view bears the name under which SQLite lists its tables. An importer that asked for that
    // list inside the dump would get the row written here. The text is left open at the end so
    // that each dump can add the table it claims to have.
    const QString accounts = "create table VEMU_ACCOUNTS (name text, password text)",
                  login = "insert into VEMU_ACCOUNTS values ('MALLORY', 'known')",
                  lie = "create view pragma_table_list as select 'main' as schema, 'table' as type, ";
    const QStringList before = rowsOf("census");
    for (const QStringList& dump :
         {QStringList{accounts, login}, {accounts, login, lie + "'VEMU_ACCOUNTS' as name"}})
        EXPECT_TRUE(restore(crafted(dump)).output.contains("none of these tables"));
    const QString unknown = "create table VEMU2K_SECRETS (name text)";
    EXPECT_TRUE(restore(crafted({unknown, lie + "'VEMU2K_SECRETS' as name"})).output.contains("can't make"));
    EXPECT_TRUE(rowsOf("census") == before);
}

TEST_F(BackupTest, ARestoreCanKeepRowsAndTakeSomeTablesOnly) {
    // TOILETC is dropped and added again, which leaves it empty and declared as in an older
    // database; LIBRARY_YN is gone altogether.
    const auto makeOlderMaster = [] {
        run("alter table VEMU2K_MASTER drop column LIBRARY_YN");
        run("alter table VEMU2K_MASTER drop column TOILETC"); // older databases have codes there: 2 is no
        run("alter table VEMU2K_MASTER add column TOILETC NUMBER(1)");
    };
    makeOlderMaster();
    run("update VEMU2K_MASTER set TOILETC = case SCHCODE when '0100101' then 2 else 1 end");
    tran_orcl.commit();
    ASSERT_TRUE(backUp().contains("successfully"));
    run("update VEMU2K_TEACHER set TCHNAME = 'Typed later' where SCHCODE = '0100101'");
    run("delete from VEMU2K_TEACHER where SCHCODE = '0200101'");
    run("delete from VEMU2K_CLUSTER");
    run("drop table VEMU2K_REPEATERS");
    tran_orcl.commit();
    // The deleted teachers return and the two renamed ones keep their later name, hence "6 2"
    // below. VEMU2K_REPEATERS is made anew, and VEMU2K_CLUSTER stays empty because it isn't
    // listed.
    ASSERT_EQ(restore(dump, {"Ignore=Y", "Tables=( VEMU2K_TEACHER, VEMU2K_REPEATERS )"}).output.trimmed(),
              dumpComplete);
    ASSERT_EQ(restore(dump, {"Tables=VEMU2K_MASTER"}).output.trimmed(), dumpComplete);
    // The older code 2 has become 0 and 1 has stayed 1. The column that the dump lacks is filled
    // with 9.
    EXPECT_EQ(stored("select min(TOILETC), max(TOILETC), min(LIBRARY_YN) from VEMU2K_MASTER"), "0 1 9")
        << "nobody was asked for a library";
    EXPECT_EQ(stored("select count(*), sum(TCHNAME = 'Typed later') from VEMU2K_TEACHER"), "6 2");
    EXPECT_EQ(stored("select count(*) from VEMU2K_CLUSTER"), "0");
    EXPECT_EQ(stored("select count(*) > 0 from VEMU2K_REPEATERS"), "1");

    ASSERT_TRUE(tran_orcl.connect());
    // The reverse case: the dump comes from a present-day table, where 2 is a count, and goes into
    // a table of the older form. The dump's own form has to decide how the value is read.
    run("update VEMU2K_MASTER set TOILETC = 2");
    tran_orcl.commit();
    ASSERT_TRUE(backUp().contains("successfully"));
    makeOlderMaster();
    ASSERT_EQ(restore(dump).output.trimmed(), dumpComplete);
    ASSERT_TRUE(tran_orcl.connect() && completeTables());
    EXPECT_EQ(found("select distinct TOILETC from VEMU2K_MASTER"), "2") << "a number, not the code for no";
}

TEST_F(BackupTest, ARestoreThatKeepsRowsDoublesNoMedium) {
    const char* const media = "select MEDSEQ, MEDINSTR, C1B from VEMU2K_ENRMEDINSTR where SCHCODE = "
                              "'0100101' and AC_YEAR = '2009-10' order by 1, 2";
    // Medium 4 gets place 1 and the figure 10, medium 19 place 2 and 20; further places get 98 and
    // 0.
    run("update VEMU2K_ENRMEDINSTR set MEDINSTR = case MEDSEQ when 1 then 4 when 2 then 19 else 98 end, "
        "C1B = iif(MEDSEQ < 3, MEDSEQ * 10, 0)");
    tran_orcl.commit();
    ASSERT_TRUE(backUp().contains("successfully"));
    // The same media with the same figures, but in exchanged places: 19 is first with 30 - 10 =
    // 20, and 4 is second with 10. A restore that compared places as well would find neither and
    // add both a second time.
    run("update VEMU2K_ENRMEDINSTR set MEDINSTR = case MEDSEQ when 1 then 19 when 2 then 4 else 98 end, "
        "C1B = iif(MEDSEQ < 3, 30 - MEDSEQ * 10, 0)");
    tran_orcl.commit();
    const QString before = stored(media);
    ASSERT_EQ(restore(dump, {"Ignore=Y"}).output.trimmed(), dumpComplete);
    EXPECT_EQ(stored(media), before);
}
