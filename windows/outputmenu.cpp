/*
 * Builds the Output and Zoom menus and the actions behind their items. Printing and export only
 * trigger an event of the window, while preview and zoom first set their check marks and then
 * trigger theirs. outputMenu() includes zoomMenu(), so both show the same zoom steps.
 */
#include "windows/outputmenu.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/window.h"

bool switchPreviewMark(Window& window) {
    // The menu's mark itself holds the state: unchecked gives true, and the next call false.
    const bool on = !window.menu()->isChecked("m_printpreview");
    window.menu()->setChecked("m_printpreview", on);
    return on;
}

void setUpPrinter(Window&) { printerSetup(); }

static void switchPreview(Window& window) {
    // Comes before the event, so that its handler finds the new mark.
    switchPreviewMark(window);
    window.trigger("ue_preview");
}

static MenuAction zoomsTo(int percent, const char* item) {
    return [=](Window& window) {
        // One pass both sets and clears: after 50% only m_50% is checked. An item added to
        // zoomMenu() has to be added here too, or it would never get a mark.
        for (const char* each : {"m_25%", "m_50%", "m_normal", "m_300%"})
            window.menu()->setChecked(each, QLatin1String(each) == item);
        window.trigger("ue_zoom", percent);
    };
}

MenuItem zoomMenu(MenuItem::State state) {
    const MenuItems zooms = {
        {"m_25%", "&25%", "Preview in 25%...", zoomsTo(25, "m_25%"), toolButton("zoom", "Zoom 25%")},
        {"m_50%", "&50%", "Preview in 50%...", zoomsTo(50, "m_50%"), toolButton("zoom", "Zoom 50%")},
        {"m_-1", "-"},
        {"m_normal", "&Normal", "Preview in 100%...", zoomsTo(100, "m_normal"),
         toolButton("zoom", "Zoom Normal")},
        {"m_300%", "&300%", "Preview in 300%...", zoomsTo(300, "m_300%"), toolButton("zoom", "Zoom 300%")},
    };
    return submenu("m_zoom", "&Zoom", "", zooms, toolButton("zoom", "Zoom", gapBefore), state);
}

MenuItem outputMenu() {
    const MenuItems output = {
        {"m_print", "&Print...\tCtrl+P", "Prints the selected Report...", triggers("ue_print"),
         toolButton("print", "Print", gapBefore)},
        {"m_printpreview", "Print Pre&view\tAlt+V", "Print Preview On/Off...", switchPreview,
         toolButton("preview", "Preview")},
        zoomMenu(),
        {"m_-", "-"},
        {"m_setup", "Printer &Setup...", "Provides facility to Setup Printer...", setUpPrinter,
         toolButton("printersetup", "Printer Setup", gapBefore)},
        {"m_-4", "-"},
        {"m_export", "&Export...\tCtrl+E", "Exports the Result to different Softwares/Packages...",
         triggers("ue_saveas"), toolButton("export", "Export")},
    };
    return submenu("m_output", "&Output", "", output);
}
