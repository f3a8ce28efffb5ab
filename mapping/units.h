#pragma once

#include "schema/catalogue.h"

#include <vector>

/// A kind of unit to which schools can be attached: a row of the mapping dialog.
struct MappingUnit {
    const char *name, *caption; ///< the names of its two controls end in `name`
    const char* title;          ///< title of the question
    Holds kind;
    bool ofBlock = false;   ///< numbered within a block
    bool ofVillage = false; ///< all schools of a village can be attached at once
};

/// All kinds, from top to bottom of the dialog.
const std::vector<MappingUnit>& mappingUnits();
