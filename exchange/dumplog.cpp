#include "exchange/dumplog.h"

#include "platform/system/clock.h"
#include "platform/system/folders.h"
#include "platform/system/text.h"

#include <QFileInfo>
#include <QSaveFile>

static const QByteArray firstWords = "VEMU log: ";

QString logFault(const QString& name) {
    QFile file(name);
    if (name.isEmpty() || !file.exists()) return {};
    const bool isLog = file.open(QFile::ReadOnly) && file.read(firstWords.size()) == firstWords;
    return isLog ? QString() : name + " is another file, not a log. It stays as it is.";
}

QString writeLog(const QString& name, const QString& title, const QStringList& lines) {
    if (name.isEmpty()) return {};
    if (const QString fault = logFault(name); !fault.isEmpty()) return fault;
    QSaveFile file(name);
    const QString text =
        title + ", " + dateText(now(), "dd-MMM-yyyy hh:mm:ss") + '\n' + lines.join('\n') + '\n';
    const bool written =
        file.open(QFile::WriteOnly) && file.write(firstWords + text.toUtf8()) > 0 && replaceFile(file);
    return written ? QString() : name + " could not be written: " + file.errorString();
}
