#pragma once

#include <QHash>
#include <QString>

/// A name that is the same in any letter case. It doesn't hold its text, so that looking one up costs no
/// memory.
struct AnyCase {
    QStringView name;

    friend bool operator==(AnyCase a, AnyCase b) { return a.name.compare(b.name, Qt::CaseInsensitive) == 0; }
    friend size_t qHash(AnyCase key, size_t seed) {
        for (const QChar c : key.name) seed = seed * 31 + (c.unicode() | 0x20);
        return seed;
    }
};

/// Finds the place of a name. The texts of the names live elsewhere.
using NameIndex = QHash<AnyCase, int>;
