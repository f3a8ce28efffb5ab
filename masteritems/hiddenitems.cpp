/*
 * Turns VISIBLE_YN into a coded choice and gives its cell colours that are worked out from each
 * row.
 */
#include "masteritems/hiddenitems.h"

#include "platform/data/row.h"
#include "platform/data/shapes.h"

void markHidden(Definition& definition, int shown) {
    // The hidden value follows the shown one: 0 gives "0 - Yes" and "1 - No".
    const int hidden = shown + 1;
    definition.columns[definition.columnIndex("VISIBLE_YN")].codes = {
        {QString("%1 - Yes").arg(shown), shown}, {QString("%1 - No").arg(hidden), hidden}};
    const auto where = [hidden](const QColor& colour) {
        return [=](const RowRef& row) { return row["VISIBLE_YN"] == Value(hidden) ? colour : QColor(); };
    };
    Cell& cell = *findCell(definition, "VISIBLE_YN");
    cell.background = where(Qt::red);
    cell.colour = where(Qt::white);
}
