/*
 * Takes the finished table of m_vemu2, cuts, relabels and redirects some of its items, and adds a
 * Database submenu. Whatever is not touched here follows m_vemu2, including items added there
 * later, unless they stand behind a cut.
 */
#include "app/exit.h"
#include "platform/ui/menu.h"

#include <algorithm>
#include <QStringList>

/// The main menu of the older release: m_vemu2 with the changes that are made here.

namespace {

// Walks down one name at a time: "m_master.m_entities" finds m_master, then looks for m_entities
// among its items. Every name in the path has to exist.
MenuItem& itemAt(MenuItems& items, const QString& path) {
    const auto found = std::ranges::find(items, path.section('.', 0, 0), &MenuItem::name);
    const QString rest = path.section('.', 1);
    return rest.isEmpty() ? *found : itemAt(found->items, rest);
}

/// Removes all items after the named one.
void endWith(MenuItem& menu, const QString& last) {
    const auto found = std::ranges::find(menu.items, last, &MenuItem::name);
    menu.items.erase(found + 1, menu.items.end());
}

const MenuItems database = {
    {"m_upgradetovemu2009", "Upgrade to VEMU2009", "Upgrades VEMU2001 Database to VEMU2009...",
     triggers("Ue_Upgrade_Database")},
};

const MenuEntry m_vemu2_original("m_vemu2_original", [] {
    // A copy, so the changes below leave m_vemu2 as it is.
    MenuItems items = menuTable("m_vemu2");
    endWith(itemAt(items, "m_master"), "m_entities");
    endWith(itemAt(items, "m_master.m_entities"), "m_fonts");
    itemAt(items, "m_codify.m_optionalentities").caption = "&Optional Entities...";
    std::erase_if(itemAt(items, "m_data").items, [](const MenuItem& item) {
        return item.name == "m_-42" || item.name == "m_financedetails";
    });
    itemAt(items, "m_tools.m_options").action = opens("w_options");
    itemAt(items, "m_tools.m_printdcfs").action = opens("w_printall_report", "P");
    MenuItems& tools = itemAt(items, "m_tools").items;
    // The name m_-38 is free again, as the cut after m_fonts removed its first bearer.
    tools.push_back({"m_-38", "-"});
    tools.push_back(submenu("m_database", "Database...", "", database));
    itemAt(items, "m_exit").action = exitOlderProgram;
    return items;
});

} // namespace
