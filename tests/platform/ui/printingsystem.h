#pragma once

#include "platform/system/folders.h"

#include <QFile>
#include <QStringList>

/// A printing system with one printer: it notes what it is asked, and keeps the sheets. While the file
/// "refusal" holds a reason, it takes nothing.
class PrintingSystem {
public:
    explicit PrintingSystem(const QString& folder) : m_folder(folder) {
        QFile lp(folder + "/lp");
        lp.open(QFile::WriteOnly);
        lp.write("#!/bin/sh\n"
                 "cd \"${0%/*}\"\n"
                 "if [ -s refusal ]; then echo \"$0: Error - $(cat refusal)\" >&2; exit 1; fi\n"
                 "printf '%s\\n' \"$@\" >asked\n"
                 "for sheets; do :; done\n"
                 "cp \"$sheets\" sheets.pdf\n");
        lp.setPermissions(QFile::ReadOwner | QFile::ExeOwner);
        qputenv("PATH", folder.toUtf8() + ':' + m_path);
    }
    ~PrintingSystem() { qputenv("PATH", m_path); }

    void refuse(const QByteArray& reason) const { replaceFile(m_folder + "/refusal", reason); }
    /// What it was asked since the last call; empty: nothing.
    QStringList asked() const {
        QFile file(m_folder + "/asked");
        const QStringList lines =
            file.open(QFile::ReadOnly) ? QString::fromUtf8(file.readAll()).split('\n') : QStringList();
        file.remove();
        return lines.mid(0, lines.size() - 1);
    }

private:
    const QString m_folder;
    const QByteArray m_path = qgetenv("PATH");
};
