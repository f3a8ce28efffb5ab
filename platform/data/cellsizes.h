#pragma once

#include "platform/data/datastore.h"
#include "platform/data/face.h"
#include "platform/data/measure.h"
#include "platform/data/names.h"

/// Free height over and under the cells of a block without frame; behind them twice as much is free
constexpr double gap = 3;

/// What the cells of a definition need in width and height.
class CellSizes {
public:
    CellSizes(const DataStore& store, const QFont& font, const Measure& measure);

    const Measure& measure() const { return m_measure; }

    int column(const Cell& cell) const; ///< index of its column; -1 = none
    const Face& face(const Cell& cell) const;
    /// With `heads` the cell stands over a column, and its text rather breaks than widens it.
    double width(const Cell& cell, bool heads) const;
    double widthAcross(const Cell& cell) const; ///< of a text alone in its line: a title, a paragraph
    double height(const Cell& cell, double width) const;
    bool isWhole(const Cell& cell) const; ///< its text breaks rather than being cut

private:
    double columnWidth(const Column& column, const Face& face, Look look) const;
    double textWidth(const Cell& cell, const Face& face, int mostChars) const;

    const DataStore& m_store;
    const Definition& m_definition;
    QFont m_font;
    const Measure m_measure;
    const Face &m_plain, &m_bold, &m_title;
    NameIndex m_columns;
};
