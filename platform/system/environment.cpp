/*
 * Reads Linux's own descriptions of the system and its memory through one parser, facts(). Nothing
 * is kept between calls, and a file that can't be opened leaves the kernel's names or zeros as
 * answers.
 */
#include "platform/system/environment.h"

#include <QFile>
#include <QHash>
#include <QSysInfo>

namespace {

/// Lines like `Name: value` or `Name=value`, as the system describes itself.
QHash<QString, QString> facts(const QString& path, QChar separator) {
    QHash<QString, QString> result;
    QFile file(path);
    if (!file.open(QFile::ReadOnly)) return result;
    // Only the first separator splits, so a value may contain it.
    for (const QString& line : QString::fromUtf8(file.readAll()).split(u'\n'))
        result[line.section(separator, 0, 0)] = line.section(separator, 1).remove(u'"').trimmed();
    return result;
}

} // namespace

Environment environment() {
    const auto system = facts("/etc/os-release", u'=');
    return {.processor = QSysInfo::currentCpuArchitecture(),
            .system = system.value("NAME", QSysInfo::kernelType()),
            .systemRevision = system.value("VERSION_ID", QSysInfo::kernelVersion()),
            .version = VEMU_VERSION};
}

Memory memory() {
    const auto counts = facts("/proc/meminfo", u':');
    const auto bytes = [&](const char* name) {
        // "2048 kB" gives 2048 * 1024 = 2097152 bytes; a missing name gives 0.
        return counts.value(name).section(u' ', 0, 0).toLongLong() * 1024;
    };
    Memory memory;
    memory.physicalTotal = bytes("MemTotal");
    memory.physicalFree = bytes("MemAvailable");
    memory.virtualTotal = memory.physicalTotal + bytes("SwapTotal");
    memory.virtualFree = memory.physicalFree + bytes("SwapFree");
    // Without a total there is nothing to divide by; 8000 with 3000 free gives 62, cut from 62.5.
    if (memory.physicalTotal > 0)
        memory.used = int(100 * (memory.physicalTotal - memory.physicalFree) / memory.physicalTotal);
    return memory;
}
