/*
 * Plays a clerk's keys, clicks and composed text against a DataView in a real window and checks
 * where the focus ends, what is stored and which message boxes came. Most of the typing rules
 * stand in a table of cases that one parameterised test plays, each in a newly opened window. The
 * single tests after the fixture cover what a table can't say: pixels, input methods, popup
 * windows, event times and other definitions. A value typed into a cell counts as stored once the
 * cell is left or acceptText is called, so the tests do one of these before they compare items.
 */
#include "platform/ui/openlist.h"
#include "tests/platform/ui/schoollist.h"

#include <QAccessible>
#include <QApplication>
#include <QClipboard>
#include <QKeyEvent>
#include <QScrollBar>
#include <QTabWidget>
#include <QTest>
#include <QTimer>

namespace {

// One row of the table below, played by the Editing test: it goes to the start cell, performs the
// steps in order and then compares cells, place and boxes.
struct Case {
    // Also becomes the test's name, so it must be unique and hold only letters, digits, spaces,
    // apostrophes and commas; the last two are dropped and spaces turn into underscores.
    const char* what;
    const char* start; ///< the cell in which it begins: "row column"
    QStringList steps; ///< 'text typed, @row column clicked, =entry chosen, #control clicked, else a key
    // Compared as one string, hence row by row and within a row in the order of the definition's
    // columns, parted by single spaces. An emptied cell has nothing behind its equals sign, as in
    // "1 pupils=".
    QString changed;   ///< "row column=value ..." of the cells that hold another value afterwards
    // When the view has the focus but no current column, this is the row and a trailing space, as
    // in "2 ".
    QString current;   ///< the cell that the clerk is in; a control's name when it is outside
    // The messages expected, in order. Their number also says how many boxes are answered with OK,
    // so a message that comes twice must stand here twice.
    QStringList boxes = {};
};

// What the cases expect when 901 is typed as a number of pupils; 90 is accepted.
const QString tooMany = "Invalid value: Too many pupils.";

// Text steps in a row join in one edit unless something between them ends it: 451 and then 46 make
// 45146, which is refused for having more than 4 digits, and the 45 typed after the refusal
// replaces it whole. An arrow that leads nowhere still takes a typed figure: in the last row 94
// and Down store 94, and the 95 that follows reaches no cell, though Tab still goes on from that
// place.
const std::vector<Case> cases = {
    {"figures go from cell to cell", "1 pupils", {"'12", "Tab", "Tab"}, "1 pupils=12", "1 rural"},
    {"Tab over a row changes nothing", "2 name", {"Tab", "Tab", "Tab", "Tab", "Tab"}, "", "3 name"},
    {"Shift and Tab go back over rows", "2 name", {"Backtab", "Backtab"}, "", "1 opened"},
    {"Tab leaves at the end", "3 rural", {"Tab"}, "", "save"},
    {"Shift and Tab leave at the beginning", "1 name", {"Backtab"}, "", "search"},
    {"the focus comes back to its cell", "3 rural", {"Tab", "Backtab"}, "", "3 rural"},
    {"Down and Up keep the column",
     "1 pupils",
     {"'5", "Down", "'6", "Down", "Up"},
     "1 pupils=5 2 pupils=6",
     "2 pupils"},
    {"Esc takes back what was typed", "1 pupils", {"'55", "Escape", "Tab"}, "", "1 opened"},
    {"an emptied cell is null", "1 pupils", {"Delete", "Tab"}, "1 pupils=", "1 opened"},
    {"a refused value stays and keeps the focus", "1 pupils", {"'901", "Tab"}, "", "1 pupils", {tooMany}},
    {"refused, corrected, accepted",
     "1 pupils",
     {"'901", "Down", "'90", "Down"},
     "1 pupils=90",
     "2 pupils",
     {tooMany}},
    {"a click elsewhere doesn't leave a refused value",
     "1 pupils",
     {"'901", "@3 name"},
     "",
     "1 pupils",
     {tooMany}},
    {"nor does a click on another control", "1 pupils", {"'901", "#save"}, "", "1 pupils", {tooMany}},
    {"nor an access key", "1 pupils", {"'901", "Alt+S"}, "", "1 pupils", {tooMany}},
    {"an access key that nobody has types nothing",
     "1 name",
     {"Alt+X", "Alt+Shift+X", "Tab"},
     "",
     "1 category"},
    {"a name that is too long is refused whole",
     "1 name",
     {"'Zilla Parishad High School for Girls", "Tab", "@2 name"},
     "",
     "1 name",
     {"Invalid value: At most 20 characters fit here.", "Invalid value: At most 20 characters fit here."}},
    {"letters are no number",
     "1 pupils",
     {"'9x", "Tab"},
     "",
     "1 pupils",
     {"Invalid value: \"9x\" is not a number."}},

    {"a date is typed in digits", "1 opened", {"'05032009", "Tab"}, "1 opened=2009-03-05", "1 rural"},
    {"any mark parts a date",
     "1 opened",
     {"'5-3-2009", "Tab", "@2 opened", "'15.12.2008", "Tab", "@3 opened", "'5 3/2009", "Tab"},
     "1 opened=2009-03-05 2 opened=2008-12-15 3 opened=2009-03-05",
     "3 rural"},
    {"a date can be emptied", "1 opened", {"Delete", "Tab"}, "1 opened=", "1 rural"},

    {"a list takes the stored number", "1 category", {"'12", "Tab"}, "1 category=12", "1 pupils"},
    {"or the beginning of a text", "1 category", {"'up", "Tab"}, "1 category=2", "1 pupils"},
    {"or of the name behind a code", "1 category", {"'bo", "Tab"}, "1 category=13", "1 pupils"},
    {"a number that the list lacks never becomes another",
     "1 category",
     {"'22", "Tab"},
     "",
     "1 category",
     {"Invalid value: \"22\" is not in the list."}},
    {"nor does a word pick an entry that begins otherwise",
     "1 category",
     {"'p", "'s poth", "Tab"},
     "",
     "1 category",
     {"Invalid value: \"ps poth\" is not in the list."}},
    {"nor does an open list make another number of one that it lacks",
     "1 name",
     {"@1 category", "'2", "'2", "Tab"},
     "",
     "1 category",
     {"Invalid value: \"22\" is not in the list."}},
    {"a code that isn't offered can be typed", "1 category", {"'14", "Tab"}, "1 category=14", "1 pupils"},
    {"a value outside the list stays untouched", "2 category", {"Tab", "Backtab"}, "", "2 category"},
    {"a list can be emptied", "1 category", {"Delete", "Tab"}, "1 category=", "1 pupils"},
    {"also while it is open", "1 name", {"@1 category", "Delete", "Tab"}, "1 category=", "1 pupils"},
    {"arrows move out of a list", "1 category", {"Down", "Right"}, "", "2 pupils"},

    {"the first click opens the list",
     "1 name",
     {"@2 category", "=No response"},
     "2 category=9",
     "2 category"},
    {"figures typed after a click replace the count",
     "1 name",
     {"@2 pupils", "'7", "Tab"},
     "2 pupils=7",
     "2 opened"},
    {"also after a click into the current one",
     "1 pupils",
     {"'0", "Tab", "Backtab", "@1 pupils", "'7", "Tab"},
     "1 pupils=7",
     "1 opened"},
    {"behind an arrow that takes a figure and leads nowhere text goes nowhere, too",
     "3 pupils",
     {"'94", "Down", "'95", "Tab"},
     "3 pupils=94",
     "3 opened"},
    {"also when the figure was the same", "3 pupils", {"'30", "Down", "'31", "Up"}, "", "2 pupils"},
    {"an arrow alone leaves the cell chosen", "3 pupils", {"Down", "'95", "Tab"}, "3 pupils=95", "3 opened"},
    {"Enter goes on like Tab",
     "1 category",
     {"'12", "Return", "'7", "Return"},
     "1 category=12 1 pupils=7",
     "1 opened"},
    {"behind the last cell none is chosen, and Enter reaches no button",
     "3 opened",
     {"Return", "Return", "'7", "Return", "Backtab"},
     "",
     "3 rural"},
    {"a number typed without a Tab before it is refused whole",
     "1 pupils",
     {"'451", "'46", "Tab", "'45", "Tab"},
     "1 pupils=45",
     "1 opened",
     {"Invalid value: At most 4 digits fit here."}},
    {"a click into a date replaces it",
     "1 pupils",
     {"@1 opened", "'05032009", "@1 opened", "Return", "@1 opened", "'06032009", "Tab"},
     "1 opened=2009-03-06",
     "1 rural"},
    {"after a refused entry a new one begins",
     "1 category",
     {"'22", "Tab", "'12", "Tab"},
     "1 category=12",
     "1 pupils",
     {"Invalid value: \"22\" is not in the list."}},
    {"Right leaves a number, Home and End don't enter it",
     "1 pupils",
     {"'12", "Home", "'13", "End", "'14", "Right"},
     "1 pupils=14",
     "1 opened"},
    {"a number typed into an open list, and Tab",
     "1 name",
     {"@2 category", "'1", "'2", "Tab", "'7", "Tab"},
     "2 category=12 2 pupils=7",
     "2 opened"},
    {"and an arrow", "1 name", {"@2 category", "'1", "Down"}, "2 category=1", "3 category"},
    {"also behind a beginning that one entry has",
     "1 name",
     {"@2 category", "'a", "Down"},
     "2 category=12",
     "3 category"},
    {"a whole name closes an open list, though another one begins with it",
     "1 name",
     {"@2 category", "'upper primary", "@3 pupils", "'7", "Tab"},
     "2 category=2 3 pupils=7",
     "3 opened"},
    {"and more letters go on to the other",
     "1 name",
     {"@2 category", "'upper primary a", "@3 pupils"},
     "2 category=3",
     "3 pupils"},
    {"Enter confirms what was typed into an open list, also when that has closed it",
     "1 name",
     {"@2 category", "'2", "Return"},
     "2 category=2",
     "2 category"},
    {"behind one that several have, Down goes on to the next of them",
     "1 name",
     {"@2 category", "'up", "Down", "Return", "Right"},
     "2 category=3",
     "2 pupils"},
    {"and Right takes the first", "1 name", {"@2 category", "'up", "Right"}, "2 category=2", "2 pupils"},
    {"a search ends with its list",
     "1 name",
     {"@1 category", "'1", "@1 category", "'2", "Tab"},
     "1 category=2",
     "1 pupils"},
    {"letters typed into an open list don't join those of the cell before",
     "1 name",
     {"@1 category", "'p", "Tab", "@2 category", "'u", "Tab"},
     "2 category=2",
     "2 pupils"},
    {"an empty list that was opened stays empty",
     "1 category",
     {"Delete", "Tab", "@1 category", "Tab"},
     "1 category=",
     "1 pupils"},
    {"also after Enter",
     "1 category",
     {"Delete", "Tab", "@1 category", "Return", "Tab"},
     "1 category=",
     "1 pupils"},
    {"an arrow there begins with the first entry",
     "1 category",
     {"Delete", "Tab", "@1 category", "Down", "Down", "Tab"},
     "1 category=2",
     "1 pupils"},
    {"Backspace marks again what was chosen",
     "1 name",
     {"@1 category", "'n", "Backspace", "Tab"},
     "",
     "1 pupils"},
    {"also in a closed list", "1 category", {"'1", "'2", "Backspace", "Backspace", "Tab"}, "", "1 pupils"},
    {"Esc takes back what was typed into the open list alone",
     "1 category",
     {"'9", "F4", "'u", "Escape", "Tab"},
     "1 category=9",
     "1 pupils"},
    {"what was typed before Esc is forgotten",
     "1 name",
     {"@1 category", "'1", "Escape", "'2", "Tab"},
     "1 category=2",
     "1 pupils"},
    {"a click into a text of digits replaces it",
     "1 name",
     {"'55", "Tab", "Backtab", "@1 name", "'7", "Tab"},
     "1 name=7",
     "1 category"},
    {"a long number typed as text is a figure, too",
     "2 name",
     {"'12500", "Tab", "@2 name", "'7", "Tab"},
     "2 name=7",
     "2 category"},
    {"arrows leave such a text, and move in words",
     "2 name",
     {"Left", "'a", "Tab", "Backtab", "'12500", "Right"},
     "2 name=12500",
     "2 category"},
    {"a further click sets the caret in words",
     "1 name",
     {"@2 name", "@2 name", "End", "'s", "Tab"},
     "2 name=School 2s",
     "2 category"},
    {"a count clicked after a list begins anew",
     "1 category",
     {"@1 category", "Escape", "Tab", "'0", "Tab", "@1 pupils", "'2", "Tab"},
     "1 pupils=2",
     "1 opened"},
    {"Esc forgets what was typed into a list",
     "1 category",
     {"'1", "Escape", "'9", "Tab"},
     "1 category=9",
     "1 pupils"},
    {"a click on a closed cell leaves none to type in", "1 pupils", {"@2 code", "'44"}, "", "2 "},
    {"from there Tab goes on by the place",
     "1 pupils",
     {"@2 code", "'44", "Tab", "'x", "Tab"},
     "2 name=x",
     "2 category"},
    {"and so do the arrows", "1 pupils", {"@2 code", "Down", "@2 code", "Right"}, "", "2 name"},
    {"a date typed year first is refused",
     "1 opened",
     {"'20091231", "Tab"},
     "",
     "1 opened",
     {"Invalid value: \"20/09/1231\" is not a date. Dates are typed as day/month/year: 05/03/2009."}},

    {"the first click ticks", "1 name", {"@2 rural"}, "2 rural=1", "2 rural"},
    {"the space bar ticks", "1 opened", {"Tab", "Space", "Tab"}, "1 rural=1", "2 name"},
};

// Tells where keys would go, in the notation of Case::current. The cell is named only while a
// widget inside the view has the focus; otherwise the focused control's object name is given, or
// "nowhere" if there is none.
QString currentPlace(const SchoolWindow& window) {
    const QWidget* focus = QApplication::focusWidget();
    if (!window.schools.isAncestorOf(focus)) return focus ? focus->objectName() : "nowhere";
    // Without a current column the text ends in a space; tests rely on that to tell a row without
    // a chosen cell.
    return QString("%1 %2").arg(window.schools.currentRow()).arg(window.schools.currentColumn());
}

} // namespace

// Opens windows with a view of schools and reads their cells; what it inherits from WindowTest
// does the typing, clicking and answering of boxes.
class DataViewTest : public WindowTest {
protected:
    // The window is handed to openWindow as a bare pointer and no test here deletes it, so the
    // reference is for use within the running test. By default it shows the schools in three rows.
    SchoolWindow& open(Definition definition = schoolList(), int rows = 3) {
        auto* window = new SchoolWindow(std::move(definition), rows);
        openWindow(window);
        settle();
        return *window;
    }

    // Lists the cells' texts row by row as "row column=text". Two lists can be compared by
    // position only if rows and columns are the same in both.
    QStringList values(const DataView& view) {
        QStringList values;
        for (int row = 1; row <= view.rowCount(); row++)
            for (const Column& column : view.definition().columns)
                values += QString("%1 %2=%3").arg(row).arg(column.name, view.text(row, column.name));
        return values;
    }
};

// Compares the upper edge of the same cell with and without the focus. The current cell stays 2
// name throughout, so a difference can come only from the focus having gone to the search field.
TEST_F(DataViewTest, OnlyACellThatGetsTheKeysIsMarked) {
    SchoolWindow& window = open();
    // Settles before it grabs, so that the change of focus has been painted. A strip two pixels
    // high keeps the cell's text out of the comparison.
    const auto frame = [&] {
        settle();
        const QRect cell = window.schools.cellRect(2, "name");
        return window.schools.viewport()->grab({cell.topLeft(), QSize(cell.width(), 2)}).toImage();
    };
    window.schools.setCurrentRow(2);
    window.schools.setCurrentColumn("name");
    const QImage marked = frame();
    window.search->setFocus();
    EXPECT_NE(frame(), marked);
}

// Only the column is set; the row stays the one the view opened with. The comparison with row 2
// needs the same value in both rows, and both begin unticked.
TEST_F(DataViewTest, ACheckBoxLooksTheSameInTheCurrentCell) {
    SchoolWindow& window = open();
    window.schools.setCurrentColumn("rural");
    settle();
    const auto box = [&](int row) {
        // Three pixels are cut off on each side, since the frame of the current cell may differ
        // and only the box within it has to look alike.
        const QRect withinFrame = window.schools.cellRect(row, "rural").adjusted(3, 3, -3, -3);
        return window.schools.viewport()->grab(withinFrame).toImage();
    };
    EXPECT_EQ(box(1), box(2));
}

// Goes through what may happen between choosing a figure and typing, and between two digits, and
// checks each time whether the next digit replaces the figure or is joined to it.
TEST_F(DataViewTest, AFigureStaysSelectedUntilItIsTyped) {
    SchoolWindow& window = open();
    window.schools.setCurrentRow(2);
    window.schools.setCurrentColumn("pupils");
    settle();
    // Kept for the whole test: the focus is given back to this widget below, and the drag with the
    // mouse is sent to it.
    QWidget* editor = QApplication::focusWidget();
    type(window, "4");
    window.search->setFocus(Qt::MenuBarFocusReason); // a menu opened by its key moves the focus so
    editor->setFocus(Qt::MenuBarFocusReason);
    type(window, "7");
    window.schools.acceptText();
    // The 4 is replaced when the focus comes back, so the result is 7 and not 47.
    EXPECT_EQ(window.schools.item(2, "pupils"), 7);

    // A click beside all rows leaves a typed figure, but not a cell that is only chosen.
    const QWidget* sheet = window.schools.viewport();
    const QRect first = window.schools.cellRect(1, "pupils");
    // One point lies 5 pixels above the first row, the other 5 pixels above the lower edge of the
    // viewport. The second is beside all rows only as long as three rows don't fill the window.
    const QPoint heading(first.center().x(), first.top() - 5), below(5, sheet->height() - 5);
    // The first click beside finds a cell that is merely chosen, so the 6 still goes into it. The
    // second finds a typed figure, stores it and leaves no current column, so the 9 goes nowhere:
    // the item is 6 and the place is "2 ".
    for (const QPoint& beside : {heading, below}) {
        clickCell(window.schools, 1, "pupils");
        clickCell(window.schools, 2, "pupils");
        clickAt(window.schools.viewport(), beside);
        type(window, "6");
        clickAt(window.schools.viewport(), beside);
        type(window, "9");
        window.schools.acceptText();
        EXPECT_EQ(window.schools.item(2, "pupils"), 6);
        EXPECT_EQ(currentPlace(window), "2 ");
    }
    // The loop ended without a current cell, so the drag needs this click to have one again.
    clickCell(window.schools, 2, "pupils");

    // Drags from the left edge of the editor to its right edge. The 8 typed afterwards must
    // replace the 6 that stood there, not stand beside it.
    const QPoint left(1, editor->height() / 2), right(editor->width() - 2, left.y());
    QTest::mousePress(editor, Qt::LeftButton, {}, left);
    QTest::mouseMove(editor, right);
    QTest::mouseRelease(editor, Qt::LeftButton, {}, right);
    type(window, "8");
    window.schools.acceptText();
    EXPECT_EQ(window.schools.item(2, "pupils"), 8);

    // Whatever comes between two digits ends the edit.
    const auto turnWheel = [&] {
        // Turns the wheel by one notch over the Save button, thus outside the sheet. The event
        // goes to the window's handle, so that Qt finds the widget below the pointer as it does
        // for a real wheel.
        const QPointF place = window.save->mapTo(&window, QPoint(3, 3));
        QWheelEvent turn(place, window.mapToGlobal(place), {}, {0, -120}, {}, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(window.windowHandle(), &turn);
    };
    // The wheel and a new window size are tried in turn. Each time 3 is typed before and 4 after,
    // and the text must be "4", not "34".
    for (const auto& come : {std::function<void()>(turnWheel), {[&] { window.resize(720, 340); }}}) {
        type(window, "3");
        come();
        settle();
        type(window, "4");
        EXPECT_EQ(window.schools.typedText(), "4");
    }
    // Pasting is an edit of its own, too: the pasted 3 replaces the 4 from the loop, and the next
    // 4 replaces the 3.
    QApplication::clipboard()->setText("3");
    press(window, "Ctrl+V");
    EXPECT_EQ(window.schools.typedText(), "3");
    type(window, "4");
    EXPECT_EQ(window.schools.typedText(), "4");
}

// Leaves a cell while a syllable is still being composed. The view must take the syllable into the
// cell it was composed in, and must then ignore the same syllable when the input method commits it
// to whatever has the focus by that time.
TEST_F(DataViewTest, ASyllableStillComposedBelongsToItsCellAndCountsOnce) {
    SchoolWindow& window = open();
    // The first text is what is being composed and replaces the one composed before; the second is
    // committed for good. The receiver is looked up at each call, so after a click the event
    // reaches the newly focused object.
    const auto send = [](const QString& composed, const QString& text = {}) {
        QInputMethodEvent step(composed, {});
        step.setCommitString(text);
        QCoreApplication::sendEvent(QGuiApplication::focusObject(), &step);
    };
    clickCell(window.schools, 1, "name");
    press(window, "Delete");
    // The second call replaces what the first has composed, so one letter remains and not a sign
    // with a letter behind it.
    send("र्");
    send("र");
    clickCell(window.schools, 2, "name");
    send("", "र"); // the input method repeats it
    EXPECT_EQ(window.schools.text(1, "name"), "र");
    // The repeated letter would have replaced or lengthened this text if it had been let through.
    EXPECT_EQ(window.schools.typedText(), "School 2");

    // The digit is committed at once and replaces "School 2"; the letter after it is only composed
    // when the click goes to the search field. Cell 2 must hold both, and the search field must
    // stay empty.
    send("", "२"); // a digit isn't composed
    send("र");
    click(window, "search");
    send("", "र");
    EXPECT_EQ(window.schools.text(2, "name"), "२र");
    EXPECT_EQ(window.search->text(), "");
    // Now the other way round, from the search field into a cell: the letter stays in the field
    // once, and the cell's text remains what was stored before.
    send("क");
    clickCell(window.schools, 1, "name");
    send("", "क");
    EXPECT_EQ(window.search->text(), "क");
    EXPECT_EQ(window.schools.typedText(), "र");

    send("म");
    EXPECT_TRUE(window.schools.acceptText()); // without a key or click, as when a script saves
    send("", "म");
    EXPECT_EQ(window.schools.text(1, "name"), "म");
}

// With "School 1" filtered out, "School 2" moves up to row 1. The row number stays the same while
// its content changes, so an editor that kept its old text would store "School 1b".
TEST_F(DataViewTest, AFilterTakesTheTextAlongWithItsRow) {
    SchoolWindow& window = open();
    window.schools.setCurrentRow(1);
    window.schools.setCurrentColumn("name");
    // The function returns true for the rows that stay in view.
    window.schools.filter([](const RowRef& row) { return row["name"] != Value("School 1"); });
    settle();
    press(window, "End");
    type(window, "b");
    press(window, "Return");
    EXPECT_EQ(window.schools.text(1, "name"), "School 2b");
}

/// What the window system tells a window, without the mouse's way to it.
static void sendClick(QWindow* window, const QPointF& place, Qt::MouseButton button = Qt::LeftButton) {
    // Press and release come at the same place with no time between them. The place is global and
    // may lie outside the window that gets the event, as with a click beside a popup.
    for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
        QMouseEvent event(type, window->mapFromGlobal(place), place, button, button, Qt::NoModifier);
        QCoreApplication::sendEvent(window, &event);
    }
}

// A click outside an open list must both take what was typed into the list and count as a click on
// the cell it hits, even if the list has closed by then.
TEST_F(DataViewTest, AClickBesideAnOpenListIsAClick) {
    SchoolWindow& window = open();
    clickCell(window.schools, 1, "category");
    type(window, "u"); // several entries begin so
    EXPECT_TRUE(OpenList::window());
    // Takes back the "u", so that the 2 begins a new search. The 2 fits one entry wholly, which
    // closes the list.
    press(window, "Backspace");
    type(window, "2");
    EXPECT_FALSE(OpenList::window()) << "it may cover the cell that is clicked next";
    clickCell(window.schools, 3, "pupils");
    // Waits, as the click may take effect only after further events.
    EXPECT_TRUE(QTest::qWaitFor([&] { return currentPlace(window) == "3 pupils"; }));
    EXPECT_EQ(window.schools.item(1, "category"), 2);

    // The window system sends a click to the list that it has seen, although Tab has closed it meanwhile.
    clickCell(window.schools, 1, "category");
    // Must be fetched while the list is open: afterwards OpenList::window() gives null.
    QWindow* list = OpenList::window()->windowHandle();
    press(window, "Tab");
    const QRect cell = window.schools.cellRect(2, "pupils");
    // The closed list's window gets a click that lies over the cell of row 2; the view has to pass
    // it on to that cell.
    sendClick(list, window.schools.viewport()->mapToGlobal(cell.center()));
    EXPECT_EQ(currentPlace(window), "2 pupils");
}

// A right click on another cell first leaves the current one, so the 5 typed there is stored, and
// makes the clicked cell current before its menu opens.
TEST_F(DataViewTest, ARightClickOpensTheMenuOfItsCell) {
    SchoolWindow& window = open();
    clickCell(window.schools, 1, "pupils");
    type(window, "5");
    const QPoint cell = window.schools.cellRect(2, "pupils").center();
    QTest::mouseClick(window.windowHandle(), Qt::RightButton, {},
                      window.schools.viewport()->mapTo(&window, cell));
    // Stops the test here if there is no menu, since the next line uses the pointer.
    ASSERT_TRUE(QApplication::activePopupWidget());
    QApplication::activePopupWidget()->close();
    EXPECT_EQ(currentPlace(window), "2 pupils");
    EXPECT_EQ(window.schools.item(1, "pupils"), 5);
}

// One press opens the list, and its release happens over the first entry. A short way of the mouse
// must not choose that entry, a longer one must.
TEST_F(DataViewTest, AHandThatTremblesInASlowClickTakesNoEntry) {
    SchoolWindow& window = open();
    const QRect cell = window.schools.cellRect(1, "category");
    // A point 10 pixels from the cell's left side and so many pixels below its lower edge; a
    // negative number lies within the cell.
    const auto below = [&](int pixels) {
        return window.schools.viewport()->mapTo(&window, cell.bottomLeft() + QPoint(10, pixels));
    };
    // Neither the first entry nor empty, so the result tells whether an entry was taken: 2 if not,
    // 1 if so.
    window.schools.setItem(1, "category", 2);
    // The press is 2 pixels above the edge, so the mouse travels 7 pixels in the first round and
    // 14 in the second. The second round needs the 2 that the first has left in place.
    for (const auto& [way, category] : {std::pair{5, 2}, {12, 1}}) { // both end over the first entry
        QTest::mousePress(window.windowHandle(), Qt::LeftButton, {}, below(-2));
        QTest::qWait(QApplication::doubleClickInterval() + 50); // until then the entries ignore a release
        QTest::mouseMove(window.windowHandle(), below(way));
        QTest::mouseRelease(window.windowHandle(), Qt::LeftButton, {}, below(way));
        press(window, "Tab");
        EXPECT_EQ(window.schools.item(1, "category"), category);
    }
}

// The reverse of the trembling hand: a press and release that both fall on an entry choose it at
// once, without waiting for the time of a double click.
TEST_F(DataViewTest, AnEntryIsTakenHoweverFastTheClick) {
    SchoolWindow& window = open();
    clickCell(window.schools, 1, "category");
    // Used again after the list has closed and opened for row 2, so the same view of entries must
    // serve both lists.
    const auto* entries = OpenList::window()->findChild<QAbstractItemView*>();
    const QPoint last =
        entries->visualRect(entries->model()->index(entries->model()->rowCount() - 1, 0)).center();
    QWindow* list = OpenList::window()->windowHandle();
    sendClick(list, entries->viewport()->mapToGlobal(last), Qt::MiddleButton);
    EXPECT_TRUE(OpenList::window()) << "a pressed wheel chooses nothing";
    sendClick(list, entries->viewport()->mapToGlobal(last));
    EXPECT_FALSE(OpenList::window());
    // The last entry of the list is the one for 13.
    EXPECT_EQ(window.schools.item(1, "category"), 13);

    clickCell(window.schools, 2, "category");
    EXPECT_TRUE(entries->selectionModel()->hasSelection()) << "the next list doesn't mark what is chosen";
}

/// Further clicks would leave the refused cell for what lay under the box.
TEST_F(DataViewTest, ADoubleClickOnABoxEndsThere) {
    SchoolWindow& window = open();
    clickCell(window.schools, 1, "pupils");
    type(window, "901");
    // The middle of the search field. If a later click got through to it, the focus would leave
    // the refused cell.
    const QPoint below = window.search->mapTo(&window, window.search->rect().center());
    // Has to be queued before the Tab, because that key press doesn't return until the box is
    // closed; the function then runs in the box's own event loop. It moves the box so that its
    // button lies exactly over the search field, and clicks it.
    QTimer::singleShot(0, &window, [&] {
        QWidget* box = QApplication::activeModalWidget();
        const auto* button = box->findChild<QPushButton*>();
        const QPoint here = button->mapTo(box, button->rect().center());
        box->move(window.mapToGlobal(below) - here);
        QTest::mouseClick(box->windowHandle(), Qt::LeftButton, {}, here);
    });
    // Lets a real box appear instead of having it answered by the test.
    testAnswers().on = false;
    press(window, "Tab");
    testAnswers().on = true; // a further box is a fault
    window.activateWindow();
    settle();
    // Three more clicks follow at the place of the button, the last one 9 pixels beside it. Each
    // must be swallowed and leave the focus in the cell.
    for (const int tremble : {0, 0, 9}) {
        QTest::lastMouseTimestamp -= QTest::mouseDoubleClickInterval; // which it has added behind the click
        QTest::mouseClick(window.windowHandle(), Qt::LeftButton, {}, below + QPoint(tremble, 0));
        settle();
        EXPECT_EQ(currentPlace(window), "1 pupils");
    }
    // The refused text is still there to be corrected.
    EXPECT_EQ(window.schools.typedText(), "901");
}

TEST_F(DataViewTest, ARefusedCellKeepsItsPage) {
    SchoolWindow& window = open();
    auto* pages = new QTabWidget;
    // The layout must be asked for first: addTab gives the view another parent, and parentWidget()
    // would then lead into the tab widget.
    window.schools.parentWidget()->layout()->addWidget(pages);
    pages->addTab(&window.schools, "Schools");
    pages->addTab(new LineEdit, "Other");
    settle();
    clickCell(window.schools, 1, "pupils");
    type(window, "901");
    // Prepared before the key, since the box opens while the key is being handled.
    answerOk();
    press(window, "Ctrl+Tab");
    EXPECT_EQ(currentPlace(window), "1 pupils");
    // Replaces the refused 901 as a whole, so the page can now be left and 90 is stored.
    type(window, "90");
    press(window, "Ctrl+Tab");
    EXPECT_EQ(pages->currentIndex(), 1);
    EXPECT_EQ(window.schools.item(1, "pupils"), 90);
}

// The existing rows have a closed code. A click on one chooses no cell to type in, yet remembers
// the place, so that Down from row 3 reaches the open code of the new row 4.
TEST_F(DataViewTest, WhatStandsUnderAClosedCellIsMeant) {
    SchoolWindow& window = open();
    window.schools.insertRow(); // its code is open
    const QRect code = window.schools.cellRect(3, "code");
    clickAt(window.schools.viewport(), {code.right() - 3, code.center().y()});
    press(window, "Down");
    EXPECT_EQ(currentPlace(window), "4 code");
}

/// Frozen columns lie over a part of the closed list: a click there is theirs.
TEST_F(DataViewTest, AnOpenListLeavesCoveredClicksToOthers) {
    SchoolWindow& window = open();
    // Narrow enough that the columns don't all fit and the view can be scrolled sideways.
    window.resize(400, 320);
    window.schools.freeze("name");
    clickCell(window.schools, 1, "category");
    press(window, "Escape");
    window.schools.horizontalScrollBar()->setValue(60);
    // Read only after scrolling, which shifts the category but not the frozen name; earlier
    // rectangles would be out of date.
    const QRect list = window.schools.cellRect(1, "category"), name = window.schools.cellRect(1, "name");
    clickAt(window.schools.viewport(), list.center());
    ASSERT_TRUE(OpenList::window());
    // Near the right edge of the name, where the scrolled category cell lies underneath.
    clickAt(window.schools.viewport(), {name.right() - 8, name.center().y()});
    EXPECT_EQ(currentPlace(window), "1 name");
}

// Joins the fixture with one Case as its parameter.
class Editing : public DataViewTest, public testing::WithParamInterface<Case> {};

// Plays one case: it notes all texts, goes to the start cell, performs the steps and compares the
// texts, the place and the boxes with what the case expects.
TEST_P(Editing, EndsWhereTheClerkExpects) {
    const Case& test = GetParam();
    SchoolWindow& window = open();
    const QStringList before = values(window.schools);
    const auto clickOn = [&](const QString& cell) {
        clickCell(window.schools, cell.section(' ', 0, 0).toInt(), cell.section(' ', 1));
    };
    window.schools.setCurrentRow(QString(test.start).section(' ', 0, 0).toInt());
    window.schools.setCurrentColumn(QString(test.start).section(' ', 1));
    // One answer for each expected box must be ready before the steps, because a box opens in the
    // middle of one.
    for (int i = 0; i < test.boxes.size(); i++) answerOk();
    for (const QString& step : test.steps) {
        // The first character chooses the action. Whatever begins with none of the four marks is
        // the name of a key, such as "Tab" or "Alt+S".
        if (step.startsWith('\''))
            type(window, step.mid(1));
        else if (step.startsWith('@'))
            clickOn(step.mid(1));
        else if (step.startsWith('='))
            chooseEntry(window.schools, step.mid(1));
        else if (step.startsWith('#'))
            click(window, step.mid(1));
        else
            press(window, step.toLatin1().constData());
    }

    QStringList changed;
    const QStringList after = values(window.schools);
    // Compares by position, which holds only if no step adds or removes a row.
    for (int i = 0; i < after.size(); i++)
        if (after[i] != before[i]) changed += after[i];
    EXPECT_EQ(changed.join(' ').toStdString(), test.changed.toStdString());
    EXPECT_EQ(currentPlace(window).toStdString(), test.current.toStdString());
    EXPECT_EQ(boxes(), test.boxes);
    // Neither the refused clicks and access keys nor Enter behind the last cell may reach the Save
    // button.
    EXPECT_EQ(window.saves, 0);
}

// Makes names that GoogleTest accepts: "nor does a click on another control" becomes
// nor_does_a_click_on_another_control.
INSTANTIATE_TEST_SUITE_P(Cells, Editing, testing::ValuesIn(cases), [](const auto& info) {
    QString name = info.param.what;
    return name.remove('\'').remove(',').replace(' ', '_').toStdString();
});

/// Counts of two classes, each in a part of its own: on paper these are two tables.
static Definition countList() {
    // The item is a column that isn't written to, so it serves as the row's heading and can't be
    // current.
    Definition list{.columns = {{.name = "item", .written = false}}, .table = "counts", .arrowsMove = true};
    std::vector<Caption> counts;
    for (const char* name : {"c5_b", "c5_g", "c8_b", "c8_g"}) {
        // With emptied set to 0, Delete leaves a 0 in such a cell and not null as in the list of
        // schools.
        list.columns.push_back({.name = name, .type = Type::Number, .width = 3, .emptied = 0});
        counts.push_back({name, name});
    }
    makeMatrix(list, {.left = {{"item", "Item"}}, .counts = counts, .across = false});
    // Follows makeMatrix, as nothing before it has given the list cells. The c5 counts keep the
    // part they have, and the c8 counts go to the second.
    for (const char* name : {"c8_b", "c8_g"}) findCell(list, name)->part = 1;
    return list;
}

// Tab finishes all rows of one part before it enters the next, while Left and Right stay in the
// row and cross from part to part.
TEST_F(DataViewTest, CountsAreTypedPartByPart) {
    SchoolWindow& window = open(countList(), 0);
    DataView& counts = window.schools;
    // insertRow gives the number of the new row, so "Appeared" is row 1 and "Passed" row 2.
    for (const char* item : {"Appeared", "Passed"}) counts.setItem(counts.insertRow(), "item", item);
    counts.setCurrentRow(1);
    counts.setCurrentColumn("c5_b");
    // Presses the key so many times and lists the place after each press, so a whole route can be
    // compared at once.
    const auto way = [&](const char* key, int times) {
        QStringList places;
        for (int i = 0; i < times; i++) {
            press(window, key);
            places += currentPlace(window);
        }
        return places.join(", ").toStdString();
    };
    EXPECT_EQ(way("Tab", 8), "1 c5_g, 2 c5_b, 2 c5_g, 1 c8_b, 1 c8_g, 2 c8_b, 2 c8_g, save");
    EXPECT_EQ(way("Backtab", 5), "2 c8_g, 2 c8_b, 1 c8_g, 1 c8_b, 2 c5_g");
    // Starts at 2 c5_g, where the Backtabs ended.
    EXPECT_EQ(way("Right", 2), "2 c8_b, 2 c8_g");
    // In the last column Right has nowhere to go but still takes the 94; the 95 is then typed into
    // no cell, and Left goes on from there.
    type(window, "94");
    press(window, "Right");
    type(window, "95");
    EXPECT_EQ(way("Left", 1), "2 c8_b");
    EXPECT_EQ(counts.item(2, "c8_g"), 94) << "the arrow behind it led nowhere";
    EXPECT_EQ(counts.caption("c8_b", 2), "Passed, c8_b");

    type(window, "7");
    press(window, "Up");
    EXPECT_EQ(counts.item(2, "c8_b"), 7);
    // Back to the cell with the 7, to see that emptying it stores 0.
    press(window, "Down");
    press(window, "Delete");
    press(window, "Up");
    EXPECT_EQ(counts.item(2, "c8_b"), 0);
    clickCell(counts, 2, "c8_b");
    type(window, "3");
    press(window, "Up");
    EXPECT_EQ(counts.item(2, "c8_b"), 3);

    clickCell(counts, 2, "item");
    EXPECT_EQ(currentPlace(window), "2 c5_b") << "that the name stands for";
}

// With a default button, Return saves instead of going on to the next cell. The repeats that a
// held key sends must not save again.
TEST_F(DataViewTest, AHeldEnterCountsOnce) {
    SchoolWindow& window = open();
    window.setDefaultButton(window.save);
    clickCell(window.schools, 1, "name");
    press(window, "Return");
    EXPECT_EQ(window.saves, 1);
    // The last argument marks the event as an automatic repeat.
    QKeyEvent held(QEvent::KeyPress, Qt::Key_Enter, Qt::KeypadModifier, "\r", true);
    QCoreApplication::sendEvent(QApplication::focusWidget(), &held);
    EXPECT_EQ(window.saves, 1);
}

TEST_F(DataViewTest, OpensWithTheCurrentRowInView) {
    EXPECT_EQ(open(schoolList(), 60).schools.verticalScrollBar()->value(), 0);
    // Built without open(), because the current row has to be set before the window is shown.
    auto* window = new SchoolWindow(schoolList(), 60);
    window->schools.setCurrentRow(40);
    openWindow(window);
    // A row scrolled out of view has an empty rectangle.
    EXPECT_FALSE(window->schools.cellRect(40, "name").isEmpty());
}

// A screen reader may keep an interface to a column's heading after the column is hidden. It must
// then report itself invalid and answer with empty values, not reach for a cell that no longer
// exists.
TEST_F(DataViewTest, AScreenReaderMayAskForACellThatHasGone) {
    SchoolWindow& window = open();
    QAccessibleInterface* view = QAccessible::queryAccessibleInterface(&window.schools);
    // The last child belongs to the last column, as the check of its name confirms.
    QAccessibleInterface* rural = view->child(view->childCount() - 1);
    EXPECT_EQ(rural->text(QAccessible::Name), "Rural");
    EXPECT_TRUE(rural->isValid());
    Definition shorter = schoolList();
    findCell(shorter, "rural")->hidden = true;
    window.schools.setDefinition(shorter);
    // Fills the view again, so that the interface is asked beside live rows and not in an empty
    // view.
    for (int row = 1; row <= 3; row++) window.addSchool(row);
    EXPECT_FALSE(rural->isValid());
    EXPECT_TRUE(rural->state().invalid);
    EXPECT_EQ(rural->text(QAccessible::Name), "");
    EXPECT_EQ(rural->rect(), QRect());
}

// Compares nothing itself; it takes a picture of the window with the focus in the view, so that
// the current cell is shown as marked.
TEST_F(DataViewTest, Look) {
    SchoolWindow& window = open();
    window.schools.setFocus();
    settle();
    screenshot(window, "list");
}
