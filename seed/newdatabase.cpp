#include "seed/newdatabase.h"

#include "reports/reportviews.h"
#include "seed/createsequence.h"
#include "seed/f_populate_tarvo_masterentities.h"
#include "seed/summaryviews.h"
#include "seed/variablegroups.h"
#include "seed/wf_create_grouptable.h"

bool fillNewDatabase(Transaction& transaction) {
    const DatabaseJob job{.transaction = transaction};
    return ue_create(job) && wf_create_grouptable(job) && f_populate_tarvo_masterentities(job) &&
           insertVariableGroups(job) && createSummaryViews(job) && createReportViews(job);
}
