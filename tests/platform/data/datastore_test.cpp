/*
 * Drives a DataStore against a database: retrieving, editing, sorting and filtering rows and
 * writing them back. The Rows fixture connects the store dw, whose subclass Told logs its
 * notifications, so that tests can compare both their content and their order. Most tests retrieve
 * first, change rows in memory, sometimes change the table behind the store's back with run(),
 * then call update() and read the table again with rows(). Rows and columns given by number count
 * from 1, and a row's number shifts when a row above it is deleted, so the order of the calls in a
 * test matters.
 */
#include "tests/platform/data/register.h"

namespace {

/// A DataStore that writes down what a control would be told.
class Told : public DataStore {
public:
    QStringList log;

protected:
    void currentRowChanged(int row) override { log << "row " + QString::number(row); }
    void retrieved(int rows) override { log << "retrieved " + QString::number(rows); }
    void updated(int inserted, int updated, int deleted) override {
        log << QStringLiteral("updated %1 %2 %3").arg(inserted).arg(updated).arg(deleted);
    }
    // Logs only the place of the fault; the answer depends on whether the transaction has an error
    // text.
    bool databaseError(const Transaction& transaction, const UpdateFault& fault) override {
        log << QStringLiteral("error %1 %2").arg(fault.row).arg(fault.column);
        return !transaction.SQLErrText.isEmpty();
    }
};

// Definition and transaction are both set here, so a test can start with retrieve(). A test that
// sets another definition has to retrieve again.
class Rows : public Register {
protected:
    Rows() {
        dw.setDefinition("DW_SCHOOL");
        dw.setTransaction(transaction);
    }
    Told dw;
};

// The results tell failure from nothing to do: update() returns 1 as there is nothing to write,
// retrieve() returns 0 rows, while insertRow() and deleteRow() return -1.
TEST_F(Rows, WithoutADefinitionEverythingIsHarmless) {
    DataStore none;
    none.setTransaction(transaction);
    EXPECT_FALSE(none.setDefinition("dw_nowhere"));
    EXPECT_EQ(none.retrieve({1}), 0);
    EXPECT_EQ(none.update(), 1);
    EXPECT_EQ(none.insertRow(), -1);
    EXPECT_EQ(none.deleteRow(), -1);
    EXPECT_FALSE(none.setItem(1, "schcode", "x"));
    EXPECT_TRUE(none.item(-1, "schcode").isNull());
    EXPECT_TRUE(none.item(1, 99).isNull());
    EXPECT_EQ(none.rowState(1), RowState::None);
    EXPECT_EQ(none.setTabOrder("schcode", 0), -1);
    none.filter({});
    none.sort({{"schcode"}});
    EXPECT_EQ(none.child("schcode").rowCount(), 0);
}

TEST_F(Rows, RetrieveTakesArgumentsByPlace) {
    // The surplus argument is ignored. The first one, 10, leaves North with 10 boys and South with
    // 20, but not East with 5.
    EXPECT_EQ(dw.retrieve({10, "surplus"}), 2);
    EXPECT_EQ(dw.log, QStringList({"row 1", "retrieved 2"}));
    EXPECT_EQ(dw.argument("LEAST"), Value(10));
    EXPECT_EQ(dw.text(2, "School_SchName"), "South");
    // A code stays a text: as a number it would lose its leading zero.
    EXPECT_EQ(dw.item(2, 1), Value("02"));
    EXPECT_TRUE(dw.item(2, 1).isText());
    EXPECT_EQ(dw.retrieve(), 3);

    dw.log.clear();
    run("alter table SCHOOL rename to ELSEWHERE");
    EXPECT_EQ(dw.retrieve(), -1);
    EXPECT_EQ(dw.rowCount(), 0);
    // The error is told first, then that no row is current, and the count last. The rows of the
    // former retrieve are gone, not kept as if they were still valid. No column is to blame, which
    // leaves a blank at the end of the first entry.
    EXPECT_EQ(dw.log, QStringList({"error 0 ", "row 0", "retrieved 0"}));
    EXPECT_NE(transaction.SQLCode, 0);
}

TEST_F(Rows, PartsAreRetrievedWithTheirPage) {
    const Definition names{.query = "select SCHNAME from SCHOOL where SCHCODE = :code",
                           .arguments = {"code"},
                           .columns = {{.name = "schname"}}};
    // The copies are taken before the parts are added, so neither the parts nor the broken one
    // have parts themselves.
    Definition page = names, broken = names;
    page.parts = {names, names};
    Told form;
    form.setDefinition(page);
    form.setTransaction(transaction);
    EXPECT_EQ(form.retrieve({"02"}), 1);
    // The parts get the argument of the page: "02" finds South there too.
    EXPECT_EQ(form.parts()[1]->item(1, "schname"), Value("South"));

    broken.query = "select SCHNAME from NOWHERE";
    page.parts.push_back(broken);
    form.setDefinition(page);
    EXPECT_EQ(form.retrieve({"02"}), -1);
    EXPECT_TRUE(form.updateFault().text.contains("NOWHERE")) << form.updateFault().text.toStdString();
    // The first part could be read, but is emptied again because the third one failed.
    EXPECT_EQ(form.parts()[0]->rowCount(), 0) << "nobody prints half a page";
}

TEST_F(Rows, ArgumentsInTextsAndCommentsAreNone) {
    // Only :a, :ab and :AB outside quotes and comments are arguments. :ab must not be taken for :a
    // followed by a b, and :AB means the same as :ab.
    Definition d{.query = "select ':no', \"SCHCODE\", :a || :ab -- :a\n from SCHOOL where SCHNAME = :AB",
                 .arguments = {"a", "ab"},
                 .columns = {{.name = "x"}, {.name = "y"}, {.name = "z"}}};
    dw.setDefinition(d);
    EXPECT_EQ(dw.retrieve({"1", "East"}), 1);
    // x is the quoted text ":no", y the code "03" of East, and z joins "1" and "East"; together
    // they give ":no031East".
    EXPECT_EQ(dw.text(1, "x") + dw.text(1, "y") + dw.text(1, "z"), ":no031East");
    // An argument that the definition doesn't name makes retrieve() fail instead of being read as
    // null.
    d.query = "select 1, 2, :other";
    dw.setDefinition(d);
    EXPECT_EQ(dw.retrieve({"1", "East"}), -1);
    d.query = "select 1, 2";
    dw.setDefinition(d);
    EXPECT_EQ(dw.retrieve({"1", "East"}), -1) << "a query with other columns than the definition";
}

TEST_F(Rows, CurrentRowFollowsDeletions) {
    dw.retrieve();
    // A number beyond the end is cut down to the last row, 3.
    dw.setCurrentRow(999);
    EXPECT_EQ(dw.currentRow(), 3);
    dw.log.clear();
    dw.deleteRow(1);
    // East was current as row 3 and still is, but as row 2 now that a row above it is gone.
    EXPECT_EQ(dw.currentRow(), 2);
    EXPECT_EQ(dw.text(2, "schcode"), "03");
    // Without a number the current row is deleted. The one above becomes current, and 0 means that
    // none is left.
    dw.deleteRow();
    dw.deleteRow();
    EXPECT_EQ(dw.log, QStringList({"row 2", "row 1", "row 0"}));
    EXPECT_EQ(dw.insertRow(), 1);
    EXPECT_EQ(dw.currentRow(), 1);
}

TEST_F(Rows, OnlyChangedColumnsAreWritten) {
    dw.retrieve();
    // The blanks around the number are dropped, so the table gets 11.
    dw.setItem(1, "boys", " 11 ");
    EXPECT_EQ(dw.rowState(1), RowState::Changed);
    // Another window writes the same row meanwhile, and deletes a row that is deleted here as well.
    run("update SCHOOL set GIRLS = 99 where SCHCODE = '01'");
    run("delete from SCHOOL where SCHCODE = '03'");
    // A row that is gone already counts as deleted, so this is no failure and the log below says
    // one deletion.
    dw.deleteRow(3);
    EXPECT_EQ(dw.update(), 1);
    EXPECT_EQ(dw.log.last(), "updated 0 1 1");
    // GIRLS keeps the 99 of the other window because only BOYS was changed here.
    EXPECT_EQ(rows("select SCHCODE, BOYS, GIRLS from SCHOOL"), "01,11,99;02,20,21");
    EXPECT_EQ(dw.rowState(1), RowState::Unchanged);
    EXPECT_FALSE(dw.hasChanges());
}

TEST_F(Rows, ScriptsCanWriteAValueThatTheRowHasAlready) {
    dw.retrieve();
    run("update SCHOOL set BOYS = 77 where SCHCODE = '01'");
    // The store still holds 10, so a comparison with the old value would find nothing to write.
    // setItem() marks the column as changed all the same, and the 77 is replaced.
    dw.setItem(1, "boys", 10);
    EXPECT_EQ(dw.update(), 1);
    EXPECT_EQ(rows("select BOYS from SCHOOL where SCHCODE = '01'"), "10");
}

TEST_F(Rows, KeysCanBeEdited) {
    dw.retrieve();
    // Every row takes the code that the next one still has: update() has to find an order that works.
    dw.setItem(1, "schcode", "02");
    dw.setItem(2, "schcode", "03");
    dw.setItem(3, "schcode", "04");
    // Set twice before saving: the row must still be looked up by "03", the key it was read with,
    // and not by "04".
    dw.setItem(3, "schcode", "05");
    // Writing from the top would give two rows the code 02. It works from the other end: 03 to 05,
    // then 02 to 03, then 01 to 02.
    EXPECT_EQ(dw.update(), 1) << transaction.SQLErrText.toStdString();
    EXPECT_EQ(rows("select SCHCODE, SCHNAME from SCHOOL"), "02,North;03,South;05,East");
    dw.setItem(3, "boys", 6);
    // Frees the code 02, which the new row takes below, so the deletion has to be written before
    // the insertion. East, changed just before, moves up from row 3 to row 2 and keeps its change.
    dw.deleteRow(1);
    const int row = dw.insertRow();
    dw.setItem(row, "schcode", "02");
    dw.setItem(row, "school_schname", "West");
    EXPECT_EQ(dw.update(), 1) << transaction.SQLErrText.toStdString();
    EXPECT_EQ(rows("select SCHCODE, SCHNAME, BOYS from SCHOOL order by 1"),
              "02,West,0;03,South,20;05,East,6");
}

TEST_F(Rows, AllOrNothing) {
    run("create table BEFORE (A)");
    run("insert into BEFORE values (1)"); // pending work of another window
    dw.retrieve();
    dw.deleteRow(1);
    // Row 1 is South now that North is deleted, row 2 is East, and the inserted row becomes 3.
    dw.setItem(1, "school_schname", "Southern");
    dw.setItem(2, "boys", 1000);
    dw.insertRow();
    dw.setItem(3, "schcode", "04");
    dw.log.clear();
    EXPECT_EQ(dw.update(), -1);
    // The failure is told once, and no "updated" follows it.
    EXPECT_EQ(dw.log, QStringList({"error 2 boys"}));
    EXPECT_EQ(dw.updateFault().row, 2);
    EXPECT_EQ(dw.updateFault().column, "boys");
    EXPECT_EQ(rows("select SCHCODE, SCHNAME, BOYS from SCHOOL"), "01,North,10;02,South,20;03,East,5");
    // Only the work of this update() is taken back. A rollback of the whole transaction would lose
    // this row too.
    EXPECT_EQ(rows("select A from BEFORE"), "1");
    // The states survive the failure, so a later update() still knows what to write.
    EXPECT_EQ(dw.rowState(1), RowState::Changed);
    EXPECT_EQ(dw.rowState(3), RowState::NewChanged);

    // The clerk corrects the refused rows one after the other and saves each time.
    dw.setItem(2, "boys", 999);
    // Row 2 passes with 999, so the next fault comes to light: row 3 has no name. One call reports
    // one fault.
    EXPECT_EQ(dw.update(), -1);
    EXPECT_EQ(dw.updateFault().row, 3);
    EXPECT_EQ(dw.updateFault().column, "school_schname");
    dw.setItem(3, "school_schname", "West");
    EXPECT_EQ(dw.update(), 1);
    // The deletion of 01 was kept through both failures and is written together with the rest.
    EXPECT_EQ(rows("select SCHCODE, SCHNAME, BOYS from SCHOOL"), "02,Southern,20;03,East,999;04,West,0");
}

TEST_F(Rows, WhatTheWindowUndoesIsWrittenAgain) {
    dw.retrieve();
    dw.setItem(1, "schcode", "11");
    dw.setItem(2, "boys", 1);
    dw.deleteRow(3);
    dw.insertRow();
    dw.setItem(3, "schcode", "04");
    dw.setItem(3, "school_schname", "West");
    {
        // This work ends with the block without having been completed, so the database goes back
        // to its state before update().
        UnitOfWork work(transaction);
        EXPECT_EQ(dw.update(), 1);
        // Changes made after the successful update() must survive as well. They join those that
        // are marked as unwritten again.
        dw.setItem(1, "girls", 2);
        dw.deleteRow(2);
        EXPECT_FALSE(transaction.execute("the second step of the window fails"));
    }
    EXPECT_EQ(rows("select SCHCODE, BOYS from SCHOOL"), "01,10;02,20;03,5");
    EXPECT_TRUE(dw.hasChanges());
    EXPECT_EQ(dw.update(), 1) << transaction.SQLErrText.toStdString();
    // The result holds both steps: 01 became 11 and has 2 girls, 02 and 03 are deleted, and 04 is
    // new.
    EXPECT_EQ(rows("select SCHCODE, GIRLS, BOYS from SCHOOL order by 1"), "04,0,0;11,2,10");

    // Undone work finds its rows gone, or even their window: that must do no harm.
    UnitOfWork work(transaction);
    DataStore gone;
    gone.setDefinition("dw_school");
    gone.setTransaction(transaction);
    // The cast is needed because the loop's list takes only one type, and &dw is a Told pointer.
    for (DataStore* store : {static_cast<DataStore*>(&dw), &gone}) {
        store->retrieve();
        store->setItem(1, "boys", 7);
        EXPECT_EQ(store->update(), 1);
    }
    // One store has new rows and the other no definition when the work is undone, so neither has
    // the rows that were written. Marking rows by their number would wrongly leave dw with
    // changes.
    dw.retrieve();
    gone.setDefinition("");
    work.undo();
    EXPECT_FALSE(dw.hasChanges());
}

TEST_F(Rows, AVanishedRowIsAFailure) {
    dw.retrieve();
    dw.setItem(1, "boys", 1);
    dw.setItem(2, "boys", 2);
    run("delete from SCHOOL where SCHCODE = '02'");
    // No row is found for 02, which counts as a failure for a change, unlike for a deletion. Row 1
    // could be written but is taken back.
    EXPECT_EQ(dw.update(), -1);
    EXPECT_EQ(dw.updateFault().row, 2);
    EXPECT_EQ(rows("select BOYS from SCHOOL where SCHCODE = '01'"), "10");
    EXPECT_EQ(dw.update(), 1) << "the others don't wait for it for ever";
    EXPECT_EQ(rows("select BOYS from SCHOOL where SCHCODE = '01'"), "1");
}

/// The code of a deleted row is given to a new one: what was typed for the old one must not get there.
TEST_F(Rows, ACodeBelongsToWhomItWasReadFor) {
    // The changed definition gives two columns a look at the present state of the table: the name
    // must still be the one that was read, and a chosen cluster must still exist.
    Definition d = schoolList();
    d.columns[1].nameNow = "SCHNAME";
    d.columns[2].placeNow = "select 1 from CLUSTER where CL_CODE = ?1";
    dw.setDefinition(d);
    dw.retrieve();
    run("update SCHOOL set SCHNAME = case SCHCODE when '01' then 'North  ' else 'New ' || SCHCODE end");
    dw.setItem(1, "boys", 1); // the name differs only by blanks at its end
    dw.setItem(2, "boys", 2);
    EXPECT_EQ(dw.update(), -1);
    EXPECT_EQ(dw.updateFault().row, 2);
    EXPECT_TRUE(dw.updateFault().text.contains("\"South\" is \"New 02\" now"))
        << dw.updateFault().text.toStdString();
    EXPECT_EQ(rows("select BOYS from SCHOOL"), "10;20;5") << "all or nothing";
    // The refused row is brought up to date: it shows the new name, and the typed 2 gives way to
    // the stored 20. That lets the next update() pass without putting 2 boys into a school they
    // weren't typed for.
    EXPECT_EQ(dw.text(2, "school_schname"), "New 02");
    EXPECT_EQ(dw.text(2, "boys"), "20");
    EXPECT_EQ(dw.update(), 1);
    EXPECT_EQ(rows("select SCHNAME, BOYS from SCHOOL"), "North  ,1;New 02,20;New 03,5");

    // The first call refuses because row 3 was read as East and is New 03 now. The second one
    // finds the name refreshed and erases the row.
    EXPECT_FALSE(dw.eraseRow(3));
    EXPECT_TRUE(dw.eraseRow(3));
    run("delete from SCHOOL where SCHCODE = '02'");
    dw.deleteRow(2);
    EXPECT_EQ(dw.update(), 1) << "what is gone can be deleted";

    // A cluster that somebody has deleted may stay in a row that has it, but can't be chosen any more.
    run("delete from CLUSTER where CL_CODE = 'C1'");
    for (const char* stored : {"C1", ""}) {
        // An empty text stands for null here, so that a row can also give up its cluster.
        dw.setItem(1, "cl_code", *stored ? Value(stored) : Value());
        EXPECT_EQ(dw.update(), 1) << stored;
    }
    dw.setItem(1, "cl_code", "C1");
    EXPECT_EQ(dw.update(), -1);
    EXPECT_TRUE(dw.updateFault().text.contains("\"Riverside\" was deleted"));
}

TEST_F(Rows, AWindowWithoutAKeyWritesNothing) {
    Definition d = schoolList();
    // One key that is no column is enough to stop writing: with schcode alone the wrong rows might
    // be met. Changes and deletions are both refused, and the sum stays 10 + 20 + 5 = 35.
    d.keys = {"schcode", "misspelt"};
    dw.setDefinition(d);
    dw.retrieve();
    dw.setItem(1, "boys", 1);
    EXPECT_EQ(dw.update(), -1);
    dw.deleteRow(2);
    EXPECT_EQ(dw.update(), -1);
    EXPECT_EQ(rows("select sum(BOYS) from SCHOOL"), "35");
}

/// Types as a clerk does: a control calls check() and storeTyped() for him.
class Typing : public Told {
public:
    // check() turns the text into a value and returns an empty message if it accepts it. On a
    // message the assertion leaves the function, so nothing is stored. storeTyped() counts columns
    // from 1, columnIndex() from 0.
    void type(int row, const QString& column, const QString& text) {
        Value value;
        ASSERT_EQ(check(row, column, text, value), "");
        storeTyped(row, definition().columnIndex(column) + 1, value);
    }
};

TEST_F(Rows, EntryRowsWaitForTheUser) {
    Definition d = schoolList();
    d.columns[3].initial = "9";
    Typing list;
    list.setDefinition(d);
    list.setTransaction(transaction);
    list.retrieve();
    const int entry = list.insertEntryRow();
    // What a script sets doesn't count as input: the row stays New, and update() passes over it
    // although it would be refused for its missing name.
    list.setItem(entry, "cl_code", "C1"); // preset, and half filled: the name is missing
    EXPECT_EQ(list.rowState(entry), RowState::New);
    list.setItem(1, "boys", 1);
    EXPECT_EQ(list.update(), 1);
    EXPECT_EQ(list.log.last(), "updated 0 1 0");
    EXPECT_TRUE(list.isEntryRow(entry));

    list.type(entry, "school_schname", "Wset");
    list.type(entry, "schcat", "1");
    // The name is empty again, but the category still holds a typed 1, so the row counts as
    // changed until that is emptied too.
    list.type(entry, "school_schname", "");
    EXPECT_EQ(list.rowState(entry), RowState::NewChanged);
    list.type(entry, "schcat", "");
    EXPECT_TRUE(list.isEntryRow(entry)) << "typed by mistake and emptied again";
    EXPECT_EQ(list.update(), 1);
    // Puts back the initial category, which was emptied by hand above; the row stored below has
    // it.
    list.setItem(entry, "schcat", 9);

    list.type(entry, "schcode", "04");
    EXPECT_EQ(list.rowState(entry), RowState::NewChanged);
    EXPECT_FALSE(list.isEntryRow(entry));
    list.type(entry, "school_schname", "West");
    list.insertRow(); // a row with nothing but initial values isn't stored
    EXPECT_EQ(list.update(), 1);
    EXPECT_EQ(list.log.last(), "updated 1 0 0");
    // With the typed code and name go the preset cluster C1 and the category 9.
    EXPECT_EQ(rows("select * from SCHOOL where SCHCODE = '04'"), "04,West,C1,9,0,0,");
    EXPECT_EQ(list.rowState(5), RowState::New);
}

TEST_F(Rows, FilteredRowsKeepTheirChanges) {
    dw.retrieve();
    dw.setItem(1, "boys", 11);
    dw.setCurrentRow(2);
    dw.log.clear();
    // South, the current row 2, is the only one with more than 15 boys and becomes row 1. The
    // changed North is hidden but not forgotten.
    dw.filter([](const RowRef& row) { return row["boys"] > Value(15); });
    EXPECT_EQ(dw.rowCount(), 1);
    EXPECT_EQ(dw.log, QStringList({"row 1"})) << "the same school is current";
    dw.insertEntryRow();
    const int outside = dw.insertRow();
    dw.setItem(outside, "schcode", "04");
    dw.setItem(outside, "school_schname", "West");
    // Descending by code puts 04 before 02. The entry row takes no part in sorting and stays last.
    dw.sort({{"schcode", true}});
    EXPECT_EQ(dw.rowCount(), 3) << "a new row outside the filter stays";
    EXPECT_EQ(dw.text(1, "schcode"), "04");
    EXPECT_TRUE(dw.isEntryRow(3));
    EXPECT_EQ(dw.update(), 1);
    // North's 11 boys are written although the filter hides the row. The entry row isn't stored.
    EXPECT_EQ(rows("select SCHCODE, BOYS from SCHOOL where BOYS <> 20"), "01,11;03,5;04,0");
    // The filter outlives the retrieve: four schools are read and one is shown, until filter({})
    // brings back all four.
    EXPECT_EQ(dw.retrieve(), 1);
    dw.filter({});
    EXPECT_EQ(dw.rowCount(), 4);
}

TEST_F(Rows, ListColumnsSortAsTheyRead) {
    const auto order = [&](const std::vector<SortKey>& keys) {
        dw.sort(keys);
        return dw.text(1, "schcode") + dw.text(2, "schcode") + dw.text(3, "schcode");
    };
    dw.retrieve();
    // The names shown decide, not the codes, which would give C1, C2, C7. A code without a name is
    // sorted as itself.
    EXPECT_EQ(order({{"cl_code"}}), "030201") << "C7 (unknown), Hill, Riverside";
    // Compared as numbers; as texts 10 would come before 9.
    EXPECT_EQ(order({{"schcat"}}), "010203") << "1, 9, 10";
    EXPECT_EQ(order({{"girls"}}), "030102") << "null first";
    EXPECT_EQ(order({{"boys", true}}), "020103");
    // No keys bring back the order in which the rows were read.
    EXPECT_EQ(order({}), "010203");
}

TEST_F(Rows, GroupsStandTogetherWhateverTheOrder) {
    run("insert into SCHOOL (SCHCODE, SCHNAME, CL_CODE, BOYS) values ('04', 'West', 'C1', 3), ('05', 'New', "
        "'C2', 4)");
    Definition d = schoolList();
    d.groups = {{.columns = {"cl_code"}}};
    dw.setDefinition(d);
    dw.retrieve();
    const auto order = [&] {
        QString codes;
        // The last digit is enough to tell the five codes apart.
        for (int row = 1; row <= dw.rowCount(); row++) codes += dw.text(row, "schcode").last(1);
        return codes;
    };
    // C1 has the schools 1 and 4, C2 has 2 and 5, and C7 has 3.
    EXPECT_EQ(order(), "14253");
    dw.sort({{"boys"}});
    // School 4 with 3 boys comes before 1 with 10, and 5 with 4 before 2 with 20. Over the whole
    // list 3 with 5 boys would stand third, tearing the groups apart.
    EXPECT_EQ(order(), "41523") << "within the groups, which stay where they are";
    dw.sort({{"cl_code", true}, {"boys"}});
    EXPECT_EQ(order(), "41523");
    dw.sort({{"cl_code"}});
    // A key on the group's own column moves whole groups. Inside them the order of reading
    // returns, as boys is no longer a key: 2 before 5, 1 before 4.
    EXPECT_EQ(order(), "32514") << "C7, Hill, Riverside";
}

} // namespace
