#pragma once

#include "schema/databasejob.h"

/// An older database becomes one of the current entry form: what it lacks of the catalogue is added, and some
/// columns become wider. What is there already counts as done. Each function goes on after an error; the job
/// hears of every one, and the result is false.

bool wf_create_new(const DatabaseJob& job = {});        ///< tables, columns and the views on them
bool wf_create_tables2009(const DatabaseJob& job = {}); ///< the generic code lists and the screen list

/// Creates a table that is missing, with its public name. The report calls it by this name, in any letter
/// case.
bool addTable(const DatabaseJob& job, const QString& name);

/// The whole upgrade: tables, columns, and the figures of the older tables.
bool wf_upgrade_database(const DatabaseJob& job = {});
