#pragma once

struct sqlite3;

/// The SQL functions that SQLite lacks or means otherwise. Texts without letters are null.
void addFunctions(sqlite3* database);
