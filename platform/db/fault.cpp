#include "platform/db/fault.h"

#include <cerrno>
#include <QRegularExpression>
#include <sqlite3.h>

namespace {

/// What follows the colon of a message: the rule, columns or object that it is about.
QString subject(const QString& message) { return message.mid(message.indexOf(u':') + 1).trimmed(); }

/// A column rule is named like "School name (SCHNAME): must have at most 50 characters".
SqlFault brokenRule(const QString& message) {
    static const QRegularExpression column(" \\((\\w+)\\):");
    QString rule = subject(message);
    const auto named = column.match(rule);
    if (!named.hasMatch()) return {SqlError::DoesNotFit, "A value doesn't fit: " + rule};
    return {SqlError::DoesNotFit, rule.remove(column) + '.', named.captured(1)};
}

QString tableText(sqlite3* database, const QString& table) {
    sqlite3_stmt* query = nullptr;
    sqlite3_prepare_v2(database, "select sql from sqlite_schema where name = ?", -1, &query, nullptr);
    sqlite3_bind_text(query, 1, table.toUtf8(), -1, SQLITE_TRANSIENT);
    sqlite3_step(query);
    const QString text = QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(query, 0)));
    sqlite3_finalize(query);
    return text;
}

/// The title of a column, from the name of its rule: "School name" for SCHNAME. Without such a rule the
/// column's own name.
QString title(const QString& column, const QString& tableText) {
    const qsizetype end = tableText.indexOf(" (" + column + "): ", 0, Qt::CaseInsensitive);
    return end < 0 ? column : tableText.first(end).section(u'"', -1);
}

/// Explains a message like "NOT NULL constraint failed: BLOCK.NAME".
SqlFault missingValue(sqlite3* database, const QString& message) {
    const QString table = subject(message).section(u'.', 0, 0), column = subject(message).section(u'.', 1);
    return {SqlError::MissingValue, title(column, tableText(database, table)) + " is missing.", column};
}

/// Explains a message like "UNIQUE constraint failed: BLOCK.YEAR, BLOCK.CODE". The last column of a key is
/// the one that is typed.
SqlFault repeatedKey(sqlite3* database, const QString& message) {
    const QStringList key = subject(message).split(", ");
    const QString text = tableText(database, key.first().section(u'.', 0, 0));
    QStringList titles;
    for (const QString& column : key) titles += title(column.section(u'.', 1), text);
    return {SqlError::RepeatedKey, "There is already a row with this " + titles.join(" and ") + '.',
            key.last().section(u'.', 1)};
}

/// Explains a message like "cannot store TEXT value in INTEGER column BLOCK.CODE".
SqlFault wrongType(const QString& message) {
    const QString column = message.section(u'.', -1);
    return {SqlError::DoesNotFit, QString("The value doesn't fit %1.").arg(column), column};
}

SqlFault faultInStatement(const QString& message) {
    if (message.startsWith(u"no such"))
        return {message.startsWith(u"no such function") ? SqlError::Other : SqlError::NoSuchObject, message};
    if (message.contains(u"already exists") || message.contains(u"already a") ||
        message.startsWith(u"duplicate column name"))
        return {SqlError::ExistsAlready, message};
    if (message.endsWith(u"is not a number")) return {SqlError::DoesNotFit, message};
    return {SqlError::Other, message};
}

} // namespace

SqlFault lastFault(sqlite3* database) {
    const QString message = QString::fromUtf8(sqlite3_errmsg(database));
    const int code = sqlite3_extended_errcode(database);
    switch (code) {
    case SQLITE_CONSTRAINT_CHECK: return brokenRule(message);
    case SQLITE_CONSTRAINT_NOTNULL: return missingValue(database, message);
    case SQLITE_CONSTRAINT_UNIQUE:
    case SQLITE_CONSTRAINT_PRIMARYKEY: return repeatedKey(database, message);
    case SQLITE_CONSTRAINT_DATATYPE: return wrongType(message);
    }
    switch (code & 0xff) {
    case SQLITE_ERROR:
    case SQLITE_SCHEMA: // another program has changed the tables since the statement was prepared
        return faultInStatement(message);
    case SQLITE_BUSY:
    case SQLITE_LOCKED: return {SqlError::Locked, "Another program is using the database."};
    case SQLITE_READONLY: return {SqlError::ReadOnly, "The database can only be read."};
    case SQLITE_IOERR:
        if (sqlite3_system_errno(database) != ENOSPC) break;
        [[fallthrough]];
    case SQLITE_FULL: return {SqlError::DiskFull, "The disk is full."};
    case SQLITE_NOTADB: return {SqlError::Other, "The file is not a database."};
    case SQLITE_CORRUPT: return {SqlError::Other, "The database file is damaged."};
    }
    return {SqlError::Other, message};
}
