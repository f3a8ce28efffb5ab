/*
 * Builds the Rows menu from a fixed set of items and appends the window's own ones. Each command
 * triggers an event of the window; the caller names only the one for deleting.
 */
#include "windows/rowsmenu.h"

MenuItem rowsMenu(const char* deleteEvent, const MenuItems& more) {
    // ListWindow switches items by names such as m_add and m_modify, so these names have to match.
    MenuItems rows = {
        {"m_add", "&Add...\tCtrl+A", "Add a record...", triggers("ue_add"), toolButton("add", "Add Record")},
        {"m_delete", "&Delete...\tCtrl+D", "Delete a record...", triggers(deleteEvent),
         toolButton("delete", "Delete Record")},
        {"m_-5", "-"},
        {"m_modify", "&Modify...\tCtrl+M", "Modifies and saves the changes done in the data...",
         triggers("ue_modify"), toolButton("modify", "Modify")},
        {"m_save", "&Save...\tCtrl+S", "Save the changes done in the data...", triggers("ue_save"),
         toolButton("save", "Save Record", gapBefore)},
        {"m_-6", "-"},
        {"m_sort", "S&ort...\tCtrl+O", "Sorts the result data...", triggers("ue_sort"),
         toolButton("sort", "Sort", gapBefore)},
        {"m_-3", "-"},
        {"m_filter", "Fil&ter...\tCtrl+T", "Filters the result data...", triggers("ue_filter"),
         toolButton("filter", "Filter")},
        {"m_-4", "-"},
    };
    // The fixed part ends in a separator, so these form a group of their own.
    rows.insert(rows.end(), more.begin(), more.end());
    return submenu("m_rows", "&Rows", "", rows);
}
