#pragma once

#include "platform/data/shapes.h"

/// What the grids of the population window have in common.

bool isCount(const Column& column);
QString spaced(const QString& text); ///< "B l o c k"
/// A sum across that is only shown.
Caption totalOf(const Definition& definition, const QStringList& columns, const QString& heading);
/// A column for the names of the places of a level; its name, by which the split finds it.
QString addPlaceName(Definition& definition, int level);
/// The rows that fit, in the order of the places.
void selectPlaces(Definition& definition, int level, const QString& condition);
/// `year` is an argument of the definition.
void addHeading(Definition& definition, const QStringList& lines, const char* year);
/// Headings, names that stay, and counts: an emptied one is 0, arrows go from one to the next.
void makeCounts(Definition& definition, const std::vector<Caption>& left, const std::vector<Caption>& counts);
