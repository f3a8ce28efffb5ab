#pragma once

#include "platform/db/fault.h"

#include <functional>
#include <optional>
#include <vector>

/// The pending transaction of a connection, and the units of work inside it.
class PendingWork {
public:
    explicit PendingWork(sqlite3* database) : m_database(database) {}

    bool isPending() const;
    bool begin(); ///< before a statement that writes
    SqlFault commit();
    void rollBack(); ///< undoes all that is pending, without calling what whenUndone() got
    /// SQLite itself has given up the transaction, on a full disk for instance. No unit that was open can be
    /// kept any more, and the next commit says so unless all that was pending belonged to one of them.
    void lose();

    // Units of work, known by a number. After a commit inside one, undoing it goes back to that commit.
    int beginUnit();
    bool hasUnits() const { return !m_units.empty(); }
    bool keepUnit(int unit); ///< false when it had to be undone
    void undoUnit(int unit);
    /// Has `restore` called when the innermost open unit is undone or, once that is kept, the one around it.
    void whenUndone(std::function<void()> restore);

private:
    struct Restoring {
        int place; ///< place of the unit that it belongs to; -1: it belongs to the transaction
        std::function<void()> restore;
    };
    struct Loss {
        int units;     ///< how many of the open units can't be kept
        int answering; ///< place of the unit whose end settles it; -1: the next commit does
    };
    int place(int unit) const;
    void closeUnits(int place); ///< closes the unit at that place and those inside it
    void restoreFrom(int place);

    sqlite3* m_database;
    std::vector<int> m_units; ///< open ones, outermost first
    std::vector<Restoring> m_restorings;
    int m_lastUnit = 0;
    int m_savepoints = 0;    ///< so many units have written, and so have a savepoint
    int m_startingUnits = 0; ///< so many units were open when the transaction began
    std::optional<Loss> m_loss;
};

/// Runs a command without values or result.
bool command(sqlite3* database, const QByteArray& sql);
