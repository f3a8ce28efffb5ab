#pragma once

#include "platform/data/shapes.h"

/// The table of buildings and rooms at the top of section 3: a column for each kind of building, and one for
/// all kinds together. An empty name: nothing is asked there.
const QStringList& roomHeadings();
const std::vector<CountLine>& roomLines();
