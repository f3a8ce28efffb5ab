#pragma once

#include <functional>

struct School;

/// Runs `save`, which stores what was typed for a school. It may take the last figure of a section. If that
/// held the same figures as the older table, the older ones go, too: reports would show them again, and the
/// next filling would bring them back. Others stay: nobody has seen them there.
bool saveAndEmptyOlder(const School& school, const std::function<bool()>& save);
