#pragma once

#include "platform/data/definition.h"

/// The shapes that most data windows have, made from their columns. A result is an ordinary definition that
/// the caller may go on changing.

/// A caption for a column; more than one line of heading: "School\nsequence". An empty caption hides the
/// column.
struct Caption {
    QString column;
    QString text;
    int chars = 0;
    QString name = {}; ///< of the heading's cell, for scripts that change its text; else column + "_t"
};

/// One heading line and one line a row.
void makeList(Definition& definition, const std::vector<Caption>& captions);
/// Label and field side by side, `across` pairs to a line.
void makeForm(Definition& definition, const std::vector<Caption>& captions, int across = 1);

/// Finds a cell by its name in any letter case, in all bands; null when there is none.
Cell* findCell(Definition& definition, const QString& name);
