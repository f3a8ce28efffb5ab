#pragma once

class Transaction;

/// Everything that a new census database begins with: tables, synonyms, views and fixed rows.
bool fillNewDatabase(Transaction& transaction);
