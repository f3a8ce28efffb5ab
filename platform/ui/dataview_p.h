#pragma once

#include "platform/ui/celleditor.h"
#include "platform/ui/dataview.h"
#include "platform/ui/leaveguard.h"
#include "platform/ui/pagepreview.h"
#include "platform/ui/rowdialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/sheet.h"
#include "platform/ui/titlebar.h"
#include "platform/ui/windows.h"

#include <optional>

/// What the files of DataView share: dataview.cpp (its calls, and what the store tells), dataviewcell.cpp
/// (the current cell and taking what was typed), dataviewways.cpp (the way to the next one),
/// dataviewinput.cpp (keys and mouse), dataviewpages.cpp (preview, printing, dialogs).
///
/// The current cell is either chosen or being edited (see CellInput). Moving on, a choice, Enter, a click
/// elsewhere and update() accept() the text: the column's rule, `itemchanged`, then storeTyped() puts the
/// value into the row; the cell that they lead to is chosen. update() writes the row.
///
/// The way of a key: the cell's editor has the focus and gets it. eventFilter() sees it first: takeKey() asks
/// the window's `keypressed`, then moves to another cell. Any other key types into the editor (`typed`).
struct DataView::Private {
    explicit Private(DataView& view);

    DataView& view;
    Sheet sheet;
    PagePreview preview;
    CellEditor editor;
    LeaveGuard* guard;
    TitleBar* title = nullptr;
    void placeTitle();
    bool readOnly = false;
    int zoom = 100;
    RowCriteria criteria; ///< as the user left them in the sort and filter dialogs

    /// Runs the script that the window has for an event, if any, and returns its result, else 0.
    template <class Result, class... Parameters, class... Arguments>
    Result raise(const std::function<Result(Parameters...)>& event, const Arguments&... arguments);
    /// Counts moves, refusals and new rows: another number after a script tells that it has done one of
    /// these.
    int steps = 0;
    int timesRead = 0;

    // The current cell.
    /// Where the clerk is in the current row; always set as a whole. Reading, sorting and filtering keep it.
    struct Cursor {
        /// The column in which he goes up and down. Where a row has it closed, the editor lies over the next
        /// open one. -1: he hasn't been in these rows yet, and begins in the first open cell; where rows are
        /// picked, beside it.
        int column = -1;
        /// There is one while no cell is chosen: text goes nowhere. Keys lead on from the column, if it is
        /// open, for he has left that cell; else from this place, where he has clicked although nothing can
        /// be typed there. It counts from the corner of the row.
        std::optional<QPointF> place = {};

        /// No cell is chosen any more, but keys lead on from here.
        Cursor withoutCell() const { return {column, place.value_or(QPointF())}; }
    };
    Cursor cursor;
    static constexpr QPointF beforeFirst{-1, 6}; ///< a place beside the row's first cell
    /// The clerk comes to a row and hasn't chosen a cell there.
    void comeIn() { cursor = {view.definition().picksRows ? -1 : cursor.column}; }
    /// Whether it is the blank line of a list whose rows are picked: only this one always has a cell.
    bool isBlankLine(int row) const { return view.definition().picksRows && view.isEntryRow(row); }
    bool hasTyped = false;   ///< a key has typed into the current cell, perhaps what stood there already
    CellPosition announced;  ///< the cell last told by itemfocuschanged
    bool catchingUp = false; ///< catchUp() is on its way
    bool reveal = false;     ///< the next arrange() scrolls to the current cell
    bool passing = false;    ///< the control itself takes the focus for a moment, on its way elsewhere
    void closeEditor();
    bool goTo(CellPosition cell, std::optional<QPointF> place = {});
    void catchUpSoon();
    void catchUp(); ///< arranges, and tells the window where the clerk is now
    void beginCounts();
    void arrange(); ///< layout, scroll bars, and the editor where it belongs
    void dressEditor();
    void placeEditor();
    bool takesKeys() const; ///< whether keys go to the current cell once its window is in front
    void announce();
    CellContent content(CellPosition cell) const;

    // The way to the next cell.
    bool isOpen(int row, const Sheet::Field& field) const;
    bool isOpen(CellPosition cell) const;
    int openColumn(int row) const; ///< -1 = nothing to type in
    CellPosition neighbour(CellPosition from, bool next) const;
    CellPosition beside(CellPosition from, int step) const;
    CellPosition start() const;           ///< the cell that is chosen or was left; {} = none
    QRectF startPlace() const;            ///< of that cell, or of the click that has left none
    QPointF placeInRow() const;           ///< its corner, for Cursor::place
    CellPosition asRead(bool next) const; ///< the next open cell from there as the eye reads; {} at the ends
    CellPosition nearest(int row, double distance) const;

    // Taking what was typed.
    struct Checked {
        CellPosition cell;
        Value value, before;
    };
    std::optional<Checked> checked; ///< the typed value, while itemchanged looks at it
    bool refusing = false;
    bool accept();
    bool refuse();
    void store();
    void typed();
    void picked();

    // Keys and mouse.
    /// The cell where the mouse button went down last: both halves of a double click belong to this cell.
    CellPosition pressed;
    bool clicking = false; ///< press() runs: whatever scrolls now does it under the mouse
    void press(QMouseEvent* event);
    CellPosition named(const QPointF& point) const; ///< the cell that a click on a label chooses; {} = none
    bool takeKey(QKeyEvent* event);
    void enter(QKeyEvent* event);
    bool move(QKeyEvent* event);
    bool goOn(bool next);
    bool goAcross(bool next);
    bool goToRow(int row);
    bool stay();
    bool leaveTyped();
    bool goByLine(int step);
    bool goByPage(int step);
};

template <class Result, class... Parameters, class... Arguments> Result
DataView::Private::raise(const std::function<Result(Parameters...)>& event, const Arguments&... arguments) {
    const auto script = event; // it may be replaced, or its window closed, while it runs
    if constexpr (std::is_void_v<Result>) {
        if (script) runScript([&] { script(arguments...); });
    } else {
        Result result = {};
        if (script) runScript([&] { result = script(arguments...); });
        return result;
    }
}
