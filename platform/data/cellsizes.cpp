/*
 * Works out how much width and height cells need, from their font, their column and, for computed
 * cells and lists, the data. The width comes first: it follows from a given number of characters,
 * a computed text, the column or the caption. The height then depends on that width, because a
 * caption breaks within it. Widths and heights include the free room of the measure, which
 * CellPainter takes off again before it draws.
 */
#include "platform/data/cellsizes.h"

#include "platform/data/celltext.h"

constexpr int captionLines = 3; ///< a heading breaks into so many lines before it widens its column
constexpr int labelChars = 44;  ///< a longer label breaks
constexpr int paragraphChars = 80;
constexpr int codeChars = 32; ///< longer texts of a list don't widen their column
constexpr int totalDigits = 4, valueChars = 8, pictureChars = 12;
constexpr int listArrow = 22; ///< beside the text while a list can be opened

static QFont bold(QFont font, double size = 1) {
    font.setBold(true);
    font.setPixelSize(qRound(font.pixelSize() * size));
    return font;
}

// The faces are made from m_font, so it must stay declared before them. Store and definition are
// only referred to and must outlive this object.
CellSizes::CellSizes(const DataStore& store, const QFont& font, const Measure& measure)
    : m_store(store), m_definition(store.definition()), m_font(layoutFont(font)), m_measure(measure),
      m_plain(Face::of(m_font)), m_bold(Face::of(bold(m_font))), m_title(Face::of(bold(m_font, 1.25))) {
    // Counts down, so of two columns with the same name the one that comes first is entered last.
    for (int i = int(m_definition.columns.size()) - 1; i >= 0; i--)
        m_columns.insert({m_definition.columns[i].name}, i);
}

int CellSizes::column(const Cell& cell) const {
    // An unknown name gives -1 just like an empty one, so width treats such a cell as one without
    // a column.
    return cell.column.isEmpty() ? -1 : m_columns.value({cell.column}, -1);
}

const Face& CellSizes::face(const Cell& cell) const {
    const bool isTitle = cell.look == Look::Title, isBold = cell.bold || cell.look == Look::Total;
    // A title takes its own face even if the cell is bold. A cell's own family or size is then
    // applied to this face, so weight is kept.
    const Face& usual = isTitle ? m_title : isBold ? m_bold : m_plain;
    if (cell.font.isEmpty() && cell.points <= 0) return usual;
    QFont font = usual.font;
    if (!cell.font.isEmpty()) font.setFamilies({cell.font});
    return Face::of(cell.points > 0 ? layoutFont(font, cell.points) : font);
}

/// The narrowest width in which a caption needs no more than its lines.
static double captionWidth(const QString& text, const Face& face) {
    const QStringList parts = text.split('\n');
    const double most = face.width(text);
    // `least` becomes the widest single word, below which a word would break; `all` is the width
    // of all parts in one row.
    double least = 0, all = 0;
    for (const QString& part : parts) {
        all += face.width(part);
        for (const QString& word : part.split(' ')) least = std::max(least, face.width(word));
    }
    // A caption with more line breaks of its own than the limit keeps them: five parts may take
    // five lines.
    const int lines = std::max(captionLines, int(parts.size()));
    least += 1; // else a word that just fits would be broken
    // Starts at the width an even spread would need and grows by a letter until the text fits: 240
    // in 3 lines starts at 80, or at the widest word if that is more.
    for (double width = std::max(least, all / lines); width < most; width += face.letter)
        if (face.lines(text, width).size() <= lines) return width;
    return std::max(most, least);
}

double CellSizes::columnWidth(const Column& column, const Face& face, Look look) const {
    if (column.edit == Edit::CheckBox) return face.lineHeight;
    if (column.type == Type::Date) return face.width("00/00/0000");
    if (column.hasList()) {
        const double most = (look == Look::Head ? paragraphChars : codeChars) * face.letter;
        double widest = column.width * face.digit;
        // Once the limit is reached no more texts are measured. A field whose longest text has 50
        // average letters gets the width of 32, and the arrow comes on top.
        for (const Code& code : m_store.choices(column.name))
            if (widest < most) widest = std::max(widest, face.width(code.text));
        return std::min(widest, most) + (look == Look::Field ? listArrow : 0);
    }
    // Short texts are codes: capitals and digits.
    if (column.type == Type::Text) return column.width * (column.width < 12 ? face.digit : face.letter);
    // With a width of 9, 2 decimals and a mask with commas there are 2 separators and 3 places for
    // point and decimals, so room for 14 digits.
    const int separators = column.mask.contains(',') ? (column.width - 1) / 3 : 0;
    const int decimals = column.decimals > 0 ? column.decimals + 1 : 0;
    return (column.width + decimals + separators) * face.digit;
}

/// The width of a text or value. A sum is measured over all rows, as it stands in a heading or summary.
double CellSizes::textWidth(const Cell& cell, const Face& face, int mostChars) const {
    const QString text = cellText(m_store, cell, -1, {m_store, 1, 1, m_store.rowCount()}).text;
    return std::min(face.width(text), mostChars * face.letter);
}

double CellSizes::widthAcross(const Cell& cell) const {
    if (cell.look == Look::Picture) return width(cell, false);
    return std::ceil(textWidth(cell, face(cell), paragraphChars)) + 2 * m_measure.beside;
}

double CellSizes::width(const Cell& cell, bool heads) const {
    if (cell.hidden) return 0;
    const Face& face = this->face(cell);
    // A given number of characters settles the width of a column or caption, but is only the least
    // width of a computed cell, which grows with its text.
    double width = cell.chars * std::max(face.digit, face.letter);
    if (cell.value) {
        if (cell.chars == 0)
            width = cell.look == Look::Total ? totalDigits * face.digit : valueChars * face.letter;
        width = std::max(width, textWidth(cell, face, labelChars));
    } else if (cell.chars == 0) {
        const int index = column(cell);
        width = index >= 0                   ? columnWidth(m_definition.columns[index], face, cell.look)
                : cell.look == Look::Picture ? pictureChars * face.letter
                : heads                      ? captionWidth(cell.text, face)
                                             : textWidth(cell, face, labelChars);
    }
    return std::ceil(width) + 2 * m_measure.beside;
}

bool CellSizes::isWhole(const Cell& cell) const {
    if (cell.wrap) return true;
    // Where the measure asks for whole texts, free text columns break too; lists, numbers and
    // dates don't.
    const int index = m_measure.whole ? column(cell) : -1;
    return index >= 0 && m_definition.columns[index].type == Type::Text &&
           !m_definition.columns[index].hasList();
}

double CellSizes::height(const Cell& cell, double width) const {
    const Face& face = this->face(cell);
    const bool isText = cell.column.isEmpty() && !cell.value && cell.look != Look::Picture;
    // Takes off the same margins as drawText does, so the lines counted here are those that are
    // drawn.
    const int lines = isText ? int(face.lines(cell.text, width - 2 * m_measure.beside).size()) : 1;
    const double text = m_measure.height(face, std::max(lines, cell.lines));
    // These are the cells that CellPainter::isBlank leaves empty in a blank table, so they keep at
    // least the height of a box.
    const bool isWritten = cell.look == Look::Field || (cell.look == Look::Total && cell.value);
    return isWritten ? std::max(text, m_measure.box) : text;
}
