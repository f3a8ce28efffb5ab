/*
 * Holds the fixed names, titles and code lengths that the grids, the SQL and the export look up by
 * the number of a level or mode.
 */
#include "population/placelevels.h"

const PlaceLevel& placeLevel(int level) {
    static const PlaceLevel levels[] = {
        {Holds::District, 4, "District"},
        {Holds::Block, 2, "Block"},
        {Holds::Village, 5, "Village"},
        {Holds::Habitation, 7, "Habitation"},
    };
    // The level must be 0 to 3, in the order that districtLevel and habitationLevel presume.
    return levels[level];
}

const PopulationMode& populationMode(int mode) {
    // The empty row belongs to noMode and lets the modes count from 1.
    static const PopulationMode modes[] = {
        {"", "", "", "", "", ""},
        {"VEMU2K_POPULATION", "Population Information", "P o p u l a t i o n     D a t a",
         "P O P U L A T I O N", "Population", "dw_master_popul"},
        {"VEMU2K_DROPOUT", "Dropout Students Information", "D r o p o u t     S t u d e n t s     D a t a",
         "D R O P O U T", "Dropout", "dw_master_dropout"},
        {"VEMU2K_NVRENROLLED", "Never Enrolled Children Information",
         "N e v e r     E n r o l l e d     C h i l d r e n     D a t a", "N E V E R  E N R O L L E D",
         "NvrEnrolled", "dw_master_nenrolled"},
    };
    return modes[mode];
}
