#pragma once

#include "schema/databasejob.h"

/// Creates a view, or replaces it where an earlier build made another one. Nothing is written while it is as
/// it should be, or while the table that it reads isn't there yet.
bool createOrReplaceView(const DatabaseJob& job, const QString& name, const QString& select,
                         const QString& source);
