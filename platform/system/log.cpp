/*
 * Writes a line to standard error and, with the time, to a file that starts afresh once it has
 * reached 1,000,000 bytes.
 */
#include "platform/system/log.h"

#include "platform/system/clock.h"
#include "platform/system/folders.h"

#include <cstdio>
#include <QFile>

void logLine(const QString& line) {
    // simplified() turns line breaks into blanks, so that one call makes one line.
    const QByteArray text = line.simplified().toUtf8() + '\n';
    std::fputs(text, stderr);

    constexpr qint64 largest = 1'000'000;
    QFile file(dataFolder() + "/vemu.log");
    const auto mode = file.size() < largest ? QFile::Append : QFile::WriteOnly | QFile::Truncate;
    if (file.open(mode)) file.write(now().toString(Qt::ISODate).toUtf8() + ' ' + text);
}
