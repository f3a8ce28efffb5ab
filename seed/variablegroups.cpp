/*
 * Numbers fifteen group names by their place in the list and writes them as rows of
 * VEMU2K_SETTINGS inside job.store().
 */
#include "seed/variablegroups.h"

#include "schema/fixedrows.h"

bool insertVariableGroups(const DatabaseJob& job) {
    static const QStringList groups{
        "Block A (School particulars)",
        "Block B (Equipment, furniture etc.)",
        "Block C (Teachers data)",
        "Block E (Enrolment)",
        "Block I (Incentives - Primary)",
        "Village level (NFE)",
        "Village level (PPF)",
        "District Initialization",
        "Block Initialization",
        "Village Initialization",
        "Cluster Initialization",
        "School Initialization",
        "Habitation Initialization",
        "Panchayat Initialization",
        "Block I (Incentives - UpperPrimary)",
    };
    QList<Values> rows;
    // The size is read before the row is added, so the first group gets SETID 1 and the last 15. A
    // new name belongs at the end: further up it would shift the numbers of those after it.
    for (const QString& group : groups) rows << Values{rows.size() + 1, 0, group, 1};
    return job.store([&] {
        return writeRows(job, "VEMU2K_SETTINGS", {"SETID", "SETSUBID", "SETDESC", "SETVALUE"}, rows);
    });
}
