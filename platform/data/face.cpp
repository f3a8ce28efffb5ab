/*
 * Measures, breaks and shortens texts in a font and remembers the results. Face::of() hands out
 * one shared object for equal fonts, and its const methods fill hashes that are emptied as a whole
 * when they grow too big. Neither the list of faces nor the hashes have a lock, so calls have to
 * come from one thread.
 */
#include "platform/data/face.h"

#include <deque>
#include <QTextLayout>

// The size is compared before an insertion, so a hash can reach 20'001 entries.
constexpr int remembered = 20'000;

QFont layoutFont(QFont font, double points) {
    // A font set in pixels reports -1 points here; it then skips the next line and keeps its pixel
    // size. Otherwise 9 points become 9 * 96 / 72 = 12 pixels.
    if (points <= 0) points = font.pointSizeF();
    if (points > 0) font.setPixelSize(std::max(1, qRound(points * 96 / 72)));
    font.setHintingPreference(QFont::PreferVerticalHinting); // widths as without any, but sharp lines
    return font;
}

const Face& Face::of(const QFont& font) {
    // The faces are never destroyed: fonts must not outlive the application object.
    static auto* faces = new std::deque<Face*>;
    for (const Face* face : *faces)
        if (face->font == font) return *face;
    faces->push_back(new Face(font, QFontMetricsF(font)));
    return *faces->back();
}

static double averageWidth(const QFontMetricsF& metrics, const QString& sample) {
    return metrics.horizontalAdvance(sample) / double(sample.size());
}

QFont paperFont() {
    QFont font;
    font.setFamilies({"DejaVu Sans", "Lohit Devanagari"});
    font.setPointSizeF(8);
    return font;
}

Face::Face(const QFont& font, const QFontMetricsF& metrics)
    : font(font), ascent(metrics.ascent()), lineHeight(std::ceil(metrics.height())),
      digit(averageWidth(metrics, "0123456789")), letter(averageWidth(metrics, "Primary School Nayagaon")),
      m_metrics(metrics) {}

double Face::width(const QString& text) const {
    if (text.isEmpty()) return 0;
    if (const auto known = m_widths.constFind(text); known != m_widths.cend()) return *known;
    double width = 0;
    for (const QString& line : text.split('\n')) width = std::max(width, m_metrics.horizontalAdvance(line));
    if (m_widths.size() > remembered) m_widths.clear();
    return *m_widths.insert(text, width);
}

static QStringList brokenLines(const QString& text, const QFont& font, double width) {
    // QTextLayout breaks at the line separator, not at '\n'. One character replaces one, so
    // positions in the layout also hold in the text.
    QTextLayout layout(QString(text).replace('\n', QChar::LineSeparator), font);
    QTextOption option;
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    layout.setTextOption(option);
    QStringList lines;
    layout.beginLayout();
    for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
        line.setLineWidth(std::max(width, 1.));
        lines << text.mid(line.textStart(), line.textLength()).trimmed();
    }
    layout.endLayout();
    return lines;
}

QStringList Face::lines(const QString& text, double width) const {
    // Emptied before the search, so that the iterator found below stays valid.
    if (m_lines.size() > remembered) m_lines.clear();
    const auto known = m_lines.constFind({text, width});
    if (known != m_lines.cend()) return *known;
    // The costly layout is made only for texts with line ends or too great a width.
    const bool fits = !text.contains('\n') && this->width(text) <= width;
    return *m_lines.insert({text, width}, fits ? QStringList{text} : brokenLines(text, font, width));
}

QString Face::shortened(const QString& text, double width) const {
    if (text.contains('\n')) return shortened(QString(text).replace('\n', ' '), width);
    return this->width(text) <= width ? text : m_metrics.elidedText(text, Qt::ElideRight, width);
}

// The reference points into the hash, which a call for another line can empty, so use it before
// asking again.
const QList<QGlyphRun>& Face::letters(const QString& line) const {
    if (const auto known = m_letters.constFind(line); known != m_letters.cend()) return *known;
    if (m_letters.size() > remembered) m_letters.clear();
    QTextLayout layout(line, font);
    layout.beginLayout();
    QTextLine whole = layout.createLine();
    whole.setNumColumns(int(line.size()));
    // Moves the line up by its ascent, which puts the base line at y = 0.
    whole.setPosition({0, -whole.ascent()});
    layout.endLayout();
    return *m_letters.insert(line, layout.glyphRuns());
}
