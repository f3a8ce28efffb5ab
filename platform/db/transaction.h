#pragma once

#include "platform/db/value.h"

#include <functional>
#include <memory>
#include <QStringList>

class Connection;
struct SqlFault;

/// Why the last statement failed, as far as a caller may want to treat it apart.
enum class SqlError {
    None,
    NoRow,         ///< SQLCode 100
    ExistsAlready, ///< table, column, view, index or synonym
    RepeatedKey,
    MissingValue, ///< null in a column that needs a value
    DoesNotFit,   ///< text too long, too many digits, letters in a number
    NoSuchObject, ///< table, column, view or synonym
    Locked,
    ReadOnly,
    DiskFull,
    Login,
    OtherName, ///< others have changed what was shown, or given it another name: see samename.h
    Other
};

/// All rows of a query, row after row in one list.
struct ResultTable {
    QStringList columns;
    Values values;
    int rowCount() const { return columns.isEmpty() ? 0 : int(values.size() / columns.size()); }
    const Value& at(int row, int column) const { return values[row * columns.size() + column]; }
};

/// A login to a district's database and the result of the last statement that ran through it.
///
/// Transactions that name the same database share one connection, and so one pending transaction: what one
/// writes the others see at once, and commit() stores it all. A statement that fails is undone alone.
/// Statements that change the schema commit what is pending, before and after.
///
/// SQL here: '' is null, division is real, text compares with regard to letter case (like too); nvl, substr,
/// upper, trim, ltrim, rtrim, length, months_between work as in the office's old queries. Values are bound to
/// ?, ?2 and so on, never joined into the text.
class Transaction {
public:
    QString DBMS, ServerName, UserID, LogID, LogPass, DBParm;
    int SQLCode = 0;    ///< 0 success, 100 no row, else failure
    QString SQLErrText; ///< names table, column or rule in words that fit an error box
    int SQLNRows = 0;   ///< rows that the last statement wrote
    SqlError error = SqlError::None;
    QString errorColumn; ///< the column that was refused, as far as the database said so

    Transaction();
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

    /// Opens the database ServerName (a plain name in the data folder) for LogID and LogPass.
    /// Never creates one; a wrong name and a wrong password read the same.
    bool connect();
    /// Opens a database file for data exchange: another connection, no accounts.
    bool connectFile(const QString& path);
    /// Commits and lets go of the connection.
    bool disconnect();
    bool isConnected() const { return bool(m_connection); }
    /// Whether both transactions work in the same database, and each sees what the other has not yet
    /// committed.
    bool sharesConnection(const Transaction& other) const { return m_connection == other.m_connection; }

    bool execute(const QString& sql, const Values& values = {});
    /// Reads the one row of a query into variables; without exactly one row it fails and leaves them alone.
    template <class... Into> bool selectInto(const QString& sql, const Values& values, Into&... into) {
        ResultTable one;
        if (!selectOne(sql, values, int(sizeof...(into)), one)) return false;
        int column = 0;
        (assign(into, one.values[column++]), ...);
        return true;
    }
    bool read(const QString& sql, const Values& values, ResultTable& result);
    bool commit();

    /// Runs `restore` if what is written now in the open unit of work is undone before it is committed: with
    /// the unit, with one around it, or because the disk refused the commit. So what the program holds in
    /// memory goes back along with the database.
    void whenUndone(std::function<void()> restore);

    /// Sets SQLCode, SQLErrText and error as after a failed statement, for refusals of the layers above.
    bool fail(SqlError kind, const QString& text);

private:
    friend class Cursor;
    friend class UnitOfWork;
    bool selectOne(const QString& sql, const Values& values, int columns, ResultTable& result);
    bool run(const QString& sql, const Values& values, ResultTable* result, int mostRows = -1);
    bool checkColumns(const ResultTable& result, int wanted);
    bool setResult(const SqlFault& fault); ///< takes over how a statement ended
    static void assign(Value& to, const Value& from) { to = from; }
    static void assign(QString& to, const Value& from) { to = from.text(); }
    static void assign(double& to, const Value& from) { to = from.number(); }
    static void assign(int& to, const Value& from) { to = int(from.integer()); }
    static void assign(qint64& to, const Value& from) { to = from.integer(); }

    std::shared_ptr<Connection> m_connection;
};

/// Walks the rows that a query had when it was opened; anything may happen to its tables meanwhile.
class Cursor {
public:
    Cursor(Transaction& transaction, QString sql, Values values = {})
        : m_transaction(transaction), m_sql(std::move(sql)), m_values(std::move(values)) {}

    bool open();
    /// Reads the next row into variables; false with SQLCode 100 behind the last one.
    template <class... Into> bool fetch(Into&... into) {
        if (!next(int(sizeof...(into)))) return false;
        int column = 0;
        (Transaction::assign(into, m_rows.at(m_row, column++)), ...);
        return true;
    }
    bool close();

private:
    bool next(int columns);

    Transaction& m_transaction;
    QString m_sql;
    Values m_values;
    ResultTable m_rows;
    int m_row = -1;
};

/// Work that is kept whole or undone whole; may be nested. It never undoes what was pending before it began,
/// and keeping it doesn't commit. Undone when it goes out of scope unkept. From its first statement to its
/// end no other program can write: what it reads stays true, and while another one is writing, that statement
/// fails.
class UnitOfWork {
public:
    explicit UnitOfWork(Transaction& transaction);
    ~UnitOfWork() { undo(); }
    UnitOfWork(const UnitOfWork&) = delete;
    UnitOfWork& operator=(const UnitOfWork&) = delete;

    /// Until the end of this unit, statements that change the schema belong to it like all others, instead of
    /// committing. What was pending before is committed first.
    bool holdSchema();
    bool keep();
    /// Keeps the unit and stores it for good, with all that was pending before. When that fails it is undone.
    bool commit();
    /// Undoes the unit, but keeps SQLCode and SQLErrText, so that a caller can still show why.
    void undo();

private:
    std::shared_ptr<Connection> end();

    std::shared_ptr<Connection> m_connection;
    Transaction& m_transaction;
    int m_unit = 0;
    bool m_holdsSchema = false;
};
