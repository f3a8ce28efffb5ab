#pragma once

#include "schema/databasejob.h"

/// The long jobs of the database window. Each function goes on after an error; the job hears of every error,
/// and the result is false.

bool ue_create(const DatabaseJob& job = {}); ///< all tables, their fixed codes and the national lists
bool ue_create_synonym(const DatabaseJob& job = {});
/// Drops the tables with all their rows. Fonts and regional captions stay: the office typed them.
bool ue_drop_vemu2009(const DatabaseJob& job = {});
