#include "platform/data/cellsizes.h"
#include "platform/data/layout.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"
#include "tests/clerk/desk.h"

#include <array>
#include <QApplication>
#include <QScrollBar>
#include <random>

// What stands beside the cells: labels, and places where nothing can be typed.

static bool isBlank(const Cell& cell) { return cell.column.isEmpty() && cell.text.isEmpty() && !cell.value; }

/// Where a thing in a line stands on the screen, from left to right. The free room around a label is its own.
static std::pair<int, int> sidesOf(const Place& place, const DataView& grid, int row) {
    const int left = grid.viewport()->mapToGlobal(QPoint()).x();
    const bool isLabel = place.cell->look != Look::Field && place.cell->look != Look::Total;
    const int beside = isLabel && !isBlank(*place.cell) && !place.framed ? int(2 * gap) : 0;
    if (place.column >= 0) {
        const QRect seen = grid.cellRect(row, grid.definition().columns[place.column].name);
        return {left + seen.left(), left + seen.right() + beside};
    }
    const int scrolled = place.frozen ? 0 : grid.horizontalScrollBar()->value();
    return {left + int(place.rect.left()) - scrolled, left + int(place.rect.right()) - scrolled + beside};
}

/// The cell that a label at `x` on the line of `beside` means: he reads on to the first that is open. Another
/// label, or a gap, ends that.
static std::optional<Spot> cellMeantAt(int x, const Spot& beside) {
    DataView& grid = *beside.grid;
    if (grid.definition().picksRows) return {}; // names stand for their rows there
    const Layout layout(grid, grid.font());
    const auto& places = layout.places(layout.strips()[layout.stripOfRow(beside.row)]);
    const int own = grid.definition().columnIndex(beside.column);
    const double top = std::ranges::find(places, own, &Place::column)->rect.top();
    bool hasLabel = false, hasCells = false;
    for (const Place& place : places) {
        if (place.rect.isEmpty() || place.rect.top() != top) continue;
        const Cell& cell = *place.cell;
        const bool isCell = cell.look == Look::Field, isSum = cell.look == Look::Total;
        const bool isGap = isBlank(cell);
        if (!hasLabel) {
            const auto [left, right] = sidesOf(place, grid, beside.row);
            if (left > x || x > right) continue;
            if (isCell || isSum || isGap) return {};
            hasLabel = true;
        } else if (isCell) {
            hasCells = true;
            if (isOpen(grid, beside.row, cell)) return Spot{&grid, beside.row, cell.column, {}, true};
        } else if (!isSum && (hasCells || isGap)) {
            return {};
        }
    }
    return {};
}

/// A place on a line with cells, but in no open one.
static std::optional<Thing> anyBeside(const Desk& desk, unsigned random, bool isLabel) {
    std::minstd_rand dice(random);
    const std::vector<Spot> all = desk.cells();
    for (int tries = 0; tries < 20 && !all.empty(); tries++) {
        const Spot& beside = all[dice() % all.size()];     // its row goes from side to side
        if (beside.grid->isEntryRow(beside.row)) continue; // the line for a new entry always has its cell
        const QWidget* sheet = beside.grid->viewport();
        const QPoint place(sheet->mapToGlobal(QPoint()).x() + int(dice() % unsigned(sheet->width())),
                           beside.place.center().y());
        const bool isFree = std::ranges::none_of(all, [&](const Spot& cell) {
            return cell.isOpen && cell.place.adjusted(-3, -3, 3, 3).contains(place);
        });
        if (!isFree || QApplication::widgetAt(place) != sheet) continue;
        const auto meant = cellMeantAt(place.x(), beside);
        const bool isClear = std::ranges::all_of(std::array{-3, 3}, [&](int aside) {
            const auto same = cellMeantAt(place.x() + aside, beside);
            return meant ? same && same->name() == meant->name() : !same;
        });
        if (isClear && meant.has_value() == isLabel)
            return Thing{"the line of " + beside.name(), place, false, meant};
    }
    return {};
}

std::optional<Thing> Desk::label(unsigned random) const { return anyBeside(*this, random, true); }
std::optional<Thing> Desk::nothing(unsigned random) const { return anyBeside(*this, random, false); }

std::optional<QPoint> Desk::below() const {
    const auto cell = current();
    if (!cell) return {};
    const QWidget* sheet = cell->grid->viewport();
    const QPoint corner = sheet->mapToGlobal(sheet->rect().bottomLeft());
    int lowest = 0;
    for (const Spot& other : cells())
        if (other.grid == cell->grid) lowest = std::max(lowest, other.place.bottom());
    const QPoint place(corner.x() + sheet->width() / 3, (lowest + corner.y()) / 2);
    return corner.y() - lowest > 12 && QApplication::widgetAt(place) == sheet ? std::optional(place)
                                                                              : std::nullopt;
}
