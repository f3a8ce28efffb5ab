#pragma once

#include "platform/ui/dataview.h"

/// Shows the sample text of the fonts list in the font of a row, or in the one that `text` makes of it when
/// that is being stored in `column`. A row without a font changes nothing.
void showFontSample(DataView& fonts, int row, const QString& column = {}, const QString& text = {});
