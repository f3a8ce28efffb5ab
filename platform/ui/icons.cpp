/*
 * Checks for the file first, because QIcon isn't null for a missing one.
 */
#include "platform/ui/icons.h"

#include <QFile>

QIcon findIcon(const QString& picture) {
    const QString file = VEMU_RESOURCES "/icons/" + picture + ".svg";
    return QFile::exists(file) ? QIcon(file) : QIcon();
}
