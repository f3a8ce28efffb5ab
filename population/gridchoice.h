#pragma once

#include "platform/db/value.h"

/// What the population window shows: which counts, of which places, and how the ages are divided.
struct GridChoice {
    int mode = 0;       ///< see placelevels.h; 0: none yet
    int level = 1;      ///< see placelevels.h
    bool byAge = false; ///< every year of age for one place; else two age groups for many
    QString place;      ///< code of the block, village or habitation chosen last

    /// How many of the lists block, village and habitation have to be chosen from first.
    int placesNeeded() const { return byAge ? level : qMax(0, level - 1); }
    QString gridName() const; ///< data window
    Values arguments() const; ///< for its retrieve()
    QString fileName() const; ///< of an export, without folder and ending
};

/// Makes the rows of the year that the places lack before their counts can be typed, all or none; committed.
/// By single age these are the rows of all places beside the chosen one, too. False: `tran_orcl` tells why.
bool makePopulationRows(const GridChoice& choice);
