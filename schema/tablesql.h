#pragma once

#include "schema/catalogue.h"

/// The catalogue as SQL. Every column has a check whose name is the text of the error box:
/// "School name (SCHNAME): 1 to 50 characters".

/// A column on a line of its own, as CREATE TABLE and ALTER TABLE take it.
QString columnSql(const Table& table, const TableColumn& column);
QString createTableSql(const Table& table);
