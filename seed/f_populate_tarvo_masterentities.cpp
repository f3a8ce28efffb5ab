/*
 * Hands the lists of secondaryCodes() to storeCodes() and returns its result.
 */
#include "seed/f_populate_tarvo_masterentities.h"

#include "seed/codelists.h"

bool f_populate_tarvo_masterentities(const DatabaseJob& job) { return storeCodes(job, secondaryCodes()); }
