#pragma once

#include <QString>

/// What running a statement means for the pending transaction.
enum class StatementKind : char {
    Plain,   ///< reads, or writes into the pending transaction
    Schema,  ///< commits the pending transaction before and after
    Setting, ///< a pragma: leaves the pending transaction alone
    Control  ///< begin, commit, rollback: not for callers
};
StatementKind statementKind(const QString& sql);

/// The statement as SQLite gets it. Whole numbers would be divided without their fraction: `a / b` becomes
/// `a *1.0/ b`, which any program understands that reads the file's views.
QByteArray statementText(const QString& sql);
