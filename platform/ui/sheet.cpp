/*
 * Maps the rows and columns of a laid-out data store onto the viewport of a scroll area, and
 * scrolls and draws by that mapping. Change notices mostly set flags; layout() then brings rows,
 * tracks, frozen columns and the field list up to date. Code that reaches for m_layout directly
 * therefore relies on a call of layout() before it, often through areas() or cellRect(). Viewport
 * sizes and scroll values are divided by scale on their way in, and results are multiplied by it
 * on their way to scroll bars and updates.
 */
#include "platform/ui/sheet.h"

#include "platform/data/cellsizes.h"
#include "platform/data/painter.h"
#include "platform/ui/scrollrange.h"
#include "platform/ui/windowbody.h"

#include <algorithm>
#include <QAbstractScrollArea>
#include <QPainter>
#include <QScrollBar>

/// The room that frozen columns leave for the others in a window of this width.
static double roomBesideFrozen(double width) { return std::max(90., width / 4); }

Sheet::Sheet(QAbstractScrollArea& area, const DataStore& store)
    : m_area(area), m_layout(std::in_place, store, area.font()) {
    reset();
}

// Leaves hand and scale as they are. A column name from freeze() may stay behind too, as
// fitFrozen() doesn't look at it while m_frozen is AsDefined.
void Sheet::reset() {
    highlighted = 0;
    background = sheetColour();
    m_frozen = Frozen::AsDefined;
    m_oldTracks = true;
}

void Sheet::setFont(const QFont& font) {
    const DataStore& store = m_layout->store();
    m_layout.emplace(store, font);
    // The new layout has not been told of any frozen tracks. With the old number kept here,
    // fitFrozen() would find it unchanged and skip setFrozen().
    m_frozenTracks = -1;
    m_oldTracks = true;
}

// The name isn't checked here: fitFrozen() looks it up at the next use of the layout, ignoring
// case, and freezes nothing when it is empty or matches no detail cell.
void Sheet::freeze(const QString& column, bool including) {
    m_frozen = including ? Frozen::Behind : Frozen::Before;
    m_frozenColumn = column;
    m_oldTracks = true;
}

void Sheet::itemChanged(int row) {
    // With either flag set there is nothing to do for a single row, since the next layout() call
    // brings all of them up to date.
    if (!m_oldTracks && !m_oldRows && m_layout->itemChanged(row)) fitScrollBars();
}

const Layout& Sheet::layout() const {
    if (m_oldTracks || m_oldRows) refresh();
    return *m_layout;
}

const std::vector<Sheet::Field>& Sheet::fields() const {
    // Called for its effect: it refills m_fields if the tracks are old. The cell pointers in the
    // list last until the next such refill, so callers should not keep them across a change of
    // definition or font.
    layout();
    return m_fields;
}

void Sheet::refresh() const {
    // Old rows alone take the short way and keep fields and frozen tracks. Old tracks take the
    // long way, which settles the rows as well, so both ways clear m_oldRows.
    if (!std::exchange(m_oldTracks, false)) {
        m_oldRows = false;
        return m_layout->rowsChanged();
    }
    m_oldRows = false;
    m_layout->definitionChanged();
    fitFrozen();
    m_fields.clear();
    for (const Place& place : m_layout->places(BandKind::Detail))
        if (place.column >= 0 && place.cell->look == Look::Field && place.cell->tab > 0 &&
            !place.cell->hidden)
            m_fields.push_back({place.column, place.cell});
    // Fields with the same tab number keep the order in which the layout lists them.
    std::ranges::stable_sort(m_fields, {}, [](const Field& field) { return field.cell->tab; });
}

/// Freezes the tracks up to the column that a script has named, else as many as the definition says; fewer
/// where they would leave too little room for the others.
void Sheet::fitFrozen() const {
    // -1 leaves the number to the definition. For a named column at track 2 with span 1, Before
    // freezes 2 tracks and Behind 3. If several cells show that column, the last one counts.
    int tracks = -1;
    if (m_frozen != Frozen::AsDefined) {
        tracks = 0;
        for (const Place& place : m_layout->places(BandKind::Detail))
            if (!m_frozenColumn.isEmpty() &&
                place.cell->column.compare(m_frozenColumn, Qt::CaseInsensitive) == 0)
                tracks = place.track + (m_frozen == Frozen::Behind ? place.cell->span : 0);
    }
    const auto set = [this](int tracks) {
        if (std::exchange(m_frozenTracks, tracks) != tracks) m_layout->setFrozen(tracks);
    };
    set(tracks);
    // Measured with the wanted number of tracks, before any cut below. fitScrollBars() needs this
    // full width to see whether a wider window could hold more of them.
    m_frozenWidth = m_layout->frozenWidth();
    m_fittedWidth = size().width();
    // A window 800 wide keeps 200 for the other columns, so up to 600 may freeze; one 300 wide
    // keeps 90, which leaves 210. If the wanted columns need more, those that end within the room
    // stay frozen.
    const double room = m_fittedWidth - roomBesideFrozen(m_fittedWidth);
    if (m_frozenWidth <= 0 || m_frozenWidth <= room) return;
    tracks = 0;
    for (const Place& place : m_layout->places(BandKind::Detail))
        if (place.frozen && place.rect.right() <= room)
            tracks = std::max(tracks, place.track + place.cell->span);
    set(tracks);
}

QSizeF Sheet::size() const { return QSizeF(m_area.viewport()->size()) / scale; }

QPointF Sheet::scrolled() const {
    return QPointF(m_area.horizontalScrollBar()->value(), m_area.verticalScrollBar()->value()) / scale;
}

/// Headings and sums stay in view unless they would leave too little of the rows.
Sheet::Areas Sheet::areas() const {
    // layout() has to come before the direct uses of m_layout in this method, as it may rebuild
    // what they read.
    const double height = size().height(), header = layout().strip(BandKind::Header).height,
                 summary = m_layout->strip(BandKind::Summary).height;
    // With a height of 300, a header of 40 and a summary of 30 stay, as 70 is less than 200. The
    // rows then show from 40 down to 270 at most. A header of 150 with a summary of 80 would
    // scroll along with the rows, which get the full 300.
    const bool stay = header + summary < height * 2 / 3;
    Areas areas{.header = stay ? 0 : -scrolled().y(),
                .rows = header - scrolled().y(),
                .summary = header - scrolled().y() + m_layout->height(),
                .top = stay ? header : 0,
                .bottom = height};
    // The summary follows right after the last row while there is space below, and else sticks to
    // the lower edge. With the sizes above, rows of 100 in all put it at 140, rows of 1000 at 270.
    if (stay) areas.bottom = areas.summary = std::min(areas.summary, height - summary);
    return areas;
}

double Sheet::pageHeight() const {
    const Areas areas = this->areas();
    return areas.bottom - areas.top;
}

// Measures from the middle of the row, so that rows of uneven height count by their real size.
// With strips of 20, a row at 100 and a distance of 60 lead to 170, in the strip that begins at
// 160. Beyond either end the outermost strip is taken; a row without a strip comes back unchanged.
int Sheet::rowAwayFrom(int row, double distance) const {
    const int index = layout().stripOfRow(row);
    if (index < 0) return row;
    const Strip& strip = m_layout->strips()[index];
    const double y = std::clamp(strip.y + strip.height / 2 + distance, 0.0, m_layout->height() - 1);
    return m_layout->strips()[m_layout->stripAt(y)].row;
}

void Sheet::fitScrollBars() {
    // The frozen tracks are fitted again if the limit matters at the narrower of the old and new
    // widths. With 300 wanted, going from 800 to 360 does so, as 300 + 90 exceeds 360; going from
    // 800 to 1000 doesn't, as 300 + 200 fits into 800.
    const double width = size().width(), narrower = std::min(width, m_fittedWidth);
    if (m_frozenWidth > 0 && width != m_fittedWidth &&
        m_frozenWidth + roomBesideFrozen(narrower) > narrower) {
        const int before = m_frozenTracks;
        m_oldTracks = true;
        layout();
        if (m_frozenTracks != before) m_area.horizontalScrollBar()->setValue(0); // other columns scroll now
    }
    const double height = layout().strip(BandKind::Header).height + layout().height() +
                          layout().strip(BandKind::Summary).height;
    // One step of the bar down is the height of the first strip, but 60 units at most, so that
    // tall forms don't jump by a whole record.
    const double lineHeight =
        m_layout->strips().empty() ? 20 : std::min(60.0, m_layout->strips().front().height);
    // One unit more than the cells makes room for the frame's last line.
    fitScrollRange(m_area, QSizeF(margin() + m_layout->width() + 1, height + 1) * scale,
                   int(lineHeight * scale));
}

// If a row shows a column more than once, a cell of look Field wins over others, and the last such
// cell over earlier ones; without any, the first cell that isn't hidden is taken. Column -1 stands
// for the row as a whole and must not match places that have no column.
const Place* Sheet::place(const Strip& strip, int column) const {
    if (column < 0) return nullptr;
    const Place* found = nullptr;
    for (const Place& place : m_layout->places(strip))
        if (place.column == column && !place.cell->hidden && (!found || place.cell->look == Look::Field))
            found = &place;
    return found;
}

// With a margin of 24 and 30 scrolled, a place at 100 appears at 94, but a frozen one at 124.
QRectF Sheet::onScreen(const Place& place, double top) const {
    return place.rect.translated(margin() - (place.frozen ? 0 : scrolled().x()), top);
}

// The result may lie outside the viewport or under a heading; callers cut it with freeArea() where
// that matters.
QRectF Sheet::cellRect(CellPosition cell) const {
    const int index = layout().stripOfRow(cell.row);
    if (index < 0) return {};
    const Strip& strip = m_layout->strips()[index];
    const Place* place = this->place(strip, cell.column);
    return place ? onScreen(*place, areas().rows + strip.y) : QRectF();
}

QRectF Sheet::freeArea(CellPosition cell) const {
    const Areas areas = this->areas();
    const int index = layout().stripOfRow(cell.row);
    const Place* place = index < 0 ? nullptr : this->place(m_layout->strips()[index], cell.column);
    // Frozen columns cover just the listed places that scroll, so other cells have the full width
    // behind the margin.
    const double left = place && place->listed && !place->frozen ? m_layout->frozenWidth() : 0;
    return QRectF(QPointF(margin() + left, areas.top), QPointF(size().width(), areas.bottom));
}

const Strip* Sheet::stripAt(const QPointF& point) const {
    const Areas areas = this->areas();
    if (point.y() < areas.top || point.y() >= areas.bottom) return nullptr;
    const int index = m_layout->stripAt(point.y() - areas.rows);
    return index < 0 ? nullptr : &m_layout->strips()[index];
}

const Strip* Sheet::rowAt(const QPointF& point) const {
    const Strip* strip = stripAt(point);
    return strip && strip->band == BandKind::Detail ? strip : nullptr;
}

// A strip under the point settles the answer by its band; the summary isn't among the strips and
// is tested by its own top.
bool Sheet::isTotalAt(const QPointF& point) const {
    if (const Strip* strip = stripAt(point)) return strip->band == BandKind::GroupFooter;
    const double below = point.y() - areas().summary;
    return below >= 0 && below < m_layout->strip(BandKind::Summary).height;
}

bool Sheet::isAt(const Place& place, double top, const QPointF& point) const {
    const bool covered = place.listed && !place.frozen && point.x() < margin() + m_layout->frozenWidth();
    return !place.cell->hidden && !covered && onScreen(place, top).contains(point);
}

// A point on a row but on no cell gives the row with column -1. Where places overlap, the last one
// listed wins.
CellPosition Sheet::cellAt(const QPointF& point) const {
    const Strip* strip = rowAt(point);
    if (!strip) return {};
    const double top = corner(strip->row).y();
    CellPosition cell{.row = strip->row};
    for (const Place& place : m_layout->places(*strip))
        if (place.column >= 0 && isAt(place, top, point)) cell.column = place.column;
    return cell;
}

/// Whatever is neither typed in nor a sum tells what the fields behind it mean. Several such cells are one
/// label. Blank ones part the columns of a form.
std::vector<int> Sheet::fieldsNamedAt(const QPointF& point) const {
    const Strip* strip = rowAt(point);
    if (!strip) return {};
    const auto isLabel = [](const Cell& cell) {
        return cell.look != Look::Field && cell.look != Look::Total;
    };
    const auto isBlank = [](const Cell& cell) {
        return cell.text.isEmpty() && cell.column.isEmpty() && !cell.value;
    };
    const double top = corner(strip->row).y();
    const auto& places = m_layout->places(*strip);
    // The place is taken by value, so widening it for the test leaves the layout as it is.
    const auto label = std::ranges::find_if(places, [&](Place place) {
        if (!isLabel(*place.cell) || isBlank(*place.cell) || place.rect.isEmpty()) return false;
        if (!place.framed) place.rect.adjust(0, -gap, 2 * gap, gap); // the free room around it
        return isAt(place, top, point);
    });
    std::vector<int> fields;
    for (auto place = label; place != places.end(); place++) {
        if (place->rect.isEmpty()) continue;
        // Labels in a row count as one until a field has been found; a further label then ends the
        // search, and a blank one ends it at once. "Name", "first, last", field 3, field 4,
        // "City", field 5 gives 3 and 4 for a point on "Name".
        const bool isNext = isLabel(*place->cell) && (!fields.empty() || isBlank(*place->cell));
        if (isNext || place->rect.top() != label->rect.top()) break;
        if (place->cell->look == Look::Field) fields.push_back(place->column);
    }
    return fields;
}

QPointF Sheet::corner(int row) const {
    const int index = layout().stripOfRow(row);
    return {margin() - scrolled().x(), areas().rows + (index < 0 ? 0 : m_layout->strips()[index].y)};
}

/// Scrolls by so many pixels, and rather by a part of one too much.
static void scrollBy(QScrollBar* bar, double pixels) {
    // setValue() keeps to the range of the bar, so callers may ask for more than is left.
    bar->setValue(bar->value() + int(pixels < 0 ? std::floor(pixels) : std::ceil(pixels)));
}

bool Sheet::isInView(CellPosition cell) const {
    const int index = layout().stripOfRow(cell.row);
    if (index < 0) return false;
    QRectF rect = cellRect(cell);
    // Without a cell to show, the whole width of the row stands in for it.
    if (rect.isEmpty())
        rect = {margin(), corner(cell.row).y(), size().width(), m_layout->strips()[index].height};
    // The visible region also leaves out what a surrounding scroll area cuts off the viewport,
    // which freeArea() doesn't know of.
    const QRectF window = m_area.viewport()->visibleRegion().boundingRect();
    return rect.intersected(freeArea(cell)).intersects({window.topLeft() / scale, window.size() / scale});
}

void Sheet::scrollTo(CellPosition cell) {
    const int index = layout().stripOfRow(cell.row);
    if (index < 0) return;
    const Strip& strip = m_layout->strips()[index];
    const bool hasRoom = strip.height <= freeArea(cell).height();
    // A row too tall for the window can be scrolled to by one of its cells alone. scrollDown()
    // relies on this: without room it works from the cell's rectangle.
    if (!hasRoom && cellRect(cell).isEmpty()) return;
    scrollDown(cell, strip, hasRoom);
    if (const Place* place = this->place(strip, cell.column); place && !place->frozen) scrollAcross(cell);

    // On a small screen a part of the grid itself may be out of view. Without a cell the row has to be in
    // view, whatever part of it.
    QRectF seen = cellRect(cell).intersected(freeArea(cell));
    if (seen.isEmpty()) {
        // A sliver in the middle of what is visible lets the window move up or down to the row
        // without moving sideways.
        const double middle = m_area.viewport()->visibleRegion().boundingRect().center().x() / scale;
        seen = {middle, corner(cell.row).y(), 1, strip.height};
    }
    if (m_area.isAncestorOf(m_area.window()->focusWidget()))
        WindowBody::reveal(*m_area.viewport(), QRectF(seen.topLeft() * scale, seen.size() * scale).toRect());
}

/// The whole row comes into view where there is room for it, else only the cell.
void Sheet::scrollDown(CellPosition cell, const Strip& row, bool hasRoom) {
    const QRectF rect = cellRect(cell), free = freeArea(cell);
    const double top = hasRoom ? areas().rows + row.y : rect.top(),
                 bottom = hasRoom ? top + row.height : rect.bottom();
    // Negative is up, and a hidden top goes before a hidden bottom. With rows showing from 40 to
    // 270, a row from 300 to 320 needs 50; the half window adds (230 - 20) / 2 = 105 for a cell of
    // the same height, 155 in all.
    double down = top < free.top() ? top - free.top() : std::max(0.0, bottom - free.bottom());
    // Scrolling goes half a window further than needed, so that the fields of the next Tabs are in view.
    if (down != 0 && (!hasRoom || m_layout->store().definition().arrowsMove))
        down += std::copysign(std::max(0.0, free.height() - rect.height()) / 2, down);
    scrollBy(m_area.verticalScrollBar(), down * scale);
}

/// A cell wider than the window shows its beginning.
void Sheet::scrollAcross(CellPosition cell) {
    const QRectF rect = cellRect(cell), free = freeArea(cell);
    const double right = rect.right() + 1; // with its frame
    // Taking the smaller distance keeps the left end in view. In a free area from 100 to 500, a
    // cell from 150 to 750 moves by 50 and not by 251, so it begins at 100.
    double across = std::min(rect.left() - free.left(), std::max(0.0, right - free.right()));
    if (across != 0 && !m_layout->store().definition().pagePerRow) // forms keep labels in view
        across += std::copysign(std::max(0.0, free.width() - rect.width()) / 2, across);
    scrollBy(m_area.horizontalScrollBar(), across * scale);
}

void Sheet::scrollBack(CellPosition cell) {
    const QRectF rect = cellRect(cell);
    // Adding what is scrolled tells where the cell would end with the bar at 0. If it ends at 300
    // now with 120 scrolled, that is 420, which fits a window of 500.
    if (!rect.isEmpty() && rect.right() + scrolled().x() <= freeArea(cell).right())
        m_area.horizontalScrollBar()->setValue(0);
}

void Sheet::redraw(CellPosition cell) const {
    const auto pixels = [this](const QRectF& rect) {
        return QRectF(rect.topLeft() * scale, rect.size() * scale).toAlignedRect().adjusted(-2, -2, 2, 2);
    };
    if (const QRectF rect = cellRect(cell); !rect.isEmpty()) m_area.viewport()->update(pixels(rect));
    // The hand may have pointed at another row before, so the margin is redrawn over its full
    // height.
    if (hand) m_area.viewport()->update(pixels(QRectF(0, 0, margin(), size().height())));
}

// Expects a painter that already counts in layout units, like clip. The order matters: headings
// and sums come last and cover what the rows and the frame draw beyond their edges.
void Sheet::paint(QPainter& painter, const QRectF& clip, CellPosition edited, bool takesKeys) const {
    const Areas areas = this->areas();
    const double across = scrolled().x(), width = size().width();
    const BandPainter bands{.layout = *m_layout,
                            .sheet = background,
                            .skipColumn = edited.column,
                            .skipRow = edited.row,
                            .highlighted = highlighted,
                            .right = width};
    // Besides returning the area this sets the clip, which stays in force for what is drawn next;
    // the hand is cut off at the headings that way.
    const auto within = [&](double top, double bottom) {
        const QRectF area = QRectF(0, top, width, bottom - top).intersected(clip);
        painter.setClipRect(area);
        return area;
    };
    const auto band = [&](BandKind kind, double top) {
        const Strip strip = m_layout->strip(kind);
        if (const QRectF area = within(top, top + strip.height); !area.isEmpty())
            bands.paint(painter, strip, {margin(), top}, area, across);
    };

    const QRectF rows = within(areas.top, areas.bottom + 1); // with the last row's lower line
    const auto& strips = m_layout->strips();
    // A stripAt() of -1 starts the loop at the first strip; the test of the lower edge then passes
    // over those above the clip.
    for (size_t i = std::max(0, m_layout->stripAt(rows.top() - areas.rows)); i < strips.size(); i++) {
        const double top = areas.rows + strips[i].y;
        if (top >= rows.bottom()) break;
        if (top + strips[i].height > rows.top())
            bands.paint(painter, strips[i], {margin(), top}, rows, across);
    }
    if (hand) drawHand(painter, areas);
    if (const QRectF cell = cellRect(edited); takesKeys && !cell.isEmpty()) {
        painter.setClipRect(freeArea(edited).intersected(clip).adjusted(-1, 0, 0, 1));
        // Dividing by scale keeps the frame two pixels wide at any zoom.
        painter.setPen(
            QPen(m_area.palette().highlight(), 2 / scale, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin));
        painter.setBrush(m_area.palette().base());
        painter.drawRect(cell.translated(0.5 / scale, 0.5 / scale));
    }
    band(BandKind::Header, areas.header);
    band(BandKind::Summary, areas.summary);
}

/// A hand with its forefinger stretched towards the row.
void Sheet::drawHand(QPainter& painter, const Areas& areas) const {
    const int index = m_layout->stripOfRow(m_layout->store().currentRow());
    if (index < 0) return;
    const Strip& strip = m_layout->strips()[index];
    painter.save();
    // Centres the hand on the row, or on the first 30 units of a taller one: it moves down by 1.5
    // in a row of 20, and by 6.5 in a row of 100. save() and restore() keep this shift from the
    // bands painted afterwards.
    painter.translate(0, areas.rows + strip.y + std::min(strip.height, 30.0) / 2 - 8.5);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(m_area.palette().color(QPalette::WindowText), 0.9));
    painter.setBrush(QColor(0xff, 0xe2, 0xb8));
    // From the lowest finger up, as they overlap by half a unit and the upper one has to lie on
    // top.
    for (int finger = 2; finger >= 0; finger--)
        painter.drawRoundedRect(QRectF(9, 6.5 + finger * 2.5, 6.5 - finger * 0.7, 3), 1.5, 1.5);
    painter.drawRoundedRect(QRectF(9, 3.5, 12, 3.2), 1.6, 1.6);
    painter.drawRoundedRect(QRectF(5, 3.5, 6, 11), 2, 2);
    painter.fillRect(QRectF(2, 4, 3, 10), m_area.palette().highlight());
    painter.restore();
}
