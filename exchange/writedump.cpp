#include "exchange/dump.h"
#include "exchange/dumplabel.h"
#include "exchange/tablesof.h"
#include "platform/db/database.h"
#include "platform/system/folders.h"

#include <QDir>
#include <QFileInfo>
#include <QLockFile>
#include <QScopeGuard>

namespace {

/// Takes out of the copy what doesn't belong into the dump. Freed pages are overwritten: they held the hashes
/// of the passwords.
bool strip(Transaction& copy, const DumpCommand& command) {
    if (!copy.execute("pragma journal_mode = memory") || !copy.execute("pragma secure_delete = on") ||
        !copy.execute("delete from vemu_accounts"))
        return false;
    for (const QString& table : tablesOf(copy)) {
        if (!command.tables.isEmpty() && !command.tables.contains(table.toUpper())) {
            if (!copy.execute("drop table " + quotedName(table))) return false;
        } else if (!command.rows && !copy.execute("delete from " + quotedName(table))) {
            return false;
        }
    }
    const bool isSmaller = !command.tables.isEmpty() || !command.rows;
    return copy.commit() && (!isSmaller || copy.execute("vacuum"));
}

QString makeCopy(Transaction& live, const QString& file, const DumpCommand& command, DumpReport& report) {
    if (const QString fault = makeEmptyDatabase(file); !fault.isEmpty()) return fault;
    if (!live.execute("vacuum into ?", {file})) return live.SQLErrText;

    Transaction copy;
    if (!copy.connectFile(file) || !strip(copy, command)) return copy.SQLErrText;
    if (const QString damage = damageOf(copy); !damage.isEmpty()) return damage;
    for (const QString& table : tablesOf(copy)) {
        int rows = 0;
        if (!copy.selectInto("select count(*) from " + quotedName(table), {}, rows)) return copy.SQLErrText;
        report.tables << table + ": " + QString::number(rows);
    }
    return copy.disconnect() ? QString() : copy.SQLErrText;
}

DumpLabel labelFor(Transaction& live, const DumpCommand& command) {
    DumpLabel label{.database = QFileInfo(databaseFile(command.database)).completeBaseName(),
                    .hasRows = command.rows};
    live.selectInto("select DISTCD from VEMU2K_DISTRICT", {}, label.district);
    return label;
}

/// In milliseconds. The lock of a killed export doesn't count. Only that of another computer, on a stick that
/// was pulled out too early, can't be told from a living one: it counts as long as an export may take.
constexpr int longestExport = 60 * 60 * 1000;

/// Removes what killed exports have left: whole copies of the database, with the accounts in them.
void removeRemains(const QDir& folder) {
    const QString ending = ".lock";
    for (const QString& name : folder.entryList({".*.unfinished" + ending}, QDir::Files | QDir::Hidden)) {
        QLockFile lock(folder.filePath(name));
        lock.setStaleLockTime(longestExport);
        if (lock.tryLock(0)) removeDatabase(folder.filePath(name.chopped(ending.size())));
    }
}

} // namespace

QString writeDump(Transaction& live, const DumpCommand& command, DumpReport& report) {
    const QFileInfo target(command.file);
    const DumpLabel label = labelFor(live, command);
    const auto former = labelOf(command.file);
    if (target.exists() && !former) return command.file + " is another file, not a dump. It stays as it is.";
    if (former && !former->fits(label))
        return command.file + " is a dump of another database. It stays as it is.";
    if (former && former->hasRows && !command.rows)
        return command.file + " holds rows. It stays as it is: a dump without rows needs another name.";

    const QString unfinished = target.path() + "/." + target.fileName() + ".unfinished";
    QLockFile lock(unfinished + ".lock");
    lock.setStaleLockTime(longestExport);
    if (!lock.tryLock())
        return lock.error() == QLockFile::LockFailedError
                   ? command.file + " is being written by another export."
                   : "No file can be written in " + target.path() + '.';
    const auto cleaning = qScopeGuard([&] { removeDatabase(unfinished); });
    removeRemains(target.dir());

    if (const QString fault = makeCopy(live, unfinished, command, report); !fault.isEmpty()) return fault;
    if (const QString fault = addLabel(unfinished, label); !fault.isEmpty()) return fault;
    return putInPlace(unfinished, command.file) ? QString() : command.file + " could not be stored.";
}
