/*
 * Checks how rows are copied from one table into another with a key, conditions and a limit of
 * errors. Each test runs twice: with a source that shares the connection of the destination, and
 * with a source in a file of its own. The fixture fills the table "older", copy() runs a single
 * RowCopy, and rows() shows what has arrived. Tests change a copy of the RowCopy "blocks" in one
 * point at a time, and rows that are turned away are gathered in "refused".
 */
#include "platform/db/pipeline.h"

#include "tests/platform/db/district.h"

/// Blocks of an older table come into the current one: in the same database, and in another file.
class PipelineTest : public District, public testing::WithParamInterface<bool> {
protected:
    PipelineTest() {
        if (GetParam()) {
            // The same login as the destination, and so the same connection and the same pending
            // transaction.
            login(source);
        } else {
            const QString file = folder.filePath("exchange");
            // connectFile() refuses a file that doesn't exist, so an empty one is made first.
            QFile(file).open(QFile::WriteOnly);
            EXPECT_TRUE(source.connectFile(file));
        }
        EXPECT_TRUE(source.execute("create table older (code text, name text, schools integer)"));
        EXPECT_TRUE(source.execute("insert into older values ('01', 'Amla', 5), ('02', 'Betul', 7)"));
        // row[1] is the code, because the query puts the year first.
        runner.refused = [this](const RowCopy&, const Values& row, const QString& why) {
            refused << row[1].text() + ": " + why;
        };
    }

    // The text "2009" becomes ?1 in the statements of the copy. A run that succeeds gives 1,
    // others one of the runner's error values.
    int copy(const RowCopy& copy, int mostErrors = 100) {
        return runner.run({{copy}, mostErrors}, source, transaction, {"2009"});
    }
    QString rows() {
        // A null in any of the three columns makes the joined text null, and group_concat leaves
        // it out. Such a row exists but isn't shown.
        QString found;
        transaction.selectInto("select group_concat(code || name || schools, ' ') from "
                               "(select * from block where year = '2009' order by code)",
                               {}, found);
        return found;
    }

    // The columns of the query go into those of the table by position.
    const RowCopy blocks{.query = "select ?1, code, name, schools from older",
                         .table = "block",
                         .columns = {"year", "code", "name", "schools"},
                         .key = {"year", "code"}};
    Transaction source;
    PipelineRunner runner;
    QStringList refused;
};
INSTANTIATE_TEST_SUITE_P(SameAndAnotherDatabase, PipelineTest, testing::Bool());

TEST_P(PipelineTest, TheKeyDecidesBetweenNewAndChangedRows) {
    ASSERT_TRUE(addBlock("02", "Old"));
    // Row 01 is new and 02 is there already, so one is inserted and the other loses its name
    // "Old".
    EXPECT_EQ(copy(blocks), 1);
    EXPECT_EQ(rows(), "01Amla5 02Betul7");
    EXPECT_EQ(runner.rowsWritten, 2);

    ASSERT_TRUE(source.execute("update older set schools = schools + 1"));
    RowCopy some = blocks;
    // An existing row is replaced only where this holds; "excluded" is SQLite's name for the
    // arriving row. 01 arrives with 6 and keeps its 5, while 02 arrives with 8 and is changed.
    some.replaced = "block.year = ?1 and excluded.schools > 7";
    EXPECT_EQ(copy(some), 1);
    EXPECT_EQ(rows(), "01Amla5 02Betul8");

    RowCopy added = blocks;
    // Without a key nothing is replaced: both rows repeat a primary key, which is too much for a
    // limit of 1.
    added.key.clear();
    EXPECT_EQ(copy(added, 1), PipelineRunner::TooManyErrors);
    EXPECT_EQ(rows(), "01Amla5 02Betul8");
}

TEST_P(PipelineTest, ARefusedRowKeepsNoOtherAway) {
    // "Much too long" has 13 characters where 8 are allowed. 04 comes after it and must still
    // arrive.
    ASSERT_TRUE(source.execute("insert into older values ('03', 'Much too long', 1), ('04', 'Multai', 2)"));
    EXPECT_EQ(copy(blocks), 1);
    EXPECT_EQ(rows(), "01Amla5 02Betul7 04Multai2");
    EXPECT_EQ(runner.rowsInError, 1);
    EXPECT_EQ(refused.join('\n'), "03: Block name must have at most 8 characters.");

    ASSERT_TRUE(transaction.execute("delete from block where code = '02'"));
    RowCopy owned = blocks;
    // A row is taken only if this query finds its code. 02 was just deleted and 03 never arrived,
    // so two rows are in error, but they don't count against the limit of 1.
    owned.owner = {"code", "select 1 from block where code = ?1"};
    EXPECT_EQ(copy(owned, 1), 1) << "any number of them";
    EXPECT_EQ(rows(), "01Amla5 04Multai2");
    EXPECT_EQ(runner.rowsInError, 2);
    EXPECT_TRUE(runner.fault.contains("Nobody has the code 02 here"));

    RowCopy known = blocks;
    // The arriving value takes the place of %1, and what the query finds is stored. Only 5 finds
    // something; 02 and 04 get null and so vanish from rows().
    known.known = {{"schools", "select 5 where %1 = 5"}};
    EXPECT_EQ(copy(known), 1);
    EXPECT_EQ(rows(), "01Amla5") << "the others have no number";

    // The year is emptied first, so plain inserts without a key don't meet their own older rows.
    EXPECT_EQ(copy({.query = blocks.query,
                    .table = "block",
                    .columns = blocks.columns,
                    .before = "delete from block where year = ?1"}),
              1);
    EXPECT_EQ(rows(), "01Amla5 02Betul7 04Multai2");
}

TEST_P(PipelineTest, ARunThatFailsChangesNothing) {
    ASSERT_TRUE(addBlock("09", "Own"));
    RowCopy copied = blocks;
    // Would delete row 09 if the failing runs were not undone; the last line finds it still there.
    copied.before = "delete from block";
    copied.query = "select ?1, code, name, schools from nowhere";
    EXPECT_EQ(copy(copied), PipelineRunner::NoTable);
    // One column where the table is to get four.
    copied.query = "select code from older";
    EXPECT_EQ(copy(copied), PipelineRunner::ColumnsDiffer);
    ASSERT_TRUE(transaction.commit());
    // What a trigger raises counts as a failure of the destination, not as one refused row. The
    // run ends, and row 01 doesn't stay either.
    ASSERT_TRUE(transaction.execute("create trigger closed before insert on block when new.code = '02' "
                                    "begin select raise(abort, 'the table is closed'); end"));
    EXPECT_EQ(copy(blocks), PipelineRunner::DestinationFailed);
    EXPECT_EQ(runner.fault, "the table is closed");
    EXPECT_EQ(rows(), "09Own1");
}
