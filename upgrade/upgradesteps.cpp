/*
 * Brings an older database up to the present catalogue: it adds missing tables and columns,
 * creates the views and, in the full upgrade, takes over older figures. The steps call schema
 * functions through errorsOf, which gathers their errors, and report turns these into lines for
 * the user. Results are combined so that a failed table does not stop the ones after it. Tables
 * come before the views, which read them.
 */
#include "upgrade/upgradesteps.h"

#include "dcf/fillings.h"
#include "reports/reportviews.h"
#include "schema/f_create_vemu2009.h"
#include "seed/f_populate_entitymaster.h"
#include "seed/summaryviews.h"

namespace {

// Writes one line for each error, or a single one that ends in "Ok": "Altering Vemu2k_Master - Add
// Columns : Ok". True when there were no errors.
bool report(const DatabaseJob& job, const QString& action, const QString& done, const QString& doing,
            const QStringList& errors) {
    for (const QString& error : errors) job.say(action + " - Error in " + doing + " : " + error);
    if (errors.isEmpty()) job.say(action + done + " : Ok");
    return errors.isEmpty();
}

/// Does the work without a word, and returns what has failed.
QStringList errorsOf(const DatabaseJob& job, const std::function<void(const DatabaseJob&)>& work) {
    QStringList errors;
    // The work gets the same transaction but a job of its own, in which any line written counts as
    // an error. Its wording is dropped and the database's message taken, which has to be read at
    // once, before another statement replaces it.
    work({.transaction = job.transaction,
          .line = [&](const QString&) { errors << job.transaction.SQLErrText; }});
    return errors;
}

/// Completes a table. The report tells of its new columns and, if `widens`, also of those that become wider.
bool alter(const DatabaseJob& job, const QString& name, bool widens) {
    const QString action = "Altering " + name;
    job.show(action);
    // The table is completed once; the one or two reports below both draw on this result.
    const QStringList errors = errorsOf(job, [&](const DatabaseJob& silent) { completeTable(silent, name); });
    const bool added = report(job, action, " - Add Columns", "Adding Columns", errors);
    // The second report stands before `added`, so it is written whatever the first one returned.
    return (!widens || report(job, action, " - Column Length", "Modifying Column Length", errors)) && added;
}

bool alterRecords(const DatabaseJob& job) {
    const bool master = alter(job, "Vemu2k_Master", true);
    // Called before `master` is looked at, so the teachers' table is completed even if the other
    // one failed.
    return alter(job, "Vemu2k_Teacher", true) && master;
}

/// Adds whatever else the catalogue has, and the views that read the tables.
bool complete(const DatabaseJob& job) {
    const bool tables = completeTables(job), summaries = createSummaryViews(job);
    return createReportViews(job) && summaries && tables;
}

} // namespace

bool addTable(const DatabaseJob& job, const QString& name) {
    job.show("Adding " + name);
    const QStringList errors = errorsOf(job, [&](const DatabaseJob& silent) {
        // Some callers pass a name with a blank at its end; the catalogue is searched without it,
        // while the report shows it as given.
        const Table& table = knownTable(name.trimmed());
        // The synonym needs its table, so it is left out when the table could not be created.
        if (createTable(silent, table)) createSynonym(silent, table);
    });
    return report(job, "Add Table " + name, "", "Adding Table", errors);
}

bool wf_create_new(const DatabaseJob& job) {
    bool done = alterRecords(job);
    done &= addTable(job, "Vemu2k_MDM");
    // Adding leaves a table that exists as it is, so its missing columns are added in this step.
    done &= alter(job, "Vemu2k_MDM", false);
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
        // Columns are completed only after the table itself succeeded; either failure makes the
        // result false.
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
        // The figures come last for each table, because they need its new columns. Incentives have
        // two fillings, which share one table.
        for (const Filling* populate : fillings) done &= (*populate)(job);
    }
    job.show("Preparing database...");
    return complete(job) && f_populate_entitymaster(job) && done;
}
