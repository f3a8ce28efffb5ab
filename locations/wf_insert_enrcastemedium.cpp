/*
 * Has a RowMaker, built on the first call and kept for later ones, make the school's row.
 */
#include "locations/wf_insert_enrcastemedium.h"

#include "platform/ui/dialogs.h"
#include "schema/rowmaker.h"

void wf_insert_enrcastemedium(const QString& tschcd, const QString& tyear) {
    static const RowMaker makeRow{{"VEMU2K_ENRCASTEMEDIUM",
                                   keySets({"99"}),
                                   {{"SCHMGT", "9"}, {"SCHCAT", "9"}, {"RURURB", "9"}, {"SCHTYPE", "9"}}}};
    // The caller gets no result, so the box is the only sign of a failure.
    if (!makeRow(tschcd, {}, tyear))
        messageBox("Error in Insert in Enrolment By Caste and MEdium of Instruction", tran_orcl.SQLErrText);
}
