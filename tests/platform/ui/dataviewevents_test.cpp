/*
 * Runs a data window on a real table and checks when its scripts are called, what they may do
 * meanwhile, and where typed text ends up. The fixture creates the database, connects, and
 * retrieves three rows; a test then hangs scripts on the list, moves with startAt, types, and
 * compares the log, the values in the list and those in the table. Retrieving and moving finish
 * their work only once events are handled, so settle stands between them and checks that depend on
 * the drawn rows.
 */
#include "platform/db/database.h"
#include "tests/platform/ui/schoollist.h"

#include <QApplication>

// The order by code ties row numbers to codes: row 2 is "02" until something is sorted or deleted.
// The code can be typed in new rows only, so in retrieved ones the first open column is the name.
static Definition storedSchools() {
    Definition list = schoolList();
    findCell(list, "code")->editable = onNewRows;
    selectFrom(list, "order by code");
    return list;
}

/// A data window on a real table, with the scripts of its window.
class DataViewEvents : public WindowTest {
protected:
    DataViewEvents() {
        hashPasswordsQuickly(true);
        const QString fault = createDatabase("census", "clerk", "secret", [](Transaction& transaction) {
            return transaction.execute(
                       "create table school (code text primary key, name text, category integer, "
                       "pupils integer, opened text, rural integer, check (pupils < 800))") &&
                   transaction.execute(
                       "insert into school values ('01', 'North', 1, 10, null, 0), "
                       "('02', 'South', 2, 20, '2001-06-15', 1), ('03', 'West', 9, 30, null, 0)");
        });
        EXPECT_EQ(fault, "");
        transaction.ServerName = "census";
        transaction.LogID = "clerk";
        transaction.LogPass = "secret";
        EXPECT_TRUE(transaction.connect());
        // The list needs its connected transaction before retrieve can read anything.
        schools.setTransaction(transaction);
        openWindow(&window);
        schools.retrieve();
        settle();
    }

    // The log is emptied last, so the moves made to get here don't show up in what a test expects.
    void startAt(int row, const QString& column) {
        schools.setCurrentRow(row);
        schools.setCurrentColumn(column);
        log.clear();
    }
    // Reads the table and not the list, which tells a saved value from one that is merely shown.
    // The column becomes part of the statement, so it must be a plain column name; the code is
    // passed as a value.
    QString stored(const QString& column, const QString& code) {
        QString value;
        transaction.selectInto("select " + column + " from school where code = ?", {code}, value);
        return value;
    }

    Transaction transaction;
    // Opened without rows, as they come from the table.
    SchoolWindow& window = *new SchoolWindow(storedSchools(), 0);
    DataView& schools = window.schools;
    QStringList log;
};

TEST_F(DataViewEvents, RowsAndCellsAreToldAfterEveryMove) {
    schools.on.rowfocuschanged = [&](int row) { log += QString("row %1").arg(row); };
    schools.on.itemfocuschanged = [&](int row, const QString& column) {
        log += QString("%1 %2").arg(row).arg(column);
    };
    schools.on.retrieveend = [&](int rows) { log += QString("%1 rows").arg(rows); };
    schools.retrieve();
    settle();
    // The row and the count are told within retrieve, as the failed one at the end shows without
    // settle. The cell follows when the rows are drawn.
    EXPECT_EQ(log, (QStringList{"row 1", "3 rows", "1 name"}));

    startAt(1, "rural");
    press(window, "Tab");
    EXPECT_EQ(log, (QStringList{"row 2", "2 name"}));

    log.clear();
    // Starts in row 2 of 3. The first deletion moves the third row up to 2, the second leaves only
    // row 1, and the third leaves row 0, for which no cell is told.
    for (int row = 0; row < 3; row++) {
        schools.deleteRow();
        settle();
    }
    EXPECT_EQ(log, (QStringList{"row 2", "2 name", "row 1", "1 name", "row 0"}));

    log.clear();
    transaction.execute("drop table school");
    answerOk();
    EXPECT_EQ(schools.retrieve(), -1);
    // A failed retrieve still tells that there are no rows, so scripts can't go on with old ones.
    EXPECT_EQ(log, (QStringList{"row 0", "0 rows"}));
}

TEST_F(DataViewEvents, ItemChangedMaySaveTheNewValueItself) {
    schools.on.itemchanged = [&](int row, const QString& column, const QString& text) {
        log += column + '=' + text;
        schools.setItem(row, "name", "Changed too");
        // 0 accepts the text and 1 refuses it. The update runs before this answer is known, yet it
        // has to save the typed 9 along with the name.
        return schools.update() == 1 ? 0 : 1;
    };
    startAt(2, "category");
    type(window, "9");
    press(window, "Tab");
    EXPECT_EQ(log, QStringList{"category=9"});
    EXPECT_EQ(stored("category", "02"), "9");
    EXPECT_EQ(stored("name", "02"), "Changed too");
    // Accepting the text after the script must not mark the saved row as changed again.
    EXPECT_EQ(schools.rowState(2), RowState::Unchanged);
}

TEST_F(DataViewEvents, RefusedTextStaysAlthoughTheScriptWroteAnotherValue) {
    schools.on.itemchanged = [&](int row, const QString& column, const QString&) {
        messageBox("Lowest class error", "Too low");
        schools.setItem(row, column, 5);
        return 1;
    };
    startAt(1, "pupils");
    type(window, "4");
    answerOk();
    click(window, "save");
    // The refusal keeps the click from reaching the button. The editor still shows "4" while the
    // row already holds 5, and Escape then gives up the typed text for the 5.
    EXPECT_EQ(window.saves, 0);
    EXPECT_EQ(schools.typedText(), "4");
    EXPECT_EQ(schools.item(1, "pupils"), Value(5));
    press(window, "Escape");
    EXPECT_EQ(schools.typedText(), "5");
    EXPECT_TRUE(schools.acceptText());
}

TEST_F(DataViewEvents, ColumnClosedWhileItIsTypedInKeepsTheText) {
    schools.on.editchanged = [&](int, const QString& column, const QString&) {
        // Runs after the first digit already. The second one must still arrive, so 44 is expected
        // and not 4.
        schools.setTabOrder(column, 0);
    };
    startAt(1, "pupils");
    type(window, "44");
    press(window, "Tab");
    EXPECT_EQ(schools.item(1, "pupils"), Value(44));
    EXPECT_EQ(schools.currentColumn(), "name");
    EXPECT_FALSE(schools.setCurrentColumn("pupils"));
}

TEST_F(DataViewEvents, TypedTextNeverLandsInAnotherRecord) {
    startAt(1, "pupils");
    type(window, "77");
    schools.retrieve();
    settle();
    press(window, "Tab");
    // The 77 belonged to a row that was read anew, so Tab has nothing to store.
    EXPECT_FALSE(schools.hasChanges());

    startAt(1, "pupils");
    type(window, "77");
    schools.sort({{"code", true}});
    // The sort is descending and takes "01" from row 1 to row 3, and the typed 77 goes with it.
    // Deleting row 1 then moves it to 2, still as the current row.
    EXPECT_EQ(schools.item(3, "pupils"), Value(77));
    schools.deleteRow(1);
    EXPECT_EQ(schools.currentRow(), 2);
    // Replaces the rows while the text is being accepted. The 88 must not be written into the new
    // ones when the script returns.
    schools.on.itemchanged = [&](int, const QString&, const QString&) { return schools.retrieve(), 0; };
    type(window, "88");
    press(window, "Tab");
    EXPECT_FALSE(schools.hasChanges());
}

TEST_F(DataViewEvents, WhatComesBeforeTheNewRowsAreDrawnIsTyped) {
    startAt(2, "pupils");
    // There is no settle here on purpose: the digit has to arrive before the new rows are drawn.
    schools.retrieve();
    QInputMethodEvent digit;
    // Sent as an input method does it, without a key press, and stored as the number 7.
    digit.setCommitString("७");
    QCoreApplication::sendEvent(QGuiApplication::focusObject(), &digit);
    press(window, "Tab");
    EXPECT_EQ(schools.item(2, "pupils"), 7);
}

TEST_F(DataViewEvents, ReadingAgainKeepsTheCursor) {
    const auto readAgain = [&] {
        schools.retrieve();
        settle();
    };
    // Gives for example "3 pupils"; nothing after the row number means that no cell is current.
    const auto place = [&] { return QString::number(schools.currentRow()) + ' ' + schools.currentColumn(); };
    startAt(2, "pupils");
    readAgain();
    press(window, "Down");
    EXPECT_EQ(place(), "3 pupils");

    clickCell(schools, 2, "code"); // which is closed
    readAgain();
    type(window, "7");
    EXPECT_EQ(place(), "2 ");
    press(window, "Tab");
    EXPECT_EQ(place(), "2 name");

    startAt(2, "pupils");
    // Row 2 is now the school "03". The cursor stays in the row but not in a cell, so the typed 7
    // goes nowhere.
    transaction.execute("delete from school where code = '02'");
    readAgain();
    type(window, "7"); // the row is that of another school now
    EXPECT_EQ(place(), "2 ");
    press(window, "Backtab");
    EXPECT_EQ(place(), "2 pupils");
    EXPECT_FALSE(schools.hasChanges());
}

TEST_F(DataViewEvents, QuestionOnLeavingComesBeforeTheClickThatStillCounts) {
    window.on(&schools, "losefocus", [&] { log += ask("Save?", "Changed") == Answer::Yes ? "yes" : "no"; });
    window.on(window.save, "clicked", [&] { log += "save"; });
    startAt(1, "name");
    type(window, "New");
    answer(Answer::No);
    click(window, "save");
    // The box opens in the middle of the click, which must still press the button afterwards.
    // Answering No only reaches the script; the typed name is accepted all the same.
    EXPECT_EQ(log, (QStringList{"no", "save"}));
    EXPECT_EQ(schools.item(1, "name"), Value("New"));
}

TEST_F(DataViewEvents, EnterIsAcceptedThenPressesTheHiddenDefaultButton) {
    window.setDefaultButton(window.save);
    window.save->hide();
    window.on(window.save, "clicked", [&] { log += schools.text(1, "pupils"); });
    startAt(1, "pupils");
    type(window, "901");
    answerOk();
    press(window, "Return");
    // A refused text stops the key before it gets to the button. The 90 typed next replaces the
    // 901, and the button's script already finds it in the row.
    EXPECT_EQ(log, QStringList());
    type(window, "90");
    press(window, "Return");
    EXPECT_EQ(log, QStringList{"90"});
    EXPECT_EQ(schools.currentColumn(), "pupils") << "the button has stored nothing";
}

TEST_F(DataViewEvents, TypingGoesOnInAWindowShownAgain) {
    startAt(2, "pupils");
    settle(); // until the window is active
    window.hide();
    settle();
    window.show();
    settle();
    EXPECT_NE(QApplication::focusWidget(), &schools); // the editor has the focus, not the control around it
    type(window, "44");
    press(window, "Tab");
    EXPECT_EQ(schools.item(2, "pupils"), Value(44));
}

TEST_F(DataViewEvents, KeyScriptsMayMoveRefuseOrCloseTheWindow) {
    window.setDefaultButton(window.save);
    schools.on.keypressed = [&](int key) {
        if (key == Qt::Key_Right) schools.setCurrentColumn(schools.currentColumnNumber() + 1);
        if (key == Qt::Key_Return && schools.update() == 1) window.close();
        // Anything but 0 means that the script has dealt with the key. Return gives 1 even if the
        // update failed, which keeps the default button from trying a second time.
        return int(key == Qt::Key_Right || key == Qt::Key_Return);
    };
    startAt(1, "name");
    press(window, "Right");
    EXPECT_EQ(schools.currentColumn(), "category");
    press(window, "Right");
    type(window, "901");
    answerOk(); // one box, by the script: the key must not bring a second one
    press(window, "Return");
    type(window, "90");
    press(window, "Return");
    // The script closes the window while its own key is still being handled. The table can be read
    // after that because the transaction belongs to the test.
    EXPECT_TRUE(openWindows().isEmpty());
    EXPECT_EQ(stored("pupils", "01"), "90");
}

TEST_F(DataViewEvents, DoubleClickIsOneInEveryCell) {
    schools.on.clicked = [&](int row) { log += QString("click %1").arg(row); };
    schools.on.doubleclicked = [&](int row) { log += QString("double %1").arg(row); };
    // The first is closed, the second has an editor from the first click on.
    for (const char* column : {"code", "name"}) {
        log.clear();
        // Puts the cursor elsewhere, so the first click has to change the row in both rounds.
        schools.setCurrentRow(1);
        clickCell(schools, 2, column, true);
        EXPECT_EQ(log.count("double 2"), 1) << column;
        EXPECT_EQ(log.first(), "click 2");
    }
}

TEST_F(DataViewEvents, DatabaseErrorsNameTheRow) {
    // setItem takes 850 without complaint, and the table's check refuses it on update.
    schools.setItem(2, "pupils", 850);
    answerOk();
    EXPECT_EQ(schools.update(), -1);
    EXPECT_TRUE(lastBox().startsWith("Database error: Row 2")) << lastBox().toStdString();
    // With 1 from this script no box comes, so none is answered. The update still fails, and the
    // row stays changed for another try.
    schools.on.dberror = [](const Transaction&, const UpdateFault&) { return 1; };
    EXPECT_EQ(schools.update(), -1);
    EXPECT_EQ(schools.rowState(2), RowState::Changed);
}
