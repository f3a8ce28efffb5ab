/*
 * Keys census and pin codes into w_vilcenmap as a user would and compares what reaches
 * VEMU2K_VILLAGE. The fixture adds two villages and commits them; showVillages() then opens the
 * window and chooses the block. An expected box gets its answer before the step that raises it.
 * The second test works in the same window while w_mapping is open.
 */
#include "current/globals.h"
#include "platform/ui/controls.h"
#include "platform/ui/menu.h"
#include "tests/support/cells.h"
#include "tests/support/census.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

class CensusMappingTest : public WindowTest {
protected:
    CensusMappingTest() {
        openDistrict();
        run("insert into VEMU2K_VILLAGE (VILCODE, VILNAME, INITYEAR, BCD, VCD) values "
            "('01002', 'Bordehi', '2008-09', '01', '002'), ('01003', 'Later', '2010-11', '01', '003')");
        // Once committed, the two rows outlast any later rollback.
        tran_orcl.commit();
    }
    static Window& showVillages() {
        openWindow("w_vilcenmap");
        Window& window = openedWindow("w_vilcenmap");
        choose(window, "ddlb_1", "Amla - 01");
        return window;
    }
    const QString pins = "select PINCD from VEMU2K_VILLAGE order by VILCODE";
};

TEST_F(CensusMappingTest, EnterSavesWhateverWasTyped) {
    Window& window = showVillages();
    auto& villages = *window.control<DataView>("dw_initial");
    // 01001 is there already and 01002 is row 2; 01003, with the later INITYEAR, isn't counted.
    EXPECT_EQ(window.control<Label>("st_reccnt")->text(), "Total : 2");
    villages.setFocus();
    type(window, "0123");
    EXPECT_TRUE(villages.acceptText() && !villages.hasChanges()) << "no village was meant yet";
    screenshot(window, "census");
    fillCell(villages, 1, "CENCODE", "0123");
    // The pin is still in the editor when Return is pressed, so one Yes has to store both columns.
    clickCell(villages, 1, "PINCD");
    type(window, "460551");
    answer(Answer::Yes);
    press(window, "Return");
    EXPECT_EQ(stored("select CENCODE || ' ' || PINCD from VEMU2K_VILLAGE where VILCODE = '01001'"),
              "0123 460551");

    for (const char* item : {"m_add", "m_delete", "m_save"}) EXPECT_FALSE(window.menu()->isEnabled(item));
    for (const char* item : {"m_modify", "m_sort", "m_filter", "m_print"})
        EXPECT_TRUE(window.menu()->isEnabled(item));
    answerOk();
    fillCell(villages, 2, "PINCD", "46");
    EXPECT_TRUE(lastBox().endsWith("Pin code should be of 6 digits."));
    // The refused 46 still stands in the cell, so it is taken back before the next click.
    press(window, "Esc");

    clickCell(villages, 2, "VILNAME"); // choosing another block stores what was typed
    // Puts the caret behind "Bordehi", so that the typing appends.
    press(window, "End");
    type(window, " Kalan");
    answer(Answer::Yes);
    choose(window, "ddlb_1", "Betul - 02");
    EXPECT_EQ(stored("select VILNAME from VEMU2K_VILLAGE where VILCODE = '01002'"), "Bordehi Kalan");
    clickCloseBox(window);
}

TEST_F(CensusMappingTest, TakesKeysWhileTheMappingDialogIsOpen) {
    const auto mapWith = [&](const char* pin) {
        // These steps have to be handed over before w_mapping opens.
        inNextWindow([=](Window& dialog) {
            click(dialog, "cb_vilcen");
            Window& window = openedWindow("w_vilcenmap");
            auto& villages = *window.control<DataView>("dw_initial");
            if (villages.rowCount() == 0) choose(window, "ddlb_1", "Amla - 01");
            clickCell(villages, 1, "PINCD");
            // In the second round the cell already holds 460551, which the new pin has to replace.
            press(window, "Ctrl+A");
            type(window, pin);
            press(window, "Ctrl+M");
            click(dialog, "cb_close");
        });
        openWindow("w_mapping");
    };
    mapWith("460551");
    EXPECT_EQ(stored(pins), "460551   ");
    mapWith("460552"); // the window is still open after w_mapping has closed
    EXPECT_EQ(stored(pins), "460552   ");
}
