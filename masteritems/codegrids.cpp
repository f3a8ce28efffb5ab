#include "masteritems/hiddenitems.h"
#include "masteritems/masterlist.h"
#include "platform/data/catalogue.h"
#include "platform/data/shapes.h"
#include "schema/catalogue.h"
#include "schema/columnsof.h"

/// One grid for all lists of codes with names: their codes are made by the program.

namespace {

QString ofPlace(const MasterList& list) {
    QStringList conditions;
    for (const QString& column : list.place) conditions << column + " = :" + column;
    return conditions.isEmpty() ? QString() : " where " + conditions.join(" and ");
}

bool isCodeTable(const MasterList& list) { return list.needed.endsWith("_PARENT"); }

/// The items under which others can be reported.
Definition parentsOf(const MasterList& list) {
    const QString from = " from " + list.table + ofPlace(list);
    return {.query = "select " + list.code + ", " + list.name + from +
                     " union all select 99, 'Only upto State Level' where 99 not in (select " + list.code +
                     from + ") order by 1",
            .arguments = list.place,
            .columns = {{.name = "id", .type = Type::Number, .width = 2}, {.name = "name", .width = 75}}};
}

/// Prepares the columns that only code tables have, and returns their captions: the item under which one is
/// reported, its regional text, and whether it is in use.
std::vector<Caption> completeCodeTable(Definition& d, const MasterList& list) {
    Column& parent = d.columns[d.columnIndex(list.needed)];
    parent.list = {list.form + "_parents", "name", "id"};
    parent.initial = 99;
    d.columns[d.columnIndex("PREDEFINED")].initial = 1;
    return {{list.needed, "Sub-Category of", 30},
            {"LANGUAGE_DESC", "Description in regional language", 50},
            {"VISIBLE_YN", list.shown == noFlag ? "" : "Visible", 8}};
}

Definition gridOf(const MasterList& list) {
    Definition d{.title = list.title,
                 .arguments = list.place,
                 .columns = columnsOf(list.table),
                 .table = list.table,
                 .picksRows = true};
    std::ranges::rotate(d.columns, d.columns.begin() + d.columnIndex(list.code)); // the code comes first
    d.keys = list.place + QStringList{list.code};
    selectFrom(d, ofPlace(list) + " order by " + list.code);

    const Table& table = knownTable(list.table);
    std::vector<Caption> captions{{list.code, table.knownColumn(list.code).title},
                                  {list.name, table.knownColumn(list.name).title, 45}};
    if (isCodeTable(list)) std::ranges::move(completeCodeTable(d, list), std::back_inserter(captions));
    makeList(d, captions);
    findCell(d, list.code)->tab = 0;
    findCell(d, list.name)->wrap = true;
    if (Cell* regional = findCell(d, "LANGUAGE_DESC")) {
        regional->wrap = true;
        regional->font = "Kruti Dev 010";
        regional->points = 12;
    }
    if (list.shown != noFlag) markHidden(d, list.shown);
    addFoot(d);
    return d;
}

const bool codegridsEntered = [] {
    for (const MasterList& list : masterLists()) {
        if (list.number == MasterList::Fonts || list.number == MasterList::Variables)
            continue; // these two have data windows of their own
        DefinitionEntry(list.form.toLatin1(), [&list] { return gridOf(list); });
        if (isCodeTable(list))
            DefinitionEntry((list.form + "_parents").toLatin1(), [&list] { return parentsOf(list); });
    }
    return true;
}();

} // namespace
