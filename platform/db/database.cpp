/*
 * Builds a database under a hidden name and renames it once it is complete. createDatabase()
 * checks the name and wraps `fill` so that accounts come first; createDatabaseFile() has the file
 * made, filled, synced and renamed, in this order. Faults travel as texts, and an empty one means
 * success.
 */
#include "platform/db/database.h"

#include "platform/db/accounts.h"
#include "platform/system/folders.h"

#include <QDir>
#include <QRegularExpression>
#include <QScopeGuard>

namespace {

const QString ending = ".db";

/// Makes and fills the file under a name that nobody looks for.
QString fillDatabase(const QString& file, const std::function<bool(Transaction&)>& fill) {
    if (const QString fault = makeEmptyDatabase(file); !fault.isEmpty()) return fault;
    Transaction transaction;
    // Nothing here needs to outlive a crash: the file is thrown away unless it is complete.
    const bool filled = transaction.connectFile(file) && transaction.execute("pragma synchronous = off") &&
                        transaction.execute("pragma journal_mode = memory") && fill(transaction) &&
                        transaction.commit();
    // `fill` may refuse without a database error. An empty SQLErrText would then read as success,
    // so another text takes its place.
    if (!filled) return transaction.SQLErrText.isEmpty() ? "It could not be filled." : transaction.SQLErrText;
    return transaction.disconnect() ? QString() : transaction.SQLErrText;
}

} // namespace

QString databaseNameFault(const QString& name) {
    // \pM admits combining marks, for names whose accents are characters of their own. The first
    // character and 59 more make the 60.
    static const QRegularExpression plain("^\\w[\\w\\pM -]{0,59}$",
                                          QRegularExpression::UseUnicodePropertiesOption);
    if (name.trimmed().isEmpty()) return "The name of the database is missing.";
    if (plain.match(name.trimmed()).hasMatch()) return {};
    return "The name of a database has up to 60 letters, digits, blanks, \"-\" and \"_\".";
}

QString databaseFile(const QString& name) {
    const QString plain = name.trimmed(), file = dataFolder() + u'/' + plain + ending;
    // The exact spelling wins. Otherwise "lake" finds an existing "Lake.db", so createDatabase()
    // refuses a name that differs by case alone.
    if (QFile::exists(file)) return file;
    for (const QString& existing : existingDatabases())
        if (existing.compare(plain, Qt::CaseInsensitive) == 0) return dataFolder() + u'/' + existing + ending;
    return file;
}

QStringList existingDatabases() {
    QStringList names = QDir(dataFolder()).entryList({u'*' + ending}, QDir::Files, QDir::Name);
    for (QString& name : names) name.chop(ending.size());
    return names;
}

void removeDatabase(const QString& file) {
    for (const char* part : {"", "-journal", "-wal", "-shm"}) QFile::remove(file + part);
}

QString makeEmptyDatabase(const QString& file) {
    // NewOnly below refuses an existing file, hence the removal first.
    removeDatabase(file);
    QFile empty(file);
    return empty.open(QFile::NewOnly, QFile::ReadOwner | QFile::WriteOwner) ? QString() : empty.errorString();
}

QString createDatabaseFile(const QString& file, const std::function<bool(Transaction&)>& fill) {
    const QFileInfo target(file);
    const QString taken = QString("There is already a file %1.").arg(file);
    if (target.exists()) return taken;

    // Lies in the same folder, so the rename stays within one file system. For "Lake.db" it is
    // ".Lake.db.unfinished", which existingDatabases() doesn't list.
    const QString unfinished = target.path() + "/." + target.fileName() + ".unfinished";
    const auto cleaning = qScopeGuard([&] { removeDatabase(unfinished); });

    const QString fault = fillDatabase(unfinished, fill);
    if (!fault.isEmpty()) return fault;
    if (Connection::isOpen(unfinished)) return "The new database is still in use.";
    // The contents must reach the disk before the final name does, or a crash could leave that
    // name on a partly written file.
    if (!syncToDisk(unfinished)) return "The new database could not be stored.";
    removeDatabase(file);
    if (!QFile::rename(unfinished, file)) return taken;
    syncToDisk(target.path());
    return {};
}

QString createDatabase(const QString& name, const QString& user, const QString& password,
                       const std::function<bool(Transaction&)>& fill) {
    if (const QString fault = databaseNameFault(name); !fault.isEmpty()) return fault;
    const QString file = databaseFile(name);
    if (QFile::exists(file)) return QString("There is already a database named %1.").arg(name);
    return createDatabaseFile(file, [&](Transaction& transaction) {
        transaction.ServerName = name;
        transaction.UserID = transaction.LogID = user;
        // WAL can't be switched on inside a transaction, so the commit comes first. The file
        // itself keeps the mode for later connections.
        return createAccountTables(transaction) && setAccount(transaction, user, password) &&
               fill(transaction) && transaction.commit() && transaction.execute("pragma journal_mode = wal");
    });
}
