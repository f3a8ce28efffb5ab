#pragma once

#include "platform/data/definition.h"

/// What a clerk calls a cell of the detail band: the headings over it and the label beside it, as in
/// "Class I, Girls, Scheduled castes". Empty when it has none.
QString captionOf(const Definition& definition, const Cell& cell);
/// The first shown value in the cell's line, which names the row; null when the row begins with a field.
const Cell* rowLabelOf(const Definition& definition, const Cell& cell);
