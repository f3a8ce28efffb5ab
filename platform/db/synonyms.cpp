/*
 * Keeps public synonyms, for which SQLite has no statement, as rows of an ordinary table. One
 * pattern both recognises a statement and takes it apart; running it adds or deletes a row and
 * ends with commitSchema(). Ask isSynonymStatement() first: a text that doesn't match would be run
 * as a drop without a name.
 */
#include "platform/db/synonyms.h"

#include <QRegularExpression>

namespace {

// Only one branch can match, so either `new` and `target` are filled or `old` is. The target may
// have dots in it, the name may not.
const QRegularExpression& synonymStatement() {
    static const QRegularExpression statement(
        "^\\s*(?:create\\s+public\\s+synonym\\s+(?<new>\\w+)\\s+for\\s+(?<target>[\\w.]+)|"
        "drop\\s+public\\s+synonym\\s+(?<old>\\w+))\\s*$",
        QRegularExpression::CaseInsensitiveOption);
    return statement;
}

SqlFault createSynonym(Connection& connection, const QString& name, const QString& target) {
    SqlFault fault = connection.run("insert into vemu_synonyms values (?, ?)", {name, target});
    // The key disregards the case of ASCII letters, so "Orders" and "ORDERS" collide here.
    if (fault.kind == SqlError::RepeatedKey)
        return {SqlError::ExistsAlready, QString("synonym %1 already exists").arg(name)};
    return fault;
}

SqlFault dropSynonym(Connection& connection, const QString& name) {
    SqlFault fault = connection.run("delete from vemu_synonyms where name = ?", {name});
    // Deleting no row is a success for SQLite; only the count tells that the name was unknown.
    if (!fault && connection.writtenRows() == 0)
        return {SqlError::NoSuchObject, QString("no such synonym: %1").arg(name)};
    return fault;
}

} // namespace

bool isSynonymStatement(const QString& sql) {
    return statementKind(sql) == StatementKind::Schema && synonymStatement().match(sql).hasMatch();
}

SqlFault runSynonymStatement(Connection& connection, const QString& sql) {
    const auto parts = synonymStatement().match(sql);
    // Made for a drop as well, so that a database without synonyms answers "no such synonym" and
    // not that a table is missing.
    if (SqlFault fault = connection.run("create table if not exists vemu_synonyms "
                                        "(name text primary key collate nocase, target text)",
                                        {}))
        return fault;
    const QString name = parts.captured(u"new");
    const SqlFault fault = name.isEmpty() ? dropSynonym(connection, parts.captured(u"old"))
                                          : createSynonym(connection, name, parts.captured(u"target"));
    return fault ? fault : connection.commitSchema();
}
