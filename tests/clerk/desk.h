#pragma once

#include "platform/db/value.h"

#include <optional>
#include <QMap>
#include <QRect>
#include <QString>
#include <vector>

struct Cell;
struct Column;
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
    const Column& definition() const;
    bool isCurrent() const;
    bool isBlankLine() const;  ///< for a new row
    bool isInReach() const;    ///< not under a list, menu or window, and large enough for the mouse
    bool isBeingTyped() const; ///< the editor's text differs from the row's
    /// Whether the cell holds words: a click into the current cell then sets a caret, to correct letters.
    bool hasWords() const;
    bool isFigure() const { return !hasWords() && !hasList() && !isTickBox(); }
    bool hasList() const;
    bool isTickBox() const;
    /// The program answers the next question, too, or replaces a number that is taken.
    bool hasEffects() const { return column == "SCHRESI" || column == "varid"; }
};

/// Whether the cell can be typed in: not in the form of a closed school.
bool isOpen(const DataView& grid, int row, const Cell& cell);

/// Anything that the window shows, and a place on it.
struct Thing {
    QString name;
    QPoint place;
    bool isCommand = false;         ///< a click on it gives one
    std::optional<Spot> means = {}; ///< of a label: the cell that a click on it chooses
};

/// The current cell, wherever its row stands.
struct Whereabouts {
    const DataView* grid = nullptr; ///< null: none
    Values row;                     ///< what names it
    QString column;
    bool operator==(const Whereabouts&) const = default;
};

struct Desk {
    Window* window;

    std::vector<Spot> cells() const;     ///< all in view
    std::optional<Spot> current() const; ///< where the keys go; none: not into a cell
    bool changesOthersWhenLeft() const;  ///< the current cell has a new answer on which others depend
    Whereabouts whereabouts() const;
    /// The same for commands that save first. None while something isn't saved: saving may lead to a new row
    /// or to a refused cell.
    Whereabouts savedPlace() const;
    QString whoHasKeys() const;               ///< the current cell's name, or the control's
    std::vector<DropDownList*> lists() const; ///< beside the grids, that can be used now
    std::optional<Thing> anything(unsigned random) const;
    std::optional<Thing> label(unsigned random) const;    ///< of an open cell
    std::optional<Thing> nothing(unsigned random) const;  ///< a place where nothing can be typed
    std::optional<QPoint> sideBar(unsigned random) const; ///< a place on a scroll bar that goes sideways
    std::optional<QPoint> below() const;                  ///< under the cells of the grid that has the keys
    std::optional<QPoint> toolButton(const char* item) const; ///< of a menu item that can be chosen now
    /// All that can be typed and chosen in the window, with what stands in the editor.
    QMap<QString, QString> everything() const;

    // In whichever grid.
    int timesRead() const;                        ///< another number means other rows
    QString meaningAt(const QPoint& place) const; ///< of a click into a grid there
    QPoint scrolled() const;                      ///< what stands on the screen has moved by the difference

    // The grid that has the keys.
    /// Whether Enter goes on like Tab there. It may also lead to the next section, or close the window.
    bool enterGoesOn() const;
    bool lacksCell() const;     ///< it has counts to be typed, but no cell is chosen
    QList<Values> rows() const; ///< what names each of them
};

/// An entry of the open list.
struct Entry {
    QString text, value;
    QPoint place; ///< null: out of view
    bool isMarked = false;
};
std::vector<Entry> entries(); ///< none: no list is open

/// What to type into a cell: keys and the value that they mean. Nothing fits into some cells.
struct Typing {
    QString keys, value;
    bool isShared = false; ///< other entries of its list begin so, too: Up and Down lead to them
};
std::optional<Typing> somethingFor(const Spot& cell, unsigned random);
QString wrongFor(const Spot& cell); ///< what the cell refuses; empty: nothing that he knows of

/// The middle of a widget on the screen.
QPoint middleOf(const QWidget* widget);
bool isInReach(const QWidget* widget); ///< a click there hits it
bool isMenuOpen();
bool listHasKeys(); ///< whether a list beside the grids has the focus
/// A button that answers the box or dialog in front; none: there is no box.
std::optional<QPoint> boxButton();
QString boxText();
