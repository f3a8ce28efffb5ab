#pragma once

#include "platform/db/connection.h"

// Public synonyms: names that are remembered beside the tables they stand for.

/// Whether a statement is "Create Public Synonym X For Y" or "Drop Public Synonym X".
bool isSynonymStatement(const QString& sql);
SqlFault runSynonymStatement(Connection& connection, const QString& sql);
