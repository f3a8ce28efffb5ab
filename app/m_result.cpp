/*
 * Gives the school list its menus for data entry, output, rows and functions. The commands of its
 * own tables are passed to the window as events, such as ue_dataentry or ue_del_school, so the
 * window has to find the selected school itself: no event carries a school code.
 */
#include "windows/outputmenu.h"

/// The menu of the school list.

namespace {

const MenuItems resultData = {
    {"m_enter", "E&nter...\tCtrl+N", "Start Data Entry according to Data Capture Format...",
     triggers("ue_dataentry"), toolButton("next", "Data Entry")},
};

const MenuItems resultRows = {
    {"m_deleteschool", "&Delete School...\tCtrl+D", "Delete the selected School...",
     triggers("ue_del_school"), toolButton("deleteschool", "Delete School", gapBefore)},
    {"m_-5", "-"},
    {"m_sort", "&Sort...\tCtrl+S", "Sorts the result data...", triggers("ue_sort"),
     toolButton("sort", "Sort", gapBefore)},
    {"m_-2", "-"},
    {"m_filter", "&Filter...\tCtrl+T", "Filters the result data...", triggers("ue_filter"),
     toolButton("filter", "Filter")},
};

const MenuItems functions = {
    {"m_updateenrolage", "Update Enrolage...",
     "Update Enrolment by Age (DCF->F) from Enrolment by Age by Caste...", triggers("ue_update_enrolage")},
};

// The tables above are constants made at the start, whereas outputMenu() is called when this list
// is put together.
const MenuEntry m_result("m_result", [] {
    return MenuItems{
        submenu("m_data", "&Data", "", resultData),
        outputMenu(),
        submenu("m_rows", "&Rows", "", resultRows),
        submenu("m_functions", "&Functions", "", functions),
        {"m_exit", "E&xit", "Exit", closes(), toolButton("exit", "Exit", gapBefore)},
    };
});

} // namespace
