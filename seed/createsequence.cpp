/*
 * Runs the long jobs step by step, going on after a failure and gathering the outcome in one flag.
 * ue_create() makes the tables before it fills them, and makes the synonyms last. Creating
 * synonyms and dropping tables go through the same list of short names, so both cover the same
 * tables.
 */
#include "seed/createsequence.h"

#include "schema/f_create_vemu2009.h"
#include "schema/nationallists.h"
#include "seed/f_populate_entitymaster.h"
#include "seed/f_populate_suppvar.h"
#include "seed/masteritems.h"

bool ue_create(const DatabaseJob& job) {
    job.show("Creating VEMU2009 Table");
    bool created = true;
    // `&=` doesn't short-circuit: a step runs even when one before it has failed.
    for (const auto step :
         {f_create_vemu2009_init, f_create_vemu2009_master, f_create_vemu2009_tarvo,
          f_create_vemu2009_existing, f_create_vemu2009_newtbls, f_create_vemu2009_village,
          f_populate_entitymaster, f_populate_suppvar, f_populate_masteritem_sch, f_populate_masteritem_tch,
          f_insert_distlist, f_insert_distlist1, f_insert_statelist, ue_create_synonym})
        created &= step(job);
    job.show(created ? "Ready" : "Ready, but errors occurred.");
    return created;
}

/// Short names of the tables that come and go together: Vemu2k_ATTENDANCE09 and so on.
static QStringList shortNames() {
    // mid(7) below cuts "VEMU2K_" off, so VEMU2K_VILNFE gives VILNFE; a table needs that beginning
    // to be listed rightly.
    QStringList names;
    for (const Table& table : tables())
        if (table.name != "VEMU2K_FONTMASTER" && table.name != "VEMU2K_REGIONALDESC")
            names << table.name.mid(7);
    names.sort();
    return names;
}

static bool finish(const DatabaseJob& job, const QString& title, bool done) {
    job.show(done ? title + " Complete..." : title + ": errors occurred.");
    return done;
}

bool ue_create_synonym(const DatabaseJob& job) {
    bool created = true;
    for (const QString& name : shortNames()) {
        job.show("Creating Public Synonym for \"Vemu2k_" + name + "\" Table");
        const QString sql = "Create Public Synonym Vemu2k_" + name + " For Vemu2k_" + name;
        created &= job.make(sql, sql);
    }
    return finish(job, "Create Tables", created);
}

bool ue_drop_vemu2009(const DatabaseJob& job) {
    bool dropped = true;
    for (const QString& name : shortNames()) {
        job.show("Droping \"Vemu2k_" + name + "\" Table");
        // The statements run separately, so a table that can't be dropped doesn't keep its synonym
        // from going.
        for (const QString& sql : {"Drop Table Vemu2k_" + name, "Drop Public Synonym Vemu2k_" + name})
            if (!job.transaction.execute(sql)) dropped = job.failed(sql);
    }
    return finish(job, "Drop Tables", dropped);
}
