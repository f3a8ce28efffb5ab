#pragma once

#include <QString>

/// Facts about this machine and program, for the information windows.
struct Environment {
    QString processor;      ///< family: x86_64, arm64
    QString system;         ///< "Debian GNU/Linux"
    QString systemRevision; ///< "12"
    QString version;        ///< of this program
};
Environment environment();

/// Sizes in bytes; `used` is the physical memory in use, in per cent.
struct Memory {
    int used = 0;
    qint64 physicalTotal = 0, physicalFree = 0, virtualTotal = 0, virtualFree = 0;
};
Memory memory();
