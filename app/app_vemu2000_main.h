#pragma once

/// Where the program begins: the splash window, from which everything else follows.
void app_vemu2000_main();
