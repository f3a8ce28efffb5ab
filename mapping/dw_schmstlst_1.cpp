/*
 * Describes a list for looking only: its columns aren't written, and it names no table to update.
 */
#include "platform/data/catalogue.h"
#include "platform/data/shapes.h"

/// The schools of a block with their villages, to look at.
static const DefinitionEntry dw_schmstlst_1("dw_schmstlst_1", [] {
    // A null :TBlkCd gives the schools of all blocks. The left join keeps a school whose village
    // has no row, and INITYEAR leaves out schools that begin after :GYear.
    Definition d{.query = "select SCHCODE, VILNAME, SCHNAME from VEMU2K_SCHOOL as school "
                          "left join VEMU2K_VILLAGE as village on village.VILCODE = school.VILCODE "
                          "where (:TBlkCd is null or substr(SCHCODE, 1, 2) = :TBlkCd) "
                          "and school.INITYEAR <= :GYear order by SCHCODE",
                 .arguments = {"TBlkCd", "GYear"},
                 .columns = {{.name = "schcode", .written = false},
                             {.name = "vemu2k_village_vilname", .written = false},
                             {.name = "vemu2k_school_schname", .written = false}}};
    makeList(d, {{"schcode", "School Code", 10},
                 {"vemu2k_school_schname", "School Name", 40},
                 {"vemu2k_village_vilname", "Village Name", 30}});
    return d;
});
