/*
 * Holds the list of what can be populated, in the order in which it is worked through. Two entries
 * are plain functions and the others are fillings, all called in the same way with a job.
 */
#include "upgrade/stages.h"

#include "dcf/fillings.h"
#include "seed/f_populate_entitymaster.h"
#include "seed/f_populate_suppvar.h"

const QList<Stage>& allTables() {
    // Built at the first call, which must not happen before the fillings, globals of other source
    // files, are initialised, because each is copied here. Put them in directly: populateAll
    // recognises a filling by its exact type, and one wrapped in a lambda would be skipped.
    static const QList<Stage> stages{
        {"01 - Master Entities (Vemu2k_EntityMaster)", f_populate_entitymaster},
        {"02 - Enrolment By Caste (Vemu2k_Enrolment09)", wf_populate_enrolment09},
        {"03 - Enrolment by Medium of Instruction (VEmu2k_EnrMedInstr)", wf_populate_enrmedinstr},
        {"04 - Children with Special Needs (Vemu2k_Disability09)", wf_populate_disability09},
        {"05 - Incentives for Primary Classes (Vemu2k_PIncentives09)", wf_populate_pincentives09},
        {"06 - Incentives for Upper Primary Classes (Vemu2k_UIncentives09)", wf_populate_uincentives09},
        {"07 - Repeaters Data (Vemu2k_Repeaters)", wf_populate_repeaters},
        {"08 - Mid Day Meal Data (Vemu2k_MDM)", wf_populate_mdm},
        {"09 - Examination Data (Vemu2k_Examination)", wf_populate_examination09},
        {"10 - Enrolment by Age by Caste (Vemu2k_EnrAgeBycaste)", wf_populate_enragebycaste},
        {"11 - List of Supplementary Variables (Vemu2k_SuppVar)", f_populate_suppvar},
        {"12 - Supplementary Variables Data (Vemu2k_SuppVarEntry)", wf_populate_suppvarentry},
        {"13 - Average Attendance Data (Vemu2k_Attendance)", wf_populate_attendance091}};
    return stages;
}
