#include "forms/formsettings.h"

#include "current/globals.h"
#include "platform/system/settings.h"

bool isAsked(const char* setting) { return settings().text(settingsGroup, setting) == "0"; }
bool isLeftOut(const char* setting) { return settings().text(settingsGroup, setting) == "1"; }

int lastStage() {
    const int stage = settings().text(settingsGroup, "EntryUpto").toInt();
    return stage >= 1 && stage <= 3 ? stage : 1;
}
