#pragma once

#include "platform/data/datastore.h"
#include "platform/data/face.h"
#include "platform/data/names.h"

constexpr double padX = 4, padY = 3; ///< free room within a cell's lines
constexpr double gap = 3;            ///< over and under the cells of a block without frame; twice behind them

/// The height of a cell with so many lines of text.
inline double linesHeight(const Face& face, int lines) { return lines * face.lineHeight + 2 * padY; }

/// What the cells of a definition need in width and height.
class CellSizes {
public:
    CellSizes(const DataStore& store, const QFont& font);

    int column(const Cell& cell) const; ///< index of its column; -1 = none
    const Face& face(const Cell& cell) const;
    /// `heads` a column: the text rather breaks than widens it.
    double width(const Cell& cell, bool heads) const;
    double widthAcross(const Cell& cell) const; ///< of a text alone in its line: a title, a paragraph
    double height(const Cell& cell, double width) const;

private:
    double columnWidth(const Column& column, const Face& face) const;
    double textWidth(const Cell& cell, const Face& face, int mostChars) const;

    const DataStore& m_store;
    const Definition& m_definition;
    QFont m_font;
    const Face &m_plain, &m_bold, &m_title;
    NameIndex m_columns;
};
