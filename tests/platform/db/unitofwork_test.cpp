/*
 * Nests units of work inside one transaction and checks which rows, undo callbacks and error state
 * survive. Rows are told apart by their block code and looked at in two ways: blocks(transaction)
 * shows what the transaction sees now, storedBlocks() what a commit has made lasting. A unit that
 * leaves its scope without keep() is undone, while a kept one still depends on the unit around it
 * and on the final commit. Later tests let the database itself refuse or throw away work, by a
 * full disk, a deferred foreign key or a trigger.
 */
#include "tests/platform/db/district.h"
#include "tests/platform/db/fulldisk.h"
#include "tests/platform/db/otherprocess.h"

using Unit = District;

TEST_F(Unit, IsKeptWholeOrUndoneWhole) {
    ASSERT_TRUE(addBlock("01"));
    {
        UnitOfWork kept(transaction);
        ASSERT_TRUE(addBlock("02"));
        {
            // Never kept, so the end of the scope takes 03 back and leaves 02 of the enclosing
            // unit alone.
            UnitOfWork forgotten(transaction);
            ASSERT_TRUE(addBlock("03"));
        }
        {
            UnitOfWork inner(transaction);
            ASSERT_TRUE(addBlock("04"));
            EXPECT_TRUE(inner.keep());
            // After keep() an undo() has no effect: 04 is still expected below.
            inner.undo();
        }
        EXPECT_TRUE(kept.keep());
    }
    EXPECT_EQ(blocks(transaction), "01 02 04");
    {
        UnitOfWork outer(transaction);
        UnitOfWork inner(transaction);
        ASSERT_TRUE(addBlock("05"));
        EXPECT_TRUE(inner.keep());
        // The inner unit was kept, but only within the outer one, so 05 goes as well.
        outer.undo();
    }
    EXPECT_EQ(storedBlocks(), "") << "keeping is not committing";
    ASSERT_TRUE(transaction.commit());
    EXPECT_EQ(storedBlocks(), "01 02 04");
}

TEST_F(Unit, UndoKeepsTheReason) {
    UnitOfWork unit(transaction);
    ASSERT_TRUE(addBlock("01"));
    ASSERT_FALSE(addBlock("01"));
    // Copied before the undo, so that the comparison notices if undo() overwrites the error.
    const QString reason = transaction.SQLErrText;
    unit.undo();
    EXPECT_EQ(transaction.SQLErrText, reason);
    EXPECT_EQ(transaction.error, SqlError::RepeatedKey);
    EXPECT_EQ(blocks(transaction), "");
}

TEST_F(Unit, TakesTheProgramsOwnStateBackWithIt) {
    QString restored;
    const auto note = [&](const char* name) {
        // The name is captured by value because the callback runs after note() has returned.
        // Appending shows which callbacks ran and in what order.
        transaction.whenUndone([&restored, name] { restored += name; });
    };
    {
        UnitOfWork outer(transaction);
        note("first ");
        {
            UnitOfWork inner(transaction);
            note("second ");
            // Keeping hands the callback on to the outer unit: "second " appears only when that
            // one is undone, and before "first ", as the latest change is taken back first.
            EXPECT_TRUE(inner.keep());
        }
        {
            UnitOfWork inner(transaction);
            note("third ");
        }
        EXPECT_EQ(restored, "third ");
    }
    EXPECT_EQ(restored, "third second first ");
    {
        UnitOfWork outer(transaction);
        note("committed ");
        // The commit makes "committed " final, so the undo below runs only the callback registered
        // after it.
        EXPECT_TRUE(transaction.commit());
        note("after ");
        outer.undo();
    }
    {
        UnitOfWork kept(transaction);
        note("kept ");
        EXPECT_TRUE(kept.keep());
    }
    ASSERT_TRUE(transaction.commit());
    // A new unit undone after the commit must not run the callback of the earlier, kept one.
    UnitOfWork(transaction).undo();
    EXPECT_EQ(restored, "third second first after ");
}

TEST_F(Unit, ThatWasKeptIsTakenBackWhenTheDiskRefusesTheCommit) {
    bool isSaved = false;
    const auto save = [&] {
        UnitOfWork unit(transaction);
        // Registered before the flag is set, so that a refused commit can reset it although the
        // unit was kept.
        transaction.whenUndone([&] { isSaved = false; });
        isSaved = addBlock("01") && unit.keep();
        return transaction.commit();
    };
    {
        const FullDisk full;
        EXPECT_FALSE(save());
    }
    EXPECT_FALSE(isSaved);
    EXPECT_EQ(blocks(transaction), "");
    // Adding 01 again works only because the failed try left no row behind; otherwise the key
    // would be repeated.
    EXPECT_TRUE(save());
    EXPECT_TRUE(isSaved);
    EXPECT_EQ(storedBlocks(), "01");
}

TEST_F(Unit, IsUndoneWhenItsCommitIsRefused) {
    ASSERT_TRUE(transaction.execute("pragma foreign_keys = on"));
    // A deferred reference is checked at the commit: the insert succeeds and unit.commit() meets
    // the refusal.
    ASSERT_TRUE(transaction.execute("create table school (code integer unique, parent integer references "
                                    "school(code) deferrable initially deferred)"));
    bool isSaved = false;
    const auto save = [&](const char* block, int parent) {
        UnitOfWork unit(transaction);
        isSaved = true;
        transaction.whenUndone([&] { isSaved = false; });
        return addBlock(block) && transaction.execute("insert into school values (1, ?)", {parent}) &&
               unit.commit();
    };
    ASSERT_TRUE(addBlock("01"));
    EXPECT_FALSE(save("02", 9)) << "there is no such parent";
    EXPECT_FALSE(isSaved);
    // The row has code 1 and parent 1, so it refers to itself and the commit passes.
    EXPECT_TRUE(save("03", 1));
    EXPECT_TRUE(isSaved);
    EXPECT_EQ(storedBlocks(), "01 03") << "work from before the unit stays";
}

TEST_F(Unit, UndoesOnlyWhatFollowsACommitInside) {
    // The empty string stands for commit(); the other statement changes the schema and thereby
    // commits by itself.
    for (const char* commit : {"", "create table more (code)"}) {
        ASSERT_TRUE(transaction.execute("delete from block"));
        UnitOfWork outer(transaction);
        UnitOfWork inner(transaction);
        ASSERT_TRUE(addBlock("01"));
        EXPECT_TRUE(*commit ? transaction.execute(commit) : transaction.commit());
        ASSERT_TRUE(addBlock("02"));
        // Goes back only as far as the commit: 01 stays and 02 goes.
        inner.undo();
        ASSERT_TRUE(addBlock("03"));
        EXPECT_TRUE(outer.keep());
        EXPECT_EQ(blocks(transaction), "01 03");
    }
}

// Skipped in a normal run because of its prefix. The next test starts it by name in a second
// process, on the same folder.
TEST_F(Unit, DISABLED_OtherProgramWrites) {
    useFolder(folderOfOtherProcess());
    Transaction other;
    login(other);
    ASSERT_TRUE(other.execute("insert into block values ('2009', '09', 'Other', 1)"));
    ASSERT_TRUE(other.commit());
}

TEST_F(Unit, LeavesTheDatabaseToOtherProgramsWhenUndone) {
    {
        UnitOfWork outer(transaction);
        UnitOfWork inner(transaction);
        ASSERT_TRUE(addBlock("01"));
        inner.undo();
    }
    // A refused insert must not leave a write transaction open either: SQLite admits one writer at
    // a time, and the other process writes next.
    ASSERT_FALSE(transaction.execute("insert into block values ('2009', '01', null, 1)"));
    EXPECT_TRUE(OtherProcess("Unit.DISABLED_OtherProgramWrites", folder.path()).succeeds());
    EXPECT_EQ(blocks(transaction), "09");
}

// raise(rollback) makes SQLite drop the whole transaction and not just the failed insert, so one
// row with the code xx loses all work since the last commit.
static const char* const fullDisk = "create trigger full before insert on block when new.code = 'xx' "
                                    "begin select raise(rollback, 'disk error'); end";

TEST_F(Unit, CantBeKeptAfterTheDatabaseGaveUpItsWork) {
    ASSERT_TRUE(transaction.execute(fullDisk));
    ASSERT_TRUE(addBlock("01"));
    {
        UnitOfWork unit(transaction);
        ASSERT_TRUE(addBlock("02"));
        EXPECT_FALSE(addBlock("xx"));
        EXPECT_TRUE(transaction.SQLErrText.contains("undone"));
        ASSERT_TRUE(addBlock("03"));
        // 03 was added without trouble, but 02 is lost, so the unit is no longer whole.
        EXPECT_FALSE(unit.keep());
    }
    // Row 01 from before the unit is lost too. The first commit reports that, the second succeeds
    // again.
    EXPECT_FALSE(transaction.commit());
    EXPECT_TRUE(transaction.commit());
}

TEST_F(Unit, CanBeTriedAgainAfterTheDatabaseGaveItUp) {
    ASSERT_TRUE(transaction.execute(fullDisk));
    // In the first pass only the inner unit loses work, so 03 can be kept and stored. In the
    // second, 01 of the outer unit is lost as well: keep() fails, and the commit doesn't store 04.
    for (const bool nested : {false, true}) {
        UnitOfWork outer(transaction);
        ASSERT_TRUE(!nested || addBlock("01"));
        UnitOfWork unit(transaction);
        ASSERT_TRUE(addBlock("02"));
        ASSERT_FALSE(addBlock("xx"));
        unit.undo();
        ASSERT_TRUE(addBlock(nested ? "04" : "03"));
        EXPECT_EQ(outer.keep(), !nested) << "the outer unit's own work was lost with it";
        EXPECT_TRUE(transaction.commit());
        EXPECT_EQ(storedBlocks(), "03");
    }
}

TEST_F(Unit, CanHoldChangesOfTheSchema) {
    ASSERT_TRUE(addBlock("01"));
    {
        UnitOfWork unit(transaction);
        ASSERT_TRUE(unit.holdSchema());
        // 01 is stored although the test has not committed: holdSchema() commits earlier work, and
        // from there on schema changes wait for the unit.
        EXPECT_EQ(storedBlocks(), "01");
        ASSERT_TRUE(transaction.execute("create table other as select * from block"));
        ASSERT_TRUE(transaction.execute("drop table block"));
        ASSERT_TRUE(transaction.execute("alter table other rename to block"));
        ASSERT_TRUE(transaction.execute("create public synonym b for block"));
        ASSERT_TRUE(addBlock("02"));
        EXPECT_EQ(storedBlocks(), "01");
    }
    // Leaving without keep() brings back the dropped table with its row.
    EXPECT_EQ(blocks(transaction), "01");
    ASSERT_TRUE(addBlock("03"));
    ASSERT_TRUE(transaction.execute("create table other (code text)"));
    EXPECT_EQ(storedBlocks(), "01 03") << "without a unit that holds it, it commits again";
}
