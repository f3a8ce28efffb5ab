/*
 * Opens journal windows, drives them by scripts, keys and close requests, and compares what they
 * wrote with the expected order. All windows share one global journal, so a test often clears it
 * again once its own set-up has written there. An openWindow call for a dialog returns only when
 * the dialog has gone, so whatever is to act in the dialog, and the answers to boxes, must be
 * queued before that call. Posted events and the deletion of closed windows come later, and
 * settle() lets them happen before the journal is read.
 */
#include "platform/db/database.h"
#include "platform/db/transaction.h"
#include "platform/system/folders.h"
#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"
#include "tests/platform/ui/journalwindow.h"
#include "tests/support/windowtest.h"

#include <QAbstractButton>
#include <QApplication>
#include <QFile>
#include <QMessageBox>
#include <QTest>
#include <QTimer>

class EventsTest : public WindowTest {
protected:
    // The journal is a global that outlives the fixture, so entries of a former test would
    // otherwise stand before those of the next.
    EventsTest() { journal.clear(); }

    // Nobody here deletes the window that this returns: it goes by itself after it was closed, and
    // then writes "deleted".
    static JournalWindow* frame(const QString& name) { return new JournalWindow(Window::Frame, name); }
    static JournalWindow* dialog(const QString& name) { return new JournalWindow(Window::Modal, name); }
};

TEST_F(EventsTest, EventsAreFoundByNameInAnyLetterCase) {
    JournalWindow* window = frame("w");
    openWindow(window);
    journal.clear();
    window->trigger("Ue_Zoom", 50);
    // Without an argument the event still runs, and its int parameter arrives as 0: hence "w zoom
    // 0".
    window->trigger("UE_ZOOM");
    // JournalWindow declares no ue_save, so this call and the next one each leave a line in the
    // log and nothing in the journal.
    window->trigger("ue_save");
    window->trigger("hide"); // Qt's own slot is no event
    EXPECT_EQ(journal, QStringList({"w zoom 50", "w zoom 0"}));
    EXPECT_TRUE(window->isVisible());
    QFile log(dataFolder() + "/vemu.log");
    ASSERT_TRUE(log.open(QFile::ReadOnly));
    // This counts in the whole log file, so it holds only while nothing else has written the
    // phrase there.
    EXPECT_EQ(log.readAll().count("has no event"), 2) << "the events of every window may be missing";
}

TEST_F(EventsTest, PostedEventWaitsForTheOpenersScriptAndItsDialogs) {
    // Two posted events are compared. The one of the frame has to wait until this whole script is
    // over, even though a dialog runs its own events in between. The one of the dialog must run
    // while the script stands still in openWindow, for it is what closes the dialog.
    runScript([] {
        JournalWindow* transfer = frame("transfer");
        transfer->whenOpened = [=] { transfer->post("Ue_PostOpen"); };
        openWindow(transfer);
        journal << "opener writes labels";

        JournalWindow* question = dialog("question");
        question->whenOpened = [=] { question->post("Ue_PostOpen"); };
        question->whenPosted = [=] { question->close(); };
        // The next window gets a handler that does nothing, because the question closes itself in
        // its posted event.
        testAnswers().windows.push_back([](Window&) {});
        openWindow(question);
        journal << "opener ends";
    });
    // Only now does the posted event of the frame run, and the closed question is deleted after
    // it.
    settle();
    EXPECT_EQ(journal, QStringList({"transfer open", "opener writes labels", "question open",
                                    "question postopen, drawn", "question closequery", "question close",
                                    "opener ends", "transfer postopen, drawn", "question deleted"}));
}

/// The login works like this: the dialog on top opens the frame and closes itself and the dialog under it,
/// whose script is still running.
TEST_F(EventsTest, DialogClosedFromADialogAboveItLivesUntilItsScriptHasEnded) {
    JournalWindow* splash = dialog("splash");
    auto* proceed = splash->put<Button>("cb_cont", "Continue");
    // The scripts nest: this one waits in openWindow(login) while the script of the button on the
    // login runs.
    splash->on(proceed, "clicked", [=] {
        JournalWindow* login = dialog("login");
        login->on(login->put<Button>("cb_ok", "&Ok"), "clicked", [=] {
            JournalWindow* main = frame("main");
            main->whenOpened = [=] { main->post("ue_postopen"); };
            openWindow(main);
            login->close();
            // The splash closes while its own click script still waits further down the stack.
            // That script goes on to call splash->note, so deleting the window here would leave it
            // with a dangling pointer. The journal therefore has both "deleted" entries at the
            // very end.
            splash->close();
            login->note("script ends");
        });
        inNextWindow([](Window& window) { click(window, "cb_ok"); });
        openWindow(login);
        splash->note("script ends");
    });
    inNextWindow([](Window& window) { click(window, "cb_cont"); });
    openWindow(splash);
    journal << "start ends";
    settle();
    EXPECT_EQ(journal,
              QStringList({"splash open", "login open", "main open", "login closequery", "login close",
                           "splash closequery", "splash close", "login script ends", "splash script ends",
                           "start ends", "main postopen, drawn", "login deleted", "splash deleted"}));
    // Both dialogs have gone, so the frame that the login opened has to be the active window.
    EXPECT_TRUE(openWindows().last()->isActiveWindow());
}

TEST_F(EventsTest, WindowClosedByItsOpenEventIsNeverShown) {
    // Both kinds are tried, because for a dialog openWindow also has to notice that there is
    // nothing left to wait for; otherwise the call would hang.
    for (Window::Kind kind : {Window::Frame, Window::Modal}) {
        journal.clear();
        auto* window = new JournalWindow(kind);
        window->whenOpened = [=] { window->close(); };
        openWindow(window);
        // The window may be read only before settle(), which deletes it.
        EXPECT_FALSE(window->isVisible());
        settle();
        EXPECT_EQ(journal, QStringList({"w open", "w closequery", "w close", "w deleted"}));
    }
}

TEST_F(EventsTest, EveryRoadOfClosingAsks) {
    JournalWindow* window = frame("w");
    openWindow(window);
    JournalWindow* child = new JournalWindow(Window::Child, "child");
    openWindow(child, {}, window);
    // A hidden window is asked like a visible one, so hiding it must not spare it the question.
    window->hide();
    window->mayClose = child->mayClose = false;
    journal.clear();
    window->close();
    clickCloseBox(*window);
    // The argument lists the windows to leave alone. Only the child is in it, so the parent is
    // asked and refuses.
    EXPECT_FALSE(closeOtherWindows({child}));
    window->mayClose = true;
    EXPECT_FALSE(window->close()); // the child refuses
    // The first three attempts end at the parent, which refuses before the child is asked, and
    // give one entry each. In the fourth the parent agrees, and only then does the child get its
    // question: five entries in all.
    EXPECT_EQ(journal, QStringList({"w closequery", "w closequery", "w closequery", "w closequery",
                                    "child closequery"}));
    child->mayClose = true;
    EXPECT_TRUE(closeOtherWindows({}));
    EXPECT_TRUE(openWindows().isEmpty());
}

TEST_F(EventsTest, LoggingOffAsksEveryWindowAndClosesNone) {
    WindowSystem& system = WindowSystem::instance();
    JournalWindow *list = frame("list"), *form = frame("form");
    for (JournalWindow* window : {list, form}) openWindow(window);
    // The hidden form has to be asked as well.
    form->hide();
    journal.clear();
    EXPECT_TRUE(system.mayEnd());
    form->mayClose = false;
    EXPECT_FALSE(system.mayEnd());
    // The window opened last is asked first. The first call asks form and list; the second stops
    // at the refusal of form, so list appears once. No "close" entry may stand here, since asking
    // closes nothing.
    EXPECT_EQ(journal, QStringList({"form closequery", "list closequery", "form closequery"}));

    form->mayClose = true;
    // Both windows would agree now, so the refusal can come only from the running script.
    runScript([&] { EXPECT_FALSE(system.mayEnd()) << "a command runs"; });
    {
        // The object stands for a waiting box as long as it lives; at the end of the block the
        // program may end again.
        const Wait box;
        EXPECT_FALSE(system.mayEnd()) << "a box stands";
    }
    EXPECT_TRUE(system.mayEnd());
    EXPECT_EQ(openWindows().size(), 2);
}

TEST_F(EventsTest, OnlyDialogsWithACloseBoxCloseByEsc) {
    for (auto [kind, closes] : {std::pair{Window::Modal, true}, {Window::ModalNoClose, false}}) {
        auto* window = new JournalWindow(kind);
        inNextWindow([=](Window& shown) {
            press(shown, "Esc");
            EXPECT_EQ(shown.isClosed(), closes);
            // A dialog without a close box must also ignore a close request that reaches it from
            // the screen.
            if (!closes) clickCloseBox(shown);
            EXPECT_EQ(shown.isClosed(), closes);
            // Closing by script works for both kinds. Without it the second dialog would stay, and
            // openWindow would not return.
            shown.close();
        });
        openWindow(window);
    }
}

TEST_F(EventsTest, ADialogStaysWhileItAsksWhetherItMayClose) {
    JournalWindow* window = dialog("w");
    window->mayClose = false;
    // This runs inside closequery, so the second close request arrives while the first is still
    // undecided. It must neither close the dialog nor upset the first.
    window->whenAsked = [=] { // somebody clicks on the close box, although the question stands
        QCloseEvent click;
        QApplication::sendEvent(window->windowHandle(), &click);
    };
    inNextWindow([=](Window& shown) {
        press(shown, "Esc");
        EXPECT_TRUE(shown.isVisible());
        // The dialog has refused so far; from here it agrees, which lets openWindow return.
        window->mayClose = true;
        shown.close();
    });
    openWindow(window);
}

TEST_F(EventsTest, WhatWasTypedBeforeAWindowWentChangesNothingThere) {
    JournalWindow* list = frame("list");
    auto* edit = list->put<LineEdit>("sle_1");
    openWindow(list);
    edit->setFocus();
    // In the first round the key types "7" and the window is hidden. In the second the key reaches
    // the hidden window, and the text must still be "7", not "77".
    for (int i = 0; i < 2; i++) { // the second key is on its way when the window goes
        QTest::keyClick(list->windowHandle(), Qt::Key_7);
        EXPECT_EQ(edit->text(), "7");
        list->hide();
    }
}

TEST_F(EventsTest, WhoTypesOnWhileAWindowOpensTypesIntoTheNewOne) {
    JournalWindow *list = frame("list"), *form = frame("form"), *page = frame("page");
    auto* listed = list->put<LineEdit>("sle_1");
    auto* name = page->put<LineEdit>("sle_1");
    auto* year = page->put<LineEdit>("sle_2");
    QObject::connect(listed, &QLineEdit::returnPressed, list, [=] { list->note("entered"); });
    QObject::connect(year, &QLineEdit::returnPressed, page, [=] { page->close(); });
    openWindow(list);
    listed->setFocus();
    settle();
    // The page opens from a posted event, so two windows come up after the list, and the keys have
    // to find the last one.
    form->whenPosted = [=] { openWindow(page); };
    openWindow(form);
    form->post("ue_postopen");
    settle();
    name->setFocus();
    // The screen has sent these keys to the list, for the others weren't there yet.
    const auto typeLate = [=](Qt::Key key) { QTest::keyClick(list->windowHandle(), key); };
    // The keys go to the handle of the list but act in the page: Tab moves from the first field to
    // the second, and then 1 and 9 make "19" there. The list and the first field stay empty.
    for (const Qt::Key key : {Qt::Key_Tab, Qt::Key_1, Qt::Key_9}) typeLate(key);
    EXPECT_EQ(QStringList({listed->text(), name->text(), year->text()}), QStringList({"", "", "19"}));
    // Return closes the page from within the handling of the key. The list comes to the front
    // again, and the same key must not count as entered there too.
    typeLate(Qt::Key_Return);
    EXPECT_TRUE(journal.contains("page close"));
    EXPECT_FALSE(journal.contains("list entered")) << "one key has done two things";
}

TEST_F(EventsTest, AWindowThatAsksWhileItClosesIsOnTheScreen) {
    JournalWindow* list = frame("list");
    list->mayClose = false;
    list->whenAsked = [=] {
        ask("Data", "Save?");
        EXPECT_TRUE(list->isVisible() && !list->isMinimized());
    };
    openWindow(list);
    // A hidden and a minimised window are both tried. Each has to be back on the screen before its
    // closequery runs, or its question would belong to a window that nobody sees.
    for (const auto& putAway : {&QWidget::hide, &QWidget::showMinimized}) {
        (list->*putAway)();
        // The answer must be queued first, because the question comes up inside closeOtherWindows.
        // The list refuses in any case, so it is still there for the second round.
        answer(Answer::No);
        EXPECT_FALSE(closeOtherWindows({}));
    }

    // The dialog closes the other windows before itself: a question that one of these asks lies over it, not
    // over the dialog.
    QWidget* front = nullptr;
    // This replaces the script that asked, so no answer is needed any more; it only records which
    // window was in front at that moment.
    list->whenAsked = [&] { front = WindowSystem::instance().front(); };
    JournalWindow* year = dialog("year");
    // The dialog leaves itself out of the windows to close, since it is just being asked itself.
    year->whenAsked = [=] { EXPECT_FALSE(closeOtherWindows({year})); };
    inNextWindow([](Window& dialog) { dialog.close(); });
    openWindow(year);
    EXPECT_EQ(front, list);
}

TEST_F(EventsTest, TheLastWindowOnTheScreenLeavesNoneMinimised) {
    JournalWindow *form = frame("form"), *list = frame("list"), *main = frame("main");
    for (Window* window : {form, list, main}) openWindow(window);
    form->showMinimized();
    list->close();
    settle();
    EXPECT_TRUE(form->isMinimized());
    // The main window was the last one that was neither closed nor minimised, so the form has to
    // come back. When the list closed before, the main window was still there and the form stayed
    // down.
    main->close();
    settle();
    EXPECT_FALSE(form->isMinimized());

    JournalWindow* progress = frame("progress");
    openWindow(progress);
    for (Window* window : {form, progress}) window->showMinimized();
    // The closing window was minimised itself, so the screen showed nothing of the program before
    // and must not now.
    progress->close();
    settle();
    EXPECT_TRUE(form->isMinimized()) << "it takes the keys from another program";
}

/// The screen gives it the keys a moment later; a question of its own must not stand over the former one.
TEST_F(EventsTest, AWindowBroughtForwardIsInFrontAtOnce) {
    WindowSystem& system = WindowSystem::instance();
    JournalWindow *former = frame("former"), *list = frame("list");
    for (Window* window : {list, former}) openWindow(window);
    settle();
    ASSERT_EQ(system.front(), former);
    // The front window changes within this call, before settle() lets the screen hand over the
    // keys.
    system.bringForward(list);
    EXPECT_EQ(system.front(), list);
    settle();
    former->activateWindow();
    settle();
    EXPECT_EQ(system.front(), former);
}

TEST_F(EventsTest, EscNeverDropsTypedText) {
    openWindow(frame("w"));
    settle();
    // With the prepared answers off, ask() shows a real message box and waits in it.
    testAnswers().on = false;
    // The timer has to be started before ask(), because it fires while the box waits. Esc and
    // close() must both leave the box standing, so the Yes that comes back is from the click.
    QTimer::singleShot(50, qApp, [] {
        auto* question = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        QTest::keyClick(question, Qt::Key_Escape);
        question->close();
        EXPECT_TRUE(question->isVisible());
        question->button(QMessageBox::Yes)->click();
    });
    EXPECT_EQ(ask("Data", "Save?", Buttons::YesNoOnly, Answer::No), Answer::Yes);
    QTimer::singleShot(50, qApp, [] { QTest::keyClick(QApplication::activeModalWidget(), Qt::Key_Escape); });
    // A box with the usual buttons does take Esc, and reports it as No.
    EXPECT_EQ(ask("Data", "Delete?"), Answer::No);
    testAnswers().on = true;
}

TEST_F(EventsTest, HiddenWindowKeepsTheProgramAlive) {
    JournalWindow* list = frame("list");
    const int result = runApplication([=] {
        openWindow(list);
        // From here the list is hidden, and once the entry window has closed no window is visible.
        // A program that ended with its last visible window would stop there, and "list show"
        // would be missing from the journal.
        list->hide();
        JournalWindow* entry = frame("entry");
        entry->whenOpened = [=] { entry->post("ue_postopen"); };
        entry->whenPosted = [=] { entry->close(); };
        openWindow(entry);
        // The later timer closes the list, which is what finally lets runApplication return.
        QTimer::singleShot(50, list, [=] { list->show(); });
        QTimer::singleShot(100, list, [=] { list->close(); });
    });
    EXPECT_EQ(result, 0);
    EXPECT_EQ(journal, QStringList({"list open", "entry open", "entry postopen, drawn", "entry closequery",
                                    "entry close", "entry deleted", "list show", "list closequery",
                                    "list close", "list deleted"}));
}

TEST_F(EventsTest, EndOfTheProgramAsksNobodyAndOpensNothing) {
    JournalWindow* list = frame("list");
    // The list would refuse if it were asked. It closes all the same, and the journal has no
    // closequery.
    list->mayClose = false;
    runApplication([=] {
        openWindow(list);
        list->hide();
        JournalWindow* question = dialog("question");
        // The end comes while the question is still opening, so the script below it goes on in a
        // program that is already ending. Neither the window nor the box it still asks for may
        // appear.
        question->whenOpened = [] { endApplication(); };
        openWindow(question);
        openWindow("w_never");
        messageBox("Never", "seen");
        journal << "script ends";
    });
    EXPECT_EQ(journal, QStringList({"list open", "question open", "script ends", "question close",
                                    "list close", "question deleted", "list deleted"}));
}

TEST_F(EventsTest, FailingScriptEndsAloneWithABox) {
    JournalWindow* window = frame("w");
    openWindow(window);
    // The box with the error comes up inside runScript, so its answer is queued before.
    answerOk();
    runScript([=] {
        busy();
        EXPECT_TRUE(QApplication::overrideCursor());
        // The event throws std::runtime_error. The exception must stop at this call: the outer
        // script goes on and keeps its hourglass.
        window->trigger("ue_fail");
        EXPECT_TRUE(QApplication::overrideCursor());
        journal << "the script that triggered it goes on";
    });
    EXPECT_TRUE(lastBox().contains("the disk is full"));
    EXPECT_EQ(journal.last(), "the script that triggered it goes on");
    EXPECT_FALSE(QApplication::overrideCursor());
}

TEST_F(EventsTest, HourglassRestsWhileADialogWaits) {
    runScript([=] {
        busy();
        // The hourglass has to be gone as soon as the dialog waits for the user, and back when
        // openWindow returns, for the script is still busy.
        inNextWindow([](Window& shown) {
            EXPECT_FALSE(QApplication::overrideCursor());
            shown.close();
        });
        openWindow(dialog("question"));
        EXPECT_TRUE(QApplication::overrideCursor());
    });
    EXPECT_FALSE(QApplication::overrideCursor());
}

TEST_F(EventsTest, WorkThatShowsNothingForASecondTellsSoInTheTitle) {
    const QString file = folder() + "/work.db";
    ASSERT_EQ(makeEmptyDatabase(file), "");
    Transaction transaction;
    ASSERT_TRUE(transaction.connectFile(file));
    JournalWindow* window = frame("Merge");
    auto* status = window->put<Label>("st");
    openWindow(window);
    settle();
    const auto title = [=] { return window->windowHandle()->title(); };
    runScript([&] {
        // A query that counts to 100000 is repeated until the title changes. The limit of 1000
        // rounds lets the test fail instead of running on when it does not.
        for (int i = 0; i < 1000 && title() == "Merge"; i++)
            EXPECT_TRUE(transaction.execute("with recursive n(i) as (select 1 union all select i + 1 from n "
                                            "where i < 100000) select max(i) from n"));
        EXPECT_EQ(title(), "Merge - working, 1 s");
        EXPECT_TRUE(QApplication::overrideCursor());
        // New text in the window is progress that the user can see, so the title goes back to the
        // plain name although the script is still running.
        status->setText("Schools");
        EXPECT_EQ(title(), "Merge") << "the window shows it itself";
    });
    EXPECT_FALSE(QApplication::overrideCursor());
}

TEST_F(EventsTest, FrameOpenedFromADialogTakesInputAndOutlivesIt) {
    JournalWindow* main = frame("main");
    main->on(main->put<Button>("cb", "Main"), "clicked", [] { journal << "main clicked"; });
    openWindow(main);
    JournalWindow* map = dialog("map");
    JournalWindow* census = frame("census");
    census->put<LineEdit>("sle");
    inNextWindow([=](Window& shown) {
        openWindow(census);
        // The frame was opened while the dialog was modal, and has to accept keys all the same.
        fill(*census, "sle", "typed");
        EXPECT_EQ(census->control<LineEdit>("sle")->text(), "typed");
        click(*main, "cb"); // the modal dialog blocks this click
        shown.close();
    });
    openWindow(map);
    settle();
    EXPECT_FALSE(journal.contains("main clicked"));
    EXPECT_EQ(census->windowHandle()->transientParent(), main->windowHandle())
        << "Wayland would close it with the dialog";
    fill(*census, "sle", "again");
    EXPECT_EQ(census->control<LineEdit>("sle")->text(), "again");
    click(*main, "cb");
    EXPECT_TRUE(journal.contains("main clicked"));
}

TEST_F(EventsTest, ParameterIsCutToWholeAndAnOpenWindowKeepsIts) {
    // The entry makes the window known by name. It is static, so it lives until the program ends.
    static const WindowEntryBase entry("w_journal", [] { return new JournalWindow(Window::Frame); });
    // The number is cut, not rounded: 2.9 becomes 2. The name is found in another letter case too.
    openWindow("W_Journal", 2.9);
    Window& window = openedWindow("w_journal");
    EXPECT_EQ(window.parameter(), Value(2));
    // The window is already open, so no second one appears, and the 5 is dropped in favour of the
    // 2 it has.
    openWindow("w_journal", 5);
    EXPECT_EQ(openWindows().size(), 1);
    EXPECT_EQ(window.parameter(), Value(2));
    answerOk();
    openWindow("w_missing");
    EXPECT_TRUE(lastBox().contains("w_missing"));
}

#include "moc_journalwindow.cpp"
