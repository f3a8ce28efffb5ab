/*
 * Holds the groups of variables that the office can name and writes the first labels of a group.
 * makeLabels() picks the lines of unnamedVariables() whose first three letters equal the prefix
 * and inserts a row for each number in them, all within one unit of work.
 */
#include "variables/labelrows.h"

#include "current/globals.h"
#include "schema/steps.h"
#include "variables/unnamedvariables.h"

const QList<LabelGroup>& labelGroups() {
    // Each prefix but the empty one has to equal the group() of some unnamed variables: ENR
    // belongs to ENROL, INC to INCNT.
    static const QList<LabelGroup> groups{
        {1, "School Particulars", "GEN"},
        {2, "Building, Equipment", "EQP"},
        {3, "Teachers", "UDV"},
        {4, "Enrolment by Caste", "ENR"},
        {5, "Incentives - Primary", "INC"},
        {6, "NFE / AS / EGS", "NFE"},
        {7, "PPF (Pre-Primary Facilities)", "PPF"},
        {8, "District Initialization", "DIS"},
        {9, "Block Initialization", "BLK"},
        {10, "Village Initialization", "VIL"},
        {11, "Cluster Initialization", "CLU"},
        {12, "School Initialization", "SCH"},
        {13, "Habitation Initialization", "HAB"},
        {14, "Panchayat Initialization", "PNC"},
        {15, "Incentives - Upper Primary", "UIN"},
        {0, "Supplementary Variables (VEMU2009)", ""},
    };
    return groups;
}

bool makeLabels(const QString& prefix, const QString& label) {
    UnitOfWork unit(tran_orcl);
    for (const UnnamedVariables& variables : unnamedVariables()) {
        // The search goes on after a match, as a group can have several lines: UDV has one for 1-9
        // and another for 99.
        if (variables.group() != prefix) continue;
        for (const QString& number : steps(variables.numbers))
            if (!tran_orcl.execute("insert into VEMU2K_VARSETTINGS "
                                   "(VAR_ID, AC_YEAR, VAR_TYPE, VAR_LEN, VAR_LBL, VAR_TBL) values (?, ?, ?, "
                                   "?, ?, ?)",
                                   {variables.word + number, gyear, variables.type, variables.length,
                                    label.isEmpty() ? variables.label : label, variables.table}))
                return false;
    }
    return unit.commit();
}
