/*
 * Turns captions into the header, detail and summary bands of a definition and writes its query.
 * fieldOf() makes the cells, headingLines() the headings; makeMatrix() goes through makeList() and
 * then addTotals(). Columns, keys, table and title are read at the moment of the call, so they
 * have to be set before. Sums remember columns by position, so the columns must keep their order
 * afterwards.
 */
#include "platform/data/shapes.h"

#include "platform/data/row.h"

namespace {

QString headingName(const Caption& caption) {
    return caption.name.isEmpty() && !caption.column.isEmpty() ? caption.column + "_t" : caption.name;
}

/// Stands in a heading for a | that somebody has typed: a plain | parts the levels.
constexpr QChar plainBar = u'\uE000';

// Splits first and puts the typed bars back afterwards. In the other order a text from asLevel()
// would fall into several levels.
QStringList levels(const Caption& caption) {
    QStringList levels = caption.text.split(u'|');
    return levels.replaceInStrings(plainBar, QStringLiteral("|"));
}

/// Heading lines with equal neighbours of the upper levels under one cell. A caption with fewer levels stands
/// in the lowest lines.
std::vector<Line> headingLines(const std::vector<Caption>& captions) {
    qsizetype depth = 1;
    for (const Caption& caption : captions) depth = std::max(depth, levels(caption).size());

    std::vector<Line> lines(depth);
    QStringList before;
    for (const Caption& caption : captions) {
        // Beside "Class I|Boys" the caption "Name" has one level too few: it becomes an empty
        // upper cell with "Name" below.
        QStringList path = levels(caption);
        while (path.size() < depth) path.prepend({});
        for (qsizetype level = 0; level < depth; level++) {
            const bool lowest = level == depth - 1;
            // A cell joins its left neighbour only if the whole path down to this level is equal:
            // the X of "A|X|1" and of "B|X|2" stay two cells. Empty upper cells and the lowest
            // level never join. For the first caption `before` is empty, so nothing matches and
            // back() is reached only where a cell exists.
            if (!lowest && !path[level].isEmpty() &&
                path.first(level + 1) == before.first(std::min(level + 1, before.size()))) {
                lines[level].back().span++;
                continue;
            }
            lines[level].push_back(
                {.name = lowest ? headingName(caption) : QString(), .text = path[level], .look = Look::Head});
        }
        before = path;
    }
    return lines;
}

Cell fieldOf(const Definition& definition, const Caption& caption) {
    // A value takes precedence over a column, and its cell can't be typed into.
    if (caption.value) return {.value = caption.value, .look = Look::Display, .chars = caption.chars};
    const int column = definition.columnIndex(caption.column);
    // An unknown column has a negative index, so that test must stay in front of the lookup.
    const bool typed = column >= 0 && definition.columns[column].written && !definition.table.isEmpty();
    return {.column = caption.column, .look = typed ? Look::Field : Look::Display, .chars = caption.chars};
}

// Picks the cells that addTotals() sums. A computed cell counts only with the look Total. A column
// is judged by its definition and not by its look: a number typed into a plain field, neither
// chosen from a list nor part of the key.
bool isCount(const Definition& definition, const Cell& cell) {
    const int index = definition.columnIndex(cell.column);
    if (index < 0) return cell.value && cell.look == Look::Total;
    const Column& column = definition.columns[index];
    return column.type == Type::Number && !column.hasList() && column.edit == Edit::Field &&
           !definition.keys.contains(column.name, Qt::CaseInsensitive);
}

/// Sums across: one for each last heading ("Total|Boys", "Total|Girls"), or one of all where the headings
/// have no levels. Each with the places of what it sums up.
std::vector<std::pair<QString, std::vector<int>>> sumsAcross(const QStringList& headings,
                                                             const QString& total) {
    std::vector<std::pair<QString, std::vector<int>>> sums;
    for (int i = 0; i < headings.size(); i++) {
        const qsizetype level = headings[i].lastIndexOf(u'|');
        // The bar stays in front of the last level, so the sum gets a heading with two levels.
        // "I|Boys", "I|Girls", "II|Boys", "II|Girls" give "Total|Boys" with places 0 and 2, and
        // "Total|Girls" with 1 and 3.
        const QString heading = level < 0 ? total : total + headings[i].mid(level);
        // A plain search keeps the sums in the order in which their headings first appear.
        auto found = sums.begin();
        while (found != sums.end() && found->first != heading) found++;
        if (found == sums.end()) found = sums.insert(found, {heading, {}});
        found->second.push_back(i);
    }
    return sums;
}

} // namespace

QString asLevel(QString text) { return text.replace(u'|', plainBar); }

void makeList(Definition& definition, const std::vector<Caption>& captions) {
    std::vector<Caption> shown;
    Line row;
    for (const Caption& caption : captions) {
        // Left out of headings and row alike, so that both keep the same number of tracks.
        if (caption.text.isEmpty()) continue;
        shown.push_back(caption);
        row.push_back(fieldOf(definition, caption));
    }
    // The headings are added to the header, but the rows replace any earlier detail.
    definition.header.push_back({.lines = headingLines(shown)});
    definition.detail = {{.lines = {std::move(row)}}};
}

void makeForm(Definition& definition, const std::vector<Caption>& captions, int across) {
    Block block{.frame = false};
    // Starts as a full line, so the first pair opens one. With two across, the second pair finds 1
    // and stays, the third finds 2 and opens the next line.
    int inLine = across;
    for (const Caption& caption : captions) {
        if (caption.column.isEmpty() && !caption.value) {
            block.lines.push_back({{.name = caption.name, .text = caption.text, .look = Look::Head}});
            // Counts the heading's line as full; otherwise the next pair would be put behind the
            // heading.
            inLine = across;
            continue;
        }
        if (inLine++ == across) {
            block.lines.emplace_back();
            inLine = 1;
        }
        block.lines.back().push_back({.name = headingName(caption), .text = caption.text});
        block.lines.back().push_back(fieldOf(definition, caption));
    }
    definition.detail.push_back(std::move(block));
    definition.pagePerRow = true;
}

void makeMatrix(Definition& definition, const Matrix& matrix) {
    std::vector<Caption> captions = matrix.left;
    QStringList headings;
    for (const Caption& count : matrix.counts) {
        captions.push_back(count);
        headings.append(count.text);
    }
    if (matrix.across) {
        for (const auto& [heading, places] : sumsAcross(headings, matrix.total)) {
            QStringList summed;
            // The places come from `headings`, which was filled in step with `matrix.counts`, so
            // they fit both.
            for (const int place : places) summed.append(matrix.counts[place].column);
            captions.push_back({.column = {}, .text = heading, .value = sumOf(definition, summed)});
        }
    }
    makeList(definition, captions);

    // This has to happen before addTotals(), which passes over computed cells until their look is
    // Total. Cells are told apart by position, so the left captions need a text: makeList() drops
    // those without one.
    Line& row = definition.detail.front().lines.front();
    for (size_t i = 0; i < row.size(); i++) {
        if (i < matrix.left.size())
            row[i].look = Look::Display;
        else if (row[i].value)
            row[i].look = Look::Total;
    }
    if (matrix.down) addTotals(definition, definition.summary, matrix.total, matrix.summed);
}

// The cell still takes up its span, which keeps the cells after it under their own headings.
Cell closedCell(int span) {
    return {.look = Look::Total, .span = span, .visible = [](const RowRef&) { return false; }};
}

void addCounts(Definition& definition, const QStringList& headings, const std::vector<CountLine>& lines,
               const QString& total) {
    // Without a text for the totals this stays empty, and so no sum is added to any line.
    const auto across =
        total.isEmpty() ? std::vector<std::pair<QString, std::vector<int>>>() : sumsAcross(headings, total);
    // The first caption is empty: it stands over the labels.
    std::vector<Caption> captions(1);
    for (const QString& heading : headings) captions.push_back({.column = {}, .text = heading});
    for (const auto& [heading, places] : across) captions.push_back({.column = {}, .text = heading});

    // Headings over the first block stay in view and come again on the next page.
    Block block;
    std::vector<Line> heads = headingLines(captions);
    if (definition.detail.empty())
        definition.header.push_back({.lines = std::move(heads)});
    else
        block.lines = std::move(heads);

    const auto sum = [&](const QStringList& columns) {
        return Cell{.value = sumOf(definition, columns), .look = Look::Total};
    };
    // The number of names under a heading chooses the cell: one name makes a field, one empty name
    // a closed cell, and several names a sum, as in the last line.
    const auto add = [&](const QString& label, const QList<QStringList>& columns) {
        Line line{{.text = label, .look = Look::Head, .align = Align::Left}};
        for (const QStringList& under : columns)
            if (under.size() != 1)
                line.push_back(sum(under));
            else if (under[0].isEmpty())
                line.push_back(closedCell());
            else
                line.push_back(fieldOf(definition, {.column = under[0], .text = {}}));
        // Joins the names of all places under one sum. With headings "Boys" and "Girls" and the
        // lines A, B and C, D, the first line gets A + B, and the last one A + C + B + D.
        for (const auto& [heading, places] : across) {
            QStringList summed;
            for (const int place : places) summed += columns[place];
            line.push_back(sum(summed));
        }
        block.lines.push_back(std::move(line));
    };
    QList<QStringList> down(headings.size());
    for (const CountLine& line : lines) {
        QList<QStringList> columns;
        for (qsizetype i = 0; i < headings.size(); i++) {
            // value() gives an empty text beyond the end of the list, so a line with too few
            // columns ends in closed cells.
            columns.append({line.columns.value(i)});
            if (line.summed) down[i].append(line.columns.value(i));
        }
        add(line.label, columns);
    }
    // All entries of `down` grow together, so the first tells the length of each. A single summed
    // line gets no total: add() would take its one name for a field and show the same column
    // twice.
    if (!down.isEmpty() && down[0].size() > 1 && !total.isEmpty()) {
        add(total, down);
        block.lines.back().front().look = Look::Total;
    }
    definition.detail.push_back(std::move(block));
}

void addTotals(Definition& definition, Band& below, const QString& label,
               const std::function<bool(const RowRef&)>& summed) {
    Line totals;
    // The last line of the last detail block is the pattern, so the rows must have been made
    // before. Each sum keeps the span of its cell and thereby stands right below it.
    for (const Cell& cell : definition.detail.back().lines.back()) {
        // For number, school, C5_B and remark, the label spans the first two cells, the sum
        // follows, and the remark gets an empty cell of its own. After the first sum nothing is
        // merged any more.
        if (!isCount(definition, cell)) {
            // The label goes over what names the rows.
            if (totals.size() == 1 && !totals[0].value)
                totals[0].span += cell.span;
            else
                totals.push_back(
                    {.text = totals.empty() ? label : QString(), .look = Look::Total, .span = cell.span});
            continue;
        }
        const int column = definition.columnIndex(cell.column);
        // A computed cell has no column to read, so its own function is called again for each row.
        const auto value = cell.value ? cell.value : [column](const RowRef& row) { return row[column]; };
        // The function holds copies of `value` and `summed`, because it is called long after this
        // loop and the caller's arguments are gone.
        totals.push_back({.name = cell.column.isEmpty() ? QString() : cell.column + "_total",
                          .value = [=](const RowRef& row) -> Value {
                              return row.sum([&](const RowRef& each) {
                                  // A row that isn't taken in gives an empty value in place of its
                                  // number.
                                  return !summed || summed(each) ? value(each) : Value();
                              });
                          },
                          .look = Look::Total,
                          .span = cell.span,
                          .mask = cell.mask});
    }
    below.push_back({.lines = {std::move(totals)}});
}

void addFoot(Definition& definition) {
    // The title is copied now; a later change of the definition's title doesn't reach the foot.
    const Cell title{.name = "title", .text = definition.title};
    definition.foot.push_back(
        {.lines = {{title, {.text = "Page {page} of {pages}", .align = Align::Right}}}, .frame = false});
}

// Names are looked up once, here, and unknown ones are left out; with none left the sum is 0. The
// result keeps only positions and no reference to the definition, which may therefore be moved or
// copied.
std::function<Value(const RowRef&)> sumOf(const Definition& definition, const QStringList& columns) {
    std::vector<int> places;
    for (const QString& name : columns)
        if (const int place = definition.columnIndex(name); place >= 0) places.push_back(place);
    return [places](const RowRef& row) -> Value {
        double sum = 0;
        for (const int place : places) sum += row[place].number();
        return sum;
    };
}

void selectFrom(Definition& definition, const QString& rest) {
    QStringList columns;
    for (const Column& column : definition.columns) {
        // Written columns and keys belong to the definition's own table. Its name goes in front,
        // so that a joined table with a column of the same name doesn't make the query ambiguous.
        // Other columns may be expressions and are taken as they stand.
        const bool own = column.written || definition.keys.contains(column.name, Qt::CaseInsensitive);
        if (own)
            columns.append(definition.table + u'.' + definition.storedName(column));
        else
            columns.append(column.stored.isEmpty() ? column.name : column.stored);
    }
    definition.query = "select " + columns.join(", ") + " from " + definition.table + u' ' + rest;
}

bool onNewRows(const RowRef& row) { return !row.isStored(); }

Cell* findCell(Definition& definition, const QString& name) {
    for (Cell* cell : allCells(definition)) {
        // A cell with a name is found by that name only, no longer by its column. The first match
        // wins. The pointer leads into the definition's bands, so adding blocks or lines later may
        // leave it dangling.
        const QString& own = cell->name.isEmpty() ? cell->column : cell->name;
        if (own.compare(name, Qt::CaseInsensitive) == 0) return cell;
    }
    return nullptr;
}
