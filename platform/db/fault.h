#pragma once

#include "platform/db/transaction.h"

struct sqlite3;

/// Why a statement failed.
struct SqlFault {
    SqlError kind = SqlError::None;
    QString text = {};   ///< fits an error box
    QString column = {}; ///< the column that was refused, as far as the database said so

    explicit operator bool() const { return kind != SqlError::None; }
};

/// What the database's last error means.
SqlFault lastFault(sqlite3* database);
