#pragma once

#include "platform/ui/dataview.h"

/// What a user does in a data window, beside user.h.

/// Clicks into a cell of a row in view, scrolling sideways to it first.
void clickCell(DataView& view, int row, const QString& column, bool twice = false);
/// Clicks into a cell, types over what stands there and leaves it with Tab.
void fillCell(DataView& view, int row, const QString& column, const QString& text);
/// Chooses from the list that is open in the current cell.
void chooseEntry(DataView& view, const QString& text);
