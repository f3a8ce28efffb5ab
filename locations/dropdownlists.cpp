/*
 * Registers three lookup lists of code and name for the location forms: states, the districts of a
 * state and the villages of a block. The last two need one argument, the two digits with which
 * their codes begin.
 */
#include "platform/data/catalogue.h"

/// What can be chosen in the forms of w_initial.

static const DefinitionEntry ddw_statelist("ddw_statelist", [] {
    return Definition{.query = "select STATE_CODE, STATE_NAME from VEMU2K_STATELIST order by STATE_CODE",
                      .columns = {{.name = "state_code", .width = 2}, {.name = "state_name", .width = 30}}};
});

static const DefinitionEntry ddw_district("ddw_district", [] {
    return Definition{.query = "select DIST_CODE, DIST_NAME from VEMU2K_DISTLIST "
                               "where substr(DIST_CODE, 1, 2) = :StateCd order by DIST_CODE",
                      .arguments = {"StateCd"},
                      .columns = {{.name = "dist_code", .width = 4}, {.name = "dist_name", .width = 30}}};
});

// The argument "07" gives villages such as "07012": two digits of the block, then three of the
// village.
static const DefinitionEntry ddw_village("ddw_village", [] {
    return Definition{.query = "select VILCODE, VILNAME from VEMU2K_VILLAGE "
                               "where substr(VILCODE, 1, 2) = :BlkCd order by VILCODE",
                      .arguments = {"BlkCd"},
                      .columns = {{.name = "vilcode", .width = 5}, {.name = "vilname", .width = 35}}};
});
