#pragma once

#include "schema/catalogue.h"

/// The catalogue as SQL. Every column has a check; its name "School name (SCHNAME): must have at most
/// 50 characters" becomes the text of the error box.

/// A column on a line of its own, as CREATE TABLE and ALTER TABLE take it.
QString columnSql(const Table& table, const TableColumn& column);
QString createTableSql(const Table& table);
