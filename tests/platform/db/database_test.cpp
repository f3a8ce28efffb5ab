/*
 * Checks how a database is made: which names and logins are refused, that a new one is listed only
 * after its filling function has succeeded, and what a kill leaves behind. The crash tests come in
 * pairs. A DISABLED_ test works in a second process and prints a word once it has reached the
 * wanted point; its partner waits for that word, kills the process and looks at the files. Both
 * use the parent's folder, which the child takes up with useFolder().
 */
#include "tests/platform/db/district.h"
#include "tests/platform/db/otherprocess.h"

#include <chrono>
#include <cstdio>
#include <QDir>
#include <QThread>

using NewDatabase = District;

namespace {

// Flushed at once, because output to a pipe is buffered: the word would stay in this process while
// the parent waits for it.
void say(const char* text) {
    std::puts(text);
    std::fflush(stdout);
}

bool succeed(Transaction&) { return true; }

} // namespace

TEST_F(NewDatabase, NeedsAPlainFreeNameAndALogin) {
    const struct {
        QString name, user, password;
    } refused[] = {
        {"", "a", "b"},        {"../up", "a", "b"},  {"a/b", "a", "b"},
        {".hidden", "a", "b"}, {"new", "", "b"},     {"new", "a", ""},
        {"census", "a", "b"},  {"Census", "a", "b"}, {QString(61, 'x'), "a", "b"},
    };
    // "Census" is refused like "census": another letter case doesn't make a name free.
    for (const auto& test : refused)
        EXPECT_NE(createDatabase(test.name, test.user, test.password, succeed), "")
            << test.name.toStdString();
    EXPECT_EQ(createDatabase("जिला 2009_a-b", "a", "b", succeed), "");
    EXPECT_EQ(existingDatabases(), QStringList({"census", "जिला 2009_a-b"}));
}

TEST_F(NewDatabase, AppearsOnlyWhenItIsComplete) {
    EXPECT_EQ(createDatabase("new", "a", "b",
                             [](Transaction& transaction) {
                                 // Runs while the new database is being filled, when it must not
                                 // be listed yet.
                                 EXPECT_EQ(existingDatabases(), QStringList("census"));
                                 return transaction.execute("create table t (a)") &&
                                        transaction.execute("insert into nowhere values (1)");
                             }),
              "no such table: nowhere");
    // An exception passes through createDatabase() to the caller, and has to leave as little
    // behind as a refusal does.
    EXPECT_THROW(createDatabase("new", "a", "b", [](Transaction&) -> bool { throw 1; }), int);
    // The wildcards on both sides and the hidden files also catch a log or a working file whose
    // name is only derived from "new".
    EXPECT_EQ(QDir(dataFolder()).entryList({"*new*"}, QDir::Files | QDir::Hidden), QStringList());
    EXPECT_EQ(existingDatabases(), QStringList("census"));
}

TEST_F(NewDatabase, DISABLED_IsBeingMade) {
    useFolder(folderOfOtherProcess());
    createDatabase("new", "a", "b", [](Transaction& transaction) {
        // Committed, so that the kill finds something on the disk and not just in memory.
        const bool begun = transaction.execute("create table t (a)") && transaction.commit();
        say(begun ? "half made" : "failed");
        // Keeps createDatabase() from finishing until the parent kills the process.
        QThread::sleep(60);
        return true;
    });
}

TEST_F(NewDatabase, LeavesNothingInTheWayWhenTheProgramIsKilled) {
    OtherProcess maker("NewDatabase.DISABLED_IsBeingMade", folder.path());
    ASSERT_TRUE(maker.says("half made"));
    maker.stop();
    EXPECT_EQ(existingDatabases(), QStringList("census"));

    // The log of a database that somebody has deleted must not get into the new one.
    QFile::copy(databaseFile("census") + "-wal", databaseFile("new") + "-wal");
    // The function succeed makes no table, so a block that could be read below would have come out
    // of the copied log.
    EXPECT_EQ(createDatabase("new", "a", "b", succeed), "");
    transaction.ServerName = "new";
    transaction.LogID = "a";
    transaction.LogPass = "b";
    EXPECT_TRUE(transaction.connect());
    EXPECT_FALSE(transaction.execute("select * from block"));
}

constexpr int rowsOfSave = 300;

TEST_F(NewDatabase, DISABLED_IsSavedWithoutEnd) {
    useFolder(folderOfOtherProcess());
    Transaction saving;
    login(saving);
    // The number of the save goes into year and that of the row into code. So no key repeats, and
    // each commit adds one year of 300 rows.
    for (int save = 0;; ++save) {
        for (int row = 0; row < rowsOfSave; ++row)
            ASSERT_TRUE(saving.execute("insert into block values (?, ?, 'Block', 1)", {save, row}));
        ASSERT_TRUE(saving.commit());
        // Said after the first commit, so the parent can count on at least one whole save.
        if (save == 0) say("saving");
    }
}

TEST_F(NewDatabase, HasASaveWholeOrNotAtAllAfterACrash) {
    // Different delays let the kill fall on different moments of a save.
    for (int milliseconds : {1, 4, 9, 15, 32}) {
        // The next child starts again with save 0 and would repeat the keys of the last round.
        // Disconnecting commits the deletion.
        ASSERT_TRUE(transaction.execute("delete from block"));
        ASSERT_TRUE(transaction.disconnect());
        OtherProcess saver("NewDatabase.DISABLED_IsSavedWithoutEnd", folder.path());
        ASSERT_TRUE(saver.says("saving"));
        QThread::msleep(milliseconds);
        saver.stop();

        login(transaction);
        int saves = 0, partly = 0;
        QString state;
        // The inner select gives one count for each year. A year with 120 rows would add 1 to
        // partly; coalesce turns the null sum of an empty table into 0.
        ASSERT_TRUE(transaction.selectInto("select count(*), coalesce(sum(n <> ?), 0) from "
                                           "(select count(*) as n from block group by year)",
                                           {rowsOfSave}, saves, partly));
        EXPECT_GE(saves, 1);
        EXPECT_EQ(partly, 0);
        ASSERT_TRUE(transaction.selectInto("pragma integrity_check", {}, state));
        EXPECT_EQ(state, "ok");
    }
}
