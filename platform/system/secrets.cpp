/*
 * Encrypts texts with libsodium's secret box, which also detects changed data. The key lies in one
 * file: encrypted() makes it when there is none of the right size, decrypted() only reads it. The
 * result is Base64 of the nonce followed by the box, and both directions must keep that order.
 * Every failure gives an empty text.
 */
#include "platform/system/secrets.h"

#include "platform/system/folders.h"

#include <QFile>
#include <QSaveFile>
#include <sodium.h>

namespace {

constexpr qsizetype nonceLength = crypto_secretbox_NONCEBYTES, macLength = crypto_secretbox_MACBYTES;

const unsigned char* bytes(const QByteArray& data) {
    return reinterpret_cast<const unsigned char*>(data.constData());
}
unsigned char* bytes(QByteArray& data) { return reinterpret_cast<unsigned char*>(data.data()); }

QByteArray randomBytes(qsizetype count) {
    QByteArray result(count, '\0');
    randombytes_buf(result.data(), size_t(count));
    return result;
}

QString keyFile() { return configFolder() + "/key"; }

// A key of another length counts as none, because the library reads a fixed number of bytes
// without checking.
QByteArray existingKey() {
    QFile file(keyFile());
    const QByteArray key = file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
    return key.size() == crypto_secretbox_KEYBYTES ? key : QByteArray();
}

QByteArray newKey() {
    if (QFile::exists(keyFile())) keepAside(keyFile()); // the administrator's, for instance
    const QByteArray key = randomBytes(crypto_secretbox_KEYBYTES);
    QSaveFile file(keyFile());
    // The rights are set before the key is written. A key that can't be stored isn't used, since
    // nothing encrypted with it could be read later.
    const bool stored = file.open(QFile::WriteOnly) &&
                        file.setPermissions(QFile::ReadOwner | QFile::WriteOwner) &&
                        file.write(key) == key.size() && replaceFile(file);
    return stored ? key : QByteArray();
}

} // namespace

QString encrypted(const QString& plain) {
    if (sodium_init() < 0) return {};
    QByteArray key = existingKey();
    if (key.isEmpty()) key = newKey();
    if (key.isEmpty()) return {};

    // A new nonce for each text; one must never serve twice with the same key.
    const QByteArray text = plain.toUtf8(), nonce = randomBytes(nonceLength);
    QByteArray box(macLength + text.size(), '\0');
    crypto_secretbox_easy(bytes(box), bytes(text), quint64(text.size()), bytes(nonce), bytes(key));
    return QString::fromLatin1((nonce + box).toBase64());
}

QString decrypted(const QString& unreadable) {
    const QByteArray data = QByteArray::fromBase64(unreadable.toLatin1());
    const QByteArray key = existingKey();
    // Shorter data would make the cuts below run past its end; an empty text gives exactly this
    // least length.
    if (sodium_init() < 0 || key.isEmpty() || data.size() < nonceLength + macLength) return {};

    const QByteArray nonce = data.first(nonceLength), box = data.sliced(nonceLength);
    QByteArray text(box.size() - macLength, '\0');
    if (crypto_secretbox_open_easy(bytes(text), bytes(box), quint64(box.size()), bytes(nonce), bytes(key)) !=
        0)
        return {};
    return QString::fromUtf8(text);
}
