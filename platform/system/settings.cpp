#include "platform/system/settings.h"

#include "platform/system/folders.h"
#include "platform/system/log.h"
#include "platform/system/secrets.h"

#include <QElapsedTimer>
#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>
#include <QSaveFile>
#include <QThread>
#include <sys/file.h>

namespace {

QString settingsFile() { return configFolder() + "/settings.json"; }

/// The groups of texts as they lie in the file now: another running program may have changed it.
QJsonObject storedGroups() {
    QFile file(settingsFile());
    if (!file.exists()) return {};
    // It can't even be opened where somebody has once run the program as the administrator.
    const QByteArray text = file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
    const QJsonDocument document = QJsonDocument::fromJson(text);
    if (!document.isObject()) {
        logLine("The settings can't be read and are kept aside: " + file.fileName());
        keepAside(file.fileName());
    }
    return document.object();
}

bool store(const QJsonObject& groups) {
    const QByteArray text = QJsonDocument(groups).toJson();
    QSaveFile file(settingsFile());
    return file.open(QFile::WriteOnly) && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner) &&
           file.write(text) == text.size() && replaceFile(file) && syncToDisk(configFolder());
}

/// Keeps other running programs from writing at the same time. The system frees it when a program dies,
/// whatever it was doing.
class WriteLock {
public:
    WriteLock() : m_file(settingsFile() + ".lock") {
        const auto open = [this] {
            return m_file.open(QFile::ReadWrite, QFile::ReadOwner | QFile::WriteOwner);
        };
        if (!open() && !(m_file.remove() && open())) return; // the administrator's can be removed alone
        QElapsedTimer time;
        for (time.start();
             !(m_held = flock(m_file.handle(), LOCK_EX | LOCK_NB) == 0) && time.elapsed() < 5000;)
            QThread::msleep(10);
    }
    bool isHeld() const { return m_held; }

private:
    QFile m_file; ///< closing it ends the lock
    bool m_held = false;
};

/// The name under which an object has this member, in any letter case; else the name itself.
QString spelling(const QJsonObject& object, const QString& name) {
    if (object.contains(name)) return name;
    for (const QString& known : object.keys())
        if (known.compare(name, Qt::CaseInsensitive) == 0) return known;
    return name;
}

} // namespace

bool Settings::read(const QString& group, const QString& name, QString& value) const {
    const QJsonObject groups = storedGroups();
    const QJsonObject values = groups.value(spelling(groups, group)).toObject();
    const QJsonValue stored = values.value(spelling(values, name));
    if (!stored.isString()) return false;
    value = stored.toString();
    return true;
}

QString Settings::text(const QString& group, const QString& name, const QString& missing) const {
    QString value = missing;
    read(group, name, value);
    return value;
}

bool Settings::write(const QString& group, const QString& name, const QString& value) {
    return write(group, QMap<QString, QString>{{name, value}});
}

bool Settings::write(const QString& group, const QMap<QString, QString>& values) {
    const WriteLock lock;
    if (!lock.isHeld()) return false;
    QJsonObject groups = storedGroups();
    const QString groupName = spelling(groups, group);
    QJsonObject all = groups.value(groupName).toObject();
    for (auto each = values.begin(); each != values.end(); ++each)
        all[spelling(all, each.key())] = each.value();
    groups[groupName] = all;
    return store(groups);
}

QString Settings::secret(const QString& group, const QString& name) const {
    return decrypted(text(group, name));
}

bool Settings::writeSecret(const QString& group, const QString& name, const QString& plain) {
    const QString unreadable = encrypted(plain);
    return !unreadable.isEmpty() && write(group, name, unreadable);
}

Settings& settings() {
    static Settings settings;
    return settings;
}
