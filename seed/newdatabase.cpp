/*
 * Runs the six steps that build up a database and joins their results into one.
 */
#include "seed/newdatabase.h"

#include "reports/reportviews.h"
#include "seed/createsequence.h"
#include "seed/f_populate_tarvo_masterentities.h"
#include "seed/summaryviews.h"
#include "seed/variablegroups.h"
#include "seed/wf_create_grouptable.h"

bool fillDatabase(const DatabaseJob& job) {
    bool filled = true;
    // The views come last because they select from tables of earlier steps: one reads
    // VEMU2K_ENRAGEBYCASTE, which wf_create_grouptable makes. With &= a false result doesn't keep
    // the next step from running.
    for (const auto step : {ue_create, wf_create_grouptable, f_populate_tarvo_masterentities,
                            insertVariableGroups, createSummaryViews, createReportViews})
        filled &= step(job);
    return filled;
}

bool fillNewDatabase(Transaction& transaction) { return fillDatabase({.transaction = transaction}); }
