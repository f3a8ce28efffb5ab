#pragma once

#include <optional>
#include <QDateTime>

/// The time as the program sees it.
QDateTime now();
inline QDate today() { return now().date(); }

/// For tests: the clock stands at this time; nothing = it goes again.
void setClock(std::optional<QDateTime> time);
