/*
 * Describes the first rows of a new village in five tables; two of them get key "0" and columns
 * preset to 9.
 */
#include "locations/villagerows.h"

const RowMaker makeVillageRows{
    {.table = "VEMU2K_VILMASTER",
     .contents = {{"VILNAME", "substr(?3, 1, 30)"}}}, // the village register has longer names
    {"VEMU2K_VILHHLD"},
    {"VEMU2K_VILINST"},
    {"VEMU2K_VILNFE",
     keySets({"0"}),
     {{"CNTR_TYPE", "9"}, {"MGT_TYPE", "9"}, {"SCH_CAT", "9"}, {"NATURE", "9"}}},
    {"VEMU2K_VILPPF", keySets({"0"}), {{"FACIL_TYPE", "9"}, {"MGT", "9"}}},
};
