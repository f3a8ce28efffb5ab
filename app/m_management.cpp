/*
 * Joins the shared output menu with a Rows menu for sorting, filtering and paging through the
 * report, and with Exit. Sort and Filter go to the window as the events ue_sort and ue_filter, so
 * the window decides how its rows change.
 */
#include "windows/outputmenu.h"

/// The menu of a window that shows one report.

namespace {

const MenuItems rows = {
    {"m_sort", "&Sort...\tCtrl+S", "Sorts the result data...", triggers("ue_sort"),
     toolButton("sort", "Sort", gapBefore)},
    {"m_filter", "&Filter...\tCtrl+T", "Filters the result data...", triggers("ue_filter"),
     toolButton("filter", "Filter")},
    {"m_-3", "-"},
    {"m_firstpage",
     "&First Page\tCtrl+F",
     "Scrolls to First Page...",
     {},
     toolButton("first", "First Page", gapBefore)},
    {"m_nextpage", "&Next Page\tCtrl+N", "Scrolls to Next Page...", {}, toolButton("nextpage", "Next Page")},
    {"m_previouspage",
     "&Previous Page\tCtrl+V",
     "Scrolls to Previous Page...",
     {},
     toolButton("previouspage", "Previous Page")},
    {"m_lastpage", "&Last Page\tCtrl+L", "Scrolls to Last Page...", {}, toolButton("last", "Last Page")},
};

// The order of this list is the order of the menus, with Exit as a command of its own beside them.
const MenuEntry m_management("m_management", [] {
    return MenuItems{
        outputMenu(),
        submenu("m_rows", "&Rows", "", rows),
        {"m_exit", "E&xit", "Exit", closes(), toolButton("exit", "Exit", gapBefore)},
    };
});

} // namespace
