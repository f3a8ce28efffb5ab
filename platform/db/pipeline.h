#pragma once

#include "platform/db/transaction.h"

#include <QMap>

/// Copies the rows of a query into a table, in the same database or another. The query's first value goes
/// into the first column, and so on. Within one database a single statement does it; the rows go one by one
/// only when one of them is refused.
struct RowCopy {
    /// To whom a row belongs: a column, and a query of the destination that finds who has its value (?1).
    struct Owner {
        QString column, query;
    };

    QString query; ///< its arguments are ?1, ?2 ...
    QString table;
    QStringList columns = {};
    QStringList key = {}; ///< a row with the same key gets the new values; without a key rows are only added
    QString before = {};  ///< a statement on the destination that comes first, with the same arguments
    /// Which rows with the same key get the new values, as a condition on the row (`excluded` is the new one)
    /// and the arguments. Empty: all of them.
    QString replaced = {};
    /// Rows whose owner the destination doesn't know are left out: whoever got his code next would inherit
    /// them. They count as errors, though any number is borne.
    Owner owner = {};
    /// Columns whose values the destination has to know, with a query that finds the value (%1) there. Any
    /// other value becomes null.
    QMap<QString, QString> known = {};
};

struct Pipeline {
    QList<RowCopy> copies;
    int mostErrors = 100; ///< refused rows that it bears; 0: any number
};

/// Runs pipelines one after the other, each whole or not at all, apart from rows that the destination refuses
/// because of what they hold. Nothing is committed.
class PipelineRunner {
public:
    enum Result {
        Done = 1,
        NoTable = -4,
        NotConnected = -5,
        ColumnsDiffer = -7,
        SourceFailed = -8,
        DestinationFailed = -9,
        TooManyErrors = -10,
        ReadOnly = -18
    };
    qint64 rowsRead = 0, rowsWritten = 0, rowsInError = 0;
    QString fault; ///< why it failed, or why the first row was refused

    std::function<void()> progress; ///< called when the counts have changed
    /// Called with each row that the destination refuses, and why.
    std::function<void(const RowCopy&, const Values&, const QString&)> refused;

    Result run(const Pipeline& pipeline, Transaction& source, Transaction& destination,
               const Values& arguments);

private:
    Result copy(const RowCopy& copy, int mostErrors, Transaction& source, Transaction& destination,
                const Values& arguments);
    Result copyRows(const RowCopy& copy, int mostErrors, const ResultTable& rows, Transaction& destination,
                    const Values& arguments);
    Result fail(const Transaction& at, Result usual);
    bool refuse(const RowCopy& copy, const Values& row, const Transaction& destination);
    /// Whether the destination knows the row's owner. False: the destination's error tells why.
    bool isOwned(const RowCopy& copy, const Values& row, Transaction& destination);
};
