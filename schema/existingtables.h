#pragma once

#include "schema/catalogue.h"

/// The tables of the catalogue that the database has: an office can drop those of the secondary sections.
/// None when they can't be read: `tran_orcl` tells why.
QList<const Table*> existingTables();
