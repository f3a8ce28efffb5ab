/*
 * Joins the rows of a DataStore to what the clerk sees: calls and store notifications change the
 * sheet, the cursor or the preview, and then the picture catches up. Most store notifications only
 * ask for this through catchUpSoon(), which queues one catchUp() for several changes. Calls whose
 * result must show at once, such as setCurrentRow(), run catchUp() themselves, and questions about
 * places and cells run arrange() first so that a queued change already counts. Moves of the
 * current cell first accept() the typed text and stop when it is refused.
 */
#include "platform/ui/dataview_p.h"

#include "platform/ui/cellaccess.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/windowsystem.h"

#include <QPainter>
#include <QPaintEvent>
#include <QScrollBar>

DataView::DataView(QWidget* parent) : QAbstractScrollArea(parent), d(std::make_unique<Private>(*this)) {
    exposeCells();
    // A click takes the focus in press(), which first has to see who had it.
    setFocusPolicy(Qt::TabFocus);
    setAttribute(Qt::WA_InputMethodEnabled); // as its cells do
    viewport()->setAutoFillBackground(false);
}

// Stands here, not in the header, because unique_ptr can delete a Private only where that type is
// complete.
DataView::~DataView() = default;

DataView* DataView::around(QWidget* widget) {
    while (widget && !qobject_cast<DataView*>(widget)) widget = widget->parentWidget();
    return static_cast<DataView*>(widget);
}

// The callbacks hold `this`, so a Private has to stay at its address; the unique_ptr `d` keeps it
// there.
DataView::Private::Private(DataView& view)
    : view(view), sheet(view, view), preview(view, view),
      editor(
          view.viewport(), &view, [this] { typed(); }, [this] { picked(); }),
      guard(new LeaveGuard(&view, [this] { return accept(); })) {}

// What the store tells.

void DataView::dropText() {
    // When an itemchanged script reads other rows, accept() goes on to store() afterwards. With
    // `checked` empty, store() returns without writing the old text into a new row.
    d->checked.reset();
    // Without this, announce() would stay silent when the same row and column come up again with
    // other contents.
    d->announced = {};
    d->closeEditor();
    // Tells a goTo() or accept() that is waiting for a script that its cell is out of date.
    d->steps++;
    // The row that takes its place may be another one.
    if (definition().picksRows && d->cursor.column >= 0) d->cursor = d->cursor.withoutCell();
}

void DataView::definitionAssigned() {
    d->sheet.reset();
    d->preview.on = !definition().parts.empty();
    d->criteria = {.order = definition().sort, .conditions = {}};
    d->cursor = {};
    d->announced = {};
    horizontalScrollBar()->setValue(0);
    setZoom(100);
    definitionChanged();
}

void DataView::definitionChanged() {
    d->sheet.definitionChanged();
    d->catchUpSoon();
}

void DataView::rowsChanged() {
    d->sheet.rowsChanged();
    d->catchUpSoon();
}

void DataView::itemChanged(int row, int column) {
    d->sheet.itemChanged(row);
    // The store counts columns from 1, CellPosition from 0, while rows count from 1 in both: item
    // 3 of row 5 is {5, 2}.
    const CellPosition cell{row, column - 1};
    if (d->editor.cell() == cell) d->editor.valueChanged(d->content(cell));
    d->preview.contentChanged();
    viewport()->update();
}

void DataView::currentRowChanged(int row) {
    d->steps++;
    d->reveal = true;
    d->catchUpSoon();
    // The queued catchUp() hasn't run yet, so rowfocuschanged comes before the itemfocuschanged
    // that belongs to the new row.
    d->raise(on.rowfocuschanged, row);
}

/// The cell of a row that belongs to somebody else isn't chosen: the clerk may be typing.
void DataView::currentRowLost(bool isReplaced) {
    d->cursor = isReplaced ? d->cursor.withoutCell() : Private::Cursor();
}

void DataView::retrieved(int rows) {
    d->timesRead++;
    d->pressed = {}; // the second half of a double click on the former rows chooses nothing
    d->raise(on.retrieveend, rows);
    if (!d->preview.on) return;
    d->arrange(); // a print run shows each page while its script goes on
    paintNow(viewport());
}

void DataView::updated(int inserted, int updated, int deleted) {
    d->raise(on.updateend, inserted, updated, deleted);
    d->catchUpSoon(); // colours and open cells may depend on whether a row is new
}

bool DataView::databaseError(const Transaction& transaction, const UpdateFault& fault) {
    if (d->raise(on.dberror, transaction, fault) == 1) return false;
    QString place;
    if (fault.row > 0) place = QStringLiteral("Row %1").arg(fault.row);
    // A fault in row 3 of a column captioned Name gives the heading "Row 3, Name"; without a row
    // it is "Name" alone.
    if (!fault.column.isEmpty()) place += (place.isEmpty() ? "" : ", ") + caption(fault.column);
    messageBox("Database error", place.isEmpty() ? fault.text : place + ":\r" + fault.text);
    return true;
}

// Calls.

bool DataView::acceptText() { return d->accept(); }
QString DataView::typedText() const { return d->editor.text(); }

bool DataView::setCurrentRow(int row) {
    // Comes before the row is checked, since an itemchanged script run by accept() may change the
    // number of rows.
    if (!d->accept()) return false;
    if (row < 1 || rowCount() == 0) return false;
    // A number behind the end counts as the last row here: with 5 rows and row 5 current, asking
    // for 9 is no move, and the cursor keeps its cell.
    if (std::min(row, rowCount()) != currentRow()) d->comeIn();
    DataStore::setCurrentRow(row);
    d->reveal = true;
    d->catchUp();
    return true;
}

int DataView::timesRead() const { return d->timesRead; }

QString DataView::meaningAt(const QPoint& place) const {
    d->arrange();
    const CellPosition cell = d->sheet.cellAt(QPointF(place) / d->sheet.scale);
    const int row = cell.row ? cell.row : rowCount(); // the blank line is the last one
    if (!row || d->isBlankLine(row)) return {};
    const bool isForm = definition().arrowsMove || definition().pagePerRow;
    return isForm && cell.column >= 0 ? caption(definition().columns[cell.column].name, cell.row)
                                      : QString::number(d->timesRead);
}

void DataView::chooseNoCell() {
    // Has to be set before setFocus(), whose focusInEvent() arranges the control at once and would
    // otherwise open a cell. As that focus doesn't come by Tab, comeIn() isn't called and the
    // place survives.
    d->cursor = {-1, Private::beforeFirst}; // Tab goes there
    setFocus();
    d->catchUp();
}

void DataView::leaveCell() {
    if (d->preview.on || !d->accept()) return; // from the preview the clerk comes back to his cell
    d->arrange();
    const QPointF place = d->placeInRow();
    // The editor's column goes before the cursor's: where column 2 is closed in this row, the
    // editor may lie over column 4, and that is the cell being left.
    d->cursor = {d->editor.isOpen() ? d->editor.cell().column : d->cursor.column, place};
    setFocus();
    d->catchUp();
}

QRect DataView::cellRect(int row, const QString& column) const {
    d->arrange();
    const CellPosition cell{row, definition().columnIndex(column)};
    const QRectF seen = d->sheet.cellRect(cell).intersected(d->sheet.freeArea(cell));
    // Rounds outwards to whole pixels, so an edge from 10.4 to 20.2 becomes 10 to 21;
    // placeEditor() rounds inwards instead.
    return QRectF(seen.topLeft() * d->sheet.scale, seen.size() * d->sheet.scale).toAlignedRect();
}

int DataView::currentColumnNumber() const {
    d->arrange();
    // Asks the editor, not the cursor: after leaveCell() the cursor still has a column, but no
    // cell is current and the result is 0.
    return d->editor.isOpen() ? d->editor.cell().column + 1 : 0;
}

QString DataView::currentColumn() const {
    const int number = currentColumnNumber();
    return number ? definition().columns[number - 1].name : QString();
}

bool DataView::setCurrentColumn(const QString& column) {
    return setCurrentColumn(definition().columnIndex(column) + 1);
}

bool DataView::setCurrentColumn(int number) {
    const int row = currentRow(), column = number - 1;
    const auto& fields = d->sheet.fields();
    const auto field = std::ranges::find(fields, column, &Sheet::Field::column);
    if (row == 0 || field == fields.end() || !d->isOpen(row, *field)) return false;
    // Refused text keeps its cell, so the focus isn't moved either.
    if (!d->goTo({row, column})) return false;
    setFocus();
    return true;
}

void DataView::setHighlight(int row) {
    if (std::exchange(d->sheet.highlighted, row) != row) viewport()->update();
}

void DataView::setRowPointer(bool hand) {
    d->sheet.hand = hand;
    d->catchUpSoon();
}

void DataView::setReadOnly(bool readOnly) {
    if (std::exchange(d->readOnly, readOnly) == readOnly) return;
    d->catchUpSoon();
}

void DataView::setBackground(const QColor& colour) {
    d->sheet.background = colour;
    viewport()->update();
}

void DataView::setTitle(const QString& text) {
    if (!d->title) {
        d->title = new TitleBar(*this);
        auto* beside = new QWidget; // continues the bar over the scroll bar
        beside->setAutoFillBackground(true);
        beside->setBackgroundRole(d->title->backgroundRole());
        beside->setFixedHeight(d->title->sizeHint().height());
        addScrollBarWidget(beside, Qt::AlignTop);
        setViewportMargins(0, d->title->sizeHint().height(), 0, 0);
        d->title->show();
        d->placeTitle();
    }
    d->title->setText(text);
}

QString DataView::title() const { return d->title ? d->title->text() : QString(); }

void DataView::Private::placeTitle() {
    if (!title) return;
    const QRect rows = view.viewport()->geometry();
    const int height = title->sizeHint().height();
    // The bar lies in the margin that setTitle() has reserved over the viewport: with a height of
    // 24 and rows from y = 25, it starts at 1.
    title->setGeometry(rows.x(), rows.y() - height, rows.width(), height);
}

void DataView::freeze(const QString& column, bool including) {
    d->sheet.freeze(column, including);
    d->catchUpSoon();
}

// Events of the control as a whole.

void DataView::paintEvent(QPaintEvent* event) {
    QPainter painter(viewport());
    if (d->preview.on) return d->preview.paint(painter);
    // Filled before painter.scale(), because the event's rectangle is in pixels. The sheet gets it
    // divided by the scale: at scale 2, 200 exposed pixels are 100 units.
    painter.fillRect(event->rect(), d->sheet.background);
    const double scale = d->sheet.scale;
    painter.scale(scale, scale);
    d->sheet.paint(painter,
                   QRectF(QPointF(event->rect().topLeft()) / scale, QSizeF(event->rect().size()) / scale),
                   d->editor.cell(), d->takesKeys());
}

bool DataView::event(QEvent* event) {
    // The scroll ranges have to be right before Qt decides which scroll bars it shows.
    if (event->type() == QEvent::Resize || event->type() == QEvent::Show) d->arrange();
    return QAbstractScrollArea::event(event);
}

void DataView::resizeEvent(QResizeEvent*) {
    d->placeTitle();
    const bool hasKeys = isAncestorOf(window()->focusWidget()); // hasFocus() is false while a window opens
    // `|=` keeps a scroll that was already asked for; a control without the focus doesn't jump to
    // its current cell when resized.
    d->reveal |= hasKeys;
    d->arrange();
    if (hasKeys) d->sheet.scrollBack(d->editor.cell());
}

void DataView::changeEvent(QEvent* event) {
    QAbstractScrollArea::changeEvent(event);
    // Private's constructor already works with the view while `d` is still null, so an event
    // arriving then has nothing to update.
    if (!d) return;
    if (event->type() == QEvent::FontChange) d->sheet.setFont(font());
    if (event->type() == QEvent::FontChange || event->type() == QEvent::EnabledChange) d->catchUpSoon();
}

void DataView::scrollContentsBy(int, int) {
    // Scrolling changes no layout, so moving the editor along is enough; the preview has none
    // open.
    if (!d->preview.on) d->placeEditor();
    viewport()->update();
}
