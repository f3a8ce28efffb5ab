#include "app/outputmenu.h"

/// The menu of a window that shows one report.

namespace {

const MenuItems rows = {
    {"m_sort", "&Sort...\tCtrl+S", "Sorts the result data...", triggers("ue_sort"),
     toolButton("NewspaperColumns!", "Sort", gapBefore)},
    {"m_filter", "&Filter...\tCtrl+T", "Filters the result data...", triggers("ue_filter"),
     toolButton("Query!", "Filter")},
    {"m_-3", "-"},
    {"m_firstpage",
     "&First Page\tCtrl+F",
     "Scrolls to First Page...",
     {},
     toolButton("VCRFirst!", "First Page", gapBefore)},
    {"m_nextpage", "&Next Page\tCtrl+N", "Scrolls to Next Page...", {}, toolButton("VCRNext!", "Next Page")},
    {"m_previouspage",
     "&Previous Page\tCtrl+V",
     "Scrolls to Previous Page...",
     {},
     toolButton("VCRPrior!", "Previous Page")},
    {"m_lastpage", "&Last Page\tCtrl+L", "Scrolls to Last Page...", {}, toolButton("VCRLast!", "Last Page")},
};

const MenuEntry m_management("m_management", [] {
    return MenuItems{
        outputMenu(),
        submenu("m_rows", "&Rows", "", rows),
        {"m_exit", "E&xit", "Exit", closes(), toolButton("Exit!", "Exit", gapBefore)},
    };
});

} // namespace
