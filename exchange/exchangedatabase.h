#pragma once

#include "schema/catalogue.h"

class Transaction;

/// The exchange database: a file through which a block's codes and yearly data go to another office and come
/// back. Each use has a connection of its own.

QString exchangeFile();
/// Makes an empty one, never over an existing one. Returns what went wrong.
QString createExchangeDatabase();
bool connectExchange(Transaction& transaction);

/// What of the location tables is exchanged: the tables of the catalogue with fewer columns.
const QList<Table>& exchangedCodes();
/// Whole tables that hold a block's figures of a year.
bool isExchanged(const Table& figures);
