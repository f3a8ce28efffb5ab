#pragma once

#include "platform/data/shapes.h"

/// The table of buildings and rooms at the top of section 3: a column for each kind of building, and one for
/// all kinds together. Where a line has an empty column name nothing is asked.
const QStringList& roomHeadings();
const std::vector<CountLine>& roomLines();
