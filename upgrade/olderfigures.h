#pragma once

#include <QString>

class Window;

/// After `dialog` has changed the year in use: when that year has figures which only the older tables hold,
/// asks whether the present form shall get them, and fills all its tables.
void offerOlderFigures(const Window& dialog);

/// A sentence for closing texts, behind others: names the schools for which the older form has higher figures
/// of the year in use than the present one. Empty when there are none.
QString higherOlderFigures();
