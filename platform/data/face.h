#pragma once

#include <QFont>
#include <QFontMetricsF>
#include <QGlyphRun>
#include <QHash>
#include <QStringList>

/// A font with what texts need in it, in layout units. Remembers its measurements: captions and codes come
/// back with every new layout and every repaint. Faces live as long as the program.
class Face {
public:
    static const Face& of(const QFont& font);

    const QFont font;
    const double ascent, lineHeight;
    const double digit, letter; ///< average widths

    double width(const QString& text) const; ///< of its widest line
    /// The text broken into lines of that width, at its line ends and between words; a word longer than the
    /// line is cut.
    QStringList lines(const QString& text, double width) const;
    /// The text in one line, which ends in "..." where it is too long.
    QString shortened(const QString& text, double width) const;
    /// The letters of one line as a PDF takes them, placed from its base line.
    const QList<QGlyphRun>& letters(const QString& line) const;

private:
    Face(const QFont& font, const QFontMetricsF& metrics);

    const QFontMetricsF m_metrics;
    mutable QHash<QString, double> m_widths;
    mutable QHash<std::pair<QString, double>, QStringList> m_lines;
    mutable QHash<QString, QList<QGlyphRun>> m_letters;
};

/// The font with a size in pixels, and without the hinting that makes widths differ between devices.
QFont layoutFont(QFont font, double points = 0);

/// The font of everything on paper. It makes lines, pages and page numbers the same in every office.
QFont paperFont();
