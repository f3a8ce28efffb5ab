#pragma once

#include "schema/databasejob.h"

/// An entry of the list of what can be populated.
struct Stage {
    QString entry;
    std::function<bool(const DatabaseJob&)> populate;
};

/// The tables of the entry form: "All Tables" populates them one after the other.
const QList<Stage>& allTables();
