#pragma once

#include <optional>
#include <QMap>
#include <QRect>
#include <QString>
#include <vector>

class DataView;
class DropDownList;
class QWidget;
class Window;

/// What the clerk sees in the window that he works in. To be called through see().

/// A cell in view.
struct Spot {
    DataView* grid = nullptr;
    int row = 0;
    QString column;
    QRect place; ///< on the screen
    bool isOpen = false;

    QString name() const; ///< "dw_master 3 C1GB", its key in everything()
    bool isCurrent() const;
    bool isBeingTyped() const; ///< the editor's text differs from the row's
    /// Whether the cell holds words: a click into the current cell then sets a caret, to correct letters.
    bool hasWords() const;
    bool isFigure() const { return !hasWords() && !hasList() && !isTickBox(); }
    bool hasList() const;
    bool isTickBox() const;
    bool isCount() const;
    bool fillsOthers() const { return column == "SCHRESI"; } ///< the program answers the next question, too
};

struct Desk {
    Window* window;

    std::vector<Spot> cells() const;          ///< those that a click would reach now
    std::optional<Spot> current() const;      ///< where the keys go; none: not into a cell
    std::vector<DropDownList*> lists() const; ///< beside the grids, that can be used now
    /// All that can be typed and chosen in the window, with what stands in the editor.
    QMap<QString, QString> everything() const;
};

/// What to type into a cell: keys and the value that they mean. Nothing fits into some cells.
struct Typing {
    QString keys, value;
};
std::optional<Typing> somethingFor(const Spot& cell, unsigned random);

/// The middle of a widget on the screen.
QPoint middleOf(const QWidget* widget);
bool listHasKeys(); ///< whether a list beside the grids has the focus, open or closed
/// A button that answers the box or dialog in front; none: there is no box.
std::optional<QPoint> boxButton();
QString boxText();
