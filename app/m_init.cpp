/*
 * Adds the location window's own commands to the shared rows menu, among them the choice between
 * automatic and manual codes. That choice lives in the global autocodeon: the menu takes its first
 * check mark from it, and a click changes it, moves the mark and then informs the window.
 */
#include "current/globals.h"
#include "platform/ui/window.h"
#include "windows/rowsmenu.h"

/// The menu of the locations.

namespace {

void generateCodes(Window& window, bool automatically) {
    // Set before ue_codegen is triggered, so that the window finds the new choice when it reads
    // the global.
    autocodeon = automatically;
    window.menu()->setChecked("m_auto", automatically);
    window.menu()->setChecked("m_manual", !automatically);
    window.trigger("ue_codegen");
}
void generateAutomatically(Window& window) { generateCodes(window, true); }
void generateManually(Window& window) { generateCodes(window, false); }

// A function and not a constant table, since a constant would fix the mark at the value autocodeon
// has when the program starts.
MenuItem codeGeneration() {
    const auto mark = [](bool checked) { return checked ? MenuItem::Checked : MenuItem::Normal; };
    return submenu(
        "m_codegeneration", "&Code Generation", "",
        {
            {"m_auto", "&Auto...", "Auto Code Generation...", generateAutomatically, {}, mark(autocodeon)},
            {"m_-8", "-"},
            {"m_manual", "&Manual...", "Manual Code Generation...", generateManually, {}, mark(!autocodeon)},
        });
}

MenuItems moreRows() {
    return {
        {"m_export", "Export...\tCtrl+X", "Export to other formats...", triggers("ue_saveas")},
        {"m_-", "-"},
        {"m_print", "&Print\tCtrl+P", "Print the data...", triggers("ue_print"),
         toolButton("print", "Print")},
        {"m_-7", "-"},
        codeGeneration(),
    };
}

/// Add has no key here: Ctrl+A marks the text that is being typed, as it does everywhere else.
MenuItem locationRows() {
    MenuItem rows = rowsMenu("ue_delinit", moreRows());
    // A reference, so the shortened caption lands in the menu itself. It relies on Add being the
    // first item.
    QString& add = rows.items.front().caption;
    add = add.section('\t', 0, 0);
    return rows;
}

const MenuEntry m_init("m_init", [] {
    return MenuItems{
        locationRows(),
        {"m_exit", "E&xit", "Exit from menu...", closes(), toolButton("exit", "Exit", gapBefore)},
    };
});

} // namespace
