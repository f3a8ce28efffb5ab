#pragma once

#include "platform/db/value.h"

#include <vector>

class Window;

/// A window in which the clerk works, and the way to its grid.
struct Room {
    const char* name;
    const char* window;
    Value parameter = {};
    int section = 0; ///< of the entry form
    struct Choice {
        const char* list;
        int item;
    };
    std::vector<Choice> choices = {}; ///< in the lists beside the grid
};
const std::vector<Room>& rooms();

/// Opens the small district of the tests, with all sections and some more rows to sort and filter.
void openOffice();
/// Goes on from the open window to its grid.
void enter(Window& window, const Room& room);
