#pragma once

#include "platform/data/datastore.h"
#include "platform/data/shapes.h"

// Locations have five variables each that the office defines, year by year.

/// Adds the columns of the variables ("BLKVAR1" to "BLKVAR5" for BLKVAR), with headings t1 to t5 of their
/// own.
void addVariables(std::vector<Caption>& captions, const QString& columns, int chars = 16);
/// Writes the year's labels ("BLK1" to "BLK5" for `group` BLK) over the headings that addVariables() has
/// made.
void showVariableLabels(DataStore& list, const QString& group);
