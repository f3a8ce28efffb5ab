#pragma once

#include "platform/ui/menu.h"

/// "Rows" of the windows that edit a list: add, delete, modify, save, sort, filter, then what the window
/// has beside them.
MenuItem rowsMenu(const char* deleteEvent, const MenuItems& more);
