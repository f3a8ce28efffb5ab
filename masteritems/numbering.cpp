/*
 * Finds a free code with one query over the list's own rows and the columns that use its codes,
 * and takes the number after the highest.
 */
#include "masteritems/numbering.h"

#include "current/globals.h"

constexpr int noResponse = 9; ///< reserved in every list, even in one that has no such item

static QString numbersIn(const QString& table, const QString& column, const QString& among) {
    return "select cast(" + column + " as integer) as number from " + table +
           (among.isEmpty() ? "" : " where " + among);
}

std::optional<int> nextNumber(const MasterList& list, const CodeUses& uses, const Values& place) {
    QStringList numbers{
        numbersIn(list.table, list.numbered.isEmpty() ? list.code : list.numbered, ofPlace(list, 3))};
    for (const CodeUse& use : uses) numbers << numbersIn(use.table, use.column, use.among);

    int highest = 0;
    const QString query = "select max(number) from (" + numbers.join(" union all ") + ") where number < ?1";
    // ?1 is the end and ?2 the year, so the values of the place begin at ?3, as passed to
    // ofPlace() above.
    if (!tran_orcl.selectInto(query, Values{list.end, gyear} + place, highest)) return {};
    const int next = std::max(list.first, highest + 1);
    // After 8 comes 10.
    return next == noResponse ? next + 1 : next;
}
