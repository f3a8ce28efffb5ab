#pragma once

#include "schema/databasejob.h"

/// The figures of a school's year as reports and report card read them: one row for every row of
/// VEMU2K_MASTER, no value is null. They come from the sections of the entry form. Where all counts of such a
/// section are 0, those of the older table hold, which databases of earlier years have. Older class totals
/// without social categories hold until the section has a pupil.
///
///     VEMU2KV_ENRCENTXAM  C1GB ... C12OG, C1_SEC, C1_TOTB; TEXT_AB ...; ENROL5B ... PASSM607G (class 8)
///     VEMU2KV_ENROLAGE2   CURNEW_1B ...; C1BFAIL, C1BABS, C1BREAD ... (class 5 girls: A5GABS)
///     VEMU2KV_DISABILITY  C1_DIS_B ...; TOT_DIS_BOYS and TOT_DIS_GIRLS to class 8, with 912 from class 9
///     VEMU2KV_TOTTCHM, _TOTTCHF, _TOTTCHNR   TCHM, TCHF, TCHNR: teachers by sex
///     VEMU2KV_CLSENR      C1_8TOT: pupils of classes 1 to 8
///
/// createReportViews() first creates the tables of those sections that the database lacks.
bool createReportViews(const DatabaseJob& job = {});
