#pragma once

#include <QString>

/// Whether a school, teacher or other entry that was shown under the name `before`, and is called `now`, is
/// still the same one. Somebody may have corrected the name, or given the code to another one: only the user
/// can tell, and is asked. A window asks this before it writes what was typed, or `deletes` something. A No
/// leaves the one to be dropped, the other to be refused.
bool isOnlyRenamed(const QString& title, const QString& before, const QString& now, bool deletes = false);
