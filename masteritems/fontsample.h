#pragma once

#include "platform/ui/dataview.h"

/// Shows the sample text of the fonts list in the font of a row, with `text` in place of what `column` holds,
/// when that is just being stored there. A row without a font changes nothing.
void showFontSample(DataView& fonts, int row, const QString& column = {}, const QString& text = {});
