/*
 * Holds the whole result in memory and steps an index through it. next() works only after open()
 * has succeeded, as the index then stands before the first row.
 */
#include "platform/db/fault.h"

bool Cursor::open() {
    m_row = -1;
    return m_transaction.read(m_sql, m_values, m_rows);
}

bool Cursor::next(int columns) {
    if (m_rows.columns.isEmpty()) return m_transaction.fail(SqlError::Other, "The cursor isn't open.");
    if (!m_transaction.checkColumns(m_rows, columns)) return false;
    if (m_row + 1 >= m_rows.rowCount()) return m_transaction.fail(SqlError::NoRow, "There are no more rows.");
    ++m_row;
    return m_transaction.setResult({});
}

bool Cursor::close() {
    m_rows = {};
    return m_transaction.setResult({});
}
