/*
 * Reads a picture, scaled while it is decoded, and caches up to 50 of them by name and size.
 */
#include "platform/data/pictures.h"

#include "platform/system/folders.h"

#include <QCache>
#include <QImageReader>

QImage pictureOf(const QString& name, const QSize& size) {
    const QString file = resourceFile(name);
    if (file.isEmpty()) return {};
    static QCache<std::pair<QString, std::pair<int, int>>, QImage> pictures(50);
    auto key = std::pair(name, std::pair(size.width(), size.height()));
    if (const QImage* known = pictures.object(key)) return *known;
    QImageReader reader(file);
    QSize own = reader.size();
    if (own.isValid()) reader.setScaledSize(own.scaled(size, Qt::KeepAspectRatio));
    auto* picture = new QImage(reader.read());
    // Copied before insert(), because the cache then owns the pointer and may delete it.
    QImage result = *picture;
    pictures.insert(key, picture);
    return result;
}
