#pragma once

#include <QMap>
#include <QString>

/// The user's settings: texts by group and name, one file in the user's configuration folder.
/// Groups and names match in any letter case. Tests give the store a folder of their own.
class Settings {
public:
    /// A missing value leaves `value` as it is, and gives false.
    bool read(const QString& group, const QString& name, QString& value) const;
    QString text(const QString& group, const QString& name, const QString& missing = {}) const;
    /// The value is on the disk when this returns; false when it could not be stored.
    bool write(const QString& group, const QString& name, const QString& value);
    bool write(const QString& group, const QMap<QString, QString>& values); ///< all or none

    /// A secret, stored so that only this user can read it back; an undecodable one reads as "".
    QString secret(const QString& group, const QString& name) const;
    bool writeSecret(const QString& group, const QString& name, const QString& plain);
};

Settings& settings();
