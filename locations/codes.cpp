/*
 * Works out the code of a location and puts it into its row; saving the row is left to the caller.
 * giveCode joins the parent's code and the location's own digits, and with autocodeon it first
 * gets the digits from nextDigits, which looks in the database table.
 */
#include "locations/codes.h"

#include "current/globals.h"
#include "locations/kinds.h"

/// Finds the digits after the highest in use under `parent`. False: `tran_orcl` tells why there are none.
static bool nextDigits(const Definition& list, const QString& parent, int width, Value& digits) {
    // With parent "05" and the codes "0501" and "0512" in the table, the highest is 12 and the
    // next digits are "13" for width 2. Comparing as integers keeps 10 above 9, and gaps are not
    // filled. Without a parent, every code of the table counts in full.
    int highest = 0;
    const QString query = "select max(cast(substr(%1, coalesce(length(?1), 0) + 1) as integer)) from %2 "
                          "where ?1 is null or substr(%1, 1, length(?1)) = ?1";
    if (!tran_orcl.selectInto(query.arg(list.keys.front(), list.table), {parent}, highest)) return false;
    // The digits are padded but never cut: after 99, width 2 gives "100", whose three characters
    // make the call fail.
    const QString next = QString::number(highest + 1).rightJustified(width, '0');
    digits = next;
    return next.size() == width ||
           tran_orcl.fail(SqlError::Other, "The code " + QString::number(highest) +
                                               " is in use, and none comes after it. To type a free one, "
                                               "choose \"Rows -> Code Generation -> Manual\".");
}

bool giveCode(DataStore& list, int row, const LocationKind& kind) {
    const Definition& definition = list.definition();
    const int width = definition.columns[definition.columnIndex(kind.own)].width;
    const QString parent = kind.parent.isEmpty() ? QString() : list.text(row, kind.parent);
    Value digits = list.item(row, kind.own);
    // Automatic digits replace typed ones. On failure the row is left as it was.
    if (autocodeon && !nextDigits(definition, parent, width, digits)) return false;
    list.setItem(row, kind.own, digits);
    list.setItem(row, definition.keys.front(), digits.isNull() ? Value() : parent + digits.text());
    return true;
}
