#pragma once

#include "platform/data/shapes.h"

/// What the grids of the population window have in common.

bool isCount(const Column& column);
QString spaced(const QString& text); ///< the text with blanks between its letters: "B l o c k"
/// A column that only shows the sum of others.
Caption totalOf(const Definition& definition, const QStringList& columns, const QString& heading);
/// The column with the names of the places of a level.
QString nameOfPlace(int level);
/// Adds that column, and returns its name.
QString addPlaceName(Definition& definition, int level);
/// Makes the query for the rows that fit the condition, in the order of the places. Counts of places that the
/// register lacks stay away.
void selectPlaces(Definition& definition, int level, const QString& condition);
/// Adds title lines, and one with the academic year: the definition's argument `year` holds it.
void addHeading(Definition& definition, const QStringList& lines, const char* year);
/// Lays out a grid: columns at the left that stay, then the counts. An emptied count is 0, and arrows go from
/// one to the next.
void makeCounts(Definition& definition, const std::vector<Caption>& left, const std::vector<Caption>& counts);
