/*
 * Turns stored setting texts into answers and stage numbers. Text other than "0" or "1" makes
 * isAsked() and isLeftOut() both false.
 */
#include "forms/formsettings.h"

#include "current/globals.h"
#include "platform/system/settings.h"

#include <algorithm>

bool isAsked(const char* setting) { return settings().text(settingsGroup, setting) == "0"; }
bool isLeftOut(const char* setting) { return settings().text(settingsGroup, setting) == "1"; }

int lastStage() {
    const int stage = settings().text(settingsGroup, "EntryUpto").toInt();
    // Empty or non-numeric text becomes 0 and so counts as stage 1.
    return stage >= 1 && stage <= 3 ? stage : 1;
}

// With lastStage() 2, class 8 gives 1 and class 12 gives 2.
int stageOf(int schoolClass) {
    return std::min(lastStage(), schoolClass <= 8 ? 1 : schoolClass <= 10 ? 2 : 3);
}
