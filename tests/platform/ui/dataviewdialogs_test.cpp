/*
 * Sorts, filters and saves a list of three schools through the dialogs that a clerk sees, and
 * checks which rows are shown afterwards. A dialog holds up the call that opens it, so a test
 * first lays down what will be done in it, with inNextWindow, answer or answerFile, and only then
 * calls sort, filter or saveAs. The result of that call tells a confirmed dialog from a cancelled
 * one.
 */
#include "platform/system/folders.h"
#include "tests/platform/ui/schoollist.h"

#include <QFile>
#include <QTest>
#include <QTimer>

/// Sorting, filtering and saving rows as a clerk does it.
class RowDialogs : public WindowTest {
protected:
    // Row 1 has a percent sign and quotes, which a pattern or a quoted expression would misread,
    // and row 3 has no date.
    RowDialogs() {
        openWindow(&window);
        schools.setItem(1, "name", "100% \"A\" school");
        schools.setItem(2, "name", "North");
        schools.setItem(2, "category", 9);
        schools.setItem(3, "name", "south");
        schools.setItem(3, "opened", Value());
        settle();
    }

    /// The rows' original numbers in the order in which they are shown.
    QString rows() {
        QStringList shown;
        // School n has 10 * n pupils, so 30 pupils stand for "3". A test that changes the pupils
        // can't rely on this.
        for (int row = 1; row <= schools.rowCount(); row++)
            shown += QString::number(schools.number(row, "pupils") / 10);
        return shown.join(' ');
    }
    QString filtered(const QString& column, const QString& condition, const QString& text) {
        inNextWindow([=](Window& dialog) {
            choose(dialog, "column1", column);
            choose(dialog, "condition1", condition);
            fill(dialog, "text1", text);
            click(dialog, "ok");
        });
        EXPECT_TRUE(schools.filter());
        return rows();
    }

    SchoolWindow& window = *new SchoolWindow;
    // Bound to a member of window, so it must stay declared after it.
    DataView& schools = window.schools;
};

TEST_F(RowDialogs, SortsByCaptions) {
    inNextWindow([](Window& dialog) {
        choose(dialog, "column1", "Category");
        choose(dialog, "order1", "Descending");
        choose(dialog, "column2", "Pupils");
        choose(dialog, "order2", "Descending");
        screenshot(dialog, "sort");
        click(dialog, "ok");
    });
    EXPECT_TRUE(schools.sort());
    // Row 2 stores 9 but is shown as "no response", and by that caption it comes last in
    // descending order.
    EXPECT_EQ(rows(), "3 1 2");

    inNextWindow([](Window& dialog) {
        EXPECT_EQ(dialog.control<DropDownList>("column2")->text(), "Pupils");
        choose(dialog, "column1", "Pupils");
        click(dialog, "cancel");
    });
    EXPECT_FALSE(schools.sort());
    EXPECT_EQ(rows(), "3 1 2");
}

TEST_F(RowDialogs, FiltersByWhatWasTypedAsPlainText) {
    for (const auto& [row, code] : {std::pair{1, "7"}, {2, "30"}, {3, "9"}})
        schools.setItem(row, "code", code);
    EXPECT_EQ(filtered("Name of school", "contains", "NORTH"), "2");
    // The percent sign matches only itself. Row 1 was hidden by the filter before, so each filter
    // starts again from all rows.
    EXPECT_EQ(filtered("Name of school", "contains", "%"), "1");
    EXPECT_EQ(filtered("Name of school", "is", "100% \"a\" school"), "1");
    EXPECT_EQ(filtered("Category", "is", "no response"), "2");
    EXPECT_EQ(filtered("Category", "is", "9"), "2");
    EXPECT_EQ(filtered("Pupils", "is larger than", "10"), "2 3");
    // The codes are compared as numbers: 30 and 9 are larger than 8. As text, "30" would come
    // before "8" and row 2 would be missing.
    EXPECT_EQ(filtered("Code", "is larger than", "8"), "2 3") << "stored as text";
    EXPECT_EQ(filtered("Opened on", "is smaller than", "1/1/2002"), "1 2");
    EXPECT_EQ(filtered("Opened on", "is empty", ""), "3");
    EXPECT_EQ(filtered("(none)", "is", ""), "1 2 3");
}

TEST_F(RowDialogs, ConditionsAreJoinedAndRememberedUntilCancelled) {
    inNextWindow([](Window& dialog) {
        choose(dialog, "column1", "Pupils");
        choose(dialog, "condition1", "is larger than");
        choose(dialog, "column2", "Opened on");
        choose(dialog, "condition2", "is empty");
        fill(dialog, "text1", "x");
        // The box about "x" opens during the click on the next line, so its answer has to be
        // waiting by then.
        answerOk();
        click(dialog, "ok");
        click(dialog, "text1");
        type(dialog, "10"); // over the refused one
        screenshot(dialog, "filter");
        click(dialog, "ok");
    });
    EXPECT_TRUE(schools.filter());
    EXPECT_EQ(lastBox(), "Filter rows: \"x\" is not a number.");
    // More than 10 pupils leaves rows 2 and 3, and the empty date leaves only 3 of them.
    EXPECT_EQ(rows(), "3");
    inNextWindow([](Window& dialog) {
        EXPECT_EQ(dialog.control<LineEdit>("text1")->text(), "10");
        choose(dialog, "column1", "(none)");
        press(dialog, "Escape");
    });
    EXPECT_FALSE(schools.filter());
    EXPECT_EQ(rows(), "3");
}

TEST_F(RowDialogs, SavesWhatIsShown) {
    const QString file = folder() + "/rows.csv";
    answerFile("");
    EXPECT_EQ(schools.saveAs(), 0);
    answerFile(file);
    answer(Answer::Cancel);
    EXPECT_EQ(schools.saveAs(), 0);
    EXPECT_FALSE(QFile::exists(file));

    schools.filter([](const RowRef& row) { return row.number() == 2; });
    answerFile(file);
    answer(Answer::Yes);
    // 1 means success and is no count of rows: the next test gets it for three rows.
    EXPECT_EQ(schools.saveAs(), 1);
    QFile saved(file);
    ASSERT_TRUE(saved.open(QIODevice::ReadOnly));
    const QString text = saved.readAll();
    EXPECT_TRUE(text.contains("Name of school")) << text.toStdString();
    // One line of headings and one for the only row that the filter lets through.
    EXPECT_EQ(text.count('\n'), 2);
    EXPECT_TRUE(text.contains("North"));

    answerFile(folder() + "/missing/rows.txt");
    answer(Answer::No);
    answerOk();
    EXPECT_EQ(schools.saveAs(), -1);
}

TEST_F(RowDialogs, ANewFileGetsTheEndingOfItsType) {
    // The dots in the name must not pass for the start of an ending, so ".xlsx" is still added.
    const QString name = folder() + "/Govt. School No. 5";
    answerFile(name);
    answer(Answer::Yes);
    EXPECT_EQ(schools.saveAs(), 1);
    EXPECT_FALSE(QFile::exists(name));
    EXPECT_TRUE(QFile::exists(name + ".xlsx"));

    answerFile(name);
    answer(Answer::No);
    answerFile(""); // the dialog comes again for another name
    EXPECT_EQ(schools.saveAs(), 0);
    EXPECT_TRUE(
        boxes().contains("Save rows as: Govt. School No. 5.xlsx already exists. Do you want to replace it?"));

    // The comma puts the answer in place before the dialog is opened.
    EXPECT_EQ((answerFile(name), askOpenFile("Backup", {"Export Files (*.DMP)"}, false)), name + ".DMP");
    EXPECT_EQ((answerFile(name), askOpenFile("Program", {"Executable Files (*)"}, false)), name);

    // The name that Qt's own dialog proposes can be taken as it stands.
    testAnswers().on = false;
    // The dialog blocks askSaveFile, so the key is sent by a timer that fires in the dialog's own
    // event loop.
    QTimer::singleShot(0, [] { QTest::keyClick(QApplication::activeModalWidget(), Qt::Key_Return); });
    EXPECT_EQ(askSaveFile("Print to a file", {"PDF (*.pdf)"}, "Govt. P/S \"North\""),
              documentsFolder() + "/Govt. P_S _North_.pdf");
    testAnswers().on = true;
}
