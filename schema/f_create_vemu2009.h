#pragma once

#include "schema/catalogue.h"
#include "schema/databasejob.h"

/// These functions create the tables of the census that are missing, with their indexes. A table that is
/// there stays as it is. They return false when one could not be made; the job has heard why.

bool f_create_vemu2009_init(const DatabaseJob& job = {});   ///< locations
bool f_create_vemu2009_master(const DatabaseJob& job = {}); ///< codes and settings
bool f_create_vemu2009_tarvo(const DatabaseJob& job = {});  ///< sections for secondary schools
bool f_create_vemu2009_existing(
    const DatabaseJob& job = {}); ///< schools, teachers, older sections, population
bool f_create_vemu2009_newtbls(const DatabaseJob& job = {}); ///< sections of the entry form
bool f_create_vemu2009_village(const DatabaseJob& job = {});

/// Creates one table of the catalogue, with its indexes.
bool createTable(const DatabaseJob& job, const Table& table);
/// Creates the public name by which other programs know a table.
bool createSynonym(const DatabaseJob& job, const Table& table);
/// Adds the tables and columns of the catalogue that an older database lacks. Columns that had less room or
/// no default there are defined anew, and what they hold gets today's meaning. The tables of the secondary
/// schools' own form stay away where the office has dropped them.
bool completeTables(const DatabaseJob& job = {});
/// Does the same for the columns of one table, whichever file it is in: all columns, or only those named.
/// Nothing happens when there is no such table. What has been converted once isn't converted again.
bool completeTable(const DatabaseJob& job, const QString& table, const QStringList& only = {});
