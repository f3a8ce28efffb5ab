/*
 * Paints the content of one cell of a row into a rectangle as a picture, a check box or text. Text
 * passes through three steps: textOf finds the string or decides that nothing is shown, linesOf
 * fits it to the room, and drawText sets pen, font and position. Band, painter and row are held by
 * reference, so they must outlive the object.
 */
#include "platform/data/cellpainter.h"

#include "platform/data/celltext.h"
#include "platform/data/checkbox.h"
#include "platform/data/colours.h"
#include "platform/data/pictures.h"

#include <QPaintEngine>
#include <QPainter>

constexpr double sharpEnough = 300 / 96.; ///< device pixels for a layout unit of a printed picture

void CellPainter::draw(const Place& place, const QRectF& rect, bool onDark) {
    // The look is asked before the column: a picture may stand in a column too, and its text is
    // then the name of the picture.
    if (place.cell->look == Look::Picture)
        drawPicture(rect, cellText(m_store, *place.cell, place.column, m_row).text);
    else if (place.column >= 0 && m_store.definition().columns[place.column].edit == Edit::CheckBox)
        drawCheckBox(m_painter, rect, m_row[place.column].integer() != 0,
                     m_band.screen ? colours::headText : QColor(Qt::black));
    else
        drawText(place, rect, onDark);
}

CellPainter::CellPainter(const BandPainter& band, QPainter& painter, const RowRef& row)
    : m_band(band), m_store(band.layout.store()), m_painter(painter), m_row(row) {
    const auto& blank = m_store.definition().blank;
    // The function is optional and isn't asked for the screen. Its answer belongs to the row, so
    // it is kept for all cells drawn with this object.
    m_blank = !band.screen && blank && blank({m_store, row.number(), 1, m_store.rowCount()});
}

bool CellPainter::isBlank(const Cell& cell) const {
    // Captions stay on empty lines; computed cells are left out, as there is no row to compute
    // them from.
    if (m_band.emptyLines) return cell.value != nullptr;
    // A total without a value is a mere caption and is printed even in a blank table.
    const bool isFigure = cell.look == Look::Field || (cell.look == Look::Total && cell.value);
    return m_blank && isFigure;
}

/// Whether a closed field would show the 0 of a count. It stays empty, as nothing is counted there.
bool CellPainter::isClosedCount(const Place& place) const {
    if (place.column < 0 || place.cell->look != Look::Field || isEntryField(*place.cell, m_row)) return false;
    // Both must be 0: in a column that isn't emptied to 0, a 0 is a real value and is shown.
    return m_store.definition().columns[place.column].emptied == Value(0) && m_row[place.column] == Value(0);
}

QString CellPainter::textOf(const Place& place, bool& isNumber) const {
    if (isBlank(*place.cell) || isClosedCount(place)) return {};
    auto [text, number] = cellText(m_store, *place.cell, place.column, m_row);
    isNumber = number;
    const bool isCaption = place.column < 0 && !place.cell->value;
    // The open "{page" finds both marks in one search. Only captions are looked at, so the same
    // letters in data stay as they are.
    if (m_band.pageCount > 0 && isCaption && text.contains("{page")) {
        text.replace("{pages}", QString::number(m_band.pageCount));
        text.replace("{page}", QString::number(m_band.page));
    }
    return text;
}

QStringList CellPainter::linesOf(const Place& place, const QSizeF& room, bool& isNumber) const {
    const QString text = textOf(place, isNumber);
    const Face& face = *place.face;
    if (text.isEmpty()) return {};
    // A number cut short would read as another number, so signs fill the room instead: 50 wide
    // with a sign of 8 gives 6 of them, and there is at least one.
    if (isNumber && face.width(text) > room.width())
        return {QString(std::max(1, int(room.width() / face.width("#"))), '#')};
    // The 1 makes up for rounding: a room of 44 with lines of 15 still takes 3 lines, not 2.
    const int most = std::max(1, int((room.height() + 1) / face.lineHeight));
    if (most == 1) return {face.shortened(text, room.width())};
    QStringList lines = face.lines(text, room.width());
    if (lines.size() > most) {
        lines.resize(most);
        // The dots are added even if this line has room left, as they tell that lines after it are
        // missing.
        lines.back() = face.shortened(lines.back() + " ...", room.width());
    }
    return lines;
}

QColor CellPainter::colourOf(const Cell& cell) const {
    const QColor own = cell.colour ? cell.colour(m_row) : QColor();
    if (own.isValid()) return own;
    if (!m_band.screen) return Qt::black;
    return cell.look == Look::Head || cell.look == Look::Title ? colours::headText : colours::text;
}

void CellPainter::drawText(const Place& place, const QRectF& rect, bool onDark) {
    const Measure& measure = m_band.layout.measure();
    const QRectF room = rect.adjusted(measure.beside, measure.over, -measure.beside, -measure.over);
    const Face& face = *place.face;
    bool isNumber = false;
    // Has to run before the alignment is chosen, since it also sets isNumber.
    const QStringList lines = linesOf(place, room.size(), isNumber);
    if (lines.isEmpty()) return;

    const QColor colour = onDark ? Qt::white : colourOf(*place.cell);
    if (m_painter.pen().color() != colour) m_painter.setPen(colour);
    if (m_painter.font() != face.font) m_painter.setFont(face.font);
    const Align usual = isNumber ? Align::Right : place.heads ? Align::Centre : Align::Left;
    const Align align = place.cell->align == Align::Auto ? usual : place.cell->align;
    const double height = double(lines.size()) * face.lineHeight;
    // This is the baseline of the first line. With an ascent of 12, a line height of 15 and the
    // centre at 20, a single line gets 12 + 20 - 7.5 = 24.5.
    double y = face.ascent + (place.cell->lines > 1 ? room.top() : room.center().y() - height / 2);
    for (const QString& line : lines) {
        const double free = align == Align::Left ? 0 : room.width() - face.width(line);
        drawLine(face, line, {room.left() + (align == Align::Centre ? free / 2 : free), y});
        y += face.lineHeight;
    }
}

/// A PDF of hundreds of pages has the same captions on each: their letters are placed once.
void CellPainter::drawLine(const Face& face, const QString& line, const QPointF& at) {
    if (m_painter.paintEngine()->type() != QPaintEngine::Pdf) return m_painter.drawText(at, line);
    for (const QGlyphRun& letters : face.letters(line)) m_painter.drawGlyphRun(at, letters);
}

void CellPainter::drawPicture(const QRectF& rect, const QString& name) {
    if (name.isEmpty()) return;
    const QRectF room = rect.adjusted(2, 2, -2, -2);
    // The picture is fetched in device pixels, but no finer than the limit. On paper a cell 100
    // wide leaves 96, which at 3.125 makes 300 pixels even if the printer could show more.
    const double scale = std::min(m_painter.deviceTransform().m11(), m_band.screen ? 4. : sharpEnough);
    const QImage picture = pictureOf(name, (room.size() * scale).toSize());
    if (picture.isNull()) return;
    // Dividing by the same scale turns pixels back into layout units. The picture may be smaller
    // than the room in one direction, so it is centred.
    QRectF target({}, QSizeF(picture.size()) / scale);
    target.moveCenter(room.center());
    // Without this hint Qt may store the picture as a JPEG in a PDF, which blurs fine lines.
    m_painter.setRenderHint(QPainter::LosslessImageRendering);
    m_painter.drawImage(target, picture);
}
