/*
 * Checks what statements do through a Transaction: when work becomes permanent, what a failure
 * undoes, which errors are reported, and which SQL functions the queries can use. Most tests add
 * blocks, run a statement and compare blocks(), which sees pending rows, with storedBlocks(),
 * which sees committed ones. Transactions with the same login share one connection and its pending
 * work, but each keeps its own result fields. The later tests disturb the database from outside,
 * with a page limit, a second process that holds the write lock, or another file in its place.
 */
#include "tests/platform/db/district.h"
#include "tests/platform/db/otherprocess.h"

#include <cstdio>
#include <QThread>

using Statements = District;

TEST_F(Statements, ShareOnePendingTransactionButNotTheirResult) {
    Transaction other;
    login(other);
    ASSERT_TRUE(addBlock("01"));
    EXPECT_EQ(blocks(other), "01");
    // The failure shows in the transaction that ran the statement and leaves the fields of the
    // other alone.
    EXPECT_FALSE(other.execute("insert into nowhere values (1)"));
    EXPECT_NE(other.SQLCode, 0);
    EXPECT_EQ(transaction.SQLCode, 0);

    EXPECT_EQ(storedBlocks(), "");
    // Commits the row that was added through the other transaction.
    EXPECT_TRUE(other.commit());
    EXPECT_EQ(other.SQLCode, 0);
    EXPECT_EQ(storedBlocks(), "01");
}

TEST_F(Statements, ThatFailAreUndoneAlone) {
    ASSERT_TRUE(addBlock("01"));
    // In the update below "Block!" fits with 6 characters, while "Block123456" has 11 and is
    // refused.
    ASSERT_TRUE(addBlock("02"));
    // The second row is refused after the first was changed.
    EXPECT_FALSE(transaction.execute(
        "update block set name = name || case code when '01' then '!' else '123456' end"));
    // Row 03 alone would be accepted, but 01 repeats a key, so neither is inserted.
    EXPECT_FALSE(
        transaction.execute("insert into block values ('2009', '03', 'x', 1), ('2009', '01', 'x', 1)"));
    QString names;
    ASSERT_TRUE(transaction.selectInto("select group_concat(name) from block", {}, names));
    EXPECT_EQ(names, "Block,Block");
    // The failures took back only themselves: both rows from before are still pending and can be
    // committed.
    ASSERT_TRUE(transaction.commit());
    EXPECT_EQ(storedBlocks(), "01 02");
}

TEST_F(Statements, ThatChangeTheSchemaCommitBeforeAndAfter) {
    ASSERT_TRUE(addBlock("01"));
    // Recognized in spite of the leading blanks and the mixed letter case. The pending row 01 is
    // committed along with it.
    ASSERT_TRUE(transaction.execute("  Create Table more as select code from block"));
    EXPECT_EQ(storedBlocks(), "01");
    ASSERT_TRUE(addBlock("02"));
    EXPECT_FALSE(transaction.execute("create table more (code)"));
    EXPECT_EQ(transaction.error, SqlError::ExistsAlready);
    // Row 02 was pending until here.
    ASSERT_TRUE(transaction.execute("drop table more"));
    EXPECT_EQ(storedBlocks(), "01 02");
}

TEST_F(Statements, CountTheirRows) {
    ASSERT_TRUE(addBlock("01"));
    ASSERT_TRUE(addBlock("02"));
    ASSERT_TRUE(transaction.execute("update block set schools = 2"));
    EXPECT_EQ(transaction.SQLNRows, 2);
    ASSERT_TRUE(transaction.execute("update block set schools = 2 where code = 'x'"));
    // An update that finds no row is a success with a count of 0, unlike selectInto(), which gives
    // 100.
    EXPECT_EQ(transaction.SQLNRows, 0);
    EXPECT_EQ(transaction.SQLCode, 0);
}

TEST_F(Statements, SingleRowNeedsExactlyOne) {
    // Recognizable values, to show that a failing selectInto() changes none of its targets.
    QString code = "before";
    int schools = 7;
    EXPECT_FALSE(transaction.selectInto("select code, schools from block", {}, code, schools));
    EXPECT_EQ(transaction.SQLCode, 100);
    ASSERT_TRUE(addBlock("01"));
    ASSERT_TRUE(addBlock("02"));
    // Two rows are as wrong as none.
    EXPECT_FALSE(transaction.selectInto("select code, schools from block", {}, code, schools));
    // One column for two targets is refused before the first target is filled.
    EXPECT_FALSE(transaction.selectInto("select code from block where code = '01'", {}, code, schools));
    EXPECT_EQ(code, "before");
    EXPECT_EQ(schools, 7);

    Value highest = 1;
    // An aggregate without GROUP BY gives one row even if nothing matches, so this succeeds and
    // stores the null.
    EXPECT_TRUE(transaction.selectInto("select max(code) from block where code > '5'", {}, highest));
    EXPECT_TRUE(highest.isNull());
    EXPECT_TRUE(
        transaction.selectInto("select code, schools from block where code = ?", {"02"}, code, schools));
    EXPECT_EQ(code, "02");
    EXPECT_EQ(schools, 1);
}

TEST_F(Statements, CursorKeepsItsRowsWhateverHappensToTheTable) {
    ASSERT_TRUE(addBlock("01"));
    ASSERT_TRUE(addBlock("02"));
    Cursor cursor(transaction, "select code from block order by code");
    // The rows have to be read here: the loop adds "01x" and "02x", which a cursor still reading
    // the table could meet.
    ASSERT_TRUE(cursor.open());
    QString code;
    int count = 0;
    while (cursor.fetch(code)) {
        ++count;
        EXPECT_TRUE(addBlock(code + "x"));
        Cursor inner(transaction, "select code from block");
        EXPECT_TRUE(inner.open());
        EXPECT_TRUE(transaction.commit());
        // The first round skips the drop, and the second does it with both cursors open. SQLite
        // refuses to drop a table that a statement is still reading.
        EXPECT_TRUE(count < 2 || transaction.execute("drop table block"));
    }
    EXPECT_EQ(count, 2);
    // The fetch that found no more rows left the last code in place.
    EXPECT_EQ(code, "02");
    EXPECT_EQ(transaction.SQLCode, 100);
    EXPECT_TRUE(cursor.close());
    // Closing replaces the 100 of the last fetch by success.
    EXPECT_EQ(transaction.SQLCode, 0);
    EXPECT_FALSE(cursor.fetch(code));
}

TEST_F(Statements, SeeColumnsThatWereAddedMeanwhile) {
    ASSERT_TRUE(addBlock("01"));
    ResultTable rows;
    ASSERT_TRUE(transaction.read("select * from block", {}, rows));
    Transaction file;
    // A connection of its own, so the one of the fixture isn't told of the change.
    ASSERT_TRUE(file.connectFile(databaseFile("census")));
    ASSERT_TRUE(file.execute("alter table block add column head text default 'x'"));
    // The same text as before: a statement kept from the first reading must be prepared again, or
    // it would still have four columns.
    ASSERT_TRUE(transaction.read("select * from block", {}, rows));
    EXPECT_EQ(rows.columns.size(), 5);
    EXPECT_EQ(rows.at(0, 4), "x");
}

TEST_F(Statements, NeedTheirValuesAndOnlyOneStatement) {
    // SQLite would take a missing value as null, so the count has to be compared.
    EXPECT_FALSE(transaction.execute("insert into block values (?, ?, ?, 1)", {"2009", "01"}));
    // Refused as a whole: the table must still be there for the next line.
    EXPECT_FALSE(transaction.execute("delete from block; drop table block"));
    EXPECT_TRUE(transaction.execute("delete from block; "));
    // Would undo the pending work of all transactions on this connection behind their backs.
    EXPECT_FALSE(transaction.execute("rollback"));
    EXPECT_FALSE(transaction.execute(""));
}

TEST_F(Statements, MeanWhatTheOfficesQueriesRelyOn) {
    // The rules differ from plain SQLite in places. A division of integers keeps its fraction, but
    // slashes in quotes and comments are left alone. A bound empty text is null, and so are the
    // results of trim and substr that have no letters left. substr takes position 0 as 1.
    // months_between gives whole months for equal days or two month ends; otherwise a day counts
    // 1/31, so 17 March less 1 March is 16/31.
    const struct {
        const char* expression;
        Value result;
        Values values = {};
    } cases[] = {
        {"7 / 2", 3.5},
        {"(6/3) || '/' || \"a/b\" /* 1/2 */ from (select 'x' as \"a/b\") -- 1/2", "2.0/x"},
        {"1 / 0", {}},
        {"? is null", 1, {""}},
        {"'a' like 'A%'", 0},
        {"1 like nvl(?, '%')", 1, {Value()}},
        {"10 like nvl(?, '%')", 0, {1}},
        {"nvl(null, 5)", 5},
        {"upper('straße é')", "STRASSE É"},
        {"lower('ÀB')", "àb"},
        {"upper(null)", {}},
        {"trim('  a b\t ')", "a b\t"},
        {"ltrim('  a ')", "a "},
        {"rtrim('  a ')", "  a"},
        {"trim('   ') is null", 1},
        {"length(rtrim('é '))", 1},
        {"substr('0123456', 3)", "23456"},
        {"substr('0123456', 0, 2)", "01"},
        {"substr('éèà', 2, 1)", "è"},
        {"substr('0123456', -2)", "56"},
        {"substr('01', -3) is null", 1},
        {"substr('01', 3) is null", 1},
        {"substr(2009, 3, 2)", "09"},
        {"months_between('2009-03-31', '2009-02-28')", 1},
        {"months_between('2009-03-05', '2010-03-05')", -12},
        {"months_between('2009-03-17', '2009-03-01 10:00') * 31", 16},
        {"months_between('2009-02-30', '2009-01-01')", {}},
        {"to_number(' 07 ')", 7},
        {"to_number('2.5')", 2.5},
        {"to_number(null)", {}},
    };
    for (const auto& test : cases) {
        // Something no case expects, so a null result can't pass just because nothing was stored.
        Value result = "none";
        EXPECT_TRUE(transaction.selectInto(QString("select ") + test.expression, test.values, result))
            << transaction.SQLErrText.toStdString();
        EXPECT_EQ(result, test.result) << test.expression;
    }
    Value number = "unchanged";
    // A text that isn't a number makes the statement fail, where a division by zero gives null.
    EXPECT_FALSE(transaction.selectInto("select to_number('Hindi')", {}, number));
    EXPECT_EQ(transaction.error, SqlError::DoesNotFit);
    EXPECT_EQ(number, "unchanged");
}

TEST_F(Statements, SynonymsAreRememberedOnce) {
    // The order matters, as each step relies on the one before. The second creates a synonym for
    // its own name, though no such table exists. The third and fourth find it in other letters.
    const struct {
        const char* statement;
        SqlError error;
    } steps[] = {
        {"Drop Public Synonym Vemu2k_Block", SqlError::NoSuchObject},
        {"Create Public Synonym Vemu2k_Block For Vemu2k_Block", SqlError::None},
        {"create public synonym VEMU2K_BLOCK for block", SqlError::ExistsAlready},
        {"Drop Public Synonym VEMU2K_BLOCK", SqlError::None},
        {"Drop Public Synonym VEMU2K_BLOCK", SqlError::NoSuchObject},
    };
    for (const auto& step : steps) {
        transaction.execute(step.statement);
        EXPECT_EQ(transaction.error, step.error) << step.statement << transaction.SQLErrText.toStdString();
        EXPECT_EQ(transaction.SQLCode == 0, step.error == SqlError::None);
    }
}

TEST_F(Statements, RefusalsFitAnErrorBox) {
    // The third case needs this row to repeat its key.
    ASSERT_TRUE(addBlock("01"));
    // Strict, because an ordinary SQLite integer column would store '9x' as a text.
    ASSERT_TRUE(transaction.execute("create table typed (amount integer) strict"));
    // For the check, the column is the one in parentheses in its name; for a missing value it is
    // the one from the table. A repeated key reports only its last column, but the text names them
    // all.
    const struct {
        const char* statement;
        SqlError error;
        QString column, text;
    } cases[] = {
        {"insert into block values ('2009', '02', 'much too long', 1)", SqlError::DoesNotFit, "NAME",
         "Block name must have at most 8 characters."},
        {"insert into block values ('2009', '02', null, 1)", SqlError::MissingValue, "name",
         "Block name is missing."},
        {"insert into block values ('2009', '01', 'Again', 1)", SqlError::RepeatedKey, "code",
         "There is already a row with this year and code."},
        {"insert into typed values ('9x')", SqlError::DoesNotFit, "amount", "The value doesn't fit amount."},
        {"select * from nowhere", SqlError::NoSuchObject, "", "no such table: nowhere"},
        {"select head from block", SqlError::NoSuchObject, "", "no such column: head"},
        {"drop index nowhere", SqlError::NoSuchObject, "", "no such index: nowhere"},
        {"create view block as select 1", SqlError::ExistsAlready, "", "table block already exists"},
        {"alter table block add column NAME", SqlError::ExistsAlready, "", "duplicate column name: NAME"},
    };
    for (const auto& test : cases) {
        EXPECT_FALSE(transaction.execute(test.statement));
        EXPECT_EQ(transaction.error, test.error) << test.statement;
        EXPECT_EQ(transaction.errorColumn, test.column);
        EXPECT_EQ(transaction.SQLErrText, test.text);
    }
    EXPECT_TRUE(transaction.commit());
    // A success clears the column and the text of the last refusal.
    EXPECT_EQ(transaction.errorColumn + transaction.SQLErrText, "");
}

TEST_F(Statements, OnAFullDiskNeverLoseEarlierWorkInSilence) {
    ASSERT_TRUE(addBlock("saved"));
    ASSERT_TRUE(transaction.commit());
    // Makes the database full after 20 pages, without filling the disk.
    ASSERT_TRUE(transaction.execute("pragma max_page_count = 20"));
    // Adds blocks until one is refused; the checks below are about that refusal.
    for (int i = 0; addBlock(QString::number(i)); ++i) continue;
    EXPECT_EQ(transaction.error, SqlError::DiskFull);
    // The text has to say that more is lost than the refused row: the ones added before it in the
    // loop are gone too.
    EXPECT_TRUE(transaction.SQLErrText.contains("undone"));
    EXPECT_TRUE(addBlock("later"));
    // The row "later" was accepted, but a commit that succeeded now would let the caller believe
    // that the lost rows were saved. It fails once and takes "later" with it.
    EXPECT_FALSE(transaction.commit());
    EXPECT_EQ(blocks(transaction), "saved");
    // After the failure has been reported, work can go on as usual.
    EXPECT_TRUE(transaction.commit());
}

TEST_F(Statements, DISABLED_OtherProgramIsWriting) {
    // Leaves the folder that this process's own fixture has set up and goes to that of the parent.
    useFolder(folderOfOtherProcess());
    Transaction other;
    login(other);
    // Takes the write lock and is never committed, so the lock is held until the process is
    // killed.
    ASSERT_TRUE(other.execute("delete from block"));
    // Printed after the delete, so the parent knows that the lock is taken.
    std::puts("writing");
    std::fflush(stdout);
    QThread::sleep(60);
}

TEST_F(Statements, AreRefusedWhileAnotherProgramWrites) {
    ASSERT_TRUE(addBlock("01"));
    // Gives up the write lock of this side; otherwise the other process couldn't start to write.
    ASSERT_TRUE(transaction.commit());
    OtherProcess writer("Statements.DISABLED_OtherProgramIsWriting", folder.path());
    ASSERT_TRUE(writer.says("writing"));
    // In milliseconds: the refusal below comes quickly instead of after a longer wait.
    ASSERT_TRUE(transaction.execute("pragma busy_timeout = 10"));
    EXPECT_FALSE(addBlock("02"));
    EXPECT_EQ(transaction.error, SqlError::Locked);
    EXPECT_EQ(blocks(transaction), "01") << "reading goes on";
    // The lock goes with the process, and so does its uncommitted deletion.
    writer.stop();
    EXPECT_TRUE(addBlock("02"));
}

TEST_F(Statements, AreRefusedOnceAnotherFileStandsInPlaceOfTheDatabase) {
    ASSERT_TRUE(addBlock("01"));
    // The copy below takes the main file without its log, so the connection is closed first to
    // have row 01 in the file itself.
    ASSERT_TRUE(transaction.disconnect());
    const QString file = databaseFile("census"), yesterday = folder.filePath("yesterday");
    ASSERT_TRUE(QFile::copy(file, yesterday));
    login(transaction);
    ASSERT_TRUE(addBlock("02"));
    ASSERT_TRUE(transaction.commit());

    // The open connection follows the renamed file and not the name, so it now stands on "today"
    // while new logins get "yesterday".
    ASSERT_TRUE(QFile::rename(file, folder.filePath("today")) && QFile::rename(yesterday, file));
    // If this were accepted, the row would go into a file that nobody logs in to any more.
    EXPECT_FALSE(addBlock("03"));
    EXPECT_TRUE(transaction.SQLErrText.contains("replaced")) << transaction.SQLErrText.toStdString();
    EXPECT_TRUE(transaction.disconnect());

    login(transaction);
    // The login goes by name and finds the older state, without 02.
    EXPECT_EQ(blocks(transaction), "01");
    Transaction today;
    EXPECT_TRUE(today.connectFile(folder.filePath("today")));
    // The file that was moved away has kept what was committed, and got nothing of 03.
    EXPECT_EQ(blocks(today), "01 02");
}

TEST_F(Statements, ExchangeFileIsAConnectionOfItsOwn) {
    const QString path = folder.filePath("exchange.dat");
    Transaction exchange;
    // A missing file is refused and not created, so a mistyped path leaves no empty database
    // behind.
    EXPECT_FALSE(exchange.connectFile(path));
    EXPECT_FALSE(QFile::exists(path));

    QFile file(path);
    // An empty file, on the other hand, is accepted as a database without tables.
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    file.close();
    ASSERT_TRUE(exchange.connectFile(path)) << exchange.SQLErrText.toStdString();
    EXPECT_TRUE(exchange.execute("create table block (code)"));
    EXPECT_TRUE(exchange.execute("insert into block values ('77')"));
    ASSERT_TRUE(addBlock("01"));
    // Both databases have a table block, and each connection sees its own.
    EXPECT_EQ(blocks(exchange), "77");
    EXPECT_TRUE(exchange.disconnect());
    // Disconnecting the exchange file committed nothing here: row 01 is still pending.
    EXPECT_EQ(storedBlocks(), "");

    // Opening for writing empties the file, so nothing of the former database is left in it.
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    file.write("a letter, not a database, and long enough to look like something else entirely");
    file.close();
    // SQLite may open such a file without complaint and notice only when it reads, so connecting
    // has to include a first read.
    EXPECT_FALSE(exchange.connectFile(path));
}
