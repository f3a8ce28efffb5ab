/*
 * Opens the shell's windows by name and works them through clicks and keys, as a user would.
 * inNextWindow() sets up a handler for the window that opens next, so it has to come before the
 * call or click that opens it; nested handlers follow dialogs opened from dialogs. The
 * expectations read controls, palettes and toolbar state, some inside a handler and some after the
 * window has closed.
 */
#include "platform/ui/controls.h"
#include "shell/scripterror.h"
#include "tests/support/windowtest.h"

#include <QRegularExpression>
#include <QToolBar>

/// The information windows and dialogs of the shell.
class ShellTest : public WindowTest {};

TEST_F(ShellTest, AboutMemoryAndDevelopmentTeamStackAndCloseInReverse) {
    // Each handler adds its name as its last act, so the order of the names shows that a window
    // resumes only after the one above it has closed.
    QStringList closed;
    inNextWindow([&](Window& about) {
        screenshot(about, "w_about");
        inNextWindow([&](Window& memory) {
            screenshot(memory, "w_freemem");
            const QString total = memory.control<Label>("st_pyhsical")->text();
            // At least one group of thousands is required: 16,384 matches, 512 does not.
            EXPECT_TRUE(QRegularExpression("^[0-9]{1,3}(,[0-9]{3})+$").match(total).hasMatch())
                << total.toStdString();
            inNextWindow([&](Window& team) {
                screenshot(team, "w_devteam");
                EXPECT_EQ(openWindows().size(), 3);
                click(team, "cb_proceed");
                closed << "team";
            });
            click(memory, "cb_2");
            // Escape must not close this window; only the click on cb_ok ends it.
            press(memory, "Escape");
            EXPECT_FALSE(memory.isClosed());
            click(memory, "cb_ok");
            closed << "memory";
        });
        click(about, "cb_1");
        EXPECT_FALSE(about.control<Label>("st_cpu_type")->text().isEmpty());
        click(about, "cb_ok");
        closed << "about";
    });
    openWindow("w_about");
    EXPECT_EQ(closed, QStringList({"team", "memory", "about"}));
}

TEST_F(ShellTest, ThePersonBoxWithTheFocusIsRed) {
    inNextWindow([](Window& team) {
        // Lists whichever of the three boxes have red text, so one comparison shows both that the
        // right box is red and that the others are not.
        const auto red = [&] {
            QStringList names;
            for (const char* box : {"mle_3", "mle_2", "mle_4"})
                if (team.control(box)->palette().color(QPalette::Text) == Qt::red) names << box;
            return names;
        };
        EXPECT_EQ(red(), QStringList("mle_3"));
        press(team, "Tab");
        EXPECT_EQ(red(), QStringList("mle_2"));
        // Two more steps take the focus past the three boxes, and no red may remain.
        press(team, "Tab");
        press(team, "Tab");
        EXPECT_EQ(red(), QStringList());
        clickCloseBox(team);
    });
    openWindow("w_devteam");
}

TEST_F(ShellTest, TheProgressWindowKeepsTheLinesOfEarlierJobs) {
    // The blanks around the title test the trimming: both the heading and the first line of the
    // list must read "Upgrading".
    openWindow("w_processing", "  Upgrading ");
    Window& progress = openedWindow("w_processing");
    auto* lines = progress.control<ListBox>("lb_msg");
    EXPECT_EQ(progress.control<QPlainTextEdit>("mle_msg")->toPlainText(), "Upgrading");
    // Z is added before A to show that the list keeps the order of arrival and does not sort. Its
    // lines count from 1.
    lines->addLine("Z : Ok");
    lines->addLine("A : Ok");
    screenshot(progress, "w_processing");
    EXPECT_EQ(QStringList({lines->text(1), lines->text(2), lines->text(3)}),
              QStringList({"Upgrading", "Z : Ok", "A : Ok"}));
    clickCloseBox(progress);

    // The window is looked up again, as the reference above belongs to the closed one. The list
    // begins anew with a single line.
    openWindow("w_processing", "Again");
    EXPECT_EQ(openedWindow("w_processing").control<ListBox>("lb_msg")->totalItems(), 1);
}

TEST_F(ShellTest, AFailedScriptIsShownAndPrinted) {
    // The window takes its content from this global, which therefore has to be filled before it
    // opens. Eight repeats make a text of 184 characters, to show how a long message fits.
    scriptError = {.number = 2,
                   .text = QString("Null object reference. ").repeated(8),
                   .window = "w_master",
                   .object = "cb_next",
                   .event = "clicked",
                   .line = 0};
    // Sends the print to a file, whose existence then proves that cb_print has printed.
    testAnswers().printTo = folder() + "/error.pdf";
    inNextWindow([&](Window& error) {
        screenshot(error, "w_system_error");
        click(error, "cb_print");
        EXPECT_TRUE(QFile::exists(testAnswers().printTo));
        click(error, "cb_continue");
    });
    openWindow("w_system_error");
}

/// A frame under the main frame's name, with its toolbar.
class FrameWithToolbar : public Window {
    Q_OBJECT
public:
    FrameWithToolbar() : Window(Frame) { setMenu("m_vemu2"); }
};

TEST_F(ShellTest, TheToolbarDialogMovesAndHidesTheFramesToolbarAtOnce) {
    // Has to be in place before openWindow() asks for "w_main", and lasts until the test ends.
    const WindowEntry<FrameWithToolbar> standIn("w_main");
    openWindow("w_main");
    Window& frame = openedWindow("w_main");
    auto* toolbar = frame.findChild<QToolBar*>();
    inNextWindow([&](Window& dialog) {
        screenshot(dialog, "w_toolbars");
        EXPECT_TRUE(dialog.control<RadioButton>("rb_top")->isChecked());
        click(dialog, "rb_left");
        EXPECT_EQ(frame.toolBarArea(toolbar), Qt::LeftToolBarArea);
        // Return hides the toolbar here and shows it again further down, so the same key works as
        // a switch.
        press(dialog, "Return");
        EXPECT_TRUE(toolbar->isHidden());
        click(dialog, "rb_floating");
        EXPECT_TRUE(toolbar->isFloating());
        // Choosing a new place for a hidden toolbar moves it without showing it.
        EXPECT_TRUE(toolbar->isHidden());
        press(dialog, "Return");
        EXPECT_FALSE(toolbar->isHidden());
        click(dialog, "cbx_showtext");
        EXPECT_EQ(toolbar->toolButtonStyle(), Qt::ToolButtonTextUnderIcon);
        click(dialog, "cb_2");
    });
    openWindow("w_toolbars");

    // A second dialog has to read its settings from the toolbar as the first one left it:
    // floating, with text.
    inNextWindow([&](Window& dialog) {
        EXPECT_TRUE(dialog.control<RadioButton>("rb_floating")->isChecked());
        EXPECT_TRUE(dialog.control<CheckBox>("cbx_showtext")->isChecked());
        click(dialog, "rb_bottom");
        EXPECT_FALSE(toolbar->isFloating());
        EXPECT_EQ(frame.toolBarArea(toolbar), Qt::BottomToolBarArea);
        click(dialog, "cbx_showtext");
        click(dialog, "cb_2");
    });
    openWindow("w_toolbars");
}

#include "shell_test.moc"
