/*
 * Works the settings, options and screen list windows as a user would, then checks what has
 * reached the settings store or the database. A reply to a message box is queued with answer or
 * answerOk before the action that raises the box, so these lines stand ahead of the click they
 * belong to. In the same way the script for a window is handed to inNextWindow before openWindow
 * opens it. The check box switches are stored as "0" for on and "1" for off, except for the colour
 * switch, where "1" is on.
 */
#include "current/globals.h"
#include "platform/db/database.h"
#include "platform/system/folders.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <QDir>

namespace {

// The fallback "missing" lets a test tell a setting that was not written from one that is stored
// as off.
QString stored(const char* name) { return settings().text(settingsGroup, name, "missing"); }
void store(const char* name, const char* value) { settings().write(settingsGroup, name, value); }

} // namespace

class SettingsTest : public WindowTest {
protected:
    /// Opens the settings, lets the script work in them, and closes them.
    void change(const std::function<void(Window&)>& script = {}, const char* closing = "cb_save") {
        // The script runs only once openWindow has opened the window, so it is captured by value.
        // A null closing leaves through the close box instead of a button.
        inNextWindow([=](Window& dialog) {
            screenshot(dialog, "settings");
            if (script) script(dialog);
            closing ? click(dialog, closing) : clickCloseBox(dialog);
        });
        openWindow("w_settings");
    }
};

TEST_F(SettingsTest, FirstCloseStoresEverythingOff) {
    // The close box, used without any choice made, still writes the defaults.
    change({}, nullptr);
    for (const char* name :
         {"UpdateSchName", "UpdateEnrolAge", "StateDw", "TARVOEntry", "ClsByCond912", "TchByCat912",
          "EnrByStream912", "AvgAttendance", "MDMEntry", "SuppVarEntry", "EnrValidation", "EntryUpto"})
        EXPECT_EQ(stored(name), "1") << name;
    for (const char* name : {"DwColorR", "DwColorG", "DwColorB"}) EXPECT_EQ(stored(name), "193") << name;
    EXPECT_EQ(stored("DwColorChange"), "0");
    // These switches are left unwritten while StateDw is off, so they stay missing instead of
    // getting "1".
    for (const char* name : {"EnrByAgeCaste", "EnrByMediumCaste", "TchByMediumCaste"})
        EXPECT_EQ(stored(name), "missing") << name;
}

TEST_F(SettingsTest, ChoicesThatCantBeStoredStayUntilTheUserGivesThemUp) {
    // A folder now occupies the name of the lock file, and the folder inside it keeps it from
    // being removed as an empty one. Storing therefore fails until the test clears it away.
    ASSERT_TRUE(QDir().mkpath(configFolder() + "/settings.json.lock/no file"));
    change([](Window& dialog) {
        click(dialog, "cbx_avgattend");
        // No keeps the window open with the unsaved choice still ticked.
        answer(Answer::No);
        clickCloseBox(dialog);
        EXPECT_FALSE(dialog.isClosed());
        EXPECT_TRUE(dialog.control<CheckBox>("cbx_avgattend")->isChecked());
        // This reply is for the question that the click on cb_save in change raises. Yes gives the
        // choices up and lets the window close.
        answer(Answer::Yes);
    });
    QDir(configFolder() + "/settings.json.lock").removeRecursively();
}

TEST_F(SettingsTest, ABoxComesBackAsItWasLeft) {
    // "0" has to show as a ticked box, and the line beside it follows each click at once, before
    // anything is saved.
    store("AvgAttendance", "0");
    change([](Window& dialog) {
        EXPECT_TRUE(dialog.control<CheckBox>("cbx_avgattend")->isChecked());
        EXPECT_TRUE(dialog.control<LineEdit>("sle_avgattend")->text().endsWith("\\AvgAttendance = 0"));
        click(dialog, "cbx_avgattend");
        EXPECT_TRUE(dialog.control<LineEdit>("sle_avgattend")->text().endsWith("\\AvgAttendance = 1"));
    });
    EXPECT_EQ(stored("AvgAttendance"), "1");
    change([](Window& dialog) { EXPECT_FALSE(dialog.control<CheckBox>("cbx_avgattend")->isChecked()); });
}

TEST_F(SettingsTest, StateDefinedSwitchesKeepTheirValuesWhileTheyAreOff) {
    // Both switches start as on. The script turns the medium switch on and the age switch off,
    // then turns off StateDw, on which both depend. Saving must skip the two, so "0" and "missing"
    // survive although the boxes were clicked.
    store("StateDw", "0");
    store("EnrByAgeCaste", "0");
    change([](Window& dialog) {
        click(dialog, "cbx_enrbymediumcaste");
        click(dialog, "cbx_enrbyagecaste");
        click(dialog, "cbx_statedw");
        EXPECT_FALSE(dialog.control("cbx_enrbyagecaste")->isEnabled());
        click(dialog, "cbx_updateenrbyage"); // this switch doesn't depend on the state's formats
    });
    EXPECT_EQ(stored("StateDw"), "1");
    EXPECT_EQ(stored("EnrByAgeCaste"), "0");
    EXPECT_EQ(stored("EnrByMediumCaste"), "missing");
    EXPECT_EQ(stored("UpdateEnrolAge"), "0");
}

TEST_F(SettingsTest, SecondarySwitchesComeBackWithTheirMainSwitch) {
    // Unlike the switches under StateDw, a secondary switch is stored as off together with its
    // main one. The second click shows that its tick is remembered while the window is open, and
    // the third leaves both off, which gives "1" and "1", joined to "11".
    store("TARVOEntry", "0");
    store("ClsByCond912", "0");
    change([](Window& dialog) {
        const auto* classrooms = dialog.control<CheckBox>("cbx_clsbycond912");
        click(dialog, "cbx_tarvo");
        EXPECT_FALSE(classrooms->isChecked() || classrooms->isEnabled());
        click(dialog, "cbx_tarvo");
        EXPECT_TRUE(classrooms->isChecked() && classrooms->isEnabled());
        click(dialog, "cbx_tarvo");
    });
    EXPECT_EQ(stored("TARVOEntry") + stored("ClsByCond912"), "11");
}

TEST_F(SettingsTest, ColourIsStoredWhileItIsInForce) {
    store("EntryUpto", "x"); // no valid value
    change([](Window& dialog) {
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_entryupto")->text(), "1 - Elementary");
        choose(dialog, "ddlb_entryupto", "3 - Hr. Secondary");
        click(dialog, "cbx_statecolor");
        fill(dialog, "em_r", "10");
        // 999 is above the range of a colour part and becomes 255. Tab leaves the field so that
        // the entry is taken over. Blue is not touched and keeps its default of 193.
        fill(dialog, "em_g", "999");
        press(dialog, "Tab");
        auto* shown = dialog.control<QLabel>("st_color");
        EXPECT_EQ(shown->grab().toImage().pixelColor(shown->rect().center()), QColor(10, 255, 193));
    });
    EXPECT_EQ(stored("EntryUpto"), "3");
    // The joined text reads 1, 10, 255 and 193.
    EXPECT_EQ(stored("DwColorChange") + stored("DwColorR") + stored("DwColorG") + stored("DwColorB"),
              "110255193");
    change([](Window& dialog) {
        EXPECT_EQ(dialog.control<MaskedEdit>("em_r")->text(), "10");
        click(dialog, "cbx_statecolor");
    });
    // Once the colour is switched off, red goes back to the default 193 instead of keeping 10.
    EXPECT_EQ(stored("DwColorChange") + stored("DwColorR"), "0193");
}

/// Captions and the groups of variables are kept in the district's database.
class RegionalLanguageTest : public SettingsTest {
protected:
    RegionalLanguageTest() { openCensus(); }
    // Makes each update of the table fail with a known text, while inserts still pass. The trigger
    // has a fixed name, so a second call needs the first trigger dropped.
    static void refuse(const char* table) {
        run(QString(
                "create trigger refusal before update on %1 begin select raise(abort, 'disk trouble'); end")
                .arg(table));
    }
    static void inOptions(const std::function<void(Window&)>& script) {
        inNextWindow([=](Window& options) {
            script(options);
            // A script may close the window itself, for instance with Cancel, and then there is no
            // button left to click.
            if (!options.isClosed()) click(options, "cb_done");
        });
        openWindow("w_options");
    }
};

TEST_F(RegionalLanguageTest, ALanguageGetsTheCaptionsThatItLacks) {
    store("Language", "04 - Hindi");
    run("insert into VEMU2K_REGIONALDESC values (4, 1, 1, 'School Name', 'fo|ky;')");
    tran_orcl.commit();
    const auto typed = [] {
        // The leading :: picks the database query helper instead of the function above that reads
        // the settings.
        return ::stored("select ITEM_REGDESC from VEMU2K_REGIONALDESC where LANGUAGE_ID = 4 and ITEM_ID < 4");
    };
    change(
        [&](Window& dialog) {
            // The two controls are hidden in this window and have to be shown before the script
            // can click them.
            for (const char* hidden : {"ddlb_items", "dw_varlist"}) dialog.control(hidden)->show();
            auto& captions = *dialog.control<DataView>("dw_varlist");
            choose(dialog, "ddlb_items", "1 - School Particulars");
            // Only one caption was inserted, yet the list has a row for each of the 49 items, with
            // the stored caption in the first.
            EXPECT_EQ(captions.rowCount(), 49);
            EXPECT_EQ(captions.text(1, "ITEM_REGDESC"), "fo|ky;");
            screenshot(dialog, "captions");

            clickCell(captions, 2, "ITEM_REGDESC");
            type(dialog, "xzkeh.k");
            // The refusal begins after the text was typed, so both attempts to save it fail. The
            // list must then keep the rows and fall back to the former choice, or the typed
            // caption would be lost.
            refuse("VEMU2K_REGIONALDESC");
            answer(Answer::Yes); // leaving the captions for the list asks
            answerOk();
            answer(Answer::Yes); // so does the choice, before it replaces the rows
            answerOk();
            choose(dialog, "ddlb_items", "3 - Teachers");
            EXPECT_TRUE(lastBox().endsWith("disk trouble"));
            EXPECT_EQ(captions.text(2, "ITEM_REGDESC"), "xzkeh.k");
            EXPECT_EQ(dialog.control<DropDownList>("ddlb_items")->text(), "1 - School Particulars");

            run("drop trigger refusal");
            // With the trigger gone, the question on closing is answered with Yes and the caption
            // is saved at last.
            answer(Answer::Yes);
        },
        nullptr);
    // Three rows are read. The third caption is empty, which explains the blank at the end.
    EXPECT_EQ(typed(), "fo|ky; xzkeh.k ");
}

TEST_F(RegionalLanguageTest, TheChosenLanguageKeepsItsCode) {
    // The name and the font contain hyphens themselves, so the entry can't be split at each hyphen
    // to get the code, language and font back.
    run("insert into VEMU2K_MEDINSTR (MEDINSTR_ID, MEDINSTR_DESC) values (30, 'Tulu-Kannada')");
    run("insert into VEMU2K_FONTMASTER values (30, 'Nudi-01 e', 14)");
    tran_orcl.commit();
    inOptions([](Window& options) {
        choose(options, "ddlb_fontlist", "30 - Tulu-Kannada - Nudi-01 e");
        // A size of 5 is too small and is stored as 8.
        fill(options, "em_size", "5");
        answer(Answer::No);
        click(options, "cb_setlang");
        EXPECT_EQ(stored("Language"), "missing");
        answer(Answer::Yes);
        click(options, "cb_setlang");
        EXPECT_EQ(lastBox(),
                  "Regional Language Settings: Are you sure to select \"Nudi-01 e\" font for the Regional "
                  "Language \"30 - Tulu-Kannada\" for Data Entry and Reports");
        screenshot(options, "options");
    });
    EXPECT_EQ(stored("Language") + '/' + stored("FontName") + '/' + stored("FontSize"),
              "30 - Tulu-Kannada/Nudi-01 e/8");
    inOptions([](Window& options) {
        EXPECT_EQ(options.control<DropDownList>("ddlb_fontlist")->text(), "30 - Tulu-Kannada - Nudi-01 e");
    });
}

TEST_F(RegionalLanguageTest, OptionsCloseOnlySavedOrCancelled) {
    const auto inUse = [] {
        return ::stored("select SETSUBID from VEMU2K_SETTINGS where SETID < 3 order by SETID");
    };
    inOptions([&](Window& options) {
        auto& groups = *options.control<DataView>("dw_supvar");
        EXPECT_EQ(groups.rowCount(), 15);
        fillCell(groups, 1, "SETSUBID", "4");
        // Apply stores the change and leaves the window open. The 4 belongs to the first group,
        // the 0 to the second.
        click(options, "cb_apply");
        EXPECT_EQ(inUse(), "4 0");

        fillCell(groups, 2, "SETSUBID", "5");
        // No means that the window stays open with the unsaved 5. The next attempt says Yes, but
        // the refused update keeps it open as well.
        answer(Answer::No);
        click(options, "cb_done");
        EXPECT_FALSE(options.isClosed());
        refuse("VEMU2K_SETTINGS");
        answer(Answer::Yes);
        answerOk();
        click(options, "cb_done");
        EXPECT_TRUE(lastBox().endsWith("disk trouble"));
        EXPECT_FALSE(options.isClosed());
        clickCell(groups, 3, "SETSUBID");
        type(options, "99"); // a wrong number must not keep Cancel from closing
        click(options, "cb_cancel");
    });
    EXPECT_EQ(inUse(), "4 0");

    // The number of groups depends on this global, which has to be set back for the tests that
    // follow.
    newdcf = false;
    inOptions([](Window& options) { EXPECT_EQ(options.control<DataView>("dw_supvar")->rowCount(), 7); });
    newdcf = true;
}

class ScreenListTest : public WindowTest {
protected:
    ScreenListTest() { openCensus(); }

    void hideFirstScreen() {
        openWindow("w_dwshow");
        Window& list = openedWindow("w_dwshow");
        auto* screens = list.control<DataView>("dw_1");
        clickCell(*screens, 1, "show_y0n1");
        chooseEntry(*screens, "1 - No // Display Off");
        screenshot(list, "screenlist");
    }
    /// How many screens are hidden in the database file: only what is committed counts.
    int committedHidden() {
        // A second connection sees only committed rows. If the query fails, hidden stays -1 and
        // matches neither expected count.
        Transaction other;
        int hidden = -1;
        other.connectFile(databaseFile("census"));
        other.selectInto("select count(*) from vemu2k_dwshowmaster where show_y0n1 = 1", {}, hidden);
        return hidden;
    }
};

TEST_F(ScreenListTest, AsksOnceAndStoresForGood) {
    hideFirstScreen();
    answer(Answer::No);
    click(openedWindow("w_dwshow"), "cb_save");
    EXPECT_EQ(committedHidden(), 0);

    hideFirstScreen();
    press(openedWindow("w_dwshow"), "7"); // the list of this cell has no entry 7
    answerOk();
    clickCloseBox(openedWindow("w_dwshow"));
    EXPECT_EQ(openedWindow("w_dwshow").control<DataView>("dw_1")->typedText(), "7")
        << "closed with what was typed";
    // Escape drops the typed 7, which had kept the window open, and brings back the choice made
    // before it, so the save can go through.
    press(openedWindow("w_dwshow"), "Escape");
    answer(Answer::Yes);
    click(openedWindow("w_dwshow"), "cb_save");
    EXPECT_EQ(committedHidden(), 1);

    openWindow("w_dwshow");
    clickCloseBox(openedWindow("w_dwshow")); // nothing changed, no question
}
