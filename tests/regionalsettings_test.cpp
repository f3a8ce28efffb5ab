#include "app/globals.h"
#include "platform/db/database.h"
#include "platform/system/folders.h"
#include "platform/system/settings.h"
#include "platform/ui/controls.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/windowtest.h"

#include <QDir>

namespace {

QString stored(const char* name) { return settings().text(settingsGroup, name, "missing"); }
void store(const char* name, const char* value) { settings().write(settingsGroup, name, value); }

} // namespace

class SettingsTest : public WindowTest {
protected:
    /// Opens the settings, lets the script work in them, and closes them.
    void change(const std::function<void(Window&)>& script = {}, const char* closing = "cb_save") {
        inNextWindow([=](Window& dialog) {
            screenshot(dialog, "settings");
            if (script) script(dialog);
            closing ? click(dialog, closing) : clickCloseBox(dialog);
        });
        openWindow("w_settings");
    }
};

TEST_F(SettingsTest, FirstCloseStoresEverythingOff) {
    change({}, nullptr);
    for (const char* name :
         {"UpdateSchName", "UpdateEnrolAge", "StateDw", "TARVOEntry", "ClsByCond912", "TchByCat912",
          "EnrByStream912", "AvgAttendance", "MDMEntry", "SuppVarEntry", "EnrValidation", "EntryUpto"})
        EXPECT_EQ(stored(name), "1") << name;
    for (const char* name : {"DwColorR", "DwColorG", "DwColorB"}) EXPECT_EQ(stored(name), "193") << name;
    EXPECT_EQ(stored("DwColorChange"), "0");
    for (const char* name : {"EnrByAgeCaste", "EnrByMediumCaste", "TchByMediumCaste"})
        EXPECT_EQ(stored(name), "missing") << name;
}

TEST_F(SettingsTest, ChoicesThatCantBeStoredStayUntilTheUserGivesThemUp) {
    ASSERT_TRUE(QDir().mkpath(configFolder() + "/settings.json/no file"));
    change([](Window& dialog) {
        click(dialog, "cbx_avgattend");
        answer(Answer::No);
        clickCloseBox(dialog);
        EXPECT_FALSE(dialog.isClosed());
        EXPECT_TRUE(dialog.control<CheckBox>("cbx_avgattend")->isChecked());
        answer(Answer::Yes);
    });
    QDir(configFolder() + "/settings.json").removeRecursively();
}

TEST_F(SettingsTest, ABoxComesBackAsItWasLeft) {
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
    store("StateDw", "0");
    store("EnrByAgeCaste", "0");
    change([](Window& dialog) {
        click(dialog, "cbx_enrbymediumcaste");
        click(dialog, "cbx_enrbyagecaste");
        click(dialog, "cbx_statedw");
        EXPECT_FALSE(dialog.control("cbx_enrbyagecaste")->isEnabled());
        click(dialog, "cbx_updateenrbyage"); // belongs to the school list, not to them
    });
    EXPECT_EQ(stored("StateDw"), "1");
    EXPECT_EQ(stored("EnrByAgeCaste"), "0");
    EXPECT_EQ(stored("EnrByMediumCaste"), "missing");
    EXPECT_EQ(stored("UpdateEnrolAge"), "0");
}

TEST_F(SettingsTest, SecondarySwitchesComeBackWithTheirMainSwitch) {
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
    store("EntryUpto", "x"); // damaged
    change([](Window& dialog) {
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_entryupto")->text(), "1 - Elementary");
        choose(dialog, "ddlb_entryupto", "3 - Hr. Secondary");
        click(dialog, "cbx_statecolor");
        fill(dialog, "em_r", "10");
        fill(dialog, "em_g", "999");
        press(dialog, "Tab");
        auto* shown = dialog.control<QLabel>("st_color");
        EXPECT_EQ(shown->grab().toImage().pixelColor(shown->rect().center()), QColor(10, 255, 193));
    });
    EXPECT_EQ(stored("EntryUpto"), "3");
    EXPECT_EQ(stored("DwColorChange") + stored("DwColorR") + stored("DwColorG") + stored("DwColorB"),
              "110255193");
    change([](Window& dialog) {
        EXPECT_EQ(dialog.control<MaskedEdit>("em_r")->text(), "10");
        click(dialog, "cbx_statecolor");
    });
    EXPECT_EQ(stored("DwColorChange") + stored("DwColorR"), "0193");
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
    /// As somebody sees it who comes after a crash.
    int committedHidden() {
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
    answer(Answer::Yes);
    click(openedWindow("w_dwshow"), "cb_save");
    EXPECT_EQ(committedHidden(), 1);

    openWindow("w_dwshow");
    clickCloseBox(openedWindow("w_dwshow")); // nothing changed, no question
}
