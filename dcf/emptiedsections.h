#pragma once

#include <functional>
#include <QString>

struct School;

/// Runs `save`, which stores in `table` what was typed for a school. Figures that came from an older table,
/// and are corrected to nothing, leave that table: once the section has no other figure left, reports would
/// show them again, and the next filling would bring them back. Where the section had nothing in the place of
/// some older figures, all stay: nobody has seen those there. So do those typed into the older table itself.
bool saveAndEmptyOlder(const School& school, const QString& table, const std::function<bool()>& save);
