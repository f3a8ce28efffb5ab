/*
 * Decides where the program's files lie, and replaces files so that a failed write leaves the
 * former one intact. The folder functions go through place(), which prefers the folder of
 * useFolder() and tries to make what it returns. The replacing functions bring the new content to
 * the disk first and rename last, because a rename swaps a name in one step.
 */
#include "platform/system/folders.h"

#include <cstdio>
#include <fcntl.h>
#include <QDir>
#include <QHash>
#include <QRegularExpression>
#include <QSaveFile>
#include <QStandardPaths>
#include <unistd.h>

namespace {

/// The folder that useFolder() has chosen stands in this variable of the environment, so that programs
/// started from here find it, too.
const char* const ownFolder = "VEMU_FOLDER";

QString made(const QString& folder) {
    QDir().mkpath(folder);
    return folder;
}

// With VEMU_FOLDER at /tmp/a, dataFolder() gives /tmp/a/data; the text in below is then left out.
QString place(const char* inOwnFolder, QStandardPaths::StandardLocation location, const char* below) {
    if (const QString own = qEnvironmentVariable(ownFolder); !own.isEmpty())
        return made(own + u'/' + inOwnFolder);
    return made(QStandardPaths::writableLocation(location) + below);
}

} // namespace

QString dataFolder() { return place("data", QStandardPaths::GenericDataLocation, "/vemu"); }

QString configFolder() {
    const QString folder = place("config", QStandardPaths::GenericConfigLocation, "/vemu");
    // mkpath() leaves the rights to the umask, so they are narrowed here at every call, for a
    // folder that already existed, too.
    QFile::setPermissions(folder, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    return folder;
}

QString documentsFolder() { return place("documents", QStandardPaths::DocumentsLocation, ""); }
QString exportFolder() { return place("export", QStandardPaths::DocumentsLocation, "/vemu"); }

QString fileName(QString text) {
    static const QRegularExpression unfit(R"([/\\:*?"<>|])");
    return text.replace(unfit, "_");
}

QString resourceFile(const QString& bareName) {
    // The folder is listed once, at the first call; files added later aren't found.
    static const QHash<QString, QString> files = [] {
        QHash<QString, QString> found;
        const QDir folder(VEMU_RESOURCES);
        for (const QString& name : folder.entryList(QDir::Files))
            found[name.toLower()] = folder.filePath(name);
        return found;
    }();
    return files.value(bareName.toLower());
}

void useFolder(const QString& folder) { qputenv(ownFolder, folder.toUtf8()); }

bool syncToDisk(const QString& fileOrFolder) {
    const int handle = ::open(QFile::encodeName(fileOrFolder), O_RDONLY | O_CLOEXEC);
    if (handle < 0) return false;
    const bool synced = ::fsync(handle) == 0;
    ::close(handle);
    return synced;
}

bool keepAside(const QString& file) {
    return std::rename(QFile::encodeName(file), QFile::encodeName(file + ".damaged")) == 0;
}

bool putInPlace(const QString& complete, const QString& file) {
    const QFileInfo former(file);
    if (former.exists() && !former.isFile()) return false; // a device is never replaced
    // The content must be on the disk before the name points to it, or a power cut could leave the
    // name with an incomplete file.
    if (!syncToDisk(complete) || std::rename(QFile::encodeName(complete), QFile::encodeName(file)) != 0)
        return false;
    // The new name is in place by now, so a failure here doesn't change the answer.
    syncToDisk(QFileInfo(file).path());
    return true;
}

bool replaceFile(QSaveFile& written) { return written.flush() && written.commit(); }

QString replaceFile(const QString& name, const QByteArray& content) {
    QSaveFile file(name);
    // A disk that gets full stores a part without an error. Only writing the next part gives the reason; a
    // buffer would be written without a next part.
    bool written = file.open(QFile::WriteOnly | QFile::Unbuffered);
    // A write may take only a part; the loop goes on behind it, and 0 or -1 ends it. Without a
    // commit the former file stays.
    for (qint64 done = 0; written && done < content.size();) {
        const qint64 part = file.write(content.constData() + done, content.size() - done);
        written = part > 0;
        done += part;
    }
    return written && replaceFile(file) ? QString() : file.errorString();
}
