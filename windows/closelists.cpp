/*
 * Closes the open windows except the dialog, w_main and the modeless ones, and passes on the
 * result.
 */
#include "windows/closelists.h"

#include "platform/ui/windows.h"

bool closeListsAndForms(const Window& dialog) {
    QList<const Window*> others = {&dialog, findWindow("w_main")};
    for (const Window* window : openWindows())
        if (window->kind() == Window::Modeless) others << window;
    return closeOtherWindows(others);
}
