/*
 * Checks what the list puts on the screen, on paper and into a screen reader: pages of a preview,
 * scrolling, columns that stay, the place of the editor, printing and accessible cells. A test
 * calls open first, which makes a window with numbered schools or with a definition of its own,
 * and then sizes, scrolls, clicks or types in it. Positions are compared in the coordinates of the
 * list's viewport, where an empty cellRect means that the cell is out of view. Sizes are set in
 * pixels and chosen so that something has to give way.
 */
#include "platform/ui/printer.h"
#include "tests/platform/db/fulldisk.h"
#include "tests/platform/ui/printingsystem.h"
#include "tests/platform/ui/schoollist.h"

#include <QAccessible>
#include <QApplication>
#include <QDialog>
#include <QDir>
#include <QFileInfo>
#include <QPushButton>
#include <QScrollArea>
#include <QScrollBar>
#include <QTest>
#include <QThread>
#include <QTimer>
#include <QToolButton>

/// What the control shows: pages, scrolled rows, and the cells that a screen reader hears.
class DataViewPages : public WindowTest {
protected:
    // Each call makes another window, and the member window points to the latest. The definition
    // is taken by value because a test may change its copy first.
    DataView& open(int rows, Definition definition = schoolList()) {
        window = new SchoolWindow(std::move(definition), rows);
        openWindow(window);
        settle();
        return window->schools;
    }

    /// Prints a list that takes a moment, and clicks Cancel in the dialog that comes then.
    void printAndCancel() {
        Definition slow = schoolList();
        // A pause of 1 ms a call adds up to about a second over 1000 rows, long enough for the
        // dialog to come.
        findCell(slow, "pupils")->background = [](const RowRef&) {
            QThread::msleep(1);
            return QColor();
        };
        DataView& many = open(1000, slow);
        bool cancelled = false;
        QTimer user;
        // With an interval of 0 this runs whenever events are handled, also inside print. Until
        // the dialog is there it does nothing. It clicks the first button that it finds, so Cancel
        // must be that one.
        QObject::connect(&user, &QTimer::timeout, [&] {
            auto* dialog = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            if (!dialog) return;
            cancelled = true;
            dialog->findChild<QPushButton*>()->click();
        });
        user.start(0);
        EXPECT_EQ(many.print(), -1);
        // The -1 alone could come from another failure, so the click is checked as well.
        EXPECT_TRUE(cancelled);
    }

    // Null until open has been called.
    SchoolWindow* window = nullptr;
};

TEST_F(DataViewPages, PreviewStopsAtItsEndsAndComesBackToTheCell) {
    DataView& schools = open(200);
    schools.setCurrentRow(150);
    schools.setCurrentColumn("pupils");
    // Whatever this script does when the end is passed, the cell has to be current again after the
    // preview.
    schools.on.passedend = [&] { return schools.leaveCell(), 1; };
    schools.setPreview(true);
    settle();
    EXPECT_GT(schools.pageCount(), 2);
    EXPECT_EQ(schools.page(), 1);
    schools.showPage(-1);
    EXPECT_EQ(schools.page(), 1);
    // More presses than there are pages, so the last ones must change nothing.
    for (int i = 0; i < 50; i++) press(*window, "PgDown");
    EXPECT_EQ(schools.page(), schools.pageCount());
    schools.verticalScrollBar()->setValue(0); // dragging the scroll bar changes the page, too
    EXPECT_EQ(schools.page(), 1);
    schools.verticalScrollBar()->setValue(schools.verticalScrollBar()->maximum());
    EXPECT_EQ(schools.page(), schools.pageCount());
    // Keys typed in the preview must not reach the cell behind it: school 150 keeps its 10 * 150
    // pupils.
    type(*window, "5");
    press(*window, "Tab");
    schools.setPreview(false);
    settle();
    EXPECT_EQ(schools.item(150, "pupils"), Value(1500));
    EXPECT_EQ(schools.currentColumn(), "pupils");
    EXPECT_FALSE(schools.cellRect(150, "pupils").isEmpty());

    schools.setZoom(300);
    // A new definition starts at 100 again, whatever zoom the former one had.
    schools.setDefinition(schoolList());
    EXPECT_EQ(schools.zoom(), 100);
}

TEST_F(DataViewPages, KeysReachEveryPartOfAPreview) {
    DataView& schools = open(200);
    schools.setPreview(true);
    // At twice the size a page is wider than the window, which gives the Left and Right keys
    // something to scroll.
    schools.setZoom(200);
    schools.setFocus();
    settle();
    const QScrollBar *across = schools.horizontalScrollBar(), *down = schools.verticalScrollBar();
    for (int i = 0; i < 100; i++) press(*window, "Right");
    EXPECT_EQ(across->value(), across->maximum());
    press(*window, "Left");
    EXPECT_LT(across->value(), across->maximum());
    press(*window, "Down");
    press(*window, "Down");
    press(*window, "Up");
    // Two steps down and one up leave exactly one, so both keys move by the same amount.
    EXPECT_EQ(down->value(), down->singleStep());
    press(*window, "End");
    EXPECT_EQ(schools.page(), schools.pageCount());
    press(*window, "Home");
    EXPECT_EQ(schools.page(), 1);
}

TEST_F(DataViewPages, PrintsTheTypedValueAndCanBeCancelled) {
    DataView& schools = open(3);
    testAnswers().printTo = folder() + "/list.pdf";
    schools.setCurrentColumn("pupils");
    type(*window, "77");
    // The 77 is still in the editor, as no key has left the cell. Printing accepts it first, and
    // the row has it afterwards.
    EXPECT_EQ(schools.print(), 1);
    EXPECT_GT(QFileInfo(testAnswers().printTo).size(), 1000);
    EXPECT_EQ(schools.item(1, "pupils"), Value(77));

    const auto printed = [] {
        QFile file(testAnswers().printTo);
        return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
    };
    // Kept to show that a print that fails or is cancelled leaves the older file as it was.
    const QByteArray former = printed();
    {
        // The disk counts as full only while this object lives. The braces end that before the
        // next print.
        const FullDisk full;
        answerOk();
        EXPECT_EQ(schools.print(), -1);
    }
    EXPECT_TRUE(lastBox().startsWith("Schools: This could not be printed.\r\rThe disk is full"))
        << lastBox().toStdString();
    // Compared outside EXPECT_EQ, so a failure doesn't write the bytes of a whole PDF into the
    // log.
    EXPECT_TRUE(printed() == former);

    printAndCancel();
    EXPECT_TRUE(printed() == former);
    // Hidden files are listed too, so a half-written one left behind would be found.
    EXPECT_EQ(QDir(folder()).entryList({"*.pdf"}, QDir::Files | QDir::Hidden), QStringList("list.pdf"));
}

TEST_F(DataViewPages, WithoutAPrinterEveryPrintGetsAFileOfItsOwn) {
    DataView& schools = open(3);
    const QString first = folder() + "/first.pdf", second = folder() + "/second.pdf";
    for (const QString& file : {first, second}) {
        answerFile(file);
        EXPECT_EQ(schools.print(), 1);
    }
    EXPECT_TRUE(QFile::exists(first) && QFile::exists(second));
    // Giving no file name cancels the print. The result is -1, as for a failure, but there is no
    // box to answer.
    answerFile("");
    EXPECT_EQ(schools.print(), -1);
    answerFile(folder() + "/missing/third.pdf");
    answerOk();
    EXPECT_EQ(schools.print(), -1);
    EXPECT_TRUE(lastBox().endsWith("/missing/third.pdf\" can't be written.")) << lastBox().toStdString();
}

TEST_F(DataViewPages, PaperHasWhatThePrintingSystemTakes) {
    const PrintingSystem system(folder());
    Definition list = schoolList();
    // The title and the printer's name begin with dashes, as options do. They have to arrive as
    // the values of -t and -d.
    list.title = "--help";
    DataView& schools = open(3, list);
    printer().name = "-Office";
    printer().page.setPageSize(QPageSize(QPageSize::A5));
    printer().options = {{"InputSlot", "Tray 2"}};
    // These hold for one print, while options stay for later ones.
    printer().once = {{"copies", "2"}, {"page-ranges", "2-3"}};

    system.refuse("It takes no jobs.");
    answerOk();
    EXPECT_EQ(schools.print(), -1);
    EXPECT_EQ(lastBox(), "--help: This could not be printed.\r\rIt takes no jobs.");
    system.refuse("");
    // The refused print has not used up the settings for one print: the next still asks for 2
    // copies of pages 2-3. The one after it is back to 1 copy of everything, and keeps the tray.
    for (const auto& [copies, pages] : {std::pair{"2", "-o page-ranges=\"2-3\" "}, {"1", ""}}) {
        EXPECT_EQ(schools.print(), 1);
        const QStringList asked = system.asked();
        ASSERT_FALSE(asked.isEmpty());
        EXPECT_EQ(
            asked.mid(0, asked.size() - 1).join(' '),
            QString("-s -d -Office -t --help -o Collate=\"True\" -o InputSlot=\"Tray 2\" -o copies=\"") +
                copies + "\" -o media=\"A5\" " + pages + "-o sides=\"one-sided\" --");
        EXPECT_FALSE(QFile::exists(asked.last())) << "the printing system has its own";
    }
    EXPECT_GT(QFileInfo(folder() + "/sheets.pdf").size(), 1000);
    printAndCancel();
    // The cancelled print handed nothing over. The two jobs before it were already read by asked,
    // which tells only what came since.
    EXPECT_EQ(system.asked(), QStringList());
}

TEST_F(DataViewPages, EditorNeverCoversHeadingsOrFrozenColumns) {
    DataView& schools = open(100);
    // Too small for all columns and rows, so both scroll bars have a way to go.
    window->resize(330, 260);
    schools.freeze("Code");
    schools.setCurrentRow(50);
    schools.setCurrentColumn("name");
    settle();
    // Needs the editor to have the focus. Its geometry is compared with cell rectangles directly,
    // so both must count from the viewport's corner.
    const auto shown = [] { return QApplication::focusWidget()->geometry(); };
    const QRect heading(0, 0, schools.viewport()->width(), schools.cellRect(1, "name").top());
    // Steps of 7 pixels also stop where the cell is partly hidden behind the column that stays.
    for (int x = 0; x <= schools.horizontalScrollBar()->maximum(); x += 7) {
        schools.horizontalScrollBar()->setValue(x);
        const QRect cell = schools.cellRect(50, "name"), code = schools.cellRect(50, "code");
        EXPECT_FALSE(shown().intersects(code)) << x;
        const bool isLegible = cell.width() > cell.height(); // else the editor needs more room
        EXPECT_TRUE(!isLegible || cell.contains(shown())) << x;
    }
    for (int y = 0; y <= schools.verticalScrollBar()->maximum(); y += 7) {
        schools.verticalScrollBar()->setValue(y);
        EXPECT_FALSE(shown().intersects(heading)) << y;
    }
    type(*window, "x"); // typing scrolls back to the current cell
    EXPECT_FALSE(schools.cellRect(50, "name").isEmpty());
}

TEST_F(DataViewPages, InACellWiderThanTheWindowTheCaretStaysInView) {
    DataView& schools = open(9);
    window->resize(150, 260);
    schools.setCurrentColumn("name");
    settle();
    const int scrolled = schools.horizontalScrollBar()->value();
    for (const char* name : {"GOVT. PRIMARY SCHOOL", "South"}) {
        type(*window, name);
        auto* field = static_cast<QLineEdit*>(QApplication::focusWidget());
        // The caret is given in the field's coordinates. Adding the field's position below turns
        // it into those of the viewport.
        const QRect caret = field->inputMethodQuery(Qt::ImCursorRectangle).toRect();
        EXPECT_TRUE(schools.viewport()->rect().contains(caret.center() + field->pos())) << name;
        press(*window, "Down");
        // Leaving the long name must undo the scrolling that its caret needed, so the next row
        // starts at the same place.
        EXPECT_EQ(schools.horizontalScrollBar()->value(), scrolled) << name;
    }
}

TEST_F(DataViewPages, OnASmallScreenTheWindowScrollsToWhatHasTheKeys) {
    DataView& schools = open(45);
    schools.setMinimumHeight(1000); // higher than the screen
    schools.setFocus();
    settle();
    for (const char* key : {"Ctrl+End", "Ctrl+Home", "Alt+S", "Shift+Tab"}) {
        press(*window, key);
        const QWidget* control = QApplication::focusWidget();
        // The visible part is as large as the control itself, so nothing of it is cut off.
        EXPECT_EQ(control->visibleRegion().boundingRect(), control->rect()) << key;
    }
    // A click may be one of two, so what it hits stays where it is, even at the edge.
    QScrollBar* bar = window->findChild<QScrollArea*>()->verticalScrollBar();
    // Stops 20 pixels before the end, with the button near the edge of what is seen.
    bar->setValue(bar->maximum() - 20);
    // Counted from here, as the keys above may have saved already.
    const int saves = window->saves, scrolled = bar->value();
    // Sent to the window, and Qt finds the control under that point. Sent to the button itself,
    // the click would count even if the button had scrolled away.
    QTest::mouseClick(window->windowHandle(), Qt::LeftButton, {}, window->save->mapTo(window, QPoint(20, 3)));
    settle();
    EXPECT_EQ(window->saves, saves + 1);
    EXPECT_EQ(bar->value(), scrolled);
    const QWidget* seen = window->findChild<QScrollArea*>()->viewport();
    const QPoint edge = seen->mapTo(window, QPoint(30, seen->height() - 1));
    // Twenty positions one pixel apart let the lower edge cut the rows at different heights.
    for (int cut = 60; cut < 80; cut++) {
        bar->setValue(cut);
        // Moves the test's clock on, or Qt would take two clicks at the same point for a double
        // click.
        QTest::lastMouseTimestamp += QTest::mouseDoubleClickInterval;
        QTest::mouseClick(window->windowHandle(), Qt::LeftButton, {}, edge);
        settle();
        // Worked out after the click. Had it scrolled the window, this point would lie in another
        // row than the one chosen.
        const QPoint place = schools.viewport()->mapFrom(window, edge);
        EXPECT_TRUE(schools.cellRect(schools.currentRow(), "code").contains(place)) << cut;
    }
}

/// Else the next click, or the second half of a double click, would hit another cell.
TEST_F(DataViewPages, WhatIsClickedStaysUnderTheMouse) {
    Definition list{.columns = {{.name = "item", .written = false}}, .table = "counts", .arrowsMove = true};
    std::vector<Caption> counts;
    for (const char letter : std::string("abcdefghijklmnop")) {
        // Sixteen narrow columns of numbers, more than the window can show at once.
        list.columns.push_back({.name = QChar(letter), .type = Type::Number, .width = 3});
        counts.push_back({QChar(letter), QChar(letter)});
    }
    makeMatrix(list, {.left = {{"item", "Item"}}, .counts = counts, .across = false, .down = false});
    DataView& view = open(0, list);
    for (int row = 1; row <= 60; row++) view.insertRow();
    window->resize(330, 260);
    settle();
    QScrollBar *across = view.horizontalScrollBar(), *down = view.verticalScrollBar();
    const QRect seen = view.viewport()->rect();
    const QPoint corner = view.cellRect(1, "a").topLeft(); // under the headings, beside the names
    for (int scrolled = 40; scrolled < 120; scrolled += 3)
        for (const QPoint& place : {seen.center(), seen.bottomRight(), corner}) {
            // Set anew for each place, so one click can't spoil the start of the next.
            across->setValue(scrolled);
            down->setValue(scrolled);
            clickAt(view.viewport(), place);
            const QPoint after(across->value(), down->value());
            // Asked for after the click: the cell that became current must still lie under the
            // mouse.
            const QRect cell = view.cellRect(view.currentRow(), view.currentColumn());
            EXPECT_TRUE(cell.contains(place)) << scrolled << ' ' << place.x();
            EXPECT_EQ(after, QPoint(scrolled, scrolled));
            type(*window, "7");
            EXPECT_EQ(QPoint(across->value(), down->value()), after) << "typing moves nothing";
            EXPECT_TRUE(seen.contains(QApplication::focusWidget()->geometry()))
                << "what is typed can be read";
        }
    clickAt(view.viewport(), seen.bottomRight());
    const int before = across->value();
    press(*window, "Tab");
    // A click leaves a cut cell where it is, but a key scrolls on by more than a quarter of the
    // width.
    EXPECT_GT(across->value(), before + seen.width() / 4) << "keys show what comes next";
}

TEST_F(DataViewPages, AClickAroundALabelIsForItsAnswer) {
    Definition form{.columns = {{.name = "name", .width = 9}, {.name = "head", .width = 9}},
                    .table = "school"};
    // One line with two numbered questions, and a gap of 3 characters between the first answer and
    // the second label.
    form.detail.push_back({.lines = {{{.text = "1"},
                                      {.text = "Name"},
                                      {.column = "name", .look = Look::Field},
                                      {.chars = 3},
                                      {.text = "2"},
                                      {.text = "Head"},
                                      {.column = "head", .look = Look::Field}}},
                           .frame = false});
    form.pagePerRow = true;
    DataView& view = open(0, form);
    view.insertRow();
    settle();
    const QRect name = view.cellRect(1, "name"), head = view.cellRect(1, "head");
    const auto chosen = [&](int x) {
        // Otherwise the cell from the click before would stay current and pass for the result of
        // this one.
        view.chooseNoCell();
        clickAt(view.viewport(), {x, name.center().y()});
        return view.currentColumn();
    };
    // The number, the label and the room between them all lead to the answer on their right.
    for (int x = 0; x < name.left(); x++) EXPECT_EQ(chosen(x), "name") << x;
    EXPECT_EQ(chosen(name.right() + 3), "") << "the room around an answer";
    EXPECT_EQ(chosen(head.left() - 3), "head");
}

TEST_F(DataViewPages, AWindowThatGrowsShowsWhatStandsBeforeItsCell) {
    DataView& schools = open(9);
    schools.setCurrentColumn("name");
    // The list has to scroll correctly without the help of being in the active window.
    QWidget active; // the active window is another one while this one opens
    active.show();
    active.activateWindow();
    for (const char* staying : {"", "name"}) {
        schools.freeze(staying);
        window->resize(90, 260); // too narrow for any column to stay
        settle();
        // At 90 pixels the list scrolls to the name and hides the code before it. At 330 there is
        // room for both, so it has to come back to 0.
        EXPECT_GT(schools.horizontalScrollBar()->value(), 0) << staying;
        window->resize(330, 260);
        settle();
        EXPECT_EQ(schools.horizontalScrollBar()->value(), 0) << staying;
        // There is still something to scroll to, so the 0 above is the list's choice and not the
        // only value left.
        EXPECT_GT(schools.horizontalScrollBar()->maximum(), 0);
    }
}

TEST_F(DataViewPages, AsManyColumnsStayAsLeaveRoomForTheOthers) {
    DataView& schools = open(9);
    // Asks for more columns than can stay. How many do is decided by the width, and the wish
    // itself is kept: back at 330, the name stays again after it had to go at 250.
    schools.freeze("category");
    for (const auto& [width, staying] : {std::pair{330, "code name"}, {250, "code"}, {330, "code name"}}) {
        window->resize(width, 260);
        settle();
        // Scrolled to the far end, code and name are in view only if they stay.
        schools.horizontalScrollBar()->setValue(schools.horizontalScrollBar()->maximum());
        QStringList seen;
        for (const char* column : {"code", "name"})
            if (!schools.cellRect(1, column).isEmpty()) seen << column;
        EXPECT_EQ(seen.join(' '), staying) << width;
    }
}

TEST_F(DataViewPages, ScrollBarsFitAtOnceAndNeitherStaysForTheOther) {
    DataView& schools = open(9);
    schools.resize(300, 100);
    // Checked without settle: the ranges must be right as soon as resize returns.
    EXPECT_TRUE(schools.horizontalScrollBar()->maximum() && schools.verticalScrollBar()->maximum());
    schools.verticalScrollBar()->setValue(999);
    const QRect last = schools.cellRect(9, "rural");
    schools.resize(schools.viewport()->size() + QSize(400, 400));
    EXPECT_FALSE(schools.horizontalScrollBar()->isVisible() || schools.verticalScrollBar()->isVisible());
    // The list was scrolled to its end. Once everything fits it must return to the start, which
    // moves the last cell.
    EXPECT_NE(schools.cellRect(9, "rural"), last);
    // With exactly the room that the rows need there is no scroll bar.
    const QRect rows(QPoint(), schools.cellRect(9, "rural").bottomRight() + QPoint(2, 2));
    // The frame takes its width on both sides. If one scroll bar stayed here, it would take room
    // from the rows and so make the other one necessary.
    schools.resize(rows.size() + QSize(2, 2) * schools.frameWidth());
    EXPECT_FALSE(schools.horizontalScrollBar()->isVisible() || schools.verticalScrollBar()->isVisible());
}

TEST_F(DataViewPages, PagesMadeOfPartsEachLieTheirWay) {
    // The second part is a copy of the finished first one and differs only in the way its paper
    // lies.
    Definition upright{.title = "Form", .paper = Paper::Portrait, .parts = {schoolList()}}, turned = upright;
    turned.paper = Paper::Landscape;
    DataView& pages = open(0, {.title = "Forms", .parts = {upright, turned}});
    // Nobody has asked for a preview: a list made of parts is shown as pages from the start.
    EXPECT_TRUE(pages.isPreview());
    EXPECT_EQ(pages.pageCount(), 2);
    // Page 1 is upright, yet the width already allows for the wider page 2.
    EXPECT_GT(pages.horizontalScrollBar()->maximum(), 0) << "room for the turned one";
    pages.showPage(+1);
    EXPECT_EQ(pages.page(), 2);
    testAnswers().printTo = folder() + "/forms.pdf";
    EXPECT_EQ(pages.print(), 1);
}

TEST_F(DataViewPages, TheBoxInItsTitleFillsTheWindowAndBack) {
    DataView& schools = open(30);
    schools.setTitle("Schools of the block");
    settle();
    screenshot(*window, "title");
    const QRect before = schools.geometry();
    QWidget* box = schools.findChild<QToolButton*>("maximise");
    clickAt(box, box->rect().center());
    EXPECT_EQ(schools.size(), schools.parentWidget()->size());
    // While it fills the window, the list must still be found under its name.
    EXPECT_EQ(window->control<DataView>("schools"), &schools);
    screenshot(*window, "title-maximised");
    clickAt(box, box->rect().center());
    // The second click brings back the exact place and size, and the rows are the same as before.
    EXPECT_EQ(schools.geometry(), before);
    EXPECT_EQ(schools.item(30, "name"), Value("School 30"));
}

TEST_F(DataViewPages, ScreenReadersHearHeadingAndValue) {
    DataView& schools = open(2);
    schools.setCurrentRow(2);
    schools.setCurrentColumn("pupils");
    settle();
    EXPECT_EQ(QApplication::focusWidget()->accessibleName(), "Pupils, row 2");
    QAccessibleInterface* list = QAccessible::queryAccessibleInterface(&schools);
    // Two rows of six cells, counted row by row: child 8 is 6 + 2, the category in row 2, and
    // child 5 is the last cell of row 1. The test stops here if the count is wrong, since the
    // children are used below.
    ASSERT_EQ(list->childCount(), 12);
    QAccessibleInterface* category = list->child(8);
    EXPECT_EQ(category->text(QAccessible::Name), "Category");
    EXPECT_EQ(list->child(2)->text(QAccessible::Value), "Primary");
    EXPECT_EQ(list->indexOfChild(category), 8);
    EXPECT_EQ(category->parent(), list);
    const QPoint middle = category->rect().center();
    // The middle of the cell must lead back to the same child, so rect and childAt have to share
    // their coordinates.
    EXPECT_EQ(list->childAt(middle.x(), middle.y()), category);
    // The current cell is represented by its editor, so a reader doesn't meet it twice.
    EXPECT_EQ(list->child(9)->object(), QApplication::focusWidget());
    EXPECT_EQ(list->child(5)->role(), QAccessible::CheckBox);
    schools.setCurrentColumn("category");
    settle();
    EXPECT_EQ(list->child(8)->object(), QApplication::focusWidget());
    // The same child now stands for the editor, and its name has the row and the value added to
    // the heading.
    EXPECT_EQ(list->child(8)->text(QAccessible::Name), "Category, row 2: 7");
}
