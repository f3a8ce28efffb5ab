#pragma once

#include <functional>
#include <QString>

struct School;

/// Runs `save`, which stores what was typed for a school. Figures that a filling took from an older table,
/// and that are corrected to nothing, leave that table: once the section has no other figure left, reports
/// would show them again, and the next filling would bring them back. All other older figures stay, as nobody
/// has seen them here.
bool saveAndEmptyOlder(const School& school, const std::function<bool()>& save);
