/*
 * Lets scripts alter texts, fonts, visibility and tab places by name without touching the
 * definition that the store was given. Unless the store already has a copy of its own, the first
 * change makes one and indexes its cells by name and column. The setters run through change(),
 * which alters all matching cells and then tells the control once. Tab places and captions are
 * read from the definition in force, changed or not.
 */
#include "platform/data/captions.h"
#include "platform/data/celltext.h"
#include "platform/data/datastore_p.h"
#include "platform/system/log.h"
#include "platform/system/text.h"

// What scripts change by name in a store's own copy of its definition.

const QList<Cell*>& DataStore::Private::cellsNamed(const QString& name) {
    // The copy has to exist before the index, whose pointers lead into its cells. From here on
    // whatever reads `definition` sees the changes.
    if (!own) {
        own = std::make_unique<Definition>(*definition);
        definition = own.get();
    }
    if (cells.isEmpty())
        for (Cell* cell : allCells(*own)) {
            if (!cell->name.isEmpty()) cells[{cell->name}].append(cell);
            // A cell can be found by either name. Where both are spelled alike it is entered once,
            // so that a change doesn't run on it twice.
            if (!cell->column.isEmpty() && cell->column != cell->name) cells[{cell->column}].append(cell);
        }
    static const QList<Cell*> none;
    const auto found = cells.constFind({name});
    if (found != cells.cend()) return *found;
    if (isAssigned() && !missing.contains(name)) {
        missing.insert(name);
        logLine("Data window " + this->name + " shows nothing named " + quoted(name));
    }
    return none;
}

/// Changes all cells of that name. Returns 1, or -1 when there is none.
int DataStore::Private::change(const QString& name, const std::function<void(Cell&)>& change) {
    if (!isAssigned()) return -1;
    const QList<Cell*>& named = cellsNamed(name);
    if (named.isEmpty()) return -1;
    for (Cell* cell : named) change(*cell);
    store.definitionChanged();
    return 1;
}

int DataStore::setCellText(const QString& cell, const QString& text) {
    return d->change(cell, [&](Cell& changed) { changed.text = text; });
}

int DataStore::setCellVisible(const QString& cell, bool visible) {
    return d->change(cell, [&](Cell& changed) { changed.hidden = !visible; });
}

int DataStore::setCellFont(const QString& cell, const QString& face, double points) {
    return d->change(cell, [&](Cell& changed) {
        changed.font = face;
        changed.points = points;
    });
}

int DataStore::setTabOrder(const QString& column, int place) {
    // This is 0, not -1, for a column without a field in the rows; fields of that name elsewhere
    // still get the new place.
    const int former = tabOrder(column);
    if (former < 0) return -1;
    d->change(column, [&](Cell& changed) {
        if (changed.look == Look::Field) changed.tab = place;
    });
    return former;
}

int DataStore::tabOrder(const QString& column) const {
    if (d->column(column) < 0) return -1;
    const Cell* cell = d->fieldOf(column);
    return cell && cell->look == Look::Field ? cell->tab : 0;
}

QString DataStore::caption(const QString& column, int row) const {
    const Cell* cell = d->fieldOf(column);
    QString caption = cell ? captionOf(*d->definition, *cell) : QString();
    if (caption.isEmpty()) caption = column;
    QStringList names;
    // Labels need both a row and a cell: a column that isn't shown gives its bare name, whatever
    // the row.
    if (row > 0 && cell)
        for (const Cell* label : rowLabelsOf(*d->definition, *cell))
            if (const QString text = cellText(*this, *label, this->row(row)); !text.isEmpty()) names << text;
    return (names << caption).join(", ");
}

/// The column's first cell in the rows; null when it isn't shown.
const Cell* DataStore::Private::fieldOf(const QString& column) const {
    for (const Cell* cell : allCells(definition->detail))
        if (cell->column.compare(column, Qt::CaseInsensitive) == 0) return cell;
    return nullptr;
}
