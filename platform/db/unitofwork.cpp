#include "platform/db/connection.h"

UnitOfWork::UnitOfWork(Transaction& transaction)
    : m_connection(transaction.m_connection), m_transaction(transaction),
      m_unit(m_connection ? m_connection->work().beginUnit() : 0) {}

bool UnitOfWork::hold() { return m_transaction.setResult(m_connection ? m_connection->hold() : SqlFault()); }

bool UnitOfWork::keep() {
    const auto connection = std::exchange(m_connection, nullptr);
    if (connection && connection->work().keepUnit(m_unit)) return true;
    return m_transaction.fail(SqlError::Other, "The work could not be kept and was undone.");
}

bool UnitOfWork::commit() {
    if (m_transaction.commit()) return keep();
    undo();
    return false;
}

void UnitOfWork::undo() {
    if (const auto connection = std::exchange(m_connection, nullptr)) connection->work().undoUnit(m_unit);
}
