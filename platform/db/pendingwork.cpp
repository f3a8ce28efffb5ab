/*
 * Keeps the one transaction of a connection and nests units of work in it by savepoints. m_units
 * is a stack, and m_startingUnits <= m_savepoints <= its size: units below the first count are
 * covered by the transaction itself, those from there to the second have a savepoint, and the rest
 * haven't written yet. begin() raises the counts; ending a unit or the transaction lowers them.
 */
#include "platform/db/pendingwork.h"

#include <algorithm>
#include <sqlite3.h>

bool command(sqlite3* database, const QByteArray& sql) {
    return sqlite3_exec(database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

// SQLite is asked each time, as it can end a transaction by itself.
bool PendingWork::isPending() const { return !sqlite3_get_autocommit(m_database); }

bool PendingWork::begin() {
    if (!isPending()) {
        if (!command(m_database, "begin immediate")) return false;
        m_savepoints = m_startingUnits = int(m_units.size());
    }
    // Units get their savepoints with their first writing, except for those with which the transaction
    // begins: these are undone with it, and a savepoint would make every statement slower than the last.
    for (; m_savepoints < int(m_units.size()); ++m_savepoints)
        if (!command(m_database, "savepoint unit" + QByteArray::number(m_savepoints))) return false;
    return true;
}

SqlFault PendingWork::commit() {
    if (m_loss) {
        lose();
        m_loss.reset();
        return {SqlError::Other, "Earlier work could not be saved and was undone."};
    }
    if (isPending() && !command(m_database, "commit")) {
        // A commit that fails while the transaction still stands leaves everything pending, and
        // can be tried again.
        const SqlFault fault = lastFault(m_database);
        if (!isPending()) { // SQLite has given up the transaction, as on a full disk
            rollBack();
            restoreFrom(-1);
        }
        return fault;
    }
    m_savepoints = m_startingUnits = 0;
    m_restorings.clear();
    return {};
}

void PendingWork::rollBack() {
    if (isPending()) command(m_database, "rollback");
    m_savepoints = m_startingUnits = 0;
}

void PendingWork::lose() {
    // With two units open at the start this is 1, the inner one, which holds all that was lost. It
    // must be read before rollBack() clears the count.
    const int answering = m_startingUnits - 1;
    m_loss = Loss{.units = int(m_units.size()),
                  .answering = m_loss ? std::min(m_loss->answering, answering) : answering};
    rollBack();
    restoreFrom(-1);
}

int PendingWork::beginUnit() {
    m_units.push_back(++m_lastUnit);
    return m_lastUnit;
}

int PendingWork::place(int unit) const {
    return int(std::find(m_units.begin(), m_units.end(), unit) - m_units.begin());
}

bool PendingWork::keepUnit(int unit) {
    const int place = this->place(unit);
    if (place == int(m_units.size()) || (m_loss && place < m_loss->units)) {
        undoUnit(unit);
        return false;
    }
    if (place < m_savepoints) {
        if (place >= m_startingUnits) command(m_database, "release unit" + QByteArray::number(place));
        m_savepoints = place;
        // When the only starting unit is kept, both counts fall to 0 while the transaction goes
        // on. The next unit that writes then gets a savepoint, and undoing it spares the kept
        // work.
        m_startingUnits = std::min(m_startingUnits, place);
    }
    closeUnits(place);
    for (Restoring& restoring : m_restorings) restoring.place = std::min(restoring.place, place - 1);
    return true;
}

void PendingWork::undoUnit(int unit) {
    const int place = this->place(unit);
    if (place == int(m_units.size())) return;
    if (place < m_startingUnits) {
        rollBack(); // nothing else is pending, and other programs can write again
    } else if (place < m_savepoints) {
        // "rollback to" undoes the writing but leaves the savepoint standing, so it must be
        // released as well.
        const QByteArray savepoint = "unit" + QByteArray::number(place);
        command(m_database, "rollback to " + savepoint);
        command(m_database, "release " + savepoint);
        m_savepoints = place;
    }
    closeUnits(place);
    restoreFrom(place);
}

void PendingWork::closeUnits(int place) {
    m_units.resize(place);
    if (!m_loss) return;
    m_loss->units = std::min(m_loss->units, place);
    if (place <= m_loss->answering) m_loss.reset();
}

void PendingWork::whenUndone(std::function<void()> restore) {
    m_restorings.push_back({int(m_units.size()) - 1, std::move(restore)});
}

void PendingWork::restoreFrom(int place) {
    while (!m_restorings.empty() && m_restorings.back().place >= place) {
        // The newest goes first, and leaves the list before it runs, so that a nested call can't
        // run it twice.
        const Restoring restoring = std::move(m_restorings.back());
        m_restorings.pop_back();
        restoring.restore();
    }
}
