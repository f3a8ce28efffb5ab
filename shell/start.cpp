/*
 * Looks for databases twice, because w_newdatabase may have created one in between.
 */
#include "shell/start.h"

#include "app/app_vemu2000_main.h"
#include "platform/db/database.h"
#include "platform/ui/windows.h"

void startProgram() {
    if (existingDatabases().isEmpty()) openWindow("w_newdatabase");
    if (!existingDatabases().isEmpty()) app_vemu2000_main();
}
