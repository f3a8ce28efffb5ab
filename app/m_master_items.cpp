#include "windows/rowsmenu.h"

/// The menu of the code lists and of the census codes of villages. Neither window answers every command.

namespace {

const MenuItems printing = {
    {"m_print", "&Print\tCtrl+P", "Print the data...", triggers("ue_print"), toolButton("print", "Print")},
};

const MenuEntry m_master_items("m_master_items", [] {
    return MenuItems{
        rowsMenu("ue_del", printing),
        {"m_exit", "E&xit", "Exit from menu...", closes(), toolButton("exit", "Exit", gapBefore)},
    };
});

} // namespace
