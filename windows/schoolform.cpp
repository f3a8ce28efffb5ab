/*
 * Shows the school in w_master and hides the list only if that form is really open.
 */
#include "windows/schoolform.h"

#include "platform/ui/windows.h"

void openSchoolForm(Window& list, const QString& school) {
    Window* other = findWindow("w_master");
    if (other && other->parameter() != Value(school) && !other->close()) return;
    openWindow("w_master", school);
    if (findWindow("w_master")) list.hide();
}
