#pragma once

#include "schema/catalogue.h"

/// The levels at which children are counted: of the whole district, of every block, village or habitation.
struct PlaceLevel {
    Holds kind;
    int digits;          ///< of a code
    const char* caption; ///< "Block"
};
constexpr int districtLevel = 0, habitationLevel = 3;
const PlaceLevel& placeLevel(int level);

/// What is counted: all children, those who dropped out of school, or those who never enrolled.
struct PopulationMode {
    const char* table;      ///< by age group
    const char* window;     ///< title of the window
    const char* heading;    ///< of the grids by age group
    const char* ageHeading; ///< of the grids by single age
    const char* file;       ///< begins the name of an exported file
    const char* grid;       ///< begins the names of the data windows by age group
};
constexpr int noMode = 0;
const PopulationMode& populationMode(int mode); ///< 1 population, 2 drop-outs, 3 never enrolled
