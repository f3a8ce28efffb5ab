/*
 * Compares the typed name, without its last ending and whatever its case, with the executables in
 * this program's folder; without a match the typed name itself is placed in that folder, whether
 * such a file exists or not.
 */
#include "exchange/programs.h"

#include <QCoreApplication>
#include <QDir>

QString programFile(const QString& typed) {
    const QString name = typed.trimmed();
    if (name.contains(u'/')) return name;
    const QDir folder(QCoreApplication::applicationDirPath());
    for (const QString& program : folder.entryList(QDir::Files | QDir::Executable))
        if (program.compare(QFileInfo(name).completeBaseName(), Qt::CaseInsensitive) == 0)
            return folder.filePath(program);
    return folder.filePath(name);
}
