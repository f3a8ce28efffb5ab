/*
 * Centres a window where the screen is higher than 480 pixels; exactly 480 is not enough.
 */
#include "app/f_center_screen.h"

#include "platform/ui/window.h"

#include <QScreen>

void f_center_screen(Window& win_name) {
    if (win_name.screen()->geometry().height() > 480) win_name.centre();
}
