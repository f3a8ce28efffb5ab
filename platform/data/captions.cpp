/*
 * Derives the words for a cell from the layout around it. captionOf() adds up the spans before the
 * cell to get its tracks, then gathers headings, label and text by comparing tracks; rowLabelsOf()
 * reads the beginning of the cell's line. Both find the cell by its address in the detail band, so
 * a copy of it yields nothing.
 */
#include "platform/data/captions.h"

#include "platform/data/tracks.h"

namespace {

/// The tracks that a cell takes in its block.
struct Range {
    // Both ends belong to the range: a cell of span 2 behind one of span 1 takes 1 to 2.
    int first, last;
};

bool isCaption(const Cell& cell, Look look) {
    return cell.look == look && !cell.hidden && !cell.text.isEmpty();
}

/// The heading over these tracks; not those that stand over a part of them.
void addHeadings(const Line& line, Range below, QStringList& captions) {
    int track = 0;
    for (const Cell& cell : line) {
        // A heading over tracks 1 to 3 counts for a cell in 2 to 3, but not for one in 0 to 1.
        const bool over = track <= below.first && track + cell.span > below.last;
        if (over && isCaption(cell, Look::Head)) captions.append(cell.text);
        track += cell.span;
    }
}

/// Fields side by side share the label of their line. What tells them apart is the nearest text over each.
QString textOver(const Block& block, size_t line, size_t field, Range tracks) {
    const Line& fields = block.lines[line];
    const auto isField = [&](size_t i) { return i < fields.size() && fields[i].look == Look::Field; };
    // For field 0, field - 1 wraps round to a huge index, which isField() turns down by its bounds
    // check.
    if (!isField(field) || !(isField(field - 1) || isField(field + 1))) return {};
    // Goes upwards from the line just above, so the nearest match wins.
    while (line-- > 0) {
        int track = 0;
        for (const Cell& cell : block.lines[line]) {
            if (track == tracks.first && track + cell.span - 1 == tracks.last && isCaption(cell, Look::Label))
                return cell.text;
            track += cell.span;
        }
    }
    return {};
}

} // namespace

QString captionOf(const Definition& definition, const Cell& cell) {
    for (const Block& block : definition.detail) {
        for (size_t l = 0; l < block.lines.size(); l++) {
            const Line& line = block.lines[l];
            const Cell* label = nullptr;
            Range tracks{0, 0};
            size_t i = 0;
            for (; i < line.size() && &line[i] != &cell; i++) {
                tracks.first += line[i].span;
                // A later match replaces an earlier one, which leaves the label nearest to the
                // cell.
                if (isCaption(line[i], Look::Label) || isCaption(line[i], Look::Head)) label = &line[i];
            }
            if (i == line.size()) continue;
            tracks.last = tracks.first + cell.span - 1;

            QStringList captions;
            // Only the first detail block takes headings from the header, and only from the
            // header's last block.
            if (&block == &definition.detail.front() && !definition.header.empty())
                for (const Line& heading : definition.header.back().lines)
                    if (!goesAcross(heading) || line.size() == 1) addHeadings(heading, tracks, captions);
            for (size_t above = 0; above < l; above++)
                if (!goesAcross(block.lines[above])) addHeadings(block.lines[above], tracks, captions);
            // A heading within the line goes before those above it, a plain label after them.
            if (label) captions.insert(label->look == Look::Head ? 0 : captions.size(), label->text);
            if (const QString text = textOver(block, l, i, tracks); !text.isEmpty()) captions << text;
            return captions.join(", ").replace(u'\n', u' ');
        }
    }
    return {};
}

std::vector<const Cell*> rowLabelsOf(const Definition& definition, const Cell& cell) {
    for (const Block& block : definition.detail)
        for (const Line& line : block.lines) {
            // Comparing addresses works only while a line keeps its cells contiguous. The test for
            // an empty line has to come first, as front() needs an element.
            if (line.empty() || &cell < &line.front() || &cell > &line.back()) continue;
            std::vector<const Cell*> labels;
            for (const Cell& first : line) {
                const bool names = !first.column.isEmpty() && first.look == Look::Head;
                if (!names && !(labels.empty() && first.look == Look::Display)) break;
                // A cell that is itself one of the naming cells gets no labels.
                if (&first == &cell) return {};
                if (!first.hidden) labels.push_back(&first);
                if (!names) break;
            }
            return labels;
        }
    return {};
}
