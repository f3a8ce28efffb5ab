/*
 * Finds columns and cells in a definition and fills in what it leaves open. The cell lists are
 * pointers into the definition's own vectors, so complete() can change cells in place through
 * them; they hold only until blocks, lines or cells are added or removed.
 */
#include "platform/data/definition.h"

#include "platform/data/conversion.h"

int Definition::columnIndex(const QString& name) const {
    for (size_t i = 0; i < columns.size(); i++)
        if (columns[i].name.compare(name, Qt::CaseInsensitive) == 0) return int(i);
    return -1;
}

QString Definition::storedName(const Column& column) const {
    // A name given explicitly wins. Otherwise the table's prefix is cut off: in table orders,
    // Orders_code gives code.
    if (!column.stored.isEmpty()) return column.stored;
    const QString prefix = table + u'_';
    return column.name.startsWith(prefix, Qt::CaseInsensitive) ? column.name.mid(prefix.size()) : column.name;
}

std::vector<Cell*> allCells(Band& band) {
    std::vector<Cell*> cells;
    for (Block& block : band)
        for (Line& line : block.lines)
            for (Cell& cell : line) cells.push_back(&cell);
    return cells;
}

std::vector<const Cell*> allCells(const Band& band) {
    // Nothing is written through the cast: the other overload only collects pointers, which become
    // const again here.
    const std::vector<Cell*> cells = allCells(const_cast<Band&>(band));
    return {cells.begin(), cells.end()};
}

std::vector<Cell*> allCells(Definition& definition) {
    // Groups come after the foot; cells of parts aren't included.
    std::vector<Band*> bands{&definition.header, &definition.detail, &definition.summary, &definition.foot};
    for (Group& group : definition.groups) bands.insert(bands.end(), {&group.header, &group.footer});
    std::vector<Cell*> all;
    for (Band* band : bands) std::ranges::copy(allCells(*band), std::back_inserter(all));
    return all;
}

void complete(Definition& definition) {
    for (Definition& part : definition.parts) complete(part);
    for (Column& column : definition.columns) {
        // A value that can't be converted stays as given.
        column.initial = convert(column.initial, column.type).value_or(column.initial);
        column.emptied = convert(column.emptied, column.type).value_or(column.emptied);
        for (Code& code : column.codes) code.value = convert(code.value, column.type).value_or(code.value);
    }
    int last = 0;
    for (Cell* cell : allCells(definition.detail)) {
        if (cell->look != Look::Field || cell->column.isEmpty()) continue;
        // Ten past the highest number so far: open, 25, open become 10, 25, 35. A 0 stays 0.
        if (cell->tab == byPlace) cell->tab = last + 10;
        last = std::max(last, cell->tab);
    }
}
