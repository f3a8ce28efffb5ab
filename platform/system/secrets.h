#pragma once

#include <QString>

/// Texts encrypted with a random key that lies in the configuration folder, for this user's eyes only.

QString encrypted(const QString& plain);      ///< empty when there is no key and none can be made
QString decrypted(const QString& unreadable); ///< empty when it was not encrypted with this key
