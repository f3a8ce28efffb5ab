/*
 * Picks columns by name from the known table definitions and has completeTable() see to them in
 * the database. The definitions decide what is added, so a column must be known there first.
 */
#include "seed/olderdatabase.h"

#include "schema/f_create_vemu2009.h"

static bool addRepeaters(const DatabaseJob& job, const QStringList& castes) {
    QStringList columns;
    // For the caste SC a column is taken if its name ends in BSC or GSC; any other ending is
    // passed over.
    for (const TableColumn& column : knownTable("VEMU2K_ENROLAGE2").columns)
        for (const QString& caste : castes)
            if (column.name.endsWith('B' + caste) || column.name.endsWith('G' + caste))
                columns << column.name;
    return completeTable(job, "VEMU2K_ENROLAGE2", columns);
}

bool wf_alter_enrolage2_screp(const DatabaseJob& job) { return addRepeaters(job, {"SC", "ST"}); }
bool wf_alter_enrolage2_screp_db(const DatabaseJob& job) { return wf_alter_enrolage2_screp(job); }
bool wf_alter_enrolage2_obcminrep(const DatabaseJob& job) { return addRepeaters(job, {"OBC", "MIN"}); }

bool wf_alter_masteritems(const DatabaseJob& job) {
    bool altered = true;
    // A table qualifies if its definition has both columns. After a failure the remaining tables
    // still get their turn.
    for (const Table& table : tables())
        if (table.column("LANGUAGE_DESC") && table.column("VISIBLE_YN"))
            altered &= completeTable(job, table.name, {"LANGUAGE_DESC", "VISIBLE_YN"});
    return altered;
}
