/*
 * Writes a log that starts with fixed words, and recognises a file as a log by those same words.
 * writeLog asks logFault first, so that a file with another beginning is refused before
 * replaceFile is reached. An empty name means that no log is wanted and counts as success.
 */
#include "exchange/dumplog.h"

#include "platform/system/clock.h"
#include "platform/system/folders.h"
#include "platform/system/text.h"

#include <QFile>

static const QByteArray firstWords = "VEMU log: ";

QString logFault(const QString& name) {
    QFile file(name);
    if (name.isEmpty() || !file.exists()) return {};
    // A file that can't be opened, or is shorter than the ten bytes of firstWords, counts as
    // another file too.
    const bool isLog = file.open(QFile::ReadOnly) && file.read(firstWords.size()) == firstWords;
    return isLog ? QString() : name + " is another file, not a log. It stays as it is.";
}

QString writeLog(const QString& name, const QString& title, const QStringList& lines) {
    if (name.isEmpty()) return {};
    if (const QString fault = logFault(name); !fault.isEmpty()) return fault;
    const QString text =
        title + ", " + dateText(now(), "dd-MMM-yyyy hh:mm:ss") + '\n' + lines.join('\n') + '\n';
    const QString fault = replaceFile(name, firstWords + text.toUtf8());
    return fault.isEmpty() ? QString() : name + " could not be written: " + fault;
}
