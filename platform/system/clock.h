#pragma once

#include <optional>
#include <QDateTime>

/// The time as the program sees it.
QDateTime now();
inline QDate today() { return now().date(); }

/// Stops the clock at a time, for tests; without a time the clock goes again.
void setClock(std::optional<QDateTime> time);
