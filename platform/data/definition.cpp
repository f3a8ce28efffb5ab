#include "platform/data/definition.h"

#include "platform/data/conversion.h"

int Definition::columnIndex(const QString& name) const {
    for (size_t i = 0; i < columns.size(); i++)
        if (columns[i].name.compare(name, Qt::CaseInsensitive) == 0) return int(i);
    return -1;
}

QString Definition::storedName(const Column& column) const {
    if (!column.stored.isEmpty()) return column.stored;
    const QString prefix = table + u'_';
    return column.name.startsWith(prefix, Qt::CaseInsensitive) ? column.name.mid(prefix.size()) : column.name;
}

void complete(Definition& definition) {
    for (Definition& part : definition.parts) complete(part);
    for (Column& column : definition.columns) {
        column.initial = convert(column.initial, column.type).value_or(column.initial);
        column.emptied = convert(column.emptied, column.type).value_or(column.emptied);
        for (Code& code : column.codes) code.value = convert(code.value, column.type).value_or(code.value);
    }
    int last = 0;
    for (Block& block : definition.detail) {
        for (Line& line : block.lines) {
            for (Cell& cell : line) {
                if (cell.look != Look::Field || cell.column.isEmpty()) continue;
                if (cell.tab == byPlace) cell.tab = last + 10;
                last = std::max(last, cell.tab);
            }
        }
    }
}
