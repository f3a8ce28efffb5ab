#pragma once

#include "schema/catalogue.h"

class Transaction;

/// The exchange database: a file through which a block's codes and yearly data go to another office and come
/// back. Each use has a connection of its own.

QString exchangeFile();
/// Makes an empty exchange database, never over an existing one. Returns what went wrong.
QString createExchangeDatabase();
/// Connects with the exchange database. When an older program has made it, its tables get the columns that
/// they lack, and numbers where older codes were.
bool connectExchange(Transaction& transaction);
/// Tells that it has failed, which `process` ends with it, and why. `database`: "source" or "Destination".
QString notConnected(const Transaction& exchange, const QString& database, const QString& process);

/// The location tables as far as they are exchanged: those of the catalogue with fewer columns.
const QList<Table>& exchangedCodes();
/// Whether a table holds a block's figures of a year. Such tables are exchanged with all their columns.
bool isExchanged(const Table& figures);
