#pragma once

#include "schema/catalogue.h"

class Transaction;

/// The exchange database: a file through which a block's codes and yearly data go to another office and come
/// back. Each use has a connection of its own.

QString exchangeFile();
/// Makes an empty exchange database, never over an existing one. Returns what went wrong.
QString createExchangeDatabase();
bool connectExchange(Transaction& transaction);

/// The location tables as far as they are exchanged: those of the catalogue with fewer columns.
const QList<Table>& exchangedCodes();
/// Whether a table holds a block's figures of a year. Such tables are exchanged with all their columns.
bool isExchanged(const Table& figures);
