#pragma once

#include <QString>
#include <vector>

/// A kind of unit to which schools can be attached: a row of the mapping dialog.
struct MappingUnit {
    const char *name, *caption; ///< of its button; both of its controls are called after it
    const char* title;          ///< of the question
    QString codes, table;       ///< code and name in SQL, and where they stand
    QString column;             ///< of a school's record
    bool ofBlock = false;       ///< numbered within a block
    bool ofVillage = false;     ///< all schools of a village can be attached at once
};

/// From top to bottom.
const std::vector<MappingUnit>& mappingUnits();
