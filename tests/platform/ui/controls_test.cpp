/*
 * Works the controls of a window by keys, clicks and wheel, and checks which script events they
 * raise, where the focus ends and what is chosen. Event handlers add lines to the shared journal,
 * so comparing one list covers both which events came and their order; it has to be cleared after
 * any preparation that raises events. Questions are either answered by answerOk(), called before
 * the act that brings them up, or, with the automatic answers off, by real keys sent from a
 * function that waits in the event loop until the box is open.
 */
#include "platform/ui/openlist.h"
#include "platform/ui/script.h"
#include "tests/platform/ui/journalwindow.h"
#include "tests/support/windowtest.h"

#include <QAbstractItemView>
#include <QAccessible>
#include <QApplication>
#include <QGroupBox>
#include <QMessageBox>
#include <QScrollBar>
#include <QTabWidget>
#include <QTest>
#include <QTimer>

// The window exists from the constructor on but is opened later, so that a test can first put its
// controls in and attach its handlers.
class ControlsTest : public WindowTest {
protected:
    ControlsTest() : w(new JournalWindow(Window::Frame)) {}

    /// Scripts that write down the control's events.
    void watch(QWidget* control, std::initializer_list<const char*> events) {
        // The handler keeps the bare pointers to the control and the event name; string literals,
        // as the tests pass them, live long enough.
        for (const char* event : events)
            w->on(control, event, [=] { journal << control->objectName() + " " + event; });
    }
    // Clears the journal last, so that events raised by opening the window, such as the first
    // getfocus, don't count in the test.
    void show() {
        openWindow(w);
        settle();
        journal.clear();
    }

    JournalWindow* w;
};

TEST_F(ControlsTest, EnterPressesTheDefaultButtonFromEverywhere) {
    auto* name = w->put<LineEdit>("name");
    w->put<CheckBox>("box", "Box");
    auto* list = w->put<DropDownList>("list");
    list->addItem("one");
    w->put<ListBox>("lines")->addItem("one");
    w->put<TextBox>("notes");
    auto* other = w->put<Button>("other", "Other");
    auto* ok = w->put<Button>("ok", "OK");
    w->setDefaultButton(ok);
    watch(name, {"modified"});
    watch(ok, {"clicked"});
    watch(other, {"clicked"});
    show();
    // A hidden default button still answers Enter. Only disabling it, as at the end of this test,
    // stops that.
    ok->hide();

    fill(*w, "name", "typed");
    press(*w, "Return");
    // The typed text is accepted before the button acts.
    EXPECT_EQ(journal, QStringList({"name modified", "ok clicked"}));
    // None of these controls uses Enter itself, so the key goes on to the default button.
    for (const char* control : {"box", "list", "lines"}) {
        w->control(control)->setFocus();
        journal.clear();
        press(*w, "Enter");
        EXPECT_EQ(journal, QStringList({"ok clicked"})) << control;
    }
    journal.clear();
    // A button that has the focus takes Enter for itself, and the default button stays quiet.
    other->setFocus();
    press(*w, "Return");
    EXPECT_EQ(journal, QStringList({"other clicked"}));
    // The text box uses Return for a new line, so nothing is added to the journal.
    w->control("notes")->setFocus();
    press(*w, "Return");
    EXPECT_EQ(w->control<TextBox>("notes")->toPlainText(), "\n");
    ok->setEnabled(false);
    name->setFocus();
    press(*w, "Return");
    // The journal was not cleared since the click on other, so this also shows that neither the
    // text box nor the disabled button raised an event.
    EXPECT_EQ(journal, QStringList({"other clicked"}));
}

TEST_F(ControlsTest, UserChoicesRaiseEventsAndScriptsNone) {
    auto* drop = w->put<DropDownList>("drop");
    auto* lines = w->put<ListBox>("lines");
    auto* tick = w->put<CheckBox>("tick", "Tick");
    auto* edit = w->put<LineEdit>("edit");
    watch(drop, {"selectionchanged"});
    watch(lines, {"selectionchanged", "doubleclicked"});
    watch(tick, {"clicked"});
    watch(edit, {"modified"});
    show();
    for (const char* text : {"one", "two", "three"}) {
        drop->addItem(text);
        lines->addItem(text);
    }
    // Adding items chooses none of them.
    EXPECT_EQ(drop->text(), "");
    drop->selectItem(2);
    lines->selectItem(2);
    tick->setChecked(true);
    edit->setFocus();
    edit->setText("set");
    // Leaving the field is the moment when typed text would raise modified; text set by the script
    // must not.
    tick->setFocus();
    settle();
    EXPECT_EQ(journal, QStringList());

    choose(*w, "drop", "two"); // choosing the same item again raises the event, too
    // In a closed list the arrow chooses at once: from two to three, with a second event.
    press(*w, "Down");
    EXPECT_EQ(drop->text(), "three");
    choose(*w, "lines", "two");
    press(*w, "Down");
    click(*w, "tick");
    EXPECT_EQ(journal, QStringList({"drop selectionchanged", "drop selectionchanged",
                                    "lines selectionchanged", "lines selectionchanged", "tick clicked"}));
    journal.clear();
    doubleClick(*w, "lines", "one");
    EXPECT_EQ(journal, QStringList({"lines selectionchanged", "lines doubleclicked"}));

    journal.clear();
    // Neither a disabled nor a hidden control keeps a script from being triggered, and the event
    // name is found whatever its case.
    tick->setEnabled(false);
    tick->hide();
    w->trigger(tick, "Clicked");
    EXPECT_EQ(journal, QStringList({"tick clicked"}));
    EXPECT_FALSE(tick->isChecked()); // trigger() runs the script and toggles nothing

    // With the choice cleared, getting the focus chooses nothing, and the first Down goes to the
    // first item, not to the second.
    lines->selectItem(0);
    edit->setFocus();
    lines->setFocus();
    press(*w, "Down");
    EXPECT_EQ(lines->selectedItem(), "one");
}

/// The click on Save takes the focus from the edit field, which asks a question then. The question comes
/// first, and Save still runs, once.
TEST_F(ControlsTest, QuestionOnLeavingComesBeforeTheClickThatLeft) {
    auto* edit = w->put<LineEdit>("edit");
    auto* save = w->put<Button>("save", "&Save");
    watch(save, {"clicked"});
    watch(edit, {"modified", "getfocus"});
    // The box opens while the click or key that moved the focus is still being handled. The
    // journal line comes before it, so the order shows whether the click waited for the answer.
    w->on(edit, "losefocus", [] {
        journal << "question";
        messageBox("Question", "Shall it stay?");
    });
    w->put<CheckBox>("tick", "&Tick");
    watch(w->control("tick"), {"clicked"});
    show();
    const QStringList expected = {"edit modified", "question", "save clicked"};

    fill(*w, "edit", "a");
    // Has to be arranged before the click, because the box comes up during it.
    answerOk();
    click(*w, "save");
    // The first round still has the events of entering the field in the journal, so the comparison
    // begins at the modified event. Later rounds clear the journal after filling.
    EXPECT_EQ(journal.mid(journal.indexOf("edit modified")), expected);
    fill(*w, "edit", "b");
    journal.clear();
    answerOk();
    press(*w, "Alt+S");
    EXPECT_EQ(journal, expected);
    fill(*w, "edit", "c");
    journal.clear();
    answerOk();
    press(*w, "Alt+T");
    EXPECT_EQ(journal, QStringList({"edit modified", "question", "tick clicked"}));
    // This time nothing is typed: losefocus comes even without a change, and Tab brings no click
    // after the question.
    w->control("edit")->setFocus();
    settle();
    answerOk();
    press(*w, "Tab");
    EXPECT_EQ(journal.last(), "question");
}

TEST_F(ControlsTest, TypedNamesAreFoundInAClosedList) {
    auto* villages = w->put<DropDownList>("villages");
    for (const char* name : {"Bara Gaon", "Bara Pani", "Chota Gaon"}) villages->addItem(name);
    show();
    villages->setFocus();
    // The space belongs to the search and must not open the list or choose. So far the search fits
    // Bara Gaon, the first of two.
    type(*w, "Bara ");
    QTest::keyClick(w->windowHandle(), Qt::Key_Shift); // and doesn't begin anew
    // Had the search begun anew, P alone would be the beginning of none of the names.
    type(*w, "P");
    EXPECT_EQ(villages->text(), "Bara Pani");
}

/// A list beside a grid: typing only searches, and what was found is chosen when the user goes on.
TEST_F(ControlsTest, AListBesideAGridActsWhenItsChoiceIsTaken) {
    auto* save = w->put<Button>("save", "&Save"); // above the list, which would cover it
    auto* list = w->put<DropDownList>("list");
    auto* next = w->put<LineEdit>("next");
    w->setDefaultButton(save);
    w->on(save, "clicked", [] { journal << "saved"; });
    for (const char* block : {"01 - Rampur", "02 - Sitapur", "03 - Tilpur", "Kheri", "Kherwa - 05"})
        list->addItem(block);
    // From here on typing moves the search only; selectionchanged waits until the choice is taken
    // by Tab, Enter, an access key or a click elsewhere.
    list->setActs(DropDownList::WhenTaken);
    // Moves the focus away at each event. The case with three arrows in a row still expects all
    // three to reach the list, so the list has to hold the keys until Return.
    w->on(list, "selectionchanged", [=] {
        journal << list->text();
        next->setFocus(); // as in a window that now shows other rows
    });
    openWindow(w);
    settle();

    // An input method delivers finished text without key presses, so the list has to search by
    // this event as well.
    const auto compose = [](const QString& text) {
        QInputMethodEvent event;
        event.setCommitString(text);
        QCoreApplication::sendEvent(QGuiApplication::focusObject(), &event);
    };
    // Each case begins at 02 - Sitapur, which is why finding 02 again raises nothing. With 'kk the
    // first k finds Kheri and the second goes on to Kherwa - 05. A code or name in the second half
    // of an item is found too: 'til gives 03 - Tilpur. Esc goes back one stage at a time: after
    // 'k, F4 and Down, the first Esc drops the mark made in the open list and leaves Kheri, the
    // second drops the search as well.
    const struct {
        const char* title;
        QStringList keys; ///< 'text typed, ~text composed, #control clicked, else a key
        // The text of each item at the moment it was taken, and "saved" when the button ran after
        // it.
        QStringList events;
        // Who has the focus in the end. A click on Save keeps it there, although the list's
        // handler has set it on next in between.
        const char* focus;
    } cases[] = {
        {"typed, and Tab", {"'03", "Tab"}, {"03 - Tilpur"}, "next"},
        {"typed, and Enter", {"'kherw", "Return"}, {"Kherwa - 05"}, "next"},
        {"composed by an input method", {"~kherw", "Return"}, {"Kherwa - 05"}, "next"},
        {"the name behind a code", {"'til", "Return"}, {"03 - Tilpur"}, "next"},
        {"the code behind a name", {"'05", "Return"}, {"Kherwa - 05"}, "next"},
        {"typed, and a click elsewhere", {"'03", "#save"}, {"03 - Tilpur", "saved"}, "save"},
        {"typed, and an access key", {"'03", "Alt+S"}, {"03 - Tilpur", "saved"}, "save"},
        {"not yet taken", {"'03"}, {}, "list"},
        {"taken back", {"'03", "Esc", "Tab"}, {}, "next"},
        {"found again", {"'02", "Tab"}, {}, "next"},
        {"not in the list", {"'04", "Tab"}, {}, "next"},
        {"one letter goes through all with it", {"'kk", "Tab"}, {"Kherwa - 05"}, "next"},
        {"arrows act at each step",
         {"Down", "Up", "Up", "Return"},
         {"03 - Tilpur", "02 - Sitapur", "01 - Rampur"},
         "next"},
        {"an arrow behind a search", {"'k", "Down", "Tab"}, {"Kherwa - 05"}, "next"},
        {"marked in the open list, and Tab", {"Alt+Down", "Down", "Tab"}, {"03 - Tilpur"}, "next"},
        {"marked in the open list, and a click elsewhere",
         {"Alt+Down", "Down", "#save"},
         {"03 - Tilpur", "saved"},
         "save"},
        {"an open list left without a choice", {"Alt+Down", "#save"}, {"saved"}, "save"},
        {"searched in the open list", {"Alt+Down", "'kherw", "Tab"}, {"Kherwa - 05"}, "next"},
        {"no item begins with it", {"Alt+Down", "'x", "Tab"}, {}, "next"},
        {"Esc takes back what was marked", {"Alt+Down", "Down", "Esc", "Tab"}, {}, "next"},
        {"but not what was searched before", {"'k", "F4", "Down", "Esc", "Tab"}, {"Kheri"}, "next"},
        {"the next Esc does", {"'k", "F4", "Down", "Esc", "Esc", "Tab"}, {}, "next"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.title);
        // Puts every case back to the same start. Items count from one, and a choice by the script
        // raises no event.
        list->selectItem(2);
        list->setFocus();
        settle();
        journal.clear();
        for (const QString& key : one.keys) {
            if (key[0] == '\'')
                type(*w, key.mid(1));
            else if (key[0] == '~')
                compose(key.mid(1));
            else if (key[0] == '#')
                click(*w, key.mid(1));
            else
                press(*w, key.toLatin1());
        }
        EXPECT_EQ(journal, one.events);
        EXPECT_EQ(QApplication::focusWidget(), w->control(one.focus));
    }
}

TEST_F(ControlsTest, AnOpenListChoosesNothingByItself) {
    w->put<Label>("label", "Text");
    auto* list = w->put<DropDownList>("list");
    auto* next = w->put<LineEdit>("next");
    list->setActs(DropDownList::WhenTaken);
    watch(list, {"selectionchanged"});
    show();
    click(*w, "list");
    // The list is still empty at this point.
    EXPECT_FALSE(OpenList::window()) << "nothing to show";
    for (const char* item : {"one", "two"}) list->addItem(item);

    click(*w, "list");
    // Rows of the model count from zero, so this is the item "two".
    const QRect second = list->view()->visualRect(list->model()->index(1, 0));
    QTest::mouseMove(list->view()->viewport(), second.center());
    press(*w, "Tab");
    EXPECT_EQ(list->text(), "") << "the mouse has only passed it";
    EXPECT_TRUE(next->hasFocus());
    click(*w, "list");
    press(*w, "Return"); // nothing is marked
    EXPECT_FALSE(OpenList::window());
    EXPECT_EQ(journal, QStringList());
    click(*w, "list");
    // Marking shows the text at once, but the event comes only when the choice is taken.
    press(*w, "Down");
    EXPECT_EQ(list->text(), "one");
    click(*w, "label"); // even a click on nothing takes it
    EXPECT_EQ(journal, QStringList({"list selectionchanged"}));

    // Both clicks have come before the program has seen the first.
    click(*w, "list");
    // The presses are sent straight to the window with no turn of the event loop between them. The
    // first closes the open list. The second must then count as a new press on the closed list and
    // open it again, not be lost or taken as another closing.
    for (const char* control : {"label", "list"}) {
        const QPoint place = w->control(control)->mapTo(w, QPoint(9, 9));
        QMouseEvent press(QEvent::MouseButtonPress, place, w->mapToGlobal(place), Qt::LeftButton,
                          Qt::LeftButton, Qt::NoModifier);
        QCoreApplication::sendEvent(w->windowHandle(), &press);
    }
    settle();
    EXPECT_TRUE(OpenList::window());
}

TEST_F(ControlsTest, AListMayActByTheOpenListAlone) {
    auto* list = w->put<DropDownList>("list");
    for (const char* item : {"9 - Select", "1 - All"}) list->addItem(item);
    // The first item, "9 - Select", is the choice that has to survive until Return.
    list->selectItem(1);
    list->setActs(DropDownList::WhenOpen);
    watch(list, {"selectionchanged"});
    show();
    list->setFocus();
    // In this mode an arrow or a typed character opens the list instead of changing the choice.
    // Down then marks another item, and F4 closes the list without taking it, so the index stays
    // 1.
    for (const char* key : {"Down", "1"}) {
        press(*w, key);
        EXPECT_TRUE(list->view()->isVisible()) << key;
        press(*w, "Down");
        press(*w, "F4");
    }
    EXPECT_EQ(list->selectedIndex(), 1);
    EXPECT_EQ(journal, QStringList());
    press(*w, "Down");
    // The search also looks behind the code and finds "1 - All", the second item.
    press(*w, "a"); // of "All"
    press(*w, "Return");
    EXPECT_EQ(list->selectedIndex(), 2);
    EXPECT_EQ(journal, QStringList({"list selectionchanged"}));
}

TEST_F(ControlsTest, AKeyHeldDownIsOnePress) {
    auto* save = w->put<Button>("save", "Save");
    auto* list = w->put<DropDownList>("list");
    for (const char* item : {"1", "2", "3", "4"}) list->addItem(item);
    w->setDefaultButton(save);
    watch(save, {"clicked"});
    show();
    list->setFocus();
    // Each key is pressed once and repeated twice without a release, as when it is held down.
    // Return clicks Save once in spite of the repeats, while Down goes through 1 and 2 to 3.
    for (const auto& [key, text] : {std::pair{Qt::Key_Return, "\r"}, {Qt::Key_Down, ""}})
        for (const bool repeated : {false, true, true})
            QTest::simulateEvent(w->windowHandle(), true, key, {}, text, repeated);
    settle();
    EXPECT_EQ(journal, QStringList({"save clicked"}));
    EXPECT_EQ(list->text(), "3") << "arrows repeat";
}

/// Does something in the next box as soon as it is open, however long that takes.
static void inBox(const std::function<void(QWidget&)>& act) {
    // Call this before opening the box, since ask() and messageBox() return only when it is
    // closed; the timer then fires in the box's own event loop and starts again until a modal box
    // is visible. The function is copied into the timer because the caller's temporary is gone by
    // then.
    QTimer::singleShot(0, qApp, [act] {
        QWidget* box = QApplication::activeModalWidget();
        return box && box->isVisible() ? act(*box) : inBox(act);
    });
}

/// A box may come while the clerk looks at the paper and goes on typing: that must not answer it.
TEST_F(ControlsTest, TextNeverAnswersABox) {
    show();
    // Lets the boxes wait for real keys. The setting is shared beyond this test, so it has to be
    // switched on again at the end.
    testAnswers().on = false;
    // Sends the keys to the box's own window. It hides the global press() within this test, hence
    // the :: further down.
    const auto press = [](const QWidget& box, const QStringList& keys) {
        for (const QString& key : keys) {
            // A box that closed too early leaves a line here, and the empty journal expected below
            // proves that each stayed open up to its last key.
            if (!box.isVisible()) return void(journal << "closed before " + key);
            const QKeyCombination keys = QKeySequence(key)[0];
            // Key codes below 0x80 are plain characters and are sent with their text; Return, Tab
            // and Esc lie far above and are sent without.
            const bool isText = keys.key() < 0x80;
            QTest::sendKeyEvent(QTest::Click, box.windowHandle(), keys.key(),
                                isText ? QString(QChar(keys.key())).toLower() : QString(),
                                keys.keyboardModifiers());
        }
    };
    // Return and Tab answer as long as nothing was typed. After a character such as N or 1, Enter
    // is taken as part of the typing and Space presses no button; then only Esc or a key with Alt
    // gives an answer.
    const struct {
        QStringList keys;
        Answer answer;
    } cases[] = {
        {{"Return"}, Answer::Yes},
        {{"Tab", "Return"}, Answer::No},
        {{"N", "Space", "1", "Return", "Esc"}, Answer::Cancel},
        {{"1", "Return", "Alt+N"}, Answer::No},
    };
    for (const auto& one : cases) {
        inBox([&](QWidget& box) { press(box, one.keys); });
        EXPECT_EQ(ask("Question", "Save?", Buttons::YesNoCancel), one.answer)
            << one.keys.join(' ').toStdString();
    }
    EXPECT_EQ(journal, QStringList());

    // Who waits for an answer to his Enter learns how to give one.
    inBox([&](QWidget& box) {
        press(box, {"Y", "Return"});
        // The typed Y has made Return ineffective, so the box is still open and now explains the
        // keys with Alt.
        EXPECT_TRUE(static_cast<QMessageBox&>(box).informativeText().contains("Alt"));
        box.close();
    });
    ask("Question", "Save?", Buttons::YesNo);

    // An Enter right after the Tab or arrow that brought a refusal must not close it unseen.
    auto* list = w->put<DropDownList>("list");
    for (const char* item : {"1", "2"}) list->addItem(item);
    list->setActs(DropDownList::WhenTaken);
    w->on(list, "selectionchanged", [] { messageBox("Refusal", "Not this one."); });
    // Down acts on the list at once, while the typed 2 acts only when Tab takes it. Either way the
    // key itself brings up the refusal.
    for (const auto& [typed, key] : {std::pair{"", "Down"}, {"2", "Tab"}}) {
        list->selectItem(1);
        list->setFocus();
        type(*w, typed);
        inBox([&](QWidget& box) {
            // Return comes too early to count and Esc closes the box. If Return had closed it,
            // "closed before Esc" would stand in the journal.
            press(box, {"Return", "Esc"});
            journal << key;
        });
        ::press(*w, key);
    }
    EXPECT_EQ(journal, QStringList({"Down", "Tab"}));
    testAnswers().on = true;
}

/// The second half reaches the box that the first has opened.
TEST_F(ControlsTest, ADoubleClickAnswersNoBox) {
    auto* add = w->put<Button>("add", "Add");
    w->on(add, "clicked", [=] {
        // Queued before ask(), because the handler stays inside ask() until the box is closed.
        QTimer::singleShot(0, qApp, [=] {
            QWidget* box = QApplication::activeModalWidget();
            const auto* button = box->findChild<QPushButton*>();
            const QPoint here = button->mapTo(box, button->rect().center());
            // Moves the box so that its button lies exactly where the first click was made, the
            // worst place for the second half of a double click.
            box->move(add->mapToGlobal(add->rect().center()) - here);
            QTest::mouseClick(box->windowHandle(), Qt::LeftButton, {}, here);
            journal << (box->isVisible() ? "asked" : "answered");
            // The early click was not counted, so the box has to be closed here for ask() to
            // return.
            box->close();
        });
        ask("Question", "Add?");
    });
    show();
    testAnswers().on = false;
    click(*w, "add");
    testAnswers().on = true;
    EXPECT_EQ(journal, QStringList({"asked"}));
}

/// Else a double click on "Next" would pass over a section. The next click counts again.
TEST_F(ControlsTest, ADoubleClickGoesOnePageOn) {
    auto* next = w->put<Button>("next", "Next");
    auto* add = w->put<Button>("add", "Add");
    // The longer title stands for the next page: every click that counts adds a 1.
    w->on(next, "clicked", [this] { w->setWindowTitle(w->windowTitle() + "1"); });
    watch(add, {"clicked"});
    show();
    w->setWindowTitle("Page ");
    // The first half has already changed the title, so the second is dropped: Page 1 and not Page
    // 11.
    clickAt(next, next->rect().center(), true);
    EXPECT_EQ(w->windowTitle(), "Page 1");
    click(*w, "next");
    EXPECT_EQ(w->windowTitle(), "Page 11");
    // This button leaves the window as it was, so both halves count and the journal gets two
    // lines.
    clickAt(add, add->rect().center(), true);
    EXPECT_EQ(journal.size(), 2) << "nothing else has come";
}

/// The wheel over a list or over tabs must not take the keys away from what is being typed.
TEST_F(ControlsTest, TheWheelOnlyScrolls) {
    auto* list = w->put<DropDownList>("list");
    auto* pages = w->put<QTabWidget>("pages");
    for (const char* text : {"one", "two"}) pages->addTab(new LineEdit, text);
    auto* year = w->put<MaskedEdit>("year");
    year->setText("2009");
    show();
    // A combo box in Qt takes the focus by the wheel unless its policy is changed; StrongFocus
    // leaves only Tab and click.
    EXPECT_EQ(list->focusPolicy(), Qt::StrongFocus);
    year->setFocus();
    // One notch downwards over each control. Without the rule it would turn to the second tab or
    // count the year down to 2008 or so.
    for (QWidget* control : {static_cast<QWidget*>(pages->tabBar()), static_cast<QWidget*>(year)}) {
        const QPoint place = control->mapTo(w, QPoint(5, 5));
        QWheelEvent wheel(place, w->mapToGlobal(place), {}, {0, -120}, {}, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(w->windowHandle(), &wheel);
    }
    EXPECT_EQ(pages->currentIndex(), 0);
    EXPECT_EQ(year->text(), "2009");
}

TEST_F(ControlsTest, AHandThatTremblesChoosesOneItem) {
    auto* schools = w->put<ListBox>("schools");
    for (const char* name : {"one", "two", "three"}) schools->addItem(name);
    schools->setMultiSelect(true);
    show();
    // The lowest line of the first item, in the coordinates of the window, to which the mouse
    // events are sent.
    const QPoint edge = schools->viewport()->mapTo(w, schools->visualItemRect(schools->item(0)).bottomLeft());
    // The button goes down one pixel above that line, inside "one", and up again inside the next
    // item. A way of 4 is a tremble and chooses one item, a way of 12 is a real drag and chooses
    // both.
    for (const auto& [way, chosen] : {std::pair{4, 1}, {12, 2}}) {
        schools->clearSelection();
        QTest::mousePress(w->windowHandle(), Qt::LeftButton, {}, edge + QPoint(5, -1));
        QTest::mouseMove(w->windowHandle(), edge + QPoint(5, way));
        QTest::mouseRelease(w->windowHandle(), Qt::LeftButton, {}, edge + QPoint(5, way));
        EXPECT_EQ(schools->selectedItems().size(), chosen) << way;
    }
}

TEST_F(WindowTest, ListsKeepTextsAndCountFromOne) {
    DropDownList drop;
    ListBox box;
    // Both kinds of list must pass the same checks, though they are different classes.
    const auto check = [](auto& list) {
        list.setSorted(true);
        // Spaces at either end are kept and count in sorting, so "  9" comes before the tens.
        // Capital B comes before small b.
        for (const char* text : {"10 - b ", "  9", "b", "B", "10 - a"}) list.addItem(text);
        QStringList texts;
        for (int i = 1; i <= list.totalItems(); i++) texts << list.text(i);
        EXPECT_EQ(texts, QStringList({"  9", "10 - a", "10 - b ", "B", "b"}));
        EXPECT_EQ(list.findItem("10"), 2);
        // The search starts behind the given position and doesn't wrap around: after 2 it finds 3,
        // after 3 nothing.
        EXPECT_EQ(list.findItem("10", 2), 3);
        EXPECT_EQ(list.findItem("10", 3), -1);
        // Positions outside 1 to totalItems() give an empty text, and deleting at such a position
        // changes nothing.
        EXPECT_EQ(list.text(0), "");
        EXPECT_EQ(list.text(6), "");
        list.selectItem(3);
        EXPECT_EQ(list.selectedIndex(), 3);
        list.deleteItem(3);
        EXPECT_EQ(list.totalItems(), 4);
        list.deleteItem(9);
        EXPECT_EQ(list.totalItems(), 4);
    };
    check(drop);
    check(box);
    // The chosen item was deleted in check(), and no neighbour takes its place.
    EXPECT_EQ(drop.text(), "");
    EXPECT_EQ(box.selectedIndex(), -1);
    // Case counts: after the deletion B is third and b fourth. A text that fits no item leaves the
    // index at 0, whereas the list box reports no choice as -1.
    drop.setText("B");
    EXPECT_EQ(drop.selectedIndex(), 3);
    drop.setText("nothing like it");
    EXPECT_EQ(drop.selectedIndex(), 0);

    box.setMultiSelect(true);
    box.setSelected(1, true);
    box.setSelected(3, true);
    // Position 7 doesn't exist and simply counts as not selected.
    EXPECT_TRUE(box.isSelected(3) && !box.isSelected(2) && !box.isSelected(7));
}

TEST_F(ControlsTest, ALongListOpensWithAScrollBar) {
    auto* villages = w->put<DropDownList>("villages");
    for (int i = 1; i <= 250; i++) villages->addItem(QString("Village %1").arg(i));
    show();
    villages->setFocus();
    press(*w, "Alt+Down");
    EXPECT_TRUE(villages->view()->verticalScrollBar()->isVisible());
    // With 250 items the height must be bounded by the screen and not follow the number of items.
    EXPECT_LT(villages->view()->height(), villages->screen()->geometry().height() / 2);
    villages->hidePopup();
}

TEST_F(ControlsTest, ScriptsMayClearAllRadioButtonsOfAGroup) {
    auto* one = w->put<RadioButton>("one", "One");
    auto* two = w->put<RadioButton>("two", "Two");
    show();
    one->setChecked(true);
    // Qt by itself refuses to uncheck the only checked button of an exclusive group, so the
    // control has to get round that for scripts.
    one->setChecked(false);
    EXPECT_FALSE(one->isChecked() || two->isChecked());
    // Clearing by the script must not cost the group its exclusiveness: choosing two still clears
    // one.
    click(*w, "one");
    click(*w, "two");
    EXPECT_TRUE(!one->isChecked() && two->isChecked());
}

/// Which control a label names depends on their places in the window: edits are often made before their
/// labels.
TEST_F(ControlsTest, AccessKeyOfALabelGoesToTheControlBesideOrBelow) {
    auto* group = w->put<GroupBox>("group", "Login");
    auto* grid = new QGridLayout(group);
    // Created before the name field and before all labels, so neither the order of creation nor
    // the tab order tells which label belongs to it.
    auto* password = new LineEdit(group);
    auto* name = new LineEdit(group);
    auto* notes = new LineEdit(group);
    grid->addWidget(new Label("&Name", group), 0, 0);
    grid->addWidget(name, 0, 1);
    grid->addWidget(new Label("&Password", group), 1, 0);
    grid->addWidget(password, 1, 1);
    // The doubled ampersand shows a single one and makes no access key; only R is one. The field
    // is in the row below, as there is none beside the label.
    grid->addWidget(new Label("&Remarks && others", group), 2, 0);
    grid->addWidget(notes, 3, 0);
    // The label and its field share one cell of the grid, with the check box in the next. The
    // nearest control to the right is therefore the wrong one, and the field below has to win.
    auto *column = new QVBoxLayout, *boxes = new QVBoxLayout;
    auto* village = new LineEdit(group);
    column->addWidget(new Label("&Village", group));
    column->addWidget(village);
    boxes->addWidget(new CheckBox("Print", group));
    grid->addLayout(column, 4, 0);
    grid->addLayout(boxes, 4, 1);
    show();
    EXPECT_EQ(group->title(), "Login");
    press(*w, "Alt+P");
    EXPECT_TRUE(password->hasFocus());
    press(*w, "Alt+N");
    EXPECT_TRUE(name->hasFocus());
    press(*w, "Alt+V");
    EXPECT_TRUE(village->hasFocus()) << "not the box beside its column";
    press(*w, "Alt+R");
    EXPECT_TRUE(notes->hasFocus());
    // With its own field disabled the key does nothing; it must not pass on to the check box.
    village->setEnabled(false);
    press(*w, "Alt+V");
    EXPECT_TRUE(notes->hasFocus());
}

TEST_F(ControlsTest, ALabelShowsANameAsItIs) {
    auto* label = w->put<Label>("label");
    auto* first = w->put<LineEdit>("first");
    auto* second = w->put<LineEdit>("second");
    show();
    second->setFocus();
    for (const char* name : {"Girls' & Boys' School", "Boys&Girls' School"}) {
        // Starts each round with an access key in place, which the plain text set next has to
        // replace.
        label->setCaption("&School");
        label->setText(name);
        EXPECT_EQ(label->text(), name);
        // Screen readers get the name with its ampersand, too.
        EXPECT_EQ(QAccessible::queryAccessibleInterface(label)->text(QAccessible::Name), name);
        // In the second name G follows the ampersand directly. Read as a caption, it would send
        // the focus to first.
        press(*w, "Alt+G");
        EXPECT_TRUE(second->hasFocus()) << name;
    }
    label->setCaption("&School");
    press(*w, "Alt+S");
    EXPECT_TRUE(first->hasFocus());
}

TEST_F(ControlsTest, DisabledControlGetsTheFocusWhenTheScriptEnablesItLater) {
    w->put<LineEdit>("first");
    auto* second = w->put<LineEdit>("second");
    second->setEnabled(false);
    show();
    runScript([=, this] {
        // Qt gives no focus to a disabled control, so the wish has to be remembered until the
        // script has enabled it.
        w->setFocusOn(second);
        second->setEnabled(true);
    });
    settle();
    EXPECT_TRUE(second->hasFocus());
}

TEST_F(ControlsTest, RangeOfAMaskedEditBindsTheArrowsOnly) {
    auto* year = w->put<MaskedEdit>("year");
    auto* other = w->put<Button>("other");
    year->setRange(1995, 2010, 4);
    watch(year, {"modified"});
    show();
    // The field takes four digits: the fifth one and the x are dropped. 2011 lies above the range
    // and is accepted all the same.
    fill(*w, "year", "20111x");
    EXPECT_EQ(year->text(), "2011");
    // From outside the range the arrow leads back into it, to 2010, and from there on in steps of
    // one.
    press(*w, "Up");
    EXPECT_EQ(year->text(), "2010");
    press(*w, "Down");
    EXPECT_EQ(year->text(), "2009");
    press(*w, "Return");
    // Typing and two steps make one change, reported when Return accepts it.
    EXPECT_EQ(journal, QStringList({"year modified"}));
    fill(*w, "year", "7");
    EXPECT_EQ(year->text(), "7");
    // A script may set a year outside the range as well.
    year->setText("2026");
    // The focus must be elsewhere first, so that the click enters the field anew. Typing then
    // replaces 2026 instead of adding to it.
    other->setFocus();
    click(*w, "year");
    type(*w, "2010");
    EXPECT_EQ(year->text(), "2010");
}

#include "moc_journalwindow.cpp"
