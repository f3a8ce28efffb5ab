#include "upgrade/upgradesteps.h"

#include "dcf/fillings.h"
#include "reports/reportviews.h"
#include "schema/f_create_vemu2009.h"
#include "schema/rebuildtable.h"
#include "seed/f_populate_entitymaster.h"
#include "seed/summaryviews.h"

namespace {

/// Columns of VEMU2K_MASTER that are narrower in older databases, or have no default there.
const char* const redefinedMaster =
    "SCHNAME CONTI_R CONTI_E TLM_R TLM_E FUNDS_E FUNDS_R OSRC_E OSRC_R SCHMNTCGRANT_R SCHMNTCGRANT_E TLE_R "
    "TLE_E TCHSANCT TCHPOSN PARAPOSN NTSANCT NTPOSN CLROOMS CLGOOD CLMAJOR CLMINOR OTHROOM TOILETC TOILETG "
    "NUMBBOARD CLSPUCCA CLSPPUCCA CLSKUCCHA CLSTENT ROOMSPUCCA ROOMSPPUCCA ROOMSKUCCHA ROOMSTENT OTGOOD "
    "OTMAJOR OTMINOR";

bool report(const DatabaseJob& job, const QString& action, const QString& done, const QString& doing,
            const QStringList& errors) {
    for (const QString& error : errors) job.say(action + " - Error in " + doing + " : " + error);
    if (errors.isEmpty()) job.say(action + done + " : Ok");
    return errors.isEmpty();
}

bool alter(const DatabaseJob& job, const QString& name, const QString& redefined = {}) {
    const QString action = "Altering " + name;
    job.show(action);
    const Table& table = knownTable(name);
    TableChange change{.redefined = redefined.split(' ', Qt::SkipEmptyParts)};
    for (const TableColumn& column : table.columns) change.added << column.name;
    QStringList misfits, errors;
    if (!rebuildTable(job.transaction, table, change, misfits)) errors << job.transaction.SQLErrText;
    const bool added = report(job, action, " - Add Columns", "Adding Columns", errors);
    return (redefined.isEmpty() ||
            report(job, action, " - Column Length", "Modifying Column Length", errors + misfits)) &&
           added;
}

bool alterRecords(const DatabaseJob& job) {
    const bool master = alter(job, "Vemu2k_Master", redefinedMaster);
    return alter(job, "Vemu2k_Teacher", "SLNO") && master;
}

/// Adds whatever else the catalogue has, and the views that read the tables.
bool complete(const DatabaseJob& job) {
    const bool tables = completeTables(job), summaries = createSummaryViews(job);
    return createReportViews(job) && summaries && tables;
}

} // namespace

bool addTable(const DatabaseJob& job, const QString& name) {
    job.show("Adding " + name);
    QStringList errors;
    const DatabaseJob silent{.transaction = job.transaction,
                             .line = [&](const QString&) { errors << job.transaction.SQLErrText; }};
    const Table& table = knownTable(name.trimmed());
    if (createTable(silent, table)) createSynonym(silent, table);
    return report(job, "Add Table " + name, "", "Adding Table", errors);
}

bool wf_create_new(const DatabaseJob& job) {
    bool done = alterRecords(job);
    done &= addTable(job, "Vemu2k_MDM");
    done &= alter(job, "Vemu2k_MDM");
    for (const char* name :
         {"Vemu2k_Incentives09", "Vemu2k_Disability09", "VEMU2K_ENROLMENT09", "VEMU2K_ATTENDANCE09",
          "Vemu2k_EnrAgeByCaste", "Vemu2k_Repeaters", "Vemu2k_EnrMedInstr", "Vemu2k_Examination09",
          "Vemu2k_SuppVar", "Vemu2k_SuppVarEntry"})
        done &= addTable(job, name);
    return complete(job) && done;
}

bool wf_create_tables2009(const DatabaseJob& job) {
    bool done = true;
    for (const char* name : {"Vemu2k_DwShowMaster", "Vemu2k_EntityTableMaster", "Vemu2k_EntityMaster"}) {
        job.say("Preparing " + QString(name) + "...");
        done &= createTable(job, knownTable(name)) && completeTable(job, name);
    }
    return f_populate_dwshowmaster(job) && done;
}

bool wf_upgrade_database(const DatabaseJob& job) {
    bool done = alterRecords(job);
    const struct {
        const char* table;
        QList<const Filling*> fillings;
    } steps[] = {{"Vemu2k_MDM", {&f_populate_mdm}},
                 {"Vemu2k_Incentives09", {&f_populate_princentives09, &f_populate_uprincentives09}},
                 {"Vemu2k_Disability09", {&f_populate_disability09}},
                 {"Vemu2k_EnrAgeByCaste", {&f_populate_enragebycaste}},
                 {"Vemu2k_Repeaters", {&f_populate_repeaters}},
                 {"Vemu2k_EnrMedInstr", {&f_populate_enrmedinstr}}};
    for (const auto& [table, fillings] : steps) {
        done &= addTable(job, table);
        done &= completeTable(job, table);
        for (const Filling* populate : fillings) done &= (*populate)(job);
    }
    job.show("Preparing database...");
    return complete(job) && f_populate_entitymaster(job) && done;
}
