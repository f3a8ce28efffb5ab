/*
 * Sets the title for messages about invalid values before the first window can open.
 */
#include "app/app_vemu2000_main.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/windows.h"

void app_vemu2000_main() {
    setInvalidValueTitle("V E M U 2 0 0 9 - Invalid Value");
    openWindow("w_splash");
}
