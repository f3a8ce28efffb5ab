#pragma once

#include "platform/data/definition.h"

/// What a clerk calls a cell of the detail band: the heading of its line, the headings over it and the label
/// beside it, as in "Scheduled castes, Class I, Girls". Where fields share a label, the text over each
/// follows: "TLM grant, Received". Empty when it has none.
QString captionOf(const Definition& definition, const Cell& cell);
/// The values that name the row at the beginning of the cell's line: all that look like headings, else the
/// first shown one. None when the row begins with a field.
std::vector<const Cell*> rowLabelsOf(const Definition& definition, const Cell& cell);
