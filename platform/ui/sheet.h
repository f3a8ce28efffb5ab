#pragma once

#include "platform/data/layout.h"

#include <QColor>

class QAbstractScrollArea;
class QPainter;

/// A cell of a row by its column's place in the definition.
struct CellPosition {
    int row = 0, column = -1;
    bool operator==(const CellPosition&) const = default;
};

/// The endless page of a data window on its control: what stands where at the present scrolling, and drawing
/// it. Everything counts in layout units from the viewport's corner.
class Sheet {
public:
    Sheet(QAbstractScrollArea& area, const DataStore& store);

    // Changes come in dozens: they only mark the layout as old, and its next use brings it up to date.
    void definitionChanged() { m_oldTracks = true; }
    void rowsChanged() { m_oldRows = true; }
    void itemChanged(int row);
    const Layout& layout() const;

    struct Field {
        int column;
        const Cell* cell;
    };
    const std::vector<Field>& fields() const; ///< the cells that can be typed in, in tab order

    /// Forgets what scripts have set: everything is as the definition says.
    void reset();
    void setFont(const QFont& font);
    void freeze(const QString& column, bool including);
    int highlighted = 0;
    bool hand = false; ///< a hand beside the rows points at the current one
    QColor background;
    double scale = 1;

    void fitScrollBars();
    QPointF scrolled() const;
    /// A detail cell; empty when the row doesn't show that column.
    QRectF cellRect(CellPosition cell) const;
    /// Where a detail cell can be seen: not under headings, sums and frozen columns.
    QRectF freeArea(CellPosition cell) const;
    CellPosition cellAt(const QPointF& point) const;
    bool isTotalAt(const QPointF& point) const; ///< a line with the sums of rows, and no row itself
    /// The fields that a label there names: those behind it on its line, before the next label.
    std::vector<int> fieldsNamedAt(const QPointF& point) const;
    QPointF corner(int row) const; ///< where the row begins, wherever it has been scrolled to
    /// Whether anything of the cell can be seen; without a column: of the row.
    bool isInView(CellPosition cell) const;
    void scrollTo(CellPosition cell); ///< without a column: to the row, if there is room for all of it
    /// Where the cell is in view with the scroll bar at its left end, the bar goes there: then what stands
    /// before the cell is in view, too.
    void scrollBack(CellPosition cell);
    double pageHeight() const; ///< height of the rows in view
    int rowAwayFrom(int row, double distance) const;

    void redraw(CellPosition cell) const; ///< with the frame of the current one, and the hand
    /// `edited`: the cell under the editor; framed as the current one while keys go there.
    void paint(QPainter& painter, const QRectF& clip, CellPosition edited, bool takesKeys) const;

private:
    struct Areas {
        double header, rows, summary; ///< their tops; rows: of row 1, wherever it has been scrolled to
        double top, bottom;           ///< rows show between them
    };
    Areas areas() const;
    QSizeF size() const;
    double margin() const { return hand ? 24 : 0; }
    const Place* place(const Strip& strip, int column) const;
    const Strip* stripAt(const QPointF& point) const; ///< null where neither a row nor a group can be seen
    const Strip* rowAt(const QPointF& point) const;   ///< null where no row can be seen
    /// Whether the point lies in a place of the row that begins at `top`, and no frozen column covers it.
    bool isAt(const Place& place, double top, const QPointF& point) const;
    QRectF onScreen(const Place& place, double top) const;
    void scrollDown(CellPosition cell, const Strip& row, bool hasRoom);
    void scrollAcross(CellPosition cell);
    void refresh() const;
    void fitFrozen() const;
    void drawHand(QPainter& painter, const Areas& areas) const;

    QAbstractScrollArea& m_area;
    mutable std::optional<Layout> m_layout; ///< always there
    mutable std::vector<Field> m_fields;
    mutable bool m_oldTracks = false, m_oldRows = false;
    enum class Frozen : char { AsDefined, Before, Behind } m_frozen = Frozen::AsDefined;
    QString m_frozenColumn;
    mutable int m_frozenTracks = -1;
    /// Width of the columns to freeze, and that of the viewport for which it was seen how many can be.
    mutable double m_frozenWidth = 0, m_fittedWidth = 0;
};
