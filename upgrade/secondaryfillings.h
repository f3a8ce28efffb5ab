#pragma once

#include "dcf/filling.h"

/// The blank rows of the sections for secondary schools.

extern const Filling wf_populate_tarvo_labdetails;
extern const Filling wf_populate_tarvo_clsbycondition;
extern const Filling wf_populate_tarvo_enrbystream;
extern const Filling wf_populate_tarvo_repbystream;
extern const Filling wf_populate_tarvo_examresultbystream;
extern const Filling wf_populate_tarvo_examresult_ts; ///< a row for the year and each of the seven before
extern const Filling wf_populate_tarvo_passedbymarks;
extern const Filling wf_populate_tarvo_tchbysubject;   ///< classes IX and X
extern const Filling wf_populate_tarvo_tchbysubject10; ///< classes XI and XII
