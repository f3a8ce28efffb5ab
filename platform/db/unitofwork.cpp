/*
 * Ties a unit on the connection to the life of an object. Keeping and undoing both go through
 * end(), which gives up the connection, so the destructor's undo() does nothing after a keep().
 */
#include "platform/db/connection.h"

UnitOfWork::UnitOfWork(Transaction& transaction)
    : m_connection(transaction.m_connection), m_transaction(transaction),
      m_unit(m_connection ? m_connection->work().beginUnit() : 0) {}

bool UnitOfWork::holdSchema() {
    if (!m_transaction.commit() || !m_transaction.setResult(m_connection->hold())) return false;
    m_holdsSchema = true;
    m_connection->setSchemaHeld(true);
    return true;
}

std::shared_ptr<Connection> UnitOfWork::end() {
    if (m_connection && std::exchange(m_holdsSchema, false)) m_connection->setSchemaHeld(false);
    return std::exchange(m_connection, nullptr);
}

bool UnitOfWork::keep() {
    // A second keep(), or one after undo(), gets no connection here and fails.
    const auto connection = end();
    if (connection && connection->work().keepUnit(m_unit)) return true;
    return m_transaction.fail(SqlError::Other, "The work could not be kept and was undone.");
}

bool UnitOfWork::commit() {
    // Storing comes before keeping, so that the unit is still open and can be undone when the
    // commit fails.
    if (m_transaction.commit()) return keep();
    undo();
    return false;
}

void UnitOfWork::undo() {
    if (const auto connection = end()) connection->work().undoUnit(m_unit);
}
