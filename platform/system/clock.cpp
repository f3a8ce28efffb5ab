/*
 * Hands out the computer's time unless a set time stands in.
 */
#include "platform/system/clock.h"

namespace {
std::optional<QDateTime> standing;
}

QDateTime now() { return standing ? *standing : QDateTime::currentDateTime(); }

void setClock(std::optional<QDateTime> time) { standing = std::move(time); }
