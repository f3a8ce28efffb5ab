/*
 * Holds the fixed table of unit kinds from which the dialog builds its attach rows.
 */
#include "mapping/units.h"

const std::vector<MappingUnit>& mappingUnits() {
    // Handlers in w_mapping::attachScripts() keep references to these entries, so the vector must
    // stay alive and unchanged.
    static const std::vector<MappingUnit> units{
        {"edublock", "&Educational Block", "Attach Educational Block", Holds::EducationalBlock},
        {"cluster", "&Cluster", "Attach Cluster", Holds::Cluster, true},
        {"panchayat", "&Panchayat", "Attach Panchayat", Holds::Panchayat, true, true},
        {"constituency", "Constitu&ency", "Attach Constituency", Holds::Constituency, false, true},
        {"municipality", "Mun&icipality", "Attach Municipality", Holds::Municipality, false, true},
        {"city", "Cit&y", "Attach City", Holds::City, false, true},
    };
    return units;
}
