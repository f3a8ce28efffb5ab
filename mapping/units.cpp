#include "mapping/units.h"

const std::vector<MappingUnit>& mappingUnits() {
    static const std::vector<MappingUnit> units{
        {"edublock", "&Educational Block", "Attach Educational Block", "BLKCD || ' - ' || BLKNAME",
         "VEMU2K_EDUBLOCK", "EDUBLKCD"},
        {"cluster", "&Cluster", "Attach Cluster", "CL_CODE || ' - ' || CL_NAME", "VEMU2K_CLUSTER", "CLCODE",
         true},
        {"panchayat", "&Panchayat", "Attach Panchayat", "PNCHCD || ' - ' || PNCHNAME", "VEMU2K_PANCHAYAT",
         "PNCHCD", true, true},
        {"constituency", "Constitu&ency", "Attach Constituency", "CONSTCD || ' - ' || CONSTNAME",
         "VEMU2K_CONSTITUENCY", "ACONSTCD", false, true},
        {"municipality", "Mun&icipality", "Attach Municipality", "MUNCD || ' - ' || MUNNAME",
         "VEMU2K_MUNICIPALITY", "MUNICIPALCD", false, true},
        {"city", "Cit&y", "Attach City", "CITYCD || ' - ' || CITYNAME", "VEMU2K_CITY", "CITY", false, true},
    };
    return units;
}
