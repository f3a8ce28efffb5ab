#pragma once

#include <QString>

/// The supplementary variables that the program brings end with this number; the office's own stand behind
/// it.
constexpr int lastBroughtVariable = 128;

/// A condition for the numbers of the supplementary variables that a state asks: some of those that the
/// program brings, and the office's own. Empty where it asks all.
QString askedVariables(const QString& state, const QString& numbers);
