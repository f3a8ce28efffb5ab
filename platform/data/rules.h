#pragma once

#include "platform/data/definition.h"

/// Rules that many columns have. Without a message of their own they give the general one.

/// For rules without a message: says that the text can't be accepted.
QString refusal(const QString& text);

Rule notNegative(const QString& message = {});
/// Accepts exactly so many characters, blanks around them not counted.
Rule characters(int count, const QString& message = {});
/// Exactly so many digits, or nothing: short codes would stand behind longer ones.
Rule digits(int count, const QString& message = {});
