#pragma once

#include <QString>

/// Whether a place that was shown under the name `before`, and is called `now`, is still the same one.
/// Somebody may have corrected its name, or given its code to another place: only the user can tell, and is
/// asked. A window asks this before it writes what was typed for the place. A No leaves that to be dropped.
bool isSamePlace(const QString& title, const QString& code, const QString& before, const QString& now);
