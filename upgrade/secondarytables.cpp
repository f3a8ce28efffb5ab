/*
 * Creates or drops the tables for secondary schools by walking through one list of names, so that
 * both directions cover the same tables. Creating also stores the fixed codes of those that are
 * code lists. A failure is kept in the result while the loop goes on.
 */
#include "upgrade/secondarytables.h"

#include "seed/codelists.h"
#include "upgrade/upgradesteps.h"

/// The names of the secondary schools' tables, as the report writes them.
static const QStringList added{
    "Vemu2k_EnrolmentbyStream ", "Vemu2k_RepeatersbyStream ", "VEMU2K_ExamResultByStream",
    "VEMU2K_TCHBYSUBJECT",       "VEMU2K_CLSBYCONDITION",     "VEMU2K_LABDETAILS",
    "VEMU2K_ExamResult_TS",      "VEMU2K_PassedByMarks",      "VEMU2K_StreamMaster",
    "VEMU2K_SubjectMaster",      "VEMU2K_BldTypeMaster",      "VEMU2K_RoomTypeMaster",
    "VEMU2K_FacilityMaster",     "VEMU2K_LabMaster",          "VEMU2K_EquipMaster",
    "VEMU2K_MarksMaster"};

bool createSecondaryTables(const DatabaseJob& job) {
    bool done = true;
    for (const QString& name : added) {
        done &= addTable(job, name);
        // A table for which there is no code list passes through here without storing anything.
        for (const CodeList& list : secondaryCodes())
            if (list.table.compare(name, Qt::CaseInsensitive) == 0) done &= storeCodes(job, {list});
    }
    return done;
}

bool dropSecondaryTables(const DatabaseJob& job) {
    bool done = true;
    for (const QString& name : added) {
        // Puts a uniform prefix in place of the first seven characters:
        // "VEMU2K_ExamResultByStream" becomes "Vemu2k_ExamResultbyStream".
        const QString table = "Vemu2k_" + name.trimmed().mid(7).replace("ResultBy", "Resultby");
        job.show("Removing Table " + table);
        // A table that is already gone counts as removed, so dropping twice succeeds as well.
        if (job.transaction.execute("Drop Table " + table) || job.transaction.error == SqlError::NoSuchObject)
            continue;
        job.say("Error in Removing Table " + table + " : " + job.transaction.SQLErrText);
        done = false;
    }
    job.show("Ready");
    return done;
}
