/*
 * Registers a menu whose items mostly write a word to the journal, hangs it on a window with one
 * edit, and checks what keys, toolbar and status line make of it. The order of the items matters,
 * as do the keys that two items or an item and the edit share. The fixture opens the window and
 * clears the journal, so a test sees just what its own keys caused.
 */
#include "platform/ui/menu.h"
#include "tests/platform/ui/journalwindow.h"
#include "tests/support/windowtest.h"

#include <QMenu>
#include <QStatusBar>
#include <QToolBar>

namespace {

MenuAction notes(const char* what) {
    return [=](Window&) { journal << what; };
}

const MenuEntry m_test("m_test", [] {
    return MenuItems{
        submenu("m_data", "&Data", "",
                {{"m_previous", "&Previous\tCtrl+P", "Back...", notes("previous")},
                 {"m_-1", "-"},
                 {"m_save", "&Save\tAlt+S", "Save the data...", notes("save"),
                  toolButton("save", "Save && close")},
                 {"m_all", "&All\tCtrl+A", "", notes("all")}}),
        submenu(
            "m_output", "&Output", "",
            {{"m_print", "&Print\tCtrl+P", "", notes("print"),
              toolButton("nosuchpicture", "Print", gapBefore)},
             {"m_preview", "Pre&view\tAlt+V", "",
              [](Window& window) {
                  // Choosing the item doesn't change its mark, so the script reads the mark and
                  // sets the opposite itself.
                  const bool on = !window.menu()->isChecked("m_preview");
                  window.menu()->setChecked("M_Preview", on);
                  journal << (on ? "preview on" : "preview off");
              }},
             submenu("m_zoom", "&Zoom", "",
                     {{"m_25%", "&25%", "", triggers("Ue_Zoom", 25), toolButton("zoom", "25%")},
                      {"m_normal", "&Normal", "", triggers("Ue_Zoom", 100)}},
                     toolButton("zoom", "Zoom", gapBefore), MenuItem::Disabled),
             submenu("m_block", "&Entities\tShift+B", "", {{"m_missing", "Gone...", "", opens("w_gone")}})}),
        {"m_exit", "E&xit", "Leave...", closes()}};
});

} // namespace

class MenuTest : public WindowTest {
protected:
    MenuTest() : w(new JournalWindow(Window::Frame)), menu(nullptr) {
        w->setMenu("M_Test");
        menu = w->menu();
        edit = w->put<LineEdit>("edit");
        openWindow(w);
        settle();
        journal.clear();
    }
    // Returns what these keys alone have caused, since the journal is emptied first.
    QStringList pressed(std::initializer_list<const char*> keys) {
        journal.clear();
        for (const char* key : keys) press(*w, key);
        return journal;
    }

    JournalWindow* w;
    Menu* menu;
    LineEdit* edit;
};

TEST_F(MenuTest, KeysGoToTheFirstEnabledItemBeforeTheEditGetsThem) {
    fill(*w, "edit", "text");
    // Two items have Ctrl+P, and the first one gets it. Ctrl+A would select the text in the edit,
    // so the empty selection below shows that the menu took the key.
    EXPECT_EQ(pressed({"Ctrl+P", "Ctrl+A", "Alt+S"}), QStringList({"previous", "all", "save"}));
    EXPECT_EQ(edit->selectedText(), "");
    // With the first owner of Ctrl+P off, the key passes on to "print".
    menu->setEnabled("m_data.m_previous", false);
    menu->setEnabled("m_output", false); // the submenu alone: its items keep their keys
    EXPECT_EQ(pressed({"Ctrl+P"}), QStringList({"print"}));
    menu->setEnabled("m_all", false);
    EXPECT_EQ(pressed({"Ctrl+A"}), QStringList());
    EXPECT_EQ(edit->selectedText(), "text"); // a disabled item leaves the key to the edit
    // End drops the selection. Otherwise the typed B would replace the text, and the result would
    // be "B" instead of "textB".
    press(*w, "End");
    // The caption of a submenu shows this key, but it binds nothing.
    EXPECT_EQ(pressed({"Shift+B"}), QStringList());
    EXPECT_EQ(edit->text(), "textB");
}

TEST_F(MenuTest, OnlyScriptsChangeCheckMarks) {
    EXPECT_EQ(pressed({"Alt+V", "Alt+V", "Alt+V"}), QStringList({"preview on", "preview off", "preview on"}));
    EXPECT_TRUE(menu->isChecked("m_output.m_preview"));
    // An unknown item counts as not checked.
    EXPECT_FALSE(menu->isChecked("m_nothing"));
}

TEST_F(MenuTest, ToolbarHasTheItemsWithPictures) {
    auto* toolbar = w->findChild<QToolBar*>();
    QStringList shown;
    for (const QAction* action : toolbar->actions())
        shown << (action->isSeparator() ? "|" : action->toolTip() + (action->isEnabled() ? "" : " off"));
    // The item with an unknown picture still gets its button, while "25%" isn't in the bar itself,
    // only the submenu above it. "&&" in the text shows as one "&".
    EXPECT_EQ(shown, QStringList({"Save & close", "|", "Print", "|", "Zoom off"}));
    menu->setEnabled("m_zoom", true);
    EXPECT_TRUE(toolbar->actions().last()->isEnabled());
    chooseMenu(*w, "m_output.m_zoom.m_25%");
    EXPECT_EQ(journal, QStringList({"w zoom 25"}));
}

TEST_F(MenuTest, HelpOfTheHighlightedItemStandsInTheStatusLine) {
    w->setStatus("Ready");
    press(*w, "Alt+D");
    // The first item is marked when the menu opens, and Down passes over the separator to "Save".
    press(*w, "Down");
    EXPECT_EQ(w->statusBar()->currentMessage(), "Save the data...");
    press(*w, "Esc");
    press(*w, "Esc");
    EXPECT_EQ(w->statusBar()->currentMessage(), "");
}

/// "Exit" has no menu: while it was the marked item, keys would go to the edit.
TEST_F(MenuTest, LeftAndRightLeadFromOneOpenMenuToTheNext) {
    fill(*w, "edit", "text");
    const auto help = [this] { return w->statusBar()->currentMessage(); };
    press(*w, "Alt+O");
    // "Output" is followed by "Exit", which is passed over, so Right goes round to "Data" and its
    // first item.
    press(*w, "Right");
    EXPECT_EQ(help(), "Back...");
    press(*w, "Left");
    // While a menu is open the key must not reach the edit; the text is compared at the end.
    press(*w, "7");
    EXPECT_EQ(help(), "");
    press(*w, "Right");
    press(*w, "Down");
    EXPECT_EQ(help(), "Save the data...");
    press(*w, "Esc");
    EXPECT_EQ(edit->text(), "text");
}

TEST_F(MenuTest, ItemOfAMissingWindowSaysSoAndBarItemsActAtOnce) {
    answerOk();
    // The window of this item isn't registered: one box appears, and no second window.
    chooseMenu(*w, "m_missing");
    EXPECT_EQ(boxes().size(), 1);
    EXPECT_EQ(openWindows().size(), 1);
    EXPECT_EQ(findMenu("M_TEST"), menu);
    // "Exit" stands in the bar without a menu, so its key closes the window at once, and the menu
    // goes with it.
    press(*w, "Alt+X");
    EXPECT_TRUE(openWindows().isEmpty());
    EXPECT_EQ(findMenu("m_test"), nullptr);
}

#include "moc_journalwindow.cpp"
